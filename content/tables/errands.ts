import type { SideTaskGroupRow } from '../../src/core/tables/side_task_config';
import { table } from '../../tools/content/table';

interface Errand {
  id: number;
  asker: string;
  condition: string;
  title: string;
  line: string;
  /** Wanted items, each with its rewards. */
  tasks: readonly (readonly [target: number, ...reward: readonly string[]])[];
}

const paid = (target: number, clothBox: number) => [target, `${clothBox}:1`, '4:10'] as const;

const errands: readonly Errand[] = [
  {
    id: 991,
    asker: 'mary',
    condition: '1:12',
    title: 'script_sidetask1_991',
    line: 'script_sidetask1_1',
    tasks: [paid(200804, 900001), paid(200805, 900002), paid(200806, 900002), paid(200807, 900004)],
  },
  {
    id: 992,
    asker: 'lily',
    condition: '5:5',
    title: 'script_sidetask1_992',
    line: 'script_sidetask2_1',
    tasks: [
      paid(202904, 900005),
      paid(202905, 900005),
      paid(202906, 900006),
      paid(202907, 900007),
      paid(202908, 900005),
      paid(202909, 900004),
    ],
  },
  {
    id: 993,
    asker: 'helena',
    condition: '7:21',
    title: 'script_sidetask1_993',
    line: 'script_sidetask3_1',
    tasks: [
      paid(203903, 900008),
      paid(203904, 900008),
      paid(203905, 900007),
      paid(203906, 900008),
      paid(203907, 900008),
      paid(203908, 900007),
    ],
  },
  {
    id: 994,
    asker: 'mary',
    condition: '9:12',
    title: 'script_sidetask1_991',
    line: 'script_sidetask1_1',
    tasks: [paid(200808, 900009), paid(200809, 900009), paid(200810, 900009), paid(200811, 900010)],
  },
  {
    id: 995,
    asker: 'john',
    condition: 'lv:10',
    title: 'script_sidetask1_995',
    line: 'script_sidetask5_1',
    tasks: [[205213, '2:500', '700109:1', '700107:1', '700108:1', '700106:1', '700110:1']],
  },
];

/** John's order for the cake is on the board from the start. The other errands begin with a scene. */
const standing = 995;

export const errandTable = table<SideTaskGroupRow>(
  'config/sidetask',
  Object.fromEntries(errands.map((errand) => [errand.id, row(errand)])),
);

function row(errand: Errand): SideTaskGroupRow {
  return {
    id: errand.id,
    name: errand.title,
    characte: errand.asker,
    condition: errand.condition,
    ...(errand.id === standing ? { direct: 1 } : { script: 1 }),
    sideTasks: Object.fromEntries(
      errand.tasks.map(([target, ...reward], index) => [
        index + 1,
        { id: index + 1, target: [String(target)], reward, dialogue: errand.line },
      ]),
    ),
  };
}
