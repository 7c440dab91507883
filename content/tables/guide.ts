import type { GuideRow, GuideSettingRow } from '../../src/core/tables/guide_config';
import { table } from '../../tools/content/table';
import { guideSteps } from './guide_steps';

const strong = 0;
const hint = 1;

/** Type, trigger, first and last step of each guide. Guides without a trigger are only continued from older saves. */
const settings: readonly (readonly [id: number, type: 0 | 1, trigger: string, first: number, last: number])[] = [
  [1, strong, '', 1, 4],
  [2, strong, 'gameTimes:1', 6, 20],
  [3, strong, 'mainScript:1_1', 21, 41],
  [4, strong, 'FirstPack', 71, 75],
  [5, strong, 'FristMotherPropCD', 51, 52],
  [6, strong, 'FristBubble', 54, 55],
  [7, strong, 'FirstBox', 56, 59],
  [8, strong, 'mainScript:1_4', 60, 65],
  [9, strong, 'FirstPowerEmpty', 67, 67],
  [10, hint, 'ManyRewardToGet', 666, 666],
  [11, hint, 'TaskBtnRed', 777, 777],
  [12, hint, 'completeBtnClick', 888, 888],
  [13, hint, 'motherPropClick', 999, 999],
  [14, strong, 'mainScript:1_12', 76, 79],
  [15, strong, 'mainScript:1_2', 42, 42],
  [16, hint, 'UsePropClick', 555, 555],
  [17, strong, 'bpassGuide:0', 83, 83],
  [18, strong, 'bpassGuide:1', 84, 86],
  [19, strong, 'bpassGuide:2', 87, 87],
  [20, strong, 'mainScript:1_16', 82, 82],
  [21, hint, 'AfterMotherUseProp', 556, 556],
  [22, strong, 'LvUp:3', 97, 100],
  [23, strong, 'LvUp:7', 110, 114],
  [25, strong, '', 121, 121],
  [26, strong, 'FirstReward', 127, 127],
  [27, strong, 'LvUp:4', 131, 131],
  [28, strong, 'LvUp:5', 132, 134],
  [29, strong, 'mainScript:3_1', 150, 158],
  [30, strong, '', 160, 164],
  [31, strong, '', 165, 169],
  [32, strong, 'FristChallenge', 170, 173],
];

/** Id of the hint to place waiting rewards on the board. It stays until no reward waits. */
const endsWithoutRewards = 10;

export const guideTable = table<GuideRow>('config/guide', {
  0: {
    id: 0,
    version: 1,
    setting: Object.fromEntries(settings.map((setting) => [setting[0], settingRow(setting)])),
    step: Object.fromEntries(guideSteps.map((step) => [step.id, step])),
  },
});

function settingRow([id, guideType, trigger, first, last]: (typeof settings)[number]): GuideSettingRow {
  return {
    id,
    guideType,
    ...(trigger && { conditionType: [trigger] }),
    ...(id === endsWithoutRewards && { compCondition: ['noExtraOrder'] }),
    steps: [String(first), String(last)],
  };
}
