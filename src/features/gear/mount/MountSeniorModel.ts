/*
 * Separates normal from senior mounts, and gives the senior ones their star rules, red dots and
 * selected row. Ownership isn't kept here: the rules look it up in MountModel by id. MountModel in
 * turn passes the unlock and upgrade dot keys to this model.
 */
import type { Mount } from "../../../config/records/mounts.ts";
import { DataCache, FunctionOpenEnum, GameEvent, models, RedDef, registerModel, vemo } from "../../../game/kit.ts";
import { SeniorDotsModel } from "../shared/SeniorDotsModel.ts";
import { StarRules } from "../shared/StarRules.ts";

export enum MountType {
  /** Comes with a stage of the smithing. */
  NORMAL = 1,
  /** Is unlocked with its fragments. */
  SENIOR,
}

export const mountsOf = (type: MountType): Mount[] =>
  DataCache.tables.TbMount.getDataList().filter((row) => row.type === type);

/** The senior mounts' rules, and which of them their page shows. */
export class MountSeniorModel extends SeniorDotsModel<Mount> {
  /**
   * The sources are handed over as functions, so a look-up sees the tables and the player's mounts
   * as they are at that moment.
   */
  readonly stars: StarRules<Mount> = new StarRules<Mount>({
    rows: () => this.seniorMountCfgList,
    costs: () => DataCache.tables.TbMountUpgradeSenior,
    fragmentOf: (row) => row.itemId,
    owned: (id) => models.MountModel.seniors?.get(id),
  });
  readonly dots = { gate: FunctionOpenEnum.MOUNT_SENIOR, unlock: RedDef.Mount_Unlock, star: RedDef.Mount_Upgrade };
  private selected: Mount | undefined;

  get seniorMountCfgList(): Mount[] {
    return mountsOf(MountType.SENIOR);
  }

  get currMountCfg(): Mount | undefined {
    return this.selected;
  }

  set currMountCfg(row: Mount | undefined) {
    this.selected = row;
    // The row is stored before the event goes out, so listeners that read currMountCfg get the new
    // one. Assigning the same row again repeats it all.
    vemo.message.dispatchEvent(GameEvent.MountSenioSelectChange);
    this.checkRed(this.dots.unlock);
    this.checkRed(this.dots.star);
  }

  checkMountUnlock(id: number): boolean {
    return this.stars.isOwned(id);
  }
}

registerModel(MountSeniorModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    MountSeniorModel: MountSeniorModel;
  }
}
