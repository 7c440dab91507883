import { beside } from '../engine/file_kinds';
import { loader } from '../engine/loader';
import type { Component } from './component';
import type { PackageDefinition, PictureDefinition } from './definition';
import { factory } from './factory';
import { Rectangle, Texture } from './nodes';
import { logOnce } from './settings';
import { createTemplate, type Template } from './template';

/** A picture ready to draw, with its size on screen. */
export interface Picture {
  texture: Texture;
  width: number;
  height: number;
  slice?: PictureDefinition['slice'];
}

/** A loaded UI package with its definition, which all objects created from it share. */
export class UIPackage {
  private readonly templates = new Map<string, Template>();
  private readonly pictures = new Map<string, Picture>();
  /** Item id to name. */
  readonly names = new Map<string, string>();

  constructor(
    readonly definition: PackageDefinition,
    readonly atlases: (Texture | undefined)[],
    /** Empty for packages that are created by code. */
    readonly path: string,
  ) {
    for (const name in definition.components) this.names.set(definition.components[name]!.id, name);
    for (const name in definition.pictures) this.names.set(definition.pictures[name]!.id, name);
  }

  get id(): string {
    return this.definition.id;
  }

  get name(): string {
    return this.definition.name;
  }

  getTemplate(name: string): Template | undefined {
    let template = this.templates.get(name);
    const definition = this.definition.components[name];
    if (!template && definition) {
      template = createTemplate(this.id, this.name, name, definition);
      this.templates.set(name, template);
    }
    return template;
  }

  /** Returns a transparent picture while its atlas is loading. */
  getPicture(name: string): Picture | undefined {
    let picture = this.pictures.get(name);
    const definition = this.definition.pictures[name];
    if (!picture && definition) {
      const atlas = this.atlases[definition.atlas];
      const { source } = atlas ?? Texture.EMPTY;
      const [width, height] = definition.size;
      const orig = new Rectangle(0, 0, width, height);
      const texture = new Texture({ source, frame: frameOf(definition, source), orig, dynamic: !atlas });
      picture = { texture, width, height, ...(definition.slice && { slice: definition.slice }) };
      this.pictures.set(name, picture);
    }
    return picture;
  }

  get isWhole(): boolean {
    return this.atlases.length >= this.definition.atlases.length;
  }

  /** Adds atlases that were left out at first or had failed to load, and updates the pictures in them. */
  complete(atlases: readonly (Texture | undefined)[]): void {
    for (const [name, { texture }] of this.pictures) {
      const definition = this.definition.pictures[name]!;
      const source = atlases[definition.atlas]?.source;
      if (this.atlases[definition.atlas] || !source) continue;
      texture.frame.copyFrom(frameOf(definition, source));
      texture.source = source;
      texture.update();
    }
    Object.assign(this.atlases, atlases);
  }
}

function frameOf({ frame }: PictureDefinition, source: Texture['source']): Rectangle {
  const [x, y, width, height] = frame.map((it) => it / source.resolution);
  return new Rectangle(x, y, width, height);
}

class Packages {
  private readonly byName = new Map<string, UIPackage>();
  private readonly byId = new Map<string, UIPackage>();
  private readonly loading = new Map<string, Promise<boolean>>();

  /** Loads a package with all its pictures, such as 'ui/Common'. Returns whether that succeeded. */
  async load(path: string): Promise<boolean> {
    if (!(await this.loadFirst(path))) return false;
    const loaded = this.at(path);
    if (!loaded || loaded.isWhole) return true;
    const atlases = atlasesOf(path, loaded.definition);
    const good = await loader.load(atlases.slice(loaded.atlases.length));
    if (good) loaded.complete(texturesOf(atlases));
    return good;
  }

  /** Loads a package with only those atlases that are needed at the start. */
  loadFirst(path: string): Promise<boolean> {
    let load = this.loading.get(path);
    if (!load) {
      load = this.fetch(path).finally(() => this.loading.delete(path));
      this.loading.set(path, load);
    }
    return load;
  }

  add(definition: PackageDefinition, atlases: (Texture | undefined)[] = [], path = ''): UIPackage {
    const added = new UIPackage(definition, atlases, path);
    this.byName.set(added.name, added);
    this.byId.set(added.id, added);
    return added;
  }

  /** Finds a package by its name or its id. */
  get(name: string): UIPackage | undefined {
    return this.byName.get(name) ?? this.byId.get(name);
  }

  /** Removes a package. Objects created from it keep working, and classes stay registered for its addresses. */
  remove(name: string): void {
    const removed = this.get(name);
    if (!removed) return;
    this.byName.delete(removed.name);
    this.byId.delete(removed.id);
    if (removed.path) loader.unload([fileOf(removed.path), ...atlasesOf(removed.path, removed.definition)]);
  }

  /** Frees the graphics memory of pictures that won't be seen for a while. The renderer uploads them again when they show. */
  freeGraphicsMemory(name: string): void {
    for (const atlas of this.get(name)?.atlases ?? []) atlas?.source.unload();
  }

  /** Returns undefined if the package or the component is missing. */
  create<T extends Component = Component>(packageName: string, name: string): T | undefined {
    const template = this.get(packageName)?.getTemplate(name);
    if (!template) {
      logOnce(`there is no component ${name} in the package ${packageName}`);
      return undefined;
    }
    return factory.create(template) as T;
  }

  /** Creates a component from `ui://Package/Name` or `ui://` + package id + item id. */
  createFromUrl<T extends Component = Component>(url: string): T | undefined {
    const template = this.getTemplate(url);
    if (!template) {
      logOnce(`there is no component ${url}`);
      return undefined;
    }
    return factory.create(template) as T;
  }

  getTemplate(url: string): Template | undefined {
    const [found, name] = this.resolve(url);
    return found?.getTemplate(name);
  }

  getPicture(url: string): Picture | undefined {
    const [found, name] = this.resolve(url);
    return found?.getPicture(name);
  }

  /** Returns the address of an item, built from ids; empty if there is no such item. */
  urlOf(packageName: string, name: string): string {
    const found = this.get(packageName);
    const item = found?.definition.components[name] ?? found?.definition.pictures[name];
    return found && item ? `ui://${found.id}${item.id}` : '';
  }

  private resolve(url: string): [UIPackage | undefined, name: string] {
    const address = url.slice('ui://'.length);
    const slash = address.indexOf('/');
    if (slash >= 0) return [this.get(address.slice(0, slash)), address.slice(slash + 1)];
    const found = this.byId.get(address.slice(0, 8));
    return [found, found?.names.get(address.slice(8)) ?? ''];
  }

  private at(path: string): UIPackage | undefined {
    return [...this.byName.values()].find((it) => it.path === path);
  }

  private async fetch(path: string): Promise<boolean> {
    if (this.at(path)) return true;
    if (!(await loader.load(fileOf(path)))) return false;
    const definition = loader.get<PackageDefinition>(fileOf(path));
    if (!definition) return false;
    const atlases = atlasesOf(path, definition).slice(0, definition.firstAtlases);
    const good = await loader.load(atlases);
    const added = this.add(definition, texturesOf(atlases), path);
    // A screen also works without its pictures. They are added when the network is back.
    if (!good) void loader.load(atlases, { patient: true }).then(() => added.complete(texturesOf(atlases)));
    return true;
  }
}

function fileOf(path: string): string {
  return `${path}.bin`;
}

function texturesOf(atlases: readonly string[]): (Texture | undefined)[] {
  return atlases.map((it) => loader.get<Texture>(it));
}

function atlasesOf(path: string, definition: PackageDefinition): string[] {
  return definition.atlases.map((it) => beside(path, it));
}

export const packages = new Packages();
