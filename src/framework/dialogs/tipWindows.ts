import type { ComponentClass } from "../../engine/core/classes.ts";
import type { UIController } from "../mvc/UIController.ts";
import { slot, slots } from "../slots/slots.ts";

/** The window that tells a change of power. */
export interface FightTip extends UIController {
  onInitView(before: bigint, difference: bigint): void;
}

/** The controllers of the small windows that `ProxyTips` opens for features, by window id. Each names its `View`. */
export const tipWindows = slots("tipWindows", {
  FightTips: slot<ComponentClass<FightTip>>(),
  GiftOptional: slot<ComponentClass<UIController>>(),
  MissionFinishTips: slot<ComponentClass<UIController>>(),
});
