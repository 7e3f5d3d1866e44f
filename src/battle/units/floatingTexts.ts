/*
 * Floats words and numbers over units through the battle's HUD. Both exported functions end in
 * show, which finds the place and does nothing while there is no HUD. The sign of an HP change,
 * its outcome and the units involved decide the style.
 */
import { DamageActionType } from "../../config/openEnums.ts";
import { vec3 } from "../../engine/base/math.ts";
import { StringUtil } from "../../framework/text/StringUtil.ts";
import { say } from "../../framework/text/say.ts";
import { BattleOptimize } from "../manager/BattleOptimize.ts";
import { battleView, DamageHudEnum } from "../view/battleView.ts";
import type { BaseSolider } from "./BaseSolider.ts";

/** What the player's own hero suffers stands out, but less than a critical hit. */
const OWN_DAMAGE_FONT_SIZE = 60;
/**
 * Scratch vector that show passes for each text, which spares an allocation.
 */
const point = vec3();

function show(unit: BaseSolider, text: string, style: DamageHudEnum, fontSize?: number): void {
  battleView.hud?.addDamage(text, unit.getTextPoint(point), style, fontSize);
}

/** Dodge, double attack, fight-back. */
export function showWord(unit: BaseSolider, word: "闪" | "连" | "反"): void {
  show(unit, say(word), DamageHudEnum.Text);
}

export function showHpChange(
  unit: BaseSolider,
  change: number,
  outcome: DamageActionType,
  attacker?: BaseSolider,
): void {
  if (!battleView.hud || (change < 0 && !BattleOptimize.DYN_PERFOR_DAMAGE_FLOATTEXT)) return;
  // Fractions are cut off, so a loss of 0.6 shows as "0", though in a damage style.
  const amount = StringUtil.numberToThousand(Math.trunc(Math.abs(change)));
  if (change === 0) show(unit, amount, DamageHudEnum.Default);
  else if (change > 0) show(unit, amount, DamageHudEnum.Green);
  else if (outcome === DamageActionType.CRIT) show(unit, say("暴%s", amount), DamageHudEnum.Crit);
  else if (unit.isMine || unit.flag === 1) show(unit, amount, DamageHudEnum.Crit, OWN_DAMAGE_FONT_SIZE);
  else show(unit, amount, attacker?.isPartner ? DamageHudEnum.Partner : DamageHudEnum.Default);
}
