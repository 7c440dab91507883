import type { ChapterRow, ChapterTaskRow, MapPlace } from '../../src/core/tables/chapter_config';
import { Problem } from '../../tools/content/step';
import { table } from '../../tools/content/table';
import { type MapPoint, sceneSpot, slotNumber, topOf } from '../world/places';
import { type Chapter, chapters, pieces, type Task, tasks } from '../world/sheets';
import { momentsOf } from './scripts';
import { starPrice } from './story_balance';

/** Numbers of a chapter's scenes: the opening, the end, and 100 + n for task n. */
const opening = 1;
const ending = 199;
const besideTask = (task: number) => 100 + task;

/** Area of the map for task markers. Closer to the edges, the buttons of the main screen would always cover them. */
const [left, right, top, bottom] = [256, 8976, 400, 7784];
const between = (least: number, value: number, most: number): string => String(Math.max(least, Math.min(value, most)));
const place = ({ x, y }: MapPoint): MapPlace => [between(left, x, right), between(top, y, bottom)];

export const chapterTable = table<ChapterRow>(
  'config/chapter',
  Object.fromEntries(chapters.map((chapter) => [chapter.id, chapterRow(chapter)])),
);

function chapterRow(chapter: Chapter): ChapterRow {
  const own = tasks.filter((task) => task.chapter === chapter.id);
  const moments = momentsOf(chapter.id);
  // After the last chapter there is no such script, so that the characters follow their habits.
  const isLast = chapter.id === chapters.at(-1)?.id;
  return {
    id: chapter.id,
    name: `chapter_${chapter.id}`,
    describe: `chapter_des_${chapter.id}`,
    picture: chapter.room,
    rewards: chapter.reward,
    startstory: opening,
    ...(moments.includes(opening) && { startstoryscript: opening, startdefaultscript: opening }),
    endstory: ending,
    ...(moments.includes(ending) && { endstoryscript: ending, ...(!isLast && { enddefaultscript: ending }) }),
    startcood: place(sceneSpot(chapter.id, opening)),
    endcood: place(sceneSpot(chapter.id, ending)),
    tasks: Object.fromEntries(own.map((task) => [task.id, taskRow(task)])),
  };
}

function taskRow(task: Task): ChapterTaskRow {
  for (const other of [...task.opens, ...task.needs])
    if (!tasks.some(({ chapter, id }) => chapter === task.chapter && id === other))
      throw faultOf(task, `opens or needs the task ${other}, which doesn't exist in this chapter`);
  const script = besideTask(task.id);
  const goesOn = momentsOf(task.chapter).includes(script);
  return {
    id: task.id,
    name: `task${task.chapter}_${task.id}`,
    cost: starPrice(task.chapter, task.id, task.stars),
    rewards: task.reward,
    isstart: task.opensTheChapter,
    next: task.opens,
    ...(task.needs.length && { condition: task.needs }),
    ...(task.kind === 'scene' ? scene(task) : furnishing(task)),
    ...((goesOn || task.aside) && { storyscript: script }),
    ...(goesOn && { defaultscript: script }),
    ...(task.joins.length && { addrole: task.joins }),
  };
}

/**
 * Returns the columns of a task that plays a scene. If the task has furniture, the scene adds it. The picture is the face of a character
 * who waits there.
 */
function scene(task: Task) {
  const guest = task.cast.find((person) => person !== 'eileen') ?? 'eileen';
  return { story: task.story, picture: `face_${guest}`, position: place(sceneSpot(task.chapter, task.story)) };
}

function furnishing(task: Task) {
  const piece = pieces.find((candidate) => candidate.slot === task.slot);
  if (!piece) throw faultOf(task, `there is no piece ${task.slot} in content/world/rooms.tsv`);
  return {
    decorate: slotNumber(task.slot),
    decoratetype: task.playerChooses ? 1 : 2,
    furniture: 1,
    position: place(topOf(piece)),
  };
}

function faultOf(task: Task, reason: string): Problem {
  return new Problem('content/world/tasks.tsv', `task ${task.chapter}_${task.id}`, reason);
}
