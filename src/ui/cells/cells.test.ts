import '../../engine/node';
import { CommonBinder } from '@views/binders/Common';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { subResUrls } from '../../core/config_base';
import { pretend } from '../../core/features_fixture';
import { RedDotManager } from '../../core/red_dots';
import { clock } from '../../engine/clock';
import { loader } from '../../engine/loader';
import { packages, root } from '../../toolkit';
import type { ItemView } from '../item_view';
import type { CommonItemComp } from './common_item_comp';
import type { CompRed } from './comp_red';
import type { CommonBoxComp } from './gift_boxes';

const create = <Cell>(name: string): Cell => root.addChild(packages.create('Common', name)!) as Cell;
const item = (id: number, table: string, url: string | Promise<string> = ''): ItemView => ({
  id,
  num: 1,
  table,
  name: '',
  url: Promise.resolve(url),
});

beforeAll(async () => {
  await Promise.all([loader.load(subResUrls), packages.load('ui/Common')]);
  CommonBinder.bindAll();
});

afterEach(() => root.removeChildren(true));

test("never shows the late picture of a cell's previous item", async () => {
  const cell = create<CommonItemComp>('CommonItemComp');
  let arrive = (_url: string): void => {};
  cell.setData(item(1, 'prop', new Promise((resolve) => (arrive = resolve))));
  cell.setData(item(2, 'prop', 'ui://Common/Coin'));
  await vi.waitFor(() => expect(cell.m_loader_item.url).toBe('ui://Common/Coin'));
  arrive('ui://Common/star');
  await new Promise((resolve) => setTimeout(resolve));
  expect(cell.m_loader_item.url).toBe('ui://Common/Coin');
  cell.setData();
  expect(cell.m_loader_item.url).toBe('');
});

test('runs only the latest tap action of an item cell', () => {
  const [priviewCloth, priviewFurniture] = [vi.fn(), vi.fn()];
  pretend({ handbook: { priviewCloth }, map: { priviewFurniture } });
  const cell = create<CommonItemComp>('CommonItemComp');
  cell.setDetailsClick();
  cell.setDetailsClick();
  cell.setData(item(700001, 'mapitem'));
  cell.fire('click');
  cell.setData(item(1, 'privilege'));
  cell.fire('click');
  expect(priviewFurniture.mock.calls).toEqual([[700001]]);
  cell.setClothPriview();
  cell.setData(item(700001, 'mapitem'));
  cell.fire('click');
  cell.setData(item(801001, 'cloth'));
  cell.fire('click');
  expect([priviewCloth.mock.calls, priviewFurniture.mock.calls]).toEqual([[[801001]], [[700001]]]);
});

test('shows a badge while any of its current red dots is on', () => {
  const badge = create<CompRed>('CompRed');
  const set = (type: string, state: boolean): boolean => {
    RedDotManager.ins.setStateByType(type, state);
    clock.step();
    return badge.visible;
  };
  badge.setData(['mail', 'sign']);
  expect(badge.visible).toBe(false);
  expect([set('mail', true), set('sign', true), set('mail', false), set('sign', false)]).toEqual([true, true, true, false]);
  badge.setData(['shop']);
  expect([set('mail', true), set('shop', true)]).toEqual([false, true]);
  badge.clearData();
  expect(set('shop', false)).toBe(true);
  badge.setData();
  expect(badge.visible).toBe(false);
});

test('resets a gift box after any animation, so that it can be reused', () => {
  const box = create<CommonBoxComp>('CommonBoxComp');
  const state = (): unknown[] => box.children.map(({ name, x, y, alpha, rotation }) => [name, alpha, alpha && [x, y, rotation]]);
  box.clearData();
  const closed = state();
  box.initBoxUrl(3);
  box.playMoveTran();
  clock.run(300);
  box.clearMoveTran();
  box.m_mc_reward_7.play();
  clock.run(450);
  box.m_mc_reward_7.stop();
  expect(state()).not.toEqual(closed);
  box.clearData();
  expect(state()).toEqual(closed);
});
