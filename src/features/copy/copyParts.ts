import { slot, slots } from "../../framework/slots/slots.ts";

/** The windows of other features, to which the list leads. */
export const copyParts = slots("copyParts", {
  OpenSoulCopy: slot<() => void>(),
});
