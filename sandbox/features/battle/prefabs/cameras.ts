import type { NodeData } from "../../../../src/engine/assets/Prefab.ts";
import { type LayerItem, LayerUtil } from "../../../../src/framework/layers/LayerUtil.ts";
import { prefabs } from "../../../prefabs/vocabulary/index.ts";

/** It stands in front of the plane in which the battle lies. */
const camera = (name: string, { mask }: LayerItem): NodeData => ({
  name,
  position: [0, 0, 1000],
  components: [{ type: "Camera", visibility: mask }],
});

const path = "prefab/CameraRoot";
const data = {
  name: "CameraRoot",
  children: [camera("MapCamera", LayerUtil.MAP), camera("SoliderCamera", LayerUtil.AVATAR)],
};

prefabs.set(path, { path, name: data.name, size: [0, 0], data });
