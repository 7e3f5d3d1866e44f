/*
 * Lists the stops of a tour through the windows of the privileges. Each stop has a name, the taps
 * that lead to it and, where its state needs it, an account or a change to the player.
 */
import type { Player } from "../../../sandbox/server/index.ts";
import { stop } from "../../../sandbox/tour/stop.ts";
import { PrivilegeCardEnum as Card } from "../../config/openEnums.ts";

const toPasses = ["BtnFunctionChargeGift", "ChargeGiftView/battleToggle"];
const toCards = ["BtnFunctionChargeGift", "ChargeGiftView/privilegeToggle"];
const toTribe = ["BtnFunctionChickPrivilege"];

/**
 * Gives back a function, so the cards are gained by the player it is later called with.
 */
const owning =
  (...cardIds: number[]) =>
  ({ privileges }: Player): void => {
    for (const id of cardIds) privileges.gain(id);
  };
/**
 * Relies on the levels having consecutive ids: a count of 4 gives TRIBAL_PRIVILEGE_1 and the three
 * ids after it.
 */
const tribalLevels = (count: number) => Array.from({ length: count }, (_, index) => Card.TRIBAL_PRIVILEGE_1 + index);

stop("ChargeGiftView", { way: ["BtnFunctionChargeGift"] });
stop("PassCardView", { way: toPasses });
stop("PrivilegeCardView", { way: toCards });
stop("PrivilegeCardView all claimed", { player: owning(Card.LIFE), way: [...toCards, "OneKeyBtn", "RewardsView"] });
stop("PrivilegeCardDetailView with a reward", { way: [...toCards, "PrivilegeCardView/summaryButton"] });
stop("PrivilegeCardDetailView on sale", { way: [...toCards, "PrivilegeCardView/summaryButton[1]"] });
stop("HookSpeedUpPopup without an offer", { player: owning(Card.LIFE), way: ["speedBtn"] });

stop("ChickPrivilegeView first level", { account: "newcomer", way: toTribe });
stop("ChickPrivilegeView free level", { way: toTribe });
stop("ChickPrivilegeView all unlocked", {
  player: owning(...tribalLevels(4)),
  way: [...toTribe, "dailyGiftBtn", "RewardsView"],
});
stop("ChickPrivilegeCheckView", { player: owning(...tribalLevels(4)), way: [...toTribe, "privilegeViewBtn"] });
