import type { Component } from './component';
import type { ComponentKind } from './definition';
import type { Template } from './template';

export type ComponentClass = new () => Component;

/** Knows which class to build for which component. */
class Factory {
  /** What a component without a class of its own becomes. */
  readonly kinds = new Map<ComponentKind, ComponentClass>();
  private readonly classes = new Map<string, { type: ComponentClass; order: number }>();
  private registrations = 0;

  /** For an address in either form; the later registration holds, also before its package is loaded and after it is removed. */
  setExtension(url: string, type: ComponentClass): void {
    this.classes.set(url, { type, order: this.registrations++ });
  }

  classOf({ url, package: packageName, name, definition }: Template): ComponentClass {
    const byId = this.classes.get(url);
    const byName = this.classes.get(`ui://${packageName}/${name}`);
    const latest = byId && byName ? (byId.order > byName.order ? byId : byName) : (byId ?? byName);
    return latest?.type ?? this.kinds.get(definition.kind)!;
  }

  create(template: Template): Component {
    const component = new (this.classOf(template))();
    component.build(template);
    return component;
  }
}

export const factory = new Factory();
