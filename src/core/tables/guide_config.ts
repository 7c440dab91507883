import { ConfigBase, res_assign } from '../config_base';
import type { Rows } from './rows';

export interface GuideSettingRow {
  id: number;
  /** 0: a tutorial that takes over the screen. 1: a hint during normal play. */
  guideType: 0 | 1;
  /** Triggers, some with an argument, such as "LvUp:3". Absent if no trigger starts the guide. */
  conditionType?: readonly string[];
  /** Conditions that end a hint. */
  compCondition?: readonly string[];
  /** Ids of the first and the last step. */
  steps: readonly [first: string, last: string];
}

export interface GuideStepRow {
  id: number;
  /** Text key of the spoken line. Any other text is shown as it is. */
  dialog?: string;
  /** Speaker, side of the screen (0 left, 1 right) and facial expression. */
  dragonbone?: string;
  dragonpos?: 0 | 1;
  expression?: string;
  /** Layout of the dialogue box, 0 to 4. */
  dialogType?: number;
  /** Id of the `UINodeRow` that the step points at. */
  ui?: string;
  /** Extra width and height of the highlighted area, such as "100_100". */
  uiZoom?: string;
  uiSize?: number;
  uiTips?: string;
  /** Size in percent of the ring around the pointing hand. */
  clickScale?: number;
  /** Effect of taps: 0 a tap on the highlighted area continues, 1 the tap is also passed on to the target, 2 a tap anywhere continues. */
  lockClick?: 0 | 1 | 2;
  /** Kind of pointing hand; 4 shows none. */
  handType?: number;
  /** Milliseconds before taps are accepted. */
  delayClick?: number;
  startfunction?: readonly string[];
  function?: readonly string[];
  /** Step from which the guide continues after a restart: a step of this guide, or one of another guide as "guide_step". */
  recordId?: string;
}

/** All tutorials and hints, with their steps. */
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
