/*
 * Shows a wing on a node: the wing's row gives a model id, and the model's row gives the skeleton
 * path and its scale.
 */
import { DataCache } from "../../../config/DataCache.ts";
import type { Back } from "../../../config/records/backs.ts";
import type { Node } from "../../../engine/core/Node.ts";
import type { UIController } from "../../../framework/mvc/UIController.ts";

export function putWing(page: Pick<UIController, "putSkeleton">, host: Node, { modelId }: Back): void {
  const model = DataCache.tables.TbModel.get(modelId);
  // Without a model row the host is left untouched.
  if (model) page.putSkeleton(host, model.assetPath, { clip: "animation", loop: true, scale: model.uiAssetScale });
}
