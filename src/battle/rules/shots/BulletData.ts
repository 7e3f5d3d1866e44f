import { AttackActionType } from "../../../config/openEnums.ts";
import type { VideoTargetState } from "../../manager/records.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import type { BulletLook } from "../../units/bulletLook.ts";

export type BulletGroup = "ABULLET" | "BBULLET";

/** The order for one bullet. Such records are filled anew for each shot, so whoever needs one later copies it. */
export class BulletData {
  belongTo: BaseSolider | undefined = undefined;
  look: BulletLook | undefined = undefined;
  groupName: BulletGroup = "ABULLET";
  atkAction = AttackActionType.ATK;
  /** In ten-thousandths of the damage. */
  damagePerc: number | undefined = undefined;
  startX = 0;
  startY = 0;
  shootQuatRadian = 0;
  /** Real seconds, so a faster battle has the longer range. */
  lifeTime = 1.5;
  /** Without any the bullet hits nothing. */
  targets: readonly BaseSolider[] | undefined = undefined;
  targetState: VideoTargetState | undefined = undefined;

  copy(from: Readonly<BulletData>): void {
    this.belongTo = from.belongTo;
    this.look = from.look;
    this.groupName = from.groupName;
    this.atkAction = from.atkAction;
    this.damagePerc = from.damagePerc;
    this.startX = from.startX;
    this.startY = from.startY;
    this.shootQuatRadian = from.shootQuatRadian;
    this.lifeTime = from.lifeTime;
    this.targets = from.targets;
    this.targetState = from.targetState;
  }

  /** An idle record keeps no unit from being collected. */
  forget(): void {
    this.belongTo = this.targets = this.targetState = undefined;
  }
}
