/*
 * Fills the altar's tables: what each level costs and how likely it makes each quality, which
 * bonuses can come and how large they are, and three plans. The odds by level and the value ranges
 * by quality both count qualities from 1 to 9, so a change to that scale has to be made in both.
 */
import { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { GarmentPlanType } from "../../../../src/config/openEnums.ts";
import { rows, sayings, text } from "../../../tables/rows.ts";
import { upTo } from "../../../tables/world/growth.ts";

/** A bell over the nine qualities, which moves up with the level. The commonest takes what rounding leaves. */
function qualityRates(level: number) {
  // The peak lies at 0.5 + level / 2: on quality 1 at level 1, and midway between 5 and 6 at level
  // 10.
  const weights = upTo(9).map((quality) => Math.exp(-((quality - 0.5 - level / 2) ** 2) / 4));
  const sum = weights.reduce((total, weight) => total + weight);
  const rates = weights.map((weight) => Math.floor((10_000 * weight) / sum));
  // Rounding down loses less than 1 for each quality, so the rest is small and never negative. At
  // level 1 the nine rates come to 9996, and quality 1 goes from 4400 to 4404. In a tie, the lower
  // quality gets the rest.
  rates[rates.indexOf(Math.max(...rates))]! += 10_000 - rates.reduce((total, rate) => total + rate);
  return rates.map((rate, index) => ({ quality: index + 1, rate }));
}

// Level 9 asks for 4050. Level 10 is the last, so it needs nothing.
rows(
  "HomeAltarGrade",
  upTo(10).map((id) => ({ id, upgradeNeed: id < 10 ? 50 * id * id : 0, qualityRate: qualityRates(id) })),
);
// The id is the number of locked bonuses and starts at 0: with two locked, the price is 50.
rows(
  "HomeAltarConsume",
  [20, 30, 50, 80, 120].map((consume, locked) => ({ id: locked, consume })),
);
rows(
  "HomeAltarPropertyUnlock",
  [1, 1, 3, 5, 8].map((level, index) => ({ id: index + 1, level })),
);

/** A property, how often it comes, and what each quality adds to it, in ten-thousandths. */
const bonuses = [
  [Property.EXTRA_HP, 3, 100],
  [Property.EXTRA_ATK, 3, 100],
  [Property.EXTRA_DEF, 3, 150],
  [Property.SKILL_DAMAGE, 2, 80],
  [Property.BOSS_DAMAGE, 2, 80],
  [Property.PARTNER_DAMAGE, 2, 120],
] as const;
// The ranges meet without a gap or an overlap: with a step of 100, quality 3 runs from 201 to 300.
// The steps are even, which keeps min whole.
rows(
  "HomeAltarProperty",
  bonuses.map(([id, weight, step]) => ({
    id,
    weight,
    min: step / 2,
    qualityInterval: upTo(9).map((quality) => ({ low: step * (quality - 1) + 1, high: step * quality })),
  })),
);

rows(
  "GarmentPlan",
  [1, 2, 6].map((param, index) => {
    const planIndex = index + 1;
    // Each plan type has a block of 100 ids, so planIndex has to stay below 100.
    return {
      id: 100 * GarmentPlanType.STATUE + planIndex,
      planType: GarmentPlanType.STATUE,
      planIndex,
      planName: text(`方案${planIndex}`, `方案${planIndex}`, `Plan ${planIndex}`),
      param,
    };
  }),
);

sayings({
  方案: ["方案", "Plan"],
  方案一: ["方案一", "Plan 1"],
  方案二: ["方案二", "Plan 2"],
  方案三: ["方案三", "Plan 3"],
  方案四: ["方案四", "Plan 4"],
  方案五: ["方案五", "Plan 5"],
  方案六: ["方案六", "Plan 6"],
  方案七: ["方案七", "Plan 7"],
  方案八: ["方案八", "Plan 8"],
  方案九: ["方案九", "Plan 9"],
  "????????(可点击解锁)": ["????????(可點擊解鎖)", "???????? (tap to unlock)"],
  "????????(祭台等级%s解锁)": ["????????(祭台等級%s解鎖)", "???????? (altar Lv.%s)"],
  锁定词条: ["鎖定詞條", "Bonus locked"],
  解锁词条: ["解鎖詞條", "Bonus unlocked"],
  请解锁词条: ["請解鎖詞條", "Unlock a bonus"],
  "当前等级：%s": ["當前等級：%s", "This level: %s"],
  "下一等级：%s": ["下一等級：%s", "Next level: %s"],
  "祭台等级达到%s级后解锁": ["祭台等級達到%s級後解鎖", "Opens at altar Lv.%s"],
  "祭台等级Lv.%s": ["祭台等級Lv.%s", "Altar Lv.%s"],
});
