import { LayerType, type UIConfig } from "../layers/ViewParams.ts";

/** The windows that start-up opens by name, before any feature is there. */
export const UIConfigData: Record<string, UIConfig> = {
  InitLoading: { layer: LayerType.UI, prefab: "initialize/uiprefab/InitLoading" },
  /** The busy sign. */
  Netinstable: { layer: LayerType.BlockInput, prefab: "initialize/uiprefab/Netinstable" },
};
