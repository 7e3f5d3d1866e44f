/*
 * Plays entries, exits and sprints in a running trial battle, and checks where hero, partner and
 * rival stand and when the callbacks come. Each test begins with `standing`, which records the
 * places of the three and the starting time; later offsets and times count from there. The
 * expected times of `showInOut2` are its run, wait and extra delay added up, in real time.
 */
import { describe, expect, test, vi } from "vitest";
import { VETERAN } from "../../../../sandbox/server/index.ts";
import { held } from "../../../../sandbox/testkit/framework.ts";
import { expectComplaint, idleGame } from "../../../../sandbox/testkit/idleGame.ts";
import { ridersRecord, WALNUT_WAGON } from "../../../../sandbox/testkit/riders.ts";
import { playTrial } from "../../../debug/director/TrialDirector.ts";
import { Skeleton } from "../../../engine/skeleton/Skeleton.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { BattleManager } from "../../manager/BattleManager.ts";
import { BattleMapManager } from "../../manager/BattleMapManager.ts";
import { battleType } from "../../manager/battleKinds.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import { BattleHudManager } from "../hud/BattleHudManager.ts";
import { showInOut2 } from "./showInOut.ts";
import { SelfSlowLeft, WallSprint } from "./sprint.ts";
import { showIn, showInPvp, showOut } from "./variants.ts";

vi.setConfig({ testTimeout: 60_000 });

const { LONG, PVP, COPY2, FARM_PVP } = battleType;
const hud = BattleHudManager.instance;
const clipOf = (hero: BaseSolider) =>
  hud.GetWall(hero)?.node.getComponentInChildren(Skeleton)?.getCurrent(0)?.clip.name;
/** To within the test's frames. */
const about = (seconds: number) =>
  expect.toSatisfy((value: number) => Math.abs(value - seconds) < 0.11, `${seconds} s`);

/** Both sides stand on their walls, hold their fire, and haven't begun. */
async function standing() {
  const game = await idleGame({ account: VETERAN });
  const director = playTrial(PVP, ridersRecord(PVP, WALNUT_WAGON), { opening: async () => {} });
  await game.until(() => director.isFighting);
  const { units } = director;
  units.stopAllSolider(true);
  await game.wait(0.5);
  const [hero, partner, rival] = [units.SelfHero!, units.SelfPartner[0]!, units.sideB.heroes.elements[0]!];
  // Taken before any entry starts, because an entry moves its units to their starting points
  // within the call.
  const places = [hero, partner, rival].map(({ node }) => ({ x: node.x, y: node.y }));
  const began = game.seconds;
  const times: Record<string, number> = {};
  // `off` rounds to whole units and adds 0, which turns -0 into 0; `toEqual` tells the two apart.
  return {
    game,
    hero,
    partner,
    rival,
    times,
    note: (name: string) => () => void (times[name] = game.seconds - began),
    /** How far the three are from their places. */
    off: (axis: "x" | "y" = "x") =>
      [hero, partner, rival].map(({ node }, i) => Math.round(node[axis] - places[i]![axis]) + 0),
  };
}

describe("entries", () => {
  test("the main line runs in on its wall, and only then gets its bar and begins", async () => {
    const { game, hero, rival, off, note, times } = await standing();
    const net = vi.spyOn(hero, "setMagicNet");
    const state = () => [
      clipOf(hero),
      Boolean(hud._hpBarMap.get(hero)),
      net.mock.calls.length,
      hero.allowSkill,
      hero.isReadyGo,
    ];
    // Starts as true, so that the false at the end can only come from the entry.
    hero.AutoSkill = true;
    // Doubles the battle's speed to show that the walk ignores it: after 1 s of a 2 s run the hero
    // is still only halfway.
    BattleConst.BATTLE_SPEED = 2;
    showInOut2(LONG, true, false, note("done"));
    const { SOLIDER_OUTINT_DIS: distance } = BattleConst;
    expect(off()).toEqual([-distance, -distance, 0]);
    await game.wait(1);
    expect([off()[0], hud.GetWall(hero)?.node.x]).toEqual([-distance / 2, hero.node.x]);
    expect(state()).toEqual(["run", false, 0, false, false]);
    // Flipped in mid-run: `autoSkill` is a getter that is read when the hero begins, so the new
    // value counts and not the one at the call.
    BattleConst.LONGBATTLE_AUTOSKILL = false;
    await game.wait(1.2);
    expect([off(), state()]).toEqual([
      [0, 0, 0],
      ["idle", true, 1, true, true],
    ]);
    expect(hero.AutoSkill, "switched off on the way").toBe(false);
    await game.wait(1);
    // The report comes at 2 + 0.5 s. The main line gives no arrow, and its entry leaves the rival
    // alone.
    expect([times, hero.arrowEffectNode, rival.isReadyGo]).toEqual([{ done: about(2.5) }, undefined, false]);
  });

  test("two players meet after a second, and wait for the fight", async () => {
    const { game, hero, rival, off, note, times } = await standing();
    showInOut2(PVP, true, false, note("done"));
    // The sides start on opposite outer sides of their places, and the rival's wall is mirrored.
    expect([off().map(Math.sign), hud.GetWall(rival)?.node.scale.x]).toEqual([[-1, -1, 1], -1]);
    await game.wait(1.5);
    expect([off(), hud._hpBarMap.size, rival.allowSkill]).toEqual([[0, 0, 0], 2, false]);
    // The run takes 1 s and the wait 3.5 s, so the fight begins at 4.5 s; the extra 0.5 s puts the
    // report at 5 s.
    await game.until(() => rival.isReadyGo);
    note("fight")();
    await game.wait(1);
    expect([times, hero.arrowEffectNode?.active]).toEqual([{ fight: about(4.5), done: about(5) }, true]);
  });

  test("a second call abandons the first, and everybody has begun when it reports", async () => {
    const { game, hero, note, times } = await standing();
    showInOut2(COPY2, true, false, note("first"));
    await game.wait(1);
    let begun = false;
    // With no extra delay the end timer and the last leg fall due together. `Walk.finishAll` ends
    // the legs before the report, so `isReadyGo` is true whichever of the two comes first.
    showInOut2(FARM_PVP, true, false, () => (begun = hero.isReadyGo), null, 0);
    await game.wait(3);
    expect([times, begun]).toEqual([{}, true]);
  });

  test.each([
    [LONG, false],
    [COPY2, true],
  ])("unseen, kind %i begins within the call", async (kind, bothSides) => {
    const { hero, partner, rival, note, times, off } = await standing();
    // With a total of 0 the timer reports within the call, hence an exact 0. The main line begins
    // only its own side; other kinds begin both, even COPY2, whose visible entry is one-sided.
    showInOut2(kind, false, false, note("done"));
    expect([times, off()]).toEqual([{ done: 0 }, [0, 0, 0]]);
    expect([hero, partner, rival].map((unit) => unit.isReadyGo)).toEqual([true, true, bothSides]);
  });

  test("a stop in mid-run leaves nothing", async () => {
    const { game, note, times } = await standing();
    showInOut2(PVP, true, false, note("done"));
    await game.wait(0.5);
    BattleManager.instance.stop();
    // Longer than the 5 s after which the entry would have reported.
    await game.wait(6);
    expect([times, held().filter((line) => /Wall|WALL|SHOWINOUT|run_/.test(line))]).toEqual([{}, []]);
  });
});

test("only the main line has an exit, which asks for the black screen", async () => {
  const { game, hero, off, note, times } = await standing();
  const cover = vi.fn(note("black"));
  // Begins the fight at once, so that the exit has a bar to take away.
  showInOut2(LONG, false, false);
  showInOut2(LONG, true, true, note("done"), cover);
  // The black screen is asked for when the 2 s run ends. The report follows at 2 + 0.5 s plus the
  // screen's own 0.5 s.
  await game.wait(3.2);
  const away = BattleConst.SOLIDER_OUTINT_DIS + BattleConst.WALL_LEFTBACK_DISTANCE;
  expect([times, off(), hud._hpBarMap.get(hero)]).toEqual([
    { black: about(2), done: about(3) },
    [away, away, 0],
    undefined,
  ]);
  // Moves nobody and asks for no black screen; only the end timer runs, 2.5 s from here. The units
  // stay where the first exit left them.
  showInOut2(COPY2, true, true, note("copy"), cover);
  await game.wait(3);
  expect([times.copy, off()]).toEqual([about(3.2 + 2.5), [away, away, 0]]);
  expect(cover.mock.calls).toEqual([[{ open: true, dur: 0.5, effect: true, tips: "" }]]);
});

test("the jumps clear the wall, one unit after the other", async () => {
  const { game, hero, rival, off } = await standing();
  const [run, start] = [{ runTime: 1 }, { autoSkill: false, autoAttack: false }];
  const { WALL_SIZE, SOLIDER_OUTINT_HIGHT_JUMP: height, SOLIDER_OUTINT_DIS: distance } = BattleConst;
  showIn(run, start);
  await game.wait(0.3 + 1 + 0.25);
  // The hero is halfway through his jump. The height is 4 * hop * ratio * (1 - ratio), which at
  // 0.5 is the full hop, while the partner is still lower.
  expect([off()[0], off("y")[0], off("y")[1]! < height]).toEqual([-(WALL_SIZE + 150) / 2, height, true]);
  await game.wait(1);
  expect([off(), off("y"), hero.isReadyGo]).toEqual([[0, 0, 0], [0, 0, 0], true]);
  showOut(run);
  await game.wait(2.5);
  expect(off()).toEqual([distance, distance, 0]);
  showInPvp(run, start);
  // The own side, which had just left, is back in its places within the call; only the rival has a
  // way to go.
  expect(off()).toEqual([0, 0, distance]);
  await game.wait(2.5);
  expect([off()[2], rival.isReadyGo, rival.isAutoAttack]).toEqual([0, true, false]);
});

test("a sprint rolls the background on battle time, and the side then falls back", async () => {
  const { game, hero, rival, off, note, times } = await standing();
  const background = BattleMapManager.instance.background!;
  const state = () => [clipOf(hero), background.roll, background.timeScale];
  BattleConst.BATTLE_SPEED = 2;
  // At speed 2 the sprint's 2 s of battle time last 1 s. The slide's delay and movement take 0.5 s
  // each, so at 0.4 s nobody has moved yet and at 1.2 s both are over.
  WallSprint(false, hero, { seconds: 2, onDone: note("sprint") });
  SelfSlowLeft(1, 1, note("slide"));
  await game.wait(0.4);
  expect([state(), off()]).toEqual([
    ["run", true, BattleConst.MAP_SPRINT_SPEEDSCALE],
    [0, 0, 0],
  ]);
  await game.wait(0.8);
  const back = -BattleConst.WALL_LEFTBACK_DISTANCE;
  expect([state(), off(), times]).toEqual([["move", true, 1], [back, back, 0], { sprint: about(1), slide: about(1) }]);
  // Without `stopAfter` the wall went on to `move` and the background kept rolling; with it both
  // come to rest.
  WallSprint(true, hero, { stopAfter: true });
  await game.wait(1);
  expect(state()).toEqual(["idle", false, 1]);

  hud.TryRemoveWall(rival);
  expectComplaint(/英雄不存在关联的城墙/);
  // The missing wall is noticed before the background is set rolling, so it stays still. The array
  // is evaluated in order, so `roll` is read after the call.
  expect([WallSprint(true, rival), background.roll]).toEqual([undefined, false]);
});
