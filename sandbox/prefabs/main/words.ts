import type { mainFields } from "../../../src/game/main/MainView.ts";
import { holdPlace } from "../vocabulary/liveLayout.ts";
import type { Part } from "../vocabulary/part.ts";
import type { Builders } from "../vocabulary/prefab.ts";

export type MainWords = Builders<typeof mainFields>;

/** It keeps its distances from its parent's edges when the parent's size, or one of the distances, changes. */
export function held(part: Part): Part {
  part.components.push(holdPlace(part));
  return part;
}

/** A red dot's place on a round or small button. */
export const onCorner = { right: 1, top: -2 } as const;

/** The colour of times and counts on dark ground. */
export const TIME_GREEN = "#C9F58A";
