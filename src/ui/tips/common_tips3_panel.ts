import { UI_CommonTips3Panel } from '@views/Common';
import { EnumFlyIcon } from '../../core/enums';
import type { Point } from '../../core/geometry';
import { inSafeArea } from '../full_screen';

const icons: Readonly<Record<string, string>> = { '1': EnumFlyIcon.Gold, '2': EnumFlyIcon.Diamond };

/** Smallest distance between the tip and the right edge of the screen. */
const margin = 10;

/** Shows a gain of gold or gems next to the place where it was claimed. */
export class CommonTips3Panel extends inSafeArea(UI_CommonTips3Panel) {
  override setData(coordinate: Point, index: string, txt: string): void {
    const tip = this.m_comp;
    tip.setPosition(Math.min(coordinate.x, this.width - tip.width - margin), coordinate.y);
    const text = tip.getChild('lab_tips');
    if (text) text.text = txt;
    const icon = tip.getChild('loader_icon');
    if (icon && icons[index]) icon.icon = icons[index];
    tip.getTransition('show')?.play(1, 0, () => this.close());
  }
}
