type Shown<Part> = { [Name in keyof Part]: Part[Name] };
type Every<Part> = (Part extends unknown ? (part: Shown<Part>) => void : never) extends (part: infer All) => void ? All : never;
type Twice<Parts, Seen = never> = Parts extends readonly [infer First, ...infer Others]
  ? (keyof First & Seen) | Twice<Others, Seen | keyof First>
  : never;
/** Rejects parts at compile time if a public member of one has the same name as any member of another, even a private one. */
type Apart<Parts extends readonly object[]> = {
  readonly [Name in keyof Every<Parts[number]>]?: Name extends Twice<Parts> ? never : unknown;
};

/**
 * Combines the members of several parts in one object. A part can be a module of functions, a record or a class instance. Reads, writes and
 * calls are passed on to the part.
 */
export function joined<Parts extends readonly object[]>(...parts: Parts & readonly Apart<Parts>[]): Every<Parts[number]> {
  const face = {};
  for (const part of parts as readonly Record<string, unknown>[]) {
    for (let home = part; home && home !== Object.prototype; home = Object.getPrototypeOf(home)) {
      for (const [name, { value }] of Object.entries(Object.getOwnPropertyDescriptors(home))) {
        if (name in face) continue;
        const lead = { get: () => part[name], set: (to: unknown) => Reflect.set(part, name, to) };
        const member = home !== part && typeof value === 'function' ? { value: value.bind(part), writable: true } : lead;
        Object.defineProperty(face, name, { ...member, configurable: true });
      }
    }
  }
  return face as Every<Parts[number]>;
}

/** Returns a getter that builds a manager at the first call and then runs `begin`, which may already use the getter. */
export function madeOnce<Manager>(build: () => Manager, begin: (made: Manager) => void): () => Manager {
  let made: Manager | undefined;
  return () => {
    if (made === undefined) {
      made = build();
      begin(made);
    }
    return made;
  };
}
