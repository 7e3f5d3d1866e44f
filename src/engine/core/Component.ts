import type { ComponentClass, ComponentType } from "./classes.ts";
import { nextId } from "./ids.ts";
import type { Node } from "./Node.ts";
import { scheduler } from "./Scheduler.ts";

/**
 * What gives a node its behaviour. Hooks run in this order: `onLoad` once, the first time the node is active in the scene,
 * `onEnable`, `start` before the first `update`; `onDisable` and `onDestroy` at the end. Nothing runs on a detached node.
 */
export abstract class Component {
  /** Set by the node that makes the component, right after its construction. */
  node!: Node;
  readonly uuid = nextId();

  /** These belong to the life cycle in this folder; nobody else writes them. */
  life: { loaded: boolean; running: boolean; started: boolean; destroyed: boolean; updateSlot: number } = {
    loaded: false,
    running: false,
    started: false,
    destroyed: false,
    updateSlot: -1,
  };
  private switchedOn = true;

  onLoad(): void {}
  onEnable(): void {}
  start(): void {}
  update(_dt: number): void {}
  lateUpdate(_dt: number): void {}
  onDisable(): void {}
  onDestroy(): void {}

  /** The component stands on its node, which need not be in a scene: for what the node itself must know of it. */
  onPlaced(): void {}
  /** A prefab has filled the stored fields, without running a setter. */
  onFilled(): void {}
  /** It was taken from its node while the node lives on. */
  onDisplaced(): void {}

  get isValid(): boolean {
    return !this.life.destroyed;
  }

  get enabled(): boolean {
    return this.switchedOn;
  }
  set enabled(value: boolean) {
    if (value === this.switchedOn) return;
    this.switchedOn = value;
    this.node?.componentSwitched(this);
  }

  /** Enabled, on a node that is active in the scene. */
  get enabledInHierarchy(): boolean {
    return this.switchedOn && this.isValid && this.node.activeInHierarchy;
  }

  /** Removes the component from its node at once. */
  destroy(): void {
    this.node.removeComponent(this);
  }

  getComponent<T extends Component>(type: ComponentType<T>): T | null;
  getComponent(type: string): Component | null;
  getComponent(type: ComponentType | string): Component | null {
    return this.node.getComponent(type as ComponentType);
  }
  addComponent<T extends Component>(type: ComponentClass<T>): T {
    return this.node.addComponent(type);
  }

  /** Calls back every `interval` seconds, `repeat` times more after the first, the first time after `delay` seconds. */
  schedule(callback: (dt: number) => void, interval = 0, repeat = Number.POSITIVE_INFINITY, delay = interval): void {
    scheduler.add({ owner: this, callback, interval, repeat, delay }, !this.life.running);
  }
  /** Calls back once after so many seconds; 0 means the next frame. */
  scheduleOnce(callback: (dt: number) => void, delay = 0): void {
    scheduler.add({ owner: this, callback, interval: 0, repeat: 0, delay }, !this.life.running);
  }
  unschedule(callback: (dt: number) => void): void {
    scheduler.cancel(this, callback);
  }
  unscheduleAllCallbacks(): void {
    scheduler.cancelAll(this);
  }
}
