import './engine/node';
import './game';
import { expect, it, vi } from 'vitest';
import { subResUrls } from './core/config_base';
import { features } from './core/features';
import { pretend } from './core/features_fixture';
import type { PanelId } from './core/ids';
import { input } from './engine/input';
import { loader } from './engine/loader';
import type { RespackPanel } from './gifts/packs/respack_panel';
import { type Sample, samples } from './inspect/samples';
import { settledPlayer } from './inspect/settled_player';
import { CommonManager } from './items';
import { begin } from './items/fixture';
import { Button, Component, type Place, root, type UIObject } from './toolkit';
import { settle, touch } from './ui/fixture';
import type { MPanel } from './ui/panel';
import { harmlessWindows } from './ui/panel_layers';
import { PanelManager } from './ui/panel_manager';
import { registerPanels } from './ui/panel_registry';
import { TipsManager } from './ui/tips_manager';

const { ins: panels } = PanelManager;
for (const level of ['log', 'warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
await loader.load(subResUrls);
await registerPanels();

const gems = 2;
/** A date on which the Wish Recorder is open. */
const time = new Date(2026, 3, 22, 12).getTime();
const withoutSample = { CommonRechargePanel: {}, BuyBagVipPanel: {}, ComposeBag: {} };
const all: Readonly<Record<string, Sample>> = { ...samples, ...withoutSample };
const windows = Object.keys(all).filter((id) => /^(bottom|menu|mid|top1?|tipView|alert)$/.test(all[id]!.layer ?? 'top'));
const askForMoney = vi.fn(async () => false);
const takeCurrency = vi.spyOn(CommonManager.ins, 'removeCoinItem');

async function open(id: PanelId, asked: Place = { x: 0, y: 0 }): Promise<MPanel> {
  const { layer = 'top', data } = all[id] ?? {};
  await panels.getPanelInfoById(id)!.pkg.load();
  for (const { id: other } of panels.getShowing()) panels.closePanel(other, false);
  await settle(1000);
  begin(structuredClone(settledPlayer), time);
  pretend({ guide: { IsInGuide: false, checkGuide() {}, guideIsComplete: () => true } });
  vi.spyOn(features.purchases!, 'checkAndBuy').mockImplementation(askForMoney);
  const panelData = data?.() ?? [];
  for (const way of [askForMoney, takeCurrency]) way.mockClear();
  // The player has tapped to open the panel.
  input.press(asked.x, asked.y);
  input.release();
  panels.openPanel(layer, id, { panelData });
  await settle();
  return panels.getPanelById(id)!;
}

/** Returns how often the player has paid with money or gems. */
const payments = (): number => askForMoney.mock.calls.length + takeCurrency.mock.calls.filter(([currency]) => currency === gems).length;

/** Returns all visible buttons, except those that close the window. */
function buttonsOf(object: UIObject): Button[] {
  if (!object.showing || !object.touchable || object.closesWindow) return [];
  const { x, y } = object.localToGlobal(object.width / 2, object.height / 2);
  const isInSight = x > 0 && y > 0 && x < root.width && y < root.height;
  const inside = [...(object instanceof Component ? object.children : []), ...(object.inner ? [object.inner] : [])];
  const found = inside.filter((it) => it !== object).flatMap(buttonsOf);
  return object instanceof Button && isInSight ? [object, ...found] : found;
}

/** Taps repeatedly in one place, nearly as evenly as a finger can. */
async function hammer({ x, y }: Place, taps: number): Promise<void> {
  for (let tap = 0; tap < taps; tap++) {
    await settle(tap % 4 === 3 ? 340 : 190);
    input.press(x, y);
    input.release();
  }
}

it.each([...harmlessWindows])('%s stays open if the player opens it with several quick taps', async (id) => {
  await open(id);
  await hammer({ x: 0, y: 0 }, 4);
  expect(panels.isShowing(id)).toBe(true);
});

it.each(windows.filter((id) => !harmlessWindows.has(id as PanelId)))('%s neither sells nor closes before it has been seen', async (id) => {
  const window = await open(id as PanelId);
  for (const pause of [50, 250, 290]) {
    await settle(pause);
    input.press(20, root.height / 3);
    input.release();
    for (const button of buttonsOf(window)) touch(button);
  }
  expect([payments(), panels.isShowing(id as PanelId)]).toEqual([0, true]);
});

const shops = [
  'AdTicketsPackPanel',
  'BagVipWeeklyPanel',
  'BpassNewBuyPanel',
  'BuyBagVipPanel',
  'ClothMallDetailsPanel',
  'ClothMallPanel',
  'CommonRechargePanel',
  'DailyTaskPanel',
  'LimitDiscountPanel',
  'LuckyDrawPanel',
  'MonthlyCardBuyPanel',
  'NewbipackPanel',
  'OrderPackPanel',
  'PiggyBankPanel',
  'RespackPanel',
] as const satisfies readonly PanelId[];
const pricesOf = (window: MPanel): Button[] => buttonsOf(window).filter(({ name }) => /buy|change|draw/i.test(name));

it.each(shops)('%s sells to a player who has seen it, and only once for a double tap', async (id) => {
  // The first buttons may ask for a video instead of money or gems.
  for (let index = 0; !index || !payments(); index++) {
    const window = await open(id);
    await settle(2000);
    const price = pricesOf(window)[index]!;
    touch(price);
    await settle(300);
    if (price.showing) touch(price);
  }
  expect(payments()).toBe(1);
});

it.each(shops)('%s sells nothing to a player who taps repeatedly', async (id) => {
  const tell = vi.spyOn(TipsManager.ins, 'showBuoyancyTips');
  const places = pricesOf(await open(id)).map((price) => price.localToGlobal(price.width / 2, price.height / 2));
  for (const place of places) {
    await open(id, place);
    await hammer(place, 12);
    expect(payments()).toBe(0);
  }
  expect(tell).not.toHaveBeenCalledWith('lang_purchasefail');
});

it.each<PanelId>(['HandbookPanel', 'HandbookDetailsPanel', 'HandbookRoleDetailsPanel', 'ClothMallDetailsPanel'])(
  'closes %s with the back arrow as soon as a double tap is over',
  async (id) => {
    const page = await open(id);
    await settle(300);
    touch((page.getChild('btn_back') ?? page.getChild<Component>('comp_node')?.getChild('btn_back'))!);
    await settle();
    expect(panels.isShowing(id)).toBe(false);
  },
);

it('starts one video after a double tap on free energy', async () => {
  const window = await open('CommonRechargePanel');
  const showVideo = vi.fn();
  pretend({ sdk: { showVideo } });
  await settle(2000);
  const [video] = pricesOf(window).filter(({ name }) => name === 'btn_buy');
  for (let half = 0; half < 2; half++) {
    touch(video!);
    await settle(190);
  }
  expect(showVideo).toHaveBeenCalledOnce();
});

it('sells energy after a pause, even if the taps before were too quick to pay', async () => {
  const price = pricesOf(await open('CommonRechargePanel')).find(({ name }) => name === 'btn_gemBuy')!;
  const place = price.localToGlobal(price.width / 2, price.height / 2);
  await open('CommonRechargePanel', place);
  await hammer(place, 7);
  expect(payments()).toBe(0);
  await settle(450);
  touch(price);
  expect(payments()).toBe(1);
});

it('sells nothing on the next tap if a price moves under the finger', async () => {
  const { m_btn_cancel: giveUp } = (await open('RespackPanel')) as RespackPanel;
  await settle(2000);
  const { x, y } = giveUp.localToGlobal(giveUp.width / 2, giveUp.height / 2);
  for (const pause of [0, 450, 400]) {
    await settle(pause);
    input.press(x, y);
    input.release();
  }
  expect([payments(), panels.isShowing('RespackPanel')]).toEqual([0, true]);
});
