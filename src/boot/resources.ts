import { subResUrls } from '../core/config_base';
import { loader } from '../engine/loader';
import { loadTexts } from './texts';

/** Every table in one file. */
const tables = 'res/tables.bundle.json';

/** Loads the tables, the texts, and what features have queued beside them. */
export async function loadSubResourcesRes(progress: (share: number) => void): Promise<boolean> {
  const [tablesThere, textsThere] = await Promise.all([loader.load(tables, { progress: (share) => progress(share / 2) }), loadTexts()]);
  if (!tablesThere || !textsThere) return false;
  // A table that is not in that file does not exist.
  const others = subResUrls.filter((path) => !path.startsWith('res/config/'));
  return others.length === 0 || loader.load(others, { progress: (share) => progress(0.5 + share / 2) });
}
