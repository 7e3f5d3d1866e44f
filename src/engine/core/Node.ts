import { output } from "../base/console.ts";
import { Emitter } from "../base/Emitter.ts";
import type { Renderer } from "../draw/Renderer.ts";
import type { Component } from "./Component.ts";
import { Changes, countChange, countFade } from "./changes.ts";
import { type ComponentClass, type ComponentType, componentClass, isNamed } from "./classes.ts";
import { nextId } from "./ids.ts";
import { activate, deactivate, disable, end, wake } from "./lifecycle.ts";
import { type RoutedEvent, route } from "./route.ts";
import { Spatial } from "./Spatial.ts";
import type { UITransform } from "./UITransform.ts";

/** The render layer of the interface, the only one that the screen shows; all others need a camera. */
export const LAYER_UI_2D = 1 << 25;

/** What a node tells its listeners besides touches. */
export const NodeEvent = {
  childrenChanged: "children-changed",
  activeChanged: "active-changed",
  sizeChanged: "size-changed",
} as const;

const NO_RENDERERS: readonly Renderer[] = [];

/**
 * A place in the tree, with children drawn in their order, the last on top, and components that act on it.
 * A component that draws enters itself into `renderers`, so that the drawing walk needn't look at the others.
 * All fields exist from the start, if only as undefined: objects of one shape are read faster.
 */
export class Node extends Spatial {
  readonly uuid = nextId();
  name: string;
  /** Active itself and all its ancestors up to a running scene. Written by the life cycle alone. */
  activeInHierarchy = false;
  /** What was left of the opacity below all ancestors, 0 to 1, when the node last drew something. */
  drawnOpacity = 1;
  /** Box of the node; present on everything that has a size. */
  transform: UITransform | undefined = undefined;
  /**
   * On a container of alike items: they are drawn together, first all their backgrounds, then all their icons and so on,
   * as far as this lets them show. Whoever sets it or changes its mind calls `countChange`.
   */
  drawsTogether: ((item: Node) => boolean) | undefined = undefined;
  /** Belongs to the prefabs, which copy a node from it. */
  origin: object | undefined = undefined;
  readonly components: Component[] = [];
  renderers: readonly Renderer[] = NO_RENDERERS;
  /** Present where the drawing of a part of the tree is planned on its own. */
  changes: Changes | undefined = undefined;
  private ownLayer: number | undefined = undefined;
  private list: Node[] = [];
  private opacity = 1;
  private switchedOn = true;
  private alive = true;
  private emitter: Emitter | undefined = undefined;

  constructor(name = "Node") {
    super();
    this.name = name;
  }

  get parent(): Node | undefined {
    return this.space as Node | undefined;
  }
  set parent(value: Node | null | undefined) {
    if (value) value.addChild(this);
    else this.removeFromParent();
  }

  /** The list itself may be replaced for the time of one drawing, without hooks or events. */
  get children(): Node[] {
    return this.list;
  }
  set children(value: Node[]) {
    this.list = value;
    countChange(this);
  }

  /** The bit of its render layer. Until it is given one, a node lies on the layer of its parent. */
  get layer(): number {
    return this.ownLayer ?? this.parent?.layer ?? LAYER_UI_2D;
  }
  set layer(value: number) {
    this.ownLayer = value;
    this.changes ??= new Changes();
    countChange(this.parent);
  }

  /** Own opacity, 0 to 1; fades the children too. */
  get localOpacity(): number {
    return this.opacity;
  }
  set localOpacity(value: number) {
    if (value === this.opacity) return;
    countFade(this, this.opacity, value);
    this.opacity = value;
  }

  /** False from the moment in which its destruction begins. */
  get isValid(): boolean {
    return this.alive;
  }

  get active(): boolean {
    return this.switchedOn;
  }
  set active(value: boolean) {
    if (value === this.switchedOn) return;
    this.switchedOn = value;
    countChange(this.parent ?? this);
    if (value && this.parent?.activeInHierarchy) activate(this);
    else if (!value && this.activeInHierarchy) deactivate(this);
    this.emit(NodeEvent.activeChanged);
    this.parent?.emit(NodeEvent.childrenChanged);
  }

  // Children

  protected override enterSpace(parent: Node | undefined): void {
    countChange(this.parent);
    super.enterSpace(parent);
    countChange(parent);
  }

  /** Appends the child, taking it from its old parent; the position stays as it is. */
  addChild(child: Node): void {
    this.insertChild(child, this.children.length);
  }

  insertChild(child: Node, index: number): void {
    if (!this.alive || !child.alive) {
      output.error(`addChild: ${this.alive ? child.name : this.name} is destroyed`);
      return;
    }
    for (let at: Node | undefined = this; at; at = at.parent) {
      if (at === child) throw new Error(`addChild: ${child.name} contains ${this.name}`);
    }
    const from = child.parent;
    if (from) {
      from.children.splice(from.children.indexOf(child), 1);
      if (from !== this && child.activeInHierarchy && !this.activeInHierarchy) deactivate(child);
    }
    this.children.splice(index, 0, child);
    child.enterSpace(this);
    if (from !== this) from?.emit(NodeEvent.childrenChanged);
    this.emit(NodeEvent.childrenChanged);
    if (this.activeInHierarchy && child.switchedOn && !child.activeInHierarchy) activate(child);
  }

  /** Detaches the node and keeps it alive for reuse. */
  removeFromParent(): void {
    const parent = this.parent;
    if (!parent) return;
    parent.children.splice(parent.children.indexOf(this), 1);
    this.enterSpace(undefined);
    if (this.activeInHierarchy) deactivate(this);
    parent.emit(NodeEvent.childrenChanged);
  }

  get siblingIndex(): number {
    return this.parent ? this.parent.children.indexOf(this) : 0;
  }
  /** Moves the node among its siblings; a negative index counts from the end. */
  set siblingIndex(index: number) {
    const siblings = this.parent?.children;
    if (!siblings) return;
    siblings.splice(siblings.indexOf(this), 1);
    siblings.splice(index < 0 ? siblings.length + 1 + index : index, 0, this);
    countChange(this.parent);
    this.parent!.emit(NodeEvent.childrenChanged);
  }

  getChildByName(name: string): Node | null {
    return this.children.find((child) => child.name === name) ?? null;
  }

  /** Follows names joined with "/" from a child of this node on; among children of one name the first counts. */
  getChildByPath(path: string): Node | null {
    let node: Node | null = this;
    for (const name of path.split("/")) node = node?.getChildByName(name) ?? null;
    return node;
  }

  isChildOf(ancestor: Node): boolean {
    for (let at = this.parent; at; at = at.parent) if (at === ancestor) return true;
    return false;
  }

  /** This node and all below it, parents before children; answering false leaves out what is below a node. */
  walk(visit: (node: Node) => boolean | void): void {
    if (visit(this) === false) return;
    for (const child of [...this.children]) child.walk(visit);
  }

  // Components

  addComponent<T extends Component>(type: ComponentClass<T>): T;
  addComponent(type: string): Component;
  addComponent(type: ComponentClass | string): Component {
    const component = this.placeComponent(type);
    wake(component);
    return component;
  }

  /** Adds a component without waking it: whoever fills its stored fields first calls this and wakes the node later. */
  placeComponent<T extends Component>(type: ComponentClass<T> | string): T {
    const found = typeof type === "string" ? componentClass(type) : type;
    if (!found) throw new Error(`No component is called "${type}"`);
    for (const required of found.requires ?? []) if (!this.getComponent(required)) this.addComponent(required);
    const component = new found() as T;
    component.node = this;
    this.components.push(component);
    component.onPlaced();
    return component;
  }

  getComponent<T extends Component>(type: ComponentType<T>): T | null;
  getComponent(type: string): Component | null;
  getComponent(type: ComponentType | string): Component | null;
  getComponent(type: ComponentType | string): Component | null {
    for (const component of this.components) if (matches(component, type)) return component;
    return null;
  }

  getComponents<T extends Component>(type: ComponentType<T>): T[] {
    return this.components.filter((component): component is T => matches(component, type));
  }

  /** The first in this subtree, parents before children, the node itself included. */
  getComponentInChildren<T extends Component>(type: ComponentType<T>): T | null {
    const own = this.getComponent(type);
    if (own) return own;
    for (const child of this.children) {
      const found = child.getComponentInChildren(type);
      if (found) return found;
    }
    return null;
  }

  getComponentsInChildren<T extends Component>(type: ComponentType<T>, found: T[] = []): T[] {
    for (const component of this.components) if (matches(component, type)) found.push(component as T);
    for (const child of this.children) child.getComponentsInChildren(type, found);
    return found;
  }

  /** Destroys the component; from here on no look-up finds it. */
  removeComponent(component: Component): void {
    const index = this.components.indexOf(component);
    if (index < 0) return;
    this.components.splice(index, 1);
    end(component);
    component.onDisplaced();
  }

  componentSwitched(component: Component): void {
    if (component.enabled) wake(component);
    else disable(component);
  }

  // Events

  /** Touch events and the `NodeEvent`s. */
  on(event: string, callback: (...values: never[]) => void, target?: unknown): void {
    this.emitter ??= new Emitter();
    this.emitter.on(event, callback, target);
  }
  once(event: string, callback: (...values: never[]) => void, target?: unknown): void {
    this.emitter ??= new Emitter();
    this.emitter.once(event, callback, target);
  }
  off(event: string, callback?: (...values: never[]) => void, target?: unknown): void {
    this.emitter?.off(event, callback, target);
  }
  targetOff(target: unknown): void {
    this.emitter?.offTarget(target);
  }
  hasListener(event: string): boolean {
    return this.emitter?.has(event) ?? false;
  }
  /** For tests that look for leaks. */
  get listenerCount(): number {
    return this.emitter?.size ?? 0;
  }
  emit(event: string, ...values: unknown[]): void {
    this.emitter?.emit(event, ...values);
  }
  /** Aims an event at this node: its ancestors hear it too, see `RoutedEvent`. */
  dispatchEvent(event: RoutedEvent): void {
    route(this, event);
  }

  /**
   * Destroys the node with all below it. The destroy hooks still find the other components and the nodes around them;
   * afterwards nothing answers as valid.
   */
  destroy(): void {
    if (!this.alive) return;
    const nodes: Node[] = [];
    this.walk((node) => {
      node.alive = false;
      nodes.push(node);
    });
    if (this.activeInHierarchy) deactivate(this);
    for (const node of nodes) for (const component of [...node.components]) end(component);
    const parent = this.parent;
    if (parent) {
      parent.children.splice(parent.children.indexOf(this), 1);
      this.enterSpace(undefined);
      parent.emit(NodeEvent.childrenChanged);
    }
    for (const node of nodes) {
      node.components.length = 0;
      node.renderers = NO_RENDERERS;
      node.emitter = undefined;
    }
  }
}

const matches = (component: Component, type: ComponentType | string): boolean =>
  typeof type === "string" ? isNamed(component, type) : component instanceof type;
