/** Which picture stands for which name, and what the paths that the client builds itself show. */

import { logo } from "./logo.ts";
import { type Quality, qualityOf } from "./palette.ts";
import { drawnPieces, type PieceName } from "./pieces.ts";
import { banner, type PlaceName, wholePlace } from "./scenes.ts";
import { qualityPlate, ringSlot, slot, specialSlot } from "./slots.ts";
import { circle, down, line, type Picture, sliced, svg } from "./svg.ts";
import { bubbleHead } from "./theme/frames.ts";
import type { DrawnPiece } from "./theme/piece.ts";

/** Names of this game for recipes (see recipes.ts). Names of the icon sets themselves need no row. */
export const names: Record<string, string> = {
  // currencies and goods
  coin: "coin acorn",
  gold: "coin acorn",
  diamond: "emoji gem-stone",
  gem: "emoji gem-stone",
  energy: "emoji high-voltage",
  medal: "emoji sports-medal",
  arenaCoin: "coin crossed-swords",
  birdCoin: "coin sparrow blue",
  fossil: "gear ammonite cream leather",
  soulCoin: "coin ghost",
  food: "emoji carrot",
  chest: "gear chest wood gold gold",
  box: "gear locked-chest wood gold gold",
  gift: "emoji wrapped-gift",
  experience: "emoji glowing-star",
  keys: "emoji old-key",
  fragment: "gear crystal-cluster violet blue",
  stone: "gear rune-stone steel blue",
  soul: "emoji ghost",
  skillScroll: "emoji scroll",
  shovel: "gear spade steel wood",
  drill: "gear drill steel gold red",
  // equipment by place on the body
  weapon: "gear broadsword steel gold red",
  helmet: "gear spartan-helmet steel gold red",
  mask: "gear domino-mask violet",
  armor: "gear breastplate leather gold green",
  gloves: "gear gloves leather gold green",
  belt: "gear belt leather gold green",
  boots: "gear boots leather gold green",
  necklace: "gear gem-necklace gold blue green",
  ring: "gear diamond-ring gold blue",
  book: "gear spell-book red gold",
  wing: "gear feathered-wing cream",
  magic: "gear crystal-ball violet gold",
  artifact: "gear magic-lamp gold",
  halidom: "gear amphora leather red",
  mount: "mount snail",
  partner: "emoji owl",
  // values of a hero
  hp: "emoji red-heart",
  atk: "emoji dagger",
  def: "emoji shield",
  speed: "emoji high-voltage",
  crit: "emoji bullseye",
  power: "emoji crossed-swords",
  // functions
  shop: "emoji shopping-bags",
  mission: "emoji clipboard",
  mail: "emoji incoming-envelope",
  mailNew: "emoji love-letter",
  mailRead: "emoji envelope",
  rank: "emoji trophy",
  friend: "emoji handshake",
  welfare: "emoji wrapped-gift",
  role: "avatar 0",
  dungeon: "emoji compass",
  home: "emoji house-with-garden",
  family: "emoji castle",
  activity: "emoji party-popper",
  turntable: "emoji ferris-wheel",
  signIn: "emoji calendar",
  firstCharge: "emoji gem-stone",
  passCard: "emoji crown",
  redPacket: "emoji red-envelope",
  sprint: "emoji rocket",
  monthCard: "emoji ticket",
  notice: "emoji loudspeaker",
  chat: "emoji speech-balloon",
  setting: "emoji gear",
  advertisement: "emoji clapper-board",
  lock: "gear padlock gold",
  arena: "emoji crossed-swords",
  mining: "emoji pick",
  farm: "emoji seedling",
  park: "emoji motor-scooter",
  altar: "emoji fire",
  institute: "emoji alembic",
};

/**
 * Picked by the number in `icon_wing_prop_`, so the order counts: 1 gives hp, which `names` turns
 * into a red heart. 5 wraps round to star, for which `names` has no row, so that rule falls back
 * to "emoji star".
 */
const properties = ["star", "hp", "atk", "def", "speed"];
/**
 * For the rocks of the mine: `icon_rock_3` shows a gem-stone, and `icon_rock_5` starts over with
 * the brick.
 */
const soils = ["brick", "rock", "wood", "gem-stone", "bone"];
/**
 * The rule takes `crop_3`, `crop3` and `_Crops3` alike, and each gives the ear of corn. A ninth
 * kind, number 8, would look like the carrot again.
 */
const crops = ["carrot", "tomato", "eggplant", "ear-of-corn", "strawberry", "potato", "broccoli", "onion"];
/**
 * Serves both monsters and their heads. A head adds its two numbers first: `head_2_7` makes 9, and
 * 9 % 8 = 1 is the onion. So `head_7_2` gets the same face, while `monster_1` is the onion as
 * well.
 */
const beasts = ["mushroom", "onion", "garlic", "chestnut", "potato", "eggplant", "tomato", "bell-pepper"];
/**
 * Counting starts at 0, so `mount_1` is the turtle and the snail comes with `mount_8`.
 */
const mounts = ["snail", "turtle", "hedgehog", "rabbit", "frog", "boar", "deer", "duck"];
/**
 * The rule skips the word before the number, so `cloth1` and `badge1` both show the oak leaf. The
 * numbers 1 to 6, which packs.ts asks for, run from the oak leaf to the castle; a path without a
 * number gets the acorn.
 */
const flags = ["acorn", "oak-leaf", "snail", "spotted-mushroom", "carrot", "crown", "castle", "paw-print"];
/**
 * The places that numbered banners and cards go through: `bg_banner_7` lies at 7 % 5 = 2, the
 * dusk. Rules that want one certain place name it themselves.
 */
const grounds: readonly PlaceName[] = ["forest", "meadow", "dusk", "cave", "snow"];

/**
 * The remainder keeps every whole number from 0 up within the list, so a path with a number higher
 * than expected still finds a picture. A group that took no part in the match is undefined and
 * counts as 0, as does one that matched no digits, since `Number("")` is 0. Text that isn't a
 * number would give NaN and so undefined, which the `!` hides from the compiler; the patterns
 * therefore hand on digits only.
 */
const turn = <Item>(list: readonly Item[], number: string | undefined): Item =>
  list[Number(number ?? 0) % list.length]!;
/** Pictures that come in numbers take turns through the places. */
export const place = (number: string | undefined): PlaceName => turn(grounds, number);

/** A recipe, a piece of the theme ("ui:bar"), or a finished picture. */
export type Found = string | Picture;

/**
 * A lamp for `icon_state`, made of three discs of which the later cover the earlier: a halo, a
 * dark disc of radius 7 and the coloured one of 5.4, which leaves a dark rim of 1.6. The halo's id
 * is spelled from the first colour, written twice with the endings 80 and 00. The colours must
 * begin with #, because `slice(1)` drops the first character whatever it is.
 */
const light = (colours: Quality["frame"]): Picture =>
  svg(
    28,
    28,
    circle(14, 14, 13, `url(#o_${colours[0].slice(1)}80_${colours[0].slice(1)}00)`) +
      circle(14, 14, 7, "#2B1A12") +
      circle(14, 14, 5.4, down(...colours)),
  );

/**
 * Points right at angle 0. SVG's y axis runs downwards, so positive angles turn clockwise: 90
 * points down, -90 up, and 45 down to the right.
 */
const arrow = (angle: number, colour = "#E8A935"): Picture => {
  // A shaft at half height and a head with its tip at x = 62. The turn goes about 44, 44, the
  // middle of the 88 by 88 picture, so the arrow stays inside it at any angle.
  const d = "M14 44H58M44 26L62 44L44 62";
  // The same line twice, and the order matters: the dark one, 17 wide, lies beneath the coloured
  // one, 10 wide, and shows as an edge of 3.5 on either side.
  return svg(88, 88, `<g transform="rotate(${angle} 44 44)">${line(d, "#2B1A12", 17)}${line(d, colour, 10)}</g>`);
};

/** The first row that fits a path counts; what stands in brackets is handed on. */
export const rules: readonly (readonly [pattern: RegExp, found: (...parts: (string | undefined)[]) => Found])[] = [
  [/\/icon_border_skill_(\d+)$/, (quality) => ringSlot(Number(quality))],
  [/\/icon_border_special_(\d+)$/, (quality) => specialSlot(Number(quality))],
  [/\/icon_border_halidom_(\d+)$/, (quality) => ringSlot(Number(quality))],
  [/\/icon_border_(\d+|default)$/, (quality) => slot(Number(quality) || 1)],
  [/\/icon_soul_quality_([hl])$/, (rank) => (rank === "h" ? "emoji crown" : "emoji sparkles")],
  [/\/icon_soul_(\d+)$/, (quality) => ringSlot(Number(quality))],
  [/\/(?:bg_boxlv_|text_quality_|quality)(\d+)$/, (quality) => qualityPlate(Number(quality))],
  [/^ui\/bubbleHead(\d+)$/, (quality) => pieceOf(bubbleHead(qualityOf(Number(quality)).frame[1]))],
  [/\/icon_default_head$/, () => "print spartan-helmet"],
  [/\/icon_default_face$/, () => "print domino-mask"],
  [/\/icon_default_weapon$/, () => "print broadsword"],
  [/\/icon_default_no$/, () => "print cancel"],
  [/\/icon_default_halidom$/, () => "print amphora"],
  [/\/icon_default_soul$/, () => "print ghost"],
  [/\/icon_default_wing$/, () => "print feathered-wing"],
  [/\/icon_default_magic$/, () => "print crystal-ball"],
  [/\/icon_default_artifact$/, () => "print magic-lamp"],
  [/\/icon_gender(\d)$/, (gender) => (gender === "1" ? "emoji male-sign" : "emoji female-sign")],
  [/\/icon_(?:up|levelUp)$/, () => arrow(-90, "#83B943")],
  [/\/icon_(?:down|levelDown)$/, () => arrow(90, "#DF5A3C")],
  [/\/icon_win$/, () => "emoji trophy"],
  [/\/icon_fail$/, () => "emoji white-flag"],
  [/\/icon_heart_([12])$/, () => "emoji red-heart"],
  [/\/icon_icon([123])$/, (rank) => `emoji ${["1st", "2nd", "3rd"][Number(rank) - 1]}-place-medal`],
  [/\/icon_wing_prop_(\d+)$/, (type) => names[turn(properties, type)] ?? "emoji star"],
  [/\/icon_state(\d)$/, (state) => light(qualityOf([1, 6, 3, 1, 2][Number(state)] ?? 1).frame)],
  [/\/icon_meirilibao\d*$/, () => "emoji wrapped-gift"],
  [/\/icon_dailyReward([12])$/, (state) => (state === "1" ? "emoji wrapped-gift" : "emoji package")],
  [/\/btn_hook_\d+$/, () => "emoji hourglass-not-done"],
  [/\/bg_jiantou2$/, () => arrow(0)],
  [/\/bg_jiantou3$/, () => arrow(90)],
  [/\/bg_jiantou6$/, () => arrow(45)],
  [/\/icon_wenhao$/, () => "unknown"],
  [/\/bg_xialakuang$/, () => "ui:dropDown"],
  [/\/bg_qipao$/, () => "ui:bubble"],
  [/\/bg_tower_([123])$/, (state) => `ui:${["rowRead", "row", "buttonGoldSmall"][Number(state) - 1]}`],
  [/\/hp_progress_green$/, () => "ui:fillExperienceSmall"],
  [/\/hp_progress_red$/, () => "ui:fillHpSmall"],
  [/\/pb_jindutiao_bg\d$/, () => "ui:bar"],
  [/\/pb_jindutiao_bar\d$/, () => "ui:fillTime"],
  [/\/pb_light$/, () => "ui:glow"],
  [/\/logo2?$/, () => logo()],
  [/^uiimage\/dialog\/rules$/, () => banner("forest", "emoji owl", [568, 150])],
  [/^uiimage\/login\/servers$/, () => banner("meadow", "emoji globe-with-meridians", [608, 180])],
  [/^uiimage\/login\/maintenance$/, () => banner("workshop", "emoji construction", [552, 170])],
  [/\/atlas_home_mining\/icon_t?([123])$/, (tool) => ["emoji pick", "emoji bomb", names.drill!][Number(tool) - 1]!],
  [/\/atlas_home_mining\/icon_adytum$/, () => "emoji hole"],
  [/\/atlas_home_mining\/icon_rock_(\d+)$/, (kind) => `emoji ${turn(soils, kind)}`],
  [/(?:_Crops|\/crop_?)(\d+)$/, (crop) => `emoji ${turn(crops, crop)}`],
  [/\/head_(\d+)_(\d+)$/, (tag, type) => `monster ${turn(beasts, String(Number(tag) + Number(type)))}`],
  [/\/icon_role_(\d+)$/, (number) => `avatar ${Number(number)}`],
  [/\/title_avatar_frame_broder_(\d+)$/, (quality) => ringSlot(Number(quality))],
  [/\/title_familyJob_(\d+)$/, (job) => `emoji ${turn(["seedling", "crown", "star", "shield"], job)}`],
  [/\/atlas_title\/\w*?(\d+)$/, (number) => qualityPlate(1 + (Number(number) % 9))],
  [/^uiimage\/familyFlag\/\D*(\d*)$/, (number) => `gear ${turn(flags, number)}`],
  [/\/monster_?(\d+)$/, (number) => `monster ${turn(beasts, number)}`],
  [/\/mount_?(\d+)$/, (number) => `mount ${turn(mounts, number)}`],
  [/^uiimage\/family\/scene_/, () => wholePlace("dusk")],
  [/\/scene_HomeScene_bg$/, () => wholePlace("meadow")],
  [/\/scene_HomeScene_ins$/, () => "emoji alembic"],
  [/\/scene_HomeScene_ChickenFarm_(1|2|empty|receive|vegeteal)$/, (state) => `emoji ${chickenFarm[state!]}`],
  [/\/scene_HomeFarmland$/, () => wholePlace("meadow")],
  [
    /\/scene_HomeFarmland_Build(\d+)$/,
    (number) => `emoji ${turn(["house", "hut", "tent", "house-with-garden"], number)}`,
  ],
  [/\/family_(hall|melee|multipleboss|singleboss|store)$/, (hall) => banner("dusk", `emoji ${familyHalls[hall!]}`)],
  [/\/bg_banner_(\d+)$/, (number) => banner(place(number), "emoji rocket")],
  [/\/banner_?copy(\d*)$/, (number) => banner(place(number), "emoji compass")],
  [
    /\/(?:banner|family_help_|family_help_chat_bg|chat_bg_support)\w*?(\d*)$/,
    (number) => banner(place(number), "emoji wrapped-gift"),
  ],
  [/\/card_detail_\w*?(\d*)$/, (number) => banner(place(number), "emoji ticket")],
  [/\/(?:card|page)_\w*?(\d*)$/, (number) => banner(place(number), "emoji crown", [300, 420])],
  // Names that came as drawn lettering: the texts stand beside them, so a ribbon is enough.
  [/\/(?:text_title_sprint_|zi_?|name_)\w*$/, () => "ui:titlePlate"],
];

/**
 * The keys are the very endings that the ChickenFarm rule lets through, so its lookup finds a row
 * each time. An ending added to the pattern needs a row here too, or the recipe reads "emoji
 * undefined". The spelling `vegeteal` is that of the paths, as in packs.ts, and must stay.
 * Standing below `rules` does no harm, since the table is read only when a rule's function is
 * called.
 */
const chickenFarm: Record<string, string> = {
  1: "house",
  2: "house-with-garden",
  empty: "nest-with-eggs",
  receive: "egg",
  vegeteal: "seedling",
};

/**
 * Bound to the pattern of the `family_` rule in the same way, one row for each hall.
 * `family_melee` becomes a banner at dusk with crossed swords.
 */
const familyHalls: Record<string, string> = {
  hall: "castle",
  melee: "crossed-swords",
  multipleboss: "dragon",
  singleboss: "ogre",
  store: "shopping-bags",
};

/**
 * Makes a picture of a theme's drawing. Both ways to a piece end here: those kept by name in
 * `drawnPieces`, and the bubble heads, which a rule draws on demand in the colour of their
 * quality.
 */
function pieceOf({ width, height, body, slice }: DrawnPiece): Picture {
  const picture = svg(width, height, body);
  // Only a piece that brings a `slice` gets one; the others stay plain pictures.
  return slice ? sliced(picture, slice) : picture;
}

/**
 * Gives undefined for a name that the theme doesn't have, so a caller can ask without knowing the
 * names and has to handle the miss.
 */
export function themePiece(name: string): Picture | undefined {
  // `hasOwn` looks at the table's own keys only; a plain lookup of "toString" would find the
  // inherited function and pass it on as a piece. The check also makes the cast to `PieceName`
  // hold.
  return Object.hasOwn(drawnPieces, name) ? pieceOf(drawnPieces[name as PieceName]) : undefined;
}
