import { MDebug } from '../core/debug';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { Global } from '../core/global';
import type { PanelId, PanelLayer } from '../core/ids';
import { DataManager } from '../core/records';
import { timers } from '../engine/clock';
import { factory, packages, root } from '../toolkit';
import { CurrencyPlace } from './currency_place';
import type { MPanel } from './panel';
import { PanelArgs, type PanelOpening } from './panel_args';
import { playEffect } from './panel_effects';
import type { PanelInfo } from './panel_info';
import { harmlessWindows, panelLayers } from './panel_layers';
import { PanelRecord } from './panel_record';
import { type Action, run } from './run';
import { markScreen } from './screen_mark';
import { ShowingPanels } from './showing_panels';
import { TipsManager } from './tips_manager';

/** A requested opening of a panel. */
interface Request {
  info: PanelInfo;
  layer: PanelLayer;
  order: number;
  single: boolean;
  args: PanelArgs;
  /** Removes another panel from the screen, if its closing brings this one back. That panel stays visible until then. */
  takeOffClosed?: Action | undefined;
}

interface Closing {
  openLast?: boolean;
  dispose?: boolean;
  clearData?: boolean;
}

/** Panels that cover nothing that a hint could point at. Hints are not updated when they close. */
const noPopUps: ReadonlySet<PanelId> = new Set<PanelId>(['CommonTransitionPanel', 'TransitPanel', 'WeakGuidePanel']);

/** Milliseconds between a failed load of a package and the message about it. */
const beforeTelling = 1000;

/** Opens and closes all screens and pop-ups. */
export class PanelManager {
  private static instance: PanelManager | undefined;

  private readonly infos = new Map<string, PanelInfo>();
  /** Created panels by id. Closed panels are kept and reused. */
  private readonly panels = new Map<string, MPanel>();
  private readonly showing = new ShowingPanels();
  private readonly record = DataManager.inst.getDataRecorde<PanelRecord>(PanelRecord.key);
  private readonly waiting = new Set<Request>();
  /** Changes of the main screen that are under way. The cover is removed when the last one is done. */
  private readonly covered = new Set<Request>();
  /** Closed panels that are still on the screen, with the function that removes each of them. */
  private readonly leaving = new Map<PanelInfo, Action>();
  readonly currencyBar = new CurrencyPlace(this);

  static get ins(): PanelManager {
    PanelManager.instance ??= new PanelManager();
    return PanelManager.instance;
  }

  static get inst(): PanelManager {
    return PanelManager.ins;
  }

  private constructor() {
    EventManager.ins.addNotice(EventType.CLOSE_PANEL, this, (info: PanelInfo | undefined, openLast = true, dispose = false) => {
      this.close(info, { openLast, dispose });
    });
  }

  setPanelInfoByInfo(info: PanelInfo): void {
    this.infos.set(info.id, info);
  }

  // Queries

  /** Returns whether a panel is on the screen, even if it is still loading its content. */
  isShowing(panelId: PanelId): boolean {
    return this.showing.hasId(panelId);
  }

  isShowingOrLoading(panelId: PanelId): boolean {
    return this.isShowing(panelId);
  }

  isShowingLayer(layerType: PanelLayer): boolean {
    return this.showing.on(layerType).length > 0;
  }

  /** Returns all panels on the screen, the lowest first. */
  getShowing(): PanelInfo[] {
    return this.showing.all();
  }

  /** Returns a panel, open or closed. Returns undefined if it was never created. */
  getPanelById<Panel extends MPanel = MPanel>(panelId: PanelId): Panel | undefined {
    return this.panels.get(panelId) as Panel | undefined;
  }

  getPanelInfoById(panelId: PanelId): PanelInfo | undefined {
    return this.infos.get(panelId);
  }

  // Opening

  /** Opens a panel. `isSingleLayer` overrides the setting of the layer. With `type` 1, clouds part and reveal the panel. */
  openPanel(layerType: PanelLayer, panelId: PanelId, opening: PanelOpening = {}, isSingleLayer?: boolean, type?: number): void {
    MDebug.log(`openPanel:${panelId}`);
    const layer = panelLayers[layerType];
    const info = this.infos.get(panelId);
    if (!layer) MDebug.error(`打开面板失败，请传入正确的layerType：${layerType}`);
    else if (!info) MDebug.error(`当前面板没有注册：${panelId}`);
    else {
      const args = opening instanceof PanelArgs ? opening : new PanelArgs(opening);
      const single = isSingleLayer ?? layer.single ?? false;
      this.request({ info, layer: layerType, order: layer.order, single, args }, type);
    }
  }

  /** Creates a panel in advance if its package is loaded, so that its first opening is faster. */
  prepare(panelId: PanelId): void {
    const info = this.infos.get(panelId);
    if (info?.pkg.ready) this.getOrCreatePanel(info);
  }

  /** Shows a mask that blocks the screen while the game loads something. It closes after a timeout unless `autoClose` is false. */
  showLoading(autoCloseHandler?: Action | null, autoClose = true): void {
    this.openPanel('loadView', 'CommonLoadingPanel', { panelData: [autoCloseHandler, autoClose] });
  }

  hideLoading(): void {
    this.closePanel('CommonLoadingPanel', false);
  }

  openIDPanel(): void {
    this.openPanel('idview', 'CommonIDPanel');
  }

  // Transitions

  /** Shows a transition: `type` 0 is a mask, 1 clouds, 2 a text of the story. `open` 1 covers the screen, 2 uncovers it. */
  showTransition(type: number, open: number, handler?: Action | null, otherArgs?: readonly unknown[]): void {
    this.openPanel('top2', 'CommonTransitionPanel', { panelData: [type, open, handler, otherArgs] });
  }

  /** Covers the screen and then runs the handler. Runs it immediately if the panel is already the last one on its layer. */
  showViewTransition(layer: PanelLayer, panelId: PanelId, handler: Action): void {
    if (this.showing.last(layer)?.id === panelId) handler();
    else this.openPanel('top2', 'TransitPanel', { panelData: [1, handler] });
  }

  hideViewTransition(): void {
    if (this.isShowing('TransitPanel')) this.openPanel('top2', 'TransitPanel', { panelData: [2] });
  }

  // Closing

  /** Closes a panel. With `openLastPanel`, reopens the panel that it had replaced. */
  closePanel(panelId: PanelId, openLastPanel = true, isDispose = false): void {
    if (panelId) this.closePanelById(panelId, openLastPanel, isDispose);
    else MDebug.error(`关闭的面板id为空，panelId:${panelId}`);
  }

  closePanelById(panelId: PanelId, openLastPanel = true, isDispose = false, clearData = false): void {
    const info = this.infos.get(panelId);
    if (info) this.close(info, { openLast: openLastPanel, dispose: isDispose, clearData });
    else MDebug.log('当前面板没有注册:', panelId);
  }

  closeLayerPanel(layerType: PanelLayer): void {
    if (!layerType) MDebug.error(`输入正确的layerType:${layerType}`);
    for (const info of this.showing.on(layerType)) this.close(info, { openLast: false });
  }

  // Steps of an opening

  private request(request: Request, type?: number): void {
    const { info, layer } = request;
    if (!info.pkg.exists) {
      this.leaveOut(request);
      return;
    }
    this.waiting.add(request);
    if (type === 1) this.showTransition(1, 2);
    else if (layer === 'stage' && this.showing.last(layer) !== info) {
      this.covered.add(request);
      // Load the package while the cover appears.
      if (!info.pkg.ready) void info.pkg.load();
      this.showViewTransition(layer, info.id, () => this.carryOut(request));
      return;
    }
    this.carryOut(request);
  }

  private carryOut(request: Request): void {
    if (!this.waiting.has(request)) return;
    run(request.takeOffClosed);
    request.takeOffClosed = undefined;
    const { info } = request;
    if (this.isLeaving(info)) this.endClosing(info, { openLast: false });
    const isShowing = this.showing.has(info);
    if (!isShowing && !info.pkg.ready) {
      void this.carryOutWhenLoaded(request);
      return;
    }
    this.waiting.delete(request);
    if (isShowing) this.update(request);
    else this.place(request);
  }

  private async carryOutWhenLoaded(request: Request): Promise<void> {
    const { info } = request;
    MDebug.log('当前面板资源正在加载中：', info.pkgUrl);
    if (await info.pkg.load()) this.carryOut(request);
    else if (this.waiting.delete(request)) this.giveUp(request);
  }

  /** Tells the player that the package did not load. The screen stays as it was, and the next opening tries to load the package again. */
  private giveUp(request: Request): void {
    MDebug.log(`包资源加载失败:${request.info.pkgUrl}`);
    this.uncover(request);
    timers.once(beforeTelling, request, () => {
      TipsManager.ins.showBuoyancyTips('lang_tips23');
      this.runCloseHandler(request.args);
    });
  }

  /** Passes new data to a panel that already shows, and moves it if another layer is requested. */
  private update(request: Request): void {
    const { info, layer, order, args } = request;
    MDebug.log(`当前面板已经打开:${info.id}`);
    const panel = this.panels.get(info.id)!;
    if (layer !== info.layer) this.showing.put(info, layer, order);
    else this.ignoreHastyTaps(request, panel);
    panel.sortingOrder = order;
    info.panelArgs = args;
    run(() => panel.updateData(...args.takeData()));
    this.uncover(request);
    this.endOpening(args);
  }

  private place(request: Request): void {
    const { info, layer, order, args } = request;
    // If the panel was just closed, it may still be on the screen until the next panel is ready.
    this.leaving.get(info)?.();
    const panel = this.getOrCreatePanel(info);
    if (!panel) {
      this.leaveOut(request);
      return;
    }
    info.panelArgs = args;
    const replaced = request.single ? this.showing.on(layer) : [];
    this.showing.put(info, layer, order);
    for (const other of replaced) {
      const last = this.isLeaving(other) ? other.lastPanelInfo : other;
      info.lastPanelInfo = last === info ? undefined : last;
      this.endClosing(other, { openLast: false });
    }
    // A close handler may already have replaced this panel with another one.
    if (!this.showing.has(info)) return;
    this.currencyBar.followLater();
    MDebug.log('打开面板：', info.id);
    panel.sortingOrder = order;
    root.addChild(panel);
    this.ignoreHastyTaps(request, panel);
    panel.show(() => this.onOpened(request), ...args.takeData());
    if (!replaced.length) playEffect('open', args, panel, () => MDebug.log('开启面板特效完成'));
    const { openPanelTimes } = this.record;
    openPanelTimes[info.id] = (openPanelTimes[info.id] ?? 0) + 1;
    this.endOpening(args);
  }

  /** Ignores hasty taps on new content. Main screens don't need this, because their cover takes all taps. Tutorials show where to tap. */
  private ignoreHastyTaps({ info, layer }: Request, panel: MPanel): void {
    if (layer === 'stage' || layer === 'guide') return;
    if (harmlessWindows.has(info.id)) root.touches.keepFromDoubleTap(panel);
    else root.touches.keepFromTap(panel);
  }

  private onOpened(request: Request): void {
    const { id } = request.info;
    if (request.layer === 'stage' || (id === 'LoadingPanel' && !this.isShowingLayer('stage'))) markScreen(id);
    this.uncover(request);
  }

  private uncover(request: Request): void {
    if (this.covered.delete(request) && !this.covered.size) this.hideViewTransition();
  }

  /**
   * Returns whether a tap has started to close a panel. Such a panel is not brought back after its successor, and opening it starts a new
   * showing instead of an update.
   */
  private isLeaving({ id }: PanelInfo): boolean {
    return this.panels.get(id)?.isLeaving ?? false;
  }

  /** Returns undefined if the component or its hand-written class is missing. */
  private getOrCreatePanel(info: PanelInfo): MPanel | undefined {
    const made = this.panels.get(info.id);
    if (made) return made;
    const template = packages.get(info.pkgName)?.getTemplate(info.resName);
    // An own `URL` means that only the generated class exists. Hand-written classes inherit it.
    if (!template || Object.hasOwn(factory.classOf(template), 'URL')) return undefined;
    try {
      const panel = factory.create(template) as MPanel;
      panel.panelInfo = info;
      this.panels.set(info.id, panel);
      run(() => panel.init());
      return panel;
    } catch (error) {
      MDebug.error(`${info.id} could not be created`, error);
      return undefined;
    }
  }

  /** Skips a panel that the game doesn't have yet. */
  private leaveOut(request: Request): void {
    MDebug.log(`there is no ${request.info.id} yet`);
    this.uncover(request);
    timers.frameOnce(1, request, () => this.runCloseHandler(request.args));
  }

  private endOpening(args: PanelArgs): void {
    const { onOpenHandler } = args;
    args.onOpenHandler = undefined;
    run(onOpenHandler);
  }

  /** Runs the close handler, also for a panel that never opened, so that the caller can continue. */
  private runCloseHandler(args: PanelArgs | undefined): void {
    if (!args) return;
    const { onCloseHandler } = args;
    args.onCloseHandler = undefined;
    run(onCloseHandler);
  }

  // Steps of a closing

  private close(info: PanelInfo | undefined, closing: Closing): void {
    if (!info) {
      MDebug.log('当前面板没有注册:', info);
      return;
    }
    MDebug.log(`关闭面板：${info.id}`);
    if (!this.showing.has(info)) {
      this.withdraw(info);
      return;
    }
    const panel = this.panels.get(info.id)!;
    const end = (): void => this.endClosing(info, closing);
    if (!playEffect('close', info.panelArgs, panel, end)) end();
  }

  /** Cancels openings that still wait for their package or for the cover. */
  private withdraw(info: PanelInfo): void {
    MDebug.log(`当前面板没有在显示中:${info.id}`);
    for (const request of this.waiting) {
      if (request.info !== info || request.takeOffClosed) continue;
      this.waiting.delete(request);
      this.uncover(request);
      this.runCloseHandler(request.args);
    }
  }

  private endClosing(info: PanelInfo, { openLast = true, dispose = false, clearData = false }: Closing): void {
    if (!this.showing.has(info)) {
      MDebug.log(`当前面板没有在显示中:${info.id}`);
      return;
    }
    this.showing.remove(info);
    this.currencyBar.followLater();
    const { lastPanelInfo: last, panelArgs: args, layer } = info;
    if (last?.lastPanelInfo === info && this.isLeaving(info)) last.lastPanelInfo = undefined;
    if (clearData) Object.assign(info, { panelArgs: undefined, lastPanelInfo: undefined });
    const takeOff = (): void => {
      if (this.leaving.get(info) !== takeOff) return;
      this.leaving.delete(info);
      root.touches.endTap();
      const panel = this.panels.get(info.id)!;
      panel.hide();
      panel.removeFromParent();
      if (dispose) this.disposePackage(info);
    };
    this.leaving.set(info, takeOff);
    // A panel that closes before it was open must not keep the screen covered.
    for (const request of this.covered) if (request.info === info && !this.waiting.has(request)) this.uncover(request);
    this.runCloseHandler(args);
    if (layer !== 'stage' && layer !== 'loadView' && !noPopUps.has(info.id)) EventManager.ins.emit(EventType.POPWINDOW_UPDATE_WEAKGUIDE);
    if (openLast && last?.layer) {
      const { order, panelArgs = new PanelArgs() } = last;
      this.request({ info: last, layer: last.layer, order, single: true, args: panelArgs, takeOffClosed: takeOff });
    } else takeOff();
  }

  /** Disposes of all closed panels of a package, and of the package itself if none of its panels is left. */
  private disposePackage({ id, pkg }: PanelInfo): void {
    const ofPackage = [...this.infos.values()].filter((it) => it.pkgName === pkg.name);
    for (const info of ofPackage) {
      if (this.showing.has(info) || this.leaving.has(info)) continue;
      this.panels.get(info.id)?.dispose();
      this.panels.delete(info.id);
    }
    if (!ofPackage.some((it) => this.panels.has(it.id))) packages.remove(pkg.name);
    MDebug.log(`销毁面板成功：${id}`);
    (Global.ins.platformInst as { triggerGC?(): void } | undefined)?.triggerGC?.();
  }
}
