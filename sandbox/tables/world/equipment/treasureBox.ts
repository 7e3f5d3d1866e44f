/*
 * Fills the tables of the treasure box: a row for each of its 40 levels, the choices of how many
 * boxes to open at once, and the box's own look. A box level sets the level of the pieces and,
 * from that, the peak of their quality chances. The minimum box levels in `qualities` then shut
 * out what is still too good.
 */
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { ConditionEnum, UnlockCondEnum } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../rows.ts";
import { grown, qualityChances, upTo } from "../growth.ts";
import { qualities } from "../items/qualities.ts";

const levels = 40;
export const HERO_LEVELS_A_BOX_LEVEL = 3;

/** The quality that comes most often among the pieces of a level. */
export const usualQuality = (pieceLevel: number): number => 0.8 + (0.22 * pieceLevel) / HERO_LEVELS_A_BOX_LEVEL;

/** What else the box gives now and then, from a level on. */
const extras: readonly (readonly [level: number, item: Id, count: number])[] = [
  [2, Id.RADISH, 2],
  [4, Id.SPEED_UP_TICKET, 1],
  [6, Id.SKILL_TICKET, 1],
  [8, Id.PEER_TICKET, 1],
  [12, Id.DIAMOND, 10],
];

rows(
  "AutoTreasureBoxCondi",
  upTo(levels).map((level) => {
    // `qualityChances` counts qualities from 1, so the entry sits at one less. At level 4 the
    // first four are open; the fifth waits for level 7.
    const open = (quality: number): boolean => qualities[quality - 1]!.equipNeedBoxLevel <= level;
    // Bands of three that meet without a gap: box level 2 gives pieces of 4 to 6, level 40 pieces
    // of 118 to 120.
    const pieceLevel = level * HERO_LEVELS_A_BOX_LEVEL;
    // Nothing follows the top level, so it has neither a price nor a time.
    const isLast = level === levels;
    const shown = extras.filter(([from]) => from <= level);
    return {
      id: level,
      count: Math.min(10, 2 + Math.floor(level / 3)),
      propData: isLast ? null : item(Id.COIN, grown(200, 0.35, level - 1)),
      upTime: isLast ? 0 : Math.min(5 * 24 * 3600, grown(30, 0.5, level - 1)),
      qualityRate: qualityChances(usualQuality(pieceLevel), 100_000, open),
      equipIntervalLv: { low: pieceLevel - 2, high: pieceLevel },
      speedUpId: Id.SPEED_UP_TICKET,
      lastSpeedUpId: Id.DIAMOND,
      randomItem: shown.map(([, itemId]) => itemId),
      randomItemShow: shown.map(([, itemId, count]) => item(itemId, count)),
    };
  }),
);

// How many boxes open at once, and from which level of the hero.
const options: readonly (readonly [count: number, playerLevel: number])[] = [
  [1, 1],
  [2, 15],
  [3, 30],
  [5, 50],
];
// The count is the row's id too, so two choices can't share one.
rows(
  "TreasureBox",
  options.map(([id, value]) => ({
    id,
    conditionEnum: ConditionEnum.PLAYER_LEVEL,
    value,
    descId: text(`每次开 ${id} 个`, `每次開 ${id} 個`, `${id} at a time`),
  })),
);

rows("Box", [
  {
    id: 1,
    nameId: text("吃胡萝卜的宝箱", "吃胡蘿蔔的寶箱", "Carrot-eating box"),
    effect: "actor/box/wood",
    bgEffect: "uiimage/pb_light",
    uiSrc: "figure/treasureBox",
    effectOnBg: true,
    condition: UnlockCondEnum.DEFAULT_CON,
  },
]);
