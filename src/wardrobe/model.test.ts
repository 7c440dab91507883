import '../engine/node';

import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { clock } from '../engine/clock';
import { DisplayNode } from '../engine/display';
import { loader } from '../engine/loader';
import { arrive, begin, fail, fetched, frames } from './fixture';
import { Model } from './model';

vi.spyOn(console, 'warn').mockImplementation(() => {});
const leading = 'res/bone/play/play.sk';
const mike = 'res/resource/bone/N06/N06.sk';
const made: Model[] = [];

beforeEach(() => begin());
afterEach(() => {
  for (const model of made.splice(0)) model.Destroy();
  loader.unload([...loaded()]);
});

/** Returns the paths of all pictures, which are unloaded after each test. */
function* loaded(): Iterable<string> {
  for (const id of [801000, 801001, 801002, 802001, 803001, 804001, 804002, 805001, 807001])
    for (const slot of ['hair', 'bun', 'hat', 'ring', 'dress', 'shoes']) yield pathOf(`${id}_${slot}`);
}

const pathOf = (name: string): string => `res/resource/cloth/${name}.png`;

function make(npc = false, showsEffect = false): Model {
  const model = new Model(npc, showsEffect);
  made.push(model);
  return model;
}

/** Returns the player's character in her default clothes. */
async function dressed(): Promise<Model> {
  const model = make();
  const loading = model.Load(leading);
  await arrive();
  await arrive();
  await frames(50);
  await loading;
  return model;
}

/** Returns the id of the piece that each slot shows. */
function look({ sk }: Model): Record<string, number> {
  const shown = sk!.slots.filter((slot) => slot.node.visible && slot.replacement);
  const idOf = (slot: string, texture: unknown) =>
    [...loaded()].find((path) => path.endsWith(`_${slot}.png`) && loader.get(path) === texture);
  return Object.fromEntries(shown.map((slot) => [slot.name, Number(idOf(slot.name, slot.replacement)!.match(/\d+/)![0])]));
}

const defaults = { hair: 801000, dress: 804001, shoes: 805001 };

describe('clothes', () => {
  it('change when the next ones have loaded, and the latest choice wins in any order of loading', async () => {
    const model = await dressed();
    expect(look(model)).toEqual(defaults);
    model.DressCloth(801001);
    await arrive('801001_hair');
    expect(look(model)).toEqual(defaults);
    model.DressCloth(801002);
    await arrive('801002');
    expect(look(model)).toEqual({ ...defaults, hair: 801002, bun: 801002 });
    await arrive();
    expect(look(model)).toEqual({ ...defaults, hair: 801002, bun: 801002 });
  });

  it('stay off if they are taken off while they load, and return to the default where there is one', async () => {
    const model = await dressed();
    model.DressCloth(804002);
    model.DressCloth(807001);
    model.UnDressCloth(804002, true);
    model.UnDressCloth(807001, true);
    await arrive();
    expect(look(model)).toEqual(defaults);
    model.DressCloth(804002);
    model.DressCloth(802001);
    await arrive();
    expect(look(model)).toEqual({ ...defaults, dress: 804002, hat: 802001 });
    model.UnDressAll();
    await arrive();
    expect(look(model)).toEqual(defaults);
  });

  it('can be put on again right after they were taken off', async () => {
    const model = await dressed();
    model.UnDressAll(false);
    model.DressCloth(801000);
    await arrive();
    expect(look(model)).toEqual({ hair: 801000 });
  });

  it('hide a slot until the last piece that hides it is taken off', async () => {
    const model = await dressed();
    for (const id of [801001, 802001, 803001]) model.DressCloth(id);
    await arrive();
    const covered = { ...defaults, hair: 801001, hat: 802001, ring: 803001 };
    expect(look(model)).toEqual(covered);
    model.UnDressCloth(802001, true);
    await frames(20);
    const { hat, ...hatless } = covered;
    expect([hat, look(model)]).toEqual([802001, hatless]);
    model.UnDressCloth(803001, true);
    await frames(20);
    expect(look(model)).toEqual({ ...defaults, hair: 801001, bun: 801001 });
  });

  it('are not put on if one of their pictures is missing', async () => {
    const model = await dressed();
    model.DressCloth(801001);
    await fail('801001_bun');
    await arrive();
    expect(look(model)).toEqual(defaults);
    model.DressCloth(801001);
    await arrive();
    expect(look(model)).toEqual({ ...defaults, hair: 801001, bun: 801001 });
  });

  it('match the saved outfit from the start, and make the figure visible when they have loaded', async () => {
    begin({ ownCloth: { 804002: 0 }, currentCloth: { 1: 801001, 4: 804002 } });
    const model = make();
    const loading = model.Load(leading);
    await arrive('play.sk');
    await frames(50);
    expect([await loading, model.sk!.renderable]).toEqual([true, false]);
    expect(fetched()).not.toContain(pathOf('804001_dress'));
    await fail('804002');
    await arrive();
    await arrive();
    expect(look(model)).toEqual({ ...defaults, hair: 801001, bun: 801001 });
    expect(model.sk!.renderable).toBe(true);
  });
});

describe('a character', () => {
  it("lets its caller continue if it doesn't load, and can be loaded again", async () => {
    const model = make(true);
    const loading = model.Load(mike);
    await fail();
    expect([await loading, model.sk]).toEqual([false, undefined]);
    await model.PlayAnimation('bow', false);
    const again = model.Load(mike);
    await arrive();
    await frames(50);
    expect(await again).toBe(true);
  });

  it('never shows if it is destroyed while it loads', async () => {
    const [node, model] = [new DisplayNode(), make()];
    model.Attach(node);
    const loading = model.Load('res/resource/bone/late/late.sk');
    model.Destroy();
    await arrive();
    await frames(50);
    expect([await loading, model.sk, node.children.length]).toEqual([false, undefined, 0]);
  });

  it('ends with the node that contains it, and resolves all promises', async () => {
    const [node, model] = [new DisplayNode(), await dressed()];
    model.Attach(node);
    const waits = [model.PlayAnimation('idle', true, -1), model.DurationAlpha(0, 1000)];
    model.DressCloth(801001);
    node.destroy({ children: true });
    await Promise.all(waits);
    await arrive();
    expect(model.sk).toBeUndefined();
    model.Pos(1, 2);
  });
});

describe('an animation', () => {
  it('resolves when it is over', async () => {
    const model = await dressed();
    const end = vi.fn();
    model.PlayAnimation('bow', false).then(end);
    await frames(390);
    expect(end).not.toHaveBeenCalled();
    await frames(40);
    expect(end).toHaveBeenCalled();
  });

  it.each([
    ['idle', true, -1, 500, 510, 50],
    ['bow', false, 1, 0, 0, 50],
    ['bow', false, 1, 400, 400, 90],
  ] as const)('freezes "%s" at the moment at which it starts', async (name, loop, times, start, end, x) => {
    const model = await dressed();
    void model.PlayAnimation(name, loop, times, start, end);
    model.paused();
    await frames(100);
    expect(model.sk!.slot('skin')!.node.localTransform.tx).toBeCloseTo(x);
  });

  it('is replaced by the next one if it is endless', async () => {
    const model = await dressed();
    const endless = model.PlayAnimation('idle', true, -1);
    void model.PlayAnimation('bow', true, -1);
    await endless;
    const stopped = model.PlayAnimation('idle', true, -1);
    model.Stop();
    await stopped;
    clock.step(500);
    expect(model.sk!.isPlaying).toBe(false);
  });
});

describe('the effect', () => {
  it.each([
    ['the latest one', [1100001, 1100002, 1100001], 1],
    ['none if it was removed', [1100001, undefined], 0],
    ['none if it does not exist', [1100009], 0],
  ])('is %s', async (_, wishes, count) => {
    const model = await dressed();
    const parts = model.sk!.children.length;
    for (const id of wishes) model.updateEffect(id);
    await arrive();
    expect(model.sk!.children.length - parts).toBe(count);
  });
});
