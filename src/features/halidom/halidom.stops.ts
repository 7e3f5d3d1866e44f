/*
 * Registers the tour's stops for the relic windows, each as a list of names to press, all starting
 * with the same two.
 */
import type { Player } from "../../../sandbox/server/index.ts";
import { stop } from "../../../sandbox/tour/stop.ts";

const toRelics = ["menuBtnItemBox", "halidom"];

/**
 * Plans are cleared along with levels, or they could still name relics that the player no longer
 * owns.
 */
function withoutRelics({ relics }: Player): void {
  relics.levels.clear();
  relics.plans.clear();
}

stop("HalidomView", { way: toRelics });
stop("HalidomView empty", { player: withoutRelics, way: toRelics });
stop("SkillSettingListView of relic plans", { way: [...toRelics, "planBtn"] });
stop("HalidomInfo", { way: [...toRelics, "halidomItem01"] });
stop("HalidomInfo not owned", { way: [...toRelics, "halidomItem07", "nextHalidomBtn"] });
stop("HalidomHandbook", { way: [...toRelics, "handbookButton"] });
stop("HalidomHandbook folded", { way: [...toRelics, "handbookButton", "arrowBtn", "arrowBtn[1]"] });
stop("HalidomFindNew", { way: [...toRelics, "searchButton"] });
