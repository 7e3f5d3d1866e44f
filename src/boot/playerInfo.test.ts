import { expect, test } from "vitest";
import type { ModelName } from "../framework/models/modelNames.ts";
import { modelForTest } from "../framework/slots/testing.ts";
import type { PlayerInfoResult } from "../net/messages/login.ts";
import { askForMore, feedModels, firstRequests, receivers } from "./playerInfo.ts";

test("the models get their parts in their order; then the features ask for the rest", () => {
  const calls: string[] = [];
  const fakes = new Map<ModelName, object>();
  for (const { model, member } of [...receivers, ...firstRequests]) {
    const take = (part: unknown): void => void calls.push(`${model} ${typeof part === "string" ? part : ""}`.trim());
    // The handbook has a property where the others have a method.
    const kind = model === "HandbookModel" ? { set: take } : { value: take };
    fakes.set(model, Object.defineProperty(fakes.get(model) ?? {}, member, kind));
  }
  for (const [name, fake] of fakes) modelForTest(name, fake);
  const nameOfField = { get: (_target: object, field: string) => field };
  feedModels(new Proxy({}, nameOfField) as PlayerInfoResult);
  askForMore();
  expect(calls.join(", ")).toBe(
    "LoginModel, BaseInfoPanelModel playerSettingsInfo, EquipmentModel equipBoxResult, EquipmentModel boxInfoDto, " +
      "MissionModel mainMissionInfo, HookModel hookInfoResult, FactionModel factionInfo, HalidomModel halidomInfoResult, " +
      "ArtifactModel artifactInfoResult, WingModel backInfoDto, AppearanceModel appearance, SoulModel soulInfoResult, " +
      "AdModel adProfitInfoDto, SevenDayLoginModel sevenDayDto, ChickPrivilegeModel payMoneySum, " +
      "ChickPrivilegeModel privilegeCardInfoDto, PrivilegeCardModel privilegeCardInfoDto, LuckyTurnModel luckyTurnDto, " +
      "PartnerModel partnerInfoResult, SkillModel skillInfo, MountModel mountInfo, MagicNetModel magicNet, " +
      "HandbookModel handbookInfoResult, ShopModel payMoneySum, LoginModel loginTimeSum, ChatModel chatRechargeLimit, " +
      "CreateRoleGiftModel receivePromptGift, OneRMBChargeModel maxDirectPurchasingId, " +
      "BaseInfoPanelModel, InstituteModel, MiningModel, HomeAltarModel, HomeFarmModel, HomeSlaveModel, HomeParkModel, " +
      "MailModel, FriendModel, FamilyModel",
  );
});
