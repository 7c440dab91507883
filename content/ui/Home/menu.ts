import { component, loader, panel, screen, use } from '../kit';

/** The column on the left, beside the thumb. */
export const MenuLeftListComp = component([120, 250], [use('btn_task02', 'Common/NewMainOrderItem', [0, 0])], { open: true });

/** The main screen. */
export const MenuPanel = panel(screen, [
  loader('loader_room', [0, 0, ...screen], '', {
    fill: 'fill',
    untouchable: true,
    pin: { left: true, right: true, top: true, bottom: true },
  }),
  use('comp_listBtn', 'MenuLeftListComp', [12, 1130], { pin: { left: true, bottom: true } }),
  use('btn_compose', 'Common/CommonComposeBtn', [488, 1266], { pin: { right: true, bottom: true } }),
]);
