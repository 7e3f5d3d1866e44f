/*
 * Leads the tour to the invitation window through the feature menu.
 */
import { stop } from "../../../sandbox/tour/stop.ts";

stop("InviteFriendView", { way: ["featureBtn", "InviteBtn"] });
