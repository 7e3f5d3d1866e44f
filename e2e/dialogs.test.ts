/*
 * Opens a test page whose buttons each bring up a shared dialog and whose label shows what the
 * dialog answered. The first flow goes through the answers in one sitting, so a dialog left open
 * would block the next tap.
 */
import { expect } from "vitest";
import { flow } from "./driver/flow.ts";

const besideTheDialog = { x: 20, y: 1200 };

flow("the shared dialogs answer their opener", async (world) => {
  const game = await world.open({ page: "dialogs" });
  // Taps the names in order and then reads the label; without names it just reads.
  const answer = async (...taps: string[]): Promise<string | null> => {
    for (const name of taps) await game.tap(name);
    return game.text("answerLabel");
  };
  expect(await answer("promptBtn", "btn_ok")).toBe("map");
  expect(await answer("longBtn", "sureButton")).toBe("sure");
  expect(await answer("costBtn", "sureButton")).toBe("paid false");
  await game.tap("tipsBtn");
  await game.wait(0.5);
  await game.tapAt(besideTheDialog);
  expect(await answer()).toBe("cancel");
  // Ticked, the question isn't asked a second time.
  expect(await answer("todayBtn", "noPrompt", "sureButton", "todayBtn")).toBe("skipped");

  await answer("languageBtn", "Language_2", "BtnClose", "renameBtn", "enterBtn");
  expect(await game.text("content/Label")).toBe("Please write 1 to 6 characters");
  // The helper for typing would press return as well, but here enterBtn is to send the name.
  await game.tap("inputEditBox");
  await game.page.keyboard.type("Snail");
  expect(await answer("enterBtn")).toBe("Snail");

  // While the game waits, nothing can be tapped.
  const rename = await game.ask("reach", "renameBtn");
  // The place is asked for beforehand, because asking for it waits until a tap can get through,
  // which the busy state prevents.
  await game.tap("busyBtn");
  await game.tapAt(rename);
  expect(await game.windows()).not.toContain("ChangeInputeView");
});

flow("a tap that never gets through names the node and the open windows", async (world) => {
  const game = await world.open({ page: "dialogs" });
  await game.tap("tipsBtn");
  await expect(game.tap("longBtn")).rejects.toThrow(/No tap reaches longBtn: TipsView.*open: DialogsView, TipsView/);
});
