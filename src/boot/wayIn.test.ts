import { expect, onTestFinished, test, vi } from "vitest";
import "../features/index.ts";
import "../../sandbox/features/index.ts";
import { VETERAN } from "../../sandbox/server/index.ts";
import { inNode } from "../../sandbox/tour/inNode.ts";
import { logIn } from "../../sandbox/tour/launch.ts";
import { Outing } from "../../sandbox/tour/Outing.ts";
import { output } from "../engine/base/console.ts";
import { GameEvent } from "../framework/events/GameEvent.ts";
import { vemo } from "../framework/vemo.ts";
import { UIModuleEvent } from "../framework/window/UIModuleManager.ts";

test("once the game shows, its greetings open in their order; after a logout none is left over for the next hero", async () => {
  vi.spyOn(output, "log").mockImplementation(() => {});
  const outing = new Outing({ name: "MainView", window: "MainView" }, "cn", inNode);
  onTestFinished(() => outing.end());
  const { visitor } = outing;
  let shown: string[] = [];
  vemo.message.on(UIModuleEvent.OpenUI, (_event, window) => void shown.push(String(window)));
  vemo.message.on(GameEvent.LoadFinish, () => void (shown = []));

  await logIn(visitor, VETERAN);
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await logIn(visitor, "newcomer");
  await visitor.wait(2);
  expect(shown).toEqual([]);

  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await logIn(visitor, VETERAN);
  await visitor.wait(2);
  const greetings = ["HookView", "NoticeView", "DiscountBenefitsView", "AncientGiftView", "WarCarGiftView"];
  expect(shown.filter((window) => greetings.includes(window))).toEqual(greetings);
});
