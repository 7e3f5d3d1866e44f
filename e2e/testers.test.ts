/*
 * Checks a tester's tools with a real mouse and keyboard: how a debug button looks under the
 * pointer, and which keys the game keeps from the browser.
 */
import { expect } from "vitest";
import { flow } from "./driver/flow.ts";

flow("the debug menu feels the mouse, and a tester's keys reach the battle and not the browser", async (world) => {
  const game = await world.enter("newcomer");
  const { page } = game;
  await game.tap("debugBtn");
  await game.tap("Battle Debug/tittle");

  // Moves the mouse to the named node, but always measures the red of "God".
  const groundOfGod = async (hovered: string): Promise<number> => {
    const { x, y } = await game.ask("reach", hovered);
    await page.mouse.move(x, y);
    return (await game.color("God"))[0]!;
  };
  // The left side runs first: red under the pointer must be lower than with the pointer elsewhere.
  expect(await groundOfGod("God")).toBeLessThan(await groundOfGod("Ban Shoot"));

  // It hears a key after the game has.
  await page.evaluate("window.addEventListener('keydown', (event) => { window.taken = event.defaultPrevented; })");
  const taken = async (key: string): Promise<unknown> => {
    await page.keyboard.press(key);
    return page.evaluate("window.taken");
  };
  const answers = [];
  for (const key of ["F9", "F9", "F10", "F11", "a"]) answers.push(await taken(key));
  // The function keys are held back from the browser; "a" isn't, yet the log shows that the game
  // heard it.
  expect(answers).toEqual([true, true, true, true, false]);
  expect(await game.logs()).toContain("log Release a key");
});
