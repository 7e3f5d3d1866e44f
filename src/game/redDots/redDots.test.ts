/*
 * Checks how counts travel through the tree of badges, using the one shared manager with its real
 * keys. A listener notes each change as "key=count", so the tests can compare both the order of
 * the events and their values. Links added by a test stay for the later ones; only the counts are
 * put back.
 */
import { afterEach, expect, test } from "vitest";
import { startFramework } from "../../../sandbox/testkit/framework.ts";
import { endGame } from "../../boot/endGame.ts";
import "../../boot/login/index.ts";
import { Node } from "../../engine/core/Node.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { redMarks } from "../../framework/mvc/redMarks.ts";
import { RedDef } from "../../framework/redDots/RedDef.ts";
import { vemo } from "../../framework/vemo.ts";
import { RedDotManager } from "./RedDotManager.ts";

const dots = RedDotManager.instance;
const heard: string[] = [];
vemo.message.on(GameEvent.OnRedDotNumUpdate, (_event: string, key: string) =>
  heard.push(`${key}=${dots.GetRedDotNum(key)}`),
);
// The reset itself sends events, so the list is emptied after it, not before.
afterEach(() => {
  dots.Reset();
  heard.length = 0;
});

test("a change rises from the leaf to the first badge whose sum stays", () => {
  dots.SetRedDotNum(RedDef.Red_Mail_New, 2);
  expect(heard.splice(0)).toEqual(["Red_Mail_New=2", "Red_Mail=2", "Red_Main_Role_Head=2", "Red_Root=2"]);
  // None of these three may be heard: the first changes nothing, the second aims at a badge that
  // sums its children, the third has no node.
  dots.SetRedDotNum("Red_Mail_New", 2);
  dots.SetRedDotNum("Red_Mail", 9);
  dots.SetRedDotNum("No_Such_Key", 1);
  expect([heard, dots.GetRedDotNum("Red_Mail"), dots.GetRedDotNum("No_Such_Key")]).toEqual([[], 2, 0]);
  dots.Reset();
  expect(dots.GetRedDotNum("Red_Root")).toBe(0);
});

test("a key that comes at run time counts from its next change on", () => {
  // Hooks a branch under a parent made at run time. The leaf's change then climbs through the new
  // link to the menu's badge.
  dots.AddRedDot("Red_Copy_Chase_Thief", { parent: "Red_Copy_Tab_900003334" });
  dots.SetRedDotNum("Red_Copy_Chase_Thief_Item", 1);
  expect(dots.GetRedDotNum("Menum_Uncharted")).toBe(1);
});

test("a key never comes to stand beneath itself", () => {
  // Red_Mail_New already hangs below Red_Mail. The walk up from it meets Red_Mail and stops before
  // linking, so the old parent stays and the sum is 1, not endless.
  dots.AddRedDot("Red_Mail", { parent: "Red_Mail_New" });
  dots.SetRedDotNum("Red_Mail_New", 1);
  expect([dots.GetRedDotNum("Red_Mail"), dots.GetRedDot("Red_Mail")?.Parent?.Name]).toEqual([1, "Red_Main_Role_Head"]);
});

test("a mark follows its key until it is let go", () => {
  const node = new Node();
  const release = redMarks.bind!(node, "Red_Mail");
  const seen = [node.active];
  for (const count of [1, 0]) {
    dots.SetRedDotNum("Red_Mail_Receive", count);
    seen.push(node.active);
  }
  release();
  // Once released, the mark no longer hears its key and stays hidden although the count is 1.
  dots.SetRedDotNum("Red_Mail_Receive", 1);
  expect([...seen, node.active]).toEqual([false, true, false, false]);
});

test("a logout puts out every badge", () => {
  startFramework();
  dots.SetRedDotNum(RedDef.Red_Mail_New, 1);
  endGame();
  // The first four events came from lighting the badge, the last four from putting it out, again
  // from the leaf upwards.
  expect(heard.slice(-4)).toEqual(["Red_Mail_New=0", "Red_Mail=0", "Red_Main_Role_Head=0", "Red_Root=0"]);
});
