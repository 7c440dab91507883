import type { UI_GuidePanel } from '@views/Guide';
import { gridViews } from '../board_view/grid_views';
import type { UIObject } from '../toolkit';
import { areaOf, type Merge } from './target';

/** Hand that shows repeatedly which item to drag, and where. */
export class MergeFinger {
  constructor(private readonly panel: UI_GuidePanel) {
    const start = (): void => panel.m_comp_arrow.m_mc_arrow.play();
    for (const label of ['labal_startArrow', 'label_startArrow1']) panel.m_mc_arrowMove.setHook(label, start);
  }

  play({ from, onto, result }: Merge): void {
    const [source, aim] = [gridViews.getCompBgByData(from), gridViews.getCompBgByData(onto)];
    if (!source || !aim) return;
    const [start, end] = [middleOf(source), middleOf(aim)];
    const intoBag = result === undefined;
    const move = intoBag ? this.panel.m_mc_arrowMove : this.panel.m_mc_move;
    for (const label of ['label_start_0', 'label_start_1', 'label_start_2', 'label_start_3']) move.setValue(label, ...start);
    for (const label of ['label_end_1', 'label_end_2']) move.setValue(label, ...end);
    if (intoBag) this.pointArrow(start, end);
    move.play(-1);
  }

  clear(): void {
    const { m_comp_arrow: arrow, m_comp_hand: hand, m_mc_arrowMove, m_mc_move } = this.panel;
    for (const transition of [m_mc_move, m_mc_arrowMove, arrow.m_mc_arrow]) transition.stop();
    arrow.alpha = 0;
    hand.alpha = 1;
    hand.setScale(1);
  }

  private pointArrow([x, y]: Place, [endX, endY]: Place): void {
    const { m_comp_arrow: arrow } = this.panel;
    const [right, down] = [endX - x, endY - y];
    arrow.rotation = Math.round((Math.atan2(right, -down) * 180) / Math.PI);
    arrow.setPosition(x - 23, y - 203);
    arrow.m_mc_arrow.setValue('lab_posY', -9, -(Math.hypot(right, down) - 206));
  }
}

type Place = [x: number, y: number];

function middleOf(view: UIObject): Place {
  const { x, y, width, height } = areaOf(view);
  return [Math.floor(x + width / 2), Math.floor(y + height / 2)];
}
