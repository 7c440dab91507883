import type { PackageRegister } from '../../content/ui/packages';
import { type ChildDefinition, type ComponentDefinition, type ComponentKind, memberName } from '../../src/toolkit/definition';
import type { ViewClasses } from './classes';
import type { RegisteredComponent } from './source';

/** A package with its components in their shipped form. */
export interface ShippedPackage {
  folder: string;
  id: string;
  name: string;
  /** The components that have a class, in the order of the register. */
  viewed: Map<string, RegisteredComponent>;
  components: Record<string, ComponentDefinition>;
}

const toolkitClasses: Record<ComponentKind, string> = {
  panel: 'Component',
  component: 'Component',
  button: 'Button',
  label: 'Label',
  progress: 'ProgressBar',
  slider: 'Slider',
  combo: 'ComboBox',
};

const childClasses: Record<Exclude<ChildDefinition['type'], 'component'>, string> = {
  picture: 'Picture',
  text: 'TextField',
  input: 'TextInput',
  graph: 'Graph',
  loader: 'Loader',
  list: 'List',
  group: 'Group',
};

/** Base classes of the game, for components with a hand-written class. */
const programClasses: Partial<Record<ComponentKind, [name: string, module: string]>> = {
  panel: ['MPanel', 'src/ui/panel'],
  component: ['MComponent', 'src/core/component'],
  button: ['MButton', 'src/core/component'],
  combo: ['MComboBox', 'src/ui/combo_box'],
};

const header = '// Made from content/ui by tools/ui.\n';

/** Returns the module with the view classes of a package: one for each component in the register, with its parts as members. */
export function writeViews(target: ShippedPackage, packages: ReadonlyMap<string, ShippedPackage>, classes: ViewClasses): string {
  const imports = new Imports(
    '../../',
    [...target.viewed.keys()].map((name) => `UI_${name}`),
  );
  const typeOf = (child: ChildDefinition): string => {
    if (child.type !== 'component') return imports.type(childClasses[child.type], 'src/toolkit');
    const [packageName = '', name = ''] = child.address.slice('ui://'.length).split('/');
    const owner = packages.get(packageName);
    const definition = owner?.components[name];
    if (!owner || !definition) return imports.type('Component', 'src/toolkit');
    const own = classes.get(`${owner.folder}/${name}`);
    if (own) return imports.type(own.name, own.module, owner.folder);
    if (!owner.viewed.has(name)) return imports.type(toolkitClasses[definition.kind], 'src/toolkit');
    return owner === target ? `UI_${name}` : imports.type(`UI_${name}`, `@views/${owner.folder}`, owner.folder);
  };

  const views = [...target.viewed].map(([name, { coded }]) => {
    const definition = target.components[name]!;
    const [base, module] = ((coded || classes.has(`${target.folder}/${name}`)) && programClasses[definition.kind]) || [
      toolkitClasses[definition.kind],
      'src/toolkit',
    ];
    const named = definition.children.filter((child) => child.name);
    const names = { controllers: definition.controllers ?? [], children: named, transitions: definition.transitions ?? [] };
    const members = [
      ...names.controllers.map((it) => [memberName(it.name), imports.type('Controller', 'src/toolkit')]),
      ...named.map((it) => [memberName(it.name), typeOf(it)]),
      ...names.transitions.map((it) => [memberName(it.name), imports.type('Transition', 'src/toolkit')]),
    ];
    const lists = Object.entries(names).filter(([, list]) => list.length);
    return [
      `export class UI_${name} extends ${imports.value(base, module)} {`,
      `  static readonly URL: string = '${`ui://${target.id}${definition.id}`}';`,
      lists.length &&
        `  static override readonly members = { ${lists.map(([kind, list]) => `${kind}: [${list.map((it) => `'${it.name}'`).join(', ')}]`).join(', ')} };`,
      ...members.map(([member, type]) => `  declare ${member}: ${type};`),
      '}',
    ]
      .filter(Boolean)
      .join('\n');
  });
  return `${header}${imports}\n${views.join('\n\n')}\n`;
}

/** Returns the module that lists all packages, with their path and name, their panels, and the panels that may show at the start. */
export function writePanels(registers: Readonly<Record<string, PackageRegister>>): string {
  const list = (ids: readonly string[]): string => `[${ids.map((id) => `'${id}'`).join(', ')}]`;
  const entries = Object.entries(registers).map(([key, { path, name, coded, first = '' }]) => {
    const panels = coded.panel?.trim().split(/\s+/) ?? [];
    const early = first === '*' ? panels : panels.filter((id) => first.split(/\s+/).includes(id));
    return `  ${key}: { path: '${path}', name: '${name}', panels: ${list(panels)}, first: ${list(early)} },\n`;
  });
  return `${header}export const uiPackages = {\n${entries.join('')}} as const;\n`;
}

/** Returns the module that tells the toolkit which class to build for each component of a package. */
export function writeBinder(target: ShippedPackage, classes: ViewClasses): string {
  const imports = new Imports('../../../');
  const lines = [...target.viewed.keys()].map((name) => {
    const view = imports.value(`UI_${name}`, `@views/${target.folder}`);
    const own = classes.get(`${target.folder}/${name}`);
    return `    factory.setExtension(${view}.URL, ${own ? imports.value(own.name, own.module) : view});`;
  });
  imports.value('factory', 'src/toolkit');
  return `${header}${imports}\nexport class ${target.name}Binder {\n  static bindAll(): void {\n${lines.join('\n')}\n  }\n}\n`;
}

/** Collects the imports of a module, and renames those whose name is already used. */
class Imports {
  private readonly modules = new Map<string, Map<string, { name: string; value: boolean }>>();
  private readonly taken = new Map<string, string>();

  constructor(
    private readonly root: string,
    ownNames: string[] = [],
  ) {
    for (const name of ownNames) this.taken.set(name, '');
  }

  value(name: string, module: string): string {
    return this.add(name, module, true);
  }

  type(name: string, module: string, owner = ''): string {
    return this.add(name, module, false, owner);
  }

  private add(name: string, module: string, value: boolean, owner = ''): string {
    const source = `${module}#${name}`;
    const free = !this.taken.has(name) || this.taken.get(name) === source;
    const local = free ? name : `${owner}_${name}`;
    this.taken.set(local, source);
    const names = this.modules.get(module) ?? new Map();
    this.modules.set(module, names.set(local, { name, value: value || (names.get(local)?.value ?? false) }));
    return local;
  }

  toString(): string {
    const lines = [...this.modules]
      .sort(([a], [b]) => (a < b ? -1 : 1))
      .map(([module, names]) => {
        const all = [...names].sort(([a], [b]) => (a < b ? -1 : 1));
        const allTypes = all.every(([, it]) => !it.value);
        const list = all.map(
          ([local, { name, value }]) => `${value || allTypes ? '' : 'type '}${name === local ? name : `${name} as ${local}`}`,
        );
        return `import ${allTypes ? 'type ' : ''}{ ${list.join(', ')} } from '${module.startsWith('@') ? '' : this.root}${module}';\n`;
      });
    return lines.join('');
  }
}
