import { log } from '../engine/log';
import { sound } from '../engine/sound';

/** Settings that the game makes once for all screens. */
export const settings = {
  /** Font families of all texts. The first one that has a letter draws it. */
  font: 'quenzo, sans-serif',
  /** Address or name of the click sound of buttons that have none of their own. '' is silent. */
  buttonSound: '',
  /** Plays the sounds of buttons and transitions. The game replaces this function, so that mutes and sound names work. */
  playSound: (name: string): void => sound.play(name),
};

const told = new Set<string>();

/** Logs each message only once, because a fault in the content can show up many times. */
export function logOnce(message: string): void {
  if (told.has(message)) return;
  told.add(message);
  log.warn(message);
}
