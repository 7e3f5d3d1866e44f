import type { Node } from "../../engine/core/Node.ts";
import { slot, slots } from "../slots/slots.ts";

/** Shows and hides a node with a red dot of the game's tree, from now until the answered function is called. */
export type BindRedMark = (node: Node, key: string) => () => void;

/** The tree lives above the framework and puts itself here. */
export const redMarks = slots("redMarks", { bind: slot<BindRedMark>() });
