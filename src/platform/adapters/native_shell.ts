import { features } from '../../core/features';
import { Global, type SystemInfo } from '../../core/global';
import { BaseSDK } from '../base_sdk';
import type { AndroidSDK } from './android_sdk';
import type { IOSSDK } from './ios_sdk';
import { NativeBridge, type NativeRuntime } from './native_bridge';

/** The native shell in which the game runs, with the methods that only some shells have. Missing on web pages and mini-game hosts. */
type Shell = NativeShell & Partial<Omit<AndroidSDK, keyof NativeShell>> & Partial<Omit<IOSSDK, keyof NativeShell>>;

declare module '../../core/features' {
  interface Features {
    shell?: Shell;
  }
}

const systemFields: readonly (keyof SystemInfo)[] = [
  'channel',
  'mac',
  'system',
  'phoneLanguage',
  'phoneModel',
  'ADID',
  'GADID',
  'country',
  'st',
  'ct',
];

const noSafeArea = ['0', '0', '0', '0', '0', '0'];

/** Common parts of all native shells. Most methods have the same name in all shells, but end in a colon on iOS. */
export abstract class NativeShell extends BaseSDK {
  protected readonly bridge: NativeBridge;
  /** Prices as the store writes them, by goods id. */
  goodsPrice: Record<string, string> = {};
  getPriceSuc = false;

  constructor(
    className: string,
    private readonly ending: '' | ':',
  ) {
    super();
    this.bridge = new NativeBridge(className);
    features.shell = this;
    globalThis.onAndroidShow = globalThis.onIOSShow = comeBack;
  }

  protected named(method: string): string {
    return method + this.ending;
  }

  override getLanguage(): string {
    return '';
  }

  override async getSystem(): Promise<unknown> {
    const answer = await this.bridge.ask(this.named('getSystem'), '');
    if (Array.isArray(answer) && answer.length) {
      Global.systemInfo = Object.fromEntries(
        systemFields.map((field, index) => [field, String(answer[index] ?? '')]),
      ) as unknown as SystemInfo;
    }
    return answer;
  }

  override async getSafeArea(): Promise<readonly string[]> {
    const answer = await this.bridge.ask(this.named('getSafeArea'), '');
    return Array.isArray(answer) && answer.length ? answer : noSafeArea;
  }

  override umDot(eventName: string): void {
    this.bridge.call(this.named('UmCustomEvent'), eventName);
  }

  override umDotWithParams(eventName: string, param: object): void {
    this.bridge.call(this.named('UmCustomEventWithParam'), [eventName, JSON.stringify(param)]);
  }

  openWebView(...page: Parameters<NativeRuntime['openWebView']>): void {
    globalThis.nativeRuntime?.openWebView(...page);
  }
}

/** Updates the server's time, and adds the energy that has recovered while the player was away. */
async function comeBack(): Promise<void> {
  if (!Global.ins.loadComplete) return;
  await features.server?.updateTime();
  features.common?.calculateOfflinePower();
}
