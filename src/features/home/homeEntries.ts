import { slot, slots } from "../../framework/slots/slots.ts";

/** What opens behind each house of the hub. A house that nobody has entered doesn't show. */
export const homeEntries = slots("homeEntries", {
  Mining: slot<() => void>(),
  Institute: slot<() => void>(),
  Altar: slot<() => void>(),
  Farm: slot<() => void>(),
  Park: slot<() => void>(),
  Slave: slot<() => void>(),
});
