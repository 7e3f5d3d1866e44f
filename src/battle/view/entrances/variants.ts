// The ways in which the fighters of a director's battle come onto the field and leave it. Each answers whom it has taken.
import type { Vec2 } from "../../../engine/base/math.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { SoliderTeamType } from "../../manager/battleKinds.ts";
import { directorBattle } from "../../rules/directorBattle.ts";
import { IsHeroSolider } from "../../rules/unitKinds.ts";
import type { HeroSolider } from "../../units/HeroSolider.ts";
import { SoliderAnimType } from "../../units/ISolider.ts";
import type { PartnerSolider } from "../../units/PartnerSolider.ts";
import { BattleHudManager } from "../hud/BattleHudManager.ts";
import { type Leg, Walk } from "./Walk.ts";

/**
 * Brings the fighters of a battle onto the field or off it: running with their walls, jumping, or
 * starting where they stand. An entrance with a way to go turns its units in `prepare` and hands a
 * `Walk` the starting place and the legs. The rest happens when a leg ends: `arrive` dresses the
 * unit and starts its state machine, then `begin` sets it fighting. The list is returned once the
 * walks are set up, so having it doesn't mean that anyone has arrived.
 */
export type Fighter = HeroSolider | PartnerSolider;

/** How the heroes begin. */
export interface Start {
  readonly autoSkill: boolean;
  readonly autoAttack: boolean;
  /** Over the player's own hero. */
  readonly arrow?: boolean;
}

/**
 * `wait` counts only for those who run in: jumpers begin as they land, and the ways out read
 * `runTime` alone.
 */
export interface Run {
  readonly runTime: number;
  /** From the arrival to the first blow. */
  readonly wait?: number;
}

/** The jumps clear the hero's wall by so much. */
const WALL_CLEARANCE = 150;
/**
 * Both in seconds. The first jumper waits 0.3, the fourth, at index 3, 0.3 + 3 * 0.1 = 0.6.
 */
const BASE_DELAY = 0.3;
const STAGGER = 0.1;

// Who takes part

export function ownSide(): Fighter[] {
  const units = directorBattle.soliderMgr();
  // The hero comes first, and the jumps take their turns in this order. Without a manager the list
  // is empty.
  return [...(units?.SelfHero ? [units.SelfHero] : []), ...(units?.SelfPartner ?? [])].filter((unit) => unit.inBattle);
}

function team(side: SoliderTeamType): Fighter[] {
  const heroes: HeroSolider[] = [];
  const partners: PartnerSolider[] = [];
  directorBattle.soliderMgr()?.getTeamSoliders(side, heroes, partners);
  return [...heroes, ...partners].filter((unit) => unit.inBattle);
}

const bothTeams = (): Fighter[] => [...team(SoliderTeamType.A), ...team(SoliderTeamType.B)];
const isTeamB = (unit: Fighter): boolean => unit.baseProp.team === SoliderTeamType.B;
const wallOf = (unit: Fighter) => BattleHudManager.instance.GetWall(unit);

/** So far behind the unit's place, as it looks. */
const behind = (unit: Fighter, distance: number): Vec2 => ({
  x: unit.node.x + (isTeamB(unit) ? distance : -distance),
  y: unit.node.y,
});

// The steps that all variants share

export function renewShadow(unit: Fighter, follows: boolean): void {
  unit.disposeShadow();
  unit.setShadow(follows);
}

function prepare(unit: Fighter, clip: SoliderAnimType): void {
  unit.node.active = true;
  renewShadow(unit, true);
  for (const facing of [unit, wallOf(unit)]) {
    if (isTeamB(unit)) facing?.lookLeft();
    else facing?.lookRight();
  }
  unit.playAnimation(clip, 1, true);
  // Stays false until `begin` sets it; after `retire` that means until the next entrance.
  if (IsHeroSolider(unit)) unit.allowSkill = false;
}

function runWall(unit: Fighter, seconds: number): void {
  // Given the same seconds as the run leg of the unit's `Walk`, so that wall and hero stop
  // together.
  wallOf(unit)?.playRun(true, seconds);
}

function decorate(unit: Fighter, arrow = false): void {
  renewShadow(unit, false);
  unit.setHpbar(false);
  unit.setUnderCircle();
  unit.setMagicNet();
  if (arrow && !isTeamB(unit)) unit.setSelfArrow();
}

function arrive(unit: Fighter, arrow?: boolean): void {
  unit.playAnimation(SoliderAnimType.Idle, 1, true);
  decorate(unit, arrow);
  unit.startAnimatorFsm();
}

function begin(unit: Fighter, { autoSkill, autoAttack }: Start): void {
  if (IsHeroSolider(unit)) {
    unit.allowSkill = true;
    unit.AutoSkill = autoSkill;
    unit.isAutoAttack = autoAttack;
  }
  unit.Letsgo();
}

function retire(unit: Fighter, clip: SoliderAnimType): void {
  unit.disposeHpbar();
  unit.disposeUnderCircle();
  unit.disposeMagicNet();
  // Stopped before `prepare` plays the clip, the mirror of `arrive`, which plays idle first and
  // then starts the state machine.
  unit.shutdownAnimatorFsm();
  prepare(unit, clip);
}

// Running. It is the wall that runs: its hero stands on it.

function runIn(units: Fighter[], { runTime, wait = 0 }: Run, start: Start): Fighter[] {
  for (const unit of units) {
    prepare(unit, SoliderAnimType.Idle);
    runWall(unit, runTime);
    // At the halt the unit is dressed and its state machine started, but `Letsgo` waits for the
    // second leg. That leg is there even when `wait` is 0, as it carries `begin`.
    const halt = (): void => {
      arrive(unit, start.arrow);
      wallOf(unit)?.playIdle();
    };
    // Both places are worked out before the walk exists, while `unit.node.x` is still the unit's
    // own. At x = 100, team A starts at 100 less the distance, team B at 100 plus it, and both run
    // to 100.
    new Walk(unit, behind(unit, BattleConst.SOLIDER_OUTINT_DIS), [
      { seconds: runTime, x: unit.node.x, atEnd: halt },
      { seconds: wait, atEnd: () => begin(unit, start) },
    ]);
  }
  return units;
}

export const showIn2 = (run: Run, start: Start): Fighter[] => runIn(ownSide(), run, start);
export const showInPvp2 = (run: Run, start: Start): Fighter[] => runIn(bothTeams(), run, start);

export function showOut2({ runTime }: Run): Fighter[] {
  const units = ownSide();
  const distance = BattleConst.SOLIDER_OUTINT_DIS + BattleConst.WALL_LEFTBACK_DISTANCE;
  for (const unit of units) {
    retire(unit, SoliderAnimType.Idle);
    runWall(unit, runTime);
    new Walk(unit, unit.node, [{ seconds: runTime, x: unit.node.x + distance }]);
  }
  return units;
}

// Beginning on the spot

/** Here `autoAttack` says whether the hero may attack at all. */
export function dontshow({ autoSkill, autoAttack, arrow }: Start): Fighter[] {
  const units = ownSide();
  for (const unit of units) {
    if (IsHeroSolider(unit)) unit.isAllowAttack = autoAttack;
    decorate(unit, arrow);
    unit.startAnimatorFsm();
    // The caller's `autoAttack` has gone to `isAllowAttack` above, so `begin` gets a plain true:
    // with false, a hero is set to attack by himself but isn't allowed to.
    begin(unit, { autoSkill, autoAttack: true });
  }
  return units;
}

/** The partners get no decorations. */
export function dontshowPvp(start: Start): Fighter[] {
  const units = bothTeams();
  for (const unit of units) {
    unit.node.active = true;
    unit.setPosition(unit.node.position);
    if (IsHeroSolider(unit)) decorate(unit, start.arrow);
    unit.startAnimatorFsm();
    begin(unit, start);
  }
  return units;
}

// Jumping over the wall, one after the other. No kind of battle chooses these.

const turnOf = (index: number): Leg => ({ seconds: BASE_DELAY + index * STAGGER });
/**
 * Measured from the fighter's place: the run in ends this far behind it, and the jump covers the
 * gap. On the way out the jump comes first.
 */
const wallGap = (): number => BattleConst.WALL_SIZE + WALL_CLEARANCE;
const jumpTo = (x: number): Leg => ({
  seconds: BattleConst.SOLIDER_OUTINT_DUR_JUMP,
  x,
  hop: BattleConst.SOLIDER_OUTINT_HIGHT_JUMP,
});

function jumpIn(units: Fighter[], { runTime }: Run, start: Start): Fighter[] {
  for (const [index, unit] of units.entries()) {
    prepare(unit, SoliderAnimType.Move);
    const land = (): void => {
      arrive(unit);
      begin(unit, start);
    };
    new Walk(unit, behind(unit, BattleConst.SOLIDER_OUTINT_DIS), [
      turnOf(index),
      { seconds: runTime, x: behind(unit, wallGap()).x },
      { ...jumpTo(unit.node.x), atEnd: land },
    ]);
  }
  return units;
}

export const showIn = (run: Run, start: Start): Fighter[] => jumpIn(ownSide(), run, start);
/**
 * Each side goes through `jumpIn` by itself, so the turns start again at index 0 and the first of
 * both teams jump after the same 0.3 seconds. In one list, team B would queue behind team A.
 */
export const showInPvp = (run: Run, start: Start): Fighter[] =>
  [SoliderTeamType.A, SoliderTeamType.B].flatMap((side) => jumpIn(team(side), run, start));

export function showOut({ runTime }: Run): Fighter[] {
  const units = ownSide();
  for (const [index, unit] of units.entries()) {
    // Both targets count from this x, so the run ends at x plus the full distance, not that far
    // beyond the landing.
    const { x } = unit.node;
    retire(unit, SoliderAnimType.Move);
    const rest = (): void => unit.playAnimation(SoliderAnimType.Idle, 1, true);
    new Walk(unit, unit.node, [
      turnOf(index),
      jumpTo(x + wallGap()),
      { seconds: runTime, x: x + BattleConst.SOLIDER_OUTINT_DIS, atEnd: rest },
    ]);
  }
  return units;
}
