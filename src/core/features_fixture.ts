import { type Features, features } from './features';

type Some<Whole> = Whole extends Promise<infer Value> ? Promise<Some<Value>> : Whole extends object ? Partial<Whole> : Whole;
type Method<Values extends unknown[], Answer> = { stand(...values: Values): Some<Answer> }['stand'];
type Member<Whole> = Whole extends (...values: infer Values) => infer Answer ? Method<Values, Answer> : Some<Whole>;
/** Some members are enough, and of what they hold or answer a part. */
type StandIn<Feature> = { [Name in keyof Feature]?: Member<Feature[Name]> };

/** For tests: features of which only a part is there; `undefined` takes one away. */
export function pretend(parts: { [Name in keyof Features]?: StandIn<NonNullable<Features[Name]>> | undefined }): void {
  Object.assign(features, parts);
}
