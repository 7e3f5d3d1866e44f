import { afterAll, expect, test } from "vitest";
import { enterGame } from "./enter.ts";
import { closeBrowser } from "./game.ts";

afterAll(closeBrowser);

test("a full mailbox is read and emptied", async () => {
  const game = await enterGame("flow-mail");
  await game.tap("featureBtn");
  await game.picture("feature-menu");
  await game.tap("MailBtn");
  await game.picture("mail-expired");
  await game.tap("RewardsView");
  await game.picture("mail");
  await game.tap("clickBtn");
  await game.picture("mail-details");
  await game.tap("sureButton");
  await game.picture("mail-reward");
  await game.tap("RewardsView");
  await game.tap("receiveAllBtn");
  await game.picture("mail-rewards");
  await game.tap("RewardsView");
  await game.picture("mail-read");
  await game.tap("delectAllBtn");
  await game.picture("mail-empty");
  await game.tap("closeBtn");
  expect(game.errors).toEqual([]);
  await game.close();
});
