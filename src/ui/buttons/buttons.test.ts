import '../../engine/node';
import { CommonBinder } from '@views/binders/Common';
import { afterEach, beforeAll, beforeEach, expect, test } from 'vitest';
import { subResUrls } from '../../core/config_base';
import { TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { pretend } from '../../core/features_fixture';
import { LangManager } from '../../core/lang_manager';
import { clock } from '../../engine/clock';
import { loader } from '../../engine/loader';
import { packages, root } from '../../toolkit';
import type { ComposeBth02 } from './compose_bth02';
import type { CommonCloseBtn } from './fixed_buttons';
import type { CommonSureBtn_3_5 } from './resting_buttons';

const create = <Button>(name: string): Button => root.addChild(packages.create('Common', name)!) as Button;

beforeAll(async () => {
  await loader.load([...subResUrls, 'ui/Common.bin']);
  await packages.load('ui/Common');
  CommonBinder.bindAll();
});

beforeEach(() => LangManager.ins.chooseLanguage('en_US'));
afterEach(() => root.removeChildren(true));

test('enlarges a pressed button, and restores its scale immediately', () => {
  const plain = create<CommonCloseBtn>('CommonCloseBtn');
  const small = create<CommonSureBtn_3_5>('CommonSureBtn_3_5');
  small.setScale(0.8);
  const hold = (button: CommonCloseBtn | CommonSureBtn_3_5): number[] => {
    button.fire('press');
    clock.run(250);
    const held = button.scaleX;
    button.fire('press');
    clock.run(100);
    button.fire('release');
    clock.run(300);
    return [held, button.scaleX].map((it) => Math.round(it * 100) / 100);
  };
  expect(hold(plain)).toEqual([1.3, 1]);
  expect(hold(small)).toEqual([1.1, 0.8]);
  small.setFirstScale(1.5);
  expect(hold(small)).toEqual([1.8, 1.5]);
});

test.each([
  // type, grayed, text, shown text, label that shows it, page of the band
  [0, false, undefined, 'Claim', 'm_lab_freeTips', 1],
  [0, false, '$4.99', '$4.99', 'm_lab_freeTips', 0],
  [0, true, 'Gone', 'Gone', 'm_lab_freeTips_grayed', 0],
  [1, false, undefined, 'Free', 'm_lab_videoTips', 1],
  [1, true, '2/5', '2/5', 'm_lab_videoTips_grayed', 1],
  [2, false, '40', '40', 'm_title', 0],
  [2, true, undefined, 'Sold out', 'm_title_grayed', 0],
] as const)('sets the label of a price button of type %i, grayed: %s, with the text %s', (type, grayed, text, shown, label, band) => {
  const button = create<ComposeBth02>('ComposeBth02');
  button.grayed = grayed;
  button.setData(type, text);
  expect(button[label].text).toBe(shown);
  expect(button[label].showing).toBe(true);
  expect(button.m_ctrl_bottom.selectedIndex).toBe(band);
});

test('counts down to the next claim of a free pack, and stops at zero', () => {
  const store = { state: 1 as 0 | 1 | 2, isGetingTime: false, getFreePackTypeById: () => store.state, getFreePackCDById: () => 3_725_400 };
  const server = { curServerTime: 0 };
  pretend({ store, server });
  const button = create<ComposeBth02>('ComposeBth02');
  const at = (time: number): string => {
    server.curServerTime = time;
    TimeEventManager.ins.emit(EventType.UPDATE_PANEL_TIME);
    return button.m_lab_freeTips.text;
  };
  button.setData(0);
  button.updateFreePackStr(1);
  expect([at(0), at(3_725_400 - 59_001)]).toEqual(['1:02:06', '1:00']);
  store.isGetingTime = true;
  expect(at(3_725_400)).toBe('2:00');
  store.isGetingTime = false;
  expect([at(3_725_400), at(0)]).toEqual(['00:00', '00:00']);
  store.state = 0;
  button.updateFreePackStr(1);
  expect(button.m_lab_freeTips.text).toBe('Free');
});
