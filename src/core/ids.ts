import { uiPackages } from '@views/panels';

/** A table whose members hold their own names. */
function ownNames<const Names extends readonly string[]>(names: Names): { readonly [Name in Names[number]]: Name } {
  return Object.fromEntries(names.map((name) => [name, name])) as { readonly [Name in Names[number]]: Name };
}

/** The rooms that have a furniture package of their own name in their own folder. */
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
/** The member name of a UI package in `UIPkgNameType` and `UIPkgUrlType`. */
export type PackageKey = keyof typeof uiPackages | `${FurnishedRoom}Fur` | 'gardenDFur' | 'sewingroomFur';

const screens = Object.entries(uiPackages);

/** From where each UI package is loaded. */
export const UIPkgUrlType = {
  ...Object.fromEntries(screens.map(([key, { path }]) => [key, path])),
  ...Object.fromEntries(furnishedRooms.map((room) => [`${room}Fur`, `map/map1/${room}/${room}Fur`])),
  gardenDFur: 'map/map1/gardenC/gardenDFur',
  sewingroomFur: 'map/map1/bathroom/sewingroomFur',
} as Readonly<Record<PackageKey, string>>;

/** What each UI package is called: mostly its member name. */
export const UIPkgNameType = {
  ...Object.fromEntries(Object.keys(UIPkgUrlType).map((key) => [key, key])),
  ...Object.fromEntries(screens.map(([key, { name }]) => [key, name])),
} as Readonly<Record<PackageKey, string>>;

export type PanelId = (typeof uiPackages)[keyof typeof uiPackages]['panels'][number];

/** Every panel's id is the name of its class and of its component. */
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

/** Where analytics events go. */
export const OpType = {
  UMA_QQ: 'uma_qq',
  UMA_WX: 'uma_wx',
  UMA_TT: 'uma_tt',
  UMA_AND: 'uma_and',
  UMA_IOS: 'uma_ios',
} as const;
