import type { UI_CoinEventPanel } from '@views/CoinEvent';
import type { EnumCoinEvent } from '../core/enums';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { ItemManager } from '../items';
import type { Loader } from '../toolkit';
import { CoinManager } from './coin_manager';

type Body = UI_CoinEventPanel['m_comp_main'];

interface Art {
  /** Text id of the title. By default, the title is the name of the festival. */
  title?: string;
  goal: string;
  /** Name of the background picture. */
  ground?: string;
  /** Items that decorate the panel: furniture, or gold items in their current look. */
  things?(body: Body): readonly (readonly [Loader, number])[];
}

const gold = ({ m_loader1, m_loader2, m_loader3 }: Body) =>
  [
    [m_loader1, 100206],
    [m_loader2, 100205],
    [m_loader3, 100203],
  ] as const;

const art: Readonly<Record<EnumCoinEvent, Art>> = {
  christmas: { title: 'lang_christmasGift', goal: 'lang_collectGingerbreadMan', things: gold },
  spring: { title: 'lang_happyNewYear', goal: 'lang_collectFirecrackers' },
  labour: { title: 'lang_labour', goal: 'lang_labourGoal', things: gold },
  duanwu: {
    goal: 'lang_duanwuGoal',
    ground: 'duanwu',
    things: (it) => [
      [it.m_loaderDuan1, 700446],
      [it.m_loaderDuan2, 700442],
      [it.m_loaderDuan3, 700443],
    ],
  },
  sun: { goal: 'lang_sunGoal' },
  love: { goal: 'lang_loveGoal', ground: 'duanwu', things: (it) => [[it.m_loaderDuan1, 700494]] },
  moon: {
    goal: 'lang_moonGoal',
    things: (it) => [
      [it.m_loader_moon1, 700533],
      [it.m_loader_moon2, 700535],
      [it.m_loader_moon3, 700495],
      [it.m_loader_moon4, 700497],
    ],
  },
  halloween: {
    goal: 'lang_halloweenGoal',
    things: ({ m_comp_halloween: it }) => [
      [it.m_loader_ws_che, 700563],
      [it.m_loader_ws_food1, 700565],
      [it.m_loader_ws_food2, 700568],
      [it.m_loader_ws_food3, 700564],
    ],
  },
};

/** Shows the title, background and decorations of the current festival. */
export function showFestivalArt({ m_comp_main: body, m_loader_bg: ground }: UI_CoinEventPanel): void {
  const coin = CoinManager.inst;
  const festival = art[coin.getEventTag() as EnumCoinEvent];
  if (!festival) return;
  body.m_lang_title.text = festival.title ? LangManager.ins.getTextById(festival.title) : coin.getEventName();
  body.m_lang_goal.text = LangManager.ins.getTextById(festival.goal);
  ground.url = festival.ground ? Global.ins.bgTextPathDir(festival.ground, '.png') : '';
  for (const loader of [body.m_loaderDuan1, body.m_loaderDuan2, body.m_loaderDuan3]) loader.url = '';
  for (const [loader, id] of festival.things?.(body) ?? []) {
    const item = ItemManager.inst.getItemByID(id);
    void loader.setUrl((item?.bean_mapitem ? item.getFurUrl() : item?.url3) ?? '');
  }
  if (coin.getEventTag() === 'spring') showSpring(body);
}

/** Starts the animations of the lanterns and firecrackers, and shows the statue. */
function showSpring({ m_comp_anima1: lantern, m_comp_anima2: cracker, m_loader_spring: statue }: Body): void {
  for (const motion of [lantern.m_ts_loop, cracker.m_ts_loop]) if (!motion.playing) motion.play(-1);
  const { map } = features;
  if (map?.curMapID !== undefined) void statue.setUrl(map.getMapItemUrl(map.curMapID, 'lobby/lobby_stou-1') ?? '');
}
