import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { isLook, type Look } from '../../content/ui/kit/look';
import { flat, isChild } from '../../content/ui/kit/parts';
import type { ComponentDefinition, PackageDefinition, PictureDefinition } from '../../src/toolkit/definition';
import { Problem, removeResource, resourcesFolder, viewsFolder, writeIfChanged, writeResource } from '../content/step';
import { keyOfLook, packLooks } from './atlas';
import { checkComponent } from './check';
import { findViewClasses } from './classes';
import { pixelsOf } from './draw';
import { shipComponent } from './ship';
import { itemId, readPackages, registered, type SourcePackage } from './source';
import { type ShippedPackage, writeBinder, writeViews } from './views';

/** Stands alone: it shows before anything else is loaded. */
const firstPackage = 'Loading';
/** Always there for all others, so it holds what they share. */
const sharedPackage = 'Common';

/** Builds all packages that have no faults, then tells the faults of the others. */
export async function buildPackages(): Promise<void> {
  const problems: Problem[] = [];
  const sources = await readPackages(problems);
  const shipped = new Map<string, ShippedPackage>();
  const looks = collectLooks(sources);
  const faulty = new Set<SourcePackage>();
  for (const source of sources) shipped.set(source.register.name, shipPackage(source, sources, looks));
  for (const source of sources) {
    const found = checkPackage(source, shipped, sources);
    problems.push(...found);
    if (found.length) faulty.add(source);
  }

  const classes = findViewClasses(problems);
  await Promise.all(
    sources.map(async (source) => {
      if (faulty.has(source)) return;
      const target = shipped.get(source.register.name)!;
      await writePackage(source, target, looks);
      writeIfChanged(join(viewsFolder, `${target.folder}.ts`), writeViews(target, shipped, classes));
      writeIfChanged(join(viewsFolder, 'binders', `${target.folder}.ts`), writeBinder(target, classes));
    }),
  );
  if (problems.length === 1) throw problems[0];
  if (problems.length) throw new Problem('content/ui', '', `${problems.length} faults\n${problems.map((it) => it.message).join('\n')}`);
}

/** A package as it is shipped, with the files of its atlases. */
interface BuiltPackage {
  definition: PackageDefinition;
  atlases: Uint8Array[];
}

/** Builds a package that stands for itself, such as the sample of the tests. */
export async function buildAlone(source: SourcePackage): Promise<BuiltPackage> {
  const looks = collectLooks([source]);
  const target = shipPackage(source, [source], looks);
  const [problem] = checkPackage(source, new Map([[target.name, target]]), [source]);
  if (problem) throw problem;
  return assemble(source, target, looks);
}

/** Which package holds which drawn pictures. */
interface Looks {
  /** By folder and key. */
  held: Map<string, Map<string, Look>>;
  keys: Map<Look, string>;
  ownerOf(key: string, folder: string): string;
}

function collectLooks(sources: readonly SourcePackage[]): Looks {
  const keys = new Map<Look, string>();
  const users = new Map<string, Set<string>>();
  const used: [folder: string, key: string, look: Look][] = [];
  for (const { folder, components, pictures } of sources) {
    const inComponents = [...components.values()].flatMap(({ source }) =>
      flat(source.parts).flatMap((part) => (isChild(part) && 'address' in part && isLook(part.address) ? [part.address] : [])),
    );
    for (const look of [...inComponents, ...pictures.values()]) {
      const key = keyOfLook(look);
      keys.set(look, key);
      used.push([folder, key, look]);
      if (folder !== firstPackage) users.set(key, (users.get(key) ?? new Set()).add(folder));
    }
  }
  const hasShared = sources.some((it) => it.folder === sharedPackage);
  const ownerOf = (key: string, folder: string): string => {
    const others = users.get(key);
    const shared = hasShared && folder !== firstPackage && others && (others.size > 1 || others.has(sharedPackage));
    return shared ? sharedPackage : folder;
  };
  const held: Looks['held'] = new Map(sources.map(({ folder }) => [folder, new Map()]));
  for (const [folder, key, look] of used) held.get(ownerOf(key, folder))!.set(key, look);
  return { held, keys, ownerOf };
}

function shipPackage(source: SourcePackage, sources: readonly SourcePackage[], looks: Looks): ShippedPackage {
  const { folder, register } = source;
  const nameOf = (it: string): string => sources.find((other) => other.folder === it)!.register.name;
  const around = {
    packageName: register.name,
    addressOf: (look: Look): string => {
      const key = looks.keys.get(look)!;
      return `ui://${nameOf(looks.ownerOf(key, folder))}/${key}`;
    },
    sizeOf: (address: string): [number, number] | undefined => {
      const [packageName, name = ''] = address.slice('ui://'.length).split('/');
      const other = sources.find((it) => it.register.name === packageName);
      return other?.components.get(name)?.source.size ?? other?.pictures.get(name)?.size;
    },
  };
  const components: Record<string, ComponentDefinition> = {};
  for (const [name, { source: component }] of source.components)
    components[name] = shipComponent(itemId(register, name), component, around);
  const viewed = new Map([...registered(register)].filter(([name]) => name in components));
  return { folder, id: register.id, name: register.name, viewed, components };
}

function checkPackage(source: SourcePackage, shipped: ReadonlyMap<string, ShippedPackage>, sources: readonly SourcePackage[]): Problem[] {
  const register = registered(source.register);
  const find = (address: string): ComponentDefinition | boolean => {
    const [packageName = '', name = ''] = address.slice('ui://'.length).split('/');
    const owner = sources.find((it) => it.register.name === packageName);
    if (!owner) return false;
    return shipped.get(packageName)?.components[name] ?? (owner.pictures.has(name) || /^[a-z0-9]{10}$/.test(name));
  };
  return [...source.components].flatMap(([name, { source: component, file }]) =>
    checkComponent(file, name, shipped.get(source.register.name)!.components[name]!, {
      register: register.get(name),
      inner: component.inner,
      find,
    }),
  );
}

async function assemble(source: SourcePackage, target: ShippedPackage, looks: Looks): Promise<BuiltPackage> {
  const { path, name, id } = source.register;
  const held = looks.held.get(source.folder)!;
  const { files, frames } = await packLooks(held);
  const file = path.slice(path.lastIndexOf('/') + 1);
  const pictures: Record<string, PictureDefinition> = {};
  for (const [key, look] of held) pictures[key] = { id: key, ...frames.get(key)!, ...shownAs(look) };
  for (const [picture, look] of source.pictures) {
    const key = looks.keys.get(look)!;
    const { size, ...rest } = shownAs(look);
    if (frames.has(key)) pictures[picture] = { id: itemId(source.register, picture), ...frames.get(key)!, size, ...rest };
  }
  const atlases = files.map((_, index) => `${file}_${index}.webp`);
  return { definition: { id, name, components: target.components, pictures, atlases }, atlases: files };
}

async function writePackage(source: SourcePackage, target: ShippedPackage, looks: Looks): Promise<void> {
  const { path } = source.register;
  const { definition, atlases } = await assemble(source, target, looks);
  atlases.forEach((data, index) => {
    writeResource(`${path}_${index}.webp`, data);
  });
  for (let index = atlases.length; existsSync(join(resourcesFolder, `${path}_${index}.webp`)); index++)
    removeResource(`${path}_${index}.webp`);
  writeResource(`${path}.bin`, JSON.stringify(definition, compact));
}

/** Size and slices on the screen, with the room of shadows. */
function shownAs(look: Look): Pick<PictureDefinition, 'size' | 'slice'> {
  const { pixels, scale, edges } = pixelsOf(look);
  const size: [number, number] = [pixels[0] / scale, pixels[1] / scale];
  if (!look.slice) return { size };
  const slice = look.slice.map((edge, index) => {
    const sliced = look.slice![index % 2] || look.slice![(index % 2) + 2];
    return sliced ? edge + edges[index]! : 0;
  }) as [number, number, number, number];
  return { size, slice };
}

function compact(key: string, value: unknown): unknown {
  if (typeof value === 'number') return Math.round(value * 1000) / 1000;
  return Array.isArray(value) && !value.length && key === 'gears' ? undefined : value;
}
