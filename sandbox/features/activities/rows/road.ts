// The growth road and the crazy primitive man.
import {
  MissionLogicEnum as Deed,
  FunctionOpenEnum as Feature,
  GeneralItemId as Id,
  ShopEnum,
} from "../../../../src/config/enums.ts";
import { BuyLimitEnum } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../../tables/rows.ts";
import type { Words } from "../../../tables/world/words.ts";
import { forMoney, goods, limited } from "../../shop/rows/goods.ts";

/**
 * The keys decide which deeds a goal may name, so a goal without a wording fails the type check.
 * The road puts the number into the text itself, while the pages further down leave the
 * placeholder in.
 */
const wordings = {
  [Deed.GRADE]: ["等级达到%s级", "等級達到%s級", "Reach level %s"],
  [Deed.OPEN_TREASURE_BOX]: ["开启宝箱%s次", "開啟寶箱%s次", "Open the box %s times"],
  [Deed.SELL_EQUIP]: ["出售%s件装备", "出售%s件裝備", "Sell %s pieces of gear"],
  [Deed.DRAW_SKILL]: ["召唤技能%s次", "召喚技能%s次", "Summon %s skills"],
  [Deed.DRAW_PARTNER]: ["召唤伙伴%s次", "召喚夥伴%s次", "Summon %s partners"],
  [Deed.ARENA]: ["挑战竞技场%s次", "挑戰競技場%s次", "Fight %s times in the arena"],
} as const satisfies Partial<Record<Deed, Words>>;
type Goal = readonly [deed: keyof typeof wordings, target: number, reward: ReturnType<typeof item>];

/** The targets grow with the step: a day of the road, or a later page. */
const goalsAt = (step: number): Goal[] => [
  [Deed.GRADE, 5 + 3 * step, item(Id.DIAMOND, 50 * step)],
  [Deed.OPEN_TREASURE_BOX, 60 * step, item(Id.RADISH, 40 * step)],
  [Deed.DRAW_SKILL, 15 * step, item(Id.SKILL_TICKET, 10 + step)],
  [Deed.DRAW_PARTNER, 15 * step, item(Id.PEER_TICKET, 10 + step)],
  step % 2
    ? [Deed.SELL_EQUIP, 40 * step, item(Id.COIN, 5000 * step)]
    : [Deed.ARENA, step, item(Id.SPEED_UP_TICKET, 2 * step)],
];

export const ROAD_DAYS = 7;
/**
 * Turns a shop's id back into its day, which works because the seven shops have consecutive ids.
 * Any other shop gives a number outside 1 to 7, so the caller has to check the range.
 */
export const dayOfShop = (shopId: number): number => shopId - ShopEnum.SHOP_501 + 1;

const WHOLE_DAY = text("完成当天的全部任务", "完成當天的全部任務", "Finish all missions of the day");
const WORTH = text("超值", "超值", "Value");
const ROAD = text("成长之路", "成長之路", "Growth road");

// Day 3 asks for level 14, 180 boxes, 45 skills, 45 partners and 120 pieces of gear sold, as rows
// 31 to 35. Row 39 rewards the whole day with 400 diamonds. Even days ask for arena fights in
// place of the sales.
for (let day = 1; day <= ROAD_DAYS; day++) {
  const goals = goalsAt(day);
  const missions = goals.map(([logicId, target, reward], index) => {
    // Mapping gives a plain array without the promise of three words, hence the defaults; the
    // wordings above have all three.
    const [cn = "", tc = "", en = ""] = wordings[logicId].map((words) => words.replace("%s", String(target)));
    const goal = { logicId, logicParam: String(target), logicParamLimit: target };
    return { id: day * 10 + index + 1, day, descId: text(cn, tc, `${en} `), ...goal, reward };
  });
  // Asks for as many finished missions as the day has goals, taken from the list so that a goal
  // added there is counted too. The row itself isn't among them.
  const summary = { logicId: Deed.MISSION_FINISH, logicParam: String(goals.length), logicParamLimit: goals.length };
  rows("GrownRoad", [
    ...missions,
    { id: day * 10 + 9, day, descId: WHOLE_DAY, ...summary, reward: item(Id.DIAMOND, 100 + 100 * day) },
  ]);

  // Must stay the reverse of dayOfShop, by which the server tells which day a sold good belongs
  // to.
  const shop = ShopEnum.SHOP_501 + day - 1;
  const ticket = day % 2 ? Id.SKILL_TICKET : Id.PEER_TICKET;
  const once = limited(BuyLimitEnum.FOREVER);
  rows("Shop", [{ id: shop, functionOpen: Feature.GROWN_ROAD, name: ROAD }]);
  // The first good has no price term, unlike the two after it. It grows with the day, from 30
  // radishes to 90, while the paid ones change only their ticket, by odd and even days.
  rows("ShopGoods", [
    goods(shop, shop * 1000 + 1, ["今天的干粮", "今天的乾糧", "Today's lunch"], [item(Id.RADISH, 20 + 10 * day)], once),
    goods(
      shop,
      shop * 1000 + 2,
      ["浇浇水", "澆澆水", "A little water"],
      [item(Id.DIAMOND, 60), item(ticket, 20)],
      once,
      forMoney(6),
      { label: `title:${WORTH},des:800%` },
    ),
    goods(
      shop,
      shop * 1000 + 3,
      ["施施肥", "施施肥", "A lot of compost"],
      [item(Id.DIAMOND, 300), item(ticket, 60), item(Id.RADISH, 300)],
      once,
      forMoney(30),
      { label: `title:${WORTH},des:500%` },
    ),
  ]);
}

const ALL_CLAIMED = text("领取本页全部奖励", "領取本頁全部獎勵", "Claim all rewards of the page");

// Pages 1 and 2 take their goals from steps 3 and 8 of the same formula. The first therefore asks
// for 120 pieces of gear sold, as 3 is odd, and the second for 8 arena fights.
[3, 8].forEach((step, index) => {
  const page = index + 1;
  const missions = goalsAt(step).map(([logicId, target, reward], nth) => {
    const [cn, tc, en] = wordings[logicId];
    return {
      id: page * 100 + nth + 1,
      page,
      descId: text(cn, tc, en),
      logicId,
      logicParam: String(target),
      rewardDatas: [reward],
    };
  });
  const rewardDatas = [item(Id.DIAMOND, 1000 * page), item(Id.SOUL_KEY, 2 * page), item(Id.PEER_TICKET, 30 * page)];
  // The big prize has the round number, 100 or 200, and its missions 101 to 105 or 201 to 205. The
  // bigPrize flag matters to the server, which counts claimed missions for this row instead of a
  // deed.
  const prize = {
    id: page * 100,
    page,
    bigPrize: true,
    descId: ALL_CLAIMED,
    logicId: Deed.MISSION_FINISH,
    logicParam: String(missions.length),
    rewardDatas,
  };
  rows("CrazyPrimitiveManMission", [...missions, prize]);
});
