import type { UI_composeListComp } from '@views/Compose';
import { ComposeManager } from '../board';
import type { Place } from '../board/grid_data';
import { features } from '../core/features';
import { TempData } from '../core/temp_data';
import type { UIObject } from '../toolkit';
import type { GridComp } from './grid_comp';
import { gridViews } from './grid_views';

/** The tutorial's hand on the board. It points at a producer or at another item to use. */
export class PointingHand {
  constructor(private readonly hand: UI_composeListComp['m_comp_hand']) {
    // Keeps the hand in front of every field.
    hand.sortingOrder = 99_999;
  }

  playComposeFinger(): void {
    const cell = targetOfHint();
    const ground = gridViews.getCompBgByData(cell);
    if (!ground) return;
    this.hand.m_ctrl_type.selectedIndex = 0;
    this.hand.m_t10.play(-1);
    this.placeOn(ground);
    this.hand.alpha = 1;
  }

  clearComposeFinger(): void {
    TempData.ins.GuideMotherPropData = undefined;
    TempData.ins.GuideUseGridData = undefined;
    this.hand.m_t10.stop();
    this.hand.alpha = 0;
  }

  changeComposeFinger(): void {
    if (features.guide?.checkWeakGuideOpen()) features.guide.checkWeakGuide_13();
    else this.clearComposeFinger();
  }

  /** Keeps the hand on its producer while the producer moves. */
  follow(view: GridComp): void {
    if (ComposeManager.inst.checkSameItem(TempData.ins.GuideMotherPropData, view.gridData)) this.placeOn(view);
  }

  private placeOn({ height, width, x, y }: UIObject): void {
    this.hand.setPosition(x + width / 2, y + height / 2);
  }
}

function targetOfHint(): Place | undefined {
  const hint = TempData.ins;
  if (hint.GridMotherPropID === undefined) return hint.GuideUseItemID === undefined ? undefined : hint.GuideUseGridData;
  const { inst: board } = ComposeManager;
  const ready = board.findGridDataById([hint.GridMotherPropID]).find((cell) => board.checkCanUseMotherProp(cell));
  if (ready) hint.GuideMotherPropData = ready;
  return ready;
}
