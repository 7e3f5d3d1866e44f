/*
 * Hides a node by setting its opacity to 0 while at least one watched window counts as open, and
 * back to 255 once none does. The open and close events feed a set of ids, and the node's type
 * fixes at load which ids matter. For the main screen, a timed check against `UIModuleManager`
 * also drops ids whose close event never came. Each change is noted in a story that outlives the
 * node.
 */
import { output } from "../../engine/base/console.ts";
import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { UIOpacity } from "../../engine/draw/UIOpacity.ts";
import { vemo } from "../vemo.ts";
import { UIModuleEvent, UIModuleManager } from "./UIModuleManager.ts";

export enum HideUiRenderType {
  NONE = 0,
  MAINVIEW = 1,
  CUSTOM = 2,
}

const POWER_SAVING = "PowerSavingView";
const CHECK_SECONDS = 5;

/** Doesn't draw its node while a window covers it; the node keeps its place and goes on living. */
export class HideUiRender extends Component {
  static readonly requires = [UIOpacity];
  /** What has happened to each node, by its name. */
  private static readonly story = new Map<string, string[]>();

  type = HideUiRenderType.CUSTOM;
  /** The windows that hide a node of the type `CUSTOM`. */
  hideWhenUiOpened: string[] = [];
  private watched: readonly string[] = [];
  /**
   * Ids rather than a count: a window that is announced twice is held once, and a single close
   * releases it.
   */
  private readonly _uis = new Set<string>();
  private sinceCheck = 0;

  static printLog(): void {
    const nodes = [...HideUiRender.story].map(([name, messages]) => [`[${name}]`, ...messages].join("\n"));
    output.log(["打印HideUiRender日志", ...nodes].join("\n"));
  }

  override onLoad(): void {
    vemo.message.on(UIModuleEvent.OpenUI, this.onOpened, this);
    vemo.message.on(UIModuleEvent.CloseUI, this.onClosed, this);
    this._uis.clear();
    // `fullscreenUi` already lists "PowerSavingView", so it isn't added here as it is for the
    // other types.
    if (this.type === HideUiRenderType.MAINVIEW) this.watched = UIModuleManager.fullscreenUi;
    else if (this.type === HideUiRenderType.CUSTOM) this.watched = [...this.hideWhenUiOpened, POWER_SAVING];
    else this.watched = [POWER_SAVING];
  }

  override onDestroy(): void {
    vemo.message.off(UIModuleEvent.OpenUI, this.onOpened, this);
    vemo.message.off(UIModuleEvent.CloseUI, this.onClosed, this);
  }

  /** The main screen must come back even when a window vanished without a word. */
  override update(dt: number): void {
    if (this.type !== HideUiRenderType.MAINVIEW) return;
    this.sinceCheck += dt;
    if (this.sinceCheck <= CHECK_SECONDS) return;
    this.sinceCheck = 0;
    // A Set may lose the current entry while it is iterated. With two stale ids, the first removal
    // leaves the opacity at 0 and the second brings back 255.
    for (const id of this._uis) if (!UIModuleManager.isOpen(id)) this.remove(id, "【强制】删除");
  }

  private onOpened(_event: string, id: string): void {
    if (!this.watched.includes(id) || this._uis.has(id)) return;
    this._uis.add(id);
    this.show();
    this.tell(`加入${id}`);
  }

  private onClosed(_event: string, id: string): void {
    if (!this.watched.includes(id)) return;
    // A close event that comes after the timed check has dropped its id ends in the log and
    // changes nothing.
    if (this._uis.has(id)) this.remove(id, "删除");
    else vemo.log.logBattleError(`【可忽略】不存在${id}`);
  }

  private remove(id: string, how: string): void {
    this._uis.delete(id);
    this.show();
    this.tell(how + id);
  }

  private show(): void {
    this.getComponent(UIOpacity)!.opacity = this._uis.size === 0 ? 255 : 0;
  }

  private tell(message: string): void {
    const { name } = this.node;
    // Nodes of the same name share one list.
    const messages = HideUiRender.story.get(name);
    if (messages) messages.push(message);
    else HideUiRender.story.set(name, [message]);
  }
}

registerComponents(HideUiRender);
