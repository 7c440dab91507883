import type { UIObject } from '../toolkit';

/** Class of a component, for functions that add the same behavior to several classes: `class Close extends growing(UI_Close) {}`. */
// biome-ignore lint/suspicious/noExplicitAny: only such a class may be extended before it is known.
export type ViewClass<View extends UIObject> = new (...given: any[]) => View;
