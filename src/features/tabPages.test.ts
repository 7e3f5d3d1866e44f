import { expect, test, vi } from "vitest";
import { shows, text, wholeGame } from "../../sandbox/testkit/wholeGame.ts";
import { assetManager } from "../engine/assets/AssetManager.ts";
import { LocalizationManager } from "../framework/text/LocalizationManager.ts";
import { navigationPages } from "../game/main/mainSlots.ts";

test("a tab's page that still loads when the player goes on doesn't appear later", async () => {
  const { wait } = await wholeGame();
  const { Role, Partner, Uncharted, Home, Family } = navigationPages;
  const pages = { RoleView: Role, PartnerView: Partner, CopyView: Uncharted, HomeView: Home, FamilyView: Family };
  for (const page of Object.values(pages)) {
    page!.open();
    page!.close();
  }
  await wait(2);
  expect(Object.keys(pages).filter(shows)).toEqual([]);
  Home!.open();
  await wait(1);
  expect(shows("HomeView")).toBe(true);
});

test("a tab's page that the line has lost comes when that is back, unless the player has gone on", async () => {
  const { tap, wait } = await wholeGame({ allow: [/no line/] });
  for (const name of ["menuBtnItemBox", "mountNode"]) await tap(name);
  const noLine = vi.spyOn(assetManager.source!, "load");
  noLine.mockImplementation((_bundle, _path, done) => done(new Error("no line")));
  for (const name of ["empowerToggle", "seniorToggle"]) {
    await tap(name);
    await wait(1);
  }
  noLine.mockRestore();
  await wait(4);
  expect(["MountEmpowerView", "MountSeniorView"].map(shows)).toEqual([false, true]);
});

test("a change of the language reaches the main screen, each tab's page and the card", async () => {
  const { tap, wait } = await wholeGame();
  const speak = (code: string): void => LocalizationManager.instance.ChangeLanguage(code);
  const pages = ["Partner", "Uncharted", "Home", "Family", "Role"].map((name) => `menuBtnItem${name}`);
  // What stays Chinese is a complaint.
  for (const way of [...pages, "factionToggle", "awakenToggle", "menuBtnItemBox"]) {
    speak("cn");
    await tap(way);
    await wait(1);
    speak("en");
    await wait(1.5);
  }
  speak("cn");
  for (const name of ["featureBtn", "FeatureView/avatarFrame", "BtnLanguage", "Language_2"]) await tap(name);
  await wait(1.5);
  expect(text("UserName")).toBe("森林老向导");
});
