/*
 * Registers a tour stop for each tab, reached through the daily missions.
 */
import { pause, stop } from "../../../sandbox/tour/stop.ts";

const toHandbook = ["dailyMissionBtn", pause(0.5), "handbookToggle"];

stop("HandbookView skills", { way: toHandbook });
stop("HandbookView partners", { way: [...toHandbook, "partnerToggle"] });
