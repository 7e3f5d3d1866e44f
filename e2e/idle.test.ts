/*
 * Prepares a strong player on the server, then plays as him: claims the offline reward, watches
 * the idle battle until five tollgates are passed, and claims once more. The server's player
 * object stays in reach throughout, so that backpack and deeds can be compared with what the page
 * shows.
 */
import { expect } from "vitest";
import { Deed, HOUR, rowsOf } from "../sandbox/server/index.ts";
import { GeneralItemId } from "../src/config/enums.ts";
import { flow } from "./driver/flow.ts";

flow("the idle battle passes five tollgates at high speed, and its rewards are claimed", async (world) => {
  // Strong enough for the first chapter, and back after two hours.
  const player = world.server.prepare("wanderer");
  player.role.level = 100;
  // No guide and no announcement gets in his way.
  player.mainMission.begin(3);
  player.previews.receivedIds = rowsOf("Prediction").map(({ id }) => id);
  // These two hours come back as 02:00:00 in the time label.
  player.idle.leftAt = player.clock.date() - 2 * HOUR;
  player.idle.speedUpUntil = player.clock.date() + HOUR;
  const carrots = (): bigint => player.backpack.count(GeneralItemId.RADISH);
  const game = await world.open();
  await game.ask("logIn", "wanderer");
  await game.ask("closeOffers");

  const claim = async (picture: string): Promise<void> => {
    await game.until("HookView");
    await game.picture(picture);
    const shown = BigInt((await game.text("HookView/boxLabel"))!);
    // Read before the tap, since the claim itself raises the count.
    const before = carrots();
    await game.tap("HookView/startBtn");
    await game.until("RewardsView");
    expect(shown).toBeGreaterThan(0n);
    // The battle loots meanwhile.
    expect(carrots() - before).toBeGreaterThanOrEqual(shown);
    await game.closePopUps();
  };
  await game.tap("NoticeView/BtnClose");
  expect(await game.text("HookView/timeLabel")).toBe("02:00:00");
  await claim("idle-offline");

  const sights = new Map([
    ["BattleVsView", "idle-banner"],
    ["TimeLimitText", "idle-boss"],
    ["VictoryLogo", "idle-victory"],
  ]);
  const titles = new Set<string | null>();
  // 1200 waits of half a second make ten minutes; after them the flow fails and names the last
  // title seen. Index 4 is the fifth tollgate.
  for (let left = 1200; player.deeds.value(Deed.TOLLGATE) < rowsOf("Tollgate")[4]!.id; left--) {
    expect(left, `stuck at ${[...titles].at(-1)}`).toBeGreaterThan(0);
    await game.wait(0.5);
    titles.add(await game.text("TollgateTitleNameText"));
    for (const [name, picture] of sights) {
      const shows = await game.ask("shows", name);
      // Only the first delete of a name returns true, so each sight is pictured once, and a name
      // left in the map was never seen.
      if (shows && sights.delete(name)) await game.snapshot(picture);
    }
  }
  expect([titles.size, [...sights.keys()]]).toEqual([5, []]);

  // What these tollgates have unlocked is announced one after another.
  do {
    await game.closePopUps();
    await game.wait(3);
  } while ((await game.windows()).includes("FunctionUnlockView"));
  await game.tap("onlineRewardsBtn");
  await claim("idle-online");
});
