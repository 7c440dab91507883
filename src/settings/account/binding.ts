import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { LangManager } from '../../core/lang_manager';
import { PanelManager } from '../../ui/panel_manager';
import { TipsManager } from '../../ui/tips_manager';

const guest = 1;
const allAccounts = -1;
/** Status codes of the server: the account was linked now, had been linked before, or belongs to another save. */
const [bound, boundBefore, taken] = [1, -2, -3];

/** Links the player's save to an account of another platform. */
export async function bind(identity: string, kind: number): Promise<void> {
  PanelManager.ins.showLoading();
  const answer = await features.server?.bindUser(features.user?.record.user_openID, identity, kind);
  PanelManager.ins.hideLoading();
  if (answer === taken) showAccountTaken();
  if (answer !== bound && answer !== boundBefore) return;
  Global.ins.loginType = kind;
  TipsManager.ins.showBuoyancyTips('lang_progressSaved');
  EventManager.ins.emit(EventType.BIND_SUCC);
}

export async function unbind(): Promise<void> {
  if ((await features.server?.unBindUser(features.user?.record.user_openID, allAccounts)) !== bound) return;
  Global.ins.loginType = guest;
  EventManager.ins.emit(EventType.BIND_SUCC);
}

function showAccountTaken(): void {
  const [title, words, help, close] = ['lang_prompting', 'lang_hasBind', 'lang_contactService', 'lang_close'].map((id) =>
    LangManager.ins.getTextById(id),
  );
  const panelData = [() => features.sdk?.openService(), null, 0, help, close, words, '', title];
  PanelManager.ins.openPanel('alert', 'CommonpointPanel', { panelData });
}
