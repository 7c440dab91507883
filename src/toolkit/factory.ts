import type { Component } from './component';
import type { ComponentKind } from './definition';
import type { Template } from './template';

export type ComponentClass = new () => Component;

/** Creates components with the classes that are registered for them. */
class Factory {
  /** Default classes for components without a registered class. */
  readonly kinds = new Map<ComponentKind, ComponentClass>();
  private readonly classes = new Map<string, { type: ComponentClass; order: number }>();
  private registrations = 0;

  /**
   * Registers the class for an address, which may use names or ids. The latest registration wins. It can precede the loading of the
   * package, and outlasts its removal.
   */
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
