// Skill cards and partners are collected, strengthened and put into plans alike. Here stands all in which they differ.
import { DataCache, FunctionManager, FunctionOpenEnum, GameEvent, RedDef, ResHelper } from "../../../game/kit.ts";
import type { SkillElementResult } from "../../../net/messages/index.ts";

/** What follows a change: its own event, the events of the changed plan, all three red dots, or only that for putting on. */
export type Consequence = "event" | "plan" | "dots" | "putDot";
/**
 * The changes that have an order of consequences. Renaming and unlocking have events in the twins
 * but no entry in the orders.
 */
export type Change = "putOn" | "putOff" | "strengthen" | "putOnOneKey" | "planSwitch";

/** Listeners rely on these orders. */
type Orders = Readonly<Record<Change, readonly Consequence[]>>;

/**
 * The change's own event goes first, so its listeners run before the dots are refreshed. A put-on
 * yields its event, both plan events and then the put dot alone. Strengthening doesn't touch the
 * plan events.
 */
const skillOrders: Orders = {
  putOn: ["event", "plan", "putDot"],
  putOff: ["event", "plan", "dots"],
  strengthen: ["event", "dots"],
  putOnOneKey: ["plan", "dots"],
  planSwitch: ["event", "plan", "putDot"],
};

/**
 * Here the dots are refreshed first and the change's own event comes last, except for a plan
 * switch, which matches the skills. Strengthening also announces the plan as changed. In both
 * tables a one-key put-on has no event of its own.
 */
const partnerOrders: Orders = {
  putOn: ["dots", "plan", "event"],
  putOff: ["dots", "plan", "event"],
  strengthen: ["dots", "plan", "event"],
  putOnOneKey: ["dots", "plan"],
  planSwitch: ["event", "plan", "putDot"],
};

/**
 * The tables and the open check are functions, so they are read when asked for and not while this
 * module loads. `as const` keeps the exact values in the type, on which the union of the twins is
 * built.
 */
export const skillTwin = {
  upgrades: () => DataCache.tables.TbGenralSkillUpgrade,
  slotLocks: () => DataCache.tables.TbGenralSkillUnlockField,
  isOpen: () => FunctionManager.instance.IsOpen(FunctionOpenEnum.SKILL_CONFIG),
  strengthensUnowned: false,
  after: skillOrders,
  events: {
    showMask: GameEvent.SkillShowMask,
    putOn: GameEvent.SkillPutOnSuccess,
    putOff: GameEvent.SkillPutOffSuccess,
    strengthened: GameEvent.SkillStrengthenOnSuccess,
    renamed: GameEvent.SkillPlanNameChangeSccess,
    switched: GameEvent.SkillPlanSwitchSuccess,
    planChanged: [GameEvent.SkillCurrPlanChange, GameEvent.SkillCurrPlanChangeAfter],
    unlocked: GameEvent.SkillUnlock,
  },
  dots: { strength: RedDef.Skill_Strength, put: RedDef.Skill_Put, compose: RedDef.Skill_Compose },
  borderPath: ResHelper.getSkillBorderPath,
  iconPath: ResHelper.getSkillItemPath,
} as const;

/**
 * Needs the same keys as the skill twin, since shared code reads either one without knowing which
 * it has. `planChanged` is a list because its length differs: one event here, two for skills.
 */
export const partnerTwin = {
  upgrades: () => DataCache.tables.TbPartnerUpgrade,
  slotLocks: () => DataCache.tables.TbPartnerUnlockField,
  // Partners ask through another method of the manager than skills do, so the two checks can't be
  // merged without comparing both.
  isOpen: () => FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.PARTNER_CONFIG),
  strengthensUnowned: true,
  after: partnerOrders,
  events: {
    showMask: GameEvent.PartnerShowMask,
    putOn: GameEvent.PartnerPutOnSuccess,
    putOff: GameEvent.PartnerPutOffSuccess,
    strengthened: GameEvent.PartnerStrengthenOnSuccess,
    renamed: GameEvent.PartnerPlanNameChangeSccess,
    switched: GameEvent.PartnerPlanSwitchSuccess,
    planChanged: [GameEvent.PartnerCurrPlanChange],
    unlocked: GameEvent.PartnerUnlock,
  },
  dots: { strength: RedDef.Partner_Strength, put: RedDef.Partner_Put, compose: RedDef.Partner_Compose },
  borderPath: ResHelper.getBorderPath,
  iconPath: ResHelper.getPartnerItemPath,
} as const;

/**
 * Only members present in both twins can be read from this type without narrowing it first.
 */
export type Twin = typeof skillTwin | typeof partnerTwin;

/** A single put-on names its slot as `titleItemIndex`, a one-key put-on as `index`. */
export interface PutOn {
  readonly id: bigint;
  /**
   * A listener that wants the slot has to look at both fields. Compare with undefined and not by
   * truth, since 0 is the first slot.
   */
  readonly titleItemIndex?: number;
  readonly index?: number;
  /** Who stood there before. */
  readonly defaultId?: bigint;
}
export interface PutOff {
  /**
   * The id from the tables, unlike a put-on, which carries the id of the owned item.
   */
  readonly cfgId: number;
  readonly titleItemIndex: number;
}
/** One, or several at one go. */
export interface Strengthened {
  readonly uid?: bigint;
  readonly uidList?: readonly bigint[];
}
interface Renamed {
  readonly planId: number;
  readonly name: string;
}

/**
 * Merged into the event map for type checking only; it ties each event to its payload and adds
 * nothing at run time.
 */
declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.SkillPutOnSuccess]: PutOn;
    [GameEvent.PartnerPutOnSuccess]: PutOn;
    [GameEvent.SkillPutOffSuccess]: PutOff;
    [GameEvent.PartnerPutOffSuccess]: PutOff;
    [GameEvent.SkillStrengthenOnSuccess]: Strengthened;
    [GameEvent.SkillPlanNameChangeSccess]: Renamed;
    [GameEvent.PartnerPlanNameChangeSccess]: Renamed;
    [GameEvent.SkillPlanSwitchSuccess]: { readonly planId: number };
    [GameEvent.PartnerPlanSwitchSuccess]: { readonly planId: number };
    [GameEvent.SkillUnlock]: SkillElementResult;
    [GameEvent.PartnerUnlock]: SkillElementResult;
  }
}
