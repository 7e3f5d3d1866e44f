// The order of the main missions, from the tables alone. A hero is only sure to have what earlier missions have asked of him.
import { expect, test } from "vitest";
import { FunctionOpenEnum as Feature, GeneralItemId as Id } from "../../../src/config/enums.ts";
import { ItemPreConditionEnum, OpenCondiType } from "../../../src/config/openEnums.ts";
import { Deed, findRow, rowOf, rowsOf, type TableRow } from "../../server/index.ts";
import { Source } from "../../tables/world/progress/sources.ts";
import "../index.ts";

type Mission = TableRow<"MainMission">;
/**
 * Tables leave a price out where nothing is paid, so null and undefined have to pass.
 */
type Price = { readonly itemId: number } | null | undefined;
interface Needs {
  readonly gates: readonly Feature[];
  readonly items: readonly number[];
}

/**
 * Takes one gate or several, and prices as rows or bare item ids. A missing price becomes an empty
 * list and vanishes in `flatMap`: a price with item 7, then null, then 5 gives items 7 and 5.
 * Amounts are dropped here, so the tests ask whether an item can be had, not whether there is
 * enough of it.
 */
const needs = (gate: Feature | Feature[], ...paid: readonly (Price | number)[]): Needs => ({
  gates: [gate].flat(),
  items: paid.flatMap((price) => (typeof price === "number" ? price : (price?.itemId ?? []))),
});
const fighting = () => needs([]);
const box = () => needs(Feature.EQUIP_OPEN, Id.RADISH);
const title = () => needs([Feature.FACTION, Feature.TITLE]);
const copy = (type: number) => needs(rowOf("CopyType", type).functionOpenId, rowOf("CopyType", type).item);
/**
 * The function in which an item is used up. For items it doesn't know it answers no gate, and then
 * only the steps of the mission's guide bring gates in.
 */
const spentOn = (itemId: number): Feature[] => {
  if (itemId === rowOf("MountEmpower", 0).upgradeItem?.itemId) return [Feature.MOUNT_EMPOWER];
  return itemId === Id.MOUNT_REFIT_GUIDE ? [Feature.MOUNT_REFIT] : [];
};

/** By the first part of the mission's parameter. The gates of the places that its guide points at come on top. */
const needsByGoal: Partial<Record<number, (kind: number) => Needs>> = {
  [Deed.KILL_MONSTER]: fighting,
  [Deed.TOLLGATE]: fighting,
  [Deed.GRADE]: fighting,
  [Deed.ONLINE_REWARD]: fighting,
  [Deed.OPEN_TREASURE_BOX]: box,
  [Deed.SELL_EQUIP]: box,
  [Deed.EQUIP_QUALITY]: box,
  [Deed.FIGHT_POWER]: box,
  // The price of a level stands in the row of the level before: for box level 2 it is read from
  // row 1. Only this last step is looked at, not those that lead up to it.
  [Deed.BOX_GRADE]: (level) => needs(Feature.EQUIP_BOX_UPGRADE, rowOf("AutoTreasureBoxCondi", level - 1).propData),
  [Deed.RECEIVE_PREDICTION]: () => needs(Feature.PREDICTION),
  [Deed.SHOP_BUY]: () => needs(Feature.SHOP_MAIN),
  [Deed.DRAW_SKILL_TOTAL]: () => needs(Feature.SUMMON_SKILL, Id.SKILL_TICKET),
  [Deed.DRAW_PARTNER_TOTAL]: () => needs(Feature.SUMMON_PARTNER, Id.PEER_TICKET),
  [Deed.SKILL_ON]: () => needs([Feature.SUMMON_SKILL, Feature.SKILL_CONFIG], Id.SKILL_TICKET),
  [Deed.STRENGTHEN_SKILL]: () => needs([Feature.SUMMON_SKILL, Feature.SKILL_CONFIG], Id.SKILL_TICKET),
  [Deed.PARTNER_ON]: () => needs([Feature.SUMMON_PARTNER, Feature.PARTNER_CONFIG], Id.PEER_TICKET),
  [Deed.STRENGTHEN_PARTNER]: () => needs([Feature.SUMMON_PARTNER, Feature.PARTNER_CONFIG], Id.PEER_TICKET),
  [Deed.TITLE_LEVEL]: title,
  // Stage 1 needs no more than the title does. From stage 2 on the trial has to be open too.
  [Deed.FACTION_TRANSFER_STAGE]: (stage) =>
    stage < 2 ? title() : needs([Feature.TITLE, Feature.COPY_FACTION_TRANSFER]),
  [Deed.MOUNT_UPGRADE]: (step) => needs(Feature.MOUNT_UPGRADE, rowOf("MountUpgrade", step - 1).upgradeItem),
  [Deed.ARTIFACT_LV]: (level) => needs(Feature.ARTIFACT_SYS, rowOf("ArtifactUpGrade", level - 1).itemData),
  // The parameter is ignored: any relic goal needs both the item for drawing and the item for
  // upgrading.
  [Deed.HALIDOM_LV]: () =>
    needs(Feature.HALIDOM_SYS, rowOf("HalidomDraw", 0).itemData, rowOf("HalidomUpGrade", 1).itemData),
  [Deed.SOUL_ON]: () => needs(Feature.SOUL_SYS, rowOf("SoulDraw", 1).needItemId),
  // Here the first part of the parameter is the item itself, as in "item:count".
  [Deed.CONSUME_ITEM]: (itemId) => needs(spentOn(itemId), itemId),
  [Deed.COPY]: copy,
  [Deed.COPY_TIMES]: copy,
  [Deed.ARENA]: () => needs(Feature.ARENA, Id.CHALLENGE),
  [Deed.JOIN_ADVERSARIAL]: () => needs(Feature.LADDER_ARENA),
  [Deed.FAMILY_CONTRIBUTE]: () => needs(Feature.FAMILY_BASE),
  [Deed.FAMILY_SINGLE_BOSS]: () => needs(Feature.FAMILY_SINGLE_BOSS),
  // Pickaxes grow back by a rule of the mine, which no table shows.
  [Deed.HOME_MINING_TIME]: () => needs(Feature.HOME_ALL),
  [Deed.HOME_INSTITUTE_COMPLET]: () => needs(Feature.HOME_INSTITUTE, rowsOf("HomeInstituteUpgrade")[0]!.item),
  [Deed.HOME_FARM_PLANT]: () => needs(Feature.HOME_FARM, Id.LOW_SEED),
  [Deed.HOME_FARM_RECEIVE]: () => needs(Feature.HOME_FARM, Id.LOW_SEED),
  [Deed.HOME_ALTAR_ITEM]: () => needs(Feature.HOME_ALTAR, Id.VEGETABLE),
  // Parking needs a mount as well as the park, hence the second gate.
  [Deed.HOME_PARK]: () => needs([Feature.HOME_PARK, Feature.MOUNT_UPGRADE]),
};

/**
 * Taken to be in playing order, with ids that count up by one: the last row serves as the end of
 * the story, and id - 1 as the mission before.
 */
const chain = rowsOf("MainMission");
const nameOf = ({ id, logicId, logicParam }: Mission): string => `${id}. ${Deed[logicId]} ${logicParam}`;

/**
 * Joins what the goal needs with the gates of every place its guide leads to.
 */
function needsOf(mission: Mission): Needs {
  const known = needsByGoal[mission.logicId];
  // A goal without an entry stops the test, so that a new kind of mission can't slip through
  // unchecked.
  if (!known) throw new Error(`What does ${nameOf(mission)} need?`);
  // `parseInt` stops at the colon, so "3:5" gives 3 and "5" gives 5. An empty parameter gives NaN,
  // which does no harm as long as the goal's entry ignores its argument.
  const { gates, items } = known(Number.parseInt(mission.logicParam, 10));
  const onTheWay: Feature[] = [];
  // Follows `nextId` until no row has that id, so the steps of a guide mustn't form a ring. A step
  // without a view or a function adds `NONE`, which counts as open.
  for (let step = findRow("Guide", mission.guideId); step; step = findRow("Guide", step.nextId))
    onTheWay.push(findRow("ViewConfig", step.viewConfigId)?.functionOpenId ?? Feature.NONE);
  return { gates: [...gates, ...onTheWay], items };
}

/** The most that the missions before this one have asked for. */
const asked = (goal: Deed, { id }: Mission): number =>
  Math.max(1, ...chain.filter((row) => row.id < id && row.logicId === goal).map((row) => Number(row.logicParam)));

/**
 * Whether the function is sure to be open when this mission begins. All its conditions must hold,
 * and a banned function is never open.
 */
function isOpen(gate: Feature, at: Mission): boolean {
  if (gate === Feature.NONE) return true;
  // The least that is certain at that moment. The mission's own goal doesn't count yet, hence id -
  // 1, and the server is taken to be in its first day. Right after the mission for level 10, a
  // gate at level 10 is open and one at 11 is closed.
  const reached: Record<number, number> = {
    [OpenCondiType.PLAYER_LEVEL]: asked(Deed.GRADE, at),
    [OpenCondiType.TOLLGATE]: asked(Deed.TOLLGATE, at),
    [OpenCondiType.MISSION_FINISH]: at.id - 1,
    [OpenCondiType.SERVER_OPEN_DAY]: 1,
  };
  const { forceBan, openConditions } = rowOf("FunctionOpen", gate);
  // A condition of a type not listed in `reached` compares undefined with a number, which is
  // false, so the function counts as closed.
  return !forceBan && openConditions.every(({ type, param }) => reached[type]! >= Number(param));
}

/** An older reward is no source: it may have been spent. */
function hasSource(itemId: number, at: Mission): boolean {
  // The default serves the first mission, which has no mission before it to give a reward.
  const isAmong = (items: readonly Price[] = []): boolean => items.some((price) => price?.itemId === itemId);
  const { recoverLimitTime, obtainSourceIds } = rowOf("GeneralItem", itemId);
  const isForSale = ({ items, belongShopId, preCondition }: TableRow<"ShopGoods">): boolean =>
    isAmong(items) &&
    rowOf("Shop", belongShopId).functionOpen === Feature.GROCERY_SHOP &&
    preCondition.every(
      ({ conditionEnum, param }) =>
        conditionEnum === ItemPreConditionEnum.PLAYER_LEVEL && Number(param) <= asked(Deed.GRADE, at),
    );
  // Mine and farm only count once their own function is open at this mission.
  const isHomeMade = (source: Source): boolean =>
    [Source.MINE, Source.FARM].includes(source) && isOpen(rowOf("ObtainSource", source).functionOpenId, at);
  // One source is enough. Loot counts only from the first tollgate, which everybody reaches, and a
  // copy's item only if the copy has a `recoverLimit`.
  return (
    isAmong(findRow("MainMission", at.id - 1)?.rewardDatas) ||
    isAmong(rowsOf("Tollgate")[0]!.hookOnl.map(({ item }) => item)) ||
    isAmong(rowsOf("CopyType").map(({ item, recoverLimit }) => (recoverLimit ? item : null))) ||
    recoverLimitTime.length > 0 ||
    Boolean(rowOf("GeneralItem", itemId).price) ||
    rowsOf("ShopGoods").some(isForSale) ||
    obtainSourceIds.some(isHomeMade)
  );
}

test("no mission needs a function that opens after it", () => {
  // Gathers every offender before comparing, so that one run shows them all, each named like "12.
  // GRADE 5" with the closed function behind it.
  const early = chain.flatMap((mission) =>
    needsOf(mission).gates.flatMap((gate) => (isOpen(gate, mission) ? [] : `${nameOf(mission)}: ${Feature[gate]}`)),
  );
  expect(early).toEqual([]);
});

test("no mission needs an item without a source", () => {
  const lacking = chain.flatMap((mission) =>
    needsOf(mission).items.flatMap((itemId) =>
      hasSource(itemId, mission) ? [] : `${nameOf(mission)}: item ${itemId}`,
    ),
  );
  expect(lacking).toEqual([]);
});

// Catches a function whose condition lies beyond the story. With 45 as the highest level that a
// mission asks for, one that opens at 46 would be listed here.
test("at the last mission every function is open that isn't banned", () => {
  const closed = rowsOf("FunctionOpen").filter(({ id, forceBan }) => !forceBan && !isOpen(id, chain.at(-1)!));
  expect(closed.map(({ id }) => Feature[id])).toEqual([]);
});
