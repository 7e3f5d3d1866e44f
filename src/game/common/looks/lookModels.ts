import { DataCache } from "../../../config/DataCache.ts";
import type { AppearanceEnum, EquipPartEnum } from "../../../config/openEnums.ts";
import { modelsAs } from "../../../framework/models/modelsAs.ts";

/** What the player has chosen for one slot of the looks. */
export interface AppearanceItem {
  readonly customId?: number;
  /** The slot shows the class or the worn piece, whatever was chosen before. */
  readonly useDefault?: boolean;
}

interface Collection {
  checkUnlock(id: number): boolean;
}

/** What is read of the models that own the player's looks. Their information is missing until the server has sent it. */
interface LookModels {
  AppearanceModel: {
    getAppearanceItem(slot: AppearanceEnum): AppearanceItem | undefined;
    checkUnlock(slot: AppearanceEnum, id: number): boolean;
  };
  FactionModel: { getFactionId(): number };
  EquipmentModel: {
    getWeaponHandbookId(): number;
    getHeadHandbookId(): number;
    getFaceHandbookId(): number;
    checkUnlock(part: EquipPartEnum, id: number): boolean;
  };
  MountModel: Collection & { readonly currId: number };
  ArtifactModel: Collection & { readonly artifactInfo: { readonly wearId?: number } | undefined };
  MagicNetModel: Collection & { readonly info: { readonly curId?: number } | undefined };
  WingModel: Collection & { readonly wingInfo: { readonly curId?: number } | undefined };
  SoulModel: { getShowCfgId(): number };
}

const none = (): number => 0;
const checkUnlock = (): boolean => false;

export const lookModels = modelsAs<LookModels>({
  AppearanceModel: { getAppearanceItem: () => ({ useDefault: true }), checkUnlock },
  // A hero without a class has no body to show: he is of the one that everybody begins with.
  FactionModel: { getFactionId: () => DataCache.tables.TbFaction.getDataList()[0]?.id ?? 0 },
  EquipmentModel: { getWeaponHandbookId: none, getHeadHandbookId: none, getFaceHandbookId: none, checkUnlock },
  MountModel: { currId: 0, checkUnlock },
  ArtifactModel: { artifactInfo: undefined, checkUnlock },
  MagicNetModel: { info: undefined, checkUnlock },
  WingModel: { wingInfo: undefined, checkUnlock },
  SoulModel: { getShowCfgId: none },
});
