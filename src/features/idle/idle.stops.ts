import type { Player } from "../../../sandbox/server/index.ts";
import { stop } from "../../../sandbox/tour/stop.ts";
import { idleWindows } from "../../battle/maps/idleWindows.ts";

const spedUp = ({ idle, clock }: Player): void => {
  idle.speedUpUntil = clock.date() + 500_000;
};

stop("HookView offline", { way: [() => idleWindows.openOffline?.()] });
stop("HookView online", { way: [() => idleWindows.openOnline?.()] });
stop("HookView with nothing", { account: "newcomer", way: [() => idleWindows.openOnline?.()] });
stop("Tips2View of the idle rewards", { way: [() => idleWindows.openOnline?.(), "HookView/tipsBtn"] });
stop("HookSpeedUpPopup", { way: [() => idleWindows.openSpeedUp?.()] });
stop("HookSpeedUpPopup running", { player: spedUp, way: [() => idleWindows.openSpeedUp?.()] });
