import { instantiate, Prefab } from "../../engine/assets/Prefab.ts";
import { vemo } from "../vemo.ts";
import { LayerUI } from "./LayerUI.ts";
import { LayerType } from "./ViewParams.ts";

/** What the toast prefab's own component offers. */
export interface ToastContent {
  toast(content: string, useI18n: boolean): void;
}

/** The toasts: each is a node of its own and leaves at the end of its animation. */
export class LayerNotify extends LayerUI {
  static readonly PREFAB = "initialize/uiprefab/Notifytip";

  show(content: string, useI18n: boolean): void {
    const { PREFAB } = LayerNotify;
    vemo.res.load(vemo.res.defaultBundleName, PREFAB, Prefab, (_error, prefab) => {
      if (!prefab) return;
      const record = this.createRecord(this.getUuid(PREFAB), { layer: LayerType.Notify, prefab: PREFAB });
      record.params = { content, useI18n };
      const node = instantiate(prefab);
      record.node = node;
      this.bind(node, record);
      this.addChild(node);
      node.active = true;
      (node.getComponent("Notify") as unknown as ToastContent | null)?.toast(content, useI18n);
    });
  }
}
