/** Plays the board at random: npm run board-play -- [moves] [seed] */
import { RandomPlay } from '../src/board/random_play';
import { wholeNumber } from './options';

const [asked = '1000000', given = String(Date.now() % 1e6)] = process.argv.slice(2);
const moves = wholeNumber('The number of moves', asked);
const seed = wholeNumber('The seed', given, 0);
const session = 1000;
console.log = () => {};

const start = performance.now();
const play = new RandomPlay(seed);
for (let done = 0; done < moves; done += session) {
  try {
    play.run(Math.min(session, moves - done));
  } catch (error) {
    const end = Math.min(done + session, moves);
    console.info(`Failed between the moves ${done} and ${end}. Repeat it with: npm run board-play -- ${end} ${seed}`);
    throw error;
  }
  // Lets promises settle that the moves have started.
  await null;
}
const seconds = (performance.now() - start) / 1000;
console.info(`${moves} moves with seed ${seed}, ${Math.round(moves / seconds)} a second`);
console.info(play.done);
