import { describe, expect, test } from "vitest";
import { GeneralItemId as Id, BattlePropertyType as Property, UseLogicType } from "../../../../src/config/enums.ts";
import { magicNetCommands, mountCommands } from "../../../../src/net/commands/mounts.ts";
import { Deed, ErrorCode, figureOf, grant, item, rowOf, rowsOf, strengthOf, VETERAN } from "../../../server/index.ts";
import { Mount } from "../../../tables/world/looks/ids.ts";
import { fragmentItem } from "../../../tables/world/looks/seniorPieces.ts";
import { BareClient, newServer } from "../../../testkit/BareClient.ts";
import "../../../testkit/player.ts";
import { Ball } from "../rows/magicNet.ts";
import { ENERGY_BERRY, HORSESHOE } from "../rows/mount.ts";

function heroOfLevel(level: number): BareClient {
  const client = new BareClient(newServer());
  client.player.town.change(() => void (client.player.role.level = level));
  return client;
}

describe.each([
  { part: "mounts", commands: mountCommands, id: Mount.FOX, logic: UseLogicType.MOUNT, push: "14-51" },
  { part: "magicNet", commands: magicNetCommands, id: Ball.MOON, logic: UseLogicType.MAGIC_NET, push: "19-50" },
] as const)("senior $part", ({ part, commands, id, logic, push }) => {
  const { 2: wear, 3: takeOff, 6: unlock, 7: addStar } = commands;
  const piece = { value: id };

  test("fragments, ownership and the top star are checked", () => {
    const client = heroOfLevel(40);
    const refused = [wear, addStar, unlock].map((command) => client.ask(command, piece));
    expect(refused).toEqual([ErrorCode.notOwned, ErrorCode.notOwned, ErrorCode.notEnough]);
    grant(client.player, [item(fragmentItem(logic, id), 500)]);
    expect([client.ask(unlock, piece), client.ask(unlock, piece), client.ask(unlock, { value: 1 })]).toMatchObject([
      { id, star: 1 },
      ErrorCode.alreadyClaimed,
      ErrorCode.failed,
    ]);
    for (let star = 2; star <= 10; star++) expect(client.ask(addStar, piece)).toMatchObject({ star });
    expect(client.ask(addStar, piece)).toBe(ErrorCode.levelMax);
  });

  test("only the first wearing puts the skill in use, and taking it off leaves that", () => {
    const client = heroOfLevel(40);
    const gear = client.player[part];
    gear.stars.set(id, 4);
    client.ask(wear, piece);
    client.ask(takeOff, piece);
    expect([client.heard().includes(push), [...strengthOf(client.player).passiveSkill.values()]]).toEqual([true, [4]]);
    gear.skillId = 0;
    client.ask(wear, piece);
    expect([client.heard().includes(push), gear.skillId]).toEqual([false, 0]);
  });
});

test("one key pays what finishes the step, at most the stock", () => {
  const client = heroOfLevel(14);
  const { backpack, deeds } = client.player;
  const oneKey = () => [client.ask(mountCommands[5]), backpack.count(HORSESHOE)];
  expect(oneKey()).toMatchObject([{ upgradeCfgId: 2 }, 4n]);
  expect(oneKey()).toMatchObject([{ upgradeCfgId: 3 }, 0n]);
  expect(oneKey()).toEqual([ErrorCode.notEnough, 0n]);
  grant(client.player, [item(HORSESHOE, 2)]);
  expect([...oneKey(), deeds.value(Deed.MOUNT_UPGRADE)]).toMatchObject([{ upgradeCfgId: 3, smithCount: 2 }, 0n, 3]);
});

test("empowering raises only a field below its top, and stops at the success", () => {
  const client = heroOfLevel(20);
  const { mounts, backpack } = client.player;
  mounts.fields.set(1, 20).set(2, 19).set(3, 20);
  grant(client.player, [item(ENERGY_BERRY, 50)]);
  expect(client.ask(mountCommands[9])).toMatchObject({ fieldId: 2, level: 20 });
  // After 19 failures the chance is certain.
  expect(backpack.count(ENERGY_BERRY)).toBeGreaterThanOrEqual(30n);
  expect([mounts.failCount, client.ask(mountCommands[8])]).toEqual([0, ErrorCode.levelMax]);
});

test("a refit is a property source, and takes no guide beyond the top level", () => {
  const client = heroOfLevel(30);
  const { player } = client;
  const health = () => strengthOf(player).basicProperty.get(Property.GLOBAL_HP)!;
  const before = health();
  grant(player, [item(Id.MOUNT_REFIT_GUIDE, 100)]);
  const refit = (id: number, guides: number) => client.ask(mountCommands[10], { values: [id, guides] });
  expect([refit(2, 1), refit(1, -1), refit(1, 100)]).toMatchObject([
    ErrorCode.notOwned,
    ErrorCode.failed,
    { level: 10 },
  ]);
  expect([player.backpack.count(Id.MOUNT_REFIT_GUIDE), health() - before]).toEqual([37n, 180n]);
});

test("townsfolk ride what fits their level, and all that the pages spend is sold", () => {
  const { town } = newServer().prepare(VETERAN);
  for (const townsman of town.folk) expect(figureOf(townsman).mountId !== 0).toBe(townsman.role.level >= 14);
  const sold = rowsOf("ShopGoods").flatMap(({ items }) => items.map(({ itemId }) => itemId));
  const pieces = rowsOf("Mount").filter(({ disable }) => !disable);
  for (const id of [26, 27, 14, ...pieces.flatMap(({ itemId }) => itemId || [])]) {
    expect([sold.includes(id), rowOf("GeneralItem", id).obtainSourceIds.length > 0], `item ${id}`).toEqual([
      true,
      true,
    ]);
  }
});
