/*
 * Plays the summon feature in the whole game, by taps on named nodes, and compares what the client
 * shows or holds with the player's record in the sandbox. The cases cover the guide, the ways into
 * the window, a double tap, a lost connection and a logout during the reveal. Each case starts a
 * game of its own, so none depends on what another has summoned.
 */
import { expect, test } from "vitest";
import { grant, item, VETERAN } from "../../../sandbox/server/index.ts";
import { Step } from "../../../sandbox/tables/world/progress/guides.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { logIn } from "../../../sandbox/tour/launch.ts";
import { nodeNamed } from "../../../sandbox/tour/screen.ts";
import { UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import { GuideManager } from "../../game/guide/GuideManager.ts";
import { GameEvent, GeneralItemId as Id, models, vemo } from "../../game/kit.ts";

test("the guide leads to the partners' card, and a result opens its details", async () => {
  const { tap, wait, until, player } = await wholeGame({ popUps: true });
  const { exp } = player.summons.partners;
  await wait(2);
  for (const window of ["NoticeView", "HookView"]) UIModuleManager.close(window);
  GuideManager.instance.onShowGuide(Step.TO_PARTNER_SUMMON);
  await wait(1);
  await tap("summonBtn");
  await wait(1.5);
  const cards = nodeNamed("summonLayout")?.children.map(({ name }) => name);
  expect(cards).toEqual(["ShopSummonItem_Skill", "ShopSummonItem_Partner", "ShopSummonItem_Soul"]);
  // Only the horizontal places are compared: a rounded difference of 0 means that the guide stands
  // in line with the button of the second card, the partners'.
  const distance = nodeNamed("guideContent")!.worldPosition.x - nodeNamed("bigSummonBtn[1]")!.worldPosition.x;
  expect([shows("guideTip"), Math.round(distance)]).toEqual([true, 0]);

  await tap("bigSummonBtn[1]");
  await until("ShopSummonRewardView");
  await wait(2);
  // The experience was read before the tap, so 11 is what this one summon added to the player's
  // record.
  expect([player.summons.partners.exp - exp, GuideManager.instance.checkGuideShow()]).toEqual([11, false]);
  await tap("clickBtn");
  await until("PartnerDetailsView");
});

test.each([
  ["the partners' screen", "PartnerView", ["menuBtnItemPartner", "JumpToSummon"]],
  ["the skills' screen", "SkillView", ["menuBtnItemRole", "JumpToSummon"]],
  ["the details of a card not owned", "SkillView", ["menuBtnItemRole", "clickBtn[12]", "gotoBtn"]],
  ["the details of a partner not owned", "PartnerView", ["menuBtnItemPartner", "clickBtn[10]", "gotoBtn"]],
])("the summon is reached from %s, with its information, and the screen closes", async (_from, screen, way) => {
  const { tap, until, wait, player } = await wholeGame();
  // Forgotten on purpose: information left from the login would otherwise pass the check below
  // without a new request.
  models.SummonModel.summonInfo = undefined;
  for (const button of way) {
    await wait(0.6);
    await tap(button);
  }
  await until("SummonView");
  expect(models.SummonModel.summonInfo).toMatchObject({ skillExp: player.summons.skills.exp });
  // Keeps the names of the windows still shown, so a failure tells which one has stayed open.
  expect([screen, "RoleView", "gotoBtn"].filter(shows)).toEqual([]);
});

test("the second of two quick taps on a summon doesn't summon again, where its results have come", async () => {
  // Enough tickets for both taps: a second summon would be paid with tickets too, and the
  // difference below would be 160 instead of 80.
  const { tap, wait, visitor } = await wholeGame({ player: (player) => grant(player, [item(Id.SKILL_TICKET, 200)]) });
  const tickets = () => Number(models.LoginModel.getBackItemById(Id.SKILL_TICKET));
  await tap("summonBtn");
  const before = tickets();
  // The place is kept rather than the button, because the second tap must land on the same spot
  // even when the results lie over it.
  const place = await visitor.reach("bigSummon2Btn");
  // The first pause is the gap between the two taps, the second leaves time for whatever the last
  // tap has set off.
  for (const pause of [0.45, 2]) {
    await visitor.tapAt(place, true);
    await wait(pause);
  }
  expect([before - tickets(), shows("clickBtn[30]")]).toEqual([80, true]);
});

test("a summon whose answer is lost with the connection counts on its card", async () => {
  const { tap, until, player, cutOff } = await wholeGame();
  await tap("summonBtn");
  await until("ShopSummonItem_Soul");
  const { partners } = player.summons;
  // Reads the digits that the label begins with. A missing label gives NaN, which equals no
  // experience and so fails the check.
  const shown = () => Number.parseInt(text("progressLabel[1]") ?? "", 10);
  expect(shown()).toBe(partners.exp);
  // The record grows while the client is cut off, so the client gets no answer that tells of these
  // 10 points and has to catch up once it is connected again.
  await cutOff(() => {
    partners.exp += 10;
  });
  expect(shown()).toBe(partners.exp);
});

test("a logout in mid-reveal forgets the result, and summons work again after the next login", async () => {
  const { tap, until, visitor } = await wholeGame();
  for (const button of ["summonBtn", "bigSummon2Btn", "enterBtn"]) await tap(button);
  // The fourth card is there, so the logout falls into the reveal.
  await until("clickBtn[3]");
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await until(() => !shows("MainView"));
  await logIn(visitor, VETERAN);
  await visitor.closePopUps();
  // Checked before the next summon, which would put a result of its own here.
  expect(models.SummonModel.summonResult).toBeUndefined();

  for (const button of ["summonBtn", "smallSummonBtn[1]"]) await tap(button);
  await until("clickBtn[4]");
  expect(models.SummonModel.summonInfo).toMatchObject({ skillExp: 620, partnerExp: 385 });
});
