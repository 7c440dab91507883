import { EMOJI } from '../art/effects/emoji';
import { MIRROR_MOVES, MOVES } from '../art/people/moves';
import { characterTable } from '../tables/characters';
import { slotNumbers } from './places';
import { pieces } from './sheets';

/**
 * Instructions of scenes with the kinds of their parameters: `x` and `y` are map pixels, `time` is in milliseconds.
 * `src/stories/instructions.ts` carries them out.
 */
const instructions: Readonly<Record<string, string>> = {
  character_create: 'person x y thing',
  character_delete: 'person',
  character_show: 'person time',
  character_hide: 'person time',
  character_move: 'person x y speed',
  character_playmovement: 'person movement',
  character_changemovement: 'person movement',
  character_talk: 'person bubble time text',
  character_event: 'person time picture',
  character_faceto: 'person side',
  flybubble: 'bubble picture x y time',
  camera_move: 'x y time',
  camera_zoom: 'scale time',
  camera_startfocus: 'kind target time',
  camera_endfocus: '',
  room_unlock: 'room',
  map_show: 'furniture time',
  map_hide: 'furniture time',
  map_change: 'furniture time',
  dialogue_showUI: '',
  dialogue_hideUI: '',
  dialogue_join: 'side person movement time shadow',
  dialogue_leave: 'person time',
  dialogue_talk: 'person movement text',
  dialogue_impression: 'person movement',
  playVFX: 'effect x y scale',
  sound_play: 'sound',
  sign: 'person person',
  mask: 'time time text time',
  wait: '',
  wait_time: 'time',
  with: 'count',
  jumpto: 'line',
  end: '',
};

/** Allowed values of some kinds of parameters. */
const known: Readonly<Record<string, ReadonlySet<string>>> = {
  person: new Set(Object.keys(characterTable.rows)),
  movement: new Set([...Object.keys({ ...MOVES, ...MIRROR_MOVES }), 'action_walk', 'action_sit']),
  picture: new Set(Object.keys(EMOJI)),
  furniture: new Set([...slotNumbers.values(), ...pieces.flatMap(({ numbers }) => numbers)].map(String)),
  side: new Set(['left', 'right']),
};
const numeric = new Set(['x', 'y', 'time', 'speed', 'scale', 'bubble', 'count', 'line']);

/** Returns a message if the instruction is unknown or a parameter is wrong. */
export function faultIn(instruction: string, parameters: readonly string[]): string | undefined {
  const kinds = instructions[instruction]?.split(' ').filter(Boolean);
  if (!kinds) return `there is no instruction ${instruction}. content/world/instructions.ts lists them all`;
  if (parameters.length > kinds.length)
    return `${instruction} takes ${kinds.join(', ') || 'no parameters'}: "${parameters.at(-1)}" is too much`;
  const wrong = parameters.findIndex((value, at) =>
    numeric.has(kinds[at]!) ? !value || Number.isNaN(Number(value)) : known[kinds[at]!]?.has(value) === false,
  );
  if (wrong < 0) return undefined;
  const [kind, value] = [kinds[wrong]!, parameters[wrong]];
  return numeric.has(kind) ? `${kind} must be a number, not "${value}"` : `there is no ${kind} ${value}`;
}
