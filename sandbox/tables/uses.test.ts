// What players pay for, draw and win has to be of use to them.
import { expect, test } from "vitest";
import { GeneralItemId as Id, ShopEnum, UseLogicType as Use } from "../../src/config/enums.ts";
import { BuyEnum } from "../../src/config/openEnums.ts";
import type { FieldKind, Kind, RecordClass } from "../../src/config/schema.ts";
import { type TableName, tableRecords } from "../../src/config/tableRecords.ts";
import { parseItemAmounts } from "../../src/game/common/itemAmounts.ts";
import { shopCommands } from "../../src/net/commands/shop.ts";
import { RUSH } from "../features/home/rows/park.ts";
import "../features/index.ts";
import { findRow, rowsOf, type TableRow, VETERAN } from "../server/index.ts";
import { BareClient, newServer } from "../testkit/BareClient.ts";
import { world } from "./index.ts";
import { Source } from "./world/progress/sources.ts";

/** The columns that say what something costs. In all others, an item is something to be had. */
const prices = [
  /^GlobalParam\..*(Consume|Create|Update|Reset|NeedItem|Recovery|ChallengeItem)\b/,
  /\.(consume|cost|price|money|upgradeItem|upgradeItemId|upItem|unlockItem|needItemId|speedUpId|lastSpeedUpId)\b/,
  /^(AutoTreasureBoxCondi\.propData|FamilyContribute\.itemData|Halidom\w+\.itemData|ArtifactUpGrade\.itemData)\b/,
  /^(AncientTreasuryPlan|HomeFarmItem|HomeMiningOpt|HomeParkAdorn|SummonPartner|SummonSkill)\.itemId$/,
  /^(CopyType|HomeInstituteUpgrade)\.item\b/,
  // The fragments that make a rare piece.
  /^(Mount|Back)\.itemId$/,
  /^Artifact\.itemStarCondition$/,
];
/** No way leads to the net, so what is made for it is of no use. */
const OUT_OF_REACH = /^MagicNet/;

/** What rules count or spend without a column that names it. */
const spentByRules: readonly number[] = [
  Id.RADISH,
  Id.EXP,
  Id.CHALLENGE,
  Id.MOUNT_REFIT_GUIDE,
  Id.VEGETABLE,
  Id.LUCKY_GACHAPON_COIN,
  Id.WARRIOR_POINTS,
  Id.KNIGHT_POINTS,
  Id.FARM_BUILD_POINT,
  RUSH,
];
const fragments = [Use.MOUNT, Use.ARTIFACT, Use.MAGIC_NET, Use.WING];

type Found = (column: string, itemId: number) => void;

/** Tells each item that a value names, and the column in which it does. */
function eachItem(kind: FieldKind, value: unknown, column: string, found: Found): void {
  if (!value) return;
  if ("fields" in kind) {
    for (const [name, field] of Object.entries((kind as RecordClass).fields))
      eachItem(field, (value as Record<string, unknown>)[name], `${column}.${name}`, found);
    return;
  }
  const { form, of, target, names } = kind as Kind;
  if (form === "list") for (const one of value as unknown[]) eachItem(of!, one, column, found);
  else if (form === "map")
    for (const [, one] of value as Iterable<[number, unknown]>) eachItem(of!, one, column, found);
  else if (form === "optional") eachItem(of!, value, column, found);
  else if ([target, names].includes("GeneralItem")) found(column, value as number);
}

test("all that is sold, drawn or won can be used", () => {
  const useful = new Set(spentByRules);
  const gained = new Map<number, string>();
  for (const table of Object.keys(tableRecords) as TableName[]) {
    if (OUT_OF_REACH.test(table)) continue;
    for (const row of world.of(table)) {
      eachItem(tableRecords[table] as unknown as RecordClass, row, table, (column, itemId) => {
        if (prices.some((price) => price.test(column))) useful.add(itemId);
        else gained.set(itemId, column);
      });
    }
  }
  for (const { id, useLogic } of rowsOf("GeneralItem")) {
    if (!useLogic) continue;
    if (!fragments.includes(useLogic.logic)) useful.add(id);
    if (![Use.GIFT_NORMAL, Use.GIFT_OPTIONAL].includes(useLogic.logic)) continue;
    for (const { itemId } of parseItemAmounts(useLogic.param)) gained.set(itemId, `gift ${id}`);
  }
  expect([...gained].filter(([itemId]) => !useful.has(itemId))).toEqual([]);
});

type Stock = readonly [table: TableName, rows: readonly object[]];
const all = (...tables: TableName[]): Stock[] => tables.map((table) => [table, world.of(table)]);
const shelf = (shopId: ShopEnum): Stock[] => [
  ["ShopGoods", world.of("ShopGoods").filter(({ belongShopId }) => belongShopId === shopId)],
];
/** What the places hold to which a look for an item leads. Cards, crops and sold equipment come by chance. */
const stocks: Partial<Record<Source, Stock[]>> = {
  [Source.MAIN_SCREEN]: all("Tollgate"),
  [Source.DAILY_MISSIONS]: all("DailyMission", "DailyMissionActive"),
  [Source.SHOP]: [],
  [Source.DIAMONDS]: shelf(ShopEnum.SHOP_1021),
  [Source.SUPPLIES]: shelf(ShopEnum.SHOP_1022),
  [Source.MATERIALS]: shelf(ShopEnum.SHOP_1023),
  [Source.GACHAPON]: all("LuckyGachaponMission"),
  [Source.TREASURY]: shelf(ShopEnum.SHOP_803),
  [Source.MINE]: all("HomeMining"),
  [Source.FARM_SHOP]: all("HomeFarmShop"),
};

test("an item is to be had where its sources lead", () => {
  const misled = rowsOf("GeneralItem").flatMap(({ id, obtainSourceIds }) =>
    obtainSourceIds.flatMap((source: Source) => {
      const held = new Set<number>();
      for (const [table, rows] of stocks[source] ?? [])
        for (const row of rows)
          eachItem(tableRecords[table] as unknown as RecordClass, row, table, (_column, itemId) => held.add(itemId));
      return !stocks[source] || held.has(id) ? [] : `item ${id} from ${Source[source]}`;
    }),
  );
  expect(misled).toEqual([]);
});

const ownedOnce = [Use.APPELLATION, Use.AVATAR_FRAME, Use.CHAT_BUBBLE, Use.AVATAR];
/** A card or a pass is no item: its goods only unlock it. */
const isOwnedOnce = ({ items }: TableRow<"ShopGoods">): boolean =>
  items.every(({ itemId }) => ownedOnce.includes(findRow("GeneralItem", itemId)?.useLogic?.logic ?? Use.NONE));

test("what can be owned once is sold once", () => {
  const client = new BareClient(newServer(), VETERAN);
  const buy = ({ id, buyEnum }: TableRow<"ShopGoods">): unknown =>
    buyEnum === BuyEnum.INTER_BUY ? client.pay(id) : client.ask(shopCommands[2], { shopGoodsId: id, count: 1 });
  const goods = rowsOf("ShopGoods").filter(isOwnedOnce);
  for (const one of goods) buy(one);
  expect(goods.flatMap((one) => (typeof buy(one) === "number" ? [] : one.id))).toEqual([]);
});
