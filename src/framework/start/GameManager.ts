import { Component } from "../../engine/core/Component.ts";
import { atLogout } from "../models/atLogout.ts";
import { persistNode } from "../persist.ts";
import { VPoolManager } from "../pools/VPoolManager.ts";
import { battleRules } from "../slots/battleRules.ts";

/** Counts the frames and drives the pools, one step a frame. */
export class GameManager extends Component {
  /** The player who is logged in. */
  static playerUid = 0n;
  /** Some work is done on even or on odd frames only. */
  static frameNum = 0;
  private static singleton: GameManager | undefined;

  static get instance(): GameManager {
    if (!GameManager.singleton?.isValid) {
      GameManager.frameNum = 0;
      GameManager.singleton = persistNode("GameManager").addComponent(GameManager);
    }
    return GameManager.singleton;
  }

  setup(): void {
    battleRules.onSetup?.();
  }

  override update(dt: number): void {
    GameManager.frameNum++;
    VPoolManager.instance.update(dt);
  }
}

atLogout(() => {
  GameManager.playerUid = 0n;
});
