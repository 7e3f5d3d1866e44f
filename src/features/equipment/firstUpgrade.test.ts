/*
 * Plays the box upgrade step of the guide in the whole game and checks that the guide stays on
 * screen before each tap and is gone once the upgrade runs.
 */
import { expect, test } from "vitest";
import { Step } from "../../../sandbox/tables/world/progress/guides.ts";
import { shows, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { GuideManager } from "../../game/guide/GuideManager.ts";

test.each([0, 1])("the guide leads through the first upgrade, with %i of two segments bought", async (segments) => {
  const { visitor, wait, player } = await wholeGame({
    player: ({ box }) => Object.assign(box, { level: 1, segments }),
  });
  GuideManager.instance.onShowGuide(Step.GROW_THE_BOX);
  // With one segment bought the taps are boxLvBtn, buyButton, startBtn; with none, buyButton comes
  // twice.
  for (const name of ["boxLvBtn", ...Array<string>(2 - segments).fill("buyButton"), "startBtn"]) {
    await wait(1);
    expect(shows("GuideView")).toBe(true);
    await visitor.tap(name);
  }
  await wait(1);
  expect([player.box.upTime > 0, shows("GuideView")]).toEqual([true, false]);
});
