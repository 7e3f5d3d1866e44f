/*
 * Checks that pages behind tabs appear exactly when they should: not after the player has left,
 * again after a failed load, and in the language chosen last. The first two tests play with the
 * timing of loading, by closing a page at once or by making its load fail for a while. The last
 * one switches the language under open pages and then through the game's own window.
 */
import { expect, test, vi } from "vitest";
import { shows, text, wholeGame } from "../../sandbox/testkit/wholeGame.ts";
import { toPass } from "../../sandbox/tour/passList.ts";
import { assetManager } from "../engine/assets/AssetManager.ts";
import { LocalizationManager } from "../framework/text/LocalizationManager.ts";
import { navigationPages } from "../game/main/mainSlots.ts";
import { PassCardEnum } from "./passcard/PassCardEnum.ts";

test("a tab's page that still loads when the player goes on doesn't appear later", async () => {
  const { wait } = await wholeGame();
  const { Role, Partner, Uncharted, Home, Family } = navigationPages;
  const pages = { RoleView: Role, PartnerView: Partner, CopyView: Uncharted, HomeView: Home, FamilyView: Family };
  // Opened and closed with no wait between, so a page that loads asynchronously is closed before
  // its load can end.
  for (const page of Object.values(pages)) {
    page!.open();
    page!.close();
  }
  await wait(2);
  expect(Object.keys(pages).filter(shows)).toEqual([]);
  // Having been closed while loading must not keep a page from opening later.
  Home!.open();
  await wait(1);
  expect(shows("HomeView")).toBe(true);
});

test.each<[left: string, chosen: string, way: (string | ReturnType<typeof toPass>)[]]>([
  ["MountEmpowerView", "MountSeniorView", ["menuBtnItemBox", "mountNode", "empowerToggle", "seniorToggle"]],
  ["PassCardView", "PrivilegeCardView", ["BtnFunctionChargeGift", "privilegeToggle"]],
  ["PassCardDetailRewardView", "PassCardDetailTaskView", [toPass(PassCardEnum.PASS_CARD_ACTIVE), "taskToggle"]],
  ["LimitChargeAccumulateView", "LimitChargeDailyView", ["BtnFunctionLimitCharge", "dailyToggle"]],
  ["PassTollgateGiftView", "PassTollgateSupplyView", ["BtnFunctionPassTollgate", "supplyToggle"]],
  ["GrownRoadMissionView", "GrownRoadShopView", ["BtnFunctionGrownRoad", "GrownRoadView/shopToggle"]],
])("the line has lost %s and %s: when it is back, the tab that the player is at gets its page", async (...pages) => {
  const [left, chosen, way] = pages;
  const { visitor, wait } = await wholeGame({ allow: [/no line/] });
  const source = assetManager.source!;
  const load = source.load.bind(source);
  const noLine = vi.spyOn(source, "load").mockImplementation((bundle, path, done) => {
    // Only the two pages fail. Everything else loads, or the way to the tabs couldn't be walked.
    if (path.endsWith(left) || path.endsWith(chosen)) done(new Error("no line"));
    else load(bundle, path, done);
  });
  for (const step of way) {
    if (typeof step === "string") await visitor.tap(step);
    else await step(visitor);
    await wait(1);
  }
  // The line is back from here on. No tap follows, so the page has to come by itself within the
  // wait.
  noLine.mockRestore();
  await wait(4);
  // The load of the first page failed as well, but the player has left its tab, so it must stay
  // away.
  expect([left, chosen].map(shows)).toEqual([false, true]);
});

test("a change of the language reaches the main screen, each tab's page and the card", async () => {
  const { tap, wait } = await wholeGame();
  const speak = (code: string): void => LocalizationManager.instance.ChangeLanguage(code);
  const pages = ["Partner", "Uncharted", "Home", "Family", "Role"].map((name) => `menuBtnItem${name}`);
  // What stays Chinese is a complaint.
  for (const way of [...pages, "factionToggle", "awakenToggle", "menuBtnItemBox"]) {
    // Each page is opened in Chinese and switched while it shows, so the texts it set on opening
    // have to change in place.
    speak("cn");
    await tap(way);
    await wait(1);
    speak("en");
    await wait(1.5);
  }
  // The last change is made by taps in the language window instead of a direct call.
  speak("cn");
  for (const name of ["featureBtn", "FeatureView/avatarFrame", "BtnLanguage", "Language_2"]) await tap(name);
  await wait(1.5);
  expect(text("UserName")).toBe("森林老向导");
});
