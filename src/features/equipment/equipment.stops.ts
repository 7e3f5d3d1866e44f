/*
 * Registers the scenes of the equipment's windows, from the panel with the box to a gift in a
 * letter. Pieces are rolled on the server beforehand, and the way then taps through to them.
 */
import { EquipmentGift } from "../../../sandbox/features/equipment/rows.ts";
import type { Player } from "../../../sandbox/server/index.ts";
import { tappedInALetter } from "../../../sandbox/tour/byPost.ts";
import { pause, stop } from "../../../sandbox/tour/stop.ts";
import { EquipPartEnum as Part } from "../../config/openEnums.ts";

const showPanel = "menuBtnItemBox";
const toBox = [showPanel, "openBoxBtn"];
/**
 * Takes the parts first and the player later, when the scene is prepared. A repeated part gives a
 * second piece.
 */
const waiting =
  (...parts: Part[]) =>
  ({ equipment }: Player): void => {
    for (const part of parts) equipment.roll(part);
  };

stop("MainView with a piece on the box", { player: waiting(Part.HEAD), way: [showPanel] });
stop("MainView with the box of a new hero", { account: "newcomer", way: [showPanel] });
stop("EquipmentObtainView", { player: waiting(Part.WEAPON), way: toBox });
stop("EquipmentObtainView of the first piece", { account: "newcomer", way: [...toBox, pause(1.2)] });
// With several pieces waiting, the way that leads a single piece to EquipmentObtainView opens the
// list.
stop("EquipmentSellListView", {
  player: waiting(Part.WEAPON, Part.FACE, Part.GLOVES, Part.GLOVES, Part.RING),
  way: toBox,
});
stop("EquipmentInfoView", { way: [showPanel, "lvLabel"] });
stop("EquipmentInfoView of a gift", tappedInALetter(EquipmentGift.DEWDROP_SWORD));
