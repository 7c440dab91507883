/** Simulates a careless beginner in a process of its own. Prints the minutes after which the board was full, or Infinity. */
import { CarelessPlayer } from './careless';

const [seed, minutes] = process.argv.slice(2).map(Number);
console.info(await new CarelessPlayer(seed!).play(minutes!));
