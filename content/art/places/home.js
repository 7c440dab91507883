/** The house around the bedroom, as the main screen shows it behind everything. */
import { Studio } from '../house/render.js';
import * as bedroom from '../house/rooms/bedroom.js';
import * as hallway from '../house/rooms/bedroomHallway.js';
import * as doorhall from '../house/rooms/doorhall.js';
import * as gardenB from '../house/rooms/gardenB.js';
import * as gardenTop from '../house/rooms/gardenTop.js';
import * as study from '../house/rooms/Study.js';

/** From back to front. */
const ROOMS = { gardenTop, Study: study, bedroomHallway: hallway, gardenB, doorhall, bedroom };

/** `centre` is the point of the map in the middle of the picture, `scale` its pixels for one of the map. */
export function home(plan, { width, height, centre, ...options }) {
  const { scale } = options, studio = new Studio(), canvas = new OffscreenCanvas(width, height), g = canvas.getContext('2d');
  const left = centre[0] * scale - width / 2, top = centre[1] * scale - height / 2;
  const lay = (picture) => g.drawImage(picture.canvas, picture.x - left, picture.y - top);

  lawn(g, width, height);
  for (const [id, models] of Object.entries(ROOMS)) lay(studio.room(plan[id], models, 1, options));
  return { 'home.webp': canvas };
}

function lawn(g, width, height) {
  g.fillStyle = '#a5dc74';
  g.fillRect(0, 0, width, height);
  g.filter = 'blur(18px)';
  g.fillStyle = '#b4e485';
  for (let i = 0; i < 60; i++) g.fillRect(((i * 0.618) % 1) * width * 1.1 - 60, ((i * 0.37) % 1) * height, 170, 32);
  g.filter = 'none';
}
