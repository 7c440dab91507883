import { ConfigBase, res_assign } from '../config_base';
import { ItemConfig } from './item_config';
import { type Rows, rowsOf } from './rows';

export interface SideTaskRow {
  id: number;
  /** Wanted board items. */
  target: readonly string[];
  /** "item:count". */
  reward: readonly string[];
  dialogue: string;
  script?: number;
}

/** An errand: somebody asks for one thing after the other. */
export interface SideTaskGroupRow {
  id: number;
  name: string;
  /** Who asks. */
  characte: string;
  /** Opens it: "1:12" a chapter's task, "lv:10" a player level, "991" another errand. */
  condition: string;
  script?: number;
  /** 1: wanted as soon as it opens, without a story. */
  direct?: number;
  sideTasks: Readonly<Record<string, SideTaskRow>>;
}

/** John's cake for the party, which takes days and pays more than a card can show. */
export const cakeErrand = 995;

export class SideTaskConfig extends ConfigBase {
  static get ins(): SideTaskConfig {
    return this.instance();
  }

  @res_assign('config/sidetask') declare private readonly _config: Rows<SideTaskGroupRow>;
  /** The tasks of each group, in order. */
  readonly taskCfg: Record<string, SideTaskRow[]> = {};
  /** The cloth boxes that each task pays, by group and task. */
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
