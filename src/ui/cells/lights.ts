import { UI_CommonLightTranComp, UI_CommonStarTranComp } from '@views/Common';

export class CommonLightTranComp extends UI_CommonLightTranComp {
  playLightTran(): void {
    if (!this.m_mc_light.playing) this.m_mc_light.play(-1);
  }

  stopLightTran(): void {
    this.m_mc_light.stop();
  }
}

/** Burst of stars at the place where a star has landed. It is only visible while it plays. */
export class CommonStarTranComp extends UI_CommonStarTranComp {
  playStarBoom(): void {
    this.visible = true;
    this.m_mc_star.play(1, 0, () => this.recoverState());
  }

  recoverState(): void {
    this.visible = false;
    for (const child of this.children) child.alpha = child === this.m_icon ? 1 : 0;
  }

  override clearData(): void {
    this.m_mc_star.stop();
    this.recoverState();
  }
}
