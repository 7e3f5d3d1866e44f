import type { CellClass } from "../../framework/mvc/UIController.ts";
import { slot, slots } from "../../framework/slots/slots.ts";
import type { UIController } from "../../game/kit.ts";

/** What other features bring to the mission window. A tab without its page doesn't show. */
export const missionPages = slots("missionPages", { HandbookController: slot<CellClass<UIController>>() });
