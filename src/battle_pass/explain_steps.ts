import {
  UI_BpassNewExplainArrowComp,
  UI_BpassNewExplainComposeComp,
  UI_BpassNewExplainLvComp,
  UI_BpassNewExplainRewardComp,
} from '@views/BpassNew';
import { tweens } from '../engine/clock';
import { ItemManager } from '../items';
import type { Transition, UIObject } from '../toolkit';
import { BpassManager } from './bpass_manager';

type Action = () => void;

const merged = 200201;

function showEnd(motion: Transition): void {
  if (!motion.playing) motion.play();
  motion.stop();
}

function hide(motion: Transition, parts: readonly UIObject[]): void {
  motion.stop();
  for (const part of parts) part.alpha = 0;
}

/** Shows how two equal items are merged. */
export class BpassNewExplainComposeComp extends UI_BpassNewExplainComposeComp {
  override init(): void {
    for (const cell of [this.m_comp_item1, this.m_comp_item2]) cell.m_com_item.setData(ItemManager.inst.getItemByID(merged));
  }

  playTran(end: Action): void {
    this.m_mc_open.play(1, 0, end);
  }

  setEnd(): void {
    showEnd(this.m_mc_open);
  }

  override clearData(): void {
    hide(this.m_mc_open, [this.m_img_card, this.m_comp_item1, this.m_comp_item2, this.m_comp_tips, this.m_graph_add]);
  }
}

export class BpassNewExplainArrowComp extends UI_BpassNewExplainArrowComp {
  playTran(end: Action): void {
    this.m_mc_open.play(1, 0, end);
  }

  setEnd(): void {
    showEnd(this.m_mc_open);
  }

  override clearData(): void {
    hide(this.m_mc_open, [this.m_graph_arrow]);
  }
}

/** Shows how merges fill the bar of the season's first level. */
export class BpassNewExplainLvComp extends UI_BpassNewExplainLvComp {
  playTran(end: Action): void {
    const { m_slider_show: bar } = this;
    this.show(0, 0);
    this.m_mc_open.play(1, 0, () => {
      const onComplete = (): void => {
        this.show(this.need, 1);
        end();
      };
      tweens.value(bar, 0, this.need, 500, (exp) => this.show(exp, 0), { onComplete });
    });
  }

  setEnd(): void {
    tweens.clear(this.m_slider_show);
    showEnd(this.m_mc_open);
    this.show(this.need, 1);
  }

  override clearData(): void {
    tweens.clear(this.m_slider_show);
    hide(this.m_mc_open, [this.m_img_card, this.m_slider_show, this.m_comp_tips]);
  }

  private get need(): number {
    return BpassManager.ins.getUpLvExpNeedByLv(1);
  }

  private show(exp: number, level: number): void {
    const { m_slider_show: bar, need } = this;
    bar.max = need;
    bar.value = exp;
    bar.m_lab_exp.text = `${Math.floor(exp)}/${need}`;
    bar.m_lab_Lv.text = String(level);
  }
}

/** Shows that a level pays a reward. */
export class BpassNewExplainRewardComp extends UI_BpassNewExplainRewardComp {
  playTran(end: Action): void {
    this.m_mc_open.play(1, 0, end);
  }

  setEnd(): void {
    showEnd(this.m_mc_open);
  }

  override clearData(): void {
    hide(this.m_mc_open, [this.m_img_card, this.m_comp_bigReward, this.m_comp_tips]);
  }
}
