import { stop } from "../../../../sandbox/tour/stop.ts";

const toAltar = ["menuBtnItemHome", "Funtion3"];

stop("HomeAltarView", { way: toAltar });
stop("HomeAltarView plans", {
  way: [...toAltar, "optionalPlanBtn", "blockBtn[1]", "optionalPlanBtn"],
  allow: [/covered by .*optionalMask/],
});
stop("HomeAltarTipsView", { way: [...toAltar, "tipsBtn"] });
