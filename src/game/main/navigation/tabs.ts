/*
 * Holds the fixed facts about each tab: which functions unlock it, which badge node it lights and
 * which red dot key it listens to. The controller walks TAB_NAMES and looks each name up in
 * `tabs`, so the order of the names matters and that of the table's entries doesn't.
 */
import { FunctionOpenEnum as Feature } from "../../../config/enums.ts";
import { RedDef } from "../../../framework/redDots/RedDef.ts";
import { FunctionManager } from "../../gate/FunctionManager.ts";
import type { NavigationView } from "./NavigationView.ts";

export interface Tab {
  /** Any of them unlocks it. */
  readonly unlockedBy: readonly [Feature, ...Feature[]];
  /** Whose conditions its lock tells, if not those of the first of them. */
  readonly tells?: Feature;
  /**
   * Narrowed to the view's RedNode_ fields, so a misspelt badge fails to compile.
   */
  readonly badge: Extract<keyof NavigationView, `RedNode_${string}`>;
  readonly redKey: string;
  /** When the badge may show, if not while the tab is unlocked. */
  readonly badgeAllowed?: () => boolean;
}

/**
 * For badges that may light even while their tab is locked.
 */
const always = (): boolean => true;

/** In the order in which they are deselected. */
export const TAB_NAMES = ["Role", "Partner", "Uncharted", "Box", "Family", "Home"] as const;
export type TabName = (typeof TAB_NAMES)[number];

export const tabs: Readonly<Record<TabName, Tab>> = {
  Role: { unlockedBy: [Feature.FACTION], badge: "RedNode_role", redKey: RedDef.Menum_Role, badgeAllowed: always },
  Partner: { unlockedBy: [Feature.PARTNER_CONFIG], badge: "RedNode_partner", redKey: RedDef.Menum_Partner },
  Box: { unlockedBy: [Feature.EQUIP_OPEN], badge: "RedNode_box", redKey: RedDef.Menum_Box },
  Uncharted: {
    unlockedBy: [
      Feature.COPY_CHASE_THIEF,
      Feature.COPY_GUARD_PRINCESS,
      Feature.COPY_MAGIC_NET,
      Feature.COPY_REFIT_FACTORY,
      Feature.COPY_MONSTER_INVADE,
      Feature.COPY_MULTI_BOSS,
      Feature.SOUL_SYS,
    ],
    badge: "RedNode_uncharted",
    redKey: RedDef.Menum_Uncharted,
  },
  Home: {
    unlockedBy: [Feature.HOME_ALL],
    tells: Feature.HOME_INSTITUTE,
    badge: "RedNode_home",
    redKey: RedDef.Menum_Home,
    // Stricter than the tab's own lock: HOME_ALL unlocks Home, but its badge waits for
    // HOME_INSTITUTE.
    badgeAllowed: () => FunctionManager.instance.checkFunctionOpen(Feature.HOME_INSTITUTE),
  },
  Family: {
    unlockedBy: [Feature.FAMILY_BASE],
    badge: "RedNode_family",
    redKey: RedDef.Red_Main_Family,
    badgeAllowed: always,
  },
};

/**
 * One open function is enough: Uncharted is unlocked when SOUL_SYS alone is open.
 */
export const isUnlocked = ({ unlockedBy }: Tab): boolean =>
  unlockedBy.some((id) => FunctionManager.instance.IsOpen(id));
