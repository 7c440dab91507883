import { uiPackages } from '@views/panels';
import { MDebug } from '../core/debug';
import { features } from '../core/features';
import { type PackageKey, type PanelId, UIPkgNameType, UIPkgUrlType } from '../core/ids';
import { PanelInfo } from './panel_info';
import { PanelManager } from './panel_manager';
import { type Binder, PanelPackage } from './panel_package';
import { TipsManager } from './tips_manager';

/** The binders of all packages that somebody has laid out, each fetched when it is needed. */
const binders = import.meta.glob<Record<string, Binder>>('../../generated/views/binders/*.ts');

/** Tells the panel manager of every panel. Answers when the components of the common package have their classes. */
export async function registerPanels(): Promise<void> {
  MDebug.log('注册面板信息');
  const common = packageOf('Common');
  for (const [key, { panels }] of Object.entries(uiPackages) as [keyof typeof uiPackages, { panels: readonly PanelId[] }][]) {
    // The first screens stand alone; all others use what the common package has.
    const pkg = key === 'Common' ? common : packageOf(key, key === 'Loading' ? undefined : common);
    for (const id of panels) PanelManager.ins.setPanelInfoByInfo(new PanelInfo(pkg, id));
  }
  features.panels = PanelManager.ins;
  features.tips = TipsManager.ins;
  await common.bind();
}

function packageOf(key: PackageKey, base?: PanelPackage): PanelPackage {
  const name = UIPkgNameType[key];
  const fetch = binders[`../../generated/views/binders/${key}.ts`];
  const fetchBinder = fetch && (async () => (await fetch())[`${name}Binder`]!);
  return new PanelPackage(UIPkgUrlType[key], name, fetchBinder, base);
}
