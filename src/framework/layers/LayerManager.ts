/*
 * Builds the stack of window layers under one root node and routes calls made by window id to the
 * right layer. An id leads to its configuration, the configuration to a layer name, and that name
 * to the layer, which loads, shows, keeps and removes the window by its prefab path. The manager
 * itself holds only the configurations and the layers; whether a window is open is read from the
 * layers each time.
 */
import { output } from "../../engine/base/console.ts";
import { Node } from "../../engine/core/Node.ts";
import { vemo } from "../vemo.ts";
import { DelegateComponent } from "./DelegateComponent.ts";
import { GUI } from "./GUI.ts";
import { LayerDialog } from "./LayerDialog.ts";
import { LayerNotify } from "./LayerNotify.ts";
import { LayerPopUp } from "./LayerPopUp.ts";
import { LayerTips } from "./LayerTips.ts";
import { fill, LayerUI } from "./LayerUI.ts";
import { UIMap, type UIMapData } from "./UIMap.ts";
import { LayerType, type UICallbacks, type UIConfig, type ValidityCheck, type ViewData } from "./ViewParams.ts";

/** Some modules tell these layers by their class. */
export class LayerUILower extends LayerUI {}
export class LayerUIMiddle extends LayerUI {}
export class LayerNavigation extends LayerUI {}

/** The twelve layers of the interface, and which window id opens on which of them. */
export class LayerManager {
  configs: Record<string, UIConfig> = {};
  /** In draw order, the lowest first. */
  readonly gameHud = new LayerUI(LayerType.GameHUD);
  readonly uiLower = new LayerUILower(LayerType.UILower);
  readonly uiMiddle = new LayerUIMiddle(LayerType.UIMiddle);
  readonly navigation = new LayerNavigation(LayerType.Navigation);
  readonly ui = new LayerUI(LayerType.UI);
  readonly guide = new LayerUI(LayerType.Guide);
  readonly popup = new LayerPopUp(LayerType.PopUp);
  readonly dialog = new LayerDialog(LayerType.Dialog);
  readonly tips = new LayerTips(LayerType.Tips);
  readonly blockInput = new LayerUI(LayerType.BlockInput);
  /**
   * A dialog layer with lines of its own, so a dialog here doesn't wait for one on the layer
   * below.
   */
  readonly system = new LayerDialog(LayerType.System);
  readonly notify = new LayerNotify(LayerType.Notify);
  readonly layerUIs = new Map<string, LayerUI>();
  uiMap: UIMap | undefined;

  constructor(readonly root: Node) {
    const { gameHud, uiLower, uiMiddle, navigation, ui, guide, popup, dialog, tips, blockInput, system, notify } = this;
    const drawOrder = [
      gameHud,
      uiLower,
      uiMiddle,
      navigation,
      ui,
      guide,
      popup,
      dialog,
      tips,
      blockInput,
      system,
      notify,
    ];
    // The order of adding is the draw order. The key is the node's name, which is the LayerType
    // value that configurations carry.
    for (const layer of drawOrder) {
      this.layerUIs.set(layer.name, layer);
      root.addChild(layer);
    }
  }

  /** Later configurations are added to the given object itself. */
  init(configs: Record<string, UIConfig>): void {
    // Replaces the whole table: what setConfig or open stored before is gone unless the given
    // object holds it too.
    this.configs = configs;
  }

  setConfig(id: string, config: UIConfig): void {
    this.configs[id] = config;
  }

  get portrait(): boolean {
    // Without a GUI on the root the answer is portrait.
    return this.root.getComponent(GUI)?.portrait ?? true;
  }

  /**
   * The first configuration of an id holds ever after, its layer included. Answers the window's key on its layer, or "" when
   * nothing is opened.
   */
  open(
    id: string,
    params?: ViewData | null,
    config?: UIConfig,
    callbacks?: UICallbacks,
    check?: ValidityCheck,
  ): string {
    if (!this.configs[id]) {
      if (!config) {
        output.warn(`打开编号为【${id}】的界面失败，配置信息不存在`);
        return "";
      }
      config.name = id;
      this.setConfig(id, config);
    }
    const stored = this.configs[id]!;
    // The layer copies this name into the window's record, and remove compares it with the id. So
    // when two ids share a prefab, removing one leaves a window that was opened under the other.
    stored.name = id;
    const layer = this.layerUIs.get(stored.layer);
    // The notify layer is refused, since toasts go through toast with a text instead of a
    // configuration. Dialogs and tips take no check, so it has no effect on them.
    return layer && layer !== this.notify ? layer.add(stored, params, callbacks, check) : "";
  }

  /** Never settles when the window is dropped. */
  openAsync(id: string, params?: ViewData | null, config?: UIConfig): Promise<Node> {
    // Stays pending as well when open answers "", for instance because the window is shown
    // already. onAdded fires before the node joins its layer, but code that awaits the promise
    // runs only after that synchronous step.
    return new Promise((resolve) => {
      this.open(id, params, config, { onAdded: (node) => resolve(node) });
    });
  }

  has(id: string): boolean {
    const config = this.configs[id];
    const layer = config && this.layerUIs.get(config.layer);
    // Goes by prefab, so a window opened under another id with the same prefab counts too. One
    // that is still loading doesn't.
    return layer !== undefined && layer !== this.notify && layer.has(config!.prefab);
  }

  /** Whether the window is on its way, and still wanted. */
  isLoading(id: string): boolean {
    const config = this.configs[id];
    return (config && this.layerUIs.get(config.layer)?.isLoading(config.prefab)) ?? false;
  }

  get(id: string): Node[] | undefined {
    const config = this.configs[id];
    if (!config) {
      output.warn(`编号为【${id}】的界面失败，配置信息不存在`);
      return undefined;
    }
    return this.layerUIs.get(config.layer)?.get(config.prefab);
  }

  /**
   * Destroys by default, whereas removeByNode keeps the window for its next opening by default. Of
   * several tips opened under one id, all go.
   */
  remove(id: string, destroy = true): void {
    const config = this.configs[id];
    if (config) this.layerUIs.get(config.layer)?.remove(config.prefab, destroy, id);
  }

  removeByNode(node: Node, destroy = false): void {
    const record = node.getComponent(DelegateComponent)?.viewParams;
    if (!record) {
      output.warn("当前删除的node不是通过界面管理器添加到舞台上");
      // Destroyed whatever the flag says: without a record no layer could keep it. With a record,
      // its own key is used, so of two copies of a tip only this one goes.
      node.destroy();
    } else if (node.parent instanceof LayerUI) node.parent.removeByUuid(record.uuid, destroy);
  }

  clear(destroy = false): void {
    const { gameHud, uiLower, uiMiddle, navigation, ui, popup, dialog, system, guide, blockInput, tips } = this;
    // The notify layer isn't in the list, so toasts play to their end. Pop-up and dialog layers
    // also turn inactive here, and their next add wakes them.
    for (const layer of [gameHud, uiLower, uiMiddle, navigation, ui, popup, dialog, system, guide, blockInput, tips]) {
      layer.clear(destroy);
    }
  }

  clearUi(destroy = false): void {
    this.ui.clear(destroy);
  }

  toast(text: string, useI18n = false): void {
    this.notify.show(text, useI18n);
  }

  /**
   * The node gets no record: clearing the layer leaves it there, yet it counts in the layer's
   * size.
   */
  AddTempNode(layerName: string, node: Node): void {
    const layer = this.layerUIs.get(layerName);
    if (layer) layer.addChild(node);
    else vemo.log.logBusiness(`临时添加节点${node.name}进层级${layerName}失败，注意检查`);
  }

  /** A node that fills its parent. */
  create_node(name: string): Node {
    return fill(new Node(name));
  }

  /**
   * The map opens and removes by its numbers turned into strings, so window 12 needs a
   * configuration under "12".
   */
  setUIMap(data: UIMapData): void {
    this.uiMap ??= new UIMap();
    this.uiMap.init(this, data);
  }

  checkUiLayerChildren(): boolean {
    return this.ui.size() > 0;
  }
  /** The main screen lies there while the game runs. */
  checkUiLowerLayerChildren(): boolean {
    // The main screen alone makes 1 and answers false; one window over it makes 2 and answers
    // true.
    return this.uiLower.size() > 1;
  }
  checkUiMiddleChildren(): boolean {
    return this.uiMiddle.size() > 0;
  }
  /** Whether a window lies over the main screen; pop-ups and dialogs don't count. */
  get coversMainScreen(): boolean {
    // Counts child nodes, so a window that is still loading doesn't cover anything yet, while one
    // playing its leaving animation still does.
    return this.checkUiLayerChildren() || this.checkUiLowerLayerChildren() || this.checkUiMiddleChildren();
  }
}
