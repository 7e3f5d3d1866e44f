import { grantQuietly, item, Reason, rowOf } from "../../../sandbox/server/index.ts";
import { pause, stop } from "../../../sandbox/tour/stop.ts";
import { GeneralItemId } from "../../config/enums.ts";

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

/** The level brings a function. Its sign flies to its place, and there the guide points at it. */
function hintAt(level: number, where: string): void {
  stop(`GuideView gentle, ${where}`, {
    account: "newcomer",
    player: ({ role, mainMission }) => {
      role.level = level - 1;
      mainMission.begin(5);
    },
    way: [
      ({ player }) => grantQuietly(player, [item(GeneralItemId.EXP, rowOf("Grade", level).needExp)], Reason.MAIL),
      "FunctionUnlockView",
      ({ until }) => until("guideTip"),
    ],
  });
}

hintAt(3, "at the left");
hintAt(7, "at the top");
