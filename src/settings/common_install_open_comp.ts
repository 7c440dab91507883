import { UI_CommonInstallOpenComp } from '@views/Common';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import { showLanguage } from '../ui/language_page';
import { SettingManager } from './setting_manager';

interface Switch {
  title: string;
  isOn(): boolean;
  turn(): void;
}

const setting = SettingManager.ins;

const switches = {
  music: { title: 'lang_music', isOn: () => setting.record._music, turn: () => setting.switchMusic() },
  sound: { title: 'lang_effect', isOn: () => setting.record._sound, turn: () => setting.switchSound() },
  finger: {
    title: 'lang_weakOpen',
    isOn: () => features.guide?.record.weakGuideOpen !== 0,
    turn: () => features.guide?.changeWeakGuideOpen(),
  },
} satisfies Record<string, Switch>;

export type SwitchKind = keyof typeof switches;
export const switchKinds = Object.keys(switches) as SwitchKind[];

/** Row in the settings with a switch. */
export class CommonInstallOpenComp extends UI_CommonInstallOpenComp {
  private kind: SwitchKind = 'music';

  override init(): void {
    this.m_btn_open.on('click', this, () => {
      switches[this.kind].turn();
      this.update();
    });
  }

  override setData(kind: SwitchKind): void {
    this.kind = kind;
    this.m_ctrl_type.selectedPage = kind;
    this.update();
  }

  private update(): void {
    const { title, isOn } = switches[this.kind];
    const state = isOn() ? 0 : 1;
    const { m_btn_open: button } = this;
    this.m_lab_title.text = LangManager.ins.getTextById(title);
    this.m_ctrl_state.selectedIndex = button.m_ctrl_state.selectedIndex = state;
    showLanguage(button.m_ctrl_lang);
    button.m_lang_open.text = LangManager.ins.getTextById('lang_open');
    button.m_lang_close.text = LangManager.ins.getTextById('lang_close');
  }
}
