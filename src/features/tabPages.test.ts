import { expect, test } from "vitest";
import { shows, wholeGame } from "../../sandbox/testkit/wholeGame.ts";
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
