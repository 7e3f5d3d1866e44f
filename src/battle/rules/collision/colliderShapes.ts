import { colliderEnum } from "../../../config/openEnums.ts";
import type { colliderData } from "../../../config/records/beans.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { cBox, type cShape, cSphere } from "./cShape.ts";

const USUAL_RADIUS = 50;

/** A ball that stands on the unit's feet. */
export const getDefaultShape = (): cShape => new cSphere({ x: 0, y: USUAL_RADIUS }, USUAL_RADIUS);

/** The shape of a model. A circle's radius is the x of its size. */
export function getColliderShape(collider: colliderData | null | undefined): cShape {
  if (collider?.type === colliderEnum.CIRCLE) return new cSphere(collider.offset, collider.size.x);
  if (collider?.type === colliderEnum.BOX) return new cBox(collider.offset, collider.size);
  if (collider) Logger.logBattleError2(collider.type, "错误的碰撞盒类型，使用了默认碰撞盒子");
  else Logger.logBattleError("无碰撞盒数据，使用了默认碰撞盒子");
  return getDefaultShape();
}
