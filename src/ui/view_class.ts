import type { UIObject } from '../toolkit';

/** The class of a component, for functions that give several of them the same ability: `class Close extends growing(UI_Close) {}`. */
// biome-ignore lint/suspicious/noExplicitAny: only such a class may be extended before it is known.
export type ViewClass<View extends UIObject> = new (...given: any[]) => View;
