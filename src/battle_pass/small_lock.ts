import { UI_BapssNewSmallLockComp } from '@views/BpassNew';
import type { Transition } from '../toolkit';

type Action = () => void;

/** A padlock. */
export class BapssNewSmallLockComp extends UI_BapssNewSmallLockComp {
  override clearData(): void {
    this.m_mc_lock.stop(false);
    this.m_graph_lock_1.alpha = this.m_graph_lock_2.alpha = 1;
  }

  playLockTran(end?: Action): void {
    run(this.m_mc_lock, end);
  }

  /** Closes again. */
  playReverseLockTran(end?: Action): void {
    this.m_mc_lock.playReverse(1, 0, end);
  }

  /** Opens, and is gone. */
  playLockTran2(end?: Action): void {
    run(this.m_mc_lock2, end);
  }
}

function run(motion: Transition, end?: Action): void {
  motion.play(1, 0, end);
}
