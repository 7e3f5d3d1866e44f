import type { Component } from "./Component.ts";

/** Anything that can be found on a node: abstract bases count too. */
export type ComponentType<T extends Component = Component> = abstract new (...args: never[]) => T;
export type ComponentClass<T extends Component = Component> = (new () => T) & {
  /** Components that must stand on the same node; they are added first when they are missing. */
  readonly requires?: readonly ComponentClass[];
};

const byName = new Map<string, ComponentClass>();

/**
 * Prefabs, window proxies and event records name components by their class names. Whoever declares a class that is named
 * so makes it known here; the name is the class's own, which the build keeps.
 */
export function registerComponents(...classes: ComponentClass[]): void {
  for (const type of classes) byName.set(type.name, type);
}

export const componentClass = (name: string): ComponentClass | undefined => byName.get(name);

/** Whether the component's class, or one that it extends, has this name. */
export function isNamed(component: Component, name: string): boolean {
  let type: unknown = component.constructor;
  while (typeof type === "function" && type.name !== "") {
    if (type.name === name) return true;
    type = Object.getPrototypeOf(type);
  }
  return false;
}
