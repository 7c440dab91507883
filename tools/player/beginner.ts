/** A process for one careless beginner: tells after how many minutes the board was full, if it ever was. */
import { CarelessPlayer } from './careless';

const [seed, minutes] = process.argv.slice(2).map(Number);
console.info(await new CarelessPlayer(seed!).play(minutes!));
