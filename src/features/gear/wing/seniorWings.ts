/*
 * Tells the shared senior pages how to handle wings. The lookups and actions are functions, so
 * model and tables are read at each call and not on import. Entries after the wornRules spread win
 * over its own.
 */
import type { Back } from "../../../config/records/backs.ts";
import { DataCache, GameEvent, models } from "../../../game/kit.ts";
import type { SeniorKind } from "../shared/SeniorKind.ts";
import { wornRules } from "../shared/WornSeniorPage.ts";

/** A wing's passive is only shown: none is ever lent. */
export const seniorWings: SeniorKind<Back> = {
  ...wornRules,
  stars: () => models.WingModel.stars,
  rowOf: (id) => DataCache.tables.TbBack.get(id),
  passiveOf: (row) => row.equipPassives[0],
  wornId: () => models.WingModel.wornId,
  wear: (id) => models.WingModel.onBackWearReq(id),
  takeOff: (id) => models.WingModel.onBackCancelWearReq(id),
  unlock: (id) => models.WingModel.onBackSeniorUpgradeReq(id),
  // The same request as for unlocking; the model gets only the id in both cases.
  addStar: (id) => models.WingModel.onBackSeniorUpgradeReq(id),
  changes: [GameEvent.BackChange, GameEvent.BackInfoUpgrade],
};
