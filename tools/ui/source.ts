import { createHash } from 'node:crypto';
import { existsSync, readdirSync } from 'node:fs';
import { join, relative } from 'node:path';
import { pathToFileURL } from 'node:url';
import { isLook, type Look } from '../../content/ui/kit/look';
import type { ComponentSource } from '../../content/ui/kit/parts';
import { type PackageRegister, packages } from '../../content/ui/packages';
import type { ComponentKind } from '../../src/toolkit/definition';
import { Problem, problemOf, projectFolder } from '../content/step';

export interface SourceComponent {
  source: ComponentSource;
  /** Path from the project's folder. */
  file: string;
}

/** The source of a package: what its modules export. */
export interface SourcePackage {
  /** Name of the package's folder, of its views and of its entry in the register. */
  folder: string;
  register: PackageRegister;
  components: Map<string, SourceComponent>;
  /** Pictures that code or other packages ask for by name. */
  pictures: Map<string, Look>;
}

export interface RegisteredComponent {
  kind: ComponentKind;
  coded: boolean;
}

export const sourceFolder = join(projectFolder, 'content/ui');

/** Reads all packages that have a folder. Packages that can't be loaded are reported in `problems` and left out. */
export async function readPackages(problems: Problem[]): Promise<SourcePackage[]> {
  const folders = readdirSync(sourceFolder, { withFileTypes: true }).filter((entry) => entry.isDirectory() && entry.name !== 'kit');
  const found = await Promise.all(
    folders.map(async ({ name }) => {
      const register = packages[name];
      if (!register)
        problems.push(
          new Problem(
            'content/ui/packages.ts',
            name,
            `content/ui/${name} exists, but this package has no entry here. Add one, or remove the folder.`,
          ),
        );
      return register && readPackage(name, register, problems);
    }),
  );
  return found.filter((it) => it !== undefined);
}

async function readPackage(folder: string, register: PackageRegister, problems: Problem[]): Promise<SourcePackage | undefined> {
  const result: SourcePackage = { folder, register, components: new Map(), pictures: new Map() };
  for (const file of modulesIn(join(sourceFolder, folder))) {
    const path = relative(projectFolder, file).replaceAll('\\', '/');
    try {
      addModule(result, path, await import(pathToFileURL(file).href), problems);
    } catch (error) {
      problems.push(problemOf(error, path));
      return undefined;
    }
  }
  return result;
}

export function addModule(target: SourcePackage, file: string, module: Record<string, unknown>, problems: Problem[]): void {
  for (const [name, value] of Object.entries(module)) {
    if (isComponent(value)) {
      const known = target.components.get(name);
      if (known && known.source !== value) problems.push(new Problem(file, name, `a component of this name is already in ${known.file}`));
      else target.components.set(name, { source: value, file });
    } else if (isLook(value)) target.pictures.set(name, value);
  }
}

function modulesIn(folder: string): string[] {
  if (!existsSync(folder)) return [];
  return readdirSync(folder, { withFileTypes: true })
    .sort((a, b) => a.name.localeCompare(b.name))
    .flatMap((entry) => {
      const path = join(folder, entry.name);
      if (entry.isDirectory()) return modulesIn(path);
      return /(?<!\.test|\.d)\.ts$/.test(entry.name) ? [path] : [];
    });
}

function isComponent(value: unknown): value is ComponentSource {
  return typeof value === 'object' && value !== null && 'kind' in value && 'parts' in value && 'size' in value;
}

/** Returns the components of a package that have a class, in the order of the register. */
export function registered(register: PackageRegister): Map<string, RegisteredComponent> {
  const entries = (names: Partial<Record<string, string>>, coded: boolean): [string, RegisteredComponent][] =>
    Object.entries(names).flatMap(([kind, list = '']) =>
      list
        .trim()
        .split(/\s+/)
        .map((name): [string, RegisteredComponent] => [name, { kind: kind as ComponentKind, coded }]),
    );
  return new Map([...entries(register.coded, true), ...entries(register.plain, false)]);
}

/** Returns the second part of an address: the id in the register, or else a hash of the name, so that it never changes. */
export function itemId(register: PackageRegister, name: string): string {
  return register.ids?.[name] ?? shortHash(name);
}

/** Returns a hash of 8 lower-case letters and digits. */
function shortHash(text: string): string {
  const number = BigInt(`0x${createHash('sha1').update(text).digest('hex').slice(0, 16)}`);
  return number.toString(36).padStart(8, '0').slice(-8);
}
