import { SoundManager } from '../core/sound_manager';
import { tweens } from '../engine/clock';
import { BpassManager } from './bpass_manager';
import type { BpassNewMainPanel } from './bpass_new_main_panel';

type Action = () => void;

const rowHeight = 250;
const lockMoveTime = 1000;
/** Milliseconds and share of the distance for the two parts of a scroll: first fast, then slow. */
const scrollSteps = [
  [750, 0.8],
  [500, 0.2],
] as const;
const fullBar = 100;

/** Replays the progress since the season's screen was last open: the bar fills, and the padlock moves to the next level. */
export class LevelReplay {
  private from: { level: number | undefined; exp: number } | undefined;

  constructor(
    private readonly panel: BpassNewMainPanel,
    private readonly updateList: Action,
  ) {}

  get isLvUp(): boolean {
    return this.from?.level !== undefined;
  }

  /** Level that the rows and the bar show. */
  get shownLevel(): number {
    return this.from?.level ?? BpassManager.ins.passLv;
  }

  /** Removes the gain from the record. With `shown` false, as during a lesson, it isn't replayed. */
  take(shown: boolean): void {
    const { record } = BpassManager.ins;
    const { beforeLv, beforeExp } = record;
    Object.assign(record, { beforeLv: undefined, beforeExp: undefined });
    this.from = shown && beforeExp !== undefined ? { level: beforeLv, exp: beforeExp } : undefined;
    const need = beforeLv === undefined || !this.from ? BpassManager.ins.lvUpNeedExp : BpassManager.ins.getUpLvExpNeedByLv(beforeLv + 1);
    this.showBar(this.shownLevel, this.from?.exp ?? BpassManager.ins.passExp, need);
  }

  start(): void {
    const { from } = this;
    if (!from) return;
    const { passLv, passExp, lvUpNeedExp } = BpassManager.ins;
    this.panel.setTouchable(false);
    if (from.level === undefined) {
      this.fill(passLv, from.exp, passExp, lvUpNeedExp, 500, () => this.end());
      return;
    }
    const need = BpassManager.ins.getUpLvExpNeedByLv(from.level + 1);
    this.fill(from.level, from.exp, need, need, 300, () => {
      this.fill(passLv, 0, passExp, lvUpNeedExp, 200, () => this.moveLock(from.level!, passLv));
    });
  }

  clear(): void {
    const { m_comp_tranlock: lock, m_slider_exp: bar } = this.panel;
    this.from = undefined;
    for (const it of [lock, bar, this.panel.m_list_reward]) tweens.clear(it);
    lock.alpha = 0;
    lock.m_comp_lock.clearData();
  }

  private end(): void {
    this.clear();
    this.updateList();
    this.panel.setTouchable(true);
  }

  private fill(level: number, from: number, to: number, need: number, time: number, onComplete: Action): void {
    const { m_slider_exp: bar } = this.panel;
    tweens.value(bar, from, to, time, (exp) => this.showBar(level, exp, need), { onComplete });
  }

  private showBar(level: number, exp: number, need: number): void {
    const { m_slider_exp: bar } = this.panel;
    const isMax = level >= BpassManager.ins.maxLv;
    bar.max = isMax ? fullBar : need;
    bar.value = isMax ? fullBar : exp;
    bar.m_lab_Lv.text = String(level);
    bar.m_lab_exp.text = isMax ? 'Max' : `${Math.floor(exp)}/${Math.floor(need)}`;
  }

  /** Opens the padlock, moves it to the first level that isn't reached, and closes it there. Scrolls the list if necessary. */
  private moveLock(before: number, now: number): void {
    const { panel } = this;
    const { m_comp_tranlock: lock, m_list_reward: list } = panel;
    const isMax = now >= BpassManager.ins.maxLv;
    const rowsBelow = Math.ceil(list.height / rowHeight) - 1;
    const isFar = before + rowsBelow - 1 <= now;
    if (isMax && !isFar) {
      this.end();
      return;
    }
    const row = panel.rowOf(before + 1);
    if (row && !isMax) {
      this.place(row.m_comp_lock.localToGlobal(0, 0));
      lock.alpha = 1;
    }
    row?.setUnLock(false);
    lock.m_comp_lock.playLockTran(() => {
      const close = (): void => lock.m_comp_lock.playReverseLockTran(() => this.end());
      const goDown = (): void => this.goToRow(now + 1, close);
      if (!isFar) goDown();
      else {
        this.scrollBy((now - before) * rowHeight, () => {
          if (isMax) this.end();
          else if (now > BpassManager.ins.maxLv - rowsBelow) goDown();
          else close();
        });
      }
    });
  }

  private goToRow(level: number, onComplete: Action): void {
    const row = this.panel.rowOf(level);
    if (!row) {
      onComplete();
      return;
    }
    const global = row.m_comp_lock.localToGlobal(0, 0);
    const { y } = this.panel.globalToLocal(global.x, global.y);
    SoundManager.ins.playSound('pushdown');
    tweens.to(this.panel.m_comp_tranlock, { y }, lockMoveTime, { ease: 'circInOut', onComplete });
  }

  private place(global: { x: number; y: number }): void {
    const { x, y } = this.panel.globalToLocal(global.x, global.y);
    this.panel.m_comp_tranlock.setPosition(x, y);
  }

  private scrollBy(distance: number, onComplete: Action, step = 0): void {
    const [time, share] = scrollSteps[step] ?? [];
    if (!time || !share) {
      onComplete();
      return;
    }
    const { m_list_reward: list } = this.panel;
    const next = (): void => this.scrollBy(distance, onComplete, step + 1);
    tweens.value(list, list.scrollY, list.scrollY + distance * share, time, (y) => (list.scrollY = y), { onComplete: next });
  }
}
