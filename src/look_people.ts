import { subResUrls } from './core/config_base';
import { clock } from './engine/clock';
import { DisplayNode, Graphics } from './engine/display';
import { loader } from './engine/loader';
import { root, TextField } from './toolkit';
import { CharacterConfig, Model, ModelManager, RoleManager, SuitConfig } from './wardrobe';

/*
 * The people of the game, for `npm run look`: `people` for all of them, `people/faces` for their faces as cards of orders show them,
 * `people/suits` for all clothes, `people/john` for everything that somebody does.
 */

/** Somebody at one moment of an animation. */
interface Moment {
  id: string;
  animation: string;
  /** Share of the animation that has passed. */
  at: number;
  clothes?: readonly string[];
  caption?: string;
}

interface Sheet {
  moments: Moment[];
  columns: number;
  /** Height of a row, and of the feet in it. */
  high: number;
  feet: number;
  /** Of the skeletons; the player's is drawn larger, and so shown smaller. */
  scale: number;
}

const faces = ['normal', 'happy', 'think', 'surprise', 'proud', 'expect', 'Blink'];
const frames = 10;

/** What a card of an order shows of somebody. */
const card = { high: 148, scale: 0.49, holder: 660 };

async function sheetOf(what: string): Promise<Sheet> {
  const people = Object.keys(loader.get<object>('res/config/character.json') ?? {});
  switch (what) {
    case '':
      return {
        ...{ columns: 7, high: 480, feet: 450, scale: 0.48 },
        moments: people.map((id) => ({ id, animation: 'action_idle', at: 0.4, caption: id })),
      };
    case 'faces':
      return {
        ...{ columns: 7, high: card.high, feet: (card.holder * 4 * card.scale) / 3, scale: card.scale },
        moments: people.flatMap((id) =>
          faces.map((face) => ({ id, animation: `impression_${face}`, at: face === 'Blink' ? 0.16 : 0.45, caption: face })),
        ),
      };
    case 'suits':
      return {
        ...{ columns: 10, high: 480, feet: 450, scale: 0.5 },
        moments: Object.values(SuitConfig.ins.getSuitCfg()).map(({ id, suit }) => ({
          ...{ id: 'eileen', animation: 'impression_happy', at: 0.2 },
          clothes: suit,
          caption: String(id),
        })),
      };
    default:
      return { columns: frames, high: 360, feet: 300, scale: 0.33, moments: await movements(what) };
  }
}

async function movements(id: string): Promise<Moment[]> {
  const model = await load(id);
  const animations = model.sk?.template.animations ?? [];
  model.Destroy();
  return animations.flatMap(({ name, duration }) =>
    Array.from({ length: frames }, (_, index) => ({
      ...{ id, animation: name, at: index / (frames - 1) },
      caption: index ? '' : `${name} ${duration} ms`,
    })),
  );
}

async function load(id: string): Promise<Model> {
  const model = new Model(!RoleManager.inst.isLeading(id));
  model.roleID = id;
  await model.Load(RoleManager.inst.getRoleUrlByID(id));
  return model;
}

/** A strip that shows nothing above or below it. */
function row(top: number, high: number): DisplayNode {
  const node = new DisplayNode();
  const edge = new Graphics().rect(0, 0, root.width, high).fill('#ffffff');
  node.y = top;
  node.addChild(edge);
  node.mask = edge;
  root.node.addChild(node);
  return node;
}

function write(words: string, x: number, y: number): void {
  const text = new TextField();
  text.setSize(500, 22);
  text.fontSize = 16;
  text.color = '#6b432a';
  text.text = words;
  text.setPosition(x, y);
  root.addChild(text);
}

/** Shows one sheet, and answers how many there are. */
export async function showPeople(what: string, page: number): Promise<number> {
  await loader.load(subResUrls);
  const { moments, columns, high, feet, scale } = await sheetOf(what);
  const rows = Math.floor(root.height / high);
  const width = root.width / columns;
  const shown = moments.slice(page * rows * columns, (page + 1) * rows * columns);
  let strip: DisplayNode | undefined;
  for (const [index, { id, animation, at, clothes = [], caption }] of shown.entries()) {
    const column = index % columns;
    const top = Math.floor(index / columns) * high;
    if (!column || !strip) strip = row(top, high);
    const model = await load(id);
    for (const cloth of clothes) model.DressCloth(Number(cloth));
    const isLeading = RoleManager.inst.isLeading(id);
    const size = isLeading ? (scale * ModelManager.mapScale) / ModelManager.mapNPCScale : scale;
    const lift = what === 'faces' ? RoleManager.inst.getOrderRoleFixHeight(id) * scale : 0;
    model.setScale(size, size);
    model.Pos((column + 0.5) * width, feet - lift);
    model.Attach(strip);
    const time = model.GetAnimationDuration(animation) * at;
    void model.PlayAnimation(animation, true, -1, time, time || 0.01);
    if (caption) write(caption, column * width + 8, top + 4);
  }
  clock.run(100);
  return Math.ceil(moments.length / (rows * columns));
}
