import { ChapterManager } from '../chapters';
import type { PanelId } from '../core/ids';
import { GuideConfig, type GuideSettingRow, type GuideStepRow } from '../core/tables/guide_config';
import { UINodeConfig } from '../core/tables/ui_node_config';
import { TempData } from '../core/temp_data';
import { LevelManager } from '../items';
import { OrderManager } from '../orders';

/** Tests of conditions such as "LvUp:3". All other conditions are true as soon as their trigger fires. */
const tests: Readonly<Record<string, (wanted: string, told: unknown) => boolean>> = {
  guideComplete: (setting) => TempData.ins.completeGuideSettingId === Number(setting),
  mainScript: (task, done) => task === done,
  mainOrder: (order) => OrderManager.ins.checkOrderHasFinish(Number(order)),
  LvUp: (level) => LevelManager.ins.level === Number(level),
  merge_mainTask: (task) => ChapterManager.ins.checkChpaterTaskHasFinishByStr(task),
  mainChapter: (chapter) => ChapterManager.ins.getChpaterAllTaskHasFinish(Number(chapter)),
};

export function checkCond(conditions: readonly string[] = [], told: readonly unknown[] = []): boolean {
  return conditions.every((condition) => {
    const [type, wanted = ''] = condition.split(':') as [string, string?];
    return tests[type]?.(wanted, told[0]) ?? true;
  });
}

export function stepsOf({ steps: [first, last] }: GuideSettingRow, from = Number(first)): GuideStepRow[] {
  const steps = Object.values(GuideConfig.ins.guideStepBean).filter(({ id }) => id >= from && id <= Number(last));
  return steps.sort((a, b) => a.id - b.id);
}

/** Returns the panel on which a step points at something. */
export function panelOf({ ui }: GuideStepRow): PanelId | undefined {
  return ui === undefined ? undefined : (UINodeConfig.ins.getUiBeanById(ui)?.panelId as PanelId | undefined);
}

/** Returns all panels that a lesson leads through. */
export function panelsOf(id: number): PanelId[] {
  const setting = GuideConfig.ins.guideSettingBean[id];
  return setting ? stepsOf(setting).flatMap((step) => panelOf(step) ?? []) : [];
}
