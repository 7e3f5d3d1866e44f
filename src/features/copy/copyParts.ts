import { slot, slots } from "../../framework/slots/slots.ts";
import { GameEvent, type ItemAmount, ProxyRewards, vemo } from "../../game/kit.ts";

/** The windows of single copies, to which the list, the entry page and the fights lead. */
export const copyParts = slots("copyParts", {
  guardLobby: slot<{ open(tollgateId: number): void; close(): void }>(),
  showGuardReward: slot<(rewards: ItemAmount[], progress: number) => void>((rewards) => ProxyRewards.Show(rewards)),
  /** Offers passives between two waves of the refit. The map waits for `CopySelectPassiveSkill`. */
  offerRefit: slot<() => void>(() => vemo.message.dispatchEvent(GameEvent.CopySelectPassiveSkill, 0)),
  openMultiBoss: slot<() => void>(),
  OpenSoulCopy: slot<() => void>(),
});
