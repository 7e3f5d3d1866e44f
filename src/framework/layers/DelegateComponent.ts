import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { type ViewParams, type WindowHooks, windowHooks } from "./ViewParams.ts";

/** Sits on every window's node, tells its components and its opener what happens to it, and performs the removal. */
export class DelegateComponent extends Component {
  viewParams: ViewParams | null = null;
  /** Tells the layer that the node is destroyed, by whomever. */
  onGone: (() => void) | undefined;

  add(): void {
    const record = this.viewParams!;
    this.tell("onAdded", record);
    record.callbacks.onAdded?.(this.node, record.params);
  }

  remove(destroy: boolean): void {
    const record = this.viewParams;
    if (!record?.valid) return;
    this.tell("onBeforeRemove", record);
    const finish = (): void => this.removed(record, destroy);
    if (record.callbacks.onBeforeRemove) record.callbacks.onBeforeRemove(this.node, finish);
    else finish();
  }

  removed(record: ViewParams, destroy: boolean): void {
    // The opener may call the continuation twice, or after the window went with its layer.
    if (!record.valid) return;
    record.valid = false;
    record.callbacks.onRemoved?.(this.node, record.params);
    if (destroy) this.node.destroy();
    else this.node.removeFromParent();
  }

  override onDestroy(): void {
    const record = this.viewParams;
    this.viewParams = null;
    if (!record) return;
    // Somebody may have destroyed the node itself: the window must open again all the same.
    record.valid = false;
    this.onGone?.();
    this.tell("onRemoved", record);
  }

  private tell(hook: keyof WindowHooks, record: ViewParams): void {
    for (const component of [...this.node.components]) {
      if (component !== this) windowHooks(component)[hook]?.(record.params);
    }
  }
}

registerComponents(DelegateComponent);
