import { ball, limb, stuff } from './shapes.js';

export function bush(colors, x, y, z, size, count = 14, seed = 1) {
  const one = (size * 1.72) / Math.sqrt(count);
  return Array.from({ length: count }, (_, i) => {
    const a = i * 2.4 + seed;
    const r = size * 0.62 * Math.sqrt((i + 0.5) / count);
    return ball(stuff(colors[i % colors.length], { roughness: 0.9 }), x + Math.cos(a) * r, y + (1 - r / size) * size * 0.5 + (i % 3) * size * 0.08, z + Math.sin(a) * r * 0.8, one, one * 0.88, one);
  });
}

export function tree(x, y, z, size, seed, colors = ['#66b957', '#7dcb66', '#56a652', '#8fd674']) {
  return [limb(stuff('#9b6a44'), [[x, y - 0.2, z, 0.13 * size], [x, y + 0.9 * size, z, 0.1 * size]]), bush(colors, x, y + 0.75 * size, z, size, 30, seed)];
}
