import { ShopEnum } from "../../../config/enums.ts";
import { FunctionOpenEnum as Feature, RedDef } from "../../../game/kit.ts";

const POINTS = 900005020;
const SUMMONS = 900005021;
const SCORE = 900005022;

const sprint = (dot: string, shopId: number, rulesText: number, valueText = POINTS) => ({
  dot,
  shopId,
  rulesText,
  valueText,
});

/** The nine races, in the order in which they are asked for. The families' has neither missions nor packs. */
export const sprints = new Map<Feature, ReturnType<typeof sprint>>([
  [Feature.FAMILY_WISH_SPRINT, sprint(RedDef.Red_Limit_Sprint_Family_Wish, 0, 900005010)],
  [Feature.WISH_SPRINT, sprint(RedDef.Red_Limit_Sprint_Wish, ShopEnum.SHOP_301, 900005011)],
  [Feature.TECHNOLOGY_SPRINT, sprint(RedDef.Red_Limit_Sprint_Technology, ShopEnum.SHOP_302, 900005012)],
  [Feature.HALIDOM_SPRINT, sprint(RedDef.Red_Limit_Sprint_Halidom, ShopEnum.SHOP_303, 900005013)],
  [Feature.PARTNER_SPRINT, sprint(RedDef.Red_Limit_Sprint_Partner, ShopEnum.SHOP_304, 900005014, SUMMONS)],
  [Feature.SKILL_SPRINT, sprint(RedDef.Red_Limit_Sprint_Skill, ShopEnum.SHOP_305, 900005015, SUMMONS)],
  [Feature.SOUL_SPRINT, sprint(RedDef.Red_Limit_Sprint_Soul, ShopEnum.SHOP_306, 900005016)],
  [Feature.MOUNT_SPRINT, sprint(RedDef.Red_Limit_Sprint_Mount, ShopEnum.SHOP_307, 900005017)],
  [Feature.TOLLGATE_SPRINT, sprint(RedDef.Red_Limit_Sprint_Tollgate, ShopEnum.SHOP_309, 900005018, SCORE)],
]);

export const isFamilySprint = (id: Feature): boolean => id === Feature.FAMILY_WISH_SPRINT;
