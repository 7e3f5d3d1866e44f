/*
 * Ties listeners, a name lookup and asset references to the life of one component. Events go out
 * through the shared MessageManager, while listening goes through a dispatcher of the component's
 * own, made with the first listener. Destruction ends that dispatcher, empties the lookup and
 * gives the asset references back. A subclass that overrides `onLoad` or `onDestroy` has to call
 * the base method to keep this.
 */
import type { Asset } from "../../engine/assets/Asset.ts";
import { Component } from "../../engine/core/Component.ts";
import type { Node } from "../../engine/core/Node.ts";
import { EventDispatcher } from "../events/EventDispatcher.ts";
import { type EventListener, MessageManager, type Raised } from "../events/MessageManager.ts";
import { ViewUtil } from "../nodes/ViewUtil.ts";

/** A base for components with event listeners, named nodes and assets that end with them. */
export class GameComponent extends Component {
  nodes = new Map<string, Node>();
  private _eventDispatcher: EventDispatcher | undefined;
  private _isBindMessageActive = false;
  private dynamicsAssets: Asset[] = [];

  override onLoad(): void {
    // The lookup is filled here once, so `get` finds nothing before loading, nor nodes added
    // afterwards.
    this.nodes = ViewUtil.nodeTreeInfoLite(this.node);
  }

  on<E extends string, T>(event: E, listener: EventListener<E, T>, target?: T): void {
    this._eventDispatcher ??= new EventDispatcher();
    this._eventDispatcher.on(event, (name, data) => {
      // The flag and the node's state are read at each event, so binding also affects listeners
      // added earlier.
      if (!this.isValid) this._eventDispatcher?.destroy();
      else if (!this._isBindMessageActive || this.node.active)
        listener.call(target as T, name, data, undefined as never);
    });
  }

  off(event: string): void {
    this._eventDispatcher?.off(event);
  }

  dispatchEvent<E extends string>(event: E, data: Raised<E> | null = null): void {
    MessageManager.Instance.dispatchEvent(event, data);
  }

  /** From now on its listeners rest while its node is inactive. */
  bindMessageActive(): void {
    this._isBindMessageActive = true;
  }
  unbindMessageActive(): void {
    this._isBindMessageActive = false;
  }

  get(name: string): Node | undefined {
    return this.nodes.get(name);
  }

  addAutoReleaseAsset(asset: Asset): void {
    // An asset added twice is referenced twice, and `onDestroy` releases it as often.
    if (asset.isValid) this.dynamicsAssets.push(asset.addRef());
  }
  addAutoReleaseAssets(assets: readonly Asset[]): void {
    for (const asset of assets) this.addAutoReleaseAsset(asset);
  }

  override onDestroy(): void {
    this._eventDispatcher?.destroy();
    this.nodes.clear();
    for (const asset of this.dynamicsAssets.splice(0)) asset.decRef();
  }
}
