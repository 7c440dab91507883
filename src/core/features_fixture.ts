import { type Features, features } from './features';

type Some<Whole> = Whole extends Promise<infer Value> ? Promise<Some<Value>> : Whole extends object ? Partial<Whole> : Whole;
type Method<Values extends unknown[], Answer> = { stand(...values: Values): Some<Answer> }['stand'];
type Member<Whole> = Whole extends (...values: infer Values) => infer Answer ? Method<Values, Answer> : Some<Whole>;
/** Partial stand-in for a feature: members may be missing, and values and results may be incomplete. */
type StandIn<Feature> = { [Name in keyof Feature]?: Member<Feature[Name]> };

/** Replaces features with partial stand-ins in tests. `undefined` removes a feature. */
export function pretend(parts: { [Name in keyof Features]?: StandIn<NonNullable<Features[Name]>> | undefined }): void {
  Object.assign(features, parts);
}
