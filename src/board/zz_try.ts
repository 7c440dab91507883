import { RandomPlay } from './random_play';
import { boardReports, EnumSellRecord, managers } from './zz_all';

console.log = () => {};
const seen: Record<string, number> = {};
const count = (n: string) => (seen[n] = (seen[n] ?? 0) + 1);
const names = Object.fromEntries(Object.entries(EnumSellRecord).map(([k, v]) => [v, k]));
boardReports.on('removed', 1, (_c, _i, r) => count('- ' + names[r]));
boardReports.on('placed', 1, (_c, r) => count('+ ' + r));
boardReports.on('turned', 1, (_c, _b, r) => count('~ ' + r));
boardReports.on('hurried', 1, () => count('hurried'));
boardReports.on('charged', 1, () => {
  count('charged');
  if (managers.specials.map_charger.size) count('linked');
});
boardReports.on('told', 1, (t) => count('told ' + t));
boardReports.on('opened', 1, () => count('opened'));
const errs: Record<string, number> = {};
console.error = (m) => {
  errs[String(m).slice(0, 120)] = (errs[String(m).slice(0, 120)] ?? 0) + 1;
};
for (const seed of [Number(process.argv[2] ?? 2)]) {
  const p = new RandomPlay(seed);
  try {
    for (let i = 0; i < 200; i++) {
      p.run(1000);
      await null;
    }
  } catch (e) {
    console.info(seed, (e as Error).message.slice(0, 900));
  }
}
console.info(seen, errs);
