import { LangManager } from '../core/lang_manager';
import { timers } from '../engine/clock';
import type { Action } from './run';
import { TipsManager } from './tips_manager';

interface MissedOpening {
  retry: Action;
  /** Lets those go on who wait for the panel. */
  giveUp: Action;
}

const patience = 3000;

/** Openings whose package did not load. The player stays where he was, and decides whether to try again. */
export class MissedOpenings {
  private missed: MissedOpening[] = [];

  /** One question stands for all that are missed meanwhile. */
  add(opening: MissedOpening): void {
    this.missed.push(opening);
    if (this.missed.length > 1) return;
    const text = (id: string): string => LangManager.ins.getTextById(id);
    TipsManager.ins.showAlertTip(
      () => this.end('retry'),
      () => this.end('giveUp'),
      2,
      text('lang_yes'),
      text('lang_cancel'),
      text('lang_tips23'),
      text('lang_loginerrornotice'),
    );
  }

  /** Without the window that asks the question, the next try comes by itself. */
  retryLater(): void {
    timers.once(patience, this, this.end, ['retry']);
  }

  private end(way: keyof MissedOpening): void {
    const { missed } = this;
    this.missed = [];
    for (const opening of missed) opening[way]();
  }
}
