import { cardOf } from "../../../sandbox/server/rules/looks.ts";
import { stop, type Visit } from "../../../sandbox/tour/stop.ts";
import { vemo } from "../../game/kit.ts";
import { ProxyAttributeCompare, visited } from "./AttributeCompareWindow.ts";
import { SpecialEquipmentItemController } from "./SpecialEquipmentItem.ts";

stop("RoleView", { way: ["menuBtnItemRole"] });
stop("UserPropertyView", { way: ["menuBtnItemBox", "userCombatAttributeBtn"] });

function compareWithTownsman({ player }: Visit): void {
  Object.assign(visited.VisitPlayerDetailModel, { simplePlayerResult: cardOf(player.town.folk[12]!) });
  ProxyAttributeCompare.Open();
}
stop("AttributeCompareView", { way: [compareWithTownsman] });

/** The main screen has no slot for the magic net; its placeholder lends itself. */
const showGear = (id: number) => (): void => {
  const [mount, artifact, wing, net, soul, relic] =
    vemo.gui.root.getComponentsInChildren(SpecialEquipmentItemController);
  mount!.onMountRideChange(id);
  artifact!.onArtifactChange(id);
  wing!.onWing(id);
  net!.onMagicNet(id);
  soul!.onSoul(id);
  relic!.onHalidom(id);
};
stop("MainView with empty special slots", { way: ["menuBtnItemBox", showGear(0)] });
stop("MainView with filled special slots", { way: ["menuBtnItemBox", showGear(1)] });
