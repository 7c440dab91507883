/** Measures how long it takes to encode a save for the upload and to read a loaded one. Prints a JSON line for each figure. */
import '../../src/engine/node';
import { decodeSave, encrypt, saveKey } from '../../src/boot/save_code';

const key = saveKey('device-7');

function cells(board: number): object {
  const cell = (n: number) => ({
    id: 200101 + n,
    state: n % 4,
    timer: { key: `${board}_${n}`, end: 1_790_000_360_000 + n * 977 },
    name: 'Größe',
  });
  return Object.fromEntries(Array.from({ length: 63 }, (_, n) => [`${n % 7}_${Math.floor(n / 7)}`, cell(n)]));
}

const save = {
  local_user: { user_lastOnlineTime: 1_790_000_000_000 },
  ...Object.fromEntries(Array.from({ length: 54 }, (_, board) => [`local_board${board}`, cells(board)])),
};

/** Returns the median of 40 runs in milliseconds. The 20 runs before only warm up the code. */
function usual(work: () => unknown): number {
  const times = Array.from({ length: 60 }, () => {
    const start = performance.now();
    work();
    return performance.now() - start;
  });
  return times.slice(20).sort((a, b) => a - b)[20]!;
}

function report(name: string, milliseconds: number): void {
  console.log(JSON.stringify({ name, value: Number(milliseconds.toPrecision(3)), unit: 'ms' }));
}

const size = `${Math.round(JSON.stringify(save).length / 1000)} KB`;
const start = performance.now();
const sent = encrypt(JSON.stringify(save), '', key);
report(`encode and encrypt a save of ${size}, the first time`, performance.now() - start);
report(
  `encode and encrypt a save of ${size}`,
  usual(() => encrypt(JSON.stringify(save), '', key)),
);
report(
  `decrypt and parse a save of ${size}`,
  usual(() => decodeSave(sent, [key])),
);
