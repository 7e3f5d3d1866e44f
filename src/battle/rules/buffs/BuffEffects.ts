import { buffRootType, posType } from "../../../config/openEnums.ts";
import type { DelayEffectAsset } from "../../../config/records/beans.ts";
import type { Node } from "../../../engine/core/Node.ts";
import type { SoliderBuff } from "../../units/SoliderBuff.ts";
import { EffectManager } from "../../view/EffectManager.ts";
import { loadEffect } from "../../view/loadEffect.ts";
import type { SoBuffData } from "./SoBuffData.ts";

interface Shown {
  /** How many layers show it. */
  count: number;
  /** Absent while it loads. */
  node?: Node;
}

/** The effects on one unit: one node for each asset, however many layers of whichever buffs show it. */
export class BuffEffects {
  private readonly byPath = new Map<string, Shown>();

  constructor(private readonly unit: SoliderBuff) {}

  addBuffEffect(buff: SoBuffData, asset: DelayEffectAsset): void {
    buff.effectPath = asset.assetPath;
    const present = this.byPath.get(asset.assetPath);
    if (present) {
      present.count++;
      return;
    }
    const shown: Shown = { count: 1 };
    this.byPath.set(asset.assetPath, shown);
    loadEffect(asset, this.unit.node, (node) => {
      if (shown.count > 0 && this.unit.isAlive) shown.node = this.place(node, asset);
      else EffectManager.instance.put(node);
    });
  }

  removeBuffEffect({ effectPath }: SoBuffData): void {
    if (effectPath === undefined) return;
    const shown = this.byPath.get(effectPath);
    if (!shown || --shown.count > 0) return;
    this.byPath.delete(effectPath);
    if (shown.node?.isValid) EffectManager.instance.put(shown.node);
  }

  /** Where the unit stands now: it may have walked on while the effect was loading. */
  private place(node: Node, { posTypeEnum, offset, scale }: DelayEffectAsset): Node {
    const root = posTypeEnum === posType.NODE ? buffRootType.DOWN : buffRootType.CENTER;
    node.worldPosition = this.unit.getBuffEffectRoot({ x: 0, y: 0, z: 0 }, root, offset);
    node.setScale(scale, scale);
    return node;
  }
}
