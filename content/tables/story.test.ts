import { expect, it } from 'vitest';
import { chapterTable } from './chapters';

it('opens every task of every chapter, even if tasks are done in an unusual order', () => {
  const stuck = Object.values(chapterTable.rows).flatMap((chapter) => {
    const tasks = Object.values(chapter.tasks);
    const open = tasks.filter((task) => task.isstart).map((task) => task.id);
    const done = new Set<number>();
    // The task that was opened last is done first, so that conditions are met in an unusual order.
    for (let id = open.pop(); id !== undefined; id = open.pop()) {
      done.add(id);
      for (const next of chapter.tasks[id]!.next) {
        const ready = (chapter.tasks[next]?.condition ?? []).every((needed) => done.has(needed));
        if (ready && !done.has(next) && !open.includes(next)) open.push(next);
      }
    }
    return tasks.filter((task) => !done.has(task.id)).map((task) => task.name);
  });
  expect(stuck).toEqual([]);
});
