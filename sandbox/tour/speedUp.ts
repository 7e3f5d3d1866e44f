// The way to a wait that can be shortened: the growing of the treasure box.
import type { Player } from "../server/index.ts";

export function withBoxReady({ box }: Player): void {
  box.segments = box.row.count;
}

export const toSpeedUp = ["menuBtnItemBox", "boxLvBtn", "startBtn", "quickBtn"];
