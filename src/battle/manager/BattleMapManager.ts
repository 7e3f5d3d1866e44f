import { instantiate, Prefab } from "../../engine/assets/Prefab.ts";
import type { Node } from "../../engine/core/Node.ts";
import { vemo } from "../../framework/vemo.ts";
import { BMapMgr } from "../world/BMapMgr.ts";
import { BattleMapComp } from "./BattleMapComp.ts";
import { perScene } from "./perScene.ts";

const single = perScene(() => new BattleMapManager());

/** Makes the still background, once, and keeps it for every login. */
export class BattleMapManager {
  static get instance(): BattleMapManager {
    return single();
  }

  /** Absent when its prefab can't be loaded: the battle then goes without. */
  background: BattleMapComp | undefined;
  backgroundRoot: Node | undefined;

  SetupAsync(root: Node): Promise<void> {
    this.backgroundRoot = root;
    return new Promise((resolve) => {
      if (this.background) return resolve();
      vemo.res.load("prefab/BattleBackGround", Prefab, (error, prefab) => {
        if (error) vemo.log.logBattleError(error.message);
        // Another login may have overtaken this one.
        if (prefab && !this.background) this.place(instantiate(prefab), root);
        resolve();
      });
    });
  }

  /** For the player who switches the music on. */
  PlayMapMusic(): void {
    BMapMgr.instance.PlayMapMusic();
  }

  /** The picture's asset stays loaded. */
  ReleaseMapAssest(): void {
    if (this.background) this.background.sp.spriteFrame = null;
  }

  StopRoll(): void {
    if (this.background) this.background.roll = false;
  }

  ResetRoll(): void {
    this.background?.resetRoll();
  }

  private place(node: Node, root: Node): void {
    root.insertChild(node, 0);
    node.setPosition(0, 0);
    this.background = node.getComponent(BattleMapComp) ?? node.addComponent(BattleMapComp);
  }
}
