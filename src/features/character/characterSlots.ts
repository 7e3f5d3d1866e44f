// What other features bring to the character frame.
import { slot, slotTable } from "../../framework/slots/slots.ts";
import { FunctionOpenEnum as Feature } from "../../game/kit.ts";

/** The window behind a tab; a proxy fits. It leaves the lowest 200 of the screen to the tabs and the navigation bar. */
export interface RolePage {
  Open(): void;
  Close(): void;
}

/** From left to right. A tab without its window doesn't show. */
export const ROLE_TABS = [Feature.FACTION, Feature.SKILL_CONFIG, Feature.FACTION_RUNE] as const;
export type RoleTab = (typeof ROLE_TABS)[number];
export const rolePages = slotTable("rolePages", slot<RolePage>(), ROLE_TABS, { names: Feature });
