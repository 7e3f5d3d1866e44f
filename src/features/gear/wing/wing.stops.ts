/*
 * Lists the wing screens that the sandbox tour stops at. Each way names the controls to press one
 * after another from the main screen, with an index in brackets where a list repeats a name, and
 * the shared beginnings are kept in two arrays.
 */
import { Wing } from "../../../../sandbox/tables/world/looks/ids.ts";
import { fragmentItem } from "../../../../sandbox/tables/world/looks/seniorPieces.ts";
import { tappedInALetter } from "../../../../sandbox/tour/byPost.ts";
import { stop } from "../../../../sandbox/tour/stop.ts";
import { UseLogicType } from "../../../config/enums.ts";

const toWings = ["menuBtnItemBox", "future"];
const toSenior = [...toWings, "seniorToggle"];

stop("WingView", { way: [...toWings, "upgradeBtn", "wearButton"] });
stop("WingView at a locked wing", { way: [...toWings, "rightBtn", "rightBtn", "clickBtn[1]", "upgradeMoreBtn"] });
// 30 is the top level: the test reads the level label as "2/30".
stop("WingView at the top", { player: ({ wings }) => wings.standAt(30), way: [...toWings, "rightBtn"] });
stop("WingView senior", { way: toSenior });
stop("WingView senior at the top star", { way: [...toSenior, "rightBtn", "wearButton"] });
stop("WingView senior starred", { way: [...toSenior, "clickBtn[2]", "upgradeBtn"] });
stop("WingPreView", tappedInALetter(fragmentItem(UseLogicType.WING, Wing.FROST)));
