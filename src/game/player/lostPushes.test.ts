/*
 * Plays the game against a sandbox server, breaks the connection or loses one answer, and checks
 * that client and server agree afterwards. Some changes are made straight on the server's player
 * while the line is down, so the client can learn of them only after it has connected again.
 * `until` then gives its models time to catch up, and the expectations compare what the server
 * holds with what the client counts or shows.
 */
import { expect, test, vi } from "vitest";
import { GiftPack } from "../../../sandbox/features/gifts/rows.ts";
import { grantQuietly, item, perform } from "../../../sandbox/server/index.ts";
import { play } from "../../../sandbox/testkit/journeys.ts";
import { shows, text } from "../../../sandbox/testkit/wholeGame.ts";
import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import { GeneralItemId as Id, AdProfitEnum as Slot } from "../../config/enums.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { Ad_Close_SubCMD } from "../../net/commands/activities.ts";
import { BaseInfoPanel_ChangeName_SubCMD } from "../../net/commands/player.ts";
import { BASEINFOSETTINGTYPE as Setting } from "../common/card/BaseInfoPanelModel.ts";

test("what was earned and spent while the connection was away counts when that is back", async () => {
  const { player, stage, until } = await play();
  const { BaseInfoPanelModel, LoginModel } = models;
  // `String` joins these bigints without their n suffix, as in "7,0", so the wait below can
  // compare plain text.
  const counts = (): bigint[] => [Id.SPEED_UP_TICKET, Id.RADISH].map((id) => LoginModel.getBackItemById(id));
  const renames = BaseInfoPanelModel.changeNameCount;
  expect(shows("optionalBtn")).toBe(true);
  stage.server.drop();
  // Set while the connection is down: the later wait for `player.card.settings.music` to turn
  // false proves that it still reaches the server.
  BaseInfoPanelModel.changeSetting(Setting.MUSIC, false);
  player.town.change(() => {
    grantQuietly(player, [item(Id.SPEED_UP_TICKET, 7)], 0);
    // The entries vanish instead of falling to zero, so no gift is left to name in the new
    // backpack. The client still notices, because `takeBackpack` replaces its whole map and
    // `getBackItemById` answers 0n for what is missing.
    for (const id of [Id.COIN, Id.RADISH, ...LoginModel.optionalGiftMap.keys]) player.backpack.items.delete(id);
  });
  perform(player, BaseInfoPanel_ChangeName_SubCMD, { value: "Hazel" });
  const present = player.backpack.count(Id.SPEED_UP_TICKET);
  await until(() => String(counts()) === `${present},0`, 10);
  await until(() => BaseInfoPanelModel.changeNameCount === renames + 1 && !player.card.settings.music);
  expect([text("goldItem"), shows("optionalBtn"), LoginModel.id]).toEqual(["0", false, BigInt(player.role.id)]);
});

test("nobody picks twice because the answer to the first pick was lost", async () => {
  const { player, stage, tap, until, wait } = await play({
    player: ({ backpack: { items } }) => {
      for (const gift of [GiftPack.COMPANY, GiftPack.ATTIC]) items.delete(gift);
      items.set(GiftPack.PROVISIONS, 3n);
    },
  });
  for (const name of ["optionalBtn", "giftListView/PropItem2#"]) await tap(name);
  await until("GiftOptional/sureButton");
  // The pick is carried out, from 3 down to 2, and only its answer is lost. A second pick would
  // leave 1.
  stage.server.faults.next("6-34", { lost: true });
  await tap("GiftOptional/sureButton");
  await wait(5);
  const open = ["GiftOptional", "OptionalGiftListView"].filter(shows);
  expect([player.backpack.count(GiftPack.PROVISIONS), open]).toEqual([2n, ["OptionalGiftListView"]]);
});

test.each([
  ["during it", 0.1, false],
  ["unnoticed", 0, false],
  ["before the answer", 0, true],
])("an ad is paid for once when the connection has broken %s", async (_when, pause, isHeard) => {
  const { player, stage, until, wait } = await play();
  let end: ((watched: boolean) => void) | undefined;
  // Keeps the callback instead of playing an ad, so that the test decides when the ad ends.
  vi.spyOn(SdkManager.instance, "onAdReward").mockImplementation((_text, onEnd) => {
    end = onEnd;
  });
  const onDone = vi.fn<() => void>();
  const watched = (): number => models.AdModel.getAdCount(Slot.DIAMOND);
  const before = watched();
  models.AdModel.doAdLoadReq(Slot.DIAMOND, 0, onDone);
  await until(() => end !== undefined);
  stage.server.drop();
  await wait(pause);
  end!(true);
  // Here the server has counted the ad before the client reports it, so a repeated report must not
  // raise the count again.
  if (isHeard) perform(player, Ad_Close_SubCMD, { id: Slot.DIAMOND, ended: true });
  await until(() => onDone.mock.calls.length > 0, 10);
  // Leaves time for a second payment to show itself, which the check would otherwise miss.
  await wait(1);
  const heard = player.ads.slots.get(Slot.DIAMOND)?.count;
  expect([onDone.mock.calls.length, watched(), heard]).toEqual([1, before + 1, before + 1]);
});
