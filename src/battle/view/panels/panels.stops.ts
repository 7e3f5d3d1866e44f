/*
 * Registers stops of the sandbox tour that bring up the battle's panels, each under a name and
 * with the state it starts from. A stop's way is run as a list of steps, which are either names
 * such as "KillBossBtn" or functions that wait or act. The boss stops share beforeBoss and
 * holdBanner, and the two defeat stops share outmatched and toDefeat.
 */
import type { Player } from "../../../../sandbox/server/index.ts";
import { pause, type Step, stop } from "../../../../sandbox/tour/stop.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { CLOSE_COUNTDOWN } from "./BattleVsWindow.ts";

/** The hero circles before the boss of this tollgate, until the player calls it. */
const beforeBoss =
  (tollgateId: number) =>
  ({ idle }: Player): void => {
    idle.standAt(tollgateId);
    idle.loops = true;
  };
const [TEAPOT, PARASOL_KING, TOO_HARD] = [105, 101, 130];

/** It would be gone before it is looked at. */
const holdBanner: Step = async ({ until }) => {
  // The wait has to come first: the countdown can only be cancelled once the window has set it.
  await until("BattleVsView");
  VTimer.instance.CancelCd(CLOSE_COUNTDOWN);
};

const toDefeat: Step[] = ["KillBossBtn", ({ until }) => until("BattleFailedView", 45)];
const outmatched = { account: "newcomer", battle: true, player: beforeBoss(TOO_HARD) };

stop("BattleCanvesView", { battle: true, way: [pause(4)] });
stop("BattleCanvesView raised", { battle: true, way: ["menuBtnItemBox", pause(4)] });
stop("BattleVsView boss", { battle: true, player: beforeBoss(PARASOL_KING), way: ["KillBossBtn", holdBanner] });
stop("BattleVsView boss of sequence frames", {
  battle: true,
  player: beforeBoss(TEAPOT),
  way: ["KillBossBtn", holdBanner],
});
stop("BattleVsView two heroes", { battle: true, way: ["arenaBtn", "sureBtn", "enterBtn", holdBanner] });
stop("BattleFailedView", { ...outmatched, way: toDefeat });
// Spreading toDefeat repeats the whole way to the defeat panel, so this stop doesn't depend on the
// one before.
stop("GuideView after a jump from a defeat", {
  ...outmatched,
  way: [...toDefeat, "gotoButton", ({ until }) => until("guideContent")],
});
stop("FightTips up", { way: ["menuBtnItemPartner", "strengthenOneKeyBtn"] });
stop("FightTips down", { way: ["menuBtnItemBox", "soul", "slotBtn", "unWearButton"] });
stop("ItemDataDetailsView passive skill", { page: "battle", way: ["PassiveSkillItem[2]"] });
