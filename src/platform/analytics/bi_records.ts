import { BILogType } from '../../core/enums';

/** How a value is written: unchanged, as a text, as a whole number or as a decimal number. */
type Form = 'as it is' | 'text' | 'whole' | 'decimal';
type Fields = Readonly<Record<string, Form>>;

const head: Fields = { log_type: 'text', uuid: 'text', system: 'text', channel: 'text' };
const dates: Fields = { create_role_time: 'text', time: 'text' };
const device: Fields = { ...head, mac: 'text', phone_language: 'text', phone_model: 'text', adid: 'text', ...dates };
const played: Fields = { ...device, day: 'whole' };

/** Fields of each record, in the order in which they are sent. Other fields are never sent. */
const layouts: Readonly<Record<BILogType, Fields>> = {
  [BILogType.ACTIVE]: device,
  [BILogType.REGISTER]: device,
  [BILogType.LOGIN]: device,
  [BILogType.ADSUC]: { ...played, adSuc_type: 'text' },
  [BILogType.ENERGY_GET]: { ...played, energyGet_type: 'text', energyGet_num: 'whole' },
  [BILogType.AD_INSERT]: { ...played, adInsert_num: 'whole' },
  [BILogType.LEVEL]: { ...played, type: 'text', level: 'whole' },
  [BILogType.MAIN_STORY]: { ...played, type: 'text', chapter: 'whole', task: 'whole' },
  [BILogType.MAIN_ORDER]: { ...played, orderID: 'whole', orderState: 'whole' },
  [BILogType.BATTLE_PASS]: { ...played, unlock_passlvl: 'whole' },
  [BILogType.BATTLE_PASS_LV]: { ...played, passtype: 'whole', passlvl: 'whole' },
  [BILogType.GOLD_GET]: { ...played, goldGet_type: 'text', goldGet_num: 'whole' },
  [BILogType.GOLD_COST]: { ...played, goldCost_type: 'text', goldCost_num: 'whole' },
  [BILogType.GOLD_REMAIND]: { ...played, goldRemaind_num: 'whole' },
  [BILogType.GEM_GET]: { ...played, gemGet_type: 'text', gemGet_num: 'whole' },
  [BILogType.GEM_COST]: { ...played, gemCost_type: 'text', gemCost_num: 'whole' },
  [BILogType.GEM_REMAIND]: { ...played, gemRemaind_num: 'whole' },
  [BILogType.ADVIEW]: {
    ...head,
    revenue: 'decimal',
    network_name: 'as it is',
    ad_format: 'as it is',
    currency: 'as it is',
    adid: 'text',
    slot_id: 'as it is',
    ...dates,
  },
  [BILogType.PURCHASE]: {
    ...head,
    price: 'as it is',
    purchase_id: 'text',
    adid: 'text',
    currency: 'as it is',
    ...dates,
    day: 'whole',
  },
  [BILogType.PURCHASE_OVER]: {
    ...head,
    revenue: 'as it is',
    purchase_id: 'text',
    adid: 'text',
    currency: 'as it is',
    ...dates,
    day: 'whole',
    serial_id: 'as it is',
  },
};

/** Converts values to their forms. Values that aren't numbers become NaN, which JSON writes as null. */
const written: Readonly<Record<Form, (value: unknown) => unknown>> = {
  'as it is': (value) => value,
  text: (value) => String(value ?? ''),
  whole: (value) => Number.parseInt(String(value), 10),
  decimal: (value) => Number.parseFloat(String(value)),
};

export function recordOf(type: BILogType, values: Readonly<Record<string, unknown>>): Record<string, unknown> {
  return Object.fromEntries(Object.entries(layouts[type]).map(([field, form]) => [field, written[form](values[field])]));
}
