import type { NodeData } from "../../../../src/engine/assets/Prefab.ts";
import { type LayerItem, LayerUtil } from "../../../../src/framework/layers/LayerUtil.ts";
import { plainPrefab } from "../../../prefabs/vocabulary/index.ts";

/** It stands in front of the plane in which the battle lies. */
const camera = (name: string, { mask }: LayerItem): NodeData => ({
  name,
  position: [0, 0, 1000],
  components: [{ type: "Camera", visibility: mask }],
});

plainPrefab("prefab/CameraRoot", {
  name: "CameraRoot",
  children: [camera("MapCamera", LayerUtil.MAP), camera("SoliderCamera", LayerUtil.AVATAR)],
});

plainPrefab("prefab/GameCamera", {
  name: "GameCamera",
  position: [0, 0, 1000],
  components: [
    { type: "Camera", visibility: LayerUtil.MAP.mask | LayerUtil.AVATAR.mask },
    // At the directors' usual height a unit of the world is a pixel of a picture that fills the screen, as on the maps.
    { type: "CameraController", zoom: 1400 / 640 },
  ],
});
