import type { Component } from "../../../engine/core/Component.ts";
import type { ComponentClass } from "../../../engine/core/classes.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";

export interface Decoration extends Component {
  unbind(): void;
  dispose(): void;
}

export interface DecorationKind<C> {
  readonly prefab: string;
  /** Neither is there while the battle isn't set up, or the client lacks the feature. */
  parent(): Node | undefined;
  component(): ComponentClass<C & Decoration> | undefined;
  /** What the log says when a unit is given a second one. */
  readonly doubled?: string;
  /** It comes with the unit's body, and so never hangs over nobody. If that doesn't come, nobody hears of it. */
  readonly waitsForBody?: boolean;
}

/** The decorations of one kind: at most one for each unit, each on a node from the pool. */
export class DecorationTable<C extends Decoration> {
  private readonly byUnit = new Map<BaseSolider, C>();
  /** One counts as the unit's from the request on, so that a removal cancels it. */
  private readonly coming = new Map<BaseSolider, object>();

  constructor(private readonly kind: DecorationKind<C>) {}

  get size(): number {
    return this.byUnit.size + this.coming.size;
  }

  get all(): Iterable<C> {
    return this.byUnit.values();
  }

  get(unit: BaseSolider): C | undefined {
    return this.byUnit.get(unit);
  }

  /** `attach` sets the component up and binds it, within this call or when all has come. Otherwise `onRefused` runs. */
  add(unit: BaseSolider, attach: (decoration: C) => void, onRefused?: () => void): void {
    const { prefab, doubled, waitsForBody } = this.kind;
    const parent = this.kind.parent();
    const Class = this.kind.component();
    if (!parent || !Class) return onRefused?.();
    if (this.byUnit.has(unit) || this.coming.has(unit)) {
      if (doubled) Logger.logBattleError(doubled);
      return onRefused?.();
    }
    const request = {};
    this.coming.set(unit, request);
    const stands = (): boolean => this.coming.get(unit) === request;
    const bring = (): void => {
      if (!stands()) return onRefused?.();
      VPoolManager.instance.get(prefab, parent, (node) => {
        const wanted = stands();
        if (wanted) this.coming.delete(unit);
        if (!node) return onRefused?.();
        if (!wanted || !parent.isValid || !unit.isAlive) {
          VPoolManager.instance.put(node);
          return onRefused?.();
        }
        const decoration = node.getComponent(Class) ?? node.addComponent(Class);
        this.byUnit.set(unit, decoration);
        attach(decoration);
      });
    };
    if (waitsForBody) unit.whenSeen(bring);
    else bring();
  }

  remove(unit: BaseSolider): void {
    this.coming.delete(unit);
    const decoration = this.byUnit.get(unit);
    this.byUnit.delete(unit);
    if (decoration) giveBack(decoration);
  }

  clear(): void {
    this.coming.clear();
    for (const unit of this.byUnit.keys()) this.remove(unit);
  }
}

export function giveBack(decoration: Decoration): void {
  if (!decoration.isValid) return;
  decoration.unbind();
  decoration.dispose();
  VPoolManager.instance.put(decoration.node);
}
