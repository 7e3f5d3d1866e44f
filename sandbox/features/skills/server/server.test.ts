/*
 * Runs the shared rules of skills and partners through one set of cases, then looks at stored
 * plans and at the townsfolk. Each case starts from a new server, makes a player by logging in a
 * BareClient, and changes that player either through requests (ask) or directly inside
 * town.change. What the server answers or sends unasked (heard) is then compared.
 */
import { describe, expect, test } from "vitest";
import { partnerCommands, skillCommands } from "../../../../src/net/commands/skills.ts";
import { battleDataOf, ErrorCode, grant, item, VETERAN } from "../../../server/index.ts";
import { BareClient, newServer } from "../../../testkit/BareClient.ts";
import "../../../testkit/player.ts";
import { fragmentOf } from "./Collection.ts";

describe.each([
  { part: "skills", commands: skillCommands, main: 11 },
  { part: "partners", commands: partnerCommands, main: 12 },
] as const)("$part", ({ part, commands, main }) => {
  test("a card is told before the backpack, and each slot as it opens", () => {
    const client = new BareClient(newServer());
    const { player } = client;
    const card = fragmentOf(player[part].rows[0]!);
    grant(player, [item(card, 3)]);
    expect([client.heard()[0], player.backpack.count(card)]).toEqual([`${main}-51`, 2n]);
    player.town.change(() => player.idle.standAt(118));
    // Standing at 118 opens nothing by itself; reaching level 5 as well opens slots 0, 1 and 2. A
    // message without a value counts as slot 0.
    expect(client.heard(commands[50])).toEqual([]);
    player.town.change(() => void (player.role.level = 5));
    expect(client.heard(commands[50]).map(({ value = 0 }) => value)).toEqual([0, 1, 2]);
  });

  test("nobody is put on unowned, into a locked slot or twice, nor raised without fragments", () => {
    const client = new BareClient(newServer());
    const { player } = client;
    const [first, second] = player[part].rows.map(({ id }) => player[part].idOf(id));
    player.role.level = 5;
    player.town.change(() => player.idle.standAt(112));
    grant(player, [item(fragmentOf(player[part].rows[0]!), 1)]);
    // Sends the id under both names, so one helper serves skills and partners alike.
    const put = (id: bigint | undefined, index: number) =>
      client.ask(commands[4], { skillId: id, partnerId: id, index });
    expect([
      put(second, 0),
      put(first, 2),
      put(first, 0),
      put(first, 1),
      client.ask(commands[7], { value: first }),
    ]).toEqual([ErrorCode.notOwned, ErrorCode.locked, { value: true }, ErrorCode.inUse, ErrorCode.notEnough]);
  });

  test("the veteran's plans are the same after the next login", () => {
    const world = newServer();
    const client = new BareClient(world, VETERAN);
    // The order matters: plan 3 is chosen before it is named, and the answer kept in before must
    // survive leaving and logging in again.
    client.ask(commands[3], { value: 3 });
    client.ask(commands[6]);
    client.ask(commands[2], { planId: 3, name: "三" });
    const before = client.ask(commands[1]);
    expect(before).toMatchObject({ curPlan: 3, indexMax: 4, planMap: { size: 3 } });
    client.leave();
    expect(new BareClient(world, VETERAN).ask(commands[1])).toEqual(before);
  });
});

test("seasoned townsfolk fight with skills and partners", () => {
  const seasoned = new BareClient(newServer()).player.town.folk.filter(({ role }) => role.level >= 30);
  // Without this, an empty list would let the loop below pass unseen.
  expect(seasoned.length).toBeGreaterThan(0);
  for (const townsman of seasoned) {
    // indexMax is the highest slot index, counted from zero, so 4 means five partners.
    expect(battleDataOf(townsman).partnerMap?.size).toBe(townsman.partners.indexMax + 1);
    expect(townsman.skills.fielded.length).toBeGreaterThan(0);
  }
});
