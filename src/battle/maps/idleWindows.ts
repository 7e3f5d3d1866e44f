import { slot, slots } from "../../framework/slots/slots.ts";

/** How the main screen opens the windows of the idle rewards, which lie above it. It checks their gates itself. */
export const idleWindows = slots("idleWindows", {
  openOffline: slot<() => void>(),
  /** Asks the server what has accrued, and opens on the answer. */
  openOnline: slot<() => void>(),
  openSpeedUp: slot<() => void>(),
});
