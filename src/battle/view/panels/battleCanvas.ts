import type { Sprite } from "../../../engine/draw/Sprite.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { vemo } from "../../../framework/vemo.ts";
import type { BaseCamera } from "../../world/BaseCamera.ts";
import { type BattleCanvas, BCameraMgr } from "../../world/BCameraMgr.ts";

/**
 * The cameras draw into these two sprites from now on. Each becomes as high as its camera sees, around its middle: a unit of
 * the world is then a pixel in both, and the units stand on their ground on any screen.
 */
export function showBattleOn(canvas: BattleCanvas): void {
  matchHeight(canvas.mapSp, BCameraMgr.instance.GetMapCamera());
  matchHeight(canvas.soliderSp, BCameraMgr.instance.GetSoliderCamera());
  vemo.message.dispatchEvent(BattleEvent.Battle_Canvas_Changed, canvas);
}

function matchHeight({ node: { transform } }: Sprite, camera: BaseCamera | undefined): void {
  if (camera && transform) transform.height = Math.round(2 * camera.Camera.orthoHeight);
}
