import { UI_TaskClothTipsComp, UI_TaskJumpComp, UI_TaskTipsBgComp } from '@views/Task';
import { EnumTaskJumpType } from '../core/enums';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import { PanelManager } from '../ui/panel_manager';
import { ChapterManager } from './chapter_manager';

const [rowHeight, gap, heightWithoutRows] = [130, 8, 270];

/** Lists other ways to get stars. */
export class TaskJumpComp extends UI_TaskJumpComp {
  private jumps: readonly EnumTaskJumpType[] = [];

  override init(): void {
    this.m_list_jump.itemRenderer = (index: number, row: TaskClothTipsComp) => row.setData(this.jumps[index]!);
  }

  get count(): number {
    return this.jumps.length;
  }

  override setData(): void {
    this.jumps = ChapterManager.ins.getTaskJumpList();
    this.m_list_jump.height = this.count ? this.count * (rowHeight + gap) - gap : heightWithoutRows;
    this.m_list_jump.numItems = this.count;
    this.height = this.m_list_jump.height;
  }
}

/** Row that leads to the clothes shop or to the elf's bottle. */
export class TaskClothTipsComp extends UI_TaskClothTipsComp {
  private _type: EnumTaskJumpType = EnumTaskJumpType.clothmall;

  override init(): void {
    this.m_btn_go.on('click', this, this.onGo);
  }

  override setData(type: EnumTaskJumpType): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    this._type = type;
    this.m_ctrl_type.selectedIndex = type;
    this.m_btn_go.getChild('lab_freeTips')!.text = text('lang_go');
    this.m_txt_tips.text = text('lang_clothStarTips');
    this.m_txt_tips1.text = text('lang_piggyTips1');
  }

  private onGo(): void {
    const back = (): void => ChapterManager.ins.openChpaterTaskPanel();
    PanelManager.ins.closePanel('TaskPanel');
    if (this._type === EnumTaskJumpType.clothmall) features.clothMall?.openClothmallUI(0, undefined, back);
    else features.piggyBank?.openPiggyPanel(back);
  }
}

/** Background of such a row, with the wardrobe of the master bedroom if the house can show it. */
export class TaskTipsBgComp extends UI_TaskTipsBgComp {
  override init(): void {
    const { map } = features;
    if (map?.curMapID !== undefined && map.getMapItemUrl)
      void this.m_loader_fur.setUrl(map.getMapItemUrl(map.curMapID, 'master/master_yf01-1', 0));
  }
}
