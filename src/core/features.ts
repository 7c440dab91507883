/**
 * Managers of features, for code that can't import them because its folder comes earlier in `src/README.md`. Every manager is optional
 * here: such code, its tests and the loading screen also run before the features are loaded, or without them. A missing feature counts as
 * closed, and the caller continues:
 *
 *     features.guide?.checkGuide('LvUp');
 *
 * The module of a feature declares its manager and registers it:
 *
 *     declare module '../core/features' {
 *       interface Features {
 *         sign?: SignManager;
 *       }
 *     }
 *
 *     enterFeature('sign', () => SignManager.ins);
 */
export const features: Features = {};

/** Managers of the game's features. Each feature adds its own manager to this interface. */
// biome-ignore lint/suspicious/noEmptyInterface: filled where the features are entered
export interface Features {}

/** Registers the getter of a manager. Managers read their tables when they are created, so they must not be created before first use. */
export function enterFeature<Name extends keyof Features>(name: Name, manager: () => Features[Name]): void {
  const set = (value: Features[Name]): void => void Object.defineProperty(features, name, { value, writable: true });
  Object.defineProperty(features, name, { configurable: true, enumerable: true, get: manager, set });
}
