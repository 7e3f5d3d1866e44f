// The components that the prefabs of toasts, prompts and the busy sign name.
import "./CommonPrompt.ts";
import "./LoadingIndicator.ts";
import "./Notify.ts";
import { netSlots } from "../../net/slots.ts";
import { LayerDialog } from "../layers/LayerDialog.ts";
import { LayerType } from "../layers/ViewParams.ts";
import { vemo } from "../vemo.ts";
import { ProxyTips, type TipsController, TipsView } from "./Tips.ts";

netSlots.openTips = (data, onClosed) => {
  let dialog: TipsController | undefined;
  let isOver = false;
  const opened = (controller: TipsController): void => {
    dialog = controller;
    // Dialogs wait for each other; the reason for this one may have gone meanwhile.
    if (isOver) ProxyTips.Close();
    else dialog.onSetData(data);
  };
  const closed = (): void => {
    if (!isOver) onClosed?.();
  };
  // The window stays on the layer of its first opening. Where dialogs don't wait for each other, an open one would swallow this.
  const layer = vemo.gui.configs[TipsView.NAME]?.layer;
  if (layer && !(vemo.gui.layerUIs.get(layer) instanceof LayerDialog)) ProxyTips.Close();
  ProxyTips.Open(opened, closed, LayerType.System);
  return () => {
    if (isOver) return;
    if (dialog?.isValid) ProxyTips.Close();
    else if (!dialog) onClosed?.();
    isOver = true;
  };
};
