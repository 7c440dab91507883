import { subResUrls } from './core/config_base';
import { Global } from './core/global';
import { ItemConfig } from './core/tables/item_config';
import { DisplayNode, Graphics } from './engine/display';
import { loader } from './engine/loader';
import { root, TextField } from './toolkit';
import { Model, ModelManager, RoleManager, SuitConfig, type SuitRow } from './wardrobe';

/*
 * The people of the game, for `npm run look`: `people` for all of them, `people/faces` for their faces as cards of orders show them,
 * `people/suits` for all clothes, `people/john` for everything that somebody does, `people/action_walk` for how everybody does it.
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
const card = { high: 178, feet: 30 + (660 * 4 * 0.49) / 3, scale: 0.49 };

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
        ...{ columns: 7, ...card },
        moments: people.flatMap((id) =>
          faces.map((face) => ({ id, animation: `impression_${face}`, at: face === 'Blink' ? 0.16 : 0.45, caption: face })),
        ),
      };
    case 'suits':
      return {
        ...{ columns: 10, high: 480, feet: 450, scale: 0.5 },
        moments: Object.values(SuitConfig.ins.getSuitCfg() as Record<string, SuitRow>).map(({ id, suit }) => ({
          ...{ id: 'eileen', animation: 'impression_happy', at: 0.2 },
          clothes: suit,
          caption: String(id),
        })),
      };
    default: {
      const asked = people.includes(what) ? [what] : people;
      const moments = await Promise.all(asked.map((id) => movements(id, people.includes(what) ? undefined : what)));
      return { columns: frames, high: 360, feet: 300, scale: 0.33, moments: moments.flat() };
    }
  }
}

async function movements(id: string, only?: string): Promise<Moment[]> {
  const model = await load(id);
  const animations = (model.sk?.template.animations ?? []).filter(({ name }) => !only || name === only);
  model.Destroy();
  return animations.flatMap(({ name, duration }) =>
    Array.from({ length: frames }, (_, index) => ({
      ...{ id, animation: name, at: index / (frames - 1) },
      caption: index ? '' : `${only ? id : name} ${duration} ms`,
    })),
  );
}

async function load(id: string): Promise<Model> {
  const model = new Model(!RoleManager.inst.isLeading(id));
  model.roleID = id;
  await model.Load(RoleManager.inst.getRoleUrlByID(id));
  return model;
}

/** The files of a piece of clothing. What she always wears comes with her. */
function picturesOf({ sk }: Model, cloth: number): string[] {
  const names = ItemConfig.ins.getClothCfgById(cloth)?.slot ?? [];
  return names.filter((name) => !sk?.template.texture(name)).map((name) => Global.ins.getClothPathDir(name));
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
  const strips = Array.from({ length: rows }, (_, index) => row(index * high, high));
  const isOnCard = what === 'faces';

  async function show({ id, animation, at, clothes = [], caption }: Moment, index: number): Promise<void> {
    const [column, line] = [index % columns, Math.floor(index / columns)];
    if (caption) write(caption, column * width + 8, line * high + 4);
    const model = await load(id);
    await loader.load(clothes.flatMap((cloth) => picturesOf(model, Number(cloth))));
    for (const cloth of clothes) model.DressCloth(Number(cloth));
    const isLarger = RoleManager.inst.isLeading(id) && !isOnCard;
    const size = isLarger ? (scale * ModelManager.mapScale) / ModelManager.mapNPCScale : scale;
    model.setScale(size, size);
    model.Pos((column + 0.5) * width, isOnCard ? feet - RoleManager.inst.getOrderRoleFixHeight(id) * scale : feet);
    model.Attach(strips[line]!);
    const time = model.GetAnimationDuration(animation) * at;
    void model.PlayAnimation(animation, true, -1, time);
    model.paused();
  }

  await Promise.all(moments.slice(page * rows * columns, (page + 1) * rows * columns).map(show));
  return Math.ceil(moments.length / (rows * columns));
}
