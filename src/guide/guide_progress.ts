import { BpassManager } from '../battle_pass';
import { ChapterManager } from '../chapters';
import { MDebug } from '../core/debug';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { DataManager } from '../core/records';
import { GuideConfig, type GuideSettingRow } from '../core/tables/guide_config';
import { TempData } from '../core/temp_data';
import { timers } from '../engine/clock';
import { UserManager } from '../items';
import { onRenewal } from '../items/record_renewal';
import type { GuideRecord } from './guide_record';
import { GuideTriggers } from './guide_triggers';

/** Saved steps that have moved to others. */
const movedSteps: Readonly<Record<number, number>> = { 4: 6, 5: 6, 95: 97, 96: 97, 66: 67 };
const loopPause = 3000;
const openingStory = '1_1';

/** What of the tutorials is done, and which of them wait for which trigger. */
export abstract class GuideProgress extends GuideTriggers {
  readonly record = DataManager.inst.getDataRecorde<GuideRecord>('local_guide');
  /** A tutorial runs that the player can't leave. */
  IsInGuide = false;
  /** 1 while a hand points at a task on the map. */
  MenuWeakGuideTask = 0;
  protected waiting = new Map<string, GuideSettingRow[]>();

  constructor() {
    super();
    this.init();
    // Other records that it looks at may be renewed after this one.
    onRenewal('local_guide', this, () => timers.callLater(this, this.init));
  }

  abstract checkGuide(trigger: string, ...told: unknown[]): void;

  init(): void {
    const { record } = this;
    const { guideVersion: version } = GuideConfig.ins;
    record.weakGuideOpen ??= 1;
    // Somebody who knows the story, but has no record, has played before there were tutorials.
    const isNew = record.curVersion === 0 && !ChapterManager.ins.checkMainScpirtFinish(openingStory);
    if (record.curVersion !== version && !isNew) this.skipAllPowerfulGuide();
    record.curVersion = version;
    if (record.curStepId !== undefined) record.curStepId = movedSteps[record.curStepId] ?? record.curStepId;
    this.initSetting();
  }

  initSetting(): void {
    this.waiting = new Map();
    for (const setting of this.settings) {
      if (this.guideIsComplete(setting.id)) continue;
      for (const type of new Set((setting.conditionType ?? []).map(typeOf))) {
        this.waiting.set(type, [...(this.waiting.get(type) ?? []), setting]);
      }
    }
    if (this.waiting.has(GuideTriggers.Type_4)) timers.loop(loopPause, this, this.onLoopCheckHasDesignId);
  }

  onLoopCheckHasDesignId(): void {
    this.checkGuide(GuideTriggers.Type_4);
  }

  guideIsComplete(setting: number): boolean {
    return this.record.guideComplete.includes(setting);
  }

  /** Whether a tutorial has gone beyond a step. */
  guideStepIsComplete(setting: number, step: number): boolean {
    const { curSettingId, curStepId = 0 } = this.record;
    return this.guideIsComplete(setting) || (curSettingId === setting && curStepId > step);
  }

  /** From where a tutorial goes on. */
  setRecordId(setting: number | undefined, step: number | undefined): void {
    this.record.curSettingId = setting;
    this.record.curStepId = step;
  }

  setWeakRecordId(hint: number, step: number | undefined): void {
    if (step === undefined) delete this.record.curWeakGuideObj[hint];
    else this.record.curWeakGuideObj[hint] = step;
  }

  completeGuide(id: number | undefined): void {
    if (id === undefined) return;
    this.note(id);
    EventManager.ins.emit(EventType.GUIDE_COMPLETE, 'guideComplete');
    MDebug.log('完成引导：', id);
    if (id === lessonBeforeReport) features.sdk?.guideCompleteAF();
    TempData.ins.completeGuideSettingId = id;
    const first = this.settingOf(id)?.conditionType?.[0];
    if (first && typeOf(first) === 'bpassGuide') BpassManager.ins.compelteGuideStep();
    timers.frameOnce(1, this, this.tellComplete);
    for (const hint of this.settings) {
      const waits = hint.guideType === 1 && hint.compCondition?.includes(`guideComplete:${id}`);
      if (waits && !this.guideIsComplete(hint.id)) this.completeGuide(hint.id);
    }
  }

  /** For players who know the game already. */
  skipAllPowerfulGuide(): void {
    this.skip(this.settings.filter(({ guideType }) => guideType === 0));
  }

  skipAllGuide(): void {
    this.skip(this.settings);
  }

  completeAllGuide(): void {
    this.noteAll(this.settings);
  }

  protected get settings(): GuideSettingRow[] {
    return Object.values(GuideConfig.ins.guideSettingBean).sort((a, b) => a.id - b.id);
  }

  protected settingOf(id: number): GuideSettingRow | undefined {
    return GuideConfig.ins.guideSettingBean[id];
  }

  private skip(settings: readonly GuideSettingRow[]): void {
    Object.assign(UserManager.ins.record, { fristMotherPropCD: false, fristBoxCD: false, firstHandBubble: false });
    ChapterManager.ins.recordMainScpritFinish(1, 1);
    this.noteAll(settings);
  }

  private noteAll(settings: readonly GuideSettingRow[]): void {
    for (const { id } of settings) this.note(id);
    this.setRecordId(undefined, undefined);
    EventManager.ins.emit(EventType.GUIDE_COMPLETE, 'guideComplete');
  }

  private note(id: number): void {
    if (!this.guideIsComplete(id)) this.record.guideComplete.push(id);
  }

  private tellComplete(): void {
    this.checkGuide('guideComplete');
  }
}

/** Stores hear of players who have come this far. */
const lessonBeforeReport = 15;

const typeOf = (condition: string): string => condition.split(':')[0]!;
