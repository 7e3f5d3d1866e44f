/*
 * Registers places in the farm's windows as stops, each reached by tapping a chain of node names
 * in order. The first stop goes no further than the hub, and the rest build on toFarm, so a
 * renamed hub button is changed in one place. Some stops also alter the player, to show a state
 * that an ordinary account wouldn't reach.
 */
import { pause, stop } from "../../../../sandbox/tour/stop.ts";
import { GeneralItemId as Id } from "../../../config/enums.ts";

const toFarm = ["menuBtnItemHome", "Funtion4"];

stop("HomeView", { way: ["menuBtnItemHome"] });
stop("HomeFarmView", { way: toFarm });
stop("HomeFarmView visited", { way: [...toFarm, "stealToggle", "goBtn"] });
stop("HomeFarmUseSeedView", { way: [...toFarm, "bgBtn[4]"] });
stop("HomeFarmCropDetailView", { way: [...toFarm, "bgBtn[1]"] });
stop("HomeFarmUseFertilizerView", { way: [...toFarm, "bgBtn[1]", "sureButton"] });
stop("HomeFarmBuildUpgradeView", { way: [...toFarm, "buildBtn[2]"] });
stop("HomeFarmBuildUpgradeView running", { way: [...toFarm, "buildBtn[1]"] });
// Tickets go and diamonds come, since quickBtn leads to this question when diamonds have to pay.
stop("SpeedUpTipView for a farm building", {
  player({ backpack }) {
    backpack.items.delete(Id.SPEED_UP_TICKET);
    backpack.items.set(Id.DIAMOND, 20_000n);
  },
  way: [...toFarm, "buildBtn[1]", "quickBtn"],
});
stop("HomeFarmVegetealDetailView", { way: [...toFarm, "vegetealNode"] });
stop("PvpView against a thief", {
  battle: true,
  way: [...toFarm, "vegetealNode", "sureButton", pause(2)],
});
stop("HomeFarmSimpleFriendView", { way: [...toFarm, "vegetealNode", "friendHelpBtn"] });
stop("HomeFarmShopView", { way: [...toFarm, "shopToggle"] });
stop("HomeFarmShopView as a source", { way: [...toFarm, "PropertyAdd", "gotoButton"] });
stop("HomeFarmVegetealView", { way: [...toFarm, "stealToggle", "refreshBtn"] });
stop("HomeFarmFriendView", { way: [...toFarm, "friendToggle"] });
stop("HomeFarmLogView", { way: [...toFarm, "logToggle"] });
// The void lets the assignment stand as an expression whose value is dropped.
stop("HomeFarmLogView empty", { player: ({ farm }) => void (farm.log = []), way: [...toFarm, "logToggle"] });
stop("HomeFarmVegetealView without enemies", {
  player: ({ farm }) => void (farm.enemies = []),
  way: [...toFarm, "stealToggle"],
});
