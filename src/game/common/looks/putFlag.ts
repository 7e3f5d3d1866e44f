/*
 * Puts a family's flag under a node through the `putChild` of the controller that owns it. The
 * flag's class comes from a slot that is read at each call.
 */
import type { Node } from "../../../engine/core/Node.ts";
import type { BaseController } from "../../../framework/mvc/BaseController.ts";
import type { CellClass, UIController } from "../../../framework/mvc/UIController.ts";
import { slot, slots } from "../../../framework/slots/slots.ts";
import type { FamilyBriefResult } from "../../../net/messages/family.ts";

interface FlagPicture extends BaseController {
  UpdateFlag(flagId: number, badgeId: number, flagDye: number, badgeDye: number): void;
}

export const flagParts = slots("flagParts", { FamilyFlagItem: slot<CellClass<FlagPicture>>() });

export type FlagLooks = Pick<FamilyBriefResult, "flagId" | "badgeId" | "flagDye" | "badgeDye">;

/** A family's flag under the node, or none. */
export function putFlag(owner: Pick<UIController, "putChild">, host: Node, family: FlagLooks | undefined): void {
  // Fields that are missing become 0, also when there is no family.
  const { flagId = 0, badgeId = 0, flagDye = 0, badgeDye = 0 } = family ?? {};
  // Without a family `putChild` receives undefined in place of a class.
  owner.putChild(host, family && flagParts.FamilyFlagItem, (flag) =>
    flag.UpdateFlag(flagId, badgeId, flagDye, badgeDye),
  );
}
