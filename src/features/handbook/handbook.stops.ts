import { stop, type Visit } from "../../../sandbox/tour/stop.ts";
import { ProxyHandbook } from "./HandbookWindow.ts";

const toHandbook = ["dailyMissionBtn", ({ wait }: Visit) => wait(0.5), "handbookToggle"];

stop("MissionAndHandbookView skill collections", { way: toHandbook });
stop("MissionAndHandbookView partner collections", { way: [...toHandbook, "partnerToggle"] });
stop("HandbookView", { way: [() => ProxyHandbook.Open()] });
