/*
 * Ends a shot once, plays the turn or growth its table row asks for, and logs its hits. toDie
 * marks the shot dead and passes it to recycleCallback; a registry sets that to its put, which
 * calls dispose, and dispose stops the tween. The tween is kept in one field, so a subclass should
 * start at most one per shot.
 */
import { TweenType } from "../../../config/openEnums.ts";
import type { TweenData } from "../../../config/records/skills.ts";
import { type EasingName, isEasing } from "../../../engine/tween/easings.ts";
import { tween } from "../../../engine/tween/Tween.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import { tracesDamage } from "../traces.ts";
import { Shot } from "./Shot.ts";
import type { SkillRound } from "./skillHit.ts";

/** The projectile of a skill, or its hit area. Neither has a body; both may turn or grow as their row says. */
export abstract class MixtureShot extends Shot {
  private motion: { stop(): void } | undefined = undefined;

  /**
   * dispose also sets isDead, so a shot that was cleared from outside is not handed back a second
   * time.
   */
  toDie(): void {
    if (this.isDead) return;
    this.isDead = true;
    this.recycleCallback?.(this);
  }

  override dispose(): void {
    super.dispose();
    this.motion?.stop();
  }

  protected startOwnTween(row: TweenData | null | undefined, startAngle: number): void {
    if (!row || row.mode === TweenType.NONE) return;
    if (row.mode !== TweenType.ROT && row.mode !== TweenType.SCALE) {
      return Logger.logBattleError(`未知的缓动动画类型 ${row.mode}`);
    }
    const { node } = this;
    const { x, y } = row.target;
    // Tweens run in real seconds: a duration of 1 at battle speed 2 plays in 0.5.
    const seconds = row.duration / BattleConst.BATTLE_SPEED;
    const easing = getTweenEasing(row.easing);
    // The turn is counted apart from the node, whose angle a projectile may hold at 0 meanwhile.
    const turn = { angle: startAngle };
    const motion =
      row.mode === TweenType.ROT
        ? tween(turn).by(seconds, { angle: x }, { easing, onUpdate: () => (node.angle = turn.angle) })
        : tween(node).to(seconds, { scale: { x, y, z: 1 } }, { easing });
    // A loop of 0 plays once, a negative one repeats without end until dispose stops it.
    if (row.loop !== 0) motion.repeat(row.loop > 0 ? row.loop : Number.POSITIVE_INFINITY);
    if (row.delay > 0) motion.delay(row.delay);
    this.motion = motion.start();
  }

  protected traceHit({ belongTo, skill }: SkillRound, what: "发射物" | "爆炸物", victim: BaseSolider): void {
    if (!tracesDamage()) return;
    Logger.logBattleCal(
      `[${belongTo.uid}][${belongTo.baseProp.userName}]的技能[${skill.id}] ${what}命中 [${victim.uid}]士兵`,
    );
  }
}

/**
 * A misspelt curve in a table costs a log line, not the motion.
 */
export function getTweenEasing(name: string): EasingName {
  if (isEasing(name)) return name;
  Logger.logBattleError(`错误的曲线名 ${name}`);
  return "linear";
}
