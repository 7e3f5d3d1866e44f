import { ItemPreConditionEnum as Kind } from "../../config/openEnums.ts";
import type { ShopGoods } from "../../config/records/shop.ts";
import { playerProgress } from "../../game/gate/openConditions.ts";
import { DataCache, DateHelper, models } from "../../game/kit.ts";

/** A kind that isn't here is for the server alone to check. */
const tests: { readonly [kind: number]: (param: string) => boolean } = {
  [Kind.PLAYER_LEVEL]: (level) => models.LoginModel.playerLevel >= Number(level),
  // The home has no level that could be reached.
  [Kind.HOME_LEVEL]: () => false,
  [Kind.LADDER_DAN]: (rank) => (models.ArenaModel.info?.rank ?? 0) >= Number(rank),
  [Kind.FAMILY_LEVEL]: (level) => {
    const family = models.FamilyModel.familyData?.myFamily;
    return !family || (family.familyLevel ?? 0) >= Number(level);
  },
  [Kind.GOODS_SELL_OUT]: (goodsId) => models.ShopModel.checkSellOut(Number(goodsId)),
  [Kind.MAIN_HOOK_ID]: (tollgateId) => playerProgress.getHookTollgateId() >= Number(tollgateId),
  [Kind.COPY_TOLLGATE]: (param) => {
    const [copyId = 0, level = 0] = param.split("_").map(Number);
    const record = models.CopyModel.getCopyElementResultById(copyId);
    if (!record) return true;
    const reached = DataCache.tables.TbCopyTollgate.get(record.maxTollgateId ?? 0)?.level ?? 0;
    return level < reached || (level === reached && record.tollgatePassed === true);
  },
  [Kind.VIP_LEVEL]: (level) => models.WelfareModel.vipLevel >= Number(level),
};

export function meetsPreconditions({ preCondition }: ShopGoods): boolean {
  for (const { conditionEnum, param } of preCondition) {
    // The server's age has the last word: what follows it isn't looked at.
    if (conditionEnum === Kind.SERVER_OPEN_DAY_GE) return DateHelper.GetOpenServerDay() >= Number(param);
    if (tests[conditionEnum]?.(param) === false) return false;
  }
  return true;
}

export const lacksVipLevel = ({ preCondition }: ShopGoods): boolean =>
  preCondition.some(({ conditionEnum, param }) => conditionEnum === Kind.VIP_LEVEL && !tests[conditionEnum]?.(param));

/** Whether it takes the place of that goods, once that is sold out. */
export const follows = ({ preCondition: [first] }: ShopGoods, goodsId: number): boolean =>
  first?.conditionEnum === Kind.GOODS_SELL_OUT && Number(first.param) === goodsId;
