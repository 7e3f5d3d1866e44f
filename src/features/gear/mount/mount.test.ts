/*
 * Drives the mount window against the sandbox server: buttons are pressed by name, then labels,
 * dots and sent requests are compared. The helper rider prepares a player and opens the frame at a
 * tab. Tests about late or failing information open the frame themselves, because the fault has to
 * be set before initView is called. Reading sent() also empties the record, so a bare call to it
 * makes the next reading cover later requests alone.
 */
import { expect, test, vi } from "vitest";
import { ENERGY_BERRY, HORSESHOE } from "../../../../sandbox/features/gear/rows/mount.ts";
import { grant, item, type Player } from "../../../../sandbox/server/index.ts";
import { Mount } from "../../../../sandbox/tables/world/looks/ids.ts";
import { mountFragment } from "../../../../sandbox/tables/world/looks/mounts.ts";
import { dotCount } from "../../../../sandbox/testkit/dots.ts";
import { useFeatures } from "../../../../sandbox/testkit/features.ts";
import {
  enterGame,
  expectComplaint,
  faults,
  isShown,
  openWindow,
  type PlayerState,
  press,
  sent,
  step,
  text,
} from "../../../../sandbox/testkit/windows.ts";
import { modelForTest } from "../../../framework/slots/testing.ts";
import { GeneralItemId as Id, models, RedDef, TipsManager } from "../../../game/kit.ts";
import { Mount_Refit_CMD } from "../../../net/commands/mounts.ts";
import { mountViewType } from "./MountModel.ts";
import { ProxyMountPreview } from "./MountPreviewWindow.ts";
import { ProxyMountSenior } from "./MountSeniorWindow.ts";
import { ProxyMountSmith } from "./MountSmithWindow.ts";
import { ProxyMount } from "./MountWindow.ts";

// Awaited at the top level, so that the feature is ready before the first test runs.
await useFeatures("battle");

/**
 * Enters at level 30 with mount 1 ridden, grants the items by id and count, and opens the frame.
 * Without a tab it is the smith page.
 */
async function rider(
  mounts: PlayerState["mounts"],
  items: Record<number, number>,
  tab?: mountViewType,
): Promise<Player> {
  // The caller's values are spread last and so win over the defaults: `{ step: 10 }` replaces the
  // step but still rides mount 1.
  const player = await enterGame({ role: { level: 30 }, mounts: { step: 1, wornId: 1, ...mounts } });
  grant(
    player,
    Object.entries(items).map(([id, count]) => item(Number(id), count)),
  );
  (await openWindow(ProxyMount)).initView(tab);
  // The page has to be up and its opening requests sent before the record is emptied, or they
  // would turn up in the test's own reading.
  await step(0.6);
  sent();
  return player;
}

/**
 * The result keeps the order of the names passed in, so expected lists follow the call and not the
 * screen.
 */
const shown = (...names: string[]): string[] => names.filter((name) => isShown(name));

test("smithing fills the bar, a new stage brings its mount, and without items nothing is sent", async () => {
  // A smithing takes one horseshoe. From 7/12 the bar lacks 5, and 7 are held, so the one-key
  // label says 5.
  await rider({ step: 10, smithCount: 7 }, { [HORSESHOE]: 7 });
  expect(["progressLabel", "smithOneKeyNeedLabel"].map((name) => text(name))).toEqual(["7/12", "5"]);
  await press("smithBtn");
  expect([text("progressLabel"), text("nameLabel"), dotCount(RedDef.Mount_Tab1)]).toEqual(["8/12", "慢递蜗牛·1阶", 1]);
  // At 8/12 this takes 4 of the 6 horseshoes left and stops at the new stage. The label then says
  // 2, which is all that remains.
  await press("smithOneKeyBtn");
  expect(["nameLabel", "currLvLabel", "smithOneKeyNeedLabel"].map((name) => text(name))).toEqual([
    "苔背龟·2阶",
    "2阶1星",
    "2",
  ]);
  // Spends the last two. The bare reading after it drops that request, so the empty list below
  // speaks of the single press alone.
  await press("smithOneKeyBtn");
  sent();
  await press("smithBtn");
  expect([sent(), dotCount(RedDef.Mount_Tab1)]).toEqual([[], 0]);
});

test.each([
  [HORSESHOE, undefined, "smithOneKeyNeedLabel"],
  [ENERGY_BERRY, mountViewType.empower, "empowerOneKeyNeedLabel"],
] as const)("what arrives of item %i counts on its open page", async (itemId, tab, label) => {
  // The bar lacks 5, so both 1 and 1 + 2 = 3 horseshoes stay below the need and the label follows
  // what is held.
  const player = await rider({ step: 10, smithCount: 7 }, { [itemId]: 1 }, tab);
  // Read before the grant, so that the array holds the old text beside the new one.
  const counts = [text(label)];
  grant(player, [item(itemId, 2)]);
  await step();
  expect([...counts, text(label)]).toEqual(["1", "3"]);
});

test("the arrows browse stages while the bonus stays the player's; mounts are ridden and left", async () => {
  await rider({ step: 11 }, {});
  const bonus = text("currDesLabel");
  // The page begins at mount 1, which is ridden: nothing lies to its left, and it can only be
  // left.
  expect(shown("leftBtn", "rideBtn", "cancelRideBtn")).toEqual(["cancelRideBtn"]);
  // Two steps lead to stage 3, while step 11 is the first star of stage 2. A mount not yet reached
  // shows neither riding button, and one step back stands a mount that can be ridden.
  await press("rightBtn", "rightBtn");
  expect([shown("rideBtn", "cancelRideBtn"), text("currDesLabel"), bonus]).toEqual([[], bonus, "额外提升3%全局增伤"]);
  await press("leftBtn", "rideBtn");
  expect(models.MountModel.currId).toBe(2);
  await press("cancelRideBtn");
  expect([models.MountModel.currId, shown("rideBtn", "cancelRideBtn")]).toEqual([0, ["rideBtn"]]);
});

test("an information that comes after the frame has closed opens no page", async () => {
  const frame = await openWindow(ProxyMount);
  // Set before initView, so that the answer is still on its way when the frame closes.
  faults().next("14-1", { delay: 500 });
  frame.initView();
  await press("closeBtn");
  // Outlasts the delay, so the answer has come by the time the page is looked for. A shorter step
  // would pass without testing anything.
  await step(1);
  expect(ProxyMountSmith.IsOpened()).toBe(false);
});

test("a frame that is opened again before its information has come isn't left empty", async () => {
  await enterGame({ role: { level: 30 } });
  faults().next("14-1", { delay: 1000 });
  (await openWindow(ProxyMount)).initView();
  await press("closeBtn");
  // The second opening falls within the delay of the first answer. Whatever became of the first
  // frame, the page has to open in this one.
  (await openWindow(ProxyMount)).initView();
  await step(2);
  expect(ProxyMountSmith.IsOpened()).toBe(true);
});

test("an information that comes late leaves the page that was chosen meanwhile", async () => {
  await enterGame({ role: { level: 30 } });
  const frame = await openWindow(ProxyMount);
  faults().next("14-1", { delay: 500 });
  frame.initView();
  // The tap falls between the request and its answer. When that comes, it must not bring back the
  // smith tab that initView asked for.
  await press("seniorToggle");
  await step(1);
  expect([ProxyMountSmith.IsOpened(), ProxyMountSenior.IsOpened()]).toEqual([false, true]);
});

test("a page that opens in spite of an error stays where the player has turned it", async () => {
  await enterGame({ role: { level: 30 }, mounts: { step: 11, wornId: 1 } });
  const frame = await openWindow(ProxyMount);
  // Announced before the failure, so that the complaint about status 1002 counts as expected.
  expectComplaint(/1002/);
  faults().next("14-1", { status: 1002 });
  frame.initView();
  await step(0.6);
  await press("rightBtn");
  const turnedTo = text("nameLabel");
  // Gives anything that still follows the error time to draw the page again. The visible leftBtn
  // shows that the page hasn't gone back to the first mount.
  await step(4);
  expect([text("nameLabel"), isShown("leftBtn")]).toEqual([turnedTo, true]);
});

test("a failure raises the chance, and a success shows before and after", async () => {
  // Fields 1 and 3 stand at 20 and field 2 is missing. The level is their sum, 40, which is why
  // one success reads LV.41 at the end.
  const fields = new Map([1, 3].map((field) => [field, 20]));
  const player = await rider({ fields }, { [ENERGY_BERRY]: 9 }, mountViewType.empower);
  // The spy sits on the prototype of the dice. A value given once is used up by one roll, and
  // after that the real chance decides again.
  const roll = vi.spyOn(Object.getPrototypeOf(player.dice), "chance").mockReturnValueOnce(false);
  expect(text("probabilityLabel")).toBe("32%");
  await press("empowerBtn");
  // The failure adds five points, from 32% to 37%, and no result is shown for it.
  expect([text("probabilityLabel"), isShown("afterLabel")]).toEqual(["37%", false]);
  // The one-key press goes on through a failure and stops at the success. With the single press
  // before, that is three berries, so 6 of the 9 are left.
  roll.mockReturnValueOnce(false).mockReturnValueOnce(true);
  await press("empowerOneKeyBtn");
  // Left on the prototype, the spy would reach into the tests that follow.
  roll.mockRestore();
  expect(["beforeLabel", "afterLabel"].map((name) => text(name))).toEqual(["0%", "0.75%"]);
  await press("blockBg");
  expect(["levelLabel", "probabilityLabel", "empowerOneKeyNeedLabel"].map((name) => text(name))).toEqual([
    "LV.41",
    "30.8%",
    "6",
  ]);
});

test("a senior mount keeps its place when it is unlocked, and its first ride switches its skill on", async () => {
  const stars = new Map([[Mount.LADYBIRD, 10]]);
  await rider(
    { stars },
    { [mountFragment(Mount.LEAF_CART)]: 15, [mountFragment(Mount.LAMB)]: 10 },
    mountViewType.senior,
  );
  const order = () => models.MountSeniorModel.stars.sorted().map(({ id }) => id);
  // The two mounts that can be unlocked come first, then the owned one, then those that are locked
  // and can't be paid for.
  expect(order()).toEqual([Mount.LAMB, Mount.LEAF_CART, Mount.LADYBIRD, Mount.WALNUT_WAGON, Mount.FOX]);
  // The ridden mount 1 isn't a senior one, so the page began at the lamb, and one step leads to
  // the leaf cart.
  await press("rightBtn");
  expect([text("currAttrLabel"), shown("rideBtn", "useSkillBtn", "unlockBtn")]).toEqual(["0%", ["unlockBtn"]]);
  await press("unlockBtn");
  // After the unlocking enough of the 15 fragments are left for one star, so the star dot is lit.
  // The next press spends them and darkens it.
  expect([text("currAttrLabel"), text("nextAttrLabel"), dotCount(RedDef.Mount_Upgrade)]).toEqual(["1.6%", "2.2%", 1]);
  await press("upgradeBtn", "rideBtn");
  expect([models.MountModel.getCurUseSkill(), text("useSkillLabel"), dotCount(RedDef.Mount_Upgrade)]).toEqual([
    Mount.LEAF_CART,
    "停用技能",
    0,
  ]);
  // The first press stops the skill that the ride had switched on. The ladybird is still the
  // right-hand neighbour, because the page keeps the order it had when it opened.
  await press("useSkillBtn", "rightBtn");
  expect([models.MountModel.getPassiveSkillList(), text("nameLabel")]).toEqual([[], "七星瓢虫"]);
  // The ladybird has its ten stars, so there is no next value and nothing to buy.
  expect(shown("upgradeBtn", "unlockBtn", "nextAttrLabel")).toEqual([]);
});

test("a retired mount is listed once it can be unlocked", async () => {
  // Ten fragments are enough to unlock it. That puts it at the head of the list, where the page
  // begins.
  await rider({}, { [mountFragment(Mount.HEDGEHOG)]: 10 }, mountViewType.senior);
  expect(text("nameLabel")).toBe("退休刺猬");
});

test("guides raise the chosen mount alone, and none that aren't there are sent", async () => {
  await rider({ step: 11 }, { [Id.MOUNT_REFIT_GUIDE]: 4 });
  modelForTest("HomeParkModel", { homeParkInfo: {}, getMountParkTime: () => 150_000 });
  // A selection left over from before, beyond the two mounts the player has. The opening has to
  // begin at the first mount all the same.
  models.MountRefitModel.curSelectIndex = 7;
  await press("modifiedToggle");
  expect([text("nameLabel"), text("parkTime")]).toEqual(["慢递蜗牛", "已停车2分钟"]);
  // Ten are asked for but four are held, so the request carries mount 1 and 4 guides.
  await press("addBtn", "addBtn10", "sureButton");
  expect([sent(Mount_Refit_CMD), text("currLvLabel"), text("progressLabel")]).toEqual([
    [{ values: [1, 4] }],
    "2",
    "10/40",
  ]);
  const toast = vi.spyOn(TipsManager, "toastText").mockImplementation(() => {});
  // The other mount is still at level 1. With no guides left, the confirmation ends in a toast,
  // and no request goes out.
  await press("leftBtn", "addBtn", "sureButton");
  expect([sent(), toast.mock.calls, text("currLvLabel")]).toEqual([[], [[900020105]], "1"]);
  toast.mockRestore();
});

test("a preview shows the newest mount alone, whatever was still on its way", async () => {
  const preview = await openWindow(ProxyMountPreview);
  // Lists what really stands on the stage. An empty Cart node gives 0, which the filter drops, so
  // a cart counts once something is in it.
  const standing = () =>
    preview.view.spineContent.children
      .map((node) => (node.name === "Cart" ? node.children.length && "cart" : "animal"))
      .filter(Boolean);
  // One row ends with a cart after an animal, the other with an animal after a cart, so that
  // leftovers of either sort would be noticed.
  for (const [choices, last] of [
    [[Mount.FOX, Mount.LEAF_CART, Mount.WALNUT_WAGON], "cart"],
    [[Mount.LEAF_CART, Mount.FOX, Mount.LAMB], "animal"],
  ] as const) {
    // Chosen without a wait in between, so the earlier mounts are still loading when the last is
    // asked for.
    for (const id of choices) preview.onInitView(id);
    await step(0.5);
    expect(standing()).toEqual([last]);
  }
});
