/*
 * Plays the ladder through the whole game against the sandbox server: placement, tickets, the end
 * of a season, a new day, and the shop. The tests tap real buttons, move the server's clock, and
 * compare what the page shows with the model and the server's player. One test feeds the model
 * directly, to pin down how opponents are split into zones. Battles are broken off by an event
 * instead of being watched to the end.
 */
import { expect, test, vi } from "vitest";
import { DAY, HOUR, type Player } from "../../../../sandbox/server/index.ts";
import { dotCount } from "../../../../sandbox/testkit/dots.ts";
import { play } from "../../../../sandbox/testkit/journeys.ts";
import { shows, text, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { ShopEnum } from "../../../config/enums.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { GeneralItemId, models, RedDef, vemo } from "../../../game/kit.ts";
import { ProxyChallengeFail, ProxyChallengeSuccess } from "../results/ChallengeResultWindow.ts";

const toLadder = ["arenaBtn", "ladderToggle"];
const standing = (changes: Partial<Player["ladder"]>) => (player: Player) => void Object.assign(player.ladder, changes);
/**
 * A function and not a constant, so it reads the model at the time of the call, after the test has
 * started its game.
 */
const data = () => models.LadderArenaModel.ladderArenaData;

/** Challenges, skips the replay, and closes the pop-up, which must say what the server has noted. */
async function fight({ tap, wait, player }: Awaited<ReturnType<typeof wholeGame>>, button: string): Promise<void> {
  await tap(button);
  await wait(8);
  // The waits matter: the replay has to be running before it can be broken off, and the pop-up
  // needs time to open afterwards.
  vemo.message.dispatchEvent(BattleEvent.PVP_BattleBreak);
  await wait(3);
  // The newest record comes first. Its result decides which of the two pop-ups must be open, and
  // the other must be closed, so the helper works for a win and a loss alike.
  const { win } = player.ladder.records[0]!;
  expect([ProxyChallengeSuccess.IsOpened(), ProxyChallengeFail.IsOpened()]).toEqual([win, !win]);
  await tap("blockBg");
}

test("the last placement battles give a dan and open the fund; who enrols is in the next season", async () => {
  // Three placement fights are done and two are left, which is the 2 on the red dot below. The two
  // calls of fight use them up, the badge reading 1 in between.
  const player = standing({ dan: 0, enrolled: false, placedAt: undefined, fights: 3, wins: 2 });
  const game = await wholeGame({ battle: true, way: toLadder, player });
  expect([dotCount(RedDef.Red_Ladder_Arena_Classification), models.ArenaCrossFundModel.IsOpen()]).toEqual([2, false]);
  await fight(game, "sureBtn");
  expect(text("challengeNumLabel")).toBe("1");
  await fight(game, "randomChallengeButton");
  expect([shows("registerBtn"), data().infoResult!.dan! > 1, models.ArenaCrossFundModel.IsOpen()]).toEqual([
    true,
    true,
    true,
  ]);

  await game.tap("registerBtn");
  expect([shows("registerBtn"), shows("registeredBtn")]).toEqual([false, true]);
  // The dots are worked out again explicitly, so the 0 can't be a leftover from before the
  // enrolment.
  data().CheckRed();
  expect(dotCount(RedDef.Red_Ladder_Arena_Qualifying), "this season goes on without him").toBe(0);
  // Five days carry the game into the next season, where the enrolled player has ten fights.
  game.stage.server.skip(5 * DAY);
  await game.until("abideToggle");
  expect(dotCount(RedDef.Red_Ladder_Arena_Qualifying)).toBe(10);
});

test("tickets get dearer, a challenge takes one and marks its opponent, and the season ends on the open page", async () => {
  // Among weaker ones: an opponent who won would rise out of the zone that is shown.
  const game = await wholeGame({ battle: true, way: toLadder, player: standing({ dan: 5, score: 2000 }) });
  const { tap, until, player, stage } = game;
  const diamonds = (): number => Number(player.backpack.count(GeneralItemId.DIAMOND));
  const [before, dan] = [diamonds(), player.ladder.dan];
  for (const step of ["addCountBtn", "addBtn1", "UseProp2View/sureButton"]) await tap(step);
  // Three things after the purchase: 50 diamonds are gone on the server, the model asks 130 for
  // the next two, and three purchases are left for the day.
  expect([before - diamonds(), data().getConsume(2), data().residueBuyCount]).toEqual([
    50,
    [GeneralItemId.DIAMOND, 130],
    3,
  ]);

  await fight(game, "sureBtn");
  // The badge reads 11, so one of twelve tickets has been used, and the opponent's button has
  // given way to the mark.
  expect([shows("challengedBtn"), text("challengeNumLabel")]).toEqual([true, "11"]);
  await fight(game, "randomChallengeButton");
  expect(data().matchInfoReslut?.challenges).toHaveLength(2);

  stage.server.skip(4 * DAY + 11 * HOUR);
  await until("registerBtn");
  // The player ends first, rises by one dan and sees last season's rank. The mail is counted as
  // well, since a reward must come exactly once.
  expect([data().infoResult?.dan, text("rankLabel")]).toEqual([dan + 1, "上赛季排名：1 "]);
  expect(player.mails.list.filter(({ configId }) => configId === 1403)).toHaveLength(1);
});

test("the page doesn't tell how a fight ends before that has been shown", async () => {
  const { tap, wait, player } = await wholeGame({ battle: true, way: toLadder });
  const shown = () => Number(text("LadderArenaPageView/selfCountLabel"));
  const before = shown();
  await tap("randomChallengeButton");
  await wait(8);
  // By now the server has changed the score, but the label must keep the old one. Without this
  // check the next line would prove nothing, as an unchanged score looks the same.
  expect(player.ladder.score).not.toBe(before);
  expect(shown()).toBe(before);
  vemo.message.dispatchEvent(BattleEvent.PVP_BattleBreak);
  await wait(3);
  expect(shown()).toBe(player.ladder.score);
});

test("a new day brings tickets, prices and opponents back on the open page", async () => {
  const { player, skip } = await play({ way: toLadder, player: standing({ boughtToday: 5 }) });
  // Everybody is marked as challenged on the server, and all five purchases are used up. Thirteen
  // hours later the day has changed, and the open page must have fetched both anew.
  player.ladder.challenged = player.town.folk.map(({ role }) => role.id);
  await skip(13 * HOUR);
  expect([data().residueBuyCount, data().matchInfoReslut?.challenges ?? []]).toEqual([5, []]);
});

test("a group is split into zones by position, equals in the server's order", async () => {
  await wholeGame();
  // The id is the index. By falling score the order is 1, 2, 4, 5, 6, 0, 7, 8, 3, with 1 before 2
  // though both have 9 points. At dan 4 this splits into 124 on top, 5607 in the middle and 83 at
  // the bottom. Dan 8 puts all nine into the fourth zone, and dan 0 fills none.
  const matchList = [5, 9, 9, 1, 8, 7, 6, 4, 3].map((score, index) => ({ score, player: { id: BigInt(index) } }));
  const bandsOf = (dan: number): string[] => {
    data().UpdateInfo({ dan });
    data().UpdateMatchInfo({ matchList });
    return [...data().matchInfoDic.values()].map((band) => band.map(({ player }) => player?.id).join(""));
  };
  expect(bandsOf(4)).toEqual(["5607", "83", "124", ""]);
  expect(bandsOf(8)).toEqual(["", "", "", "124560783"]);
  expect(bandsOf(0)).toEqual(["", "", "", ""]);
});

test("the shop sells on its second tab until a row is sold out", async () => {
  const { tap, wait } = await wholeGame({ way: [...toLadder, "shopBtn", "toggle[1]"] });
  expect([text("LadderArenaShopView/limitLabel"), shows("salesNode")]).toEqual(["每周限购:3/3", false]);
  await tap("buyBtn[3]");
  await wait(1);
  // The sold-out state is checked in the model first, then on the page, where the mark must have
  // followed without the tab being chosen again.
  expect(models.ShopModel.checkSellOut(2102010)).toBe(true);
  expect(shows("salesNode")).toBe(true);
});

test("when only the second shop has goods, its page waits for a tap on the one tab", async () => {
  const { tap } = await wholeGame({ way: toLadder });
  const shop = models.ShopModel;
  const [, rarities = []] = shop.getGoodsByShopIds([ShopEnum.SHOP_2101, ShopEnum.SHOP_2102]);
  // The real goods of the second shop are fetched before the spy is set. The replacement holds for
  // one call, the one that builds the tabs, and the page behind the tab then reads the shop as
  // usual.
  vi.spyOn(shop, "getGoodsByShopIds").mockReturnValueOnce([[], rarities]);
  await tap("shopBtn");
  // A missing second toggle proves that the empty shop got no tab, and the missing goods name that
  // no page was selected.
  expect([shows("LadderArenaShopView/toggle[1]"), shows("LadderArenaShopView/goodsName")]).toEqual([false, false]);
  await tap("LadderArenaShopView/toggle");
  expect(text("LadderArenaShopView/limitLabel")).toBe("每周限购:3/3");
});
