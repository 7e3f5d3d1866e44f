import { modelsAs } from "../../game/kit.ts";

interface Neighbours {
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
  InstituteModel: {},
  EquipmentModel: { UpdateFamilyAssistId: nothing },
  HomeFarmModel: {},
});
