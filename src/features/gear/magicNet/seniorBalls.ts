/*
 * Describes magic net balls to the shared code for senior gear, as one record of look-ups,
 * requests, events and red-dot keys. The functions look up their model only when called, so the
 * record itself keeps no player state.
 */
import type { MagicNetBall } from "../../../config/records/magicNets.ts";
import { DataCache, GameEvent, models, RedDef } from "../../../game/kit.ts";
import type { SeniorKind } from "../shared/SeniorKind.ts";

export const seniorBalls: SeniorKind<MagicNetBall> = {
  stars: () => models.MagicNetSeniorModel.stars,
  rowOf: (id) => DataCache.tables.TbMagicNetBall.get(id),
  // Just the first passive counts here; a row with an empty list gives undefined.
  passiveOf: (row) => row.equipPassives[0],
  decimals: 1,
  firstStar: 0,
  wornId: () => models.MagicNetModel.currId,
  wear: (id) => models.MagicNetModel.rideReq(id),
  unlock: (id, onDone) => models.MagicNetModel.seniorUnlockReq(id, onDone),
  addStar: (id, onDone) => models.MagicNetModel.seniorUpgradeReq(id, onDone),
  skills: () => models.MagicNetModel,
  changes: [GameEvent.MagicNetBallSelectChange, GameEvent.MagicNetBallChange],
  selection: {
    get: () => models.MagicNetSeniorModel.currMagicNetCfg,
    set(row) {
      models.MagicNetSeniorModel.currMagicNetCfg = row;
    },
  },
  beginsAtWorn: true,
  redKeys: { unlock: RedDef.MagicNet_Unlock, star: RedDef.MagicNet_Upgrade },
  listsFragments: true,
};
