/*
 * Draws a model's row on a window's sprite: a spine model through the owner's putSkeleton, any
 * other as a looping clip of SeqFrameEngine, which the owner's belongings stop again.
 */
import { DataCache } from "../../config/DataCache.ts";
import { AnimEnum } from "../../config/openEnums.ts";
import type { Sprite } from "../../engine/draw/Sprite.ts";
import type { UIController } from "../../framework/mvc/UIController.ts";
import { SoliderAnimType } from "../units/ISolider.ts";
import { SeqFrameEngine } from "./sequence/SeqFrameEngine.ts";

/**
 * With allowMixed off, the figure gets a clock of its own and starts at the first picture, not in
 * the middle of a crowd's cycle.
 */
const FRAMES = { loop: true, sampling: 8, speed: 1, allowMixed: false };

/** Stands the figure of a model's row in a window, idle and facing left. */
export function putModel(
  owner: Pick<UIController, "putSkeleton" | "belongings">,
  place: Sprite,
  modelId: number,
): void {
  const model = DataCache.tables.TbModel.get(modelId);
  if (!model) return;
  const { animType, assetPath, uiAssetScale: scale } = model;
  const clip = SoliderAnimType.Idle;
  // A scale of 0.8 gives (-0.8, 0.8): the negative x mirrors the figure.
  place.node.setScale(-scale, scale);
  if (animType === AnimEnum.SPINE) return owner.putSkeleton(place.node, assetPath, { clip });
  owner.belongings.replace("boss frames", () => {
    SeqFrameEngine.instance.play(assetPath, clip, place, FRAMES);
    return () => SeqFrameEngine.instance.stop(place);
  });
}
