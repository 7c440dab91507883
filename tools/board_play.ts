/** Plays the board at random: npm run board-play -- [moves] [seed] */
import { RandomPlay } from '../src/board/random_play';

const [moves = 1_000_000, seed = Date.now() % 1e6] = process.argv.slice(2).map(Number);
const session = 1000;
console.log = () => {};

const start = performance.now();
const play = new RandomPlay(seed);
for (let done = 0; done < moves; done += session) {
  try {
    play.run(Math.min(session, moves - done));
  } catch (error) {
    console.info(`seed ${seed}, between moves ${done} and ${done + session}`);
    throw error;
  }
  // Lets promises settle that the moves have started.
  await null;
}
const seconds = (performance.now() - start) / 1000;
console.info(`${moves} moves with seed ${seed}, ${Math.round(moves / seconds)} a second`);
console.info(play.done);
