import { Animation, FINISHED } from "../../engine/animation/Animation.ts";
import { AnimationClip } from "../../engine/animation/AnimationClip.ts";
import { instantiate, Prefab } from "../../engine/assets/Prefab.ts";
import { inversePoint, type Size, transformPoint, type Vec2, type Vec3 } from "../../engine/base/math.ts";
import type { Node } from "../../engine/core/Node.ts";
import type { TouchEvent } from "../../engine/input/index.ts";
import { vemo } from "../vemo.ts";

/** Ways through a tree of nodes, between their spaces, and to what is loaded already. */
export class ViewUtil {
  /** All nodes below the root by name, without those whose names hold a blank; of equal names the last counts. */
  static nodeTreeInfoLite(root: Node, map = new Map<string, Node>()): Map<string, Node> {
    for (const node of below(root)) if (!node.name.includes(" ")) map.set(node.name, node);
    return map;
  }

  static findNodes(pattern: RegExp, root: Node, list: Node[] = []): Node[] {
    for (const node of below(root)) if (node.name.search(pattern) >= 0) list.push(node);
    return list;
  }

  static calculateASpaceToBSpacePos(a: Node, b: Node, { x, y }: Vec2): Vec3 {
    const world = transformPoint(a.worldMatrix, x, y);
    return { ...inversePoint(b.worldMatrix, world.x, world.y), z: 0 };
  }

  static calculateScreenPosToSpacePos({ touch }: TouchEvent, node: Node): Vec3 {
    return { ...inversePoint(node.worldMatrix, touch.x, touch.y), z: 0 };
  }

  /** The largest size of the same shape that fits. */
  static uniformScale(width: number, height: number, maxWidth: number, maxHeight: number): Size {
    const factor = Math.min(maxWidth / width, maxHeight / height);
    return { width: Math.floor(width * factor), height: Math.floor(height * factor) };
  }

  /** From a prefab that is loaded. */
  static createPrefabNode(path: string): Node | null {
    const prefab = vemo.res.get(path, Prefab);
    return prefab ? instantiate(prefab) : null;
  }

  /** Plays a clip that is loaded, and afterwards the node's default clip again. `onlyOne` lets a playing clip finish. */
  static addNodeAnimation(path: string, node: Node | null | undefined, onlyOne = true, isDefault = false): void {
    if (!node?.isValid) return;
    const animation = node.getComponent(Animation) ?? node.addComponent(Animation);
    const clip = vemo.res.get(path, AnimationClip);
    if (!clip || (onlyOne && animation.getState(clip.name)?.isPlaying)) return;
    if (isDefault) {
      animation.defaultClip = clip;
      animation.play();
      return;
    }
    animation.once(FINISHED, playDefault, animation);
    if (!animation.getState(clip.name)) animation.createState(clip);
    animation.play(clip.name);
  }
}

function playDefault(this: Animation): void {
  if (this.defaultClip) this.play();
}

function below(root: Node): Node[] {
  const nodes: Node[] = [];
  root.walk((node) => void nodes.push(node));
  return nodes.slice(1);
}
