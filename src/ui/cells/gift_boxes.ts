import {
  type UI_BgBoxBottomComp,
  UI_BgBoxComp,
  type UI_BgBoxTopComp,
  type UI_CommonBoxBottomComp,
  UI_CommonBoxComp,
  UI_CommonBoxMoveComp,
  type UI_CommonBoxTopComp,
} from '@views/Common';
import { UIPkgNameType } from '../../core/ids';
import { SoundManager } from '../../core/sound_manager';
import type { Loader, Transition, UIObject } from '../../toolkit';

type Half = UI_CommonBoxTopComp | UI_CommonBoxBottomComp | UI_BgBoxTopComp | UI_BgBoxBottomComp;
type Box = UI_CommonBoxComp | UI_BgBoxComp;

/** What the boxes have in common: a lid, a base, light around them while they fly in, and things that come out. */
class GiftBox {
  private readonly topY: number;
  private readonly bottomY: number;

  constructor(
    private readonly box: Box,
    openings: readonly Transition[],
    /** Nothing of these shows while the box is closed. */
    private readonly inside: readonly UIObject[],
  ) {
    this.topY = box.m_loader_boxTop.y;
    this.bottomY = box.m_loader_boxBtm.y;
    box.m_mc_box.setHook('label_sound', () => SoundManager.ins.playSound('chapterreward1'));
    for (const it of openings) it.setHook('label_openBox', () => SoundManager.ins.playSound('chapterreward2'));
  }

  initBoxUrl(index: number): void {
    dress(this.box.m_loader_boxTop, `top${index}`);
    dress(this.box.m_loader_boxBtm, `bottom${index}`);
  }

  playMoveTran(): void {
    this.box.m_comp_move.playMoveTran();
    this.box.m_comp_move.alpha = 1;
    this.box.m_mc_move.play(-1);
  }

  clearMoveTran(): void {
    this.box.m_lab_name.text = '';
    this.box.m_comp_move.alpha = 0;
    this.box.m_comp_move.endMoveTran();
    this.box.m_mc_move.stop();
  }

  clearData(): void {
    const { m_loader_boxTop: top, m_loader_boxBtm: bottom } = this.box;
    top.alpha = bottom.alpha = 1;
    top.y = this.topY;
    bottom.y = this.bottomY;
    for (const it of this.inside) it.alpha = 0;
    this.clearMoveTran();
  }
}

function dress(half: Loader, picture: string): void {
  const { m_loader_icon_1: front, m_loader_icon_2: shadow } = half.component as Half;
  front.url = shadow.url = `ui://${UIPkgNameType.Common}/${picture}`;
}

/** Up to seven clothes. */
export class CommonBoxComp extends UI_CommonBoxComp {
  private box!: GiftBox;

  override init(): void {
    const all = <Part>(count: number, get: (index: number) => Part | undefined): Part[] =>
      Array.from({ length: count }, (_, index) => get(index)!);
    const openings = all(7, (index) => this.getTransition(`mc_reward_${index + 1}`));
    const items = all(7, (index) => this.getChild(`loader_item_${index}`));
    const names = all(7, (index) => this.getChild(`lab_name_${index}`));
    const lights = all(6, (index) => this.getChild(`graph_light_${index}`));
    this.box = new GiftBox(this, openings, [...items, ...names, ...lights]);
  }

  /** Boxes differ by the last digit of their icon. */
  initBoxUrl(index: number): void {
    this.box.initBoxUrl(index);
  }

  playMoveTran(): void {
    this.box.playMoveTran();
  }

  clearMoveTran(): void {
    this.box.clearMoveTran();
  }

  override clearData(): void {
    this.box.clearData();
  }
}

/** One background or effect. */
export class BgBoxComp extends UI_BgBoxComp {
  private box!: GiftBox;

  override init(): void {
    this.box = new GiftBox(this, [this.m_mc_reward_1], [this.m_loader_item_0, this.m_lab_name_0, this.m_graph_light_0]);
  }

  initBoxUrl(index: number): void {
    this.box.initBoxUrl(index);
  }

  playMoveTran(): void {
    this.box.playMoveTran();
  }

  clearMoveTran(): void {
    this.box.clearMoveTran();
  }

  override clearData(): void {
    this.box.clearData();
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
