/*
 * Holds what tells one fund or tier from another, and finds its goods and reward steps. Callers
 * pick a row by its kind or tier; the goods id then comes from the global parameters and the steps
 * from the config table. The keys of `funds` and `tiers` double as the `type` of the config rows,
 * so a changed key would find other steps or none.
 */
import { DataCache, FunctionOpenEnum, GameEvent, globalParam, models, RedDef } from "../../../game/kit.ts";
import { PassCardEnum } from "../PassCardEnum.ts";

/** All in which the grade fund and the box fund differ. */
export const funds = {
  [PassCardEnum.GRADE_FUND]: {
    functionId: FunctionOpenEnum.FUND_PLAYER_GRADE,
    requests: "passCardGradeFund",
    goodsParam: "fundShopGoodPlayerGrade",
    redKey: RedDef.Red_PassCard_GradeFund_GetAll,
    changed: GameEvent.PassCardGradeFundChange,
    title: "角色等级基金",
    picture: "grade",
    // A function, so that each call reads the level of that moment rather than the one at loading.
    progress: (): number => models.LoginModel.playerLevel,
  },
  [PassCardEnum.BOX_FUND]: {
    functionId: FunctionOpenEnum.FUND_TREASURE_BOX,
    requests: "passCardBoxFund",
    goodsParam: "fundShopGoodTreasureBox",
    redKey: RedDef.Red_PassCard_BoxFund_GetAll,
    changed: GameEvent.PassCardBoxFundChange,
    title: "宝箱等级基金",
    picture: "box",
    progress: (): number => models.EquipmentModel.getBoxLv(),
  },
} as const;

export type FundKind = keyof typeof funds;
/**
 * Narrows a plain number, so that it may index `funds`.
 */
export const isFund = (kind: number): kind is FundKind => kind in funds;

/** The tiers of the tollgate fund, by the `type` of their steps. */
export const tiers = {
  4: {
    goodsParam: "fundShopGoodTollgateOne",
    picture: "tollgate1",
    tabKey: RedDef.Red_PassCard_TollgateFund_RewardTab1,
    redKey: RedDef.Red_PassCard_TollgateFund_RewardTab1_OneKey,
  },
  5: {
    goodsParam: "fundShopGoodTollgateTwo",
    picture: "tollgate2",
    tabKey: RedDef.Red_PassCard_TollgateFund_RewardTab2,
    redKey: RedDef.Red_PassCard_TollgateFund_RewardTab2_OneKey,
  },
  6: {
    goodsParam: "fundShopGoodTollgateThree",
    picture: "tollgate3",
    tabKey: RedDef.Red_PassCard_TollgateFund_RewardTab3,
    redKey: RedDef.Red_PassCard_TollgateFund_RewardTab3_OneKey,
  },
} as const;

export type Tier = keyof typeof tiers;
export const TIERS: readonly Tier[] = [4, 5, 6];

export const goodsIdOf = ({ goodsParam }: (typeof funds)[FundKind] | (typeof tiers)[Tier]): number =>
  globalParam()[goodsParam];

/**
 * Keeps the table's order; a type without rows gives an empty list.
 */
export const stepsOf = (type: FundKind | Tier) =>
  DataCache.tables.TbFundRewardConfig.getDataList().filter((step) => step.type === type);

/**
 * Flattens the lists of the steps into one without adding up: an item that two steps pay appears
 * twice.
 */
export const extraRewardsOf = (type: FundKind | Tier) => stepsOf(type).flatMap(({ extraReward }) => extraReward);
