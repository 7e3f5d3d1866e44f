/*
 * Finds the look of a unit's bullets by the type in its record. Heroes go by what they wear, a
 * split summon borrows from its owner, and the other known types read their own row, where a
 * missing row gives null. An unknown type, or a hero without figure data, gets the default look
 * and a logged error.
 */
import { DataCache } from "../../config/DataCache.ts";
import type { BulletAsset } from "../../config/records/beans.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { SoliderType } from "../manager/battleKinds.ts";
import type { PlayerData, SoliderData } from "../manager/records.ts";

export type BulletLook = Readonly<Pick<BulletAsset, "assetPath" | "scale" | "color" | "useTrail" | "extraEffectAsset">>;

const DEFAULT_LOOK: BulletLook = {
  assetPath: "bullet/bullet_00",
  scale: 0.5,
  color: "",
  useTrail: true,
  extraEffectAsset: "",
};

/** What a unit's bullets look like. With none they fly unseen. */
export function bulletLookOf(record: SoliderData, owner?: { bulletAssetConfig: BulletLook | null }): BulletLook | null {
  switch (record.type) {
    case SoliderType.Player:
      return heroBulletLook(record);
    case SoliderType.Monster:
      return record.config?.skillAssets ?? null;
    case SoliderType.Partner:
      return record.config?.atkAssets ?? null;
    case SoliderType.NPC:
      return record.config?.bulletAssets ?? null;
    case SoliderType.Summoner:
      // A copy takes the look that its owner has at the moment of the call; without an owner it
      // gets null.
      if (!record.config?.split) return record.config?.bulletAssets ?? null;
      if (!owner) Logger.logBattleError("无父级子弹可用！");
      return owner?.bulletAssetConfig ?? null;
    default:
      Logger.logBattleError("意外的Config类型");
      return DEFAULT_LOOK;
  }
}

/** The artifact's bullets, else the weapon's, else those of the class. */
function heroBulletLook({ soliderFigure, config }: PlayerData): BulletLook | null {
  if (!soliderFigure) {
    Logger.logBattleError("士兵无外观数据");
    return DEFAULT_LOOK;
  }
  // Absent ids count as 0, and an artifact id of 0 means that none is worn.
  const { artifactId = 0, weaponId = 0 } = soliderFigure;
  if (artifactId > 0) {
    const artifact = DataCache.tables.TbArtifact.get(artifactId);
    if (artifact) return artifact.atkbulletAssets;
    // An artifact id that the table lacks leads on to the class's look; the weapon is asked only
    // when no artifact is worn.
    Logger.logBattleError(`没找到该神器${artifactId}`);
  } else {
    const weapon = DataCache.tables.TbEquipHandbook.get(weaponId);
    if (weapon) return weapon.atkView;
  }
  return config?.showBullet ?? null;
}
