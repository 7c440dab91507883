import { UI_NoticeActivityComp } from '@views/Notice';
import { BpassManager, groundOf } from '../battle_pass';
import { EnumNoticeType } from '../core/enums';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LuckyDrawManager } from '../draw';
import type { TextField } from '../toolkit';
import { Model, RoleManager } from '../wardrobe';
import { activityOf } from './activities';

interface Page {
  index: number;
  titles(view: UI_NoticeActivityComp): readonly TextField[];
  fill(view: UI_NoticeActivityComp): void;
  /** Whether the background is a sky with garlands. */
  garlands?: true;
}

const festival = (index: number, garlands?: true): Page => ({
  index,
  titles: (it) => [it.m_txt_coinEvent],
  fill: (it) => it.m_comp_labour.setData(),
  ...(garlands && { garlands }),
});

const pages: Readonly<Partial<Record<EnumNoticeType, Page>>> = {
  [EnumNoticeType.bpass]: { index: 0, titles: (it) => [it.m_txt_title1], fill: (it) => it.m_comp_bpass.setData() },
  [EnumNoticeType.monthCard]: { index: 1, titles: (it) => [it.m_txt_title], fill: (it) => it.m_comp_mothCard.setData() },
  [EnumNoticeType.labour]: festival(2),
  [EnumNoticeType.piggy]: { index: 3, titles: (it) => [it.m_txt_title4], fill: (it) => it.m_comp_piggy.setData() },
  [EnumNoticeType.luckyDraw]: {
    index: 4,
    titles: (it) => [it.m_txt_title5, it.m_txt_title7, it.m_txt_title8],
    fill: (it) => it.m_comp_luckyDraw.setData(),
  },
  [EnumNoticeType.duanwu]: festival(5, true),
  [EnumNoticeType.sun]: festival(6),
  [EnumNoticeType.love]: festival(7, true),
  [EnumNoticeType.weekly]: { index: 8, titles: (it) => [it.m_txt_weekTitle], fill: (it) => it.m_comp_weekCard.setData() },
  [EnumNoticeType.moon]: festival(9, true),
  [EnumNoticeType.halloween]: festival(10, true),
  [EnumNoticeType.christmas]: festival(11, true),
  [EnumNoticeType.spring]: festival(12, true),
};

const helena = 'helena';

/** Page of the notice board about one activity. */
export class NoticeActivityComp extends UI_NoticeActivityComp {
  private model: Model | undefined;

  override init(): void {
    const { m_comp_bg: ground } = this;
    const { m_loader_bpass1, m_loader_bpass2, m_loader_bpass3, m_loader_bpass4, m_loader_bpass5, m_loader_bpass6 } = ground;
    [m_loader_bpass1, m_loader_bpass2, m_loader_bpass3, m_loader_bpass4, m_loader_bpass5, m_loader_bpass6].forEach((loader, index) => {
      loader.url = groundOf(index + 1);
    });
  }

  override setData(type: EnumNoticeType): void {
    const page = pages[type];
    if (!page) return;
    this.clearData();
    this.m_ctrl_type.selectedIndex = page.index;
    this.m_ctrl_bpass.selectedIndex = (BpassManager.ins.record.bpassID ?? 1) - 1;
    this.m_ctrl_luckyDraw.selectedIndex = (LuckyDrawManager.ins.curCardPoolID ?? 1) - 1;
    for (const title of page.titles(this)) title.text = activityOf(type).name();
    page.fill(this);
    if (page.garlands) this.m_comp_bg.m_loader_duanwu.url = Global.ins.bgTextPathDir('duanwu', '.png');
    if (type === EnumNoticeType.piggy) this.showPiggy();
  }

  override clearData(): void {
    this.model?.Destroy();
    this.model = undefined;
  }

  /** Shows Helena with the bottle from her tower. */
  private showPiggy(): void {
    const { map } = features;
    const { m_loader_piggy: jar } = this.m_comp_bg;
    if (map?.curMapID !== undefined) void jar.setUrl(map.getMapItemUrl(map.curMapID, 'magic/magic_pz4-1', 0) ?? '');
    void this.addHelena();
  }

  private async addHelena(): Promise<void> {
    const { m_comp_model: holder } = this.m_comp_bg;
    const model = new Model(!RoleManager.inst.isLeading(helena));
    model.roleID = helena;
    this.model = model;
    const isHere = await model.Load(RoleManager.inst.getRoleUrlByID(helena));
    if (!isHere || this.model !== model) return;
    model.Pos(holder.width / 2, holder.height + 30);
    model.Attach(holder.node);
    void model.PlayAnimation('impression_normal', false);
  }
}
