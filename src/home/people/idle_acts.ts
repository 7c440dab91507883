import type { IdleActRow } from '../script_config';

/** The player's progress, as far as the rules for idle acts need it. */
export interface Progress {
  chapter: number;
  isDone(task: number): boolean;
  /** Whether all tasks of the chapter are done and its reward has been taken. */
  isOver: boolean;
}

/** Checks a rule such as "1:1-5" (see `IdleActRow`). Returns undefined for a rule of an unknown kind. */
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

/** Returns a random act whose partners are all free. */
export function drawAct(rows: readonly IdleActRow[], isFree: (partner: string) => boolean): IdleActRow | undefined {
  const left = [...rows];
  while (left.length) {
    const [drawn] = left.splice(Math.floor(Math.random() * left.length), 1);
    if ((drawn!.interaction ?? []).every(isFree)) return drawn;
  }
  return undefined;
}

/** Returns the acts to start. Leaves out those of partners, because the scene of the first character moves them too. */
export function withoutPartners(acts: ReadonlyMap<string, IdleActRow>): IdleActRow[] {
  const left = new Map(acts);
  for (const [character, { interaction = [] }] of acts) {
    if (left.has(character)) for (const partner of interaction) left.delete(partner);
  }
  return [...left.values()];
}
