// The light with which a cell celebrates what it shows.
import type { Node } from "../../engine/core/Node.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { GameOptimize } from "../../framework/settings/Config.ts";

/** Better ones go on shining. */
const LAST_SHORT_EFFECT = 3;

/**
 * Null if the cell has no such child or skeleton; the two functions below accept that.
 */
export const qualityEffectOf = (cell: Node): Skeleton | null =>
  cell.getChildByName("ui_eff_call04")?.getComponent(Skeleton) ?? null;

export function playQualityEffect(effect: Skeleton | null, quality: number): void {
  if (!effect || !GameOptimize.DYN_USE_UIEFFECT) return;
  // Ends the loop that a better quality may have left on track 1.
  effect.clearTracks();
  effect.node.active = true;
  if (!effect.skeletonData || !effect.node.activeInHierarchy || quality < 0) return;
  // Quality 3 plays "ui_eff_call03" once; 5 plays "ui_eff_call05" once and loops "ui_eff_call05_1"
  // on the second track.
  const clip = `ui_eff_call${quality < 9 ? "0" : ""}${quality}`;
  effect.playAnimation(0, clip, false);
  if (quality > LAST_SHORT_EFFECT) effect.playAnimation(1, `${clip}_1`, true);
}

export function endQualityEffect(effect: Skeleton | null): void {
  if (!effect) return;
  effect.clearTracks();
  effect.node.active = false;
}
