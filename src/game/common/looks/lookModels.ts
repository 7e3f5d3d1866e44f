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

export const lookModels = modelsAs<LookModels>();
