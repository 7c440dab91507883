import { BUY_TYPE, EnumDiamondType, EnumGoldCostType, EnumStarGetType } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import type { ClothMallRow } from '../../core/tables/cloth_mall_rows';
import { rowsOf } from '../../core/tables/rows';
import { CurrencyAddSource, CurrencyUseSource, ItemManager, payReward } from '../../items';
import { root } from '../../toolkit';
import { PanelManager } from '../../ui/panel_manager';
import { partOf } from './cloth_mall_goods';
import { ClothMallNews } from './cloth_mall_news';

type Action = () => void;

const [suits, pieces] = [0, 1];
const [gems, , free] = [1, 2, 3] satisfies ClothMallRow['type'][];

/** Opens the mall, where clothes are sold, and handles the purchases. The mall stays closed where nothing may be sold. */
export class ClothMallManager extends ClothMallNews {
  private static made: ClothMallManager | undefined;

  static get ins(): ClothMallManager {
    ClothMallManager.made ??= new ClothMallManager();
    return ClothMallManager.made;
  }

  /** Type 0 shows suits, 1 pieces. The list scrolls to the offer `jumpId`. */
  openClothmallUI(type = suits, jumpId?: number, onCloseHandler?: Action): void {
    if (Global.openPurchase()) PanelManager.ins.openPanel('menu', 'ClothMallPanel', { panelData: [type, jumpId], onCloseHandler });
    else onCloseHandler?.();
  }

  /** Opens the mall at the offer that includes a piece. Does nothing if there is none. */
  jumpClothmallUI(type: number, cloth: number, closed?: Action): void {
    const suit = rowsOf(this.allCustomizedCfg).find((row) => row.suit.includes(String(cloth)));
    const offer = type === suits ? suit?.id : this.allClothmallCfg[cloth] && cloth;
    if (offer) this.openClothmallUI(type, offer, closed);
  }

  async buyClothMall(cloth: number): Promise<void> {
    const row = this.allClothmallCfg[cloth];
    if (!row || ItemManager.inst.hasItemByID(cloth)) return;
    if (row.type === free) {
      this.handoutClothmallReward(cloth);
      this.checkFreeClothmallRedById(partOf(cloth));
      this.checkWardrobeClothMallRed();
      EventManager.ins.emit(EventType.CHECK_CLOTH_RED);
      return;
    }
    const { price = 0, type } = row;
    const currency = type === gems ? BUY_TYPE.DIAMOND : BUY_TYPE.GOLD;
    if (!(await pay(currency, price))) return;
    this.handoutClothmallReward(cloth);
    if (type === gems) features.operation?.setDiamondEvent(EnumDiamondType.CLOTHMALL + cloth, price);
    else features.operation?.setGoldCostEvent(EnumGoldCostType.CLOTHMALL + cloth, price);
  }

  handoutClothmallReward(cloth: number): void {
    this.handout(this.getClothMallRewardArr(cloth), this.allClothmallCfg[cloth]?.star, EnumStarGetType.clothmall);
    features.operation?.setClothMallBuyEvent(cloth);
    this.newClothmallChangeOld(cloth, false);
    EventManager.ins.emit(EventType.UPDATE_CLOTHMALL_LIST, pieces);
  }

  async buyCustomize(suit: number): Promise<void> {
    const row = this.allCustomizedCfg[suit];
    if (!row || !this.checkCustomizeCanBuy(suit)) return;
    if (!(await pay(BUY_TYPE.CASH, row.price, row.purchaseID))) return;
    this.handoutCustomize(suit);
    PanelManager.ins.closePanel('ClothMallDetailsPanel');
    features.server?.saveRewardData();
  }

  /** Gives the player a suit that was already paid for. */
  handoutCustomizeByGoodsID(goodsId: number, closed?: Action): void {
    const suit = this.getCustomizeIDByGoodsID(goodsId);
    if (suit) this.handoutCustomize(suit, closed);
    else closed?.();
  }

  private handoutCustomize(suit: number, closed?: Action): void {
    this.record.hasBuyCustomizedID.push(suit);
    this.handout(this.getCustomizeRewardArr(suit), this.allCustomizedCfg[suit]?.star, EnumStarGetType.custmoize, closed);
    EventManager.ins.emit(EventType.UPDATE_CLOTHMALL_LIST, suits);
    this.seeCustomize(suit);
  }

  /** Gives the player what was bought, and shows how it flies out of a box. The counter of stars changes when the stars arrive. */
  private handout(reward: [number, number][], stars = 0, kind: string, closed?: Action): void {
    payReward(reward, { source: CurrencyAddSource.clothmall, show: 'flights' });
    if (stars) features.operation?.setGetStarEvent(stars, kind);
    const { ins: panels } = PanelManager;
    const onCloseHandler = (): void => {
      const mall = panels.getPanelById('ClothMallPanel');
      // The list has changed, so a second tap on the same place would hit other goods.
      if (mall) root.touches.keepFromTap(mall);
      closed?.();
    };
    panels.openPanel('tipView', 'CommonClothmallRewardPanel', { panelData: [reward], onCloseHandler });
  }
}

function pay(type: BUY_TYPE, price: number, goodsId?: number): Promise<boolean> {
  return ItemManager.inst.BuyItemByTypeAndAmount(type, price, null, goodsId, undefined, undefined, CurrencyUseSource.clothmall);
}
