import type { UI_GuidePanel } from '@views/Guide';
import { gridViews } from '../board_view/grid_views';
import type { GuideStepRow } from '../core/tables/guide_config';
import { type Area, areaOf, type Merge, type Target } from './target';

const margin = 40;
const even = (length: number): number => Math.round(length / 2) * 2;

/** Darkens the screen except for the target of a step, or for both items that are to be merged. */
export function placeHole(panel: UI_GuidePanel, { uiZoom = '0_0', uiSize }: GuideStepRow, { object }: Target, merge?: Merge): void {
  const [wider = 0, higher = 0] = uiZoom.split('_').map(Number);
  const views = merge && [merge.from, merge.onto].flatMap((cell) => gridViews.getCompBgByData(cell) ?? []);
  const { x, y, width, height }: Area = areaOf(...(views ?? [object]));
  const side = uiSize === 0 ? Math.max(width, height) : Math.min(width, height);
  const [w, h] = uiSize === undefined ? [width, height] : [side, side];
  const [across, down] = [even(w + margin), even(h + margin)];
  const middle = { x: even(x + width / 2), y: even(y + height / 2) };
  const hole = panel.m_comp_bg1.m_graph_mask;
  const light = panel.m_comp_mask.m_img_mask;
  hole.setSize(across, down);
  // The bright area may be larger than the area that accepts taps.
  light.setSize(even(across + wider), even(down + higher));
  for (const it of [hole, light]) {
    const place = it.parent!.globalToLocal(middle.x, middle.y);
    it.setPosition(place.x, place.y);
  }
  panel.m_graph_clickMask.setSize(across, down);
  panel.m_graph_clickMask.setPosition(middle.x, middle.y);
  if (!merge) panel.m_comp_hand.setPosition(middle.x, middle.y);
}
