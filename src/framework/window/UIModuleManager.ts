import { Animation } from "../../engine/animation/Animation.ts";
import type { Component } from "../../engine/core/Component.ts";
import type { ComponentClass } from "../../engine/core/classes.ts";
import type { Node } from "../../engine/core/Node.ts";
import { UIOpacity } from "../../engine/draw/UIOpacity.ts";
import { touches } from "../../engine/input/touches.ts";
import { Dictionary } from "../collections/Dictionary.ts";
import type { LayerUI } from "../layers/LayerUI.ts";
import { LayerType, type UIConfig } from "../layers/ViewParams.ts";
import { UITweenType } from "../mvc/BaseController.ts";
import type { UIController } from "../mvc/UIController.ts";
import { vemo } from "../vemo.ts";
import { Afterimage } from "./Afterimage.ts";
import { Curtain } from "./Curtain.ts";
import { fullscreenWindows } from "./fullscreenWindows.ts";
import { tappedFor } from "./tappedFor.ts";

/** Raised with the window's id. */
export enum UIModuleEvent {
  /** It shows. */
  OpenUI = "OpenUI",
  CloseUI = "CloseUI",
}

type Opened<C> = ((controller: C) => void) | null | undefined;
type Closed = (() => void) | null | undefined;

type Rest<C> = [onOpened?: Opened<C>, onClosed?: Closed, tween?: UITweenType];

interface Opening {
  openCallback: Opened<UIController>;
  closeCallback: Closed;
  layer: LayerType;
  /** What the window opens in turn answers the last tap for it, not the one that has begun to load it. */
  setUp: (act: () => void) => void;
}

/** On these layers a window is open at most once, and the manager follows it while it loads. */
const TRACKED = new Set([
  LayerType.GameHUD,
  LayerType.UILower,
  LayerType.UIMiddle,
  LayerType.Navigation,
  LayerType.UI,
  LayerType.Guide,
  LayerType.BlockInput,
]);

/** Opens and closes windows: loads them through their layer, gives them their controller, and announces them on the bus. */
export class UIModuleManager {
  static readonly LoadingUiDic = new Dictionary<string, Opening>();
  static readonly OpenedUIDataDic = new Dictionary<string, Opening>();
  static readonly OpenCtrlDic = new Dictionary<string, UIController>();

  /** Windows that cover the whole screen; what lies below them needn't be drawn. */
  static readonly fullscreenUi: string[] = Object.keys(fullscreenWindows);

  /** Nothing of the main screen and its fight is to be seen. */
  static get isScreenCovered(): boolean {
    return UIModuleManager.fullscreenUi.some((id) => UIModuleManager.isOpen(id) && !tappedFor.has(id));
  }

  private static shut = false;

  /** Whatever asks for a window while this runs is ignored: at a logout, nothing that is disposed opens another. */
  static withoutOpening(takeDown: () => void): void {
    const before = UIModuleManager.shut;
    UIModuleManager.shut = true;
    try {
      takeDown();
    } finally {
      UIModuleManager.shut = before;
    }
  }

  static openUi<C extends UIController>(id: string, controllerName: string, config: UIConfig, ...rest: Rest<C>): void {
    UIModuleManager.show(id, controllerName, config, rest, true);
  }

  static openUiAsync<C extends UIController>(
    id: string,
    controllerName: string,
    config: UIConfig,
    ...rest: Rest<C>
  ): Promise<C> {
    return promised(rest, (settling) => UIModuleManager.openUi(id, controllerName, config, ...settling));
  }

  /** With the controller as a class. On the untracked layers `GetCtrl` doesn't know the window then. */
  static openUi2<C extends UIController>(
    controllerClass: ComponentClass<C>,
    id: string,
    config: UIConfig,
    ...rest: Rest<C>
  ): void {
    UIModuleManager.show(id, controllerClass, config, rest, false);
  }

  static openUiAsync2<C extends UIController>(
    controllerClass: ComponentClass<C>,
    id: string,
    config: UIConfig,
    ...rest: Rest<C>
  ): Promise<C> {
    return promised(rest, (settling) => UIModuleManager.openUi2(controllerClass, id, config, ...settling));
  }

  static close(id: string, destroy = true): void {
    vemo.log.logView(`关闭界面[${id}]${destroy}`);
    // What comes by itself is no place that he leaves.
    if (UIModuleManager.GetCtrl(id)?.isValid && !vemo.gui.configs[id]?.isOutcome) UIModuleManager.goOn(id);
    UIModuleManager.OpenCtrlDic.Delete(id);
    UIModuleManager.LoadingUiDic.Delete(id);
    tappedFor.end(id);
    vemo.gui.remove(id, destroy);
  }

  static isOpen(id: string): boolean {
    return vemo.gui.has(id);
  }

  static GetCtrl<C extends UIController>(id: string): C | undefined {
    return UIModuleManager.OpenCtrlDic.Get(id) as C | undefined;
  }

  /** Closes every window, the last opened first; those that still load never appear. The windows of one layer may stay. */
  static Dispose(keptLayer?: LayerType): void {
    const { OpenCtrlDic, OpenedUIDataDic, LoadingUiDic } = UIModuleManager;
    const goes = (id: string): boolean => !keptLayer || vemo.gui.configs[id]?.layer !== keptLayer;
    for (const id of [...OpenCtrlDic.keys].reverse()) if (goes(id)) UIModuleManager.close(id, true);
    for (const dictionary of [OpenCtrlDic, OpenedUIDataDic, LoadingUiDic]) {
      for (const id of [...dictionary.keys]) if (goes(id)) dictionary.Delete(id);
    }
    tappedFor.endAll();
    Curtain.forgetRole();
    for (const layer of vemo.gui.layerUIs.values()) {
      if (layer.name === keptLayer) continue;
      layer.dropLoading();
      // A window that was put away still bears what it showed last.
      layer.dropKept();
    }
  }

  static isOnlyUi(layer: LayerType): boolean {
    return TRACKED.has(layer);
  }

  static isCantCheckLayer(layer: LayerUI): boolean {
    return !TRACKED.has(layer.name as LayerType);
  }

  /** Whether a window that has just loaded is still wanted. */
  static readonly checkVaildUi = ({ uiid, layerObj }: { uiid: string; layerObj: LayerUI }): boolean =>
    UIModuleManager.isCantCheckLayer(layerObj) || UIModuleManager.LoadingUiDic.Has(uiid);

  /** Opens or leaves that window. If a tap does so, what the player has waited for too long before it never appears. */
  private static goOn(id: string): void {
    if (!touches.isAnswering) return;
    for (const late of tappedFor.goOn()) {
      if (late !== id && vemo.gui.isLoading(late) && !isAwaited(vemo.gui.configs[late]!)) UIModuleManager.close(late);
    }
  }

  private static show<C extends UIController>(
    id: string,
    controller: string | ComponentClass<C>,
    config: UIConfig,
    [onOpened, onClosed, tween = UITweenType.none]: Rest<C>,
    /** Whether `GetCtrl` knows the window also on the untracked layers. */
    recorded: boolean,
  ): void {
    if (UIModuleManager.shut) return;
    const { LoadingUiDic, OpenedUIDataDic, OpenCtrlDic } = UIModuleManager;
    vemo.log.logView(`打开界面[${id}]`);
    // The layer of the first opening holds ever after, whatever later calls say.
    const layer = vemo.gui.configs[id]?.layer ?? config.layer;
    const opening: Opening = {
      openCallback: onOpened as Opened<UIController>,
      closeCallback: onClosed,
      layer,
      setUp: touches.carry((act) => act()),
    };
    const tracked = TRACKED.has(layer);
    const present = tracked ? OpenCtrlDic.Get(id) : undefined;
    if (present?.isValid) {
      onOpened?.(present as C);
      if (!tappedFor.has(id)) vemo.message.dispatchEvent(UIModuleEvent.OpenUI, id);
      vemo.log.logView(`界面${id}已存在，直接返回`);
      return;
    }
    if (tappedFor.isForgotten && !isAwaited(config)) {
      vemo.log.logView(`界面${id}来得太晚，已放弃`);
      onClosed?.();
      return;
    }
    UIModuleManager.goOn(id);
    if (tracked) {
      const loading = LoadingUiDic.Get(id);
      // Its layer may have been cleared meanwhile.
      if (loading && vemo.gui.isLoading(id)) {
        Object.assign(loading, opening);
        if (touches.isAnswering) tappedFor.begin(id, !Curtain.knows(id));
        vemo.log.logView(`界面${id}正在加载，只更新`);
        return;
      }
      LoadingUiDic.Set(id, opening);
      vemo.log.logView2([...LoadingUiDic.keys], `设置界面${id}加载中`);
    }

    let component: UIController | undefined;
    const onAdded = (node: Node): void => opening.setUp(() => add(node));
    const add = (node: Node): void => {
      LoadingUiDic.Delete(id);
      vemo.log.logView(`打开界面[${id}] -完成`);
      component = takeController(node, controller);
      component.Setup();
      // It may have closed its window in there.
      if (!component.isValid) return;
      if (tracked) OpenedUIDataDic.Set(id, opening);
      if (tracked || recorded) OpenCtrlDic.Set(id, component);
      const isHidden = tappedFor.has(id);
      if (!isHidden) play(component, tween);
      opening.openCallback?.(component);
      if (!component.isValid) return;
      if (!isHidden) vemo.message.dispatchEvent(UIModuleEvent.OpenUI, id);
      else {
        const onRise = (): void => {
          if (!component?.isValid || !node.isValid) return;
          play(component, tween);
          vemo.message.dispatchEvent(UIModuleEvent.OpenUI, id);
        };
        Curtain.lower(node, { id, name: id, onRise });
      }
    };
    const onRemoved = (node: Node | null): void => {
      // Touches stay away for a moment: the second of two quick taps would hit what lies behind.
      if (touches.isTelling) tappedFor.begin(id);
      tappedFor.end(id);
      if (node) Afterimage.of(node);
      node?.getComponent(Curtain)?.destroy();
      if (OpenedUIDataDic.Get(id) === opening) OpenedUIDataDic.Delete(id);
      vemo.log.logView(`关闭界面[${id}] -完成`);
      opening.closeCallback?.();
      if (node && component) {
        component.Dispose();
        component.destroy();
      }
      // Meanwhile the window may have been opened anew; that opening stays.
      if (OpenCtrlDic.Get(id) === component) OpenCtrlDic.Delete(id);
      if (LoadingUiDic.Get(id) === opening) LoadingUiDic.Delete(id);
      vemo.message.dispatchEvent(UIModuleEvent.CloseUI, id);
    };
    if (touches.isAnswering) tappedFor.begin(id, !Curtain.knows(id));
    const key = vemo.gui.open(id, null, config, { onAdded, onRemoved }, UIModuleManager.checkVaildUi);
    // It shows already, or it waits for another dialog to be closed.
    if (!component && !vemo.gui.isLoading(id)) tappedFor.end(id);
    // The prefab shows already under another id, or without this manager: nothing is loading.
    if (key === "" && LoadingUiDic.Get(id) === opening) LoadingUiDic.Delete(id);
  }
}

/** However late it comes: a tab stays empty without it, or it tells what the player has gained or lost. */
const isAwaited = ({ isPage, isOutcome }: UIConfig): boolean => Boolean(isPage || isOutcome);

/** Begins the opening animation. */
function play(controller: UIController, tween: UITweenType): void {
  const { node } = controller;
  if (tween === UITweenType.animation && node.getComponent(Animation)) {
    const opacity = node.getComponent(UIOpacity);
    if (opacity) opacity.opacity = 0;
  }
  controller.doTween(tween);
}

/** Opens with a callback that also settles the promise. */
function promised<C extends UIController>([onOpened, ...rest]: Rest<C>, open: (settling: Rest<C>) => void): Promise<C> {
  return new Promise((resolve) => {
    const opened = (controller: C): void => {
      onOpened?.(controller);
      resolve(controller);
    };
    open([opened, ...rest]);
  });
}

function takeController(node: Node, type: string | ComponentClass<UIController>): UIController {
  const present: Component | null = node.getComponent(type as string);
  return (present ?? node.addComponent(type as string)) as UIController;
}
