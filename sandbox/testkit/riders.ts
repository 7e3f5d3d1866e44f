/** Battle records whose heroes stand on a cart, for tests and stops of the walls. */
import { type battleType, SoliderTeamType } from "../../src/battle/manager/battleKinds.ts";
import { GetMyPlayerSoliderData } from "../../src/battle/manager/ownHero.ts";
import { battleRecord, type ClientVideo, type PlayerData } from "../../src/battle/manager/records.ts";
import { newSoliderUid } from "../../src/battle/manager/uids.ts";
import { Mount } from "../tables/world/looks/ids.ts";

export const { LEAF_CART, WALNUT_WAGON } = Mount;

function rider(kind: battleType, mountId: number): PlayerData {
  const own = GetMyPlayerSoliderData(kind);
  return { ...own, soliderFigure: own.soliderFigure && { ...own.soliderFigure, mountId } };
}

/** The player on the leaf cart. With `rivalMount` his double faces him, without partners. */
export function ridersRecord(kind: battleType, rivalMount?: number): ClientVideo {
  const rival = { uid: newSoliderUid(), team: SoliderTeamType.B, partners: [] };
  const bTeamUnits = rivalMount === undefined ? [] : [{ ...rider(kind, rivalMount), ...rival }];
  return battleRecord(kind, { aTeamUnits: [rider(kind, LEAF_CART)], bTeamUnits });
}
