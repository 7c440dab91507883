import { UI_InstallTipsPanel } from '@views/Common';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { UserManager } from '../items';
import { AnimationManager } from '../ui/animation_manager';
import { inSafeArea } from '../ui/full_screen';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';
import { ScreenBanner } from '../ui/screen_banner';
import { copyId, showIdRow } from './account/account_id';
import { type CommonInstallBtn, entryKinds } from './common_install_btn';
import { type CommonInstallOpenComp, switchKinds } from './common_install_open_comp';

/** Events after which the texts and pictures must be updated. */
const changes = [
  'CHANGE_LANGUAGE',
  'UPDATE_SIGN_RED',
  'BIND_SUCC',
  'HEAD_EXCHANGE',
  'AUTH_NAME',
  'CREATE_NAME',
  'CHANGE_USER_FRAME',
] as const;

/** Height of the player's name, and the gap between the name and the id below it. Without an id, the name takes the place of both. */
const [lineHeight, gap] = [62, 20];

/** The settings: switches, and buttons for accounts, notices and services. */
export class InstallTipsPanel extends inSafeArea(UI_InstallTipsPanel) {
  private readonly banner = new ScreenBanner('InstallTipsPanel');

  override init(): void {
    this.closeOnTap([this.m_btn_close, this.m_graph_bg]);
    this.m_btn_copy.on('click', this, copyId);
    this.m_btn_frame.on('click', this, () => PanelManager.ins.openPanel('top', 'HeadFrameHomePanel'));
    this.m_btn_pricacy.on('click', this, () => features.shell?.openPrivacy?.());
    this.m_btn_pricacy.visible = Global.foreignMarket() && Global.ins.isAndroid();
    this.m_list_switch.itemRenderer = (index: number, row: CommonInstallOpenComp) => row.setData(switchKinds[index]!);
    this.m_list_pop.itemRenderer = (index: number, button: CommonInstallBtn) => button.setData(entryKinds()[index]!);
  }

  override addEvents(): void {
    for (const change of changes) EventManager.ins.addNotice(EventType[change], this, this.update);
  }

  override onOpen(): void {
    this.update();
    this.banner.begin();
    AnimationManager.ins.showInScaleEffect(this);
  }

  override onClose(): void {
    this.banner.end();
  }

  private update(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    showLanguage(this.m_ctrl_lang);
    this.m_lang_stting.text = text('lang_setting');
    this.m_lab_Lv.text = text('lang_compile');
    this.m_btn_pricacy.title = text('lang_privacy');
    this.m_lab_name.text = UserManager.ins.getUserName();
    this.m_lab_ID.text = `ID:${features.server?.openID ?? ''}`;
    showIdRow(this);
    this.m_lab_name.height = this.m_lab_ID.visible ? lineHeight : 2 * lineHeight + gap;
    this.m_comp_head.setData();
    this.m_list_switch.numItems = switchKinds.length;
    this.m_list_pop.numItems = entryKinds().length;
  }
}
