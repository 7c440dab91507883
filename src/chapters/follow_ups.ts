import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import type { PanelId, PanelLayer } from '../core/ids';
import { LangManager } from '../core/lang_manager';
import { CommonManager, LevelManager } from '../items';
import { packages } from '../toolkit';
import { PanelManager } from '../ui/panel_manager';
import { ChapterProgress } from './chapter_progress';
import type { Next } from './home_scenes';

/** Reveal of a new feature: its screen, its icon in the common package, the text id of its name, and the button that the icon flies to. */
type Reveal = readonly [screen: PanelId, icon: string, name: string, button: number];

/** Events that update a feature's button after the reveal, by the number of the button. */
const tellers: Readonly<Record<number, string>> = {
  1: EventType.CHECK_CLOTH_RED,
  2: EventType.UPDATE_HANDBOOK_STATE,
  3: EventType.UPDATE_DAILY_STATE,
  4: EventType.UPDAYE_SUB_STATE,
};

/** Runs what follows a task: reveals of new features, lessons, and offers. */
export class FollowUps extends ChapterProgress {
  /** Offers that were already checked since `checkBpassAndGiftPop` was called. */
  private readonly considered = new Set<'grow' | 'lvPop'>();

  /** Reveals the features that a task and the player's new level have opened. */
  async checkFuncOpen(taskKey?: string): Promise<1> {
    await this.taskFuncOpen(taskKey);
    return this.levelFuncOpen();
  }

  async taskFuncOpen(taskKey?: string): Promise<1> {
    const reveals: Readonly<Record<string, Reveal>> = {
      [features.piggyBank?.fristOpenContion ?? '']: ['PiggyBankPanel', 'MenuPiggyBtn', 'lang_piggy', 8],
      '1_4': ['ShopPanel', 'Z24', 'lang_shop', 0],
      '1_12': ['WardrobeDetailPanel', 'cloth', 'lang_cloth', 1],
    };
    return this.reveal(taskKey ? reveals[taskKey] : undefined);
  }

  async levelFuncOpen(): Promise<1> {
    const { hasLvUp, level } = LevelManager.ins;
    if (!hasLvUp) return 1;
    const reveals: readonly [level: number | undefined, reveal: Reveal][] = [
      [CommonManager.ins.bookLevel, ['HandbookPanel', 'handbook', 'lang_collect', 2]],
      [CommonManager.ins.DailyTasklimit, ['DailyTaskPanel', 'exchange', 'lang_exchange', 3]],
      [features.subsidiary?.minOpenLv, ['SubsidiaryEventPanel', 'start2', '', 4]],
      [features.gifts?.exclusiveLevel, ['BundlesPanel', 'gzzs', 'lang_bundlesTitle1', 5]],
      [features.gifts?.parkLevel, ['BundlesPanel', 'gzly', 'lang_bundlesTitle2', 6]],
    ];
    return this.reveal(reveals.find(([opening]) => opening === level)?.[1]);
  }

  /** Shows the reveal of a feature, and then updates the feature's button. Without the common package, only updates the button. */
  async openFuncPanel(icon: string, name: string, button: number): Promise<1> {
    const tell = (): void => {
      if (tellers[button]) EventManager.ins.emit(tellers[button]);
    };
    if (packages.get('Common')?.getTemplate('CommonFuncOpenPanel')) {
      if (!PanelManager.ins.isShowing('MenuPanel')) PanelManager.ins.openPanel('stage', 'MenuPanel');
      await closed('top', 'CommonFuncOpenPanel', icon, name, tell, button);
    } else tell();
    return 1;
  }

  /** Starts a lesson if there is one. Resolves with 0 in that case. */
  async afterGetTaskRewardCheckGuide(taskKey: string): Promise<0 | 1> {
    features.guide?.checkGuide('mainScript', taskKey);
    features.guide?.checkGuide('mainChapter');
    if (LevelManager.ins.hasLvUp) {
      features.guide?.checkGuide('LvUp');
      LevelManager.ins.hasLvUp = false;
    }
    return features.guide?.IsInGuide ? 0 : 1;
  }

  async checkLevelPanelOpen(): Promise<1> {
    if (!LevelManager.ins.openLevelUI) return 1;
    LevelManager.ins.openLevelUI = false;
    await closed('top', 'LevelPanel');
    return 1;
  }

  /** Shows the pending offers one after the other. */
  checkBpassAndGiftPop(done?: Next): void {
    this.considered.clear();
    this.afterGuidePopPack(done);
  }

  afterGuidePopPack(done?: Next): void {
    const next = (): void => this.afterGuidePopPack(done);
    const { grow, newGifts } = features;
    if (this.isNew('grow') && grow?.growPop) {
      grow.growPop = false;
      PanelManager.ins.openPanel('top', 'GrowMainPanel', { onCloseHandler: next });
    } else if (this.isNew('lvPop') && newGifts?.popGoodsID) newGifts.popNewGiftUIByGoodsID(next, next);
    else done?.();
  }

  /** Drops the pending offer, because a lesson has begun. */
  cancelPop(): void {
    if (features.grow) features.grow.growPop = false;
    EventManager.ins.emit(EventType.CHANGE_CHAPTER_PRO);
  }

  private isNew(offer: 'grow' | 'lvPop'): boolean {
    const isNew = !this.considered.has(offer);
    this.considered.add(offer);
    return isNew;
  }

  private async reveal(reveal: Reveal | undefined): Promise<1> {
    if (!reveal) return 1;
    const [screen, icon, name, button] = reveal;
    if (!PanelManager.ins.getPanelInfoById(screen)?.pkg.exists) return 1;
    return this.openFuncPanel(`ui://Common/${icon}`, name && LangManager.ins.getTextById(name), button);
  }
}

/** Opens a panel. Resolves when the panel has closed. */
export function closed(layer: PanelLayer, panel: PanelId, ...panelData: readonly unknown[]): Promise<void> {
  return new Promise((resolve) => {
    PanelManager.ins.openPanel(layer, panel, { ...(panelData.length && { panelData }), onCloseHandler: resolve });
  });
}
