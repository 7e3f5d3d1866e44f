/*
 * Names one tour stop for each of the window's tabs, with its taps.
 */
import { stop } from "../../../sandbox/tour/stop.ts";

stop("GameClubView", { way: ["gameClubBtn"] });
stop("GameClubView players", { way: ["gameClubBtn", "playerClubToggle"] });
stop("GameClubView platform", { way: ["gameClubBtn", "wechatClubToggle"] });
