import type { SlotRow } from '../map_config';

/** Milliseconds: always, where no tool is used, and for stars. */
const [always, noTool, stars] = [2000, 1000, 1500];
/** Milliseconds that the tools work, by who has chosen the look. */
const work = { task: { hammer: 2500, other: 2380 }, player: { hammer: 1370, other: 2230 } } as const;

/** How long it takes until all that changes together stands there. */
export function changeTime(members: readonly SlotRow[], chosenBy: keyof typeof work): number {
  const tool = members.find(({ effect }) => effect)?.effect;
  const { hammer, other } = work[chosenBy];
  const withTool = tool === 'hammer' ? hammer : tool ? other : noTool;
  return always + withTool + (members.some(({ starEffect }) => starEffect) ? stars : 0);
}
