import { BpassManager } from '../battle_pass';
import { ChapterManager } from '../chapters';
import { MDebug } from '../core/debug';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { GuideConfig, type GuideSettingRow } from '../core/tables/guide_config';
import { TempData } from '../core/temp_data';
import { timers } from '../engine/clock';
import { UserManager } from '../items';
import { guide } from './guide_state';
import { triggers } from './guide_triggers';
import { checkGuide } from './lessons';

/** Steps that older saves may contain, and the steps that replaced them. */
const movedSteps: Readonly<Record<number, number>> = { 4: 6, 5: 6, 95: 97, 96: 97, 66: 67 };
const loopPause = 3000;
const openingStory = '1_1';
/** Lesson whose completion is reported to the host. */
const lessonBeforeReport = 15;

const typeOf = (condition: string): string => condition.split(':')[0]!;

/** Lessons and hints that are not completed, by their triggers. */
export const waiting = new Map<string, GuideSettingRow[]>();

export function init(): void {
  const { record } = guide;
  const { guideVersion: version } = GuideConfig.ins;
  record.weakGuideOpen ??= 1;
  // A player who has seen the opening scene but has no record has played before there were lessons.
  const isNew = record.curVersion === 0 && !ChapterManager.ins.checkMainScpirtFinish(openingStory);
  if (record.curVersion !== version && !isNew) skipAllPowerfulGuide();
  record.curVersion = version;
  if (record.curStepId !== undefined) record.curStepId = movedSteps[record.curStepId] ?? record.curStepId;
  initSetting();
}

export function initSetting(): void {
  waiting.clear();
  for (const setting of allSettings()) {
    if (guideIsComplete(setting.id)) continue;
    for (const type of new Set((setting.conditionType ?? []).map(typeOf))) {
      waiting.set(type, [...(waiting.get(type) ?? []), setting]);
    }
  }
  if (waiting.has(triggers.Type_4)) timers.loop(loopPause, guide, onLoopCheckHasDesignId);
}

export function onLoopCheckHasDesignId(): void {
  checkGuide(triggers.Type_4);
}

export function guideIsComplete(setting: number): boolean {
  return guide.record.guideComplete.includes(setting);
}

/** Checks whether a lesson has gone beyond a step. */
export function guideStepIsComplete(setting: number, step: number): boolean {
  const { curSettingId, curStepId = 0 } = guide.record;
  return guideIsComplete(setting) || (curSettingId === setting && curStepId > step);
}

/** Sets the lesson and the step at which the game continues after a restart. */
export function setRecordId(setting: number | undefined, step: number | undefined): void {
  guide.record.curSettingId = setting;
  guide.record.curStepId = step;
}

export function setWeakRecordId(hint: number, step: number | undefined): void {
  if (step === undefined) delete guide.record.curWeakGuideObj[hint];
  else guide.record.curWeakGuideObj[hint] = step;
}

export function completeGuide(id: number | undefined): void {
  if (id === undefined) return;
  note(id);
  EventManager.ins.emit(EventType.GUIDE_COMPLETE, 'guideComplete');
  MDebug.log('完成引导：', id);
  if (id === lessonBeforeReport) features.sdk?.guideCompleteAF();
  TempData.ins.completeGuideSettingId = id;
  const first = settingOf(id)?.conditionType?.[0];
  if (first && typeOf(first) === 'bpassGuide') BpassManager.ins.compelteGuideStep();
  timers.frameOnce(1, guide, checkGuide, [triggers.Type_2]);
  for (const hint of allSettings()) {
    const waits = hint.guideType === 1 && hint.compCondition?.includes(`guideComplete:${id}`);
    if (waits && !guideIsComplete(hint.id)) completeGuide(hint.id);
  }
}

/** Marks all lessons as completed, for players who already know the game. */
export function skipAllPowerfulGuide(): void {
  skip(allSettings().filter(({ guideType }) => guideType === 0));
}

export function skipAllGuide(): void {
  skip(allSettings());
}

export function completeAllGuide(): void {
  noteAll(allSettings());
}

export function allSettings(): GuideSettingRow[] {
  return Object.values(GuideConfig.ins.guideSettingBean).sort((a, b) => a.id - b.id);
}

export function settingOf(id: number): GuideSettingRow | undefined {
  return GuideConfig.ins.guideSettingBean[id];
}

function skip(settings: readonly GuideSettingRow[]): void {
  Object.assign(UserManager.ins.record, { fristMotherPropCD: false, fristBoxCD: false, firstHandBubble: false });
  ChapterManager.ins.recordMainScpritFinish(1, 1);
  noteAll(settings);
}

function noteAll(settings: readonly GuideSettingRow[]): void {
  for (const { id } of settings) note(id);
  setRecordId(undefined, undefined);
  EventManager.ins.emit(EventType.GUIDE_COMPLETE, 'guideComplete');
}

function note(id: number): void {
  if (!guideIsComplete(id)) guide.record.guideComplete.push(id);
}
