import { modelsAs } from "../../game/kit.ts";

interface Neighbours {
  FamilySingleBossModel: { ToShowBossView(): void; UpdateRecoverTime(): void };
  FamilyMultiBossModel: { ToShowBossView(): void };
  InstituteModel: { familyAssistId?: string | undefined };
  EquipmentModel: { UpdateFamilyAssistId(assistId: string): void };
  HomeFarmModel: {
    readonly homeFarmInfo?:
      | { readonly buildUpgradeInfo?: { familyAssistId?: string | undefined } | undefined }
      | undefined;
  };
}

const nothing = (): void => {};

/** What the family asks of the models that build on it. */
export const neighbours = modelsAs<Neighbours>({
  FamilySingleBossModel: { ToShowBossView: nothing, UpdateRecoverTime: nothing },
  FamilyMultiBossModel: { ToShowBossView: nothing },
  InstituteModel: {},
  EquipmentModel: { UpdateFamilyAssistId: nothing },
  HomeFarmModel: {},
});
