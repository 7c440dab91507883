/*
 * Draws the pictures of rooms and people from their models, and keeps them in the repository:
 *
 *     npm run art                        draws all pieces that have changed since they were last drawn
 *     npm run art -- people/lily places  draws all pieces whose names begin like this, changed or not
 *
 * JOBS sets how many pieces are drawn at the same time. Each needs a browser.
 */
import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { stop } from '../options';
import { allPieces, type Piece } from './pieces';
import { renderedFolder } from './rendered';
import { isDrawn, stampFile, stampOf } from './stamps';
import { draw, Studio } from './studio';
import { cutPictures } from './tiles';

function save(piece: Piece, files: Record<string, Buffer>): void {
  const folder = join(renderedFolder, piece.name);
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });
  for (const [name, data] of Object.entries(files)) writeFileSync(join(folder, name), data);
  writeFileSync(stampFile(piece), stampOf(piece));
}

const asked = process.argv.slice(2);
const pieces = await allPieces();
const left = pieces.filter((piece) => (asked.length ? asked.some((name) => piece.name.startsWith(name)) : !isDrawn(piece)));
if (asked.length && !left.length)
  stop(`No piece begins with "${asked.join('" or "')}". Pieces are the folders in content/art/rendered, such as people/lily.`);
console.log(`${left.length} of ${pieces.length} pieces to draw`);

const studio = new Studio();
async function work(): Promise<void> {
  if (!left.length) return;
  const page = await studio.open();
  for (let piece = left.shift(); piece; piece = left.shift()) {
    const started = performance.now();
    const drawn = await draw(page, piece);
    const files = piece.onMap ? await cutPictures(drawn, piece.onMap) : drawn;
    save(piece, files);
    const size = Object.values(files).reduce((sum, data) => sum + data.length, 0);
    console.log(`${piece.name.padEnd(24)} ${Math.round(size / 1024)} KB, ${((performance.now() - started) / 1000).toFixed(1)} s`);
  }
}

try {
  const jobs = Math.min(Number(process.env.JOBS) || availableParallelism(), left.length);
  await Promise.all(Array.from({ length: jobs }, work));
} finally {
  await studio.close();
}
