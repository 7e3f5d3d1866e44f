// Every "Go": what it opens or points at, and whether a finger gets there.
import { expect, test } from "vitest";
import { vemo } from "../../../src/framework/vemo.ts";
import { VToggle } from "../../../src/framework/widgets/VToggle.ts";
import { GuideManager } from "../../../src/game/guide/GuideManager.ts";
import { Deed, findRow, rowOf, rowsOf, type TableRow } from "../../server/index.ts";
import { shows, wholeGame } from "../../testkit/wholeGame.ts";
import { isWithin, nameOf, nodeNamed, touchedAt } from "../../tour/screen.ts";

/** Of the missions' guides, every sixth. `SWEEP=all` follows them all. */
const SHARE = process.env.SWEEP === "all" ? 1 : 6;

test("every way to a mission or an item ends at something that a finger reaches", async () => {
  const { until, wait, visitor } = await wholeGame({
    // The lesson is about the first planks.
    player: ({ box }) => box.growTo(2),
  });
  const guides = GuideManager.instance;
  const lost: string[] = [];

  /** Follows the hand, and taps where it points. */
  const follow = async (way: string, places: readonly number[]): Promise<void> => {
    for (const place of places) {
      const { widgetName } = rowOf("ViewConfig", place);
      await until(() => shows("guideContent") || !shows("GuideView"));
      const hand = nodeNamed("guideContent");
      const widget = vemo.gui.root.getChildByPath(widgetName);
      // The guide passes over a tab that is open already.
      if (widget?.getComponent(VToggle)?.isChecked) continue;
      if (!hand || !widget) return void lost.push(`${way}: nobody sees ${widgetName}`);
      const touched = touchedAt(hand.worldPosition);
      if (!isWithin(touched, widget)) lost.push(`${way}: ${touched && nameOf(touched)} lies over ${widgetName}`);
      await visitor.tapAt(hand.worldPosition);
      await wait(0.6);
    }
  };

  for (const { id, viewConfigId } of rowsOf("ObtainSource")) {
    await visitor.closePopUps();
    guides.onGoto(id);
    await wait(0.1);
    await follow(`source ${id}`, [viewConfigId]);
  }
  const tapped = [...rowsOf("MainMission"), ...rowsOf("TitleMission")].flatMap(({ guideId }) => guideId || []);
  const shown = rowsOf("Prediction").flatMap(({ guideId }) => guideId || []);
  const all = [...new Set([...tapped, ...shown])];
  for (const guideId of all.filter((_, index) => index % SHARE === 0)) {
    await visitor.closePopUps();
    const steps: TableRow<"Guide">[] = [];
    for (let step = findRow("Guide", guideId); step; step = findRow("Guide", step.nextId)) steps.push(step);
    const [first] = steps;
    // A tap on a mission without a lesson is a jump, and leads no further than one step.
    const jumps = first && !first.dialogId && !first.forceGuide && !shown.includes(guideId);
    if (jumps) guides.onJumpTo(first.viewConfigId);
    else guides.onShowGuide(guideId);
    await wait(0.1);
    while (shows("GuideDialogue")) await visitor.tapAt({ x: 360, y: 640 });
    const places = steps.flatMap(({ viewConfigId }) => viewConfigId || []);
    await follow(`guide ${guideId}`, jumps ? places.slice(0, 1) : places);
  }
  expect(lost).toEqual([]);
}, 300_000);

test("only a mission that is done by itself shows no way", () => {
  const waysOf = [
    ...rowsOf("DailyMission").map(({ logicId, obtainSourceId }) => [logicId, obtainSourceId] as const),
    ...[...rowsOf("MainMission"), ...rowsOf("TitleMission")].map(({ logicId, guideId }) => [logicId, guideId] as const),
  ];
  const wayless = waysOf.flatMap(([logicId, way]) => (way ? [] : Deed[logicId]));
  expect([...new Set(wayless)]).toEqual(["LOGIN", "FACTION_AWAKEN"]);
});
