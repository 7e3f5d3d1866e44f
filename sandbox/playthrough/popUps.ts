/** What the scripted player does with the windows that come by themselves. */
import { models } from "../../src/framework/models/ModelManager.ts";
import { OFFERS } from "../tour/Visitor.ts";
import type { Hero } from "./Hero.ts";
import { shows, textOf } from "./sight.ts";

type Answer = (hero: Hero) => Promise<unknown>;

const putAway: Answer = (hero) => hero.leave();
const tap =
  (...names: readonly string[]): Answer =>
  (hero) =>
    hero.tapAny(...names);

const wearOrSell: Answer = (hero) => {
  const isBetter = !shows("EquipmentObtainView/sellBtn") || textOf("newEquipmentItem/fightingLabel").startsWith("+");
  return hero.tapAny(`EquipmentObtainView/${isBetter ? "equipBtn" : "sellBtn"}`);
};

const pickOrSellAll: Answer = (hero) => {
  const { EquipmentModel: model } = models;
  const hasBetter = model.tempEquipList.some((piece) => model.beatsWorn(piece));
  return hero.tapAny(`EquipmentSellListView/${hasBetter ? "upTip" : "sellButton"}`);
};

export const popUps: Readonly<Record<string, Answer | undefined>> = {
  ...Object.fromEntries(OFFERS.map((offer) => [offer, putAway])),
  CreateRoleGiftView: tap("CreateRoleGiftView/sureButton"),
  GuideDialogue: tap("GuideDialogue"),
  EquipmentObtainView: wearOrSell,
  EquipmentSellListView: pickOrSellAll,
  CopySkillSelectView: tap("CopySkillSelectView/clickBtn"),
  Copy4RewardView: putAway,
  NoticeView: putAway,
  RewardsView: putAway,
  FunctionUnlockView: putAway,
  BattleFailedView: putAway,
  ShopSummonRewardView: putAway,
  StrengthenRewardsView: putAway,
  MountEmpowerRewardView: putAway,
  HalidomFindNew: putAway,
  FactionTransferAnim: putAway,
};
