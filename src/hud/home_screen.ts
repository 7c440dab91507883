import { type HomeView, houseReservations } from '../chapters/house_reservations';
import { MapManager } from '../home';
import { PanelManager } from '../ui/panel_manager';
import type { MenuPanel } from './menu_panel';

/** Kind of the people who live in the house, for `setModelVisible`. */
const residents = 1;

/** Shows and hides the parts of the main screen as `houseReservations` demands. No other code may do this. */
export class HomeScreen {
  private shown: Partial<HomeView> = {};

  constructor(private readonly menu: MenuPanel) {}

  begin(): void {
    this.shown = { buttons: this.shown.buttons ?? true };
    houseReservations.events.on('changed', this, this.follow);
    this.follow();
  }

  end(): void {
    houseReservations.events.off('changed', this, this.follow);
  }

  private follow(): void {
    const { menu, shown } = this;
    const { view } = houseReservations;
    const { m_comp_map: house } = menu;
    const { m_comp_map_click: marks } = house.m_comp_map;
    this.shown = view;
    if (view.buttons !== shown.buttons) {
      (view.buttons ? menu.m_hideBtn : menu.m_showBtn).stop(false);
      (view.buttons ? menu.m_showBtn : menu.m_hideBtn).play();
    }
    if (view.currency !== shown.currency) PanelManager.ins.currencyBar.setAtHome(view.currency);
    if (view.markers !== shown.markers) view.markers ? marks.updateTaskPop() : marks.delTaskPop();
    if (view.residents !== shown.residents) MapManager.inst.setModelVisible(residents, view.residents);
    if (view.moves !== shown.moves) view.moves ? house.addMoveAddScale() : house.removeMoveAddScale();
  }
}
