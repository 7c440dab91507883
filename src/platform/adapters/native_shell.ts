import { features } from '../../core/features';
import { Global, type SystemInfo } from '../../core/global';
import { BaseSDK } from '../base_sdk';
import type { AndroidSDK } from './android_sdk';
import type { IOSSDK } from './ios_sdk';
import { NativeBridge, type NativeRuntime } from './native_bridge';

/** The native shell that the game runs in, with what only some of them have. Absent on pages and mini-game hosts. */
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

/** What all native shells have. Most methods have the same name everywhere, on iOS with a colon behind. */
export abstract class NativeShell extends BaseSDK {
  protected readonly bridge: NativeBridge;
  /** The store's words for its prices, by goods id. */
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

/** Time has passed, and energy has come back. */
async function comeBack(): Promise<void> {
  if (!Global.ins.loadComplete) return;
  await features.server?.updateTime();
  features.common?.calculateOfflinePower();
}
