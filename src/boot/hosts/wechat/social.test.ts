/** The whole game on the fake platform: what invitations, the club and the ranking ask of it. */
import { expect, test, vi } from "vitest";
import { broadcast } from "../../../../sandbox/features/chat/channels.ts";
import { ClubCounter } from "../../../../sandbox/features/gameClub/rows.ts";
import { Deed } from "../../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { ProxyBattleVs } from "../../../battle/view/panels/BattleVsWindow.ts";
import { FunctionManager, models, vemo } from "../../../game/kit.ts";
import { loginType } from "../../../net/login/loginSettings.ts";
import { NetConfig } from "../../../net/login/NetConfig.ts";
import { fakeWeChat } from "../../../platform/minigame/FakeWeChat.ts";
import type { ShareCard } from "../../../platform/minigame/WeChat.ts";
import { SdkManager } from "../../sdk/SdkManager.ts";
import { PlvSdk } from "../union/PlvSdk.ts";

/** The platform comes after the login, since the sandbox doesn't play the union's service. */
async function onThePlatform() {
  const game = await wholeGame();
  const weChat = fakeWeChat();
  game.stage.host.weChat = weChat;
  Object.assign(NetConfig.instance, { login_type: loginType.PLV });
  PlvSdk.reset();
  return { ...game, weChat };
}

// The set of guests is emptied first, so that what it holds at the end has come by this test's
// card. The first half sends a card from the invitation window, the second plays the starts of the
// game that such a card leads to.
test("a card is shared and reported, and who comes by it counts once", async () => {
  const { tap, wait, player, weChat } = await onThePlatform();
  player.invitations.guests.clear();
  for (const step of ["featureBtn", "InviteBtn", "rewardButton[1]"]) await tap(step);
  // The options of the first share are taken here; its query is what links the sender to whoever
  // opens the card.
  const [card] = weChat.optionsOf<ShareCard>("shareAppMessage");
  expect([card?.title, player.deeds.today(Deed.SHARE)]).toEqual([expect.stringMatching(/\S/), 1]);
  // The platform's own share menu is the second way to send a card. Its handler has to answer with
  // the same query as the button, or a friend invited that way wouldn't count.
  SdkManager.instance.onShareAppMessage();
  expect(weChat.raise("onShareAppMessage")).toMatchObject({ query: card?.query });

  // A card carries its query as text, the launch options as an object: "a=1&b=2" has to arrive as
  // { a: "1", b: "2" }.
  weChat.answers.getLaunchOptionsSync = { query: Object.fromEntries(new URLSearchParams(card?.query)) };
  // The same account twice shows that a repeated login adds nothing, and "veteran" is an account
  // that must not count at all. Three logins therefore leave one guest.
  for (const account of ["guest", "guest", "veteran"]) {
    NetConfig.instance.LoginAccount(account, SdkManager.instance.getLaunchOptions(), vi.fn(), vi.fn());
    await wait(0.1);
  }
  expect([...player.invitations.guests]).toEqual(["guest"]);
});

test("the club's counters go from the platform through the login service to the missions", async () => {
  const { tap, wait, weChat } = await onThePlatform();
  // The plus sign is there on purpose: unescaped in a form it would be read as a space, so the
  // request must carry it as %2B.
  weChat.answers.getGameClubData = { signature: "s", encryptedData: "a+b", iv: "i" };
  // Only the real login service has the key to the platform's data.
  const post = vi
    .spyOn(vemo.http, "post")
    .mockImplementation((_path, _params, done) => done?.([{ dataType: ClubCounter.COMMENTS, value: 60 }]));
  await tap("gameClubBtn");
  await wait(1);
  // The slice leaves out the third argument, the callback, and compares path and parameters.
  expect(post.mock.lastCall?.slice(0, 2)).toMatchObject([
    NetConfig.instance.getGameClubHttp(),
    { encryptedData: "a%2Bb" },
  ]);
  // One counter feeds two missions, and each label stops at its goal: 60 comments show as 50 of 50
  // and as 20 of 20.
  expect([text("progressLabel"), text("progressLabel[1]")]).toEqual(["50/50", "20/20"]);
  expect(weChat.optionsOf("createGameClubButton")).toHaveLength(1);
  await tap("closeBtn");
  // The button belongs to the platform and doesn't go with the game's window, so closing the club
  // has to end with its removal.
  expect(weChat.calls.at(-1)?.name).toBe("destroy");
});

test("the club's unseen button is there only while no window lies above the club; a strip or a battle's banner may", async () => {
  const { tap, wait, weChat, player } = await onThePlatform();
  const isThere: boolean[] = [];
  for (const act of [
    () => tap("gameClubBtn"),
    () => broadcast(player.town, "Rain at five"),
    () => ProxyBattleVs.Open(),
    () => tap("rewardButton"),
    () => tap("RewardsView"),
  ]) {
    await act();
    await wait(1);
    // The last call that concerns the button decides: after a "destroy" it is gone, after a later
    // creation it is back. No such call at all would also give true, so the count of creations
    // below belongs to the proof.
    isThere.push(weChat.calls.findLast(({ name }) => /GameClubButton|^destroy$/.test(name))?.name !== "destroy");
  }
  // The one false is the rewards window lying above the club; the tap on that window brings the
  // button back. The strip and the banner leave it alone.
  expect(isThere).toEqual([true, true, true, false, true]);
  // One creation for the opening of the club, one after the rewards window.
  expect(weChat.optionsOf("createGameClubButton")).toHaveLength(2);
});

test("the platform draws its own ranking, and a subject under it asks the server", async () => {
  const { tap, wait, weChat } = await onThePlatform();
  // Both checks are fixed, so that the ranking opens whatever they would say of the sandbox's
  // player.
  vi.spyOn(FunctionManager.instance, "checkFunctionForceBan").mockReturnValue(false);
  vi.spyOn(FunctionManager.instance, "checkFunctionOpen").mockReturnValue(true);
  for (const step of ["featureBtn", "RankBtn"]) await tap(step);
  await wait(0.5);
  // The spy starts after the window has opened, so that requests made on opening don't count.
  const asked = vi.spyOn(models.RankModel, "onRankDataReq");
  await tap("ToggleWechat");
  expect(weChat.calls.at(-1)).toMatchObject({ name: "postMessage", options: { key: "RankData" } });
  await tap("ToggleArena");
  // Board 9 is the one request: the platform's subject before it has sent a message to the
  // platform and asked the server nothing.
  expect([asked.mock.calls.map(([board]) => board), shows("WechatRank")]).toEqual([[9], true]);
  await tap("ToggleLocal");
  expect(shows("WechatRank")).toBe(false);
});
