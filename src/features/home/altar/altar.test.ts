import { expect, test, vi } from "vitest";
import { type Player, powerOf } from "../../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../../sandbox/testkit/wholeGame.ts";
import { GeneralItemId as Id, TipsManager } from "../../../game/kit.ts";

async function atAltar(prepare: (player: Player) => void = () => {}) {
  const toasts: string[] = [];
  vi.spyOn(TipsManager, "toast").mockImplementation((line) => void toasts.push(line));
  const game = await wholeGame({ player: prepare });
  const taps = async (...names: string[]): Promise<void> => {
    for (const name of names) {
      await game.tap(name);
      // The same request is refused for a moment.
      await game.wait(0.2);
    }
  };
  await taps("menuBtnItemHome", "Funtion3");
  return { ...game, taps, toasts };
}

const entry = (slot: number) => text(`propertyDescLabel[${slot}]`);

test("slots are unlocked, a locked entry outlasts the dearer prayer, and a level opens the next slot", async () => {
  const { taps, toasts, player } = await atAltar(({ altar, backpack }) => {
    Object.assign(altar, { level: 2, exp: 160, curPlan: 2 });
    backpack.items.set(Id.VEGETABLE, 60n);
  });
  await taps("upgradeBtn", "clickBtn[2]", "clickBtn[1]", "clickBtn[0]");
  expect([text("costLabel"), entry(2)]).toEqual(["20", "????????(祭台等级3解锁)"]);
  await taps("upgradeBtn", "clickBtn[0]");
  const [kept, loose] = [entry(0), entry(1)];
  expect([text("costLabel"), text("progressLabel")]).toEqual(["30", "180/200"]);
  await taps("upgradeBtn", "upgradeBtn");
  expect([entry(0) === kept, entry(1) === loose, entry(2)]).toEqual([true, false, "????????(可点击解锁)"]);
  expect([text("levelLabel"), player.backpack.count(Id.VEGETABLE)]).toEqual(["祭台等级Lv.3", 10n]);
  expect(toasts).toEqual(["请解锁词条", "锁定词条", "数量不足"]);
});

test("a second plan is viewed and renamed, and counts only once it is in use", async () => {
  const { taps, toasts, player, visitor } = await atAltar();
  const power = powerOf(player);
  await taps("optionalPlanBtn", "blockBtn[2]", "blockBtn[1]", "clickBtn[0]", "clickBtn[0]");
  expect(toasts).toEqual(["祭台等级达到6级后解锁", "锁定词条"]);
  expect([text("curPlanLabel"), text("costLabel"), powerOf(player)]).toEqual(["方案二", "请解锁词条", power]);
  await taps("changPlanNameBtn");
  await visitor.type("inputEditBox", "蜗牛");
  await taps("enterBtn", "switchBtn", "closeBtn", "Funtion3");
  expect([text("curPlanLabel"), shows("usingNode"), shows("switchBtn")]).toEqual(["蜗牛", true, false]);
  expect(powerOf(player)).toBeLessThan(power);
});

test.each([
  [5, "1200/1250", "当前等级：5", true],
  [10, "已满级", "已满级", false],
])("the rates of level %i add up", async (level, progress, heading, showsNext) => {
  const { taps } = await atAltar(({ altar }) => void (altar.level = level));
  expect(text("progressLabel")).toBe(progress);
  await taps("tipsBtn");
  const rates = Array.from({ length: 9 }, (_, row) => Number.parseFloat(text(`curPropertyLabel[${row}]`) ?? ""));
  expect(rates.reduce((sum, rate) => sum + rate)).toBeCloseTo(100);
  expect([text("curLevel"), shows("nextPropertyLabel")]).toEqual([heading, showsNext]);
});
