/** Compares the speed of records with that of plain objects and of the library valtio. Prints a JSON line for each figure. */
import '../../src/engine/node';
import { proxy, subscribe } from 'valtio/vanilla';
import { ConfigBase, res_assign, subResUrls } from '../../src/core/config_base';
import { DataManager, DataProxy, data_bind } from '../../src/core/records';
import { encodeStr } from '../../src/core/text_code';
import { clock } from '../../src/engine/clock';
import { loader } from '../../src/engine/loader';

interface Cell {
  id: number;
  state: number;
  timer: { key: string; end: number; left: number };
  outputs: { id: number; num: number }[];
  names: Record<string, number>;
}

function boardOf63(): Record<string, Cell> {
  const cells: Record<string, Cell> = {};
  for (let i = 0; i < 63; i++) {
    cells[`${i % 7}_${Math.floor(i / 7)}`] = {
      id: 200101 + i,
      state: i % 4,
      timer: { key: `${1_790_000_000_000 + i}_${i}`, end: 1_790_000_360_000 + i * 977, left: i * 31 },
      outputs: Array.from({ length: 13 }, (_, n) => ({ id: 200301 + n, num: n })),
      names: { producedToday: i, chargesLeft: 7, createdBy: 200101 },
    };
  }
  return cells;
}

@data_bind('local_compose')
class Board extends DataProxy {
  cells = boardOf63();
}

/** Returns the milliseconds of one run in the fastest of five rounds. */
function fastest(runs: number, work: (run: number) => void): number {
  const rounds = Array.from({ length: 5 }, () => {
    const start = performance.now();
    for (let run = 0; run < runs; run++) work(run);
    return (performance.now() - start) / runs;
  });
  return Math.min(...rounds);
}

function report(name: string, milliseconds: number): void {
  const small = milliseconds < 0.01;
  console.log(JSON.stringify({ name, value: Number((milliseconds * (small ? 1e6 : 1)).toPrecision(3)), unit: small ? 'ns' : 'ms' }));
}

const record = DataManager.inst.getDataRecorde<Board>('local_compose');
const plain = { cells: boardOf63() };
const other = proxy({ cells: boardOf63() });
subscribe(other, () => {});

const boards: Record<string, { cells: Record<string, Cell> }> = { plain, record, valtio: other };
for (const [name, board] of Object.entries(boards)) {
  const cell = board.cells['3_4']!;
  report(
    `change a field, ${name}`,
    fastest(200_000, (run) => (cell.timer.left = run)),
  );
}
for (const [name, board] of Object.entries(boards)) {
  report(
    `read all cells, ${name}`,
    fastest(500, () => {
      let sum = 0;
      for (const key in board.cells) for (const output of board.cells[key]!.outputs) sum += output.num;
      return sum;
    }),
  );
}
for (const [name, board] of Object.entries(boards)) {
  report(
    `change and encode ${Math.round(JSON.stringify(board).length / 1000)} KB, ${name}`,
    fastest(100, (run) => {
      board.cells['3_4']!.state = run;
      encodeStr(JSON.stringify(board));
    }),
  );
}
clock.step();
report(
  'change, then write in the next frame, record',
  fastest(100, (run) => {
    record.cells['3_4']!.state = run;
    clock.step();
  }),
);

class Levels extends ConfigBase {
  static get ins(): Levels {
    return Levels.instance();
  }
  @res_assign('config/level') declare private readonly rows: Readonly<Record<number, { id: number; exp: number }>>;
  _init_(): void {}
  row(id: number) {
    return this.rows[id];
  }
}
const levels = Object.fromEntries(Array.from({ length: 100 }, (_, id) => [id, { id, exp: id * 10 }]));
loader.files = { ...loader.files, json: async () => levels };
await loader.load(subResUrls);
report(
  'look up a table row',
  fastest(1_000_000, (run) => Levels.ins.row(run % 100)),
);
