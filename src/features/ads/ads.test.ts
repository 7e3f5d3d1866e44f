/*
 * Tests the ad flow, the embedded ad button, the ad window and the flying bomb against the sandbox
 * server. The SDK's ad, the toasts and the privilege levels are replaced, and each notes its
 * effect in one shared story or reads a variable that the test sets. Tests act, let time pass with
 * step, and compare the story's entries in order. The setup before each test renews story, watched
 * and privileges, so no test depends on another's values.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { enterGame, faults, isShown, openWindow, sent, step, tap, text } from "../../../sandbox/testkit/windows.ts";
import { EffectManager } from "../../battle/view/EffectManager.ts";
import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import { DataCache } from "../../config/DataCache.ts";
import { GeneralItemId, PrivilegeEnum, AdProfitEnum as Slot } from "../../config/enums.ts";
import { Node } from "../../engine/core/Node.ts";
import { TouchType } from "../../engine/input/index.ts";
import { seen } from "../../engine/testing.ts";
import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { modelForTest } from "../../framework/slots/testing.ts";
import { vemo } from "../../framework/vemo.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import "../../game/common/index.ts";
import { prefab, row } from "../../../sandbox/prefabs/vocabulary/index.ts";
import { push } from "../../../sandbox/server/index.ts";
import { AdBtnController } from "../../game/common/ads/AdButton.ts";
import { ProxyAd } from "../../game/common/ads/AdWindow.ts";
import { Ad_Close_SubCMD, Ad_Load_SubCMD, advertisementCommands } from "../../net/commands/activities.ts";
import { ServerService } from "../../net/connection/ServerService.ts";
import { AdProfitCloseVo } from "../../net/messages/activities.ts";
import { ProxyAdFlyBomb } from "./FlyBombWindow.ts";
import "./index.ts";

/** What happens around an ad, in order. */
let story: string[];
/**
 * What the replaced SDK reports when an ad ends: true for watched through, false for closed early.
 */
let watched: boolean;
/**
 * Levels by privilege type, where a missing one counts as 0. The replaced model reads this at each
 * call, so a test may change it midway.
 */
let privileges: Partial<Record<PrivilegeEnum, number>>;
/**
 * Empties the story as it reads it, so each expectation sees only what happened since the last
 * one.
 */
const taken = (): string => story.splice(0).join(", ");
const done = (): void => void story.push("done");

beforeEach(() => {
  story = [];
  watched = true;
  privileges = {};
  vi.restoreAllMocks();
  // The ad ends within the call itself, so no time has to pass between its start and its result.
  vi.spyOn(SdkManager.instance, "onAdReward").mockImplementation((_text, end) => {
    story.push(`ad ${watched}`);
    end(watched);
  });
  vi.spyOn(TipsManager, "toast").mockImplementation((line) => void story.push(line));
  modelForTest("PrivilegeCardModel", {
    getPrivilegeByType: ([type]: PrivilegeEnum[]) => privileges[type!] ?? 0,
  });
});

/**
 * Taken when the module loads, before any spy is in place. Calling ServerService.reqUnique from
 * inside the spy would call the spy again without end.
 */
const request = ServerService.reqUnique;

/** Notes the requests between everything else that happens. */
function noteRequests(): void {
  vi.spyOn(ServerService, "reqUnique").mockImplementation((record, ...rest) => {
    if (record?.mCmd === Ad_Load_SubCMD.id) story.push("load");
    // Decodes the request's body, so the story shows the ended flag that really goes to the
    // server.
    if (record?.mCmd === Ad_Close_SubCMD.id) story.push(`close ${AdProfitCloseVo.decode(record.dataBuf).ended}`);
    return request.call(ServerService, record, ...rest);
  });
}

const diamonds = (): bigint => models.LoginModel.getBackItemById(GeneralItemId.DIAMOND);

// Each row gives a name, the SDK's result, the AD_REMOVE level, the expected story and the
// diamonds gained. An ad closed early is still counted and still runs the callback, but pays
// nothing. A player who needn't watch still sends the load request here, and only the ad itself
// drops out.
test.each([
  ["watched to its end", true, 0, "load, ad true, close true, counted, paid 18, done", 30n],
  ["closed early", false, 0, "load, ad false, close false, counted, done", 0n],
  ["that the player needn't watch", false, 1, "load, close true, counted, paid 18, done", 30n],
])("an ad %s", async (_name, ended, skips, expected, gain) => {
  await enterGame();
  // Comes after entering the game, so requests made on the way in stay out of the story.
  noteRequests();
  watched = ended;
  privileges = { [PrivilegeEnum.AD_REMOVE]: skips };
  const counted = (): void => void story.push("counted");
  const paid = (_event: string, slot: Slot): void => void story.push(`paid ${slot}`);
  vemo.message.on(GameEvent.AdInfoChange, counted, story);
  vemo.message.on(GameEvent.AdClose, paid, story);
  const before = diamonds();
  models.AdModel.doAdLoadReq(Slot.DIAMOND, 0, done);
  await step(0.5);
  vemo.message.off(GameEvent.AdInfoChange, counted, story);
  vemo.message.off(GameEvent.AdClose, paid, story);
  expect([taken(), diamonds() - before]).toEqual([expected, gain]);
});

class OfferView extends viewOf("OfferView", { adBtn: Node, otherBtn: Node }) {}
class OfferController extends UIController<OfferView> {
  /**
   * Returns the nested controller, so that a test can read its adTime directly.
   */
  offer(field: "adBtn" | "otherBtn", slot: Slot): AdBtnController {
    const button = this.nested(field, AdBtnController);
    button.onInitView(slot, done);
    return button;
  }
}
class ProxyOffer extends proxyOf({ view: OfferView, controller: OfferController, prefab: "uiprefab/OfferView" }) {}
// Lays out both buttons side by side, giving the made-up window a prefab to open with.
prefab("uiprefab/OfferView", OfferView, (v) => row({ w: 600, h: 200 }, [v.adBtn.adButton(), v.otherBtn.adButton()]));

test("the buttons show what is left, and each counts its own pause", async () => {
  const window = await openWindow(ProxyOffer);
  // Set before the offer is made, because the label with the daily limit is written during that
  // call.
  privileges = { [PrivilegeEnum.BATTLE_SPEED_UP_LIMIT]: 2 };
  const button = window.offer("adBtn", Slot.DOUBLE_BATTLE);
  // Changes the config row in place to a pause of 10 minutes, or 600 seconds, so the two buttons
  // count down from different values.
  Object.assign(DataCache.tables.TbAdProfit.get(Slot.SUMMON_SKILL)!, { useInterval: 10 });
  const other = window.offer("otherBtn", Slot.SUMMON_SKILL);
  expect([text("adNumLab"), text("adNumLab", 1), button.adTime]).toEqual(["今日剩余 7/7", "今日剩余 3/3", 0]);

  tap("adBtn");
  expect(taken()).toBe("ad true, done");
  expect([text("adNumLab"), text("adTimeLab")]).toEqual(["今日剩余 6/7", "01:00"]);
  tap("otherBtn");
  await step(4.9);
  // Both pauses are about five seconds along: 60 has become 55, and 600 has become 595.
  expect([button.adTime, other.adTime]).toEqual([55, 595]);
  taken();
  tap("adBtn");
  expect(taken()).toBe("放映员在换胶片，稍后再来");
  // Together with the 4.9 seconds before, 60.9 have passed. The first pause is over and its label
  // empty, while the other button still has about 539 seconds to go.
  await step(56);
  expect([button.adTime, text("adTimeLab"), other.adTime > 500]).toEqual([0, "", true]);

  // Plays a server answer with one view more than the limit: 7 - 8 shows as -1.
  models.AdModel.onAdCloseRet({ id: Slot.DOUBLE_BATTLE, count: 8 });
  expect(text("adNumLab")).toBe("今日剩余 -1/7");
});

test("an ad that the server allows too late doesn't begin for who has gone elsewhere", async () => {
  const window = await openWindow(ProxyOffer);
  window.offer("adBtn", Slot.DIAMOND);
  // Makes the second button close the window, which stands for the player going elsewhere.
  window.tap("otherBtn", "Close");
  // The answer takes 12 seconds. The window closes after 11, and the wait goes on to 14, so the
  // answer arrives when the offer is gone and must start nothing.
  faults().next("36-2", { delay: 12_000 });
  tap("adBtn");
  await step(11);
  tap("otherBtn");
  await step(3);
  expect([taken(), ProxyOffer.IsOpened()]).toEqual(["", false]);
});

test("a player who needn't watch ads gets the reward at the tap", async () => {
  const window = await openWindow(ProxyOffer);
  privileges = { [PrivilegeEnum.AD_REMOVE]: 1 };
  window.offer("adBtn", Slot.DIAMOND);
  // Reads off the requests so far, so the next reading holds only what the tap sends.
  sent();
  tap("adBtn");
  expect(taken()).toBe("已免看广告，奖励直接给你, done");
  // The button's shortcut sends only the close request, unlike doAdLoadReq, which loads first even
  // for such a player.
  expect(sent()).toEqual([Ad_Close_SubCMD.label]);
  await step(1);
  ProxyAd.OpenAdView(Slot.HOOK_REWARD, done);
  expect(ProxyAd.IsOpened()).toBe(false);
  expect(taken()).toBe("已免看广告，奖励直接给你, done");
  // Its rewards arrive.
  await step(0.5);
});

test("the offer stays open until the server has answered, and closes without a word at a tap beside it", async () => {
  await enterGame();
  // The last callback is the one that runs on cancelling. It notes a word so the test can tell it
  // apart from done.
  const open = (): void => ProxyAd.OpenAdView(Slot.DIAMOND, done, "!", () => story.push("cancelled"));
  open();
  await step(0.5);
  expect(isShown("privilegeCardNode")).toBe(false);
  tap("cancelBtn");
  expect([taken(), ProxyAd.IsOpened()]).toEqual(["cancelled", false]);
  open();
  await step(0.5);
  tap("sureBtn");
  expect([taken(), ProxyAd.IsOpened()]).toEqual(["ad true, done", false]);
  // One load for two openings: neither opening an offer nor cancelling it requests an ad.
  expect(sent(Ad_Load_SubCMD)).toEqual([{ value: Slot.DIAMOND }]);
});

test("a bomb crosses the screen, and pays out to whoever taps it", async () => {
  const player = await enterGame();
  const announce = (value = true): void => push(player, advertisementCommands[50], { value });
  const bomb = () => seen("FlyBombNode");
  announce(false);
  await step(0.1);
  expect(bomb()).toBeUndefined();
  announce();
  await step(0.1);
  const { x } = bomb()!.position;
  // Right after the start the bomb is still near the right edge.
  expect(x).toBeGreaterThan(340);
  const first = bomb();
  announce();
  await step(6);
  // The second push came while the first bomb was flying, so the same node must still be there.
  expect(bomb()).toBe(first);
  // About six seconds in, the bomb is near the middle, where x is 0. After about twelve it has
  // crossed and is gone.
  expect(Math.abs(first!.position.x)).toBeLessThan(10);
  await step(6.1);
  expect(bomb()).toBeUndefined();

  announce();
  await step(2);
  tap("FlyBombNode");
  await step(0.5);
  expect(ProxyAdFlyBomb.IsOpened()).toBe(true);
  const before = diamonds();
  tap("AdFlyBombView/sureBtn");
  await step(0.5);
  tap("AdView/sureBtn");
  await step(0.5);
  // Only about 3.5 seconds of this flight have passed, so it is the payout that removes the bomb
  // here, not its arrival at the left edge.
  expect([diamonds() - before, bomb(), ProxyAdFlyBomb.IsOpened(), isShown("RewardsView")]).toEqual([
    30n,
    undefined,
    false,
    true,
  ]);
});

test("no bomb comes when its ads are used up", async () => {
  const player = await enterGame();
  const { AdModel, AdFlyBombModel } = models;
  // Sets the day's count as a server answer would, which uses up the diamond ads.
  AdModel.onAdCloseRet({ id: Slot.DIAMOND, count: 5 });
  push(player, advertisementCommands[50], { value: true });
  await step(0.1);
  expect(AdFlyBombModel._flyBombNode).toBeUndefined();
  // The direct request must refuse as well, this time with a message, since a bomb may already be
  // flying when the last ad is used.
  AdFlyBombModel.doAdLoadReq();
  expect(taken()).toBe("今天的次数用完了，明天再来吧");
});

test("a bomb takes no touches before it can be seen, and goes when it can't be drawn", async () => {
  await enterGame();
  const { AdFlyBombModel } = models;
  const arrivals: ((effect: null) => void)[] = [];
  // Holds back the callbacks instead of delivering an effect, so the test decides when each one
  // arrives and with what.
  vi.spyOn(EffectManager.instance, "get").mockImplementation((_path, _parent, arrived) => void arrivals.push(arrived!));
  AdFlyBombModel.createFlyBomb();
  expect(AdFlyBombModel._flyBombNode?.hasListener(TouchType.end)).toBe(false);
  arrivals[0]!(null);
  expect(AdFlyBombModel._flyBombNode).toBeUndefined();
  AdFlyBombModel.createFlyBomb();
  const second = AdFlyBombModel._flyBombNode;
  // Runs the first bomb's callback once more while the second bomb is waiting. A late arrival must
  // not clear a bomb it doesn't belong to.
  arrivals[0]!(null);
  expect(AdFlyBombModel._flyBombNode).toBe(second);
  // The second effect never arrives, so no flight would end and remove this bomb.
  AdFlyBombModel.clearFlyBomb();
});
