/*
 * Writes the tables of the magic net: the silk that raises its level, what the levels bring, the
 * star costs and the balls that circle in battle. The senior balls are written as short tuples and
 * widened into full rows by `seniorPiece`, `named` and `orbiting`. The one normal ball is written
 * out by hand and comes first.
 */
import { BattlePropertyType as Property, UseLogicType } from "../../../../src/config/enums.ts";
import { colliderEnum, GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { at, item, rows } from "../../../tables/rows.ts";
import { Passive } from "../../../tables/world/battle/ids.ts";
import { upTo } from "../../../tables/world/growth.ts";
import { goods } from "../../../tables/world/items/goods.ts";
import { seniorPiece, starCosts } from "../../../tables/world/looks/seniorPieces.ts";
import { named, type Words } from "../../../tables/world/words.ts";
import { allThree } from "./words.ts";

export const SILK = 30;

/**
 * The members without a number count on from `EMBER`, so `MOON` is 102 and `BURR` 103. Add new
 * balls at the end, or the ids of the later ones shift.
 */
export enum Ball {
  DEWDROP = 1,
  EMBER = 101,
  MOON,
  BURR,
}

/** The width at which the circles are drawn. */
export const CIRCLE_WIDTH = 320;

const LEVELS = 20;
/**
 * The values of `type` in the `MagicNetBall` rows.
 */
const [NORMAL, SENIOR] = [1, 2];

goods([
  [
    SILK,
    "yarn",
    Quality.PURPLE,
    ["月光蛛丝", "月光蛛絲", "Moonlit silk"],
    ["蜘蛛说是借的，不是送的。", "蜘蛛說是借的，不是送的。", "The spider insists that it is a loan."],
  ],
]);

// The silk rises from 5 at level 1 to 41 at level 19, and level 20 has no price. The skill bonus
// goes by the level itself, so it first appears at level 5 with 200 and ends at 800.
rows(
  "MagicNetUpgrade",
  upTo(LEVELS).map((id) => ({
    id,
    ...(id < LEVELS && { upgradeItem: item(SILK, 3 + 2 * id) }),
    // Everybody has the first level, long before the net opens.
    properties: allThree(60 * (id - 1)),
    propertiesHigh: [{ t: Property.SKILL_DAMAGE, v: 200 * Math.floor(id / 5) }],
  })),
);
rows("MagicNetBallUpgrade", starCosts);

/** In battle the circle is drawn at 0.6 of the net's range, where the balls run. */
const orbiting = (name: string, count: number, rotDur: number) => ({
  modelNet: `net_${name}`,
  modelCoil: `ball_${name}`,
  count,
  rotDur,
  hitPowerFactor: 0.3,
  ballRadius: 160,
  ballRealScale: 1,
  ballNormalizeScale: 1,
  netNormalizeScale: 0.6 / CIRCLE_WIDTH,
  collider: { type: colliderEnum.CIRCLE, size: at(24, 24), offset: at(0, 0) },
});

/**
 * The string names the icon and both battle models, so all three pictures must exist under it.
 * Quality also sets how many balls circle.
 */
const senior: readonly (readonly [Ball, string, Quality, Property, Passive, name: Words, description: Words])[] = [
  [
    Ball.EMBER,
    "ember",
    Quality.PURPLE,
    Property.GLOBAL_ATK,
    Passive.SLOW_COOKER,
    ["炉火珠", "爐火珠", "Ember"],
    ["顺便可以烤栗子。", "順便可以烤栗子。", "Also roasts chestnuts."],
  ],
  [
    Ball.MOON,
    "moon",
    Quality.RED,
    Property.GLOBAL_HP,
    Passive.TIDYING_UP,
    ["小月亮", "小月亮", "Little moon"],
    ["大的那个不知道这件事。", "大的那個不知道這件事。", "The big one hasn't been told."],
  ],
  [
    Ball.BURR,
    "burr",
    Quality.GOLD,
    Property.GLOBAL_DEF,
    Passive.FAN_THE_FLAMES,
    ["苍耳球", "蒼耳球", "Burr"],
    ["一旦跟上你，就不走了。", "一旦跟上你，就不走了。", "Gets attached quickly."],
  ],
];

const seniorRows = senior.map(([id, drawn, quality, property, passive, name, description]) => {
  // `seniorPiece` takes the words and the icon along with the id because it makes the fragment
  // too.
  const words = { id, name, description, icon: `orb_${drawn}`, quality, property };
  // No way leads to the net's window, so nothing for it is sold or won.
  const { fragmentId, ...piece } = seniorPiece(UseLogicType.MAGIC_NET, { ...words, isSold: false });
  // The row knows its fragment as `itemId`, which is why `fragmentId` is taken out of the piece
  // above.
  const lends = { itemId: fragmentId, equipPassives: [passive] };
  // Later spreads win over fields of the same name in `piece`, so `type` and `itemId` are sure to
  // be the ones set here.
  return { ...piece, ...named(name, description), ...orbiting(drawn, quality - 1, 5), ...lends, type: SENIOR };
});

// The dewdrop has no `itemId` and comes with level 3 instead of being unlocked with fragments.
rows("MagicNetBall", [
  {
    id: Ball.DEWDROP,
    ...named(["露珠", "露珠", "Dewdrop"], ["每天早上都是新的。", "每天早上都是新的。", "New every morning."]),
    icon: "orb_dewdrop",
    quality: Quality.BLUE,
    type: NORMAL,
    unlockLevel: 3,
    ...orbiting("dewdrop", 2, 6),
  },
  ...seniorRows,
]);
