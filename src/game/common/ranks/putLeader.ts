import { putHero } from "../../../battle/view/figure/putHero.ts";
import { DataCache } from "../../../config/DataCache.ts";
import type { Node } from "../../../engine/core/Node.ts";
import type { UIController } from "../../../framework/mvc/UIController.ts";
import type { SimplePlayerResult } from "../../../net/messages/players.ts";
import { AppearanceHelper } from "../looks/AppearanceHelper.ts";

/** Stands a player on the foundation that his mount brings. Without a figure, both are taken away. */
export function putLeader(
  owner: Pick<UIController, "putSkeleton" | "belongings">,
  hosts: { readonly hero: Node; readonly foundation: Node },
  { figureInfo, briefPlayer }: Pick<SimplePlayerResult, "figureInfo" | "briefPlayer"> = {},
  { flip = false } = {},
): void {
  // Asked without a mount, the helper would answer with the viewer's own.
  const foundationId = figureInfo?.mountId ? AppearanceHelper.getFoundationId(figureInfo.mountId) : 0;
  owner.putSkeleton(hosts.foundation, DataCache.tables.TbFoundation.get(foundationId)?.spineAsset, {
    clip: "idle",
    flip,
  });
  putHero(owner, hosts.hero, figureInfo, { gender: briefPlayer?.gender, flip });
}
