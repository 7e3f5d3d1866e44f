import type { Component } from "./Component.ts";
import { Component as Base } from "./Component.ts";
import { countChange } from "./changes.ts";
import type { Node } from "./Node.ts";
import { scheduler } from "./Scheduler.ts";

/**
 * The hooks of components and their order. A subtree that becomes active first loads all its components, parents before
 * children, then enables them: an enable hook finds everything around it loaded. Every hook may change the tree, so each
 * call first looks whether it is still wanted.
 */
export function activate(root: Node): void {
  const components: Component[] = [];
  markActive(root, components);
  for (const component of components) load(component);
  for (const component of components) enable(component);
}

export function deactivate(root: Node): void {
  const components: Component[] = [];
  markInactive(root, components);
  for (const component of components) disable(component);
}

/** For a component that was added to an active node, or switched on. */
export function wake(component: Component): void {
  if (!component.node.activeInHierarchy) return;
  load(component);
  enable(component);
}

export function disable(component: Component): void {
  const { life } = component;
  if (!life.running) return;
  life.running = false;
  if (component.node.renderers.length > 0) countChange(component.node);
  updates.remove(component);
  scheduler.pause(component);
  component.onDisable();
}

/** Ends a component, which isn't valid from here on: it is disabled first, then destroyed, and its scheduled steps go. */
export function end(component: Component): void {
  const { life } = component;
  if (life.destroyed) return;
  life.destroyed = true;
  disable(component);
  // A component that never loaded has nothing to undo.
  if (life.loaded) component.onDestroy();
  scheduler.cancelAll(component);
}

function load(component: Component): void {
  const { life } = component;
  if (life.loaded || life.destroyed || !component.node.activeInHierarchy) return;
  life.loaded = true;
  component.onLoad();
}

function enable(component: Component): void {
  const { life } = component;
  if (life.running || !component.enabledInHierarchy) return;
  life.running = true;
  if (component.node.renderers.length > 0) countChange(component.node);
  updates.add(component);
  scheduler.resume(component);
  component.onEnable();
}

function markActive(node: Node, components: Component[]): void {
  node.activeInHierarchy = true;
  components.push(...node.components);
  for (const child of node.children) if (child.active) markActive(child, components);
}

function markInactive(node: Node, components: Component[]): void {
  node.activeInHierarchy = false;
  components.push(...node.components);
  for (const child of node.children) if (child.activeInHierarchy) markInactive(child, components);
}

/** The running components in the order in which they became active. */
class UpdateList {
  private starting: Component[] = [];
  private slots: (Component | undefined)[] = [];
  private holes = 0;

  add(component: Component): void {
    if (!component.life.started) this.starting.push(component);
    if (component.update === Base.prototype.update && component.lateUpdate === Base.prototype.lateUpdate) return;
    component.life.updateSlot = this.slots.length;
    this.slots.push(component);
  }

  remove(component: Component): void {
    const slot = component.life.updateSlot;
    if (slot < 0) return;
    this.slots[slot] = undefined;
    this.holes++;
    component.life.updateSlot = -1;
  }

  /** One frame: starts, then updates, then late updates. What becomes active meanwhile waits for the next frame. */
  run(dt: number): void {
    this.startNew();
    const count = this.slots.length;
    for (let i = 0; i < count; i++) this.started(i)?.update(dt);
    for (let i = 0; i < count; i++) this.started(i)?.lateUpdate(dt);
    if (this.holes > 0) this.closeHoles();
  }

  clear(): void {
    this.starting = [];
    this.slots = [];
    this.holes = 0;
  }

  private startNew(): void {
    if (this.starting.length === 0) return;
    const starting = this.starting;
    this.starting = [];
    for (const component of starting) {
      if (!component.life.running || component.life.started) continue;
      component.life.started = true;
      component.start();
    }
  }

  private started(slot: number): Component | undefined {
    const component = this.slots[slot];
    return component?.life.started ? component : undefined;
  }

  private closeHoles(): void {
    this.slots = this.slots.filter((component) => component !== undefined);
    this.slots.forEach((component, slot) => {
      component!.life.updateSlot = slot;
    });
    this.holes = 0;
  }
}

export const updates = new UpdateList();
