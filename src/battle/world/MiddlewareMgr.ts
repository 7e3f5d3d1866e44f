import type { Vec3 } from "../../engine/base/math.ts";

/** Each is true while that kind of map is current. */
export enum MiddlewareKeyEnum {
  IsHangUpMap = 1,
  IsPVP,
  IsThief,
  IsDriedBone,
  IsMultiBoss,
  IsFamilyBoss,
}

/** The blackboard on which the maps tell the rules where they fight, so that the rules needn't know the maps. */
export class MiddlewareMgr {
  static readonly instance = new MiddlewareMgr();

  private readonly values = new Map<MiddlewareKeyEnum, boolean>();
  /** The place of a bone, by the path of its figure's skeleton. */
  private readonly bones = new Map<string, Vec3>();

  ToSave(key: MiddlewareKeyEnum, value: boolean): void {
    this.values.set(key, value);
  }

  ToTake(key: MiddlewareKeyEnum): boolean | undefined {
    return this.values.get(key);
  }

  ToSaveSpinePos(path: string, position: Vec3): void {
    this.bones.set(path, position);
  }

  GetSpinePos(path: string): Vec3 | undefined {
    return this.bones.get(path);
  }

  ClearSpinePos(): void {
    this.bones.clear();
  }
}
