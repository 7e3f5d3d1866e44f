/*
 * Checks the battle's decorations from the outside: bars, numbers, bubbles, shadows, magic nets,
 * sorting, flying items and the skill veil. Most tests start a still battle, ask
 * `BattleHudManager` for something, let time pass with `fight.step` and look at the nodes or at
 * the pool. Prefabs load late, so nothing is expected to show before a step. Many tests end by
 * making sure that nodes went back to their pool.
 */
import { describe, expect, onTestFinished, test, vi } from "vitest";
import { Monster, Partner } from "../../../../sandbox/tables/world/battle/ids.ts";
import { type Battle, battle, group } from "../../../../sandbox/testkit/battle.ts";
import { expectComplaint } from "../../../../sandbox/testkit/noComplaints.ts";
import { plainMonster, stillBattle } from "../../../../sandbox/testkit/stillBattle.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { BattlePropertyType, GeneralItemId } from "../../../config/enums.ts";
import { MagicNetBall } from "../../../config/records/magicNets.ts";
import { Component } from "../../../engine/core/Component.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { Label } from "../../../engine/text/Label.ts";
import { MessageEventData } from "../../../framework/events/EventDispatcher.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import { plugForTest } from "../../../framework/slots/testing.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { BattleManager } from "../../manager/BattleManager.ts";
import { BattleOptimize } from "../../manager/BattleOptimize.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import { BCameraMgr } from "../../world/BCameraMgr.ts";
import { battleView, DamageHudEnum } from "../battleView.ts";
import { BattleHudManager, HudPrefab } from "./BattleHudManager.ts";
import type { ItemFlight } from "./flights.ts";
import type { HpBarComp } from "./HpBarComp.ts";
import { BattleShowHelper, SkillMaskMgr } from "./SkillMaskMgr.ts";
import { SoliderSort } from "./SoliderSort.ts";

const hud = BattleHudManager.instance;
/**
 * Counts the pooled nodes of one prefab that are handed out and not yet given back.
 */
const inUse = (prefab: string): number => VPoolManager.instance.handedOut.filter((path) => path === prefab).length;
const rounded = (value: number): number => Math.round(value * 100) / 100;
/**
 * The bar itself first, then the trail behind it.
 */
const gauges = ({ view }: HpBarComp) =>
  [view.MainProgressBar, view.SubHpProgressBar].map((bar) => rounded(bar.progress));

const thinOut = (level: number): void => BattleOptimize.instance.optimize(level);

/**
 * The short step lets the prefab arrive; before it the map has no bar for the unit.
 */
function barOf(fight: Battle, unit: BaseSolider): HpBarComp {
  hud.TryAddHpBar(unit, true);
  fight.step(0.1);
  return hud._hpBarMap.get(unit)!;
}

test("a fight with a wave and a boss shows all its decorations, and gives every node back", async () => {
  const waves = [[group(Monster.CAPLING, 3)], [group(Monster.PARASOL_KING)]];
  // Enough health to outlast both waves, so that the fight ends in a win.
  const properties = { [BattlePropertyType.HP]: 1e6, [BattlePropertyType.ATK]: 60 };
  const fight = await battle({ waves, hero: { properties, partners: [Partner.OWL, Partner.FROG] } });
  const seen = new Set<string>();
  fight.until(() => {
    // Collected at every look, because numbers and bubbles are long back in their pools when the
    // fight is won.
    for (const path of VPoolManager.instance.handedOut) seen.add(path);
    return fight.map.state === "won";
  });
  const { bar, bossBar, circle, shadow, bubble } = HudPrefab;
  const numbers = ["prefab/HpDamageItem", "prefab/HpDamageItem5"];
  expect([...seen]).toEqual(expect.arrayContaining([bar, bossBar, circle, shadow, bubble, ...numbers]));
  expect(fight.leave()).toEqual([]);
}, 20_000);

describe("bars", () => {
  test("the trail glides after a loss of more than a fiftieth since the last rise", async () => {
    const fight = await stillBattle();
    const { hero } = fight;
    const bar = barOf(fight, hero);
    // Out of 1000, this loss of 10 is below a fiftieth, so the trail drops along with the bar. At
    // 970 the loss has grown to 30, and the trail stays at 0.99 to glide down.
    hero.hp = 990;
    expect(gauges(bar)).toEqual([0.99, 0.99]);
    hero.hp = 970;
    expect(gauges(bar)).toEqual([0.97, 0.99]);
    fight.step(0.25);
    expect(gauges(bar)).toEqual([0.97, 0.98]);
    // The rise starts the count anew. The loss of 10 after it is small again, and the trail jumps
    // to 0.97 instead of gliding.
    hero.hp = 980;
    hero.hp = 970;
    expect(gauges(bar)).toEqual([0.97, 0.97]);
    // From this level on there is no trail, and its gauge reads 0.
    thinOut(3);
    hero.hp = 500;
    expect(gauges(bar)).toEqual([0.5, 0]);
  });

  test("the own hero's is green and shows his shield; the same node is red and bare over the next unit", async () => {
    const fight = await stillBattle();
    const monster = plainMonster(fight, Monster.CAPLING);
    const look = ({ view: { MainProgressBar, ShieldProgress } }: HpBarComp) => [
      MainProgressBar.barSprite?.getComponent(Sprite)?.spriteFrame?.name,
      ShieldProgress.node.active && ShieldProgress.progress,
    ];
    // A quarter of his 1000 health, hence the 0.25 below.
    fight.hero.shield = 250;
    const bar = barOf(fight, fight.hero);
    expect(look(bar)).toEqual(["hp_progress_green", 0.25]);
    hud.TryRemoveHpBar(fight.hero);
    fight.step();
    monster.hp = 400;
    expect(barOf(fight, monster)).toBe(bar);
    // The node now serves the monster. If it still listened to the hero, the gauges would show
    // 0.001 in place of 0.4.
    fight.hero.hp = 1;
    expect([look(bar), gauges(bar)]).toEqual([
      ["hp_progress_red", false],
      [0.4, 0.4],
    ]);
    monster.node.x += 33;
    fight.step();
    expect(bar.node.x).toBe(monster.node.x);
  });

  test("a unit gets one however often it is asked for, and none when it has gone before the prefab came", async () => {
    const fight = await stillBattle();
    const [staying, leaving] = [plainMonster(fight, Monster.CAPLING), plainMonster(fight, Monster.CAPLING)];
    // The second request for `staying` comes while its bar is loading and passes without a
    // complaint. Once the bar is bound, as further down, the same request is reported.
    for (const unit of [staying, staying, leaving]) hud.TryAddHpBar2(unit);
    leaving.toDie(0);
    fight.step(0.1);
    // `isDead` is still false at this point, so the bar must not rely on it to learn that its unit
    // has gone.
    expect([leaving.isDead, inUse(HudPrefab.bossBar), hud._hpBarMap2.size]).toEqual([false, 1, 1]);
    expectComplaint(/士兵已有绑定血条/);
    hud.TryAddHpBar2(staying);
  });

  test("a self-hiding one starts full, stays while hits come, and then gives itself back", async () => {
    const fight = await stillBattle();
    const { hero } = fight;
    hero.hp = 400;
    hud.TryAddAutoHpBar3(hero);
    fight.until(() => hud._hpBarMap3.get(hero));
    const bar = hud._hpBarMap3.get(hero)!;
    // The bar shows the true health at once, while the trail starts at 1 and makes the loss before
    // it visible.
    expect(gauges(bar)).toEqual([0.4, 1]);
    // The hits come a second apart, and each starts the wait anew. The bar is still there 1.1 s
    // after the last one and gone at 1.5 s.
    for (let hit = 0; hit < 3; hit++) {
      fight.step(1);
      hero.hp -= 10;
    }
    fight.step(1.1);
    expect(bar.node.localOpacity).toBe(1);
    fight.step(0.4);
    expect([inUse(HudPrefab.selfHidingBar), hero.hpChangeCallback]).toEqual([0, undefined]);
  });
});

describe("numbers", () => {
  const shown = (): Label | null => BattleManager.instance.layer_hud_font.getComponentInChildren(Label);

  // Style 7 is none of the known ones and still gets a number, at size 10. At level 6 a number
  // stays where it is and lasts 0.3 s.
  test.each([
    { style: DamageHudEnum.Default, size: 50, rise: 80, life: 0.67 },
    { style: DamageHudEnum.Crit, size: 88, rise: 80, life: 0.82 },
    { style: DamageHudEnum.Text, size: 50, rise: 130, life: 0.67 },
    { style: 7 as DamageHudEnum, size: 10, rise: 80, life: 0.67 },
    { style: DamageHudEnum.Green, size: 50, rise: 0, life: 0.3, level: 6 },
  ])("style $style rises by $rise in $life s", async ({ style, size, rise, life, level }) => {
    const fight = await stillBattle();
    if (level) thinOut(level);
    const point = { x: 300, y: 20 };
    hud.addDamage("12", point, style, undefined, false);
    // The caller may reuse its point. The number must keep the place it was given, which is why x
    // = 300 is expected below.
    point.x = 0;
    fight.until(shown);
    const label = shown()!;
    // Stops 0.03 s before the end, and the later step goes 0.02 s past it. For a life of 0.67 s
    // that means a look at 0.64 s and one at 0.69 s. Steps of 0.005 s keep the error small.
    fight.step(life - 0.03, 0.005);
    const { x, y } = label.node.worldPosition;
    expect([label.string, label.fontSize, Math.round(x), shown()]).toEqual(["12", size, 300, label]);
    // Just before its end the number has nearly finished its rise, so a few units are allowed.
    expect(Math.abs(y - 20 - rise)).toBeLessThan(8);
    fight.step(0.05, 0.005);
    expect(shown()).toBeNull();
  });

  test("hidden ones go back all the same", async () => {
    const fight = await stillBattle();
    hud.addDamage("12", { x: 0, y: 0 }, DamageHudEnum.Default);
    fight.until(shown);
    // An inactive node gets no updates, so its return must not hang on them.
    hud.HideBattleEffects();
    expect(shown()?.node.active).toBe(false);
    fight.step(1);
    expect(inUse("prefab/HpDamageItem")).toBe(0);
  });
});

test("what shows at a logout goes back, although all timers end then", async () => {
  const fight = await stillBattle();
  const origin = { x: 0, y: 0 };
  thinOut(6);
  hud.addDie(origin, origin, 1);
  hud.addDamage("12", origin, DamageHudEnum.Default);
  fight.step(0.1);
  expect([inUse("effect/role_die"), inUse("prefab/HpDamageItem")]).toEqual([1, 1]);
  // Ends the timers before the battle is left, as a logout does. Whatever waits for a timer to go
  // back would be lost here.
  VTimer.instance.Dispose();
  expect(fight.leave()).toEqual([]);
});

test("the bubble of a unit that dies hides at once, and goes back when its time is over", async () => {
  const fight = await stillBattle();
  const monster = plainMonster(fight, Monster.CAPLING);
  hud.PopoShout(monster.baseProp.config!.nameId, 2, monster);
  fight.step(0.1);
  const bubble = BattleManager.instance.layer_topShow.getChildByName("PopoShout");
  expect([bubble?.x, bubble?.localOpacity]).toEqual([monster.node.x, 1]);
  monster.toDie();
  // 1.9 s have passed of the 2 the shout lasts: the bubble is invisible but not yet back in the
  // pool. The next 0.3 s take it past its time.
  fight.step(1.8);
  expect([bubble?.localOpacity, inUse(HudPrefab.bubble)]).toEqual([0, 1]);
  fight.step(0.3);
  expect(inUse(HudPrefab.bubble)).toBe(0);
});

test("bar, circle and shadow come with the body, unless they were taken off before", async () => {
  const fight = await stillBattle();
  const monster = plainMonster(fight, Monster.CAPLING);
  const shown = () => [hud._hpBarMap, hud._underCircleMap, hud._underShadowMap].map((table) => !!table.get(monster));
  // The monster came with a shadow of its own, which has to go first, or the check could not tell
  // it from the one asked for below.
  hud.TryRemoveUnderShadow(monster);
  monster.setMode(monster.modelConfig);
  hud.TryAddHpBar(monster);
  hud.TryAddUnderCircle(monster, 1);
  hud.TryAddUnderShadow(monster);
  // Taken back while it still waits for the body, so the circle must not come with it later.
  hud.TryRemoveUnderCircle(monster);
  fight.step(0.2);
  expect(shown()).toEqual([false, false, false]);
  monster.loadAnim(monster.modelConfig.assetPath);
  fight.step(0.2);
  expect(shown()).toEqual([true, false, true]);
});

test("with the cap at 0 there is one shadow, as large as its unit", async () => {
  const fight = await stillBattle();
  thinOut(2);
  // The first unit takes the one shadow that is left, and the second goes without.
  const first = plainMonster(fight, Monster.STUBBORN_CHESTNUT);
  plainMonster(fight, Monster.CAPLING);
  fight.step(0.1);
  expect([inUse(HudPrefab.shadow), hud._underShadowMap.get(first)?.node.scale.x]).toEqual([1, first.baseProp.scale]);
});

test("a magic net that is removed while it loads never appears", async () => {
  const calls: string[] = [];
  // Stands in for the real net and notes the calls in their order; `unbind` is left out of the
  // notes.
  class Net extends Component {
    setup = () => void calls.push("setup");
    setBall = (_unit: unknown, _group: unknown, count: number) => void calls.push(`${count} balls`);
    bind = () => void calls.push("bind");
    unbind = () => {};
    dispose = () => void calls.push("dispose");
  }
  plugForTest(battleView, { MagicNetComp: Net });
  const fight = await stillBattle();
  const { hero } = fight;
  fight.stage.assets.entries.set(`resources/${HudPrefab.magicNet}`, { kind: "prefab", json: { name: "MagicNetItem" } });
  const row = vi
    .spyOn(DataCache.tables.TbMagicNetBall, "get")
    .mockReturnValue(Object.assign(new MagicNetBall(), { count: 3 }));
  onTestFinished(() => row.mockRestore());
  Object.assign(hero.baseProp.soliderFigure!, { magicNetId: 1 });
  // Set and removed before a step, so the prefab arrives when nobody wants it any more.
  hero.setMagicNet();
  hero.disposeMagicNet();
  fight.step(0.1);
  expect([calls, inUse(HudPrefab.magicNet)]).toEqual([[], 0]);
  // The prefab has been loaded by now, so the net is set up and bound within the call, and no step
  // is needed before it is removed.
  hero.setMagicNet();
  hero.disposeMagicNet();
  expect(calls).toEqual(["setup", "3 balls", "bind", "dispose"]);
});

test("three requests sort a side twice, half a second apart, with the lowest in front", async () => {
  const fight = await stillBattle();
  const side = new Node();
  BattleManager.instance.layer_solider.addChild(side);
  for (const y of [0, 9, 5]) side.addChild(Object.assign(new Node(), { y }));
  const sorter = SoliderSort.of(side);
  const sorts = vi.spyOn(sorter, "doSortY");
  // Two may wait at a time, so the third request is dropped, and even the last 2 s bring no third
  // sort.
  for (let i = 0; i < 3; i++) sorter.addSort();
  const counts = [0.05, 0.4, 0.1, 2].map((seconds) => {
    fight.step(seconds);
    return sorts.mock.calls.length;
  });
  expect(counts).toEqual([1, 1, 2, 2]);
  // Later children are drawn over earlier ones, so the lowest y belongs at the end.
  expect(side.children.map(({ y }) => y)).toEqual([9, 5, 0]);
});

test("the counters change once the last swarm has landed, and at once when nothing flies", async () => {
  const fight = await stillBattle();
  const flights: ItemFlight[] = [];
  const landed: number[] = [];
  const events = new MessageEventData();
  events.on(GameEvent.BattleItemCollect, (_event, flight) => flights.push(flight));
  events.on(GameEvent.ToChangNumAfterShow, (_event, itemId) => landed.push(itemId));
  onTestFinished(() => events.clear());
  const from = { x: 0, y: 0 };

  hud.AbsorbUnderBox2(from, 25);
  // Of the 25 boxes ten icons fly. Their delays are 0.3 + index / 10, so the last one sets off at
  // 1.2 s.
  expect(flights.map(({ delay }) => rounded(delay))).toEqual([0.3, 0.4, 0.5, 0.6, 0.7, 0.8, 0.9, 1, 1.1, 1.2]);
  hud.AbsorbUnderCoin(from, true);
  fight.step(1);
  // The second swarm, at 1 s, puts the coin counter off from 2.1 s to 3.1 s. At 3 s only the
  // boxes, due at 2 s, have landed; the next 0.2 s bring the coins.
  hud.AbsorbUnderCoin(from, true);
  fight.step(2);
  expect(landed).toEqual([GeneralItemId.RADISH]);
  fight.step(0.2);
  expect(landed.splice(0)).toEqual([GeneralItemId.RADISH, GeneralItemId.COIN]);

  thinOut(5);
  flights.length = 0;
  hud.AbsorbUnderCoin(from, true);
  // With the flights switched off the wait is 0, and the counter changes within the call.
  expect([flights, landed]).toEqual([[], [GeneralItemId.COIN]]);
});

test("a skill's curve dims the map wherever the camera has travelled, and the next one cuts it", async () => {
  const fight = await stillBattle();
  // Not awaited: the promise resolves when the prefab comes, and that takes the step below.
  void SkillMaskMgr.instance.SetUp();
  fight.step(0.1);
  const [veil] = BattleManager.instance.layer_mask.children;
  const after = (seconds: number): number => {
    fight.step(seconds, 0.01);
    return Math.round(veil!.localOpacity * 255);
  };
  const effectMask = [0, 180, 0.2, 1, 0, 0.3];
  BattleShowHelper.TryDoSkillMask({ assetPath: "", effectMask }, 1001);
  expect(after(0.2)).toBe(0);
  // Moved far away just before the curve starts, so the veil has to be placed by the curve itself
  // and can't wait for its timer.
  BCameraMgr.instance.SetRootPos(9000, 0, 0);
  BattleShowHelper.TryDoSkillMask({ assetPath: "effect/lightning", effectMask }, 1001);
  // Halfway through the 0.2 s rise the veil is at 90. At 1.1 s it is still held at 180, as the
  // hold lasts until 1.2 s.
  expect([after(0.1), after(1), veil?.x]).toEqual([90, 180, 9000]);
  BattleShowHelper.DoSkillMask(effectMask);
  // The new curve starts again from 0. After 1.35 s it is 0.15 s into its fall of 0.3 s, so at 90
  // once more, and at 1.55 s it is over.
  expect([after(0.1), after(1.25), after(0.2)]).toEqual([90, 90, 0]);
  expectComplaint(/1001中skillMask参数配置有误/);
  BattleShowHelper.DoSkillMask([1, 2, 3, 4, 5], 1001);
  expect(fight.leave()).toEqual([]);
});
