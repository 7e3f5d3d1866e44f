/*
 * Plays trial battles over a running idle battle and checks playback, units and spawn lines. Time
 * passes only through steps: `until` and `wait` advance the fight frame by frame and let promises
 * settle in between, so a test chooses the moment at which it pauses, stops or replaces a battle.
 * `directed` brings a trial to the point where fighting has begun; tests of the preparation call
 * `playTrial` or `appointTrial` themselves. Several tests finish with `fight.leave()`, whose
 * answer must be an empty list.
 */
import { describe, expect, test, vi } from "vitest";
import { Drill } from "../../../sandbox/tables/world/battle/drills.ts";
import { Monster, Partner, Passive, Place, Skill } from "../../../sandbox/tables/world/battle/ids.ts";
import {
  type Battle,
  type BattleOptions,
  battle,
  FRAME,
  group,
  groupRecord,
  HERO_UID,
} from "../../../sandbox/testkit/battle.ts";
import { held } from "../../../sandbox/testkit/framework.ts";
import { expectComplaint } from "../../../sandbox/testkit/noComplaints.ts";
import { DataCache } from "../../config/DataCache.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { WarnType } from "../../config/openEnums.ts";
import { type HeroPlan, trialHero } from "../../debug/battle/trialHero.ts";
import { appointTrial, playTrial, type Trial } from "../../debug/director/TrialDirector.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { RandomManager } from "../../framework/random/RandomManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { NetEvent } from "../../net/connection/NetEvent.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { BattleManager } from "../manager/BattleManager.ts";
import { BattleMapManager } from "../manager/BattleMapManager.ts";
import { BattlePosType, battleType, VideoResult } from "../manager/battleKinds.ts";
import { battleRecord, type ClientVideo } from "../manager/records.ts";
import { BattleHelper } from "../rules/BattleHelper.ts";
import { isNeedOptimizeMonster } from "../rules/thinning.ts";
import { clearInOutTween } from "../view/entrances/showInOut.ts";
import { BMapMgr } from "../world/BMapMgr.ts";
import { CameraManager } from "../world/CameraManager.ts";
import { MapEnum } from "../world/mapKinds.ts";
import { DirectorState } from "./BaseBattleDirector.ts";
import { spawnPositions } from "./spawnLayouts.ts";

const { COPY2, COPY3, LONG } = battleType;
const STRONG = { properties: { [Property.HP]: 1e6, [Property.ATK]: 5000 } };
/**
 * Its opening resolves at once, so the fight doesn't wait for an entrance.
 */
const atOnce: Trial = { opening: async () => {} };
const manager = () => BattleManager.instance;
/**
 * `more` is spread last, so it can replace even the team.
 */
const recordOf = (hero: HeroPlan = STRONG, more: Partial<ClientVideo> = {}) =>
  battleRecord(COPY2, { aTeamUnits: [trialHero(hero)], ...more });

/** Frames, with the promises between them. */
async function until(fight: Battle, condition: () => unknown, seconds = 60): Promise<void> {
  // The condition is asked before the first step, so one that already holds costs no frame. The
  // error prints the source of the condition, which tells the waits of a test apart.
  for (let left = seconds / FRAME; !condition(); left--) {
    if (left <= 0) throw new Error(`After ${seconds} s it's still not so: ${condition}`);
    fight.step();
    // A turn of the event loop lets chains of resolved promises run to their end before the
    // condition is asked again.
    await new Promise(setImmediate);
  }
}
function wait(fight: Battle, seconds: number): Promise<void> {
  const end = fight.frame + Math.round(seconds / FRAME);
  // The spare second keeps the limit of `until` behind the frame that is awaited. With 0 seconds
  // no frame is stepped.
  return until(fight, () => fight.frame >= end, seconds + 1);
}

async function directed(trial: Trial = atOnce, hero?: HeroPlan, options?: BattleOptions) {
  const fight = await battle(options);
  const director = playTrial(COPY2, recordOf(hero), trial);
  await until(fight, () => director.isFighting);
  return { fight, director, units: director.units };
}

describe("playback", () => {
  test("the fight has the field, one sprite and its own music, and the idle battle gets all back", async () => {
    const fight = await battle({ waves: [[group(Monster.CAPLING, 3)]] });
    // A copy, taken before the trial starts, because these units must be asked later whether they
    // have left the field.
    const idleUnits = [...fight.units.allSoliders];
    const music = vi.spyOn(vemo.audio, "playerMusicLoop");
    const canvas = new Node("canvas").addComponent(Sprite);
    canvas.node.transform!.setSize(720, 1280);
    const director = playTrial(COPY2, recordOf(), { waves: [[Drill.FAN, Drill.IN_LINE], [Drill.BOSS]] });
    // The canvas is announced after the battle has begun, so the picture must also reach a sprite
    // that turns up late.
    vemo.message.dispatchEvent(BattleEvent.Battle_Canvas_Changed, canvas.node);
    expect(idleUnits.filter(({ inBattle }) => inBattle)).toEqual([]);
    expect(canvas.spriteFrame?.texture).toBe(CameraManager.instance.gameCamera?.camera.targetTexture);

    // The boss belongs to the second wave, so his presence shows that the first one is through.
    await until(fight, () => BattleHelper.HaveBoss());
    expect(BattleMapManager.instance.background?.sp.spriteFrame?.path).toContain("scene/dusk");
    await until(fight, () => director.result === VideoResult.Ateam);
    manager().stop();
    // Three monsters are what the idle wave brings, so the idle battle has to start its wave anew
    // after the stop.
    await until(fight, () => fight.monsters.length === 3);
    expect([BMapMgr.instance.CurMap, manager().soliderMgr, canvas.spriteFrame]).toEqual([
      MapEnum.HANGUP,
      undefined,
      null,
    ]);
    // Flattening the calls checks their number, order and arguments at once: one track for the
    // fight, then one for the return.
    expect(music.mock.calls.flat()).toEqual(["audio/music/arena", "audio/music/meadow"]);
    expect(fight.leave()).toEqual([]);
  });

  test("a reconnect holds units, lines and the time limit, which then runs out", async () => {
    const fight = await battle();
    // With this much HP and an attack of 1 the hero neither falls nor clears the crowd early, so
    // the time limit is left to decide.
    const hero = { properties: { [Property.HP]: 1e6, [Property.ATK]: 1 } };
    const director = playTrial(COPY2, recordOf(hero, { btTimeLimit: 3 }), { ...atOnce, waves: [[Drill.CROWD]] });
    await until(fight, () => director.soliderManager?.GetNowMonsterCount());
    vemo.message.dispatchEvent(NetEvent.GameServerReconnecting);
    // What is in the air still lands.
    await wait(fight, 2);
    const field = () => director.units.allSoliders.map(({ hp, node }) => [hp, node.x]);
    const before = field();
    // The pause lasts 2 + 5 = 7 s, more than twice the limit of 3 s. Had the limit run on, the
    // fight would be decided by now.
    await wait(fight, 5);
    expect([director.state, field()]).toEqual([DirectorState.Paused, before]);
    vemo.message.dispatchEvent(NetEvent.GameServerConnected);
    await wait(fight, 2.5);
    // Still open 2.5 s after the resume, and decided at most 2 s later. Time that runs out counts
    // for side B.
    expect(director.result).toBe(VideoResult.None);
    await until(fight, () => director.result === VideoResult.Bteam, 2);

    // The next battle isn't over before it has begun.
    manager().play(COPY2, recordOf(hero));
    // This follows a battle that ended by its limit; the old verdict mustn't carry over to the new
    // record.
    await wait(fight, 2);
    expect(director.isFighting).toBe(true);
  });

  test("a preparation that was paused and resumed isn't judged, and one that was stopped goes no further", async () => {
    // Late pools stretch the preparation, so that the calls below fall into it.
    const fight = await battle({ latePools: 3 });
    const opening = vi.fn(async () => {});
    const director = playTrial(COPY2, recordOf(), { opening });
    manager().pause();
    manager().resume();
    await wait(fight, 2);
    // During the preparation `pause` answers false, yet the request is kept: the director reaches
    // Paused a little later.
    expect([director.result, manager().pause()]).toEqual([VideoResult.None, false]);
    await until(fight, () => director.state === DirectorState.Paused);
    const stopped = vi.fn();
    manager().stop(stopped);
    await wait(fight, 5);
    // The stop is answered exactly once, and the opening isn't called even after 5 s, so the
    // preparation really ended there.
    expect([stopped.mock.calls.length, opening.mock.calls.length]).toEqual([1, 0]);
  });

  test("a stop is answered although the entry that it waits for was abandoned", async () => {
    const fight = await battle();
    const director = playTrial(COPY2, recordOf());
    await wait(fight, 1);
    // Drops the tweens of the entrance while the stop below still depends on them.
    clearInOutTween();
    const stopped = vi.fn();
    manager().stop(stopped);
    await wait(fight, 5);
    // After 5 s the director is still waiting; the answer must come within the next 5 s. The stop
    // therefore can't hang on an entrance that will not finish.
    expect(director.state).toBe(DirectorState.WaitStop);
    await until(fight, () => stopped.mock.calls.length, 5);
    expect(BMapMgr.instance.CurMap).toBe(MapEnum.HANGUP);
    expect(fight.leave()).toEqual([]);
  });

  test("of three records in a row the last is played, whatever pauses come between", async () => {
    const fight = await battle({ latePools: 1 });
    // Three separate objects with equal content, so that `toBe` can tell the last from the others.
    const records = [recordOf(), recordOf(), recordOf()];
    const director = appointTrial(COPY2, atOnce);
    for (const record of records) {
      manager().play(COPY2, record);
      manager().pause();
      manager().resume();
    }
    await until(fight, () => director.isFighting);
    expect(director.currentbattleVideo).toBe(records[2]);
    // One hero alone on the field: the two records that were passed over have left no units
    // behind.
    expect(fight.units.allSoliders).toEqual([director.units.SelfHero]);
  });

  test("a map that takes the field stops the director, and keeps it", async () => {
    const { fight, director } = await directed({ ...atOnce, waves: [[Drill.CROWD]] });
    fight.changeMap(MapEnum.SoulTower);
    await wait(fight, 1);
    expect([director.state, manager().currentBattleType]).toEqual([DirectorState.Stoped, battleType.NONE]);
    // After a plain stop the idle map returns. Here the field stays with the map that took it, and
    // the director mustn't bring the idle one back over it.
    expect([BMapMgr.instance.CurMap, fight.monsters]).toEqual([MapEnum.SoulTower, []]);
  });

  test.each([1, 2, 3, 4, 5, 6])("any order of calls ends, and leaves nothing (seed %i)", async (seed) => {
    const fight = await battle({ seed, latePools: seed % 2 });
    // The dice are the test's own and seeded, so a failing seed repeats the same calls and waits.
    const dice = new RandomManager();
    dice.setSeed(seed);
    const hero = { partners: [Partner.OWL], skills: [Skill.COUSIN] };
    // COPY2 opens at once while COPY3 keeps the trial's usual opening, so calls meet both a short
    // and a longer preparation.
    for (const kind of [COPY2, COPY3]) appointTrial(kind, { ...(kind === COPY2 && atOnce), waves: [[Drill.CROWD]] });
    let stops = 0;
    // `stops` counts the stops without an answer. It returns to 0 when the answers match the
    // calls, including those of stops that a later call overtook.
    const stop = () => {
      stops++;
      manager().stop(() => stops--);
    };
    const calls = [
      () => manager().play(COPY2, recordOf({ ...STRONG, ...hero })),
      () => manager().play(COPY3, recordOf({ ...STRONG, ...hero })),
      () => manager().pause(),
      () => manager().resume(),
      stop,
    ];
    for (let i = 0; i < 50; i++) {
      calls[dice.getRandomInt(0, calls.length - 1)]!();
      // Two of the five waits are 0, so calls often follow one another with no frame in between.
      await wait(fight, [0, 0, 0.02, 0.2, 0.9][dice.getRandomInt(0, 4)]!);
    }
    stop();
    await until(fight, () => stops === 0, 10);
    await wait(fight, 2);
    // The last stop must lead back to the idle map with a single unit on it, whatever came before.
    expect([BMapMgr.instance.CurMap, fight.units.allSoliders.length]).toEqual([MapEnum.HANGUP, 1]);
    // Looks among the things still held for names of lines, battle timers, the skip timer and
    // walls. The lookahead lets "UnderShadow" pass while other names with "Under" count.
    expect(held().filter((line) => /MLL_|BATTLE_|JUMPLOADLINE|Wall|Under(?!Shadow)/.test(line))).toEqual([]);
    expect(fight.leave()).toEqual([]);
  });
});

describe("units", () => {
  test("a passive for the whole side reaches those who come later", async () => {
    const { fight, units } = await directed({}, { passives: [Passive.BANNER, Passive.DRILL] });
    const late = trialHero({
      uid: HERO_UID + 1n,
      partners: DataCache.tables.TbPartner.getDataList().map(({ id }) => id),
    });
    const position = { x: 0, y: 0 };
    // Partners are added in the callback because they need the hero, who exists only then.
    units.addHero(late, { position }, (hero) => {
      for (const partner of late.partners) units.addPartner(partner, hero!, { position });
    });
    await until(fight, () => units.sideA.partners.size === late.partners.length);
    // The first hero was there for the passives and the second came later. Equal values show that
    // the replay neither misses a change nor applies one twice.
    expect(units.sideA.heroes.elements.map((hero) => hero.currentProperty(Property.GLOBAL_DAMAGE))).toEqual([500, 500]);
    // Adds attack and all properties into one number, so a change shows whichever property it
    // touched.
    const totals = units.sideA.partners.elements.map(
      ({ atk, propertyMapForInt: all }) => atk + [...all.values()].reduce((a, b) => a + b),
    );
    // Only some types of partner are meant.
    expect(new Set(totals).size).toBe(2);
  });

  test("a summon belongs to the director's field, and a crowd above 50 is thinned", async () => {
    const { fight, units } = await directed(
      { ...atOnce, waves: [[Drill.CROWD]] },
      { properties: { [Property.HP]: 1e6, [Property.ATK]: 1 } },
    );
    // The switch is read through a getter, so the getter is replaced; it is restored below before
    // the summon.
    vi.spyOn(BattleConst, "Optimize_TooMuchMonster_Open", "get").mockReturnValue(true);
    const thinned = () => units.monsters.elements.filter(isNeedOptimizeMonster).length;
    // Both waits ask for an exact number, which is why this hero has an attack of 1: a kill on the
    // way could keep the count from reaching it.
    await until(fight, () => units.GetNowMonsterCount() === 50);
    expect(thinned()).toBe(0);
    await until(fight, () => units.GetNowMonsterCount() === 60);
    // At 50 nobody is marked; at 60 it is 30, half of the whole crowd and not just the ten above
    // the limit.
    expect(thinned()).toBe(30);
    vi.restoreAllMocks();
    units.SelfHero!.forceSkill(Skill.COUSIN, 1);
    await until(fight, () => units.sideA.summoners.size === 1, 3);
  });

  test("a flag stays with its first unit, and is free again when that has gone", async () => {
    const { fight, units } = await directed();
    const [first, second] = [1n, 2n].map((more) => trialHero({ uid: HERO_UID + more }));
    // Both ask for flag 7. The second hero still joins, but without the flag, and a complaint is
    // logged.
    for (const record of [first!, second!]) units.addHero(record, { flag: 7, position: { x: 0, y: 0 } });
    expectComplaint(/重复的士兵标记7/);
    await until(fight, () => units.sideA.heroes.size === 3);
    // Compares by identity: the unit carries the very record it was added with.
    expect(units.getFlag(7)?.baseProp).toBe(first);
    units.getFlag(7)!.toDie(0);
    // Three heroes less the fallen one makes 2. The flag is free and doesn't pass to the second
    // hero, whose request was refused earlier.
    expect([units.getFlag(7), units.sideA.heroes.size, fight.units.allSoliders.length]).toEqual([undefined, 2, 2]);
  });

  test("the removal of all waits for monsters in creation, who are never reported", async () => {
    const fight = await battle({ latePools: 2 });
    // An opening that doesn't resolve keeps the director from going on to fight, so the line
    // started by hand has the field to itself.
    const director = playTrial(COPY2, battleRecord(COPY2), { opening: () => new Promise(() => {}) });
    const [onSpawned, onDone] = [vi.fn(), vi.fn()];
    const groups = [groupRecord(group(Monster.CAPLING, 2, { monsterSpawnPos: Drill.FAN }))];
    director.units.refreshMonsterGroups(groups, { kind: COPY2, onSpawned });
    // Both monsters are handed over but not yet created, the state in which `removeAllSolider`
    // must put its report off.
    await until(fight, () => director.units.LoadingMonstersUid.size === 2);
    director.units.removeAllSolider(onDone);
    expect(onDone).not.toHaveBeenCalled();
    await until(fight, () => onDone.mock.calls.length);
    // The arrivals are turned away: `onSpawned` stays silent, and the report comes once the set of
    // loading uids is empty.
    expect([onSpawned.mock.calls, fight.units.allSoliders]).toEqual([[], []]);
  });

  test("places beyond a list are refused, and a failed change of map lets the current one load again", async () => {
    const { fight } = await directed();
    const backgrounds = BattleMapManager.instance;
    expectComplaint(/GetBattlePos index error :1/);
    expectComplaint(/not found SceneMap by Id:999/);
    // Index 0 is in the list; index 1 is beyond it and yields an x of 0 with a complaint, not an
    // exception.
    expect([0, 1].map((index) => backgrounds.GetBattlePos(index, BattlePosType.Bplayer).x)).toEqual([170, 0]);
    // The current map is refused, and so is an unknown id. But that failure forgets which map is
    // current, so the same arena is accepted afterwards.
    expect([Place.ARENA, 999, Place.ARENA, Place.CAVE].map((id) => backgrounds.ChangeMap(id))).toEqual([
      false,
      false,
      true,
      true,
    ]);
    // The arena and the cave were asked for in one go; the later request must win.
    await wait(fight, 0.2);
    expect(backgrounds.background?.sp.spriteFrame?.path).toContain("scene/cave");
  });
});

describe("spawn lines", () => {
  /** The real seconds at which the lines start, hand over and finish. */
  async function timesOf(groups: Parameters<typeof groupRecord>[0][], kind = COPY2, speed = 1) {
    const { fight, units } = await directed();
    // Set on every call, so the speed of an earlier case doesn't stay in force.
    BattleConst.BATTLE_SPEED = speed;
    // The hero must not kill here: an emptied field would move waiting lines up and change the
    // times.
    units.SelfHero!.isAutoAttack = false;
    const from = fight.frame;
    const times: string[] = [];
    // Rounds to thirds of a second and cuts the text after three characters of the number: 2.7
    // becomes 8/3 and is noted as "2.6".
    const note = (what: string) => () =>
      times.push(`${what} ${Math.round((fight.frame - from) * FRAME * 3) / 3}`.slice(0, what.length + 4));
    vemo.message.on(BattleEvent.Long_MonsterGroupWarnEvent, note("warning"));
    // The row comes last, so a case may bring a layout of its own.
    const rows = groups.map((row) => groupRecord({ monsterSpawnPos: Drill.FAN, ...row }));
    units.refreshMonsterGroups(rows, {
      kind,
      onStart: note("start"),
      onSpawned: note("monster"),
      onFinish: note("end"),
    });
    await until(fight, () => units.MonsterLoadLines.length === 0);
    return times.join(", ");
  }

  // Three monsters in 6 s come every 2 s: after the delay of 2 they arrive at 4, 6 and 8, and the
  // line ends one interval later. Times are real seconds, so speed 2 halves them. A line without
  // monsters finishes within its load.
  test.each([
    [{ del: 2, time: 6 }, COPY2, 1, "start 2, monster 4, monster 6, monster 8, end 10"],
    [{ del: 2, time: 6 }, COPY2, 2, "start 1, monster 2, monster 3, monster 4, end 5"],
    [{ mons: [] }, COPY2, 1, "start 0, end 0"],
  ])("%j in kind %i at speed %i", async (row, kind, speed, times) => {
    expect(await timesOf([group(Monster.CAPLING, 3, row)], kind, speed)).toBe(times);
  });

  test("the main line waits for the sprint, and warns of a boss", async () => {
    const times = await timesOf([group(Monster.CAPLING, 1, { war: WarnType.BOSS, time: 1 })], LONG);
    // The boss comes 2 s after his warning, and the line ends after its own `time` of 1 s.
    expect(times).toBe("start 0, warning 0.6, monster 2.6, end 3.6");
  });

  test("on an empty field the waiting lines move up together", async () => {
    // The first line ends at 0 and the check follows 1 s later. By then 19 and 22 s remain; both
    // lose 19, so the second starts at 1 with 3 s left for the third.
    const times = await timesOf([0, 20, 23].map((del) => group(Monster.CAPLING, 0, { del })));
    // The second line's end lets the third move up too.
    expect(times).toBe("start 0, end 0, start 1, end 1, start 2, end 2");
    const withMonsters = await timesOf([
      group(Monster.CAPLING, 0),
      ...[20, 23].map((del) => group(Monster.CAPLING, 1, { del })),
    ]);
    // The second line's monster now stands on the field, so nothing is skipped again: the third
    // waits out its 3 s and starts at 1 + 3 = 4.
    expect(withMonsters.match(/start \d+/g)).toEqual(["start 0", "start 1", "start 4"]);
  });

  test("each layout has its angles, around the centre offset", async () => {
    await battle();
    const anglesOf = (id: Drill, count: number) => {
      const layout = DataCache.tables.TbSpawnConfig.get(id)!;
      const { mosnterSpawnCenterOffset: centre, monsterSpawnRadius: radius } = layout;
      return spawnPositions(layout, count).map(({ x, y }) => {
        const [dx, dy] = [x - centre!.x, y - centre!.y];
        expect(Math.hypot(dx, dy)).toSatisfy((r: number) => r >= radius!.min && r < radius!.max);
        // Brings angles into 0 to 359: -20 degrees becomes 340.
        return Math.round((Math.atan2(dy, dx) * 180) / Math.PI + 360) % 360;
      });
    };
    expect(anglesOf(Drill.ROUND, 4)).toEqual([20, 30, 40, 50]);
    expect(anglesOf(Drill.ROUND_BACK, 4)).toEqual([350, 340, 330, 320]);
    // 500 places for 36 angles: if drawn evenly, one angle would be left out about once in 36,000
    // runs.
    expect(new Set(anglesOf(Drill.ANYWHERE, 500))).toEqual(new Set(Array.from({ length: 36 }, (_, i) => 10 * i)));
    // The fan may reach 10 degrees to one side of zero, and from 340 to 350 on the other.
    expect(anglesOf(Drill.FAN, 99).filter((a) => a > 10 && !(a >= 340 && a <= 350))).toEqual([]);
  });
});
