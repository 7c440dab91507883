import { uiPackages } from '@views/panels';

/** Creates an object whose values equal their keys. */
function ownNames<const Names extends readonly string[]>(names: Names): { readonly [Name in Names[number]]: Name } {
  return Object.fromEntries(names.map((name) => [name, name])) as { readonly [Name in Names[number]]: Name };
}

/** Rooms whose furniture package is named after the room and lies in the room's folder. */
const furnishedRooms = [
  'bedroom',
  'common',
  'dininghall',
  'doorhall',
  'kitchen',
  'mainRoad',
  'gardenB',
  'Study',
  'mainhall',
  'lounge',
  'collection',
  'lobby',
  'balcony',
  'magic',
  'gardenC',
  'gardenE',
  'master',
  'bathroom',
  'swimpool',
] as const;

type FurnishedRoom = (typeof furnishedRooms)[number];
/** Key of a UI package in `UIPkgNameType` and `UIPkgUrlType`. */
export type PackageKey = keyof typeof uiPackages | `${FurnishedRoom}Fur` | 'gardenDFur' | 'sewingroomFur';

const screens = Object.entries(uiPackages);

/** Paths from which the UI packages are loaded. */
export const UIPkgUrlType = {
  ...Object.fromEntries(screens.map(([key, { path }]) => [key, path])),
  ...Object.fromEntries(furnishedRooms.map((room) => [`${room}Fur`, `map/map1/${room}/${room}Fur`])),
  gardenDFur: 'map/map1/gardenC/gardenDFur',
  sewingroomFur: 'map/map1/bathroom/sewingroomFur',
} as Readonly<Record<PackageKey, string>>;

/** Names of the UI packages. Most equal their key. */
export const UIPkgNameType = {
  ...Object.fromEntries(Object.keys(UIPkgUrlType).map((key) => [key, key])),
  ...Object.fromEntries(screens.map(([key, { name }]) => [key, name])),
} as Readonly<Record<PackageKey, string>>;

export type PanelId = (typeof uiPackages)[keyof typeof uiPackages]['panels'][number];

/** Ids of the panels. The id of a panel is also the name of its class and of its UI component. */
export const PanelIdType = ownNames(screens.flatMap(([, { panels }]): readonly PanelId[] => panels));

export const PanelLayerType = ownNames([
  'stage',
  'bottom',
  'menu',
  'mid',
  'top',
  'top1',
  'top2',
  'tipView',
  'weakGuide',
  'guide',
  'gm',
  'loadView',
  'alert',
  'idview',
  'tipBroadcast',
  'clickMC',
  'banner',
  'share',
]);
export type PanelLayer = keyof typeof PanelLayerType;

/** Analytics services that can receive events. */
export const OpType = {
  UMA_QQ: 'uma_qq',
  UMA_WX: 'uma_wx',
  UMA_TT: 'uma_tt',
  UMA_AND: 'uma_and',
  UMA_IOS: 'uma_ios',
} as const;
