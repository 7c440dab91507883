import { UI_CardPass, UI_CardPassBgComp, UI_CardPiggy } from '@views/Gift';
import { BpassManager } from '../../battle_pass';
import { furnitureOf, groundOf } from '../../battle_pass/season_looks';
import { ClothMallManager } from '../../collection/mall/cloth_mall_manager';
import { EnumItemId } from '../../core/enums';
import { features } from '../../core/features';
import { formatMilliseconds11 } from '../../core/format';
import { LangManager } from '../../core/lang_manager';
import { serverTime } from '../../core/server_time';
import { ItemManager } from '../../items';
import { PanelManager } from '../../ui/panel_manager';
import { GiftManager } from '../packs';
import { PiggyBankManager } from '../piggy_bank';
import { CardFace, type Offer, showItems } from './card_face';

const text = (id: string): string => LangManager.ins.getTextById(id);
const park = 1;

const pass: Offer = {
  title: () => LangManager.ins.getConfigById(BpassManager.ins.bpassCfg?.name ?? ''),
  isRed: () => BpassManager.ins.checkCanGetReward(false),
  open: () => {
    PanelManager.ins.closePanel('BundlesPanel');
    BpassManager.ins.openBpassMain(() => GiftManager.ins.openBundlesPanel(park));
  },
  timeLeft: () => formatMilliseconds11(Math.max((BpassManager.ins.bpassEndTime ?? 0) - serverTime(), 0)),
};

const suits: Offer = {
  title: () => text('lang_customizedBtn'),
  isRed: () => ClothMallManager.ins.customoizeOutRed(),
  open: () => {
    ClothMallManager.ins.m_clothRed = false;
    ClothMallManager.ins.openClothmallUI();
  },
};

/** Card of the battle pass or of the shop for suits. */
export class CardPass extends UI_CardPass {
  private face: CardFace | undefined;

  override setData(kind: 'bpass' | 'cloth'): void {
    const { ins: mall } = ClothMallManager;
    this.clearData();
    // Until the player opens the shop for suits, the red dot shows only while there is a suit to buy.
    if (kind === 'cloth' && mall.m_clothRed) mall.m_clothRed = mall.checkCustomizeBuyRed();
    const season = kind === 'bpass' ? (BpassManager.ins.record.bpassID ?? 0) : 0;
    this.m_ctrl_type.selectedIndex = season;
    this.m_comp_bg.setData(season);
    this.face = new CardFace(this, kind === 'bpass' ? pass : suits);
    this.face.show();
  }

  override clearData(): void {
    this.face?.hide();
  }
}

/** Background of the card. Holds the pictures of all seasons, of which one is visible, and of the wardrobe. */
export class CardPassBgComp extends UI_CardPassBgComp {
  override init(): void {
    const { map } = features;
    const wardrobe = map?.curMapID === undefined ? '' : map.getMapItemUrl(map.curMapID, 'master/master_yf01-1');
    void this.m_loader_icon.setUrl(wardrobe ?? '');
    const grounds = [
      this.m_loader_bpass1,
      this.m_loader_bpass2,
      this.m_loader_bpass3,
      this.m_loader_bpass4,
      this.m_loader_bpass5,
      this.m_loader_bpass6,
    ];
    for (const [index, ground] of grounds.entries()) ground.url = groundOf(index + 1);
  }

  override setData(season: number): void {
    void this.m_loader_prize.setUrl(ItemManager.inst.getItemByID(furnitureOf(season) ?? 0)?.getFurUrl() ?? '');
  }
}

/** Items that are shown in the bottle. Stars have a drawing instead. */
const contents: Readonly<Partial<Record<number, readonly number[]>>> = {
  [EnumItemId.Diamond]: [100102, 100103, 100104],
  [EnumItemId.Power]: [100302, 100303, 100304],
};

/** Card of the elf's bottle. */
export class CardPiggy extends UI_CardPiggy {
  private readonly face = new CardFace(this, {
    title: () => text('lang_piggy'),
    isRed: () => PiggyBankManager.inst.checkRed(),
    open: () => PiggyBankManager.inst.openPiggyPanel(),
    timeLeft: () => (PiggyBankManager.inst.inTime() ? PiggyBankManager.inst.getTimeStr() : undefined),
    showClock: (runs) => {
      this.m_cTime.selectedIndex = runs ? 1 : 0;
    },
  });

  override setData(): void {
    const goal = PiggyBankManager.inst.getGoalType();
    const places = [this.m_loader1, this.m_loader2, this.m_loader3];
    this.m_cType.selectedIndex = goal;
    showItems((contents[goal] ?? []).map((item, index) => [places[index]!, item]));
    this.face.show();
  }

  override clearData(): void {
    this.face.hide();
  }
}
