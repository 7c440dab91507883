import { log } from '../engine/log';
import { sound } from '../engine/sound';

/** What the game decides once for all screens. */
export const settings = {
  /** Font families of all texts, the first that has a letter wins. */
  font: 'quenzo, sans-serif',
  /** Address or name of the click sound of buttons that have none of their own. '' is silent. */
  buttonSound: '',
  /** Plays the sounds of buttons and transitions. The game puts its own way here, so that mutes and names hold. */
  playSound: (name: string): void => sound.play(name),
};

const told = new Set<string>();

/** One line for each fault of the content, however often it shows. */
export function logOnce(message: string): void {
  if (told.has(message)) return;
  told.add(message);
  log.warn(message);
}
