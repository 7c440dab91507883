import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { projectFolder } from '../../tools/content/step';
import { readTsv } from '../../tools/content/tsv';

/** A point of the home map, in its pixels. */
export interface MapPoint {
  x: number;
  y: number;
}

export interface Chapter {
  id: number;
  room: string;
  reward: string[];
}

export interface Task {
  chapter: number;
  id: number;
  title: string;
  kind: 'furnish' | 'scene';
  /** Slot of the furniture that the task adds. */
  slot: string;
  playerChooses: boolean;
  story: number;
  cast: string[];
  stars: number;
  reward: string[];
  opens: number[];
  needs: number[];
  opensTheChapter: boolean;
  joins: string[];
  /** Remark about the new piece: the speaker, the words, and the speaker's place if it isn't the usual one in front of the piece. */
  aside: { who: string; at: MapPoint | undefined; words: string } | undefined;
}

/** A piece of furniture or, without a `slot`, a room. Lengths are metres on the floor plan. */
export interface Piece {
  room: string;
  slot: string;
  u: number;
  v: number;
  wide: number;
  deep: number;
  high: number;
  lift: number;
  /** Fixed furniture numbers: the piece's own, and those of objects that change with it. */
  numbers: number[];
  /** Descriptions of the piece's styles. */
  styles: string[];
}

const list = (text: string) => (text ? text.split(', ') : []);
const numbers = (text: string) => list(text).map(Number);

export const chapters: Chapter[] = readTsv('content/world/chapters.tsv', ['id', 'room', 'reward_items']).map((row) => ({
  id: Number(row.id),
  room: row.room,
  reward: list(row.reward_items),
}));

const taskColumns = [
  'chapter',
  'task',
  'title',
  'kind',
  'slot',
  'choice',
  'story',
  'cast',
  'stars',
  'reward',
  'opens',
  'needs',
  'start',
  'joins',
  'aside',
] as const;

/** Reads "john: Four legs!", or "george 2114,7990: Islands!" with the speaker's place on the map. */
function readAside(text: string): Task['aside'] {
  const [, who, x, y, words] = /^(\w+)(?: (\d+),(\d+))?: (.+)$/.exec(text) ?? [];
  return who && words ? { who, at: x ? { x: Number(x), y: Number(y) } : undefined, words } : undefined;
}

export const tasks: Task[] = readTsv('content/world/tasks.tsv', taskColumns, ['chapter', 'task']).map((row) => ({
  chapter: Number(row.chapter),
  id: Number(row.task),
  title: row.title,
  kind: row.kind === 'scene' ? 'scene' : 'furnish',
  slot: row.slot,
  playerChooses: row.choice === 'player',
  story: Number(row.story),
  cast: list(row.cast),
  stars: Number(row.stars),
  reward: list(row.reward),
  opens: numbers(row.opens),
  needs: numbers(row.needs),
  opensTheChapter: row.start === 'yes',
  joins: list(row.joins),
  aside: readAside(row.aside),
}));

const pieceColumns = ['room', 'slot', 'styles', 'u', 'v', 'wide', 'deep', 'high', 'lift', 'number'] as const;

export const pieces: Piece[] = readTsv('content/world/rooms.tsv', pieceColumns, ['room', 'slot']).map((row) => ({
  room: row.room,
  slot: row.slot,
  u: Number(row.u),
  v: Number(row.v),
  wide: Number(row.wide),
  deep: Number(row.deep),
  high: Number.parseFloat(row.high) || 0,
  lift: Number(row.lift) || 0,
  numbers: row.number ? row.number.split(' ').map(Number) : [],
  styles: row.styles.split(' | '),
}));

/** The chapter that removes each cloud of house fog, by the number of the cloud. */
export const fogChapters: ReadonlyMap<number, number> = new Map(
  readTsv('content/world/rooms.tsv', ['room', 'slot', 'cloud', 'chapter'], ['room', 'slot'])
    .filter(({ slot, cloud }) => !slot && cloud)
    .map(({ cloud, chapter }): [number, number] => [Number.parseInt(cloud, 10), Number.parseInt(chapter, 10)])
    // If several rooms share a cloud, the earliest chapter comes last here and stays in the map.
    .sort(([, one], [, other]) => other - one),
);

/** Returns the scenes file of a chapter. `scenes-1.md` explains its format. */
export function scenesOf(chapter: number): string {
  return readFileSync(join(projectFolder, `content/world/scenes-${chapter}.md`), 'utf8');
}
