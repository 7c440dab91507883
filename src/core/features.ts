/**
 * Managers of features that code on lower floors calls. Every manager is optional here, because the lower floors, their tests and the
 * loading screen run before the features are loaded, or without them. A missing feature counts as closed, and the caller continues:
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
