import { UI_CommonTips3Panel } from '@views/Common';
import { EnumFlyIcon } from '../../core/enums';
import type { Point } from '../../core/geometry';
import { fillSafeArea } from '../full_screen';

const icons: Readonly<Record<string, string>> = { '1': EnumFlyIcon.Gold, '2': EnumFlyIcon.Diamond };

/** What was gained, beside the place where it was taken. */
export class CommonTips3Panel extends UI_CommonTips3Panel {
  override onResize(): void {
    fillSafeArea(this);
  }

  override setData(coordinate: Point, index: string, txt: string): void {
    const tip = this.m_comp;
    tip.setPosition(coordinate.x, coordinate.y);
    const text = tip.getChild('lab_tips');
    if (text) text.text = txt;
    const icon = tip.getChild('loader_icon');
    if (icon && icons[index]) icon.icon = icons[index];
    tip.getTransition('show')?.play(1, 0, () => this.close());
  }
}
