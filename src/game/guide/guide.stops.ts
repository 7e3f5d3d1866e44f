import { Step } from "../../../sandbox/tables/world/progress/guides.ts";
import { pause, stop } from "../../../sandbox/tour/stop.ts";
import { GuideManager } from "./GuideManager.ts";

const newHero = { account: "newcomer", popUps: true };
const aMoment = pause(0.6);
const whole = [aMoment, "GuideDialogue"];
const nextLine = [...whole, "GuideDialogue"];

stop("GuideDialogue", { ...newHero, way: whole });
stop("GuideDialogue of the other speaker", { ...newHero, way: [...nextLine, ...whole] });
stop("GuideView forced", {
  ...newHero,
  way: [...nextLine, ...nextLine, ...nextLine, ({ until }) => until("guideTip")],
});
stop("GuideView gentle, at the left", { way: [() => GuideManager.instance.onShowGuide(Step.IDLE_REWARDS), aMoment] });
stop("GuideView gentle, at the top", { way: [() => GuideManager.instance.onShowGuide(Step.POWER_SAVING), aMoment] });
