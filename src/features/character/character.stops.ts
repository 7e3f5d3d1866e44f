/*
 * Registers the tour's stops for the character windows, each with the way that leads to it. A way
 * may mix node names with functions, as the one that fills the gear slots does.
 */
import { stop } from "../../../sandbox/tour/stop.ts";
import { SpecialEquipmentItemController } from "../../game/common/gear/SpecialEquipmentItem.ts";
import { vemo } from "../../game/kit.ts";

stop("RoleView", { way: ["menuBtnItemRole"] });
stop("UserPropertyView", { way: ["menuBtnItemBox", "userCombatAttributeBtn"] });

/** The main screen has no slot for the magic net; its placeholder lends itself. */
const showGear = (id: number) => (): void => {
  // The slots are told apart only by their order in the node tree. Moving one there would send ids
  // to the wrong handler, and fewer than six would make a call below throw.
  const [mount, artifact, wing, net, soul, relic] =
    vemo.gui.root.getComponentsInChildren(SpecialEquipmentItemController);
  mount!.onMountRideChange(id);
  artifact!.onArtifactChange(id);
  wing!.onWing(id);
  net!.onMagicNet(id);
  soul!.onSoul(id);
  relic!.onHalidom(id);
};
stop("MainView with empty special slots", { account: "newcomer", way: ["menuBtnItemBox"] });
stop("MainView with filled special slots", { way: ["menuBtnItemBox", showGear(1)] });
