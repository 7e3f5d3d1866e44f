/*
 * Registers the tour's stops for the bomb and the windows behind it. The ways build on one
 * another: the server's push brings the bomb, and each further stop goes one tap deeper.
 */
import { push } from "../../../sandbox/server/index.ts";
import { pause, type Step, stop } from "../../../sandbox/tour/stop.ts";
import { advertisementCommands } from "../../net/commands/activities.ts";

const announceBomb: Step = ({ player }) => push(player, advertisementCommands[50], { value: true });
const toBomb = [announceBomb, "FlyBombNode"];
const toAd = [...toBomb, "AdFlyBombView/sureBtn"];

// It flies over whatever is in its way.
stop("MainView with a flying bomb", { way: [announceBomb, pause(2)], allow: [/covered by FlyBombNode/] });
stop("AdFlyBombView", { way: toBomb });
stop("AdView", { way: toAd });
stop("SampleAdView", { way: [...toAd, "AdView/sureBtn"] });
