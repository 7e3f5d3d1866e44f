/*
 * Describes the mounts to the shared senior page, which reads and changes them through this object
 * alone. The models are reached inside functions, at the time of a call and not on import.
 */
import type { Mount } from "../../../config/records/mounts.ts";
import { DataCache, GameEvent, models, RedDef } from "../../../game/kit.ts";
import type { SeniorKind } from "../shared/SeniorKind.ts";

export const seniorMounts: SeniorKind<Mount> = {
  stars: () => models.MountSeniorModel.stars,
  rowOf: (id) => DataCache.tables.TbMount.get(id),
  // A row without passives gives undefined here.
  passiveOf: (row) => row.equipPassives[0],
  decimals: 2,
  firstStar: 1,
  wornId: () => models.MountModel.currId,
  wear: (id) => models.MountModel.rideReq(id),
  takeOff: (id) => models.MountModel.cancelRideReq(id),
  unlock: (id, onDone) => models.MountModel.seniorUnlockReq(id, onDone),
  addStar: (id, onDone) => models.MountModel.seniorUpgradeReq(id, onDone),
  skills: () => models.MountModel,
  changes: [GameEvent.MountSenioSelectChange, GameEvent.MountRideChange],
  selection: {
    get: () => models.MountSeniorModel.currMountCfg,
    // The page doesn't draw itself after this call. It waits for one of the events in `changes`.
    set(row) {
      models.MountSeniorModel.currMountCfg = row;
    },
  },
  beginsAtWorn: true,
  redKeys: { unlock: RedDef.Mount_Unlock, star: RedDef.Mount_Upgrade },
};
