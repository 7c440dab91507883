import { UI_LuckyDrawSeniorComp, UI_LuckyDrawSeniorListComp } from '@views/LuckyDraw';
import { timers } from '../engine/clock';
import { stage } from '../engine/stage';
import { type CardRewardData, enumQuality } from './cards';
import { LuckyDrawManager } from './lucky_draw_manager';
import { jumpDetails } from './reward_details';

/** End of the curve. Cards outside of the column of a phone's width keep the height that they have at its edges. */
const curveEnd = 700;

/** List of the best rewards, arranged along a curve. */
export class LuckyDrawSeniorListComp extends UI_LuckyDrawSeniorListComp {
  override init(): void {
    this.m_list_item.on('scroll', this, this.arrange);
  }

  /** Makes the row as wide as the stage, although the other parts of the panel stay in a column on wide screens. */
  fitStage(): void {
    const { m_list_item: list } = this;
    list.width = stage.width;
    list.x = (stage.designWidth - stage.width) / 2;
    // Runs after the list's own layout, which puts the cards into a straight row.
    timers.callLater(this, this.arrange);
  }

  updateShowItem(): void {
    const { m_list_item: list } = this;
    const cards = LuckyDrawManager.ins.showCardPoolReward;
    list.itemRenderer = (index: number, cell: LuckyDrawSeniorComp) => cell.setData(cards[index]!);
    list.numItems = cards.length;
    timers.frameOnce(1, this, this.arrange);
  }

  private arrange(): void {
    const { m_list_item: list } = this;
    for (const cell of list.children) {
      const x = cell.x - list.scrollX + list.x;
      cell.y = heightAt(list.x ? Math.min(Math.max(x, 0), curveEnd) : x);
    }
  }
}

function heightAt(x: number): number {
  return x <= 300 ? -0.00075 * x * x + 0.16 * x : 0.00093 * x * x - 0.84 * x + 150;
}

export class LuckyDrawSeniorComp extends UI_LuckyDrawSeniorComp {
  private card: CardRewardData | undefined;

  override init(): void {
    this.on('click', this, () => this.card && jumpDetails(this.card.data.id));
  }

  override setData(card: CardRewardData): void {
    this.card = card;
    this.m_ctrl_type.selectedIndex = card.quality === enumQuality.rare ? 1 : 0;
    this.m_comp_item.setData(card.data);
    this.m_comp_item.setNum(`x${card.data.num}`);
  }
}
