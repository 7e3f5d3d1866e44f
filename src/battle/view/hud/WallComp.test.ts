/*
 * Checks the wall under a hero through `BattleHudManager`: its look, its body, its run effect and
 * the way it passes hits on. Looks and effects load late, so the tests act before `fight.step`
 * lets them arrive and then see what became of them. `walled` gives each test a wall whose look is
 * still loading.
 */
import { expect, test, vi } from "vitest";
import { expectComplaint } from "../../../../sandbox/testkit/noComplaints.ts";
import { LEAF_CART } from "../../../../sandbox/testkit/riders.ts";
import { stillBattle, summonOf } from "../../../../sandbox/testkit/stillBattle.ts";
import { AttackActionType } from "../../../config/openEnums.ts";
import { Skeleton } from "../../../engine/skeleton/Skeleton.ts";
import { AppearanceHelper } from "../../../game/common/looks/AppearanceHelper.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { PhysicsGroup } from "../../rules/collision/PhysicsGroup.ts";
import { BattleHudManager } from "./BattleHudManager.ts";
import type { WallComp } from "./WallComp.ts";

const hud = BattleHudManager.instance;

function shown(wall: WallComp) {
  const skeleton = wall.node.getComponentInChildren(Skeleton)!;
  return [skeleton.skeletonData?.path.split("/").at(-1), skeleton.getCurrent(0)?.clip.name, skeleton.timeScale];
}

/** The wall has just come, and its look is on its way. */
async function walled(mountId: number = LEAF_CART) {
  const fight = await stillBattle();
  Object.assign(fight.hero.baseProp.soliderFigure!, { mountId });
  hud.TryAddWall(fight.hero, undefined, false, true);
  fight.until(() => hud.GetWall(fight.hero));
  return { fight, hero: fight.hero, wall: hud.GetWall(fight.hero)! };
}

test("a wall follows its hero, plays what was asked while it loaded, and goes with him", async () => {
  const { fight, hero, wall } = await walled();
  // The look hasn't come, so the clip waits for it and loses its time scale of 2; that is why 1 is
  // expected below.
  wall.playRun(true, 30, 2);
  hero.setPosition({ x: 40, y: 7 });
  fight.step(0.2);
  expect([shown(wall), wall.node.x, wall.node.y]).toEqual([["leafCart", "run", 1], 40, 7]);
  expect([wall.body?.group, wall.shape?.radius]).toEqual([PhysicsGroup.AWALL, BattleConst.WALL_SIZE + 30]);
  expect(wall.node.getChildByName("run_leafCart")?.getComponent(Skeleton)?.getCurrent(0)?.clip.name).toBe("animation1");
  // This run is still 20 seconds off when the battle is left, so its countdown has to end with the
  // wall.
  wall.playRun(false, 30, 1, 20);
  expect(fight.leave()).toEqual([]);
  expect(wall.body).toBeNull();
});

test("a late look lands neither on another look nor on a wall that was given back", async () => {
  const { fight, hero, wall } = await walled();
  // The first look is still loading. The second request replaces it, so only the walnut wagon may
  // land.
  expect(hud.TryUpdateWall(hero, 2, true)).toBe(true);
  fight.step(0.2);
  expect(shown(wall)).toEqual(["walnutWagon", "move", 1]);
  wall.loadWallSpById(1);
  // The effect arrives after the wall has been given back. By then the wall has a new effect set,
  // so the late effect goes back to its pool.
  wall.playRunEffect(false, 30);
  hud.TryRemoveWall(hero);
  fight.step(0.2);
  // The two children left are the wall's own, without an effect among them.
  expect([shown(wall)[0], wall.node.children.length, hud.TryUpdateWall(hero, 1)]).toEqual([undefined, 2, false]);
});

test("who asks for a wall always hears back", async () => {
  const fight = await stillBattle();
  const ready = vi.fn();
  // The wall is still loading here, so the second request is refused with a complaint, and the
  // removal comes before the first is done. Both callbacks must run nevertheless.
  hud.TryAddWall(fight.hero, undefined, false, false, ready);
  expectComplaint(/士兵已有城墙/);
  hud.TryAddWall(fight.hero, undefined, false, false, ready);
  hud.TryRemoveAllWall();
  fight.step(0.2);
  expect([ready.mock.calls, hud.GetWall(fight.hero)]).toEqual([[[], []], null]);
});

test("a hero on foot has a wall without a look, whatever the player rides; it passes hits on", async () => {
  // The player's own mount must not matter: the wall goes by the hero's figure, whose mount is 0.
  vi.spyOn(AppearanceHelper, "getMountId").mockReturnValue(LEAF_CART);
  const { fight, hero, wall } = await walled(0);
  fight.step(0.2);
  expect([shown(wall)[0], wall.body?.group]).toEqual([undefined, PhysicsGroup.AWALL]);

  const summon = summonOf(fight, {});
  const hits = [summon, hero].map((unit) => vi.spyOn(unit, "InjureBy").mockImplementation(() => {}));
  wall.InjureBy(null, AttackActionType.ATK, 1);
  // A summon in god mode can't shield its hero, so the second hit reaches him.
  summon.god = true;
  wall.InjureBy(null, AttackActionType.ATK, 2);
  expect(hits.map(({ mock }) => mock.calls.map((hit) => hit[2]))).toEqual([[1], [2]]);
});
