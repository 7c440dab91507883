import { EnumItemId, EnumNewTrigger, EnumRespackType, EnumStoreGoods } from '../core/enums';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import { UserManager } from './user_manager';

type Action = (() => void) | undefined;

interface Shortage {
  /** Pack that is offered first. */
  pack: EnumRespackType;
  /** Shows where to get more, if there is no pack or gift to offer. */
  fallback(gotoBuy: Action, closed: Action): void;
}

const shortages: Readonly<Record<number, Shortage>> = {
  [EnumItemId.Diamond]: {
    pack: EnumRespackType.GemGift,
    fallback: offerShop('lang_diamondShortage', 'lang_supplyDiamond', EnumStoreGoods.Diamond),
  },
  [EnumItemId.Gold]: {
    pack: EnumRespackType.GlodGift,
    fallback: offerShop('lang_goldShortage', 'lang_supplyGold', EnumStoreGoods.Gold),
  },
  [EnumItemId.Power]: { pack: EnumRespackType.EneryGift, fallback: () => features.panels?.openPanel('top', 'CommonRechargePanel') },
};

/** Offers a pack, a gift, or the way to get more when the player lacks gold, gems or energy. */
export async function showShortage(id: number, needNum: number, gotoBuy: Action, closed: Action): Promise<void> {
  const shortage = shortages[id];
  if (!shortage) return;
  if (id === EnumItemId.Power && UserManager.ins.record.firstPower) {
    features.panels?.openPanel('top', 'CommonRechargePanel', { onOpenHandler: startEnergyTutorial });
    return;
  }
  if (await features.gifts?.popRespackPanel(shortage.pack, gotoBuy)) return;
  const fallback = (): void => shortage.fallback(gotoBuy, closed);
  features.newGifts?.checkNewGiftTrigger(EnumNewTrigger.noCoin, id, needNum);
  if (features.newGifts) features.newGifts.popNewGiftUIByGoodsID(undefined, fallback, gotoBuy);
  else fallback();
}

/** Shows where to get more of a currency. `gotoBuy` runs if the player goes to the shop. */
export function showRemedy(id: number, gotoBuy?: Action): void {
  shortages[id]?.fallback(gotoBuy, undefined);
}

/** Starts the tutorial about running out of energy for the first time. */
function startEnergyTutorial(): void {
  if (!features.guide) return;
  UserManager.ins.record.firstPower = false;
  features.guide.checkGuide('FirstPowerEmpty');
}

/** Offers to open the shop. Before the fourth task, which unlocks the shop, only shows a short message. */
function offerShop(title: string, text: string, section: number): Shortage['fallback'] {
  return (gotoBuy, closed) => {
    const { chapters, store, tips } = features;
    if (!store || !chapters?.getChpaterTaskHasFinish(1, 4)) {
      tips?.showBuoyancyTips(title);
      return;
    }
    const say = (id: string): string => LangManager.ins.getTextById(id);
    tips?.showTipsPanel(0, say(title), say(text), say('lang_goSupply'), say('lang_cancel'), () => {
      store.jumpShopPanel(section, true, closed);
      gotoBuy?.();
    });
  };
}
