import type { Component } from "../../engine/core/Component.ts";
import type { ComponentClass } from "../../engine/core/classes.ts";
import { Node } from "../../engine/core/Node.ts";
import { Button } from "../../engine/widgets/Button.ts";
import type { VirtualList } from "../../engine/widgets/VirtualList.ts";
import type { EventListener } from "../events/MessageManager.ts";
import { vemo } from "../vemo.ts";
import { VButton } from "../widgets/VButton.ts";
import { VToggle } from "../widgets/VToggle.ts";
import type { BaseController } from "./BaseController.ts";
import { CacheChildUI } from "./CacheChildUI.ts";
import { redMarks } from "./redMarks.ts";
import type { BaseView } from "./viewOf.ts";

type ViewType = new () => BaseView;

/**
 * The controller of a window or a cell with its view. Its helpers register something and take it back when the controller
 * is disposed, so that a feature only says what it wants.
 */
export class UIController<V extends BaseView = BaseView> extends CacheChildUI {
  /** The name of the class, by which windows find their controllers and settings are kept. */
  static get NAME(): string {
    return this.name;
  }

  /** The view that is bound when the controller is set up. Cells name theirs; a window's comes from its proxy. */
  static View: ViewType | undefined;
  /** What closes the window; its proxy sets it. */
  static close: (() => void) | undefined;

  view!: V;
  private undo: (() => void)[] = [];
  private readonly filled = new Set<VirtualList>();

  Set(view: V): void {
    this.view = view;
  }

  override Setup(): void {
    const { View } = this.constructor as typeof UIController;
    if (!this.view && View) {
      const view = new View();
      view.InitElement(this.node);
      this.Set(view as V);
    }
    super.Setup();
  }

  override OnDispose(): void {
    super.OnDispose();
    for (const undo of this.undo.splice(0).reverse()) undo();
  }

  /** Closes the window, as its proxy does: `this.tap("closeBtn", "Close")`. */
  Close(): void {
    (this.constructor as typeof UIController).close?.();
  }

  /** Calls the method when the field is tapped: a button of either kind, or any other node at the end of a touch. */
  tap(field: keyof V, handler: keyof this & string, customData = ""): void {
    const bound: unknown = this.view[field];
    const part = bound instanceof Node ? (bound.getComponent(VButton) ?? bound.getComponent(Button) ?? bound) : bound;
    const method = this[handler] as unknown as (...values: unknown[]) => void;
    if (part instanceof Button) {
      const record = { target: this.node, component: this.constructor.name, handler, customData };
      part.clickEvents.push(record);
      this.onDispose(() => {
        const index = part.clickEvents.indexOf(record);
        if (index >= 0) part.clickEvents.splice(index, 1);
      });
    } else if (part instanceof VButton || part instanceof VToggle) {
      part.reg((event: unknown) => method.call(this, event, customData));
      this.onDispose(() => part.unRegAll());
    } else if (part instanceof Node) {
      const touched = (event: unknown): void => method.call(this, event, customData);
      part.on("touch-end", touched);
      this.onDispose(() => part.off("touch-end", touched));
    }
  }

  /** Hears an event of the bus. */
  hear<E extends string>(event: E, listener: EventListener<E, this>): void {
    vemo.message.on(event, listener, this);
    this.onDispose(() => vemo.message.off(event, listener, this));
  }

  /** Shows the field while the red dot of that key is lit. */
  redMark(field: keyof V, key: string): void {
    const part: unknown = this.view[field];
    const node = part instanceof Node ? part : (part as Component | null)?.node;
    if (node && redMarks.bind) this.onDispose(redMarks.bind(node, key));
  }

  /**
   * Shows the items in a list. A cell gets its controller once and is filled again for every item that it comes to show;
   * the controllers are disposed with the list, or with this one.
   */
  fillList<C extends BaseController, T>(
    field: keyof V,
    items: readonly T[],
    cellClass: ComponentClass<C>,
    fill: (cell: C, item: T, index: number) => void,
  ): void {
    const list = this.view[field] as unknown as VirtualList;
    if (!this.filled.has(list)) {
      this.filled.add(list);
      this.onDispose(() => list.isValid && list.disposeItems());
    }
    list.onItemRender = (index, node) => fill(cellOn(node, cellClass), items[index]!, index);
    list.onItemDisposed = (node) => node.getComponent(cellClass)?.Dispose();
    list.numItems = items.length;
  }

  /** The controller of a prefab that stands within this one; it is disposed with this one. */
  nested<C extends BaseController>(field: keyof V, cellClass: ComponentClass<C>): C {
    const node = this.view[field] as Node;
    const present = node.getComponent(cellClass);
    if (present) return present;
    const cell = cellOn(node, cellClass);
    this.onDispose(() => {
      cell.Dispose();
      cell.destroy();
    });
    return cell;
  }

  /** For an answer that may come when the window has gone: then nothing happens. */
  ifOpen<A extends unknown[]>(callback: (...values: A) => void): (...values: A) => void {
    return (...values) => {
      if (this.isValid) callback(...values);
    };
  }

  /** Runs when the controller is disposed, the last registered first. */
  onDispose(undo: () => void): void {
    this.undo.push(undo);
  }
}

/** The controller of a cell, set up when the cell is first used. */
function cellOn<C extends BaseController>(node: Node, cellClass: ComponentClass<C>): C {
  const present = node.getComponent(cellClass);
  if (present) return present;
  const cell = node.addComponent(cellClass);
  cell.Setup();
  return cell;
}
