import { stop, type Visit } from "../../../sandbox/tour/stop.ts";

const toHandbook = ["dailyMissionBtn", ({ wait }: Visit) => wait(0.5), "handbookToggle"];

stop("HandbookView skills", { way: toHandbook });
stop("HandbookView partners", { way: [...toHandbook, "partnerToggle"] });
