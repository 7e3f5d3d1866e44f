/*
 * Importing this module enters the copy and boss map classes into the shared `mapClasses` table,
 * and its type declaration lets lookups by map kind return the matching class. The import must run
 * before such a map is built from the table.
 */
import { mapClasses } from "../../world/mapClasses.ts";
import type { MapEnum } from "../../world/mapKinds.ts";
import { FamilyBossMap, FamilyMultiBossMap, MultiMap } from "./bossMaps.ts";
import { DriedBoneMap } from "./DriedBoneMap.ts";
import { FactionTransferMap } from "./FactionTransferMap.ts";
import { GuardTeamMap } from "./GuardTeamMap.ts";
import { LongMap } from "./LongMap.ts";
import { SoulTowerMap } from "./SoulTowerMap.ts";
import { ThiefMap } from "./ThiefMap.ts";

/**
 * `satisfies` checks the keys against the table without widening the class types.
 */
const copyMaps = {
  Thief: ThiefMap,
  Long: LongMap,
  DriedBone: DriedBoneMap,
  GuardTeam: GuardTeamMap,
  MultiBoss: MultiMap,
  FamilyBoss: FamilyBossMap,
  SoulTower: SoulTowerMap,
  FamilyMultiBoss: FamilyMultiBossMap,
  FactionTransfer: FactionTransferMap,
} satisfies Partial<typeof mapClasses>;

Object.assign(mapClasses, copyMaps);

declare module "../../world/BMapMgr.ts" {
  interface KnownMaps {
    [MapEnum.Long]: LongMap;
    [MapEnum.DriedBone]: DriedBoneMap;
    [MapEnum.GuardTeam]: GuardTeamMap;
    [MapEnum.MultiBoss]: MultiMap;
    [MapEnum.FamilyBoss]: FamilyBossMap;
    [MapEnum.FamilyMultiBoss]: FamilyMultiBossMap;
  }
}
