import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { CopyTypeEnum as Copy } from "../../../../src/config/openEnums.ts";
import { WAX } from "../items/currencies.ts";
import { incomeAt } from "./curve.ts";

const reward = (itemId: number, count: number | string) => ({ itemId, itemCountFormula: String(count) });

/** What each copy is entered for, by its level. */
const specialities: Partial<Record<Copy, (level: number) => ReturnType<typeof reward>[]>> = {
  [Copy.CHASE_THIEF]: (level) => [reward(Id.RADISH, 20 + 4 * level)],
  [Copy.MONSTER_INVADE]: (level) => [reward(Id.DIAMOND, 30 + 3 * level), reward(Id.SKILL_TICKET, Math.ceil(level / 4))],
  [Copy.REFIT_FACTORY]: (level) => [reward(Id.MOUNT_REFIT_POINT, 10 + 5 * level), reward(Id.SPEED_UP_TICKET, 1)],
  // Doubled for who holds the gate to the end.
  [Copy.GUARD_PRINCESS]: (level) => [
    reward(WAX, `${4 + level}*(1+PROGRESS)`),
    reward(Id.PEER_TICKET, `${Math.ceil(level / 5)}*(1+PROGRESS)`),
  ],
};

const MINUTES_OF_COINS = 20;

/** For a level that is meant for the hero of the n-th tollgate. A trial is won once, and so pays only then. */
export function copyRewards(type: Copy, level: number, n: number) {
  const coins = reward(Id.COIN, MINUTES_OF_COINS * incomeAt(n).coins);
  const speciality = specialities[type];
  if (speciality) return { rewards: [...speciality(level), coins] };
  return { firstRewards: [reward(Id.DIAMOND, 200 * level), reward(Id.SKILL_TICKET, 5 * level), coins] };
}
