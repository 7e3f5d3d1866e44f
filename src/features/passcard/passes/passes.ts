/*
 * Holds the settings in which the active and the farm pass differ, keyed by PassCardEnum, so that
 * one set of windows can serve both. PassWindow goes through the table to hear the events of both
 * passes and lets through those of the kind it shows. `PassKind` and `isPass` follow from the
 * keys, so an entry added here extends both.
 */
import { ShopEnum } from "../../../config/enums.ts";
import { FunctionOpenEnum, GameEvent, RedDef } from "../../../game/kit.ts";
import { PassCardEnum } from "../PassCardEnum.ts";

/** All in which the two passes differ. The `name` is part of those of their tables and requests. */
export const passes = {
  [PassCardEnum.PASS_CARD_ACTIVE]: {
    name: "Active",
    functionId: FunctionOpenEnum.ACTIVE_PASS_CARD,
    shopId: ShopEnum.SHOP_213,
    picture: "active",
    specialTitle: "专属战斗计划",
    normalTitle: "常规勇者挑战",
    red: {
      task: RedDef.Red_PassCard_ActiveDetail_Task,
      reward: RedDef.Red_PassCard_ActiveDetail_Reward,
      box: RedDef.Red_PassCard_ActiveDetail_Box,
      taskTab: RedDef.Red_PassCard_ActiveDetail_Task_Tab,
      rewardTab: RedDef.Red_PassCard_ActiveDetail_Reward_Tab,
    },
    missionChanged: GameEvent.PassCardActiveMissionChange,
    rewardChanged: GameEvent.PassCardActiveRewardChange,
    boxChanged: GameEvent.PassCardActiveBoxChange,
  },
  [PassCardEnum.PASS_CARD_FARM]: {
    name: "Farm",
    functionId: FunctionOpenEnum.FARM_PASS_CARD,
    shopId: ShopEnum.SHOP_214,
    picture: "farm",
    specialTitle: "特邀行程",
    normalTitle: "农场体验",
    red: {
      task: RedDef.Red_PassCard_FarmDetail_Task,
      reward: RedDef.Red_PassCard_FarmDetail_Reward,
      box: RedDef.Red_PassCard_FarmDetail_Box,
      taskTab: RedDef.Red_PassCard_FarmDetail_Task_Tab,
      rewardTab: RedDef.Red_PassCard_FarmDetail_Reward_Tab,
    },
    missionChanged: GameEvent.PassCardFarmMissionChange,
    rewardChanged: GameEvent.PassCardFarmRewardChange,
    boxChanged: GameEvent.PassCardFarmBoxChange,
  },
} as const;

export type PassKind = keyof typeof passes;
/**
 * False for the funds, such as GRADE_FUND, which share the enum but have no entry above. After a
 * true result the number can be used as a key of `passes`.
 */
export const isPass = (kind: number): kind is PassKind => kind in passes;
