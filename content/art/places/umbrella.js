import { ball, can, cloth, glossy, group, strand, stuff, surface } from './shapes.js';

export function umbrella({ colors = ['#f4775f', '#fff1d6'], panels = 8, wide = 1.9, high = 0.95, shaft = 3, handle = '#9b5a33', duck = false } = {}) {
  const parts = colors.map(() => ({ position: [], index: [] }));
  const [rings, sides] = [20, 14];
  for (let p = 0; p < panels; p++) {
    const { position, index } = parts[p % colors.length];
    const start = position.length / 3;
    for (let r = 0; r <= rings; r++) {
      for (let s = 0; s <= sides; s++) {
        const t = r / rings;
        const dip = Math.sin((s / sides) * Math.PI);
        const a = ((p + s / sides) / panels) * Math.PI * 2 + Math.PI / panels;
        const radius = wide * Math.sin(t * 1.45) * (1 - 0.07 * dip * t);
        position.push(Math.sin(a) * radius, high * (Math.cos(t * 1.45) - 1) + 0.2 * high * dip * t ** 5, Math.cos(a) * radius);
        if (r < rings && s < sides) {
          const i = start + r * (sides + 1) + s;
          index.push(i, i + sides + 1, i + 1, i + 1, i + sides + 1, i + sides + 2);
        }
      }
    }
  }
  const canopy = parts.map(({ position, index }, i) => surface(cloth(colors[i], { roughness: 0.6 }), position, index));
  const wood = glossy(handle);
  const ribs = Array.from({ length: panels }, (_, p) => {
    const a = (p / panels) * Math.PI * 2 + Math.PI / panels;
    return ball(glossy('#ffd15c'), Math.sin(a) * wide * 0.995, high * (Math.cos(1.45) - 1), Math.cos(a) * wide * 0.995, 0.05);
  });
  const grip = duck
    ? [ball(glossy('#ffc933'), 0, -shaft - 0.1, 0, 0.2, 0.19, 0.2), ball(glossy('#f58a2b'), 0, -shaft - 0.13, 0.2, 0.1, 0.05, 0.13), ...[-1, 1].map((d) => ball(stuff('#2b1712'), d * 0.09, -shaft - 0.04, 0.175, 0.03, 0.04, 0.02))]
    : [strand(wood, [[0, -shaft + 0.2, 0, 0.06, 0.06], [0, -shaft - 0.1, 0, 0.07, 0.07], [0.17, -shaft - 0.3, 0, 0.07, 0.07], [0.36, -shaft - 0.12, 0, 0.06, 0.06]], [0, 0, -9])];
  return group(canopy, ribs, can(stuff('#c98a55'), 0, -shaft / 2, 0, 0.035, 0.035, shaft), can(glossy('#ffd15c'), 0, 0.08, 0, 0.03, 0.06, 0.22), grip);
}
