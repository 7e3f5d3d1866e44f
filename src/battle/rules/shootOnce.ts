import type { AttackActionType } from "../../config/openEnums.ts";
import type { Vec2 } from "../../engine/base/math.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import type { VideoTargetState } from "../manager/records.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";
import type { BulletLook } from "../units/bulletLook.ts";
import { angle_to_radian } from "./angles.ts";
import { BulletData, type BulletGroup } from "./shots/BulletData.ts";
import { BulletManager } from "./shots/BulletManager.ts";

const bullet = new BulletData();

/**
 * Fires a fan of bullets: the first straight ahead, the others by turns below and above it, a step further after each pair.
 * Without a delay they wait the usual moment. A percentage of 0 or less means the full damage.
 */
export function shootOnce(
  owner: BaseSolider,
  look: BulletLook | null | undefined,
  group: BulletGroup,
  kind: AttackActionType,
  origin: Readonly<Vec2>,
  direction: Readonly<Vec2>,
  count: number,
  damagePercent?: number,
  delay?: number,
  targets?: readonly BaseSolider[],
  targetState?: VideoTargetState,
): void {
  bullet.belongTo = owner;
  bullet.look = look ?? undefined;
  bullet.groupName = group;
  bullet.atkAction = kind;
  bullet.startX = origin.x;
  bullet.startY = origin.y;
  bullet.damagePerc = damagePercent !== undefined && damagePercent > 0 ? damagePercent : undefined;
  bullet.targets = targets;
  bullet.targetState = targetState;

  const ahead = Math.atan2(direction.y, direction.x);
  const step = angle_to_radian(BattleConst.ATK_SANSHOOT_ANGLE);
  for (let i = 0; i < count; i++) {
    bullet.shootQuatRadian = ahead + (i % 2 === 0 ? 1 : -1) * Math.ceil(i / 2) * step;
    BulletManager.instance.shoot(bullet, delay);
  }
  bullet.forget();
}
