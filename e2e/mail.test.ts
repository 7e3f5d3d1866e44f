/*
 * Opens the mailboxes of two players side by side, sends a letter to one of them on the server,
 * and checks that the other's stays empty.
 */
import { expect } from "vitest";
import type { Player } from "../sandbox/server/index.ts";
import { flow } from "./driver/flow.ts";

flow("two players have their own mailboxes, and a letter reaches only its own", async (world) => {
  const empty = { player: ({ mails }: Player) => void Object.assign(mails, { list: [], expired: new Map() }) };
  const [ann, bob] = [await world.enter("ann", empty), await world.enter("bob", { ...empty, language: "en" })];
  for (const game of [ann, bob]) {
    await game.tap("featureBtn");
    await game.tap("MailBtn");
    await game.until("notHasMaill");
  }

  world.server.prepare("bob").mails.send({ title: "Nuts", content: "They are ripe." });
  await bob.tap("closeBtn");
  await bob.until("mailBtn_redDot");
  await bob.tap("MailBtn");
  await bob.tap("clickBtn");
  expect(await bob.windows()).toContain("MailDetailsView");
  // Gives a misdirected letter time to show; without the wait the last check could pass too soon.
  await ann.wait(1);
  await ann.until("notHasMaill");
});
