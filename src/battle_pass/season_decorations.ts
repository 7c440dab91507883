import { UI_BpassNewBehindComp, UI_BpassNewFrontComp } from '@views/BpassNew';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import { ItemManager } from '../items';
import type { Loader } from '../toolkit';

type Things<View> = Readonly<Record<number, (view: View) => readonly (readonly [Loader, number])[]>>;

/** Shows furniture as it looks in the house, and other items by their icon. */
function show(loader: Loader, id: number): void {
  const item = ItemManager.inst.getItemByID(id);
  void loader.setUrl(item?.getFurUrl() ?? '');
}

const behind: Things<BpassNewBehindComp> = {
  1: (it) => [
    [it.m_loader_fur_0, 700005],
    [it.m_loader_fur_1, 700004],
  ],
  2: (it) => [
    [it.m_loader_fur_0, 700208],
    [it.m_loader_fur_1, 700212],
  ],
  3: (it) => [
    [it.m_loader_fur1_0, 700319],
    [it.m_loader_fur1_1, 700318],
    [it.m_loader_fur1_2, 700312],
  ],
  4: (it) => [
    [it.m_loader_fur2_2, 700429],
    [it.m_loader_fur2_3, 700416],
  ],
  5: (it) => [[it.m_loader_fur3_1, 700450]],
  6: (it) => [[it.m_loader_fur4_1, 700507]],
};

/** Furniture of the season behind Eileen. */
export class BpassNewBehindComp extends UI_BpassNewBehindComp {
  private season = 0;

  override setData(season: number): void {
    if (season === this.season) return;
    this.season = season;
    this.m_ctrl_type.selectedIndex = season - 1;
    for (const [loader, item] of behind[season]?.(this) ?? []) show(loader, item);
    const { map } = features;
    const bed = season === 1 && map?.curMapID !== undefined ? map.getMapItemUrl(map.curMapID, 'bedroom/bedroom_bed-1') : '';
    void this.m_loader_fur_2.setUrl(bed ?? '');
  }
}

/** Furniture in front of Eileen, by season. The second piece is mirrored unless `straight` is set. */
const goods: Readonly<Record<number, { items: readonly [number?, number?, number?]; straight?: boolean }>> = {
  1: { items: [700006, 700004, 700012] },
  2: { items: [undefined, 700212] },
  3: { items: [undefined, 700308] },
  4: { items: [undefined, 700435], straight: true },
  5: { items: [undefined, 700472], straight: true },
  6: { items: [undefined, 700504], straight: true },
};

/** Examples of the season's rewards in front of Eileen, one for each kind. */
export class BpassNewFrontComp extends UI_BpassNewFrontComp {
  private season = 0;

  override init(): void {
    const things = [
      [this.m_loader_fur3_0, 700465],
      [this.m_loader_gold, 100801],
      [this.m_loader_ball, 100401],
      [this.m_loader_box, 100501],
      [this.m_loader_box1, 100601],
      [this.m_loader_box3, 100901],
      [this.m_loader_star1, 109002],
      [this.m_loader_star, 109303],
      [this.m_loader_star2, 109403],
      [this.m_loader_star3, 109501],
    ] as const;
    for (const [loader, item] of things) show(loader, item);
  }

  override setData(season: number): void {
    [this.m_comp_tips1, this.m_comp_tips2, this.m_comp_tips3, this.m_comp_tips4].forEach((tips, index) => {
      tips.m_lab_tips.text = LangManager.ins.getTextById(`lang_bptext${index + 1}`);
    });
    if (season === this.season) return;
    this.season = season;
    const { items, straight } = goods[season] ?? { items: [] };
    this.m_loader_goods2.scaleX = straight ? 1 : -1;
    [this.m_loader_goods1, this.m_loader_goods2, this.m_loader_goods3].forEach((loader, index) => {
      const item = items[index];
      if (item) show(loader, item);
      else loader.url = '';
    });
  }
}
