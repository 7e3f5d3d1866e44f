/*
 * Plays the same flow under two surroundings, a channel's page and a phone app. Traffic on the
 * page's websocket tells when a wave was won, and the calls that the surroundings record tell what
 * the game asked of them. The flow then switches the account and enters a second time.
 */
import { expect } from "vitest";
import { Hook_TollgateWaveReward_SubCMD } from "../src/net/commands/battle.ts";
import { MyExternalMessage } from "../src/net/messages/envelope.ts";
import { flow } from "./driver/flow.ts";
import type { Game } from "./driver/Game.ts";
import { channelPage, phoneApp, type Surroundings } from "./driver/surroundings.ts";

/** Only the page has it. */
declare const surroundings: Surroundings;

/** Counts the waves for which the server has answered the client's claim. */
function countWaves({ page }: Game): () => number {
  let waves = 0;
  // The event comes only for sockets opened from now on, so the flow calls countWaves before it
  // enters the game.
  page.on("websocket", (socket) =>
    socket.on("framereceived", ({ payload }) => {
      const { cmdMerge, responseStatus } = MyExternalMessage.decode(payload as Buffer);
      // An answer with a responseStatus other than zero does not count as a wave.
      if (cmdMerge === Hook_TollgateWaveReward_SubCMD.id && !responseStatus) waves++;
    }),
  );
  return () => waves;
}

const calls = ({ page }: Game): Promise<string[]> => page.evaluate(() => surroundings.calls);

/** The login has no account to type: the surroundings tell it. */
async function enter(game: Game): Promise<void> {
  await game.tap("privacyToggle");
  await game.tap("enterBtn");
}

for (const [name, before] of [
  ["on a channel's page", channelPage],
  ["in the phone app", phoneApp],
] as const) {
  flow(`${name} a player wins a wave, buys something and goes on with another account`, async (world) => {
    const game = await world.openLive({ query: "hosted", before });
    const waves = countWaves(game);
    await enter(game);
    await game.until("shopBtn");
    await expect.poll(waves, { timeout: 60_000 }).toBeGreaterThan(0);
    await game.closePopUps();
    for (const button of ["shopBtn", "groceriesToggle", "enter1Btn"]) await game.tap(button);
    await game.until("RewardsView");
    await game.picture(`host-${before.name}`);
    // Compares the whole list, so a call too many or out of order fails too.
    expect(await calls(game)).toEqual(["login", "VIP 3, 橡果大家庭", "pay 6"]);

    await game.page.evaluate((account) => surroundings.switchTo(account), `new-${before.name}`);
    await enter(game);
    await game.until("GuideDialogue");
    expect(await calls(game)).toContain("created");
  });
}
