/*
 * Describes as plain data when each entry of the main screen's two columns shows, where it stands
 * and what it carries. The keys are field names of the main view, so a misspelt button or node
 * fails to compile. What a tap opens isn't here: `entryNames` becomes the key list of the
 * `functionEntries` slots, where features put their owners. An entry's rules and its owner meet
 * under the button's name.
 */
import { FunctionOpenEnum as Feature } from "../../../config/enums.ts";
import type { Node } from "../../../engine/core/Node.ts";
import type { Label } from "../../../engine/text/Label.ts";
import type { Button } from "../../../engine/widgets/Button.ts";
import { RedDef } from "../../../framework/redDots/RedDef.ts";
import { DateHelper } from "../../../framework/time/DateHelper.ts";
import type { ActivityType } from "../../../net/messages/enums.ts";
import type { MainField } from "../MainView.ts";

/** An entry of either column, under the name of its button. It shows while any of its functions is active. */
export interface FunctionEntry {
  /** Has to be open besides. Its place in the table decides the entry's; without one, that of the first function does. */
  readonly preFunId?: Feature;
  /**
   * The tuple type demands at least one function, as the first one's `sort` places an entry
   * without a `preFunId`. For `summonBtn` that is `SUMMON_SKILL`, even when only `SUMMON_PARTNER`
   * is active.
   */
  readonly funIds: readonly [Feature, ...Feature[]];
  /** A function is active while its activity of this type runs; otherwise while it is open. The owner may know better. */
  readonly activity?: ActivityType;
  /** Asked again at a tap, with a toast when it is closed. */
  readonly gate?: Feature;
  /**
   * The node for the red dot and the key that lights it. An entry may do without, as `nobleBtn`
   * does.
   */
  readonly badge?: readonly [node: MainField<Node>, key: string];
  /** It stays when the right column is folded. */
  readonly stays?: boolean;
  /**
   * Independent of the badge: the novice gift shines and has no dot.
   */
  readonly shines?: boolean;
  /**
   * The formatter takes seconds, whereas the `end` of an owner's offer is in milliseconds. A
   * countdown needs an owner that answers `offer`, since no end is given here.
   */
  readonly countdown?: readonly [label: MainField<Label>, format: (seconds: number) => string];
}

/**
 * Partial, because the view has buttons that are no entries, `missionBtn` for one.
 */
type Entries = Partial<Record<MainField<Button>, FunctionEntry>>;

/**
 * `as const satisfies` checks the entries against the type and still keeps their literal keys,
 * from which `EntryName` is made. The order of declaration doesn't decide the order on the screen:
 * the arena comes before the summon here and after it there.
 */
export const leftEntries = {
  dailyMissionBtn: {
    preFunId: Feature.DAILY_MISSION_MAIN,
    funIds: [Feature.DAILY_MISSION, Feature.HANDBOOK],
    badge: ["missionRedNode", RedDef.Red_Main_Mission],
  },
  arenaBtn: { funIds: [Feature.ARENA], gate: Feature.ARENA, badge: ["RedNode_arena", RedDef.Arena_Main] },
  gameClubBtn: { funIds: [Feature.GAME_INDUSTRY], badge: ["RedNode_gameClub", RedDef.Red_Main_GameClub] },
  nobleBtn: { funIds: [Feature.NOBLE_AMBASSADOR], gate: Feature.NOBLE_AMBASSADOR },
  summonBtn: {
    funIds: [Feature.SUMMON_SKILL, Feature.SUMMON_PARTNER],
    // The skills alone: their summon is the window's first page.
    gate: Feature.SUMMON_SKILL,
    badge: ["RedNode_summon", RedDef.Red_Main_Summon],
  },
  shopBtn: { funIds: [Feature.SHOP_MAIN], badge: ["RedNode_shop", RedDef.Menum_Shop] },
  speedBtn: {
    funIds: [Feature.DOUBLE_BATTLE],
    gate: Feature.DOUBLE_BATTLE,
    badge: ["RedNode_speed", RedDef.Red_Main_Speed],
  },
} as const satisfies Entries;

/**
 * A wrapper rather than a bare reference, so that the method is called on `DateHelper` and keeps
 * its `this`.
 */
const brief = (seconds: number): string => DateHelper.secondsFormatBriefTime(seconds);
/**
 * Shows whole seconds, rounded down: with 4.5 s left the limited gift reads 00:00:04.
 */
const exact = (seconds: number): string => DateHelper.secondsFormatDayHourMinuteNumber(seconds);

/**
 * An entry without an `activity` goes by whether its function is open, or by its owner's
 * `isActive`. With one, a running activity of that type is needed: `BtnFunctionLimitSprint` shows
 * as soon as one of its nine sprints runs as "OPERATE" and `ACTIVITY_SPRINT_MAIN` is open. Folding
 * the column leaves the entries marked `stays`.
 */
export const rightEntries = {
  BtnFunctionPreview: {
    funIds: [Feature.PREDICTION],
    badge: ["FuncPreviewIcon_RedDot", RedDef.Red_Main_FuncPreview],
    stays: true,
    shines: true,
  },
  BtnFunctionNoviceGift: { funIds: [Feature.SHOP49], shines: true, countdown: ["noviceLabel", brief] },
  BtnFunctionSevenDayLogin: {
    funIds: [Feature.SEVEN_DAY_LOGIN],
    badge: ["sevenDayLoginBtn_redDot", RedDef.Red_Seven_Day_Login_Icon],
  },
  // The passes and funds in its window don't bring the icon by themselves.
  BtnFunctionChargeGift: {
    funIds: [Feature.PRIVILEGE_CARD],
    badge: ["BtnFunctionChargeGift_RedDot", RedDef.Red_Charge_Gift_Icon],
    stays: true,
  },
  BtnFunctionPassTollgate: {
    funIds: [Feature.PASS_TOLLGATE_GIFT],
    activity: "OPEN",
    badge: ["passTollgate_redDot", RedDef.Red_Pass_Tollgate_Icon],
  },
  BtnFunctionGrownRoad: {
    funIds: [Feature.GROWN_ROAD],
    activity: "SELF",
    badge: ["grownRoad_redDot", RedDef.Red_Grown_Road_Icon],
  },
  BtnFunctionLimitCharge: {
    preFunId: Feature.LIMIT_CHARGE_MAIN,
    funIds: [Feature.LIMIT_CHARGE, Feature.LIMIT_CHARGE_DAILY],
    activity: "OPERATE",
    badge: ["limitCharge_redDot", RedDef.Red_Limit_Charge_Icon],
  },
  BtnFunctionWarCarGift: {
    funIds: [Feature.WAR_CAR_GIFT],
    badge: ["warCarGift_redDot", RedDef.Red_War_Car_Gift_Icon],
    shines: true,
  },
  BtnFunctionLimitGift: { funIds: [Feature.LIMIT_GIFT], countdown: ["limitGiftTimeLabel", exact] },
  BtnFunctionLuckyGachapon: {
    funIds: [Feature.LUCKY_GACHAPON],
    activity: "OPERATE",
    badge: ["luckyGachapon_redDot", RedDef.Red_LuckyGachapon_Icon],
  },
  BtnFunctionCrazyPrimitive: {
    funIds: [Feature.CRAZY_PRIMITIVE_MAN],
    badge: ["crazyPrimitive_redDot", RedDef.Red_Crazy_Primitive_Icon],
  },
  BtnFunctionChickPrivilege: {
    funIds: [Feature.TRIBAL_PRIVILEGE],
    badge: ["chickPrivilege_redDot", RedDef.Red_Chick_Privilege_Icon],
  },
  BtnFunctionAncientGift: {
    funIds: [Feature.ANCIENT_GIFT],
    badge: ["ancientGift_redDot", RedDef.Red_Ancient_Gift_Icon],
    countdown: ["AncientGiftTimeLabel", exact],
  },
  BtnFunctionOneRmbCharge: {
    funIds: [Feature.ONE_YUAN_DIRECT_PURCHASE],
    badge: ["oneRmbCharge_redDot", RedDef.Red_One_Yuan_Charge_Icon],
  },
  BtnFunctionSoaringGift: {
    funIds: [Feature.SOARING_GIFT],
    badge: ["soaringGift_redDot", RedDef.Red_Soaring_Gift_Icon],
  },
  BtnFunctionDiscountBenefits: {
    funIds: [Feature.TEN_PERCENT_OFF],
    badge: ["discountBenefits_redDot", RedDef.Red_Discount_Benefits_Icon],
  },
  BtnFunctionAncientTreasure: {
    funIds: [Feature.ANCIENT_TREASURY_LOCAL, Feature.ANCIENT_TREASURY_WHOLE],
    badge: ["ancientTreasure_redDot", RedDef.Red_Ancient_Treasure_Icon],
  },
  BtnFunctionLimitSprint: {
    preFunId: Feature.ACTIVITY_SPRINT_MAIN,
    funIds: [
      Feature.FAMILY_WISH_SPRINT,
      Feature.WISH_SPRINT,
      Feature.TECHNOLOGY_SPRINT,
      Feature.HALIDOM_SPRINT,
      Feature.PARTNER_SPRINT,
      Feature.SKILL_SPRINT,
      Feature.SOUL_SPRINT,
      Feature.MOUNT_SPRINT,
      Feature.TOLLGATE_SPRINT,
    ],
    activity: "OPERATE",
    badge: ["limitSprint_redDot", RedDef.Red_Limit_Sprint_Icon],
  },
  BtnFunctionLimitTimeActivity: {
    preFunId: Feature.LIMITED_TIME_EVENT,
    funIds: [Feature.SCRATCH_TICKET, Feature.REBATE_EGG],
    activity: "OPERATE",
    badge: ["limitTimeActivity_redDot", RedDef.Red_Main_limitTimeActivity_Icon],
  },
  BtnFunctionWelfare: { funIds: [Feature.SIGN], badge: ["welfare_redDot", RedDef.Red_Welfare_Sign] },
  BtnFunctionQiXi: {
    funIds: [Feature.OPERATE_SIGN],
    activity: "OPERATE",
    badge: ["QiXi_redDot", RedDef.Red_QiXi_Icon],
  },
} as const satisfies Entries;

/**
 * Relies on the narrow keys of both objects. If they were annotated as `Entries` instead, this
 * would become the name of every button in the view.
 */
export type EntryName = keyof typeof leftEntries | keyof typeof rightEntries;
/**
 * The cast is needed because `Object.keys` returns plain strings. A name used in both columns
 * would collapse into one here and share a single owner; today the 7 and 21 names are distinct and
 * give 28. A new entry gets its slot through this list without a further edit.
 */
export const entryNames = Object.keys({ ...leftEntries, ...rightEntries }) as EntryName[];
