import { modelsAs } from "../../framework/models/modelsAs.ts";

/** Whether the treasure box opens itself. */
export enum AutoOpenBoxState {
  Opening = 1,
  Pause = 2,
  Stop = 3,
}

interface GuideModels {
  EquipmentModel: {
    readonly autoOpenState: AutoOpenBoxState;
    /** The box lacks one step of experience to its next level. */
    checkNext(): boolean;
  };
  MissionModel: { readonly mainMissionInfo: { readonly canReceive?: boolean } };
}

export const guideModels = modelsAs<GuideModels>();
