import { LackingError } from "../../engine/assets/AssetSource.ts";
import { ASK_AGAIN_AFTER } from "../../engine/assets/Pauses.ts";
import { hasHoles, instantiate, Prefab } from "../../engine/assets/Prefab.ts";
import { clock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { touches } from "../../engine/input/touches.ts";
import { Widget } from "../../engine/widgets/Widget.ts";
import { vemo } from "../vemo.ts";
import { tappedFor } from "../window/tappedFor.ts";
import { DelegateComponent } from "./DelegateComponent.ts";
import {
  LayerType,
  type UICallbacks,
  type UIConfig,
  type ValidityCheck,
  type ViewData,
  type ViewParams,
} from "./ViewParams.ts";

/** What opens here by itself when the player enters may not hold up the game that he waits for. */
const OVER_THE_GAME: readonly string[] = [LayerType.UI, LayerType.PopUp];

/** Stretches the node over its parent, whatever size that takes. */
export function fill(node: Node): Node {
  node.addComponent(UITransform);
  Object.assign(node.addComponent(Widget), { top: 0, bottom: 0, left: 0, right: 0, alignMode: "always" });
  return node;
}

/**
 * One layer of windows. A window is loading, shown, or kept: removed without being destroyed, so that its next opening
 * needs no load. The four layer kinds that extend this one change who may be shown beside whom.
 */
export class LayerUI extends Node {
  protected readonly ui_nodes = new Map<string, ViewParams>();
  /** Kept windows by prefab path. */
  protected readonly ui_cache = new Map<string, ViewParams>();

  constructor(name: string) {
    super(name);
    fill(this);
  }

  getUuid(prefabPath: string): string {
    return `${this.name}_${prefabPath}`.replaceAll("/", "_");
  }

  /** Answers the window's key, or "" when it is shown or loading already; then nobody is called back. */
  add(config: UIConfig, params?: ViewData | null, callbacks?: UICallbacks, check?: ValidityCheck): string {
    this.active = true;
    const uuid = this.getUuid(config.prefab);
    const known = this.ui_nodes.get(uuid);
    if (known?.valid) return "";
    const record = known ?? this.createRecord(uuid, config);
    this.open(record, config, params, callbacks, check);
    return uuid;
  }

  /** With a window's id, another one that shows the same prefab stays. */
  remove(prefabPath: string, destroy: boolean, id?: string): void {
    if (destroy) this.removeCache(prefabPath);
    const isMeant = ({ uuid_view, valid, ...record }: ViewParams): boolean =>
      valid && record.prefabPath === prefabPath && (id === undefined || uuid_view === id);
    // By their records: a window may close itself in its set-up, before it is a child.
    for (const record of [...this.ui_nodes.values()]) if (isMeant(record)) this.removeByUuid(record.uuid, destroy);
  }

  removeByUuid(uuid: string, destroy: boolean): void {
    const record = this.ui_nodes.get(uuid);
    if (!record) return;
    if (record.loading) {
      record.valid = false;
      tappedFor.end(record.uuid_view);
      return;
    }
    const goes = destroy || (record.node !== null && hasHoles(record.node));
    if (goes) this.forget(record);
    else this.keep(record);
    const delegate = record.node?.getComponent(DelegateComponent);
    if (delegate) delegate.remove(goes);
    else output.error("删除节点，不存在节点:", record);
  }

  removeCache(prefabPath: string): void {
    const record = this.ui_cache.get(prefabPath);
    if (!record) return;
    this.forget(record);
    this.ui_cache.delete(prefabPath);
    record.node?.destroy();
  }

  getByUuid(uuid: string): Node | null {
    return this.shown().find(({ record }) => record.uuid === uuid)?.record.node ?? null;
  }

  get(prefabPath: string): Node[] {
    return this.find((path) => path === prefabPath);
  }

  has(uuidOrPath: string): boolean {
    return this.shown().some(({ record }) => record.uuid === uuidOrPath || record.prefabPath === uuidOrPath);
  }

  isLoading(prefabPath: string): boolean {
    for (const { prefabPath: path, loading, valid } of this.ui_nodes.values()) {
      if (path === prefabPath && loading && valid) return true;
    }
    return false;
  }

  find(pattern: RegExp | ((prefabPath: string) => boolean)): Node[] {
    const matches = typeof pattern === "function" ? pattern : (path: string): boolean => path.search(pattern) >= 0;
    return this.shown()
      .filter(({ record }) => matches(record.prefabPath))
      .map(({ delegate }) => delegate.node);
  }

  size(): number {
    return this.children.length;
  }

  /** Removes every window, also those that are still loading. */
  clear(destroy: boolean): void {
    for (const record of [...this.ui_nodes.values()]) {
      if (record.loading || record.valid) this.removeByUuid(record.uuid, destroy);
    }
    if (destroy) this.dropKept();
  }

  dropKept(): void {
    for (const prefabPath of [...this.ui_cache.keys()]) this.removeCache(prefabPath);
  }

  /** What is still loading never appears. */
  dropLoading(): void {
    for (const record of this.ui_nodes.values()) if (record.loading) record.valid = false;
    this.settle();
  }

  /** Windows that were expected won't come: what the layer did for their sake ends. */
  protected settle(): void {}

  protected createRecord(uuid: string, config: UIConfig): ViewParams {
    const record: ViewParams = {
      uuid,
      uuid_view: config.name ?? "",
      prefabPath: config.prefab,
      params: {},
      callbacks: {},
      valid: true,
      node: null,
      loading: false,
      validityCheck: undefined,
    };
    this.ui_nodes.set(uuid, record);
    return record;
  }

  /** Shows the record's window. One that was closed while it loads is wanted again and needs no second load. */
  protected open(
    record: ViewParams,
    config: UIConfig,
    params: ViewData | null | undefined,
    callbacks: UICallbacks | undefined,
    check?: ValidityCheck,
  ): void {
    Object.assign(record, { params: params ?? {}, callbacks: callbacks ?? {}, valid: true, validityCheck: check });
    if (!record.loading) this.load(record, config);
  }

  /** The window is removed without being destroyed. */
  protected keep(record: ViewParams): void {
    this.ui_cache.set(record.prefabPath, record);
  }

  /** The window was refused, or its prefab failed: it never came to be, and its opener hears so. */
  protected drop(record: ViewParams): void {
    record.valid = false;
    this.forget(record);
    this.settle();
    vemo.log.logView(`提醒:界面[${record.prefabPath}]已被强制释放`);
    record.callbacks.onRemoved?.(null, record.params);
  }

  protected createNode(record: ViewParams): void {
    const node = record.node!;
    record.valid = true;
    this.ui_cache.delete(record.prefabPath);
    const delegate = node.getComponent(DelegateComponent)!;
    try {
      delegate.add();
    } catch (error) {
      // A window whose set-up fails must not stand in the way of its next opening, nor of the dialogs behind it.
      this.forget(record);
      delegate.removed(record, true);
      this.settle();
      throw error;
    }
    // The window's set-up may already have closed it again.
    if (record.valid && node.isValid) this.addChild(node);
  }

  private load(record: ViewParams, config: UIConfig): void {
    if (record.node?.isValid) {
      this.createNode(record);
      return;
    }
    record.loading = true;
    const fetch = (): void => this.fetch(record, config);
    if (OVER_THE_GAME.includes(this.name)) director.onceBuilt(fetch);
    else fetch();
  }

  /** What the line has lost of a tab's page is asked for again until the player goes on. */
  private fetch(record: ViewParams, config: UIConfig): void {
    const isWanted = (): boolean =>
      record.valid && (record.validityCheck?.({ uiid: record.uuid_view, layerObj: this }) ?? true);
    const onLoaded = touches.carry((error: Error | undefined, prefab?: Prefab) => {
      if (error && !(error instanceof LackingError) && config.isPage && isWanted()) {
        tappedFor.end(record.uuid_view);
        clock.after(ASK_AGAIN_AFTER, () => (isWanted() ? this.fetch(record, config) : this.drop(record)));
        return;
      }
      record.loading = false;
      if (!prefab || !isWanted()) {
        this.drop(record);
        return;
      }
      try {
        record.node = instantiate(prefab);
      } catch (error) {
        this.drop(record);
        throw error;
      }
      this.bind(record.node, record);
      this.createNode(record);
    });
    const bundle = config.bundle || vemo.res.defaultBundleName;
    const load = (): void => vemo.res.load(bundle, record.prefabPath, Prefab, onLoaded);
    const isAtHand = vemo.res.get(record.prefabPath, Prefab, bundle) !== undefined;
    const others = touches.isAnswering && !isAtHand ? vemo.res.fetchWindows?.() : undefined;
    if (others) void others.then(load);
    else load();
  }

  /** A window that ends by itself, as a tip does, leaves no record behind either. */
  protected bind(node: Node, record: ViewParams): void {
    const delegate = node.addComponent(DelegateComponent);
    delegate.viewParams = record;
    delegate.onGone = () => this.forget(record);
  }

  protected forget(record: ViewParams): void {
    if (this.ui_nodes.get(record.uuid) === record) this.ui_nodes.delete(record.uuid);
  }

  /** The windows on the layer that aren't removed, in draw order. */
  private shown(): { delegate: DelegateComponent; record: ViewParams }[] {
    return this.children.flatMap((child) => {
      const delegate = child.getComponent(DelegateComponent);
      const record = delegate?.viewParams;
      return delegate && record?.valid ? [{ delegate, record }] : [];
    });
  }
}
