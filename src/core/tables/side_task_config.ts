import { ConfigBase, res_assign } from '../config_base';
import { ItemConfig } from './item_config';
import { type Rows, rowsOf } from './rows';

export interface SideTaskRow {
  id: number;
  /** Ids of the wanted board items. */
  target: readonly string[];
  /** Rewards as "item:count". */
  reward: readonly string[];
  dialogue: string;
  script?: number;
}

/** An errand: a series of tasks that one character gives. */
export interface SideTaskGroupRow {
  id: number;
  name: string;
  /** Id of the character that gives the errand. */
  characte: string;
  /** Condition that unlocks the errand: "1:12" a completed task of a chapter, "lv:10" a player level, "991" another completed errand. */
  condition: string;
  script?: number;
  /** 1: the errand starts as soon as it is unlocked, without a story scene. */
  direct?: number;
  sideTasks: Readonly<Record<string, SideTaskRow>>;
}

/** Errand for John's party cake. It takes days, and has more rewards than an order card can show. */
export const cakeErrand = 995;

export class SideTaskConfig extends ConfigBase {
  static get ins(): SideTaskConfig {
    return this.instance();
  }

  @res_assign('config/sidetask') declare private readonly _config: Rows<SideTaskGroupRow>;
  /** Tasks of each errand, in order. */
  readonly taskCfg: Record<string, SideTaskRow[]> = {};
  /** Ids of the cloth boxes among the rewards, by errand and task. */
  readonly sideTaskBox: Record<string, Record<string, number[]>> = {};

  _init_(): void {
    for (const group of rowsOf(this._config)) {
      this.taskCfg[group.id] = rowsOf(group.sideTasks);
      this.sideTaskBox[group.id] = Object.fromEntries(
        Object.entries(group.sideTasks)
          .filter(([, task]) => task)
          .map(([key, task]) => [key, clothBoxes(task)]),
      );
    }
  }

  get config(): Rows<SideTaskGroupRow> {
    return this._config;
  }

  getSideTaskTotalBeanById(groupId: number | string): SideTaskGroupRow | undefined {
    return this._config[groupId];
  }

  getAllSideTaskBeanById(groupId: number | string): readonly SideTaskRow[] | undefined {
    return this.taskCfg[groupId];
  }

  getSideTaskBeanById(groupId: number | string, taskId: number): SideTaskRow | undefined {
    return this.taskCfg[groupId]?.find((task) => task.id === taskId);
  }
}

function clothBoxes(task: SideTaskRow): number[] {
  return task.reward.map((entry) => Number.parseInt(entry, 10)).filter((id) => ItemConfig.ins.getClothBoxCfgById(id));
}
