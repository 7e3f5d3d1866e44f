/*
 * Lets a scripted newcomer play until the mission for his first partner is behind him, checking
 * before each move that neither his time nor his carrots have run out.
 */
import { expect } from "vitest";
import { Deed, MINUTE, rowsOf } from "../sandbox/server/index.ts";
import { GeneralItemId } from "../src/config/enums.ts";
import { flow } from "./driver/flow.ts";
import { Newcomer } from "./driver/Newcomer.ts";

flow("the guide and the mission bar lead a new hero to his first skill and his first partner", async (world) => {
  const game = await world.open({ language: "en" });
  await game.ask("logIn", "newcomer");
  const player = world.server.prepare("newcomer");
  const { id: lastMission } = rowsOf("MainMission").find(({ logicId }) => logicId === Deed.PARTNER_ON)!;
  // Six minutes on the player's clock, the same one that the loop reads.
  const deadline = player.clock.date() + 6 * MINUTE;

  const newcomer = new Newcomer(game, player);
  // Equality still counts as unfinished: the loop ends only when a later mission has begun.
  while (player.mainMission.id <= lastMission) {
    expect(player.clock.date(), `stuck at mission ${player.mainMission.id}`).toBeLessThan(deadline);
    expect(player.backpack.count(GeneralItemId.RADISH), "carrots").toBeGreaterThan(0n);
    await newcomer.move();
  }
  await game.closePopUps();
  await game.picture("newcomer");
  expect([Deed.SKILL_ON, Deed.PARTNER_ON].map((deed) => player.deeds.value(deed))).toEqual([1, 1]);
});
