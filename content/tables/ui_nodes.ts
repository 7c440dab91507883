import type { UINodeRow } from '../../src/core/tables/ui_node_config';
import { table } from '../../tools/content/table';

/** Path of names from a panel to one of its parts. "list:0" is the first item of a list. An empty path stands for the panel itself. */
type Ways = Readonly<Record<string, string>>;

const panels: readonly (readonly [panel: string, layer: UINodeRow['layer'], ways: Ways])[] = [
  [
    'MenuPanel',
    'stage',
    {
      MenuTaskBtn: 'comp_listBtn btn_task02',
      MenuComposeBtn: 'btn_compose',
      MenuClickComp: 'comp_map comp_map comp_map_click',
      MenuClothBtn: 'btn_cloth',
      MenuBedRoom: 'comp_map comp_map comp_map_building bedroom_bed',
      MenuHandbookBtn: 'btn_hb',
      MenuDailyTaskBtn: 'btn_daily',
      MenuInviteBtn: 'btn_invite',
      MenuBedFloor: 'comp_map comp_map comp_map_building bedroom_floor',
      // Code completes the paths of these three, because the buttons can change their places.
      MenuExclusiveBtn: 'comp_listBtn loader_btn1',
      MenuParkBtn: 'comp_listBtn loader_btn2',
      PiggyBtn: 'comp_listBtn loader_btn4',
      MenuSoicalBtn: 'btn_soical',
      MenuLimitTaskBtn: 'btn_limitTask',
    },
  ],
  [
    'ComposePanel',
    'stage',
    {
      ComposeList: 'comp_board',
      ComposeListBg: 'list_ComposeBg',
      ComposeTaskBtn: 'com_order list_head:0 comp_mainOrder loader_click',
      OrderBtn1: 'com_order list_task:0 btn_complete',
      OrderBtn1Item1: 'com_order list_task:0',
      ExtraOrder: 'com_order list_task:0 loader_click',
      PiggyOrderBtn: 'com_order list_task:1 btn_bottle',
      ComposeCloseBtn: 'btn_close',
      ComposeShopBtn: 'btn_shop',
      ComposeDetailsBubbleGemBtn: 'comp_itemDetails btn_unlockBubble',
      ComposeDetailsUnlockBtn: 'comp_itemDetails btn_unlock',
      ComposeDetailsGemBtn: 'comp_itemDetails btn_addSpeed',
    },
  ],
  [
    'WardrobeDetailPanel',
    'stage',
    {
      WardrobeSaveBtn: 'btn_save',
      WardrobeClothBtn: 'list_btn:3',
      WardrobeCloseBtn: 'btn_close',
      WardrobeSecondCloth: 'list_cloth:1',
    },
  ],
  [
    'BpassNewMainPanel',
    'menu',
    {
      BpassFreeReward: 'list_reward:0 comp_normal loader_click',
      BpassExplainBtn: 'btn_explain',
      BpassGoldReward: 'list_reward:0 comp_gold loader_click',
      BpassLvIcon: 'slider_exp',
    },
  ],
  ['ShopPanel', 'mid', { ShopLimitItem1: 'loader_shop list_store:0 List_item:0 btn_buy', ShopCloseBtn: 'btn_close' }],
  ['ShopPanel', 'bottom', { ShopMarktComp: 'loader_shop list_store:1' }],
  ['CommonCoinPanel', 'mid', { LvBtn: 'slider_lvl' }],
  ['SoicalMainPanel', 'mid', { SoicalQrCode1: 'loader_code1', SoicalQrCode2: 'loader_code2', SoicalWeekRewardBtn: 'btn_weekReward' }],
  ['BundlesPanel', 'bottom', { ParkBpass: 'list_gift:0 btn_check' }],
  [
    'TaskPanel',
    'top',
    {
      TaskItem1: 'comp_node comp_task list_task:0 btn_buy',
      TaskCloseBtn: 'comp_node bth_close',
      OpenChapterOpenBtn: 'comp_node btn_get',
    },
  ],
  ['TaskDetailsPanel', 'top', { TaskDetailsGetBtn: 'comp_node btn_finish', TaskDetailsGoBtn: 'comp_node btn_compose' }],
  ['ComposeBag', 'top', { BagItem1: 'comp_list list_items:0', BagCloseBtn: 'btn_close' }],
  ['LevelPanel', 'top', { LevelGetBtn: 'btn_get' }],
  ['CommonRechargePanel', 'top', { PowerVideoBtn: 'list_energe:1 btn_buy' }],
  ['HandbookPanel', 'top', { HandbookPanelMid: 'graph_guideMid', HandbookFristItem: 'list_hb:0' }],
  [
    'HandbookDetailsPanel',
    'top',
    { HandbookDetailsFristItem: 'list_item:0', HandbookReceiveAllBtn: 'btn_receiveAll', HandbookDetailsBackBtn: 'btn_back' },
  ],
  [
    'DailyTaskPanel',
    'top',
    {
      DailyTaskPanelMid: 'graph_guideMid',
      DailyTaskShow: 'graph_guideShowTask',
      DailyTaskProShow: 'comp_sum',
      DailyTaskTimeShow: 'graph_timeShow',
    },
  ],
  ['BpassNewToGoPanel', 'top', { BpassGoBtn: 'btn_go' }],
  ['PiggyBankPanel', 'top', { PiggyUI: '', PiggyDes: 'lang_describe', PiggyBottle: 'comp_bottle', PiggyGoBtn: 'btn_go' }],
  ['LimitTaskPanel', 'top', { LimitTaskDes: 'lab_title_3', LimitReward: 'comp_node', LimitOpenBtn: 'btn_get' }],
  [
    'SubsidiaryEventPanel',
    'top',
    {
      RoyalItem: 'list_items:1',
      RoyalRule: 'list_items:1 btn_explain',
      RoyalReward: 'list_items:1 list_item',
      RoyalBtn: 'list_items:1 btn_start',
    },
  ],
  ['CommonRewardPanel', 'tipView', { CommonRewardBtn: 'btn_buy', CommonExtraRewardBtn: 'btn_video' }],
];

export const uiNodeTable = table<UINodeRow>(
  'config/ui',
  Object.fromEntries(
    panels.flatMap(([panelId, layer, ways]) =>
      Object.entries(ways).map(([id, way]) => [id, { id, panelId, layer, ...(way && { node: way.split(' ') }) }]),
    ),
  ),
);
