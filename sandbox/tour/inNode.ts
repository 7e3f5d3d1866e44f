import { sandboxSource } from "../content.ts";
import type { Surroundings } from "./Outing.ts";

/** The surroundings of an outing without a screen. */
export const inNode: Surroundings = { source: sandboxSource(), breathe: () => new Promise(setImmediate) };
