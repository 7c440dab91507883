import { currentDeployment } from '../../core/deployment';
import { BILogType } from '../../core/enums';
import { enterFeature, features } from '../../core/features';
import { formatDateTime } from '../../core/format';
import { Global } from '../../core/global';
import { HttpWWW } from '../http_www';
import { recordOf } from './bi_records';

declare module '../../core/deployment' {
  interface Deployment {
    /** Scheme, host and port of the server for the game's own analytics. Without it nothing is sent. */
    analytics?: string;
  }
}

type Values = Readonly<Record<string, unknown>>;

/** Reports on players of the native builds for foreign markets. Each report is one request, which is not repeated if it fails. */
export class BIManager {
  private static made: BIManager | undefined;

  private readonly switch = Global.foreignMarket();

  static get inst(): BIManager {
    BIManager.made ??= new BIManager();
    return BIManager.made;
  }

  opActive(time: number): void {
    this.send(BILogType.ACTIVE, time);
  }
  opRegister(time: number): void {
    this.send(BILogType.REGISTER, time);
  }
  opLogin(time: number): void {
    this.send(BILogType.LOGIN, time);
  }

  // Ads and purchases
  opAdEvent(revenue: unknown, network_name: unknown, slot_id: unknown, ad_format: unknown, currency: unknown, time: number): void {
    this.send(BILogType.ADVIEW, time, { revenue, network_name, slot_id, ad_format, currency });
  }
  opAdSuc(time: number, adSuc_type: unknown): void {
    this.send(BILogType.ADSUC, time, { adSuc_type });
  }
  opInsertNum(time: number, adInsert_num: number): void {
    this.send(BILogType.AD_INSERT, time, { adInsert_num });
  }
  opPurchase(price: unknown, currency: string, purchase_id: unknown, time: number): void {
    this.send(BILogType.PURCHASE, time, { price, currency, purchase_id });
  }
  /** Reports a purchase that the store has confirmed, with the time of the device's clock. */
  opPurchaseOver(revenue: unknown, purchase_id: unknown, serial_id: unknown, currency: unknown): void {
    this.send(BILogType.PURCHASE_OVER, Date.now(), { revenue, purchase_id, serial_id, currency });
  }

  // Energy and currencies
  opEnergyGet(time: number, energyGet_type: unknown, energyGet_num: number): void {
    this.send(BILogType.ENERGY_GET, time, { energyGet_type, energyGet_num });
  }
  opGoldGet(time: number, goldGet_type: unknown, goldGet_num: number): void {
    this.send(BILogType.GOLD_GET, time, { goldGet_type, goldGet_num });
  }
  opGoldCost(time: number, goldCost_type: unknown, goldCost_num: number): void {
    this.send(BILogType.GOLD_COST, time, { goldCost_type, goldCost_num });
  }
  opGoldRemaind(time: number, goldRemaind_num: number): void {
    this.send(BILogType.GOLD_REMAIND, time, { goldRemaind_num });
  }
  opGemGet(time: number, gemGet_type: unknown, gemGet_num: number): void {
    this.send(BILogType.GEM_GET, time, { gemGet_type, gemGet_num });
  }
  opGemCost(time: number, gemCost_type: unknown, gemCost_num: number): void {
    this.send(BILogType.GEM_COST, time, { gemCost_type, gemCost_num });
  }
  opGemRemaind(time: number, gemRemaind_num: number): void {
    this.send(BILogType.GEM_REMAIND, time, { gemRemaind_num });
  }

  // Progress of the player
  opLevel(time: number, type: unknown, level: number): void {
    this.send(BILogType.LEVEL, time, { type, level });
  }
  opMainStory(time: number, type: unknown, chapter: number, task: number): void {
    this.send(BILogType.MAIN_STORY, time, { type, chapter, task });
  }
  opMainOrder(time: number, orderID: number, orderState: number): void {
    this.send(BILogType.MAIN_ORDER, time, { orderID, orderState });
  }
  opBattlePass(time: number, unlock_passlvl: number): void {
    this.send(BILogType.BATTLE_PASS, time, { unlock_passlvl });
  }
  opBattlePassLv(time: number, passtype: number, passlvl: number): void {
    this.send(BILogType.BATTLE_PASS_LV, time, { passtype, passlvl });
  }

  private send(type: BILogType, time: number, values: Values = {}): void {
    const address = currentDeployment().analytics;
    if (!this.switch || !address) return;
    const { system, channel, mac, phoneLanguage, phoneModel, ADID } = Global.systemInfo;
    const { record, createDays } = features.user ?? {};
    const data = recordOf(type, {
      log_type: type,
      uuid: record?.user_openID,
      system,
      channel,
      mac,
      phone_language: phoneLanguage,
      phone_model: phoneModel,
      adid: ADID,
      create_role_time: formatDateTime(new Date(record?.user_register_time ?? time)),
      time: formatDateTime(new Date(time)),
      day: createDays,
      ...values,
    });
    const body = { who_uuid: data.uuid, data: JSON.stringify(data) };
    void HttpWWW.Send(`${address}/api/client/data/upload`, body, 'POST', ['Content-Type', 'application/json']);
  }
}

declare module '../../core/features' {
  interface Features {
    business?: BIManager;
  }
}

enterFeature('business', () => BIManager.inst);
