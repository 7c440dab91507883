import {
  type UI_BgBoxBottomComp,
  UI_BgBoxComp,
  type UI_BgBoxTopComp,
  type UI_CommonBoxBottomComp,
  UI_CommonBoxComp,
  UI_CommonBoxMoveComp,
  type UI_CommonBoxTopComp,
} from '@views/Common';
import type { MComponent } from '../../core/component';
import { UIPkgNameType } from '../../core/ids';
import { SoundManager } from '../../core/sound_manager';
import type { Loader, Transition, UIObject } from '../../toolkit';
import type { ViewClass } from '../view_class';

type Half = UI_CommonBoxTopComp | UI_CommonBoxBottomComp | UI_BgBoxTopComp | UI_BgBoxBottomComp;
type Box = MComponent & Pick<UI_BgBoxComp, 'm_comp_move' | 'm_lab_name' | 'm_loader_boxBtm' | 'm_loader_boxTop' | 'm_mc_box' | 'm_mc_move'>;

/** Extends the classes of gift boxes. They have a lid, a base, a light around them while they fly in, and items that come out. */
function giftBox<View extends ViewClass<Box>>(view: View) {
  return class extends view {
    private topY = 0;
    private bottomY = 0;
    private inside: readonly UIObject[] = [];

    /** Must be called by `init`. `inside` are the objects that are hidden while the box is closed. */
    protected pack(inside: readonly UIObject[], openings: readonly Transition[]): void {
      this.inside = inside;
      this.topY = this.m_loader_boxTop.y;
      this.bottomY = this.m_loader_boxBtm.y;
      this.m_mc_box.setHook('label_sound', () => SoundManager.ins.playSound('chapterreward1'));
      for (const it of openings) it.setHook('label_openBox', () => SoundManager.ins.playSound('chapterreward2'));
    }

    /** Selects the pictures of the box. `index` is the last digit of the box item's icon. */
    initBoxUrl(index: number): void {
      dress(this.m_loader_boxTop, `top${index}`);
      dress(this.m_loader_boxBtm, `bottom${index}`);
    }

    playMoveTran(): void {
      this.m_comp_move.playMoveTran();
      this.m_comp_move.alpha = 1;
      this.m_mc_move.play(-1);
    }

    clearMoveTran(): void {
      this.m_lab_name.text = '';
      this.m_comp_move.alpha = 0;
      this.m_comp_move.endMoveTran();
      this.m_mc_move.stop();
    }

    override clearData(): void {
      const { m_loader_boxTop: top, m_loader_boxBtm: bottom } = this;
      top.alpha = bottom.alpha = 1;
      top.y = this.topY;
      bottom.y = this.bottomY;
      for (const it of this.inside) it.alpha = 0;
      this.clearMoveTran();
    }
  };
}

function dress(half: Loader, picture: string): void {
  const { m_loader_icon_1: front, m_loader_icon_2: shadow } = half.component as Half;
  front.url = shadow.url = `ui://${UIPkgNameType.Common}/${picture}`;
}

/** Box with up to seven clothes. */
export class CommonBoxComp extends giftBox(UI_CommonBoxComp) {
  override init(): void {
    const all = <Part>(count: number, get: (index: number) => Part | undefined): Part[] =>
      Array.from({ length: count }, (_, index) => get(index)!);
    const items = all(7, (index) => this.getChild(`loader_item_${index}`));
    const names = all(7, (index) => this.getChild(`lab_name_${index}`));
    const lights = all(6, (index) => this.getChild(`graph_light_${index}`));
    const openings = all(7, (index) => this.getTransition(`mc_reward_${index + 1}`));
    this.pack([...items, ...names, ...lights], openings);
  }
}

/** Box with one background or effect. */
export class BgBoxComp extends giftBox(UI_BgBoxComp) {
  override init(): void {
    this.pack([this.m_loader_item_0, this.m_lab_name_0, this.m_graph_light_0], [this.m_mc_reward_1]);
  }
}

/** The light around a box that flies in. */
export class CommonBoxMoveComp extends UI_CommonBoxMoveComp {
  private get parts(): Transition[] {
    return [this.m_comp_lightTran.m_t1, this.m_mc_light, this.m_mc_starMove];
  }

  playMoveTran(): void {
    for (const it of this.parts) it.play(-1);
  }

  endMoveTran(): void {
    for (const it of this.parts) it.stop();
  }
}
