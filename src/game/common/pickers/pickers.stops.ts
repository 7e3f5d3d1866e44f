/*
 * Registers three picker windows as stops of the sandbox tour, each with the way that leads there;
 * two also name what prepares the player.
 */
import { wakeAllRunes } from "../../../../sandbox/features/classes/fixtures.ts";
import { toSpeedUp, withBoxReady } from "../../../../sandbox/tour/speedUp.ts";
import { stop } from "../../../../sandbox/tour/stop.ts";

stop("UsePropView with a time", { player: withBoxReady, way: toSpeedUp });
stop("UseProp2View without steps of ten", { way: ["arenaBtn", "sureBtn", "propertyBtn"] });
stop("PropTransform", { player: wakeAllRunes, way: ["menuBtnItemRole", "awakenToggle", "transformBtn", "addBtn10"] });
