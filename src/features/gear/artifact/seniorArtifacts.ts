/*
 * Hands artifacts to the shared senior-gear code: the common rules of wornRules, with the
 * artifact's own table lookups and requests laid over them. The functions reach for the model and
 * the tables when called, not when this object is built.
 */
import type { Artifact } from "../../../config/records/artifacts.ts";
import { DataCache, GameEvent, models } from "../../../game/kit.ts";
import type { SeniorKind } from "../shared/SeniorKind.ts";
import { wornRules } from "../shared/WornSeniorPage.ts";

export const seniorArtifacts: SeniorKind<Artifact> = {
  ...wornRules,
  stars: () => models.ArtifactModel.stars,
  rowOf: (id) => DataCache.tables.TbArtifact.get(id),
  passiveOf: (row) => row.wearPassives,
  wornId: () => models.ArtifactModel.getArtifactId(),
  wear: (id) => models.ArtifactModel.onWearReq(id),
  takeOff: (id) => models.ArtifactModel.onUnWearReq(id),
  unlock: (id) => models.ArtifactModel.onUnlockReq(id),
  addStar: (id) => models.ArtifactModel.onUpStarReq(id),
  skills: () => models.ArtifactModel,
  changes: [GameEvent.ArtifactChange],
};
