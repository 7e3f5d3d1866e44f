/*
 * Registers the nodes of shots as plain data, with no view class. The bullet has pictures of its
 * own, while the two mixture nodes are bare roots.
 */
import { component } from "../../../prefabs/vocabulary/part.ts";
import { plainPrefab } from "../../../prefabs/vocabulary/prefab.ts";

/**
 * The size of zero is a placeholder, as `original` takes the size from the picture.
 */
const picture = { size: [0, 0], components: [component("Sprite", { sizeMode: "original" })] } as const;

// `Icon` has a parent of its own, so scaling that parent leaves `Tuowei` untouched.
plainPrefab("prefab/BulletNode", {
  name: "BulletNode",
  children: [
    { name: "Tuowei", active: false, ...picture },
    { name: "ScaleNode", children: [{ name: "Icon", ...picture }] },
  ],
});

// What these two show comes from the skill's rows.
plainPrefab("prefab/MixtureBulletNode", { name: "MixtureBulletNode" });
plainPrefab("prefab/MixtureHitterNode", { name: "MixtureHitterNode" });
