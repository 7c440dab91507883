import { type Features, features } from '../features';

type Partly = { [Name in keyof Features]?: Partial<Features[Name]> | undefined };

/** For tests: features of which only a part is there; `undefined` takes one away. */
export function pretend(parts: Partly): void {
  Object.assign(features, parts);
}
