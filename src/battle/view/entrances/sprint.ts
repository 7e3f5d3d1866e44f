// How the own side seems to travel between two waves: the wall runs while the background rolls, then the side falls back.
import { Logger } from "../../../framework/log/Logger.ts";
import type { CdTask } from "../../../framework/timers/TimerTask.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { BattleMapManager } from "../../manager/BattleMapManager.ts";
import { BattlePosType } from "../../manager/battleKinds.ts";
import { IsHeroSolider } from "../../rules/unitKinds.ts";
import type { HeroSolider } from "../../units/HeroSolider.ts";
import { BattleHudManager } from "../hud/BattleHudManager.ts";
import { type Fighter, ownSide, renewShadow } from "./variants.ts";
import { Walk } from "./Walk.ts";

export interface Sprint {
  /** Of battle time. */
  readonly seconds?: number;
  readonly speedScale?: number;
  /** Wall and background stand still afterwards, where they would go on at their usual pace. */
  readonly stopAfter?: boolean;
  /** Never for a wall that is removed meanwhile. */
  readonly onDone?: () => void;
}

export function WallSprint(altEffect: boolean, hero: HeroSolider | undefined, sprint: Sprint = {}): CdTask | undefined {
  if (!hero) return undefined;
  const { seconds = BattleConst.WALL_SPRINT_TIME, speedScale = BattleConst.WALL_SPRINT_SPEEDSCALE } = sprint;
  hero.lookRight();
  const wall = BattleHudManager.instance.GetWall(hero);
  if (!wall) {
    Logger.logBattleError("英雄不存在关联的城墙");
    return undefined;
  }
  const background = BattleMapManager.instance;
  vemo.audio.playOneShootForBattle("audio/sound/sound_carrun");
  wall.playRun(altEffect, seconds, speedScale);
  background.PlayRoll();
  background.SetRollTimeScale(BattleConst.MAP_SPRINT_SPEEDSCALE);
  return wall.tasks.after("WALLSPRINTCD", seconds, () => {
    background.SetRollTimeScale(1);
    if (sprint.stopAfter) {
      wall.playIdle();
      background.StopRoll();
    } else wall.playMove();
    sprint.onDone?.();
  });
}

/** Slides the own hero and his partners to the left. The times are battle time; `clearInOutTween` abandons it. */
export function SelfSlowLeft(seconds: number, delay = 0, onDone?: () => void): void {
  const { BATTLE_SPEED, WALL_LEFTBACK_DISTANCE } = BattleConst;
  const units = ownSide();
  let underWay = units.length;
  if (underWay === 0) onDone?.();
  for (const unit of units) {
    const x = unit.node.x - WALL_LEFTBACK_DISTANCE;
    redecorate(unit, true);
    new Walk(
      unit,
      battlePosOf(unit),
      [{ seconds: delay / BATTLE_SPEED }, { seconds: seconds / BATTLE_SPEED, x, atEnd: () => redecorate(unit, false) }],
      () => --underWay === 0 && onDone?.(),
    );
  }
}

function battlePosOf(unit: Fighter) {
  const map = BattleMapManager.instance;
  if (IsHeroSolider(unit)) return map.GetBattlePos(0, BattlePosType.Aplayer);
  return map.GetBattlePos(unit.baseProp.fieldIndex, BattlePosType.Apartner, unit.belong2Solider);
}

function redecorate(unit: Fighter, follows: boolean): void {
  renewShadow(unit, follows);
  unit.disposeHpbar();
  unit.setHpbar(follows);
}
