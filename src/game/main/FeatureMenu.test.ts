import { expect, test, vi } from "vitest";
import { openWindow, tap, text } from "../../../sandbox/testkit/windows.ts";
import { FunctionOpenEnum } from "../../config/enums.ts";
import { plugForTest } from "../../framework/slots/testing.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { FunctionManager } from "../gate/FunctionManager.ts";
import { menuOpeners, ProxyFeature } from "./FeatureMenu.ts";

test("the menu shows what is open, in the table's order, and makes way for most windows", async () => {
  const opened: string[] = [];
  for (const name of ["LuckyTurnBtn", "PowerSavingBtn", "RankBtn", "FriendBtn", "MailBtn"] as const) {
    plugForTest(menuOpeners, { [name]: () => opened.push(name) });
  }
  const gate = vi.spyOn(FunctionManager.instance, "checkFunctionOpen");
  gate.mockImplementation((id) => id !== FunctionOpenEnum.FRIEND);
  const { view } = await openWindow(ProxyFeature);
  const shown = view.MailBtn.node.parent!.children.filter(({ active }) => active);
  expect(shown.map(({ name }) => name)).toEqual(
    ["MailBtn", "PowerSavingBtn", "RankBtn", "LuckyTurnBtn"].map((name) => `Button@${name}`),
  );
  expect(text("userIdLabel")).toBe(`UID:${GameManager.playerUid.toString(16)}`);

  tap("MailBtn");
  expect([opened, ProxyFeature.IsOpened()]).toEqual([["MailBtn"], true]);
  gate.mockReturnValue(false);
  tap("RankBtn");
  expect([opened, ProxyFeature.IsOpened()]).toEqual([["MailBtn"], true]);
  tap("PowerSavingBtn");
  expect([opened, ProxyFeature.IsOpened()]).toEqual([["MailBtn", "PowerSavingBtn"], false]);
});
