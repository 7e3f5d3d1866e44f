/*
 * Registers the windows of the copies that are fought with others, and of the refit's skill
 * choice, as stops of a tour. Each stop gives the way to its window as a list of steps: names to
 * tap, pauses, or functions that get the running tour. Shared beginnings are kept as arrays and
 * spread into the longer ways, so a change to one moves all stops behind it.
 */
import { WAX } from "../../../sandbox/tables/world/items/currencies.ts";
import { toCopyPage, toGuardFight, toGuardLobby } from "../../../sandbox/tour/copies.ts";
import { pause, type Step, stop } from "../../../sandbox/tour/stop.ts";
import { CopyTypeEnum as Copy } from "../../config/openEnums.ts";
import { GeneralItemId as Id } from "../../game/kit.ts";
import { ProxyCopy4Reward } from "./guard/Copy4RewardWindow.ts";

const LONGEST_FIGHT = 200;
/**
 * Makes a step that waits for a window which only the course of a fight opens, with a far longer
 * limit than a tap would need.
 */
const fightUntil =
  (window: string): Step =>
  ({ until }) =>
    until(window, LONGEST_FIGHT);

stop("CopySkillSelectView", {
  battle: true,
  way: [...toCopyPage(Copy.REFIT_FACTORY), "challengeButton", fightUntil("CopySkillSelectView")],
});

/**
 * Goes on from the lobby into a search, and leaves it time to find somebody before the next step.
 */
const toParty = [...toGuardLobby, "addMatchBtn", pause(4.5)];
const rewards = [WAX, Id.COIN].map((itemId) => ({ itemId, itemCount: 40 }));
stop("CopyMatchView", { way: toGuardLobby });
stop("CopyMatchView matching", { way: [...toGuardLobby, "addMatchBtn"] });
// The pause comes after the window has opened, so its rewards have time to appear.
stop("Copy4RewardView", { battle: true, way: [...toGuardFight, fightUntil("Copy4RewardView"), pause(1)] });
// No level pays so many kinds of things.
const manyRewards = [Id.DIAMOND, Id.RADISH, Id.PEER_TICKET, Id.SKILL_TICKET, Id.SPEED_UP_TICKET]
  .map((itemId) => ({ itemId, itemCount: 5 }))
  .concat(rewards);
// Opens the window by hand with seven kinds, five tickets and the like plus the two usual rewards.
stop("Copy4RewardView grid", {
  way: [...toParty, () => ProxyCopy4Reward.Open((popUp) => popUp.initeData(manyRewards, 0.5))],
});

const toBoss = toCopyPage(Copy.MULTI_BOSS);
stop("CopyMultiBossView", { way: toBoss });
stop("CopyMultiBossGiftView", { way: [...toBoss, "giftContentNode/damageLabel"] });
stop("CopyMultiBossRankView", { way: [...toBoss, "rankBtn"] });
stop("CopyMultiBossRewardView", { way: [...toBoss, "rankBtn", "rewardBtn"] });
stop("CopyMultiBossResultView", {
  battle: true,
  way: [...toBoss, "challengeButton", fightUntil("CopyMultiBossResultView")],
});

/**
 * The pause lets the fight get under way, so the ranking's arrow can be tapped.
 */
const toFight = [...toBoss, "challengeButton", pause(4)];
stop("CopyMainView world boss", { battle: true, way: [...toFight, "arrowBtn"] });
