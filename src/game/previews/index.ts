/*
 * Ties the previews to the main screen: one button for the list, shown while `CheckIconOpen`
 * holds, and an opener that fills the unlock window.
 */
import { models } from "../../framework/models/ModelManager.ts";
import { functionEntries, mainOpeners } from "../main/mainSlots.ts";
import { ProxyFunctionPreview } from "./FunctionPreviewWindow.ts";
import { ProxyFunctionUnlock } from "./FunctionUnlockWindow.ts";

functionEntries.BtnFunctionPreview = {
  open: () => ProxyFunctionPreview.Open(),
  isActive: () => models.FunctionPreviewModel.CheckIconOpen(),
};
mainOpeners.functionUnlock = (preview, onClosed) =>
  ProxyFunctionUnlock.Open((window) => window.initView(preview), onClosed);
