import type { PriceRow } from '../../src/core/tables/cent_config';
import { table } from '../../tools/content/table';

/** Prices that an offer may have, in dollars: one by one up to fifty, then in larger steps. */
const dollars = [
  ...Array.from({ length: 50 }, (_, index) => index + 1),
  ...[55, 60, 65, 70, 75, 80, 85, 90, 95, 100, 110, 120, 125, 130, 140, 150, 160, 170, 175, 180, 190, 200],
  ...[210, 220, 230, 240, 250, 300, 350, 400, 450, 500, 600, 700, 800, 900, 1000],
];
const tiers = [15, 49, ...dollars.map((price) => price * 100 - 1)];

type Rate = readonly (readonly [cents: number, amount: number])[];

/** Known prices in each currency. Prices between them are interpolated. */
const rates = {
  yuan: [
    [15, 1],
    [49, 3],
    [99, 6],
    [499, 30],
    [599, 40],
    [699, 45],
    [999, 68],
    [1399, 98],
    [1999, 128],
    [4999, 328],
    [9999, 648],
    [99999, 6480],
  ],
  baht: [
    [15, 7],
    [49, 42],
    [99, 42],
    [499, 215],
    [999, 430],
    [4999, 2115],
    [99999, 42290],
  ],
  taiwanDollar: [
    [15, 6],
    [49, 40],
    [99, 40],
    [499, 185],
    [999, 370],
    [4999, 1855],
    [99999, 37100],
  ],
  hongKongDollar: [
    [15, 2],
    [49, 9],
    [99, 9],
    [499, 45],
    [999, 90],
    [4999, 450],
    [99999, 9000],
  ],
  euro: [
    [15, 0.2],
    [49, 1.5],
    [99, 1.5],
    [499, 6.5],
    [999, 13],
    [4999, 64],
    [99999, 1280],
  ],
  real: [
    [15, 0.9],
    [49, 5.5],
    [99, 5.5],
    [499, 27],
    [999, 55],
    [4999, 265],
    [99999, 5300],
  ],
} satisfies Record<string, Rate>;

function amountFor(cents: number, rate: Rate): number {
  const above = rate.findIndex(([known]) => known >= cents);
  const [toCents, toAmount] = rate[above]!;
  if (toCents === cents) return toAmount;
  const [fromCents, fromAmount] = rate[above - 1]!;
  const amount = fromAmount + ((toAmount - fromAmount) * (cents - fromCents)) / (toCents - fromCents);
  return amount < 10 ? Math.round(amount * 2) / 2 : Math.round(amount);
}

function priceRow(cents: number): PriceRow {
  const euro = `EUR${amountFor(cents, rates.euro)}`;
  return {
    cent: cents,
    zh_CN: `￥${Math.round(amountFor(cents, rates.yuan))}`,
    th_TH: `THB${amountFor(cents, rates.baht)}`,
    zh_TW: `TWD${amountFor(cents, rates.taiwanDollar)}`,
    zh_HK: `HKD${amountFor(cents, rates.hongKongDollar)}`,
    de_De: euro,
    fr_FR: euro,
    it_CH: euro,
    pt_PT: `BRL${amountFor(cents, rates.real)}`,
    es_ES: euro,
  };
}

export const centTable = table<PriceRow>('config/cent', Object.fromEntries(tiers.map((cents) => [cents, priceRow(cents)])));
