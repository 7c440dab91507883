import { uiPackages } from '@views/panels';
import { MDebug } from '../core/debug';
import { features } from '../core/features';
import { type PackageKey, type PanelId, UIPkgNameType, UIPkgUrlType } from '../core/ids';
import { PanelInfo } from './panel_info';
import { PanelManager } from './panel_manager';
import { type Binder, PanelPackage } from './panel_package';
import { TipsManager } from './tips_manager';

declare module '../core/features' {
  interface Features {
    panels?: PanelManager;
    tips?: TipsManager;
  }
}

type Panels = Record<'panels' | 'first', readonly PanelId[]>;

/** Binders of all packages that have a layout. Each is loaded when it is needed. */
const binders = import.meta.glob<Record<string, Binder>>('../../generated/views/binders/*.ts');

/** Registers every panel with the panel manager. Resolves when the classes of the common package are bound. */
export async function registerPanels(): Promise<void> {
  MDebug.log('注册面板信息');
  const firstOfCommon = packageOf('Common', undefined, true);
  const common = packageOf('Common', firstOfCommon);
  for (const [key, { panels, first }] of Object.entries(uiPackages) as [keyof typeof uiPackages, Panels][]) {
    // The loading screens need no other package. All other packages use components of the common package.
    const isAlone = key === 'Loading';
    const soon = key === 'Common' ? firstOfCommon : packageOf(key, isAlone ? undefined : firstOfCommon, true);
    const later = key === 'Common' ? common : packageOf(key, isAlone ? soon : common);
    for (const id of panels) PanelManager.ins.setPanelInfoByInfo(new PanelInfo(first.includes(id) ? soon : later, id));
  }
  features.panels = PanelManager.ins;
  features.tips = TipsManager.ins;
  await firstOfCommon.bind();
}

function packageOf(key: PackageKey, base?: PanelPackage, isFirst = false): PanelPackage {
  const name = UIPkgNameType[key];
  const fetch = binders[`../../generated/views/binders/${key}.ts`];
  const fetchBinder = fetch && (async () => (await fetch())[`${name}Binder`]!);
  return new PanelPackage(UIPkgUrlType[key], name, fetchBinder, base, isFirst);
}
