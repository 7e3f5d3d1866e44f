/*
 * Starts real battles through the manager on top of a full idle game and checks what they report.
 * `field` supplies a game whose hero practically can't be killed, with helpers that fell whoever
 * comes or let the time run out. The lists from `game.heard` grow as events arrive, so tests wait
 * on their length and compare them at the end. Single kinds of battle come first; then the table
 * `plays` takes every kind through interruptions and logouts.
 */
import { describe, expect, test } from "vitest";
import { battleDataOf } from "../../../sandbox/server/index.ts";
import { expectComplaint, idleGame } from "../../../sandbox/testkit/idleGame.ts";
import { leftByLogout } from "../../../sandbox/testkit/leftByLogout.ts";
import { complaints } from "../../../sandbox/testkit/noComplaints.ts";
import { DataCache } from "../../config/DataCache.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { DamageActionType } from "../../config/openEnums.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleManager } from "../manager/BattleManager.ts";
import { BattleTimer } from "../manager/BattleTimer.ts";
import { SoliderTeamType, VideoResult } from "../manager/battleKinds.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import { BMapMgr } from "../world/BMapMgr.ts";
import { MapEnum } from "../world/mapKinds.ts";

const { Ateam, Bteam } = VideoResult;
const manager = () => BattleManager.instance;
/**
 * Looked up at each use, since a battle has units of its own. After a stop there is no
 * `soliderMgr`, so ask only while a battle is on.
 */
const units = () => manager().soliderMgr!;
const boss = () => units().monsters.elements.find(({ isBOSS }) => isBOSS);
/**
 * Gives a running limit or undefined, so it serves both as a condition to wait for and as proof
 * that no clock is running.
 */
const limit = () => {
  const task = BattleTimer.instance.GetCd("BATTLE_TIMELIMITCDNAME");
  return task?.isVaild ? task : undefined;
};
/**
 * The default exceeds the 1e12 HP of the hero and the 1e14 of the park's defender, so one strike
 * empties either.
 */
const strike = (unit: BaseSolider | undefined, hp = 1e15) => unit?.InjureHp(-hp, DamageActionType.NONE);

/** A hero whom nothing kills, and who hurts nobody much. */
async function field() {
  const game = await idleGame();
  game.override({ [Property.LAST_HP]: 1e12, [Property.HP]: 1e12 });
  const other = battleDataOf(game.player.town.folk[0]!);
  /** Whoever comes falls at once. */
  const sweep = (done: () => unknown) =>
    game.until(() => {
      // Strikes before each check, so monsters that arrive during the wait fall too.
      units().TestInjure(SoliderTeamType.M);
      return done();
    });
  const timeOut = async (): Promise<void> => {
    await game.until(limit);
    // Shortens the running clock instead of faking its end, so the battle ends by its usual way.
    limit()!.remainTime = 0.1;
  };
  return Object.assign(game, { other, sweep, timeOut });
}

type Game = Awaited<ReturnType<typeof field>>;

describe("waves", () => {
  test("a wave that is due during a pause starts with the resume, and a pause between two waves repeats nothing", async () => {
    const game = await field();
    const starts = game.heard(BattleEvent.COPY_WaveIndexStart);
    const ends = game.heard(BattleEvent.COPY_WaveIndexEnd);
    const results = game.heard(BattleEvent.COPY_BattleResultEvent);
    manager().PlayCopy2(2002, true);
    await game.sweep(() => ends.length === 1);
    manager().pause();
    await game.wait(4);
    // Only the first wave has started, although the second fell due within these 4 s, and no limit
    // runs between waves.
    expect([starts.length, limit()]).toEqual([1, undefined]);
    manager().resume();
    // Read without a wait: the resume itself starts the wave with index 1 of 3.
    expect(starts.at(-1)).toEqual([1, 3]);
    await game.sweep(() => ends.length === 2);
    manager().pause();
    manager().resume();
    await game.sweep(() => results.length);
    // Each wave index appears once; a wave repeated by the second pause would show here.
    expect([ends, results]).toEqual([[0, 1, 2], [{ result: Ateam, progress: 1 }]]);
  });

  test("'Auto' that is turned off before the first wave stays off for this battle", async () => {
    const game = await field();
    const starts = game.heard(BattleEvent.COPY_WaveIndexStart);
    // The second round sends no event and expects 'Auto' on, so the choice made in the first must
    // not outlast its battle.
    for (const on of [false, true]) {
      manager().PlayCopy2(2002, true);
      if (!on) vemo.message.dispatchEvent(BattleEvent.SoliderAutoSkillEvent3, [on]);
      const { length } = starts;
      await game.until(() => starts.length > length);
      expect(units().SelfHero!.AutoSkill).toBe(on);
    }
  });

  test("thieves leave along their path and never attack", async () => {
    const game = await field();
    manager().PlayCopy1(1010, true);
    await game.until(boss);
    // A copy, because the list of units may change in the 5 s that follow.
    const thieves = [...units().monsters.elements];
    const [x, y] = [boss()!.node.x, boss()!.node.y];
    await game.wait(5);
    // Measures the distance to the point (0, 300): after 5 s the boss must have covered more than
    // a quarter of his way there.
    expect(Math.hypot(boss()!.node.x, boss()!.node.y - 300)).toBeLessThan(0.75 * Math.hypot(x, y - 300));
    expect(thieves.map(({ attacksPerSecond }) => attacksPerSecond)).toEqual(thieves.map(() => 0));
  });

  test("the refit waits for its pick, reports the boss's share, and leaves neither to the next battle", async () => {
    const game = await field();
    const ends = game.heard(BattleEvent.COPY_WaveIndexEnd);
    const results = game.heard(BattleEvent.COPY_BattleResultEvent);
    const pick = () => vemo.message.dispatchEvent(GameEvent.CopySelectPassiveSkill, 0);
    manager().PlayCopy5(5002, true);
    for (const wave of [1, 2]) {
      await game.sweep(() => ends.length === wave);
      await game.wait(3);
      // With nothing picked, the next wave hasn't begun even after 3 s.
      expect(limit()).toBeUndefined();
      pick();
    }
    await game.until(boss);
    units().stopAllSolider(true);
    // A quarter of the HP is left, so the share taken is 0.75. Everyone was stopped first, so no
    // further hits blur the number.
    boss()!.ResetHp(boss()!.maxHp / 4);
    await game.timeOut();
    await game.until(() => results.length);
    expect(results).toEqual([{ result: Bteam, progress: expect.closeTo(0.75, 1) }]);

    manager().PlayCopy5(5002, true);
    // Two ends come from the first battle, so the third is the first wave of this one, which then
    // waits for a pick. The next line replaces it in that state.
    await game.sweep(() => ends.length === 3);
    manager().PlayCopy5(5002, true);
    await game.timeOut();
    expectComplaint(/不在等待状态/);
    // The new battle isn't waiting, so the pick is refused with a complaint. The progress of 0
    // below shows that the old boss's share is gone as well.
    pick();
    await game.until(() => results.length === 2);
    expect(results[1]).toEqual({ result: Bteam, progress: 0 });
  });
});

describe("bosses", () => {
  test.each([
    ["world", ({ other }: Game) => manager().PlayMultiBoss(1, [other]), { id: 2 }],
    ["family", ({ other }: Game) => manager().PlayFamilyBoss(1, other), undefined],
    ["raid", ({ other }: Game) => manager().PlayFamilyMultiBoss(1, [0, 30, 60], [other]), { id: 2, result: Bteam }],
  ])("the %s boss rises as one unit; only the family's is fought on by a helper", async (name, play, result) => {
    const game = await field();
    const levels = game.heard(BattleEvent.Family_StartLevelEvent);
    const results = game.heard(BattleEvent.Family_BattleResultEvent);
    if (name === "world") expectComplaint(/1位助手/);
    play(game);
    await game.until(boss);
    // A precision of -0.5 allows a difference of about 1.6 s, for the time already run off.
    expect(limit()!.remainTime).toBeCloseTo(name === "raid" ? 30 : 40, -0.5);
    units().stopAllSolider(true);
    const first = boss()!;
    // The number is kept because the boss's own maximum grows with his level.
    const { maxHp } = first;
    strike(first);
    strike(first);
    // Each strike empties the boss and lifts him one level: the same unit, with full HP, stands at
    // level 3 after two.
    expect([levels, boss() === first, first.hp]).toEqual([[1, 2, 3], true, first.maxHp]);
    expect(first.maxHp).toBeGreaterThan(maxHp);
    strike(units().SelfHero);
    await game.wait(3);
    // Two levels were passed, hence id 2. The family battle tells nothing yet, as its helper goes
    // on after the hero's fall.
    expect(results).toEqual(result ? [result] : []);
  });

  test("a boss that is emptied on its last level stays, and that level is the one passed", async () => {
    const game = await field();
    const results = game.heard(BattleEvent.Family_BattleResultEvent);
    const last = DataCache.tables.TbCopyMultiBoss.getDataList().at(-1)!.id;
    manager().PlayMultiBoss(last);
    await game.until(boss);
    units().stopAllSolider(true);
    // Two hits, so that the boss must withstand being emptied more than once.
    for (const _hit of [1, 2]) {
      expectComplaint(/已无下一关/);
      expectComplaint(/被禁止扣血死亡/);
      strike(boss());
    }
    await game.timeOut();
    await game.until(() => results.length);
    expect(results).toEqual([{ id: last }]);
  });
});

test("the park's defender starts with the given HP, which is reported with a cap", async () => {
  const game = await field();
  const results = game.heard(BattleEvent.PARKPVP_BattleResultEvent);
  for (const line of [/已重置对手血量/, /停车场战斗 ,获取/, /战斗结束时/]) expectComplaint(line);
  manager().PlayParkPvp(0, game.other, 0, 1e14, true);
  await game.until(limit);
  units().stopAllSolider(true);
  const defender = units().sideB.heroes.elements[0]!;
  expect(defender.hp).toBe(1e14);
  await game.timeOut();
  await game.until(() => results.length);
  // The fight starts at 1e14, but the report goes no higher than the defender's maximum. Time that
  // runs out is a win for him.
  expect(results).toEqual([{ VideoResult: Bteam, hp: defender.maxHp }]);
});

test("a duel is won when the other hero falls, and lost when both do", async () => {
  const game = await field();
  const results = game.heard(BattleEvent.PVP_BattleResultEvent);
  for (const [round, sides] of [[SoliderTeamType.B], [SoliderTeamType.B, SoliderTeamType.A]].entries()) {
    manager().PlayLadderPvp(game.other, true);
    await game.until(limit);
    // Relies on team A being the falsy value. In the second round both heroes are struck within
    // the same frame, B first, and it still counts as lost.
    for (const side of sides) strike((side ? units().sideB : units().sideA).heroes.elements[0]);
    await game.until(() => results.length > round);
  }
  expect(results).toEqual([Ateam, Bteam]);
});

/**
 * The names appear in test titles, and the order decides at which moment the logout test cuts a
 * fight short.
 */
const plays: Record<string, (game: Game) => void> = {
  chase: () => manager().PlayCopy1(1010, true),
  "second copy": () => manager().PlayCopy2(2002, true),
  "third copy": () => manager().PlayCopy3(3001, true),
  guard: () => manager().PlayCopy4(4002, true),
  refit: () => manager().PlayCopy5(5002, true),
  tower: () => manager().PlaySoulTower(10, true),
  transfer: () => manager().PlayFactionTransferBoss(8001, true),
  "world boss": () => manager().PlayMultiBoss(1),
  "family boss": () => manager().PlayFamilyBoss(1),
  raid: () => manager().PlayFamilyMultiBoss(1, [0, 0, 0]),
  arena: ({ other }) => manager().PlayPvp(other, true),
  ladder: ({ other }) => manager().PlayLadderPvp(other, true),
  farm: ({ other }) => manager().PlayFarmPvp(other, true),
  retainer: ({ other }) => manager().PlaySlavePvp(0, other, 0, true),
  park: ({ other }) => manager().PlayParkPvp(0, other, 0, 1e14, true),
};
const isChecking = () => Boolean(VTimer.instance.GetTimer("BATTLE_CHECKRESULTTIMERNAME")?.isVaild);
/**
 * Comparing with false also rules out a hero who isn't there yet.
 */
const isFighting = () => units().SelfHero?.isPause === false && isChecking();

/** Counts the results of every kind. */
function reportsOf(game: Game): () => number {
  complaints.allow(/停车场战斗|获取对手剩余血量|已有战斗结果|可忽略/);
  const heard = [
    BattleEvent.COPY_BattleResultEvent,
    BattleEvent.Family_BattleResultEvent,
    BattleEvent.PVP_BattleResultEvent,
    BattleEvent.PARKPVP_BattleResultEvent,
  ].map((event) => game.heard(event));
  // Counts at the time of the call, so one function serves the whole test.
  return () => heard.flat().length;
}

/** Ends where the director waits to tell it. */
async function lose(game: Game): Promise<void> {
  await game.until(isFighting);
  units().SelfHero!.toDie();
  vemo.message.dispatchEvent(BattleEvent.BattleSoliderDeadEvent, { flag: 0 });
  // Checking ends once the result is settled, which is before it is reported; the tests use this
  // gap.
  await game.until(() => !isChecking());
}

/** Where a battle is cut short: while it is prepared, while it is fought, and before its end is told. */
const moments = [undefined, (game: Game) => game.until(isFighting), lose];

test("every director may be paused, stopped and given a new record at any time, and reports once", async () => {
  const game = await field();
  const reports = reportsOf(game);
  const leave = async (): Promise<void> => {
    // Pausing first makes each stop start from a pause.
    manager().pause();
    manager().stop();
    await game.until(() => BMapMgr.instance.IsMap(MapEnum.HANGUP));
    expect([manager().soliderMgr, limit(), isChecking()]).toEqual([undefined, undefined, false]);
  };
  for (const [index, [name, play]] of Object.entries(plays).entries()) {
    for (const moment of moments) {
      play(game);
      await moment?.(game);
      await leave();
    }
    play(game);
    await game.until(isFighting);
    await game.wait(0.5);
    // A new record in the middle of the fight: the first one must go unreported, and only the
    // second is lost and told.
    play(game);
    await lose(game);
    await game.wait(1.5);
    // One report for each kind so far: neither the three battles that were cut short nor the one
    // that was replaced may add to it.
    expect(reports(), name).toBe(index + 1);
    await leave();
  }
});

// The three moments go round, so each family of directors meets all of them.
test.each(Object.keys(plays).map((name, index) => [name, moments[index % moments.length]] as const))(
  "a logout during the %s fight reports nothing and leaves nothing",
  async (name, moment) => {
    const game = await field();
    const reports = reportsOf(game);
    plays[name]!(game);
    if (moment) await moment(game);
    // The elements are evaluated in order, so the reports are counted after the logout is
    // complete.
    expect([await leftByLogout(game), reports()]).toEqual([[], 0]);
  },
);
