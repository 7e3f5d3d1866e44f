/*
 * Follows one battle on a test page, taking screenshots by the way and reading the page's own
 * state label to know when each moment has come. The steps build on each other: the fight has to
 * reach x 360 before the switch to the arena can show that the place starts again at 0.
 */
import { expect } from "vitest";
import { flow } from "./driver/flow.ts";

flow(
  "the trial map shows through both cameras: it travels, shakes, changes its place and follows the window",
  async (world) => {
    // A page of its own, since its window is resized.
    const game = await world.open({ page: "battle", browser: {} });
    const waitFor = async (state: RegExp): Promise<void> => {
      // Gives up after 120 rounds of half a game second, so 60 seconds; the label is read again
      // before each count.
      for (let left = 120; !state.test((await game.text("stateLabel")) ?? ""); left--) {
        expect(left, `waiting for ${state}`).toBeGreaterThan(0);
        await game.wait(0.5);
      }
    };
    const isMeadow = async (): Promise<boolean> => {
      const [red, green] = await game.color("mapSp");
      // The two maps are told apart by the colour at mapSp alone: more green than red means the
      // meadow.
      return green! > red!;
    };

    await waitFor(/monsters [1-9]/);
    await game.wait(3);
    await game.snapshot("battle-wave");
    expect(await isMeadow()).toBe(true);
    await waitFor(/walking/);
    await game.snapshot("battle-walk");
    await waitFor(/fighting.* x 360/);
    await game.tap("shakeBtn");
    await game.snapshot("battle-shake");

    await game.tap("arenaBtn");
    await game.wait(3);
    await game.snapshot("battle-arena");
    expect([await isMeadow(), await game.text("stateLabel")]).toEqual([
      false,
      expect.stringMatching(/monsters 1, x 0/),
    ]);

    await game.tap("meadowBtn");
    await game.page.setViewportSize({ width: 540, height: 1200 });
    // The new size must have reached the page and a frame must have passed before the game's time
    // goes on.
    await game.page.waitForFunction("innerHeight === 1200 && new Promise(requestAnimationFrame)");
    await game.wait(3);
    await game.snapshot("battle-resized");
    expect(await isMeadow()).toBe(true);
  },
);
