import { models } from "../../../game/kit.ts";
import { functionEntries } from "../../../game/main/mainSlots.ts";
import "./CrazyPrimitiveModel.ts";
import { ProxyCrazyPrimitive } from "./CrazyPrimitiveWindow.ts";

functionEntries.BtnFunctionCrazyPrimitive = {
  open: () => ProxyCrazyPrimitive.Open(),
  isActive: () => models.CrazyPrimitiveModel.isOpen(),
};
