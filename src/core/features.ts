/**
 * How code calls features that may be absent. An absent feature means closed, and the caller goes on:
 *
 *     features.guide?.checkGuide('LvUp');
 *
 * Whoever builds a manager names it where its module enters it:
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

/** The features of the game; each room adds its own. */
// biome-ignore lint/suspicious/noEmptyInterface: filled where the features are entered
export interface Features {}

/** Managers read their tables when they are made, and so the first who asks makes them. */
export function enterFeature<Name extends keyof Features>(name: Name, manager: () => Features[Name]): void {
  const set = (value: Features[Name]): void => void Object.defineProperty(features, name, { value, writable: true });
  Object.defineProperty(features, name, { configurable: true, enumerable: true, get: manager, set });
}
