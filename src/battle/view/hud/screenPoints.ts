// Between the battle's world and the windows' one. Neither way is known while no sprite shows the battle.
import { inversePoint, transformPoint, type Vec2 } from "../../../engine/base/math.ts";
import { BCameraMgr } from "../../world/BCameraMgr.ts";

/** Where a point of the battle is seen: through the directors' camera while that draws, else through the map's. */
export function toScreen(point: Readonly<Vec2>): Vec2 | undefined {
  const { gameCamera } = BCameraMgr.instance;
  const map = BCameraMgr.instance.GetMapCamera();
  const [camera, sprite] = gameCamera?.target ? [gameCamera.camera, gameCamera.target] : [map?.Camera, map?.canvas];
  if (!camera || !sprite?.isValid) return undefined;
  const { x, y } = camera.worldToSprite(point, sprite.node);
  return transformPoint(sprite.node.worldMatrix, x, y);
}

/** The point of the map that is seen there. Flights to a counter start from such a one. */
export function fromScreen({ x, y }: Readonly<Vec2>): Vec2 | undefined {
  const camera = BCameraMgr.instance.GetMapCamera();
  if (!camera?.canvas?.isValid) return undefined;
  const { node } = camera.canvas;
  return camera.Camera.spriteToWorld(inversePoint(node.worldMatrix, x, y), node);
}
