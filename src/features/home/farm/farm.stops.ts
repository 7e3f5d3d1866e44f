import { Spot } from "../../../../sandbox/tables/world/progress/spots.ts";
import { stop } from "../../../../sandbox/tour/stop.ts";
import { GuideManager } from "../../../game/guide/GuideManager.ts";
import { ProxyHomeFarmFriend } from "./tabs/HomeFarmFriendWindow.ts";
import { ProxyHomeFarmLog } from "./tabs/HomeFarmLogWindow.ts";
import { ProxyHomeFarmVegeteal } from "./tabs/HomeFarmVegetealWindow.ts";

const toFarm = ["menuBtnItemHome", "Funtion4"];

stop("HomeView", { way: ["menuBtnItemHome"] });
stop("HomeFarmView", { way: toFarm });
stop("HomeFarmView visited", { way: [...toFarm, "stealToggle", "goBtn"] });
stop("HomeFarmUseSeedView", { way: [...toFarm, "bgBtn[4]"] });
stop("HomeFarmCropDetailView", { way: [...toFarm, "bgBtn[1]"] });
stop("HomeFarmUseFertilizerView", { way: [...toFarm, "bgBtn[1]", "sureButton"] });
stop("HomeFarmBuildUpgradeView", { way: [...toFarm, "buildBtn[2]"] });
stop("HomeFarmBuildUpgradeView running", { way: [...toFarm, "buildBtn[1]"] });
stop("HomeFarmVegetealDetailView", { way: [...toFarm, "vegetealNode"] });
stop("PvpView against a thief", {
  battle: true,
  way: [...toFarm, "vegetealNode", "sureButton", ({ wait }) => wait(2)],
});
stop("HomeFarmSimpleFriendView", { way: [...toFarm, "vegetealNode", "friendHelpBtn"] });
// The pages of the tabs as windows: only the shop has a way that leads there.
stop("HomeFarmShopView", { way: [() => GuideManager.instance.onJumpTo(Spot.FARM_SHOP)] });
stop("HomeFarmVegetealView", { way: [...toFarm, () => ProxyHomeFarmVegeteal.Open(), "refreshBtn"] });
stop("HomeFarmFriendView", { way: [...toFarm, () => ProxyHomeFarmFriend.Open()] });
stop("HomeFarmLogView", { way: [...toFarm, () => ProxyHomeFarmLog.Open()] });
