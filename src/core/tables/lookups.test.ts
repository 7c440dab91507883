import { beforeEach, describe, expect, it, vi } from 'vitest';

const files: Record<string, object> = {};
vi.mock('../../engine/loader', () => ({ loader: { get: (path: string) => files[path] } }));

/** Sets the content of table files for one test. */
function tables(rows: Record<string, object>): void {
  for (const [name, content] of Object.entries(rows)) files[`res/config/${name}.json`] = content;
}

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.resetModules();
  for (const path of Object.keys(files)) delete files[path];
});

describe('cells under clouds', () => {
  it('lists cells by player level, lowest first, if the cloud directly follows the item', async () => {
    tables({
      board: {
        2: { line: 2, column1: 'initial:1|clouds:12', column7: 'initial:1|clouds:3' },
        1: {
          line: 1,
          column2: 'initial:1|clouds:3',
          column3: 'initial:1|cobweb:1|clouds:3',
          column4: 'initial:1|clouds:0',
          column5: 'initial:1',
          column6: '',
        },
      },
    });
    const { BoardConfig } = await import('./board_config');
    expect(BoardConfig.ins.getAllCloudLockLv()).toEqual([3, 12]);
    expect(BoardConfig.ins.getCloudLockDataByLv(3)).toEqual([
      [1, 2],
      [2, 7],
    ]);
    expect(BoardConfig.ins.getCloudLockDataByLv(4)).toBeUndefined();
  });
});

describe('scripted outputs', () => {
  it('starts all counts at 0 and uses the first row of a producer', async () => {
    tables({ guding: { 2: { launcher: 7, Missile: ['late'] }, 1: { launcher: 7, Missile: ['first'] } }, disappear: {} });
    const { GudingConfig } = await import('./guding_config');
    const counts = GudingConfig.ins.getGuding();
    counts[7]!++;
    expect(GudingConfig.ins.getGuding()).toEqual({ 7: 0 });
    expect(GudingConfig.ins.getMissileById(7)).toEqual(['first']);
    expect(GudingConfig.ins.getMissileByIdForDisappear(7)).toBeUndefined();
  });
});

describe('chapters', () => {
  it('returns tasks in the order of their numbers, and undefined for unknown ones', async () => {
    tables({ chapter: { 1: { id: 1, tasks: { 10: { id: 10 }, 9: { id: 9 } } }, 2: { id: 2, tasks: {} } } });
    const { ChapterConfig } = await import('./chapter_config');
    expect(ChapterConfig.ins.maxChpater).toBe(2);
    expect(ChapterConfig.ins.getAllChapterTaskById(1)?.map((task) => task.id)).toEqual([9, 10]);
    expect(ChapterConfig.ins.getChapterTaskById(1, 10)).toEqual({ id: 10 });
    expect(ChapterConfig.ins.getChapterTaskById(1, 99)).toBeUndefined();
    expect(ChapterConfig.ins.getChapterTaskById(3, 1)).toBeUndefined();
  });
});

describe('errands', () => {
  it('finds the cloth boxes among the rewards', async () => {
    const sideTasks = { 1: { id: 1, reward: ['900001:1', '4:10'] }, 2: { id: 2, reward: ['2:500'] }, 3: null };
    tables({ sidetask: { 991: { id: 991, sideTasks } }, clo_box: { 900001: { id: 900001 } }, item: {} });
    const { SideTaskConfig } = await import('./side_task_config');
    expect(SideTaskConfig.ins.sideTaskBox).toEqual({ 991: { 1: [900001], 2: [] } });
    expect(SideTaskConfig.ins.getAllSideTaskBeanById(991)).toHaveLength(2);
    expect(SideTaskConfig.ins.getSideTaskBeanById(991, 3)).toBeUndefined();
  });
});
