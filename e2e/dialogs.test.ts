import { afterAll, expect, test } from "vitest";
import { closeBrowser, Game } from "./game.ts";

afterAll(closeBrowser);

/** Opens a dialog, keeps its picture, and gives what its opener heard. */
async function answer(game: Game, opener: string, button: string, picture: string): Promise<string | null> {
  await game.tap(opener);
  await game.picture(`dialog-${picture}`);
  if (button) await game.tap(button);
  else await game.page.mouse.click(20, 1200, { delay: 40 });
  return game.text("answerLabel");
}

/** Toasts come and go by themselves. */
async function toast(game: Game, picture: string): Promise<string | null> {
  const text = await game.text("content/Label");
  await game.page.waitForTimeout(250);
  await game.picture(`dialog-${picture}`);
  return text;
}

async function pass(game: Game, language: string, told: string): Promise<void> {
  await game.tap("toastBtn");
  expect(await toast(game, `toast-${language}`)).toBe(told);
  expect(await answer(game, "promptBtn", "btn_ok", `prompt-${language}`)).toBe("map");
  expect(await answer(game, "tipsBtn", "", `tips-${language}`)).toBe("cancel");
  expect(await answer(game, "longBtn", "sureButton", `long-${language}`)).toBe("sure");
  expect(await answer(game, "costBtn", "sureButton", `cost-${language}`)).toBe("paid false");
  expect(await answer(game, "inputBtn", "cancelButton", `input-${language}`)).toBe("cancel");
  await answer(game, "renameBtn", "", `rename-${language}`);
  await answer(game, "languageBtn", "BtnClose", `language-${language}`);
}

test("every shared dialog opens, answers and looks right, in Chinese and English", async () => {
  const game = await Game.open("?scene=dialogs");
  await pass(game, "cn", "胡萝卜不够了，宝箱正盯着你看");
  await game.tap("languageBtn");
  await game.tap("Language_2");
  await game.tap("BtnClose");
  await pass(game, "en", "Out of carrots. The treasure box is staring at you.");

  // Ticked, the question isn't asked a second time.
  await game.tap("todayBtn");
  await game.tap("noPrompt");
  await game.picture("dialog-today");
  await game.tap("sureButton");
  await game.tap("todayBtn");
  expect(await game.text("answerLabel")).toBe("skipped");

  await game.tap("renameBtn");
  await game.tap("enterBtn");
  expect(await toast(game, "rename-refused")).toBe("Please write 1 to 6 characters");
  await game.tap("inputEditBox");
  await game.page.keyboard.type("Snail");
  await game.tap("enterBtn");
  expect(await game.text("answerLabel")).toBe("Snail");

  // While the game waits, nothing can be tapped.
  await game.tap("busyBtn");
  await game.place("Spinner");
  await game.picture("dialog-busy");
  await game.tap("renameBtn");
  expect(await game.windows()).not.toContain("ChangeInputeView");
  expect(game.errors).toEqual([]);
  await game.close();
});
