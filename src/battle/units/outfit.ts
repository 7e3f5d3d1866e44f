import type { Model } from "../../config/records/units.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { SoliderTeamType } from "../manager/battleKinds.ts";
import { getColliderShape } from "../rules/collision/colliderShapes.ts";
import { PhysicsGroup } from "../rules/collision/PhysicsGroup.ts";
import type { SoliderExtra } from "./SoliderExtra.ts";

/** How the kinds of unit differ in look and body. */
export interface Outfit {
  heroFigure?: boolean;
  /** The log line for a model that names no asset. */
  noAsset: string;
  /** Its body belongs to its side's group; without, to one that nobody meets. */
  takesSides?: boolean;
  detects?: boolean;
  /** Of two units in each other's way the lower one gives way, if it can `steer`. */
  priority?: number;
  steers?: boolean;
  maxVelocity?: number;
}

/** Bodies in a crowd may overlap by this much. */
const CROWDING = 2;

/** Gives a unit its look, its size, its body and its bullets' group. Without a model it is unseen, but fights. */
export function outfit(unit: SoliderExtra, model: Model | null | undefined, kind: Outfit): void {
  if (model?.assetPath) {
    unit.setMode(model, kind.heroFigure);
    unit.loadAnim(model.assetPath);
  } else if (model) Logger.logBattleError(kind.noAsset);
  unit.updateSoliderScale();

  // The monsters are on side B.
  const isA = unit.baseProp.team === SoliderTeamType.A;
  const own = isA ? PhysicsGroup.ATEAM : PhysicsGroup.BTEAM;
  const shape = getColliderShape(model?.collider);
  const radius = (shape.size.x / 2) * unit.baseProp.scale - CROWDING;
  const group = kind.takesSides ? own : PhysicsGroup.DEFAULT;
  unit.setupCollision(shape, group, kind.steers ?? false, radius, kind.maxVelocity ?? 0, kind.priority);
  unit.bulletGroupName = isA ? "ABULLET" : "BBULLET";
  if (kind.detects) unit.setDetector(isA ? PhysicsGroup.BTEAM : PhysicsGroup.ATEAM);
}

/** The model of a unit's record, if the tables had the rows for it. */
export function recordedModel({ baseProp }: SoliderExtra, whenMissing: string): Model | undefined {
  if (baseProp.config && baseProp.modelConfig) return baseProp.modelConfig;
  Logger.logBattleError(whenMissing);
  return undefined;
}
