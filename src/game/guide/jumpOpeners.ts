import type { FunctionOpenEnum } from "../../config/enums.ts";
import { slot, slots } from "../../framework/slots/slots.ts";

/** The windows that a jump can open. Each feature enters its own; the gates are checked before. */
export const jumpOpeners = slots("jumpOpeners", {
  /** Asks for the summon's information, and opens on the answer. */
  SummonView: slot<() => void>(),
  /** At the page of that function. */
  ShopView: slot<(functionId: FunctionOpenEnum) => void>(),
  ArenaView: slot<() => void>(),
  InviteFriendView: slot<() => void>(),
  HomeFarmShopView: slot<() => void>(),
});
