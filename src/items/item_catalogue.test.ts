import '../engine/node';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { features } from '../core/features';
import { pretend } from '../core/features_fixture';
import { LangManager } from '../core/lang_manager';
import { loader } from '../engine/loader';
import { begin } from './fixture';
import { ItemManager } from './index';

vi.spyOn(console, 'log').mockImplementation(() => {});
const items = ItemManager.inst;

beforeEach(() => begin());

it.each([
  [200101, 200102],
  [200100 + items.chain[2001]!.length, undefined],
  [100000, undefined],
  [199991, undefined],
  [1, undefined],
])('%i merges into %s', (id, next) => {
  expect(items.getItemByID(id)?.nextID).toBe(next);
  expect(items.createItemDataByIdAndNum(id, 3)).toMatchObject({ id, num: 3, nextID: next });
});

it('returns the highest found producer of each chain that makes the item', () => {
  pretend({ compose: { getBoardType: () => 1, checkMotherPropCreateThisID: (producer) => producer !== 200108 } });
  const highest = () => items.getHighestLockedSourceById(200201);
  expect(highest()).toEqual([200104, 100501, 101801]);
  for (const id of [200104, 200106, 200107, 200108]) items.addUnlockItem(id);
  expect(highest()).toEqual([200107, 100501, 101801]);
  features.compose = undefined;
});

describe('pictures and names', () => {
  const load = vi.spyOn(loader, 'load').mockResolvedValue(true);
  const loaded = async (url: Promise<string> | undefined) => [await url, load.mock.lastCall?.[0]];

  it('are loaded from the folder of their chain', async () => {
    const first = items.getItemByID(200101)!;
    expect(await loaded(first.url)).toEqual(['ui/2001/200101.png', 'ui/2001.atlas']);
    expect(await loaded(first.url3)).toEqual(['res/resource/item/2001/200101.png', 'res/resource/item/2001.atlas']);
    expect(await items.getItemUrlById(801001)).toBe('res/resource/item/801001.png');
    expect(await items.getItemUrlById(5)).toBe('res/resource/item/5.png');
    expect(await items.getItemUrlById(123)).toBe('');
  });

  it('follow the festival for gold, but only on the main board', async () => {
    const gold = items.getItemByID(100203)!;
    const [usual, festive] = [gold.name, gold.bean_item.moonName!].map((id) => LangManager.ins.getConfigById(id));
    expect([items.getNameById(100203, true), items.getNameByStr(gold.name, true)]).toEqual([usual, usual]);
    pretend({
      coinEvent: {
        unlockAndInTime: true,
        getEventTag: () => 'moon',
        getEventCoinName: () => 'moonName',
        getEventCoinDes: () => 'moonDescribe',
        checkLvlUp: () => {},
      },
    });
    expect([items.getNameById(100203, true), items.getNameByStr(gold.name, true), items.getNameById(100203)]).toEqual([
      festive,
      festive,
      usual,
    ]);
    expect(await gold.url2).toContain(`/${gold.bean_item.moon}.png`);
    expect(await gold.url).toContain('/100203.png');
    pretend({ compose: { getBoardType: () => 2, inSubBoard: () => true } });
    expect([await gold.url2, items.getNameById(100203, true)]).toEqual([await gold.url, usual]);
    features.compose = features.coinEvent = undefined;
  });
});
