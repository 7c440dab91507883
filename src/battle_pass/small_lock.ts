import { UI_BapssNewSmallLockComp } from '@views/BpassNew';

type Action = () => void;

/** Padlock that opens and closes with an animation. */
export class BapssNewSmallLockComp extends UI_BapssNewSmallLockComp {
  override clearData(): void {
    this.m_mc_lock.stop(false);
    this.m_graph_lock_1.alpha = this.m_graph_lock_2.alpha = 1;
  }

  playLockTran(end?: Action): void {
    this.m_mc_lock.play(1, 0, end);
  }

  /** Closes the padlock again. */
  playReverseLockTran(end?: Action): void {
    this.m_mc_lock.playReverse(1, 0, end);
  }

  /** Opens the padlock, which then disappears. */
  playLockTran2(end?: Action): void {
    this.m_mc_lock2.play(1, 0, end);
  }
}
