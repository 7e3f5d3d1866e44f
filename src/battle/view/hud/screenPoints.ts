// Between the battle's world and the windows' one. Neither way is known while no sprite shows the battle.
import { inversePoint, transformPoint, type Vec2 } from "../../../engine/base/math.ts";
import { BCameraMgr } from "../../world/BCameraMgr.ts";

/** Where a point of the battle is seen. */
export function toScreen(point: Readonly<Vec2>): Vec2 | undefined {
  const camera = BCameraMgr.instance.GetMapCamera();
  if (!camera?.canvas?.isValid) return undefined;
  const { node } = camera.canvas;
  const { x, y } = camera.Camera.worldToSprite(point, node);
  return transformPoint(node.worldMatrix, x, y);
}

/** The point of the map that is seen there. Flights to a counter start from such a one. */
export function fromScreen({ x, y }: Readonly<Vec2>): Vec2 | undefined {
  const camera = BCameraMgr.instance.GetMapCamera();
  if (!camera?.canvas?.isValid) return undefined;
  const { node } = camera.canvas;
  return camera.Camera.spriteToWorld(inversePoint(node.worldMatrix, x, y), node);
}
