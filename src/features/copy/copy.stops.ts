/*
 * Registers the list of copies, their pages, their missions and gifts, and the fight screen in its
 * various kinds as stops of a tour. A stop may first prepare the player on the server, by level,
 * keys or passed tollgates, and then walks to its window step by step. Fights are caught after a
 * fixed pause, so those pauses decide which moment is seen.
 */
import { atTitle } from "../../../sandbox/features/classes/fixtures.ts";
import { keyOf } from "../../../sandbox/features/copy/rows.ts";
import { setPassed } from "../../../sandbox/features/copy/server/progress.ts";
import { item, type Player, withdraw } from "../../../sandbox/server/index.ts";
import { toCopyPage, toCopyTab, toGuardFight } from "../../../sandbox/tour/copies.ts";
import { pause, type Step, stop } from "../../../sandbox/tour/stop.ts";
import { CopyTypeEnum as Copy } from "../../config/openEnums.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { ProxyCopyPrepare } from "./entry/CopyPrepareWindow.ts";
import { ProxyCopyMain } from "./screen/CopyMainWindow.ts";

/**
 * Takes the whole stack of the thief copy's key, however many there are, so that the windows show
 * their state at zero.
 */
function withoutKeys(player: Player): void {
  const key = keyOf(Copy.CHASE_THIEF);
  withdraw(player, [item(key, Number(player.backpack.count(key)))]);
}

stop("CopyView", { way: ["menuBtnItemUncharted", pause(0.6)] });
stop("CopyView challenges", { way: toCopyTab(Copy.FACTION_TRANSFER) });
stop("CopyView together", { way: toCopyTab(Copy.GUARD_PRINCESS) });
stop("CopyView locks", {
  account: "beginner",
  allow: [/is covered by .*lock/],
  player: ({ role }) => void (role.level = 16),
  way: toCopyTab(Copy.CHASE_THIEF),
});

stop("CopyReadyEnterView", { way: toCopyPage(Copy.CHASE_THIEF) });
stop("CopyReadyEnterView without keys", { player: withoutKeys, way: toCopyPage(Copy.CHASE_THIEF) });
stop("CopyReadyEnterView refit", { way: toCopyPage(Copy.REFIT_FACTORY) });
stop("CopyReadyEnterView guard", {
  player: (player) => setPassed(player, Copy.GUARD_PRINCESS, 10),
  way: toCopyPage(Copy.GUARD_PRINCESS),
});
stop("CopyReadyEnterView trial", { way: toCopyPage(Copy.FACTION_TRANSFER) });
stop("CopyTollgateMissionView", { way: [...toCopyPage(Copy.CHASE_THIEF), "targetBtn"] });
stop("CopyTollgateGiftView", { way: [...toCopyPage(Copy.CHASE_THIEF), "giftBtn"] });

// No button leads to this window.
const prepare =
  (type: Copy): Step =>
  () =>
    ProxyCopyPrepare.Open((window) => window.initData(type));
// One step to the left leads from the open tollgate back to the last one that was passed.
stop("CopyPrepareView", { way: [prepare(Copy.REFIT_FACTORY), pause(0.4), "leftBtn"] });
stop("CopyPrepareView without keys", { player: withoutKeys, way: [prepare(Copy.CHASE_THIEF)] });

/** It is over sooner than a stop is judged. */
function holdIntro(): void {
  VTimer.instance.CancelCd("MainConVSUIDelayCloseCd");
  ProxyCopyMain.Open((screen) => screen.unscheduleAllCallbacks());
}

stop("CopyMainView intro", {
  battle: true,
  way: [...toCopyPage(Copy.MONSTER_INVADE), "challengeButton", pause(0.4), holdIntro],
});
stop("CopyMainView invasion", { battle: true, way: [...toCopyPage(Copy.MONSTER_INVADE), "challengeButton", pause(3)] });
stop("CopyMainView refit", { battle: true, way: [...toCopyPage(Copy.REFIT_FACTORY), "challengeButton", pause(2)] });
stop("CopyMainView trial", {
  account: "beginner",
  // The trial needs a player of some level whose third title is complete, and a beginner has
  // neither.
  player: (player) => {
    player.role.level = 20;
    atTitle(3, { complete: true })(player);
  },
  battle: true,
  way: [...toCopyPage(Copy.FACTION_TRANSFER), "challengeButton", pause(1.5)],
});
stop("CopyMainView tower", {
  player: ({ souls }) => void (souls.floor = 19),
  battle: true,
  way: [...toCopyTab(Copy.SOULTOWER), "CopySoulItem", "challengeBtn", pause(0.6)],
});
stop("CopyMainView guard", { battle: true, way: [...toGuardFight, pause(2)] });
// Claims the missions, then waits for the rewards and closes them, so that the mission window lies
// free again with its claimed state.
stop("CopyTollgateMissionView claimed", {
  way: [
    ...toCopyPage(Copy.CHASE_THIEF),
    "targetBtn",
    "CopyTollgateMissionView/rewardButton",
    ({ until }) => until("RewardsView"),
    pause(0.8),
    "RewardsView/blockBg",
  ],
});
