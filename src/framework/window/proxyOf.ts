import { type ComponentClass, registerComponents } from "../../engine/core/classes.ts";
import { LayerType, type UIConfig } from "../layers/ViewParams.ts";
import { UITweenType } from "../mvc/BaseController.ts";
import type { UIController } from "../mvc/UIController.ts";
import type { BaseView } from "../mvc/viewOf.ts";
import { vemo } from "../vemo.ts";
import { fullscreenWindows } from "./fullscreenWindows.ts";
import { UIModuleManager } from "./UIModuleManager.ts";

/** How a proxy's `Close` reads its arguments. */
export type CloseForm = "plain" | "destroyRelease" | "release" | "destroy";

interface ProxyOptions<C extends UIController> {
  view: (new () => BaseView) & { readonly NAME: string };
  controller: ComponentClass<C> & Pick<typeof UIController, "View" | "close">;
  /** Path of the prefab in the default bundle. */
  prefab: string;
  layer?: LayerType;
  tween?: UITweenType;
  /** A tab of another window stands for it. Of the layers below the navigation bar that is true of all. */
  isPage?: boolean;
  /** Shows what a tap has led to, as a reward or a fight: it comes however late, and whatever the player has opened since. */
  isOutcome?: boolean;
  /**
   * "plain": `Close()` destroys the window. "destroyRelease": `Close(destroy = true, release = false)` can keep it, or
   * release its prefab too. "release": `Close(release = false)`. "destroy": `Close(destroy)`.
   */
  close?: CloseForm;
  /** What the flags of `Close` are when they are left out, where it isn't the usual. */
  closeDefaults?: { destroy?: boolean; release?: boolean };
}

/** What every window's proxy offers; all of it is static. */
export interface ProxyBase<C extends UIController> {
  new (): object;
  readonly BUNDLE_NAME: string;
  readonly LAYERTYPE: LayerType;
  readonly PATH: string;
  readonly OpenTween: UITweenType;
  OpenAsync(onOpened?: ((controller: C) => void) | null, onClosed?: (() => void) | null, layer?: LayerType): Promise<C>;
  Close(...flags: boolean[]): void;
  IsOpened(): boolean;
}
/** Some proxies open their windows in a way of their own. */
export interface Proxy<C extends UIController> extends ProxyBase<C> {
  Open(onOpened?: ((controller: C) => void) | null, onClosed?: (() => void) | null, layer?: LayerType): void;
}

/** The ids of all windows that have a proxy. */
export const windowIds = new Set<string>();

/** A window's proxy: the one place that knows its view, controller, prefab, layer and opening tween. */
export function proxyOf<C extends UIController>({
  view,
  controller,
  prefab,
  layer: usualLayer = LayerType.UI,
  tween = UITweenType.none,
  isPage = usualLayer === LayerType.UIMiddle || usualLayer === LayerType.UILower,
  isOutcome = false,
  close = "plain",
  closeDefaults,
}: ProxyOptions<C>): Proxy<C> {
  registerComponents(controller);
  controller.View = view;
  windowIds.add(view.NAME);
  if (view.NAME in fullscreenWindows) Object.assign(fullscreenWindows, { [view.NAME]: true });
  const config = (layer = usualLayer): UIConfig => ({ layer, prefab, bundle: "", isPage, isOutcome });

  class WindowProxy {
    static readonly BUNDLE_NAME = "";
    static readonly LAYERTYPE = usualLayer;
    static readonly PATH = prefab;
    static readonly OpenTween = tween;

    static Open(onOpened?: ((controller: C) => void) | null, onClosed?: (() => void) | null, layer?: LayerType): void {
      closeBy(this);
      UIModuleManager.openUi<C>(view.NAME, controller.name, config(layer), onOpened, onClosed, tween);
    }

    static OpenAsync(
      onOpened?: ((controller: C) => void) | null,
      onClosed?: (() => void) | null,
      layer?: LayerType,
    ): Promise<C> {
      closeBy(this);
      return UIModuleManager.openUiAsync<C>(view.NAME, controller.name, config(layer), onOpened, onClosed, tween);
    }

    static IsOpened(): boolean {
      return UIModuleManager.isOpen(view.NAME);
    }

    static Close(...flags: boolean[]): void {
      const { destroy, release } = readFlags(close, flags, closeDefaults);
      UIModuleManager.close(view.NAME, destroy);
      if (destroy && release) vemo.res.release(prefab);
    }
  }
  /** A proxy may have a `Close` of its own, and only its openings tell which class it is. */
  function closeBy(proxy: { Close(): void } = WindowProxy): void {
    controller.close = () => proxy.Close();
  }
  closeBy();
  return WindowProxy;
}

function readFlags(form: CloseForm, flags: boolean[], defaults: ProxyOptions<UIController>["closeDefaults"]) {
  const usual = { destroy: defaults?.destroy ?? true, release: defaults?.release ?? false };
  const [first, second] = flags;
  if (form === "destroyRelease") return { destroy: first ?? usual.destroy, release: second ?? usual.release };
  if (form === "release") return { destroy: true, release: first ?? usual.release };
  if (form === "destroy") return { destroy: first ?? usual.destroy, release: false };
  return usual;
}
