/** Who a body is, one bit each. */
export enum PhysicsGroup {
  DEFAULT = 1 << 0,
  DETECTOR = 1 << 1,
  ATEAM = 1 << 2,
  BTEAM = 1 << 3,
  ABULLET = 1 << 4,
  BBULLET = 1 << 5,
  AWALL = 1 << 6,
  BWALL = 1 << 7,
}

const { ATEAM, BTEAM, ABULLET, BBULLET, AWALL, BWALL } = PhysicsGroup;

/** Whom each group meets. Units meet their own side too: that is who they steer round. */
export const collisionMatrix: Readonly<Record<PhysicsGroup, number>> = {
  [PhysicsGroup.DEFAULT]: 0,
  [PhysicsGroup.DETECTOR]: 0,
  [ATEAM]: ATEAM | BTEAM | BBULLET | BWALL,
  [BTEAM]: ATEAM | BTEAM | ABULLET | AWALL,
  [ABULLET]: BTEAM | BWALL,
  [BBULLET]: ATEAM | AWALL,
  [AWALL]: BTEAM | BBULLET,
  [BWALL]: ATEAM | ABULLET,
};
