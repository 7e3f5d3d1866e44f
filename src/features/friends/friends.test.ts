import { expect, test } from "vitest";
import { COINS_A_GIFT, FriendError } from "../../../sandbox/features/friends/server.ts";
import { ErrorCode } from "../../../sandbox/server/index.ts";
import { BareClient } from "../../../sandbox/testkit/BareClient.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { GeneralItemId, models, RedDef, RedDotManager } from "../../game/kit.ts";
import * as commands from "../../net/commands/friends.ts";

const dot = (key: string) => RedDotManager.instance.GetRedDotNum(key);

async function annAndBen() {
  const game = await wholeGame({
    player: ({ friends }) => {
      for (const list of [friends.bonds, friends.applicants, friends.blackList, friends.givenToday]) list.clear();
    },
  });
  const ben = new BareClient(game.stage.server, "ben");
  const ann = { value: BigInt(game.player.id) };
  const taps = async (...names: string[]) => {
    for (const name of names) {
      await game.tap(name);
      await game.wait(0.6);
    }
  };
  await taps("featureBtn", "FriendBtn");
  ben.ask(commands.Friend_AddApply_SubCMD, ann);
  await game.wait(0.3);
  return { ...game, ben, ann, taps, benId: BigInt(ben.player.id) };
}

test("an application is refused, made again and accepted; coins go both ways once a day", async () => {
  const { ben, ann, taps, wait, player } = await annAndBen();
  expect(dot(RedDef.Red_Friend_Apply)).toBe(1);
  await taps("ToggleApply", "BtnRefuse");
  expect(ben.heard(commands.Friend_FriendApplyResultPush_SubCMD).map(({ agree }) => Boolean(agree))).toEqual([false]);
  expect([dot(RedDef.Red_Friend_Apply), shows("BtnAgree")]).toEqual([0, false]);

  ben.ask(commands.Friend_AddApply_SubCMD, ann);
  await wait(0.3);
  await taps("BtnAgree", "ToggleList", "BtnSendCoin");
  expect([text("UserOnlineState"), text("UserFavor"), shows("BtnSendCoin")]).toEqual(["在线", "1", false]);

  ben.ask(commands.Friend_GiveCoin_SubCMD, ann);
  expect(ben.ask(commands.Friend_GiveCoin_SubCMD, ann)).toBe(FriendError.givenToday);
  await wait(0.3);
  expect(dot(RedDef.Red_Friend_Coin)).toBe(1);
  const coins = player.backpack.count(GeneralItemId.COIN);
  await taps("BtnOneKey");
  expect([Number(player.backpack.count(GeneralItemId.COIN) - coins), dot(RedDef.Red_Friend_Coin)]).toEqual([
    COINS_A_GIFT,
    0,
  ]);
});

test("the card black-lists a friend on both sides, and undoes that", async () => {
  const { ben, ann, benId, taps } = await annAndBen();
  await taps("ToggleApply", "BtnAgree", "ToggleList", "avatarFrameNode");
  expect(text("uidLabel")).toBe(`UID：${benId.toString(16)}`);
  await taps("blackBtn", "sureButton");
  expect(ben.heard(commands.Friend_FriendRemovePush_SubCMD)).toEqual([ann]);
  expect(models.FriendModel.marksOf(benId)).toMatchObject({ isFriend: false, isBlack: true });
  expect(ben.ask(commands.Friend_AddApply_SubCMD, ann)).toBe(ErrorCode.blocked);

  await taps("ToggleBlackList", "avatarFrameNode");
  expect(shows("addFriendBtn")).toBe(false);
  await taps("blackBtn");
  expect([shows("blackBtn"), text("TipLabel")]).toEqual([false, "黑名单为空~~~"]);
});

test("a townsman agrees after some seconds, and an absent friend shows how long he has been away", async () => {
  const { tap, wait, player } = await wholeGame();
  const before = player.friends.ids().length;
  const [first] = player.friends.ids();
  player.town.players.get(first!)!.role.logoutTime = player.clock.date() - 3.5 * 3_600_000;
  const stranger = player.town.folk.find(({ role }) => role.serverId === player.role.serverId)!;
  models.FriendModel.onAddApplyReq(BigInt(stranger.id));
  await wait(9);
  expect(models.FriendModel.marksOf(BigInt(stranger.id))).toMatchObject({ isFriend: true, isApplying: false });
  expect(player.friends.ids()).toHaveLength(before + 1);
  await tap("featureBtn");
  await tap("FriendBtn");
  await wait(0.6);
  expect(text("UserOnlineState")).toMatch(/^3\D/);
});
