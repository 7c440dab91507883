import { EnumFlyIcon, EnumItemId } from '../core/enums';
import { CommonManager } from '../items';
import { AnimationManager } from '../ui/animation_manager';
import type { GridComp } from './grid_comp';

const { Gold, Diamond, Power } = EnumItemId;

const counters: Readonly<Record<number, { icon: string; place(): { x: number; y: number } | undefined }>> = {
  [Gold]: { icon: EnumFlyIcon.Gold, place: () => CommonManager.ins.getGoldPosition() },
  [Diamond]: { icon: EnumFlyIcon.Diamond, place: () => CommonManager.ins.getDiamondPosition() },
  [Power]: { icon: EnumFlyIcon.Power, place: () => CommonManager.ins.getPowerPosition() },
};

/** Shows a gained currency flying from a field to its counter, which then counts up. */
export function flyCurrency(field: GridComp, currency: number, icons: number): void {
  const counter = counters[currency];
  const aim = counter?.place();
  if (!counter || !aim) return;
  const start = field.localToGlobal(field.width / 4, field.height / 4);
  const gain = Math.ceil(CommonManager.ins.getCoinItemNumById(currency) - CommonManager.ins.getBeforeTranNum(currency));
  AnimationManager.ins.playGetCoinTween(start, aim, counter.icon, icons, currency, gain);
}

/** Shows one flying coin for every five gold. */
export function flyGold(field: GridComp, gold: number): void {
  flyCurrency(field, Gold, Math.ceil(gold / 5));
}
