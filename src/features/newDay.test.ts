/*
 * Lets midnight pass in a running game and checks two things: that open windows redraw what
 * depends on the day, and that the client asks the server for fresh data without repeating a
 * request.
 */
import { expect, test, vi } from "vitest";
import { HOUR, MINUTE } from "../../sandbox/server/index.ts";
import { play } from "../../sandbox/testkit/journeys.ts";
import { toCopyPage } from "../../sandbox/tour/copies.ts";
import { shownIn } from "../../sandbox/tour/screen.ts";
import type { Step } from "../../sandbox/tour/stop.ts";
import { CopyTypeEnum } from "../config/openEnums.ts";
import { director } from "../engine/core/Director.ts";
import { Label } from "../engine/text/Label.ts";

/**
 * Gives the matched part of each label on screen, not its whole string; labels without a match add
 * nothing.
 */
const labels = (pattern: RegExp): string[] =>
  shownIn(director.scene).flatMap((node) => node.getComponent(Label)?.string.match(pattern) ?? []);

// A row holds the name, the way to the window, the pattern to look for, and the matches before and
// after midnight.
test.each<[string, readonly Step[], RegExp, string[], string[]]>([
  ["the gifts for today's payments go", ["BtnFunctionAncientGift"], /￥\d+/, ["￥30"], []],
  [
    "the guard's next level comes closer",
    toCopyPage(CopyTypeEnum.GUARD_PRINCESS),
    /\d天后解锁/,
    ["4天后解锁"],
    ["3天后解锁"],
  ],
])("in a window that is open at midnight %s", async (_name, way, pattern, before, after) => {
  const { skip } = await play({ way });
  expect(labels(pattern)).toEqual(before);
  await skip(12 * HOUR + MINUTE);
  expect(labels(pattern)).toEqual(after);
});

test("what a new day may have changed is asked for once", async () => {
  // A research that ends meanwhile would be asked for on its own account.
  const { skip, stage } = await play({ player: ({ institute }) => institute.finish() });
  // The spy is set after the game has started, so requests from the login aren't among those
  // compared.
  const requests = vi.spyOn(stage.server.faults, "take");
  await skip(12 * HOUR + MINUTE);
  const asked = requests.mock.calls.map(([request]) => request);
  // An entry whose first place lies before its own is a repeat: for a, b, a the filter leaves the
  // last a.
  expect(asked.filter((request, index) => asked.indexOf(request) < index)).toEqual([]);
  // Without this the check above would also pass if nothing had been asked at all.
  expect(asked).toContain("33-1");
});
