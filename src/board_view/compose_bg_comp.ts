import { UI_composeBgComp } from '@views/Compose';
import { BoardType, ComposeManager } from '../board';
import { features } from '../core/features';
import { Global } from '../core/global';

const challenge = 2;
const picture = (name: string): string => Global.ins.bgTextPathDir(name, '.png');

/** Background of the board's screen. */
export class composeBgComp extends UI_composeBgComp {
  override setData(): void {
    const main = ComposeManager.inst.getBoardType() === BoardType.main;
    this.m_loader_bg.url = '';
    if (!main && features.subsidiary?.getIntoSubType() === challenge) {
      this.m_loader_bg.url = picture('sub_bg');
      return;
    }
    this.m_loader_sky.url = picture(main ? 'BG' : 'BG-2');
    this.m_loader_grass.url = picture(main ? 'BG-1' : 'BG-3');
  }
}
