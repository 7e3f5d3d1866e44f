/*
 * Registers the stops of the tour that show the battle's bars, numbers, veil and thinned-out
 * picture. They share the trial battle page, and each has its own way of bringing the battle into
 * the state to be pictured.
 */
import { pause, stop } from "../../../../sandbox/tour/stop.ts";
import { BattleOptimize } from "../../manager/BattleOptimize.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";
import { DamageHudEnum } from "../battleView.ts";
import { BattleHudManager } from "./BattleHudManager.ts";
import { BattleShowHelper } from "./SkillMaskMgr.ts";

const onTrial = { page: "battle", battle: true };

/** Everything at once, over and over: the picture is taken at a moment of the tour's choosing. */
function showAll(): void {
  const hud = BattleHudManager.instance;
  const { HeroSolider: hero, ATeamSoliderPartnerDic: partners } = BSoliderMgr.instance;
  const [partner] = partners.elements;
  if (!hero || !partner) return;
  hero.shield = hero.maxHp * 0.4;
  const samples = [
    ["864", DamageHudEnum.Default],
    ["暴3,216", DamageHudEnum.Crit],
    ["215", DamageHudEnum.Green],
    ["闪", DamageHudEnum.Text],
    ["912", DamageHudEnum.Partner],
  ] as const;
  const show = (): void => {
    if (!hero.isAlive) return;
    hud.TryAddAutoHpBar3(partner);
    partner.ResetHp(partner.maxHp / 2);
    // Side by side, 135 apart, so that the styles don't cover each other: the first at 100 left of
    // the hero, the fifth at 440 right of him.
    for (const [i, [text, style]] of samples.entries())
      hud.addDamage(text, { x: hero.node.x - 100 + 135 * i, y: 40 }, style, undefined, false);
  };
  // Numbers vanish within a second, so new ones come every 0.7 s, the first without delay.
  hero.schedule(show, 0.7, Number.POSITIVE_INFINITY, 0);
  hero.shout(hero.baseProp.config?.battleShouts[0] ?? 0);
}

stop("BattleTrialView bars and numbers", { ...onTrial, way: ["arenaBtn", pause(5), showAll] });
// The peak of 180 is reached after 0.2 s and held for 30 s, which leaves ample time for the
// picture.
stop("BattleTrialView dimmed", {
  ...onTrial,
  way: [pause(4), () => BattleShowHelper.DoSkillMask([0, 180, 0.2, 30, 0, 0.3])],
});
stop("BattleTrialView thinned out", {
  ...onTrial,
  way: [() => BattleOptimize.instance.optimize(10), pause(4)],
});
stop("BattleTrialView bar folded", { ...onTrial, way: ["FoldArrow"] });
