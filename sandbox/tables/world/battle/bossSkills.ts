/*
 * Enters one skill row for every boss skill as soon as the module is loaded, and exports nothing.
 * Each entry picks a way of casting, and `trick` turns it into a full row whose factor and wording
 * both follow from the number of hits.
 */
import { DrivingMoveMode, GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import type { Words } from "../words.ts";
import { BossSkill } from "./ids.ts";
import { enterSkills, type SkillRow } from "./skills.ts";
import { fallen, sound, thrown, tossed } from "./skillWays.ts";

/** However a boss goes about it, a cast is worth this many of its attacks. */
const WORTH = 2.4;

function trick(name: Words, icon: string, how: SkillRow["how"]): SkillRow {
  // The first count present wins, and a cast that names none hits once. Six hits give 2.4 / 6, so
  // "0.40" each, and the whole cast stays worth about 2.4. `??` would keep a count of 0 and the
  // division would fail, so a count has to be at least 1.
  const hits = how.area?.consecutiveTimes ?? how.selTargetRounds ?? 1;
  const description: Words =
    hits === 1
      ? ["造成 %s% 的伤害。", "造成 %s% 的傷害。", "Deals %s% damage."]
      : [
          `每次造成 %s% 的伤害，共 ${hits} 次。`,
          `每次造成 %s% 的傷害，共 ${hits} 次。`,
          `Deals %s% damage, ${hits} times.`,
        ];
  // `how` is copied, not changed, and the boss sound comes last so that it replaces any
  // `readySound` already in it.
  return {
    quality: Quality.RED,
    icon,
    words: [name, description],
    factor: (WORTH / hits).toFixed(2),
    pause: 7000,
    how: { ...how, shown: { ...how.shown, readySound: sound("boss") } },
  };
}

/** Each flies for a fixed time, and so bursts on the hero instead of halfway there. */
function volley(picture: string, rounds: number): SkillRow["how"] {
  const how = thrown(picture, rounds, 1);
  // The spread goes first, so that the two flight settings win over whatever `thrown` chose.
  return { ...how, shown: { ...how.shown, drivingFlytype: DrivingMoveMode.TWEEN, drivingFlyparam: 450 } };
}

// `satisfies` makes the compiler refuse a boss skill that has no row.
enterSkills({
  [BossSkill.STOMP]: trick(["陛下跺脚", "陛下跺腳", "The royal stamp"], "quake-stomp", fallen("boss_stomp", 1, 1, 200)),
  [BossSkill.HOT_TEA]: trick(["趁热", "趁熱", "While it's hot"], "boiling-bubbles", volley("boss_tea", 3)),
  [BossSkill.ROYAL_GUARD]: trick(["来人呐", "來人吶", "Guards!"], "bee", volley("boss_bees", 6)),
  [BossSkill.LANTERN_PARADE]: trick(
    ["提灯游行", "提燈遊行", "Lantern parade"],
    "pumpkin-lantern",
    volley("boss_wisps", 4),
  ),
  [BossSkill.ROCKFALL]: trick(
    ["当年的石头", "當年的石頭", "Rocks, as they used to be"],
    "falling-rocks",
    fallen("boss_rocks", 2, 1, 160),
  ),
  [BossSkill.RIPE_AIR]: trick(
    ["陈年风味", "陳年風味", "Well matured"],
    "cheese-wedge",
    fallen("boss_whiff", 4, 1, 180),
  ),
  [BossSkill.QUICK_DRAW]: trick(["拔刺速射", "拔刺速射", "Quick draw"], "cactus", volley("boss_needles", 5)),
  [BossSkill.SPOTLIGHT]: trick(["灯光给我", "燈光給我", "Lights, please"], "sunbeams", fallen("boss_beam", 3, 1, 140)),
  [BossSkill.AVALANCHE]: trick(
    ["小型雪崩", "小型雪崩", "A modest avalanche"],
    "snowing",
    tossed("boss_snowball", 1, 110),
  ),
  [BossSkill.BRAIN_FREEZE]: trick(
    ["冰到脑门", "冰到腦門", "Brain freeze"],
    "ice-spear",
    fallen("boss_icicles", 1, 1, 180),
  ),
} satisfies Record<BossSkill, SkillRow>);
