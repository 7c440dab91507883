import type { SlotRow } from '../map_config';

/** Milliseconds that every change takes, that a change without a tool adds, and that stars add. */
const [always, noTool, stars] = [2000, 1000, 1500];
/** Milliseconds that the tools add. They depend on whether a task or the player has chosen the look. */
const work = { task: { hammer: 2500, other: 2380 }, player: { hammer: 1370, other: 2230 } } as const;

/** Returns the milliseconds until all members of a group show their new look. */
export function changeTime(members: readonly SlotRow[], chosenBy: keyof typeof work): number {
  const tool = members.find(({ effect }) => effect)?.effect;
  const { hammer, other } = work[chosenBy];
  const withTool = tool === 'hammer' ? hammer : tool ? other : noTool;
  return always + withTool + (members.some(({ starEffect }) => starEffect) ? stars : 0);
}
