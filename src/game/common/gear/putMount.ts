import { putHero } from "../../../battle/view/figure/putHero.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { Node } from "../../../engine/core/Node.ts";
import type { UIController } from "../../../framework/mvc/UIController.ts";

/** A cart is drawn for the battle, with its origin on its deck. In a window it is as large as the animals, and on its wheels. */
const CART = { scale: 1.7, deck: 62 };

/**
 * Stands a mount without a rider on a node of a window or a cell: the animal, or the foundation of one that has such.
 * Called again it shows the newest choice alone; 0 takes it away, and so does the controller's disposal.
 */
export function putMount(
  owner: Pick<UIController, "belongings" | "putSkeleton">,
  host: Node,
  mountId: number,
  cartClip = "idle",
): void {
  const mount = DataCache.tables.TbMount.get(mountId);
  const foundation = mount?.foundationId_ref;
  putHero(owner, host, mount && !foundation ? { mountId } : undefined);
  owner.putSkeleton(cartPlace(host), foundation?.spineAsset, { clip: cartClip, scale: CART.scale });
}

/** It stays with its host, which may go back to a pool. */
function cartPlace(host: Node): Node {
  const present = host.getChildByName("Cart");
  if (present) return present;
  const place = new Node("Cart");
  place.setPosition(0, CART.deck);
  host.addChild(place);
  return place;
}
