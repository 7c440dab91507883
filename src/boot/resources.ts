import { subResUrls } from '../core/config_base';
import { loader } from '../engine/loader';
import { loadTexts } from './texts';

/** File that contains all tables. */
const tables = 'res/tables.bundle.json';

/** Loads the tables, the texts, and all other files that features have registered. */
export async function loadSubResourcesRes(progress: (share: number) => void): Promise<boolean> {
  const [tablesThere, textsThere] = await Promise.all([loader.load(tables, { progress: (share) => progress(share / 2) }), loadTexts()]);
  if (!tablesThere || !textsThere) return false;
  // Leave out the paths of single tables: all existing tables are in the file above.
  const others = subResUrls.filter((path) => !path.startsWith('res/config/'));
  return others.length === 0 || loader.load(others, { progress: (share) => progress(0.5 + share / 2) });
}
