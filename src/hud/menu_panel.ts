import { UI_MenuPanel } from '@views/Home';
import { ChapterManager } from '../chapters/chapter_manager';
import { StarCounter } from '../chapters/star_counter';
import { subResUrls } from '../core/config_base';
import { EnumRedTip } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { Global } from '../core/global';
import { fillStage } from '../ui/full_screen';
import { PanelManager } from '../ui/panel_manager';

const room = Global.ins.bgTextPathDir('home', '.webp');
// The clouds of the start part before the screen could load it.
subResUrls.push(room);

/** The main screen: a room of the house, and the ways to the workbench and to the tasks. */
export class MenuPanel extends UI_MenuPanel {
  private stars!: StarCounter;

  override init(): void {
    const { m_btn_task02: tasks } = this.m_comp_listBtn;
    this.stars = new StarCounter(tasks);
    this.m_loader_room.url = room;
    this.m_btn_compose.on('click', this, () => PanelManager.inst.openPanel('stage', 'ComposePanel'));
    tasks.on('click', this, () => ChapterManager.ins.openChpaterTaskPanel());
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.CHANGE_LANGUAGE, this.m_btn_compose, this.m_btn_compose.initText);
    this.stars.begin();
    this.m_comp_listBtn.m_btn_task02.m_comp_red.setData([EnumRedTip.ChapterTask]);
  }

  override removeEvents(): void {
    EventManager.ins.removeNotice(EventType.CHANGE_LANGUAGE, this.m_btn_compose, this.m_btn_compose.initText);
    this.stars.end();
    this.m_comp_listBtn.m_btn_task02.m_comp_red.clearData();
  }

  override onOpen(): void {
    this.m_btn_compose.initText();
    PanelManager.inst.openCurrency();
  }

  override onResize(): void {
    fillStage(this);
  }
}
