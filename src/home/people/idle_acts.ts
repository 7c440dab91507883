import type { IdleActRow } from '../script_config';

/** How far the player is, as the rules ask for it. */
export interface Progress {
  chapter: number;
  isDone(task: number): boolean;
  /** All of the chapter's tasks are done, and its reward is taken. */
  isOver: boolean;
}

/** Whether what a rule such as "1:1-5" names has come to pass. */
function hasHappened(rule: string, { chapter, isDone, isOver }: Progress): boolean | undefined {
  const [kind, value = ''] = rule.split(':');
  const [wanted = 0, task = 0] = value.split('-').map(Number);
  if (kind === '3') return chapter >= wanted;
  if (kind !== '1' && kind !== '2') return undefined;
  return chapter > wanted || (chapter === wanted && (kind === '1' ? isDone(task) : isOver));
}

export function isAllowed({ condition = [], endcondition = [] }: IdleActRow, progress: Progress): boolean {
  return condition.every((rule) => hasHappened(rule, progress) !== false) && !endcondition.some((rule) => hasHappened(rule, progress));
}

/** One of the acts for which all partners are there and free. */
export function drawAct(rows: readonly IdleActRow[], isFree: (partner: string) => boolean): IdleActRow | undefined {
  const left = [...rows];
  while (left.length) {
    const [drawn] = left.splice(Math.floor(Math.random() * left.length), 1);
    if ((drawn!.interaction ?? []).every(isFree)) return drawn;
  }
  return undefined;
}

/** Who is somebody's partner does nothing alone: the other's scene moves both. */
export function withoutPartners(acts: ReadonlyMap<string, IdleActRow>): IdleActRow[] {
  const left = new Map(acts);
  for (const [character, { interaction = [] }] of acts) {
    if (left.has(character)) for (const partner of interaction) left.delete(partner);
  }
  return [...left.values()];
}
