import { UI_CommonInstallBtn } from '@views/Common';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { CommonManager, fromLevel, LevelManager } from '../items';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';
import { unbind } from './account/binding';
import { askToReset } from './account/reset';

interface Entry {
  title(): string;
  open(): void;
}

const entries = {
  notice: {
    title: () => 'lang_notice',
    open: () => {
      const back = (): void => PanelManager.ins.openPanel('mid', 'InstallTipsPanel');
      PanelManager.ins.closePanel('InstallTipsPanel', false);
      if (features.store?.openNoticeUI) features.store.openNoticeUI(back, true);
      else back();
    },
  },
  ContactUs: { title: () => 'lang_contactUs', open: () => features.sdk?.openService() },
  sign: {
    title: () => 'lang_signTitle',
    open: () => fromLevel(features.sign?.signLimitLv ?? 1, () => PanelManager.ins.openPanel('mid', 'SignMainPanel')),
  },
  saveUser: {
    title: () => (Global.ins.isBind() ? 'lang_disconnect' : 'lang_saveProgress'),
    open: () => {
      if (Global.ins.isBind()) void unbind();
      else PanelManager.ins.openPanel('top', 'LoginAccountPanel', { panelData: [2] });
    },
  },
  exchange: {
    title: () => 'lang_redeem',
    open: () => fromLevel(CommonManager.ins.MailOpenLimit, () => PanelManager.ins.openPanel('top', 'RedeemPanel')),
  },
  delUser: { title: () => 'lang_del_btn_title', open: askToReset },
  language: { title: () => 'lang_langTitle', open: () => PanelManager.ins.openPanel('top', 'LangPanel') },
} satisfies Record<string, Entry>;

export type EntryKind = keyof typeof entries;

/** Returns the entries of the settings. Apple's store doesn't accept codes, so that entry needs the server's permission on iOS. */
export function entryKinds(): EntryKind[] {
  const hasCodes = !Global.ins.isIOS() || Global.ins.exchange;
  return (Object.keys(entries) as EntryKind[]).filter((kind) => kind !== 'exchange' || hasCodes);
}

/** Button in the settings that opens another panel or service. */
export class CommonInstallBtn extends UI_CommonInstallBtn {
  private kind: EntryKind = 'notice';

  override init(): void {
    this.on('click', this, () => entries[this.kind].open());
  }

  override setData(kind: EntryKind): void {
    this.kind = kind;
    this.m_ctrl_type.selectedPage = kind;
    showLanguage(this.m_ctrl_lang);
    this.title = LangManager.ins.getTextById(entries[kind].title());
    const { sign } = features;
    const waits = kind === 'sign' && sign?.checkCanGetReward() && LevelManager.ins.level >= sign.signLimitLv;
    this.m_ctrl_red.selectedIndex = waits ? 1 : 0;
  }
}
