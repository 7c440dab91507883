import * as chargerMap from './specials/charger_map';
import * as endlessEnergy from './specials/endless_energy';
import * as scissors from './specials/scissors';
import * as specialItems from './specials/special_items';
import * as timeTunnel from './specials/time_tunnel';

const ins = { ...specialItems, ...chargerMap, ...endlessEnergy, ...scissors, ...timeTunnel };

/** Effects of special items. */
export type SpecialItemManager = typeof ins;
export const SpecialItemManager = { ins };
