export { capture } from "../core/route.ts";
export { type Touch, TouchEvent, TouchType, WheelEvent } from "./TouchEvent.ts";
export { touches } from "./touches.ts";
