import { UI_CommonReward } from '@views/Common';
import { isCurrency } from '../../core/enums';
import { EventManager, TipEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { LangManager } from '../../core/lang_manager';
import { SoundManager } from '../../core/sound_manager';
import { timers, tweens } from '../../engine/clock';
import type { UIObject } from '../../toolkit';
import { AnimationManager } from '../animation_manager';
import { fillSafeArea } from '../full_screen';
import { showLanguage } from '../language_page';
import { PanelManager } from '../panel_manager';
import { type Action, run } from '../run';
import type { FlyData, FlyRequest } from '../tips_manager';
import { EnergyCountdown } from './energy_countdown';
import { FlightTargets } from './flight_targets';
import { RewardBoxes } from './reward_boxes';

type FlightArgs = [request?: FlyRequest, showMask?: boolean, waitEvent?: boolean, from?: number];

const chapterRedDot = `${EventType.RED_BASE}chapterTask`;
const iconInterval = 100;
/** Size of icons whose picture is still loading. */
const usualSize = 140;

/**
 * Lets granted rewards fly from the place where the player saw them to the buttons that they belong to. The panel has copies of these
 * buttons, so it works over any screen. It changes no amounts, and closes when the last flight has ended.
 */
export class CommonReward extends UI_CommonReward {
  private targets!: FlightTargets;
  private boxes!: RewardBoxes;
  private countdown!: EnergyCountdown;
  /** Tasks that keep the panel open. */
  private readonly awaited = new Set<object>();
  /** Icons that wait for their start event, by the name of the event. */
  private readonly held = new Map<string, { icon: UIObject; fly: Action }>();
  private readonly early: FlightArgs[] = [];
  /** 1 if only `CommonReward1Panel` has requested flights, otherwise 0. */
  private from = 0;

  override init(): void {
    this.countdown = new EnergyCountdown(this.m_txt_powerCD);
    this.targets = new FlightTargets(this, () => this.countdown.start());
    this.boxes = new RewardBoxes(this, this.targets);
  }

  override addEvents(): void {
    this.on('click', this, this.tapBoxes);
    EventManager.ins.addNotice(EventType.CHECK_SHOP_OPEN_FUN, this, this.onShowAdd);
    TipEventManager.ins.addNotice(chapterRedDot, this, this.onRedStateUpdate);
  }

  override removeEvents(): void {
    this.off('click', this, this.tapBoxes);
  }

  override setData(request: FlyRequest = {}, showMask = true, waitEvent = false, from = 0, playSound = true): void {
    this.from = from;
    this.targets.begin(playSound);
    this.start(request, showMask, waitEvent, from);
  }

  /** Keeps all requests until the panel is open. The base class only keeps the latest one. */
  override updateData(...data: FlightArgs): void {
    if (this.isOpen) this.onUpdateData(...data);
    else this.early.push(data);
  }

  override onOpen(): void {
    for (const data of this.early.splice(0)) this.onUpdateData(...data);
    features.common?.checkShopFun(features.chapters?.getChpaterTaskHasFinish(1, 4) ?? false);
    const text = (id: string): string => LangManager.ins.getTextById(id);
    this.m_btn_compose.m_lang_start.text = text('lang_start');
    this.m_btn_cloth.m_lang_cloth.text = text('lang_cloth');
    showLanguage(this.m_btn_compose.m_ctrl_lang, this.m_btn_cloth.m_ctrl_lang);
    this.m_lab_boxTips.text = text('lang_tapToOpenGift');
    this.m_btn_sub.setData();
  }

  /** Starts more flights while others are still under way. */
  override onUpdateData(request: FlyRequest = {}, showMask = true, waitEvent = false, from = 0): void {
    this.from = Math.min(this.from, from);
    this.start(request, showMask, waitEvent, from);
  }

  override onResize(): void {
    fillSafeArea(this);
    this.targets.placeInCorners();
  }

  override clearData(): void {
    this.awaited.clear();
    this.early.length = 0;
    for (const [event, { icon }] of this.held) {
      EventManager.ins.removeNotice(event, this, this.release);
      icon.dispose();
    }
    this.held.clear();
    this.countdown.stop();
    this.targets.hide();
    this.boxes.clear();
    this.m_graph_bg.visible = false;
    this.m_btn_sub.clearData();
  }

  override onClose(): void {
    if (this.from === 0 && features.levels?.isLvUp) PanelManager.ins.openPanel('top', 'LvUpPanel');
  }

  /** Starts the flights. Keys that are whole numbers come first, in ascending order. */
  private start(request: FlyRequest, showMask: boolean, waitEvent: boolean, from: number): void {
    this.m_graph_bg.visible = showMask;
    const started = this.expect();
    for (const [key, data] of Object.entries(request)) this.startEntry(key, data, waitEvent, from);
    started();
  }

  private startEntry(key: string, data: FlyData, waitEvent: boolean, from: number): void {
    const item = features.items?.getItemByID(data.id);
    if (item?.table === 'clo_box') {
      this.boxes.land(item, data.oriPoint);
      announce(String(data.id), from);
      return;
    }
    const done = this.expect();
    const end = (): void => {
      run(data.endHandler);
      done();
    };
    const target = this.targets.choose(data.id, item);
    // Items without a button on the screen don't fly.
    if (!target) end();
    else if (data.num > 1) void this.flyMany(data, target, end);
    else this.flyOne(key, data, target, end, waitEvent ? () => announce(key, from) : undefined);
  }

  /** Lets one icon fly. With `ready`, calls it once the icon is on the screen, and waits for the icon's start event. */
  private flyOne(key: string, data: FlyData, target: UIObject, end: Action, ready?: Action): void {
    const { id, oriPoint, url, scale, oneNumtweenAndPause: pause } = data;
    const icon = AnimationManager.ins.createFlyItem(url, oriPoint.x, oriPoint.y, scale);
    const { now } = amountsOf(id);
    const land = (): void => this.targets.land(id, target, now, now, end);
    const fly = (): void => this.fly(icon, target, land);
    const begin = async (): Promise<void> => {
      if (pause > 0) {
        SoundManager.ins.playGetCoinPropSound(id);
        await AnimationManager.ins.startRewardTween(oriPoint, url, scale, icon, 2);
      }
      // Wait at least one frame: a picture that is already loaded has its size by then.
      timers.once(pause, icon, fly);
    };
    if (!ready) {
      void begin();
      return;
    }
    const event = EventType.START_FLY + key;
    this.held.set(event, { icon, fly: begin });
    EventManager.ins.addNotice(event, this, this.release, [event]);
    ready();
  }

  /** Lets several icons hop out of their place, and then fly one after the other. The counter rises with each icon that lands. */
  private async flyMany({ id, num, oriPoint, url, scale }: FlyData, target: UIObject, end: Action): Promise<void> {
    const { now, before } = amountsOf(id);
    const share = Math.ceil((now - before) / num);
    SoundManager.ins.playGetCoinPropSound(id);
    const icons: UIObject[] = [];
    const hop = async (): Promise<unknown> => icons.push(await AnimationManager.ins.startRewardTween(oriPoint, url, scale));
    await Promise.all(Array.from({ length: num }, hop));
    for (const [index, icon] of icons.entries()) {
      const isLast = index === num - 1;
      const land = (): void => this.targets.land(id, target, before + share * (index + 1), now, isLast ? end : undefined);
      timers.once(index * iconInterval, icon, () => this.fly(icon, target, land));
    }
  }

  /** Lets an icon fly and shrink, so that its middle lands on the picture of the target. */
  private fly(icon: UIObject, target: UIObject, land: Action): void {
    icon.movePivot(0.5, 0.5, true);
    const { x, y, size } = this.targets.landingOn(target);
    AnimationManager.ins.startFlyTween(icon, { x, y }, land);
    const scale = Math.min(icon.scaleX, size / (Math.max(icon.width, icon.height) || usualSize));
    tweens.to<UIObject>(icon, { scaleX: scale, scaleY: scale }, 500, { ease: 'quadIn', beside: true });
  }

  /** Starts a waiting icon when its start event arrives. */
  private release(event: string): void {
    const held = this.held.get(event);
    if (!held) return;
    this.held.delete(event);
    EventManager.ins.removeNotice(event, this, this.release);
    held.fly();
  }

  /** Adds a task that keeps the panel open. Returns the function that ends the task. */
  private expect(): Action {
    const task = {};
    this.awaited.add(task);
    return () => {
      if (this.awaited.delete(task) && !this.awaited.size) this.onAllEnded();
    };
  }

  private onAllEnded(): void {
    if (this.boxes.landed) this.boxes.drop(this.expect());
    else this.close();
  }

  private tapBoxes(): void {
    this.boxes.tap();
  }

  private onShowAdd(open: boolean): void {
    for (const button of [this.m_btn_gold, this.m_btn_diamond]) {
      button.m_ctrl_showAdd.selectedIndex = open && features.store ? 1 : 0;
      button.touchable = open;
    }
  }

  private onRedStateUpdate(type: string): void {
    const star: UIObject & { onRedStateUpdate?(type: string): void } = this.m_btn_star;
    star.onRedStateUpdate?.(type);
  }
}

/** Tells the reward panel that the flying icon is on the screen, so that the panel can hide its own picture. */
function announce(key: string, from: number): void {
  EventManager.ins.emit(from === 1 ? EventType.FLY_ITEN_COMPELETE1 : EventType.FLY_ITEN_COMPELETE, key);
}

/** Returns the amounts of a currency now and before the gain. Leaves out the rewards of a level-up that the player has not seen yet. */
function amountsOf(id: number): { now: number; before: number } {
  const { common, levels } = features;
  if (!common || !isCurrency(id)) return { now: 0, before: 0 };
  return { now: common.getCoinItemNumById(id) - (levels?.getUnseenNum(id) ?? 0), before: common.getBeforeTranNum(id) };
}
