/*
 * Registers the idle windows as stops, each with the taps that lead to it and, where the picture
 * needs it, a change to the player beforehand.
 */
import type { Player } from "../../../sandbox/server/index.ts";
import { stop } from "../../../sandbox/tour/stop.ts";

const spedUp = ({ idle, clock }: Player): void => {
  // In milliseconds: 500,000 is 8 minutes 20 seconds left.
  idle.speedUpUntil = clock.date() + 500_000;
};
const justClaimed = ({ idle }: Player): void => {
  idle.online = { minutes: 0, items: new Map() };
};

stop("HookView offline", { popUps: true, way: ["NoticeView/BtnClose"] });
stop("HookView online", { way: ["onlineRewardsBtn"] });
stop("HookView with nothing", { player: justClaimed, way: ["onlineRewardsBtn"] });
stop("Tips2View of the idle rewards", { way: ["onlineRewardsBtn", "HookView/tipsBtn"] });
stop("HookSpeedUpPopup", { way: ["speedBtn"] });
stop("HookSpeedUpPopup running", { player: spedUp, way: ["speedBtn"] });
