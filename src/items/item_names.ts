import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import { ItemConfig } from '../core/tables/item_config';
import { festivalRuns } from './festival_gold';
import { goldPrefix } from './item_pictures';

/** Prefix of the text ids of all item names. */
const nameStart = 'item_';

/** Returns the name of a board item or currency piece. With `showCoinName`, gold is named after the coins of the current festival. */
export function nameOfItem(id: number, showCoinName: boolean): string {
  const { ins: config } = ItemConfig;
  const ownName = config.getPropCfgById(id)?.name ?? config.getItemCfgById(id)?.name ?? '';
  return textOf((showCoinName && festivalColumn<string>(id, 'Name')) || ownName);
}

/** Like `nameOfItem`, for the text id of a name. */
export function nameOfKey(name: string, showCoinName: boolean): string {
  const id = Number.parseInt(name.slice(nameStart.length), 10);
  const ofGold = name.startsWith(nameStart + goldPrefix);
  return textOf((showCoinName && ofGold && festivalColumn<string>(id, 'Name')) || name);
}

export function descriptionOf(id: number, showCoinName: boolean): string {
  const own = ItemConfig.ins.getPropCfgById(id)?.describe ?? [];
  const texts = (showCoinName && festivalColumn<readonly string[]>(id, 'Describe')) || own;
  return texts.map(textOf).join('');
}

const textOf = (id: string): string => LangManager.ins.getConfigById(id);

/** Returns the festival's text ids for a piece of gold; undefined for other items, and when there is no festival. */
function festivalColumn<Value>(id: number, kind: 'Name' | 'Describe'): Value | undefined {
  const row = ItemConfig.ins.getItemCfgById(id);
  if (!row?.icon.startsWith(goldPrefix) || !festivalRuns()) return undefined;
  const column = kind === 'Name' ? features.coinEvent?.getEventCoinName() : features.coinEvent?.getEventCoinDes();
  return (row as unknown as Readonly<Record<string, Value | undefined>>)[column ?? ''];
}
