import type { Component } from "../../engine/core/Component.ts";
import type { Node } from "../../engine/core/Node.ts";
import type { LayerUI } from "./LayerUI.ts";

/** The names of the layer nodes. */
export enum LayerType {
  GameHUD = "LayerGame",
  UILower = "LayerUILower",
  UIMiddle = "LayerUIMiddle",
  Navigation = "LayerNavigation",
  UI = "LayerUI",
  PopUp = "LayerPopUp",
  Dialog = "LayerDialog",
  System = "LayerSystem",
  Notify = "LayerNotify",
  Guide = "LayerGuide",
  BlockInput = "LayerBlockInput",
  Tips = "LayerTips",
}

/** What a window id stands for. The layer manager writes the name. */
export interface UIConfig {
  layer: LayerType;
  prefab: string;
  /** Empty: the default bundle. */
  bundle?: string;
  name?: string;
  /** Among dialogs, which show one at a time, it waits for its like alone. */
  isUrgent?: boolean;
  /** A tab of another window stands for it, and would stay empty without it. */
  isPage?: boolean;
  /** Shows what a tap has led to, as a reward or a fight: it comes however late, and whatever the player has opened since. */
  isOutcome?: boolean;
}

export type ViewData = Record<string, unknown>;

export interface UICallbacks {
  onAdded?(node: Node, params: ViewData): void;
  /** The removal waits until `next` is called, so that a window can leave with an animation. */
  onBeforeRemove?(node: Node, next: () => void): void;
  /** Without a node when the window never came to be. */
  onRemoved?(node: Node | null, params: ViewData): void;
}

/** Answers whether a window that has just loaded is still wanted. */
export type ValidityCheck = (window: { uiid: string; layerObj: LayerUI }) => boolean;

/** What a layer knows of one window. */
export interface ViewParams {
  uuid: string;
  uuid_view: string;
  prefabPath: string;
  params: ViewData;
  callbacks: UICallbacks;
  /** Shown or being loaded. Once a node exists, its delegate alone writes this. */
  valid: boolean;
  node: Node | null;
  loading: boolean;
  validityCheck: ValidityCheck | undefined;
}

/** Hooks that any component on a window's node may offer. */
export interface WindowHooks {
  onAdded?(params: ViewData): void;
  onBeforeRemove?(params: ViewData): void;
  onRemoved?(params: ViewData): void;
}
export const windowHooks = (component: Component): WindowHooks => component as WindowHooks;
