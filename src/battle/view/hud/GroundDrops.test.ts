/*
 * Drives the ground drops and property balls of the shared HUD through simulated battles, and
 * checks where their nodes are at chosen moments. The idle game is awaited in game seconds, while
 * the still battle is stepped by hand. Each test also checks that the pool has got its nodes back,
 * so a node that is never returned fails here. The waits are tied to the durations in GroundDrops
 * and GroundList and must change with them.
 */
import { expect, test, vi } from "vitest";
import { idleGame } from "../../../../sandbox/testkit/idleGame.ts";
import { stillBattle } from "../../../../sandbox/testkit/stillBattle.ts";
import { GeneralItemId, BattlePropertyType as Property } from "../../../config/enums.ts";
import type { Vec2 } from "../../../engine/base/math.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import { BattleManager } from "../../manager/BattleManager.ts";
import { BattleOptimize } from "../../manager/BattleOptimize.ts";
import { HangUpState } from "../../manager/battleKinds.ts";
import { BattleHudManager } from "./BattleHudManager.ts";
import { toScreen } from "./screenPoints.ts";

vi.setConfig({ testTimeout: 60_000 });

const hud = BattleHudManager.instance;
const HERE = { x: 100, y: -200 };
const THERE = { x: -150, y: -180 };
/**
 * Precision 1 lets each coordinate be off by less than 0.05.
 */
const near = ({ x, y }: Vec2) => ({ x: expect.closeTo(x, 1), y: expect.closeTo(y, 1) });
/**
 * The lookahead leaves out paths with UnderShadow or UnderCircle, which are no drops.
 */
const inUse = () => VPoolManager.instance.handedOut.filter((path) => /Under(?!Shadow|Circle)|PropBall/.test(path));
const switchOff = (): void => BattleOptimize.instance.optimize(5);

function dropOneOfEach(): void {
  hud.TryAddUnderCoin(HERE);
  hud.TryAddUnderBox(HERE, THERE);
  hud.TryAddUnderJindan(HERE);
  hud.TryAddUnderYumao(HERE);
  hud.TryAddUnderShandian(HERE);
  hud.TryAddPropBall(Property.HP, HERE);
}

test("boxes land at one place of the screen with and without their jump, and fly to their counter from there", async () => {
  const game = await idleGame();
  const flights = game.heard(GameEvent.BattleItemCollect);
  const counted = game.heard(GameEvent.ToChangNumAfterShow);
  const landed = vi.fn();
  hud.TryAddUnderBox(HERE, THERE, landed);
  await game.until(() => hud.ground.box.nodes.length);
  const [jumping] = hud.ground.box.nodes;
  // Half of the 0.5 s jump, when the box is near its highest point; the next wait takes it past
  // the landing.
  await game.wait(0.25);
  expect([jumping!.worldPosition.y > toScreen(THERE)!.y + 50, landed.mock.calls]).toEqual([true, []]);
  await game.wait(0.35);
  // TryAddUnderBox reads the switch before it asks the pool, so it can be turned back on right
  // after the call.
  BattleOptimize.DYN_PERFOR_UNDERCOINORBOX_TWEEN = false;
  hud.TryAddUnderBox(HERE, THERE, landed);
  BattleOptimize.DYN_PERFOR_UNDERCOINORBOX_TWEEN = true;
  const place = near(toScreen(THERE)!);
  expect(hud.ground.box.nodes.map((box) => box.worldPosition)).toMatchObject([place, place]);
  expect(landed).toHaveBeenCalledTimes(2);

  hud.AbsorbUnderBox();
  const flight = { worldPosition: near(THERE), itemId: GeneralItemId.RADISH, delay: 0, sound: false };
  expect(flights).toMatchObject([0, 1].map((index) => ({ ...flight, index })));
  await game.wait(1.1);
  // The boxes go back to the pool as soon as their icons set off, but the counter hears of it only
  // later, and once for both.
  expect([counted, inUse()]).toEqual([[], []]);
  await game.wait(0.2);
  expect(counted).toEqual([GeneralItemId.RADISH]);
});

test("pickups jump above the units, lie below them, and jump to who takes them", async () => {
  const fight = await stillBattle();
  const { layer_topShow, layer_under } = BattleManager.instance;
  hud.TryAddUnderYumao(HERE);
  fight.until(() => hud.ground.yumao.nodes.length);
  const feather = hud.ground.yumao.nodes[0]!;
  fight.step(0.25);
  // Precision -1 allows a difference of up to 5, as the step needn't hit the top of the 200 high
  // hop exactly.
  expect([feather.parent === layer_topShow, feather.y]).toEqual([true, expect.closeTo(HERE.y + 200, -1)]);
  fight.step(0.3);
  expect([feather.parent === layer_under, feather.position]).toMatchObject([true, near(HERE)]);
  hud.AbsorbUnderYumao(THERE);
  fight.step(0.6);
  expect([feather.position, inUse()]).toMatchObject([near(THERE), []]);
});

test("balls grow and bob, and report once, when the last has arrived", async () => {
  const fight = await stillBattle();
  const arrived = vi.fn();
  // With no balls lying there this returns without calling back, so the single call expected at
  // the end must come from the later one.
  hud.AbsorbPropBall(THERE, arrived);
  for (const type of [Property.ATK, Property.DEF, Property.SPEED, Property.DODGE_RATE]) hud.TryAddPropBall(type, HERE);
  fight.until(() => hud._propballList.nodes.length === 4);
  const ball = hud._propballList.nodes[0]!;
  expect(inUse()).toEqual(["atk", "def", "speed", "other"].map((name) => `prefab/PropBall_${name}`));
  expect(ball.scale.x).toBeLessThan(0.5);
  // Growing takes 1 s and the way up of the bob 2 s, so after 3 s the ball is at full size and 20
  // above its place.
  fight.step(3);
  expect([ball.scale.x, ball.y]).toEqual([1, expect.closeTo(HERE.y + 20, 0)]);
  hud.AbsorbPropBall(THERE, arrived);
  // Four balls leave at 0, 0.125, 0.25 and 0.375 s and fly for 0.5 s. After 0.8 s three have
  // arrived, and the last does so at 0.875 s.
  fight.step(0.8);
  expect([inUse().length, arrived.mock.calls.length]).toEqual([1, 0]);
  fight.step(0.2);
  expect([inUse().length, arrived.mock.calls.length]).toEqual([0, 1]);
});

test("with the switches off everything appears and goes at once, and the caps hold also for what is loading", async () => {
  const fight = await stillBattle();
  switchOff();
  for (let i = 0; i < 105; i++) dropOneOfEach();
  fight.until(() => hud._propballList.nodes.length);
  const { coin, box, jindan } = hud.ground;
  const lists = [coin, box, jindan, hud._propballList];
  const { DYN_UNDERCOINMAXSIZE, DYN_UNDERPROPBALLMAXSIZE } = BattleOptimize;
  // A box may still be added when the count equals the cap, hence 101, and golden pills have no
  // cap, so all 105 lie there.
  expect(lists.map(({ nodes }) => nodes.length)).toEqual([DYN_UNDERCOINMAXSIZE, 101, 105, DYN_UNDERPROPBALLMAXSIZE]);
  fight.step(0.2);
  // Boxes are left out because they are scaled to 0.8 and lie at THERE.
  for (const { nodes } of [coin, jindan, hud._propballList]) {
    expect([nodes[0]!.position, nodes[0]!.scale.x]).toMatchObject([HERE, 1]);
  }
  const arrived = vi.fn();
  hud.AbsorbUnderCoin(HERE, false);
  hud.AbsorbUnderBox();
  hud.AbsorbUnderJindan(THERE);
  hud.AbsorbUnderYumao(THERE);
  hud.AbsorbUnderShandian(THERE);
  hud.AbsorbPropBall(THERE, arrived);
  expect(arrived).toHaveBeenCalledOnce();
  fight.step();
  expect(inUse()).toEqual([]);
});

test("what loads or flies when the ground is cleared goes back to its pool", async () => {
  const fight = await stillBattle();
  dropOneOfEach();
  // Clearing replaces the list, so a node that was asked for before finds another list on arrival
  // and is put back.
  hud.Dispose();
  fight.step(0.2);
  expect(inUse()).toEqual([]);
  dropOneOfEach();
  fight.step(0.2);
  hud.AbsorbUnderJindan(THERE);
  hud.AbsorbPropBall(THERE);
  // The golden pill and the ball have left their lists by now, and are found only through the set
  // of those in flight.
  hud.Dispose();
  fight.step();
  expect([inUse(), fight.leave()]).toEqual([[], []]);
});

test("a won wave of the idle battle collects the balls, and a lost one clears the ground", async () => {
  const game = await idleGame();
  dropOneOfEach();
  await game.until(() => game.state === HangUpState.Move);
  await game.wait(1);
  expect(inUse().filter((path) => path.includes("PropBall"))).toEqual([]);
  await game.until(() => game.state === HangUpState.Battle);
  // Winning a wave collects only the balls, so a pickup is still there when the next fight begins.
  expect(inUse()).toContain("prefab/UnderJindan");
  game.hero.hp = 0;
  await game.until(() => game.state === HangUpState.Fail);
  await game.wait(0.7);
  expect(inUse()).toEqual([]);
  // Dropped after the ground was cleared for the defeat, this feather must be gone too once the
  // Fail state ends.
  hud.TryAddUnderYumao(HERE);
  await game.until(() => game.state !== HangUpState.Fail);
  expect(hud.ground.yumao.nodes).toEqual([]);
});
