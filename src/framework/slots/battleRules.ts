import type { PooledUnit } from "../pools/VPoolManager.ts";
import { slot, slots } from "./slots.ts";

/** What the framework leaves to the battle. */
export const battleRules = slots("battleRules", {
  /** Runs when the game manager is set up: the battle decides whether crowds are thinned out on this device. */
  onSetup: slot<() => void>(),
  /** Monsters that are no bosses: the only units that a phone keeps for reuse. */
  isSmallMonster: slot<(unit: PooledUnit) => boolean>(() => false),
});
