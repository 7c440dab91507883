import { UI_ClothMallNodeComp } from '@views/ClothMall';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import type { List } from '../../toolkit';
import { partOf } from './cloth_mall_goods';
import { ClothMallManager } from './cloth_mall_manager';
import type { ClothMallListComp } from './pieces';
import type { CustomizeItemComp } from './suits';
import type { ClothMallPartBtn } from './tabs';

const [suits, pieces] = [0, 1];
const dresses = 4;
const perRow = 3;

/** Lists the suits, or the pieces for one part of the body. */
export class ClothMallNodeComp extends UI_ClothMallNodeComp {
  private _type = suits;
  private _curMutex = dresses;
  /** Ids of the listed suits or pieces. */
  private ids: readonly number[] = [];

  override init(): void {
    const mall = ClothMallManager.ins;
    this.m_list_customize.itemRenderer = (index, item: CustomizeItemComp) => item.setData(mall.allCustomizedCfg[this.ids[index]!]);
    this.m_list_clothmall.itemRenderer = (index, row: ClothMallListComp) =>
      row.setData(this.ids.slice(index * perRow, (index + 1) * perRow));
    for (const [index, button] of this.partButtons.entries()) button.setData(index + 1);
    this.m_list_partBtn.on('clickItem', this, (_button: ClothMallPartBtn, index: number) => this.onPartClick(index + 1));
  }

  get type(): number {
    return this._type;
  }

  override setData(type = suits, jumpId?: number): void {
    EventManager.ins.addNotice(EventType.UPDATE_CLOTHMALL_LIST, this, this.onListChange);
    this._type = type;
    this._curMutex = type === pieces && jumpId ? partOf(jumpId) : dresses;
    this.m_txt_title.text = LangManager.ins.getTextById('lang_clothmallTitle');
    this.showGoods();
    if (jumpId) this.scrollTo(jumpId);
  }

  override clearData(): void {
    EventManager.ins.removeNotice(EventType.UPDATE_CLOTHMALL_LIST, this, this.onListChange);
    for (const item of this.m_list_customize.children as CustomizeItemComp[]) item.clearData();
    this.m_list_customize.numItems = 0;
    this.m_list_clothmall.numItems = 0;
  }

  changeList(type: number): void {
    if (type === this._type) return;
    this._type = type;
    this._curMutex = dresses;
    this.showGoods();
    this.list.scroller?.scrollTo(0, 0);
  }

  private get partButtons(): ClothMallPartBtn[] {
    return this.m_list_partBtn.children as ClothMallPartBtn[];
  }

  private get list(): List {
    return this._type === suits ? this.m_list_customize : this.m_list_clothmall;
  }

  private showGoods(): void {
    const mall = ClothMallManager.ins;
    this.m_ctrl_type.selectedIndex = this._type;
    if (this._type === suits) {
      this.ids = mall.getAliveCustomizeID();
      this.m_list_customize.numItems = this.ids.length;
    } else {
      this.ids = mall.getClothMallIDsByMutex(this._curMutex);
      this.m_list_clothmall.numItems = Math.ceil(this.ids.length / perRow);
      this.updateParts();
    }
    mall.delClothMallRed(this._type);
  }

  private updateParts(): void {
    const mall = ClothMallManager.ins;
    mall.record.clothMallNew[this._curMutex] = 0;
    for (const [index, button] of this.partButtons.entries()) {
      mall.checkFreeClothmallRedById(index + 1);
      mall.checkClothmallRedById(index + 1);
      button.setChoseType(this._curMutex);
    }
    this.m_list_partBtn.apexIndex = this._curMutex - 1;
  }

  private scrollTo(id: number): void {
    const index = this.ids.indexOf(id);
    if (index >= 0) this.list.scrollToItem(this._type === suits ? index : Math.floor(index / perRow), true, true);
  }

  private onListChange(type: number): void {
    if (type === this._type) this.showGoods();
  }

  private onPartClick(part: number): void {
    if (part === this._curMutex) return;
    ClothMallManager.ins.newAllMutexClothmallChangeOld(this._curMutex);
    this._curMutex = part;
    this.showGoods();
    this.list.scroller?.scrollTo(0, 0);
  }
}
