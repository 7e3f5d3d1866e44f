import { inversePoint, transformPoint, type Vec2, type Vec3, vec3 } from "../../engine/base/math.ts";
import type { Node } from "../../engine/core/Node.ts";
import { view } from "../../engine/core/view.ts";
import { Camera, type Ray } from "../../engine/draw/Camera.ts";
import type { Tween } from "../../engine/tween/index.ts";
import { type ShakeOptions, shake } from "../motion/quickTweens.ts";
import { Vec3Util } from "./Vec3Util.ts";

declare module "../../engine/draw/Camera.ts" {
  interface Camera {
    /** Shakes its node within the plane of the picture. */
    qtShakePosition(strength: number | Vec3, duration: number, opts: ShakeOptions): Tween<Node>;
    /** The place in `uiNode` that lies over a point of the world, where `textureNode` shows the camera's picture. */
    convertToUINodeWithTexture(worldPos: Vec2, uiNode: Node, textureNode: Node, out?: Vec3): Vec3;
    /** The point counts in points of the window, from the viewport's upper left corner. */
    screenPointToRayWithTexture(x: number, y: number, ray?: Ray): Ray;
  }
}

Camera.prototype.qtShakePosition = function (strength, duration, opts) {
  return shake(this.node, "position", strength, duration, { ...opts, flat: true });
};

Camera.prototype.convertToUINodeWithTexture = function (worldPos, uiNode, textureNode, out = vec3()) {
  const inPicture = this.worldToSprite(worldPos, textureNode);
  const { x, y } = transformPoint(textureNode.worldMatrix, inPicture.x, inPicture.y);
  return Object.assign(out, inversePoint(uiNode.worldMatrix, x, y), { z: 0 });
};

Camera.prototype.screenPointToRayWithTexture = function (x, y, ray) {
  return this.screenPointToRay(x / view.scaleX, (view.viewport.height - y) / view.scaleY, ray);
};

export class CameraUtil {
  /** In front of the camera, and within its picture. */
  static isInView(camera: Camera, worldPos: Vec3): boolean {
    const { node, screenSize } = camera;
    const ahead = Vec3Util.dot(node.forward, Vec3Util.sub(worldPos, node.worldPosition)) > 0;
    const { x, y } = camera.worldToScreen(worldPos);
    return ahead && x >= 0 && x <= screenSize.width && y >= 0 && y <= screenSize.height;
  }
}
