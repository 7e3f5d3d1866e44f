// The mounts, and the fragments of the senior ones. How they grow is the gear feature's.
import { GeneralItemId as Id, BattlePropertyType as Property, UseLogicType } from "../../../../src/config/enums.ts";
import { AnimEnum, DressPositionEnum as Dress, GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../rows.ts";
import { Passive } from "../battle/ids.ts";
import { named, type Words } from "../words.ts";
import { foundations, Mount, type MountAnimal, mountAnimals } from "./ids.ts";
import { fragmentItem, seniorPiece } from "./seniorPieces.ts";

const [NORMAL, SENIOR] = [1, 2];
const IN_WINDOWS = 2;
/**
 * The two halves of an animal are numbered from just above this: the snail has 41 and 42, the
 * hedgehog 57 and 58. They follow the place in `mountAnimals`, so a new animal belongs at the end
 * of that list.
 */
const FIRST_MODEL = 40;
const MINUTE = 60;

/**
 * The walnut wagon, 101, has the fragment 131101.
 */
export const mountFragment = (mountId: number): number => fragmentItem(UseLogicType.MOUNT, mountId);

/**
 * Enters a model and answers the part of the dress that refers to it, so the two can't disagree
 * about the id.
 */
function half(id: number, path: string, pos: Dress) {
  rows("Model", [
    { id, animType: AnimEnum.SPINE, assetPath: `actor/mount/${path}`, assetScale: 1, uiAssetScale: IN_WINDOWS },
  ]);
  return { modelId: id, pos };
}

/**
 * Each call adds two `Model` rows, so an animal should be built once. The normal ones are built
 * while their rows are mapped, the senior ones along with the `senior` list.
 */
function animal(name: MountAnimal) {
  const model = FIRST_MODEL + 2 * mountAnimals.indexOf(name);
  const dress = [
    half(model + 1, `${name}_front`, Dress.DRESS_POSITION_9),
    half(model + 2, `${name}_back`, Dress.DRESS_POSITION_10),
  ];
  return { icon: `saddled_${name}`, model: name, dress };
}

/**
 * A cart adds no models; it points to a `Foundation` row, counted from 1, so the leaf cart has 1
 * and the walnut wagon 2.
 */
const cart = (name: (typeof foundations)[number]) => ({
  icon: `foundation_${name}`,
  foundationId: foundations.indexOf(name) + 1,
});

/** What a parked mount may come across, as rows of the rewards. */
const Finds = { PLAIN: 131_901, RARE: 131_902 };
const finds = (id: number, items: readonly ReturnType<typeof item>[]) => ({
  id,
  rewardData: items.map((found) => ({ item: found })),
});
rows("Reward", [
  finds(Finds.PLAIN, [item(Id.RADISH, 2), item(Id.MOUNT_REFIT_GUIDE)]),
  finds(Finds.RARE, [item(Id.RADISH, 5), item(Id.MOUNT_REFIT_GUIDE, 2), item(Id.DIAMOND, 10)]),
]);

/**
 * Pays bird coins and refit points by the minute, the points being a quarter of the coins rounded
 * up: 2 coins come with 1 point, 6 with 2. The finds go by the half hour instead.
 */
const inThePark = (coins: number, rewardId: number) => ({
  parkReward: [item(Id.BIRD_COIN, coins), item(Id.MOUNT_REFIT_POINT, Math.ceil(coins / 4))].map((earned) => ({
    interval: MINUTE,
    item: earned,
  })),
  parkRateInterval: 30 * MINUTE,
  parkRateReward: { rewardId },
});

/** One for each stage. */
const normal: readonly (readonly [MountAnimal, Quality, name: Words, description: Words])[] = [
  [
    "snail",
    Quality.GREEN,
    ["慢递蜗牛", "慢遞蝸牛", "Slow-post snail"],
    ["使命必达，日期不限。", "使命必達，日期不限。", "Always delivers. Don't ask when."],
  ],
  [
    "turtle",
    Quality.BLUE,
    ["苔背龟", "苔背龜", "Mossback turtle"],
    ["赢过一次赛跑，至今还在讲。", "贏過一次賽跑，至今還在講。", "Won a race once, and still talks about it."],
  ],
  [
    "duck",
    Quality.BLUE,
    ["加急小鸭", "加急小鴨", "Express duckling"],
    ["见到水坑就停。", "見到水坑就停。", "Stops at every puddle."],
  ],
  [
    "piglet",
    Quality.PURPLE,
    ["松露小猪", "松露小豬", "Truffle piglet"],
    ["路线由鼻子决定。", "路線由鼻子決定。", "The nose chooses the route."],
  ],
  [
    "rabbit",
    Quality.GOLD,
    ["准点白兔", "準點白兔", "Punctual rabbit"],
    ["不肯和乌龟停在一起。", "不肯和烏龜停在一起。", "Refuses to park next to the turtle."],
  ],
];

// The place in `normal` gives the id, the stage that unlocks it and the pay, so moving an entry
// changes all three. The snail is 1 and earns 2 coins, the rabbit is 5 and earns 6.
rows(
  "Mount",
  normal.map(([name, quality, ...words], index) => ({
    id: index + 1,
    ...named(...words),
    ...animal(name),
    mainIcon: `saddled_${name}`,
    quality,
    type: NORMAL,
    unlockStage: index + 1,
    ...inThePark(2 + index, Finds.PLAIN),
  })),
);

/**
 * Either a body of two models or a cart on a foundation; the loop over `senior` tells them apart
 * by `foundationId`.
 */
type Look = ReturnType<typeof animal | typeof cart>;

const senior: readonly (readonly [Mount, Look, Quality, Property, Passive, name: Words, description: Words])[] = [
  [
    Mount.WALNUT_WAGON,
    cart("walnutWagon"),
    Quality.RED,
    Property.GLOBAL_ATK,
    Passive.THORNS,
    ["核桃战车", "核桃戰車", "Walnut wagon"],
    ["另一半还在找。", "另一半還在找。", "Still looking for its other half."],
  ],
  [
    Mount.LEAF_CART,
    cart("leafCart"),
    Quality.PURPLE,
    Property.GLOBAL_DEF,
    Passive.HATCHING,
    ["橙轮叶车", "橙輪葉車", "Leaf cart"],
    ["饿了也别吃轮子。", "餓了也別吃輪子。", "However hungry, leave the wheels alone."],
  ],
  [
    Mount.LADYBIRD,
    animal("ladybird"),
    Quality.PURPLE,
    Property.GLOBAL_HP,
    Passive.WHILE_DOWN,
    ["七星瓢虫", "七星瓢蟲", "Seven-spot ladybird"],
    ["有一颗是自己画的。", "有一顆是自己畫的。", "One of them is painted on."],
  ],
  [
    Mount.FOX,
    animal("fox"),
    Quality.RED,
    Property.GLOBAL_DAMAGE,
    Passive.FOLLOW_UP,
    ["晚霞狐", "晚霞狐", "Sunset fox"],
    ["认得每一条近路，包括不存在的。", "認得每一條近路，包括不存在的。", "Knows every short cut, real or not."],
  ],
  [
    Mount.LAMB,
    animal("lamb"),
    Quality.GOLD,
    Property.GLOBAL_HP,
    Passive.UPPERCUT,
    ["云朵小羊", "雲朵小羊", "Cloud lamb"],
    ["下雨天会缩水。", "下雨天會縮水。", "Shrinks in the rain."],
  ],
  [
    Mount.HEDGEHOG,
    animal("hedgehog"),
    Quality.GOLD,
    Property.GLOBAL_DEF,
    Passive.SHAKE_IT_OFF,
    ["退休刺猬", "退休刺蝟", "Retired hedgehog"],
    ["乘客的投诉太多了。", "乘客的投訴太多了。", "There were complaints about the seat."],
  ],
];

for (const [id, look, quality, property, passive, name, description] of senior) {
  // The hedgehog stays in the tables but is disabled, and its fragments get no source.
  const disable = id === Mount.HEDGEHOG;
  const { fragmentId, ...piece } = seniorPiece(UseLogicType.MOUNT, {
    ...{ id, name, description, icon: look.icon, quality, property },
    isSold: !disable,
  });
  // Senior pay follows the quality, not the place: at a quality of 4 it is 8 coins and 2 points a
  // minute, with the rarer finds.
  const lends = { itemId: fragmentId, equipPassives: [passive], ...inThePark(2 * quality, Finds.RARE) };
  rows("Mount", [
    { ...piece, ...look, ...lends, ...named(name, description), mainIcon: look.icon, type: SENIOR, disable },
  ]);
  // Animals are done at this point. The check also narrows `look` to a cart, without which
  // `foundationId` could not be read below.
  if (!("foundationId" in look)) continue;
  // Undoes the count from 1 in `cart`: foundation 2 is at index 1, `walnutWagon`.
  const drawn = foundations[look.foundationId - 1];
  rows("Foundation", [
    {
      id: look.foundationId,
      nameId: piece.nameId,
      icon: look.icon,
      quality,
      accessId: text("随坐骑获得", "隨坐騎獲得", "Comes with its mount"),
      spineAsset: `actor/foundation/${drawn}`,
      runEffectAsset: `effect/run_${drawn}`,
    },
  ]);
}
