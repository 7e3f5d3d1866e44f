/** What the scripted player does with the windows that come by themselves. */
import { models } from "../../src/framework/models/ModelManager.ts";
import { OFFERS } from "../tour/Visitor.ts";
import { waysOutOf as putAway } from "./places.ts";
import { shows, textOf } from "./sight.ts";

/** What to tap in the window: the first of these that is within reach. */
type Answer = (window: string) => readonly string[];

/**
 * With no sell button he can only wear the piece. Otherwise the label's sign decides: "+120" means
 * equip, while "-30", or no label at all, means sell.
 */
function wearOrSell(window: string): string[] {
  const isBetter = !shows(`${window}/sellBtn`) || textOf("newEquipmentItem/fightingLabel").startsWith("+");
  return [`${window}/${isBetter ? "equipBtn" : "sellBtn"}`];
}

function pickOrSellAll(window: string): string[] {
  const { EquipmentModel: model } = models;
  // One better piece in the list is enough to keep him from selling them all.
  const hasBetter = model.tempEquipList.some((piece) => model.beatsWorn(piece));
  return [`${window}/${hasBetter ? "upTip" : "sellButton"}`];
}

/**
 * Hero looks up the top window's name here, and a name without an entry is not treated as a
 * pop-up. An answer has to get rid of its window in the end, since tidyUp throws after 200
 * answers.
 */
export const popUps: Readonly<Record<string, Answer | undefined>> = {
  ...Object.fromEntries(OFFERS.map((offer) => [offer, putAway])),
  CreateRoleGiftView: () => ["CreateRoleGiftView/sureButton"],
  GuideDialogue: () => ["GuideDialogue"],
  EquipmentObtainView: wearOrSell,
  EquipmentSellListView: pickOrSellAll,
  CopySkillSelectView: () => ["CopySkillSelectView/clickBtn"],
  Copy4RewardView: putAway,
  NoticeView: putAway,
  LimitGiftView: putAway,
  RewardsView: putAway,
  FunctionUnlockView: putAway,
  BattleFailedView: putAway,
  ShopSummonRewardView: putAway,
  StrengthenRewardsView: putAway,
  MountEmpowerRewardView: putAway,
  HalidomFindNew: putAway,
  FactionTransferAnim: putAway,
};
