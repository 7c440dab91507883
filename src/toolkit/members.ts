import type { Component } from './component';
import { memberName } from './definition';
import { logOnce } from './settings';

/** Names of the parts that a view class has as members. The name of a member is `m_` + the name of the part. */
export interface MemberNames {
  controllers?: readonly string[];
  children?: readonly string[];
  transitions?: readonly string[];
}

/** Sets the members of a component to the parts that its view class names. */
export function bindMembers(component: Component): void {
  const target = component as unknown as Record<string, unknown>;
  for (const [kind, name, member] of membersOf(component.constructor)) {
    if (kind === 'controllers') target[member] = component.getController(name);
    else if (kind === 'children') target[member] = component.getChild(name);
    const isThere = kind === 'transitions' ? component.hasTransition(name) : target[member];
    if (!isThere) logOnce(`there is no ${name} among the ${kind} of ${component.packageName}/${component.resourceName}`);
  }
}

type Member = readonly [kind: keyof MemberNames, name: string, member: string];
// biome-ignore lint/complexity/noBannedTypes: the class of an object is known as a function only
type Class = Function & { members?: MemberNames };
const memberLists = new WeakMap<Class, readonly Member[]>();

/** Returns the members of a class and of its base classes: controllers, then children, then transitions. */
function membersOf(type: Class): readonly Member[] {
  let members = memberLists.get(type);
  if (members) return members;
  const levels: MemberNames[] = [];
  for (let level = type; level !== Function.prototype; level = Object.getPrototypeOf(level)) {
    if (Object.hasOwn(level, 'members')) levels.unshift(level.members ?? {});
  }
  members = (['controllers', 'children', 'transitions'] as const).flatMap((kind) =>
    levels.flatMap((it) => it[kind] ?? []).map((name) => [kind, name, memberName(name)] as const),
  );
  for (const [kind, name, member] of members) if (kind === 'transitions') defineTransition(type, name, member);
  memberLists.set(type, members);
  return members;
}

/** Defines a getter on the class, because a transition is only created when it is needed. */
function defineTransition(type: Class, name: string, member: string): void {
  Object.defineProperty(type.prototype, member, {
    configurable: true,
    get(this: Component) {
      return this.getTransition(name);
    },
  });
}
