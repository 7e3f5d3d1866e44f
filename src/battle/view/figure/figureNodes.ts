/*
 * Takes hero figures from the node pools and gives them back. `takeNode` waits for the pool and
 * checks that the parent still exists; `onAddSpine` then puts a new controller on the node and
 * dresses it. `onDeleteSpine` undoes this, disposing of the controller and detaching the node
 * before the pool gets it, so a controller serves one stay on the screen while the node may serve
 * many.
 */
import type { GenderType } from "../../../config/openEnums.ts";
import { output } from "../../../engine/base/console.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import { FrameExecute } from "../../../framework/timers/FrameExecute.ts";
import { host } from "../../../platform/Host.ts";
import type { FigureLooks } from "./looks.ts";
import { RoleSpineNodeController } from "./RoleSpineNodeController.ts";

export enum FigurePrefab {
  window = "uiprefab/RoleSpineNode",
  battle = "uiprefab/RoleSpineNode3D",
  widget = "uiprefab/RoleSpineWidgetNode",
}

const RETURN_SECONDS = 0.1;

/** When the parent has gone meanwhile, nobody is told and the promise never settles: whoever awaits it goes no further. */
export function takeNode(path: FigurePrefab, parent: Node, use: (node: Node) => void): Promise<void> {
  return new Promise((resolve) => {
    VPoolManager.instance.get(path, parent, (node) => {
      if (!node) return;
      if (!parent.isValid) {
        output.log("角色Spine父节点已被移除");
        return VPoolManager.instance.put(node);
      }
      use(node);
      // Resolved after `use`, so whoever awaits `onAddSpine` continues when `onReady` has already
      // been called.
      resolve();
    });
  });
}

export function onAddSpine(
  parent: Node,
  figure: FigureLooks | null | undefined,
  onReady?: ((figure: RoleSpineNodeController) => void) | null,
  use3D = false,
  gender?: GenderType,
): Promise<void> {
  return takeNode(use3D ? FigurePrefab.battle : FigurePrefab.window, parent, (node) => {
    const controller = node.addComponent(RoleSpineNodeController);
    controller.onInitSpine(figure, use3D, gender);
    onReady?.(controller);
  });
}

export function onDeleteSpine(node: Node | null | undefined): void {
  const controller = node?.isValid && node.getComponent(RoleSpineNodeController);
  // Null, a destroyed node and a node without a figure controller all end here, with nothing done.
  if (!controller) return;
  controller.dispose();
  controller.destroy();
  // It leaves at once, or a window that closes would destroy it before it is back.
  node.removeFromParent();
  const pools = VPoolManager.instance;
  // On the native host the node is not used again; elsewhere it goes to its pool 0.1 seconds
  // later.
  if (host.flags.native) pools.discard(node);
  else FrameExecute.instance.delayExecute(() => pools.put(node), RETURN_SECONDS);
}
