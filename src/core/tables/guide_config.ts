import { ConfigBase, res_assign } from '../config_base';
import type { Rows } from './rows';

export interface GuideSettingRow {
  id: number;
  /** 0 takes over the screen, 1 is a hint beside play. */
  guideType: 0 | 1;
  /** Triggers, alone or with an argument, such as "LvUp:3". Absent: only continued, never started. */
  conditionType?: readonly string[];
  /** What ends a hint. */
  compCondition?: readonly string[];
  /** The first and the last step. */
  steps: readonly [first: string, last: string];
}

export interface GuideStepRow {
  id: number;
  /** Text key of the line; a line that is no key is shown as it stands. */
  dialog?: string;
  /** Who speaks, on which side and with which face. */
  dragonbone?: string;
  dragonpos?: 0 | 1;
  expression?: string;
  /** Layout of the dialogue box, 0 to 4. */
  dialogType?: number;
  /** What the step points at: a row of the UI nodes. */
  ui?: string;
  /** Extra width and height of the bright hole, such as "100_100". */
  uiZoom?: string;
  uiSize?: number;
  uiTips?: string;
  /** Size of the hand's ring in percent. */
  clickScale?: number;
  /** 0 a tap on the hole goes on, 1 it is passed on as well, 2 a tap anywhere goes on. */
  lockClick?: 0 | 1 | 2;
  /** 4 shows no hand. */
  handType?: number;
  /** Milliseconds before the tap counts. */
  delayClick?: number;
  startfunction?: readonly string[];
  function?: readonly string[];
  /** Where a restart goes on: a step of this guide, or "guide_step". */
  recordId?: string;
}

/** The whole tutorial. */
export interface GuideRow {
  id: number;
  version: number;
  setting: Readonly<Record<string, GuideSettingRow>>;
  step: Readonly<Record<string, GuideStepRow>>;
}

const noGuides: GuideRow = { id: 0, version: 1, setting: {}, step: {} };

export class GuideConfig extends ConfigBase {
  static get ins(): GuideConfig {
    return this.instance();
  }

  @res_assign('config/guide') declare private readonly config: Rows<GuideRow>;
  private bean = noGuides;

  _init_(): void {
    this.bean = this.config[0] ?? noGuides;
  }

  get guideBean(): GuideRow {
    return this.bean;
  }

  get guideSettingBean(): GuideRow['setting'] {
    return this.bean.setting;
  }

  get guideStepBean(): GuideRow['step'] {
    return this.bean.step;
  }

  get guideVersion(): number {
    return this.bean.version;
  }
}
