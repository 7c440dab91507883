type Public<Part> = { [Name in keyof Part]: Part[Name] };
type Every<Part> = (Part extends unknown ? (part: Public<Part>) => void : never) extends (part: infer All) => void ? All : never;

/** One object with the members of all parts, each of which stays at home in its part. */
export function joined<Parts extends readonly object[]>(...parts: Parts): Every<Parts[number]> {
  const face = {};
  for (const part of parts as readonly Record<string, unknown>[]) {
    const lead = (name: string): PropertyDescriptor => ({
      get: () => part[name],
      set: (value) => {
        part[name] = value;
      },
    });
    for (const name of Object.keys(part)) Object.defineProperty(face, name, { ...lead(name), configurable: true });
    for (let type = Object.getPrototypeOf(part); type !== Object.prototype; type = Object.getPrototypeOf(type)) {
      for (const [name, { value }] of Object.entries(Object.getOwnPropertyDescriptors(type))) {
        if (name === 'constructor') continue;
        if (name in face) throw new Error(`two parts have ${name}`);
        const member = typeof value === 'function' ? { value: value.bind(part), writable: true } : lead(name);
        Object.defineProperty(face, name, { ...member, configurable: true });
      }
    }
  }
  return face as Every<Parts[number]>;
}
