/*
 * Loads two prefabs, the camera root and the game camera, and hangs them under the game's root
 * node. The instances live in BCameraMgr, so a later login finds them there and loads again just
 * what is gone or no longer valid. Init comes last, once both loads have settled.
 */
import { gameParts } from "../../boot/gameParts.ts";
import { instantiate, Prefab } from "../../engine/assets/Prefab.ts";
import { vemo } from "../../framework/vemo.ts";
import { BCameraMgr } from "./BCameraMgr.ts";
import { CameraController } from "./CameraController.ts";

export const CameraPrefab = { root: "prefab/CameraRoot", game: "prefab/GameCamera" } as const;

/** Brings the battle's cameras at every login; their root is made once. */
export class CameraManager {
  static readonly instance = new CameraManager();

  get gameCamera(): CameraController | undefined {
    return BCameraMgr.instance.gameCamera;
  }

  /** Without the prefab the login goes on, and the next one asks for it again. */
  async SetupAsync(): Promise<void> {
    const cameras = BCameraMgr.instance;
    // Begun here and awaited further down, so that both prefabs load side by side.
    const gameCamera = this.bringGameCamera();
    if (!cameras.Root?.isValid) {
      cameras.Dispose();
      cameras.Root = undefined;
      const prefab = await load(CameraPrefab.root);
      // Another login may have overtaken this one.
      if (prefab && !cameras.Root) {
        cameras.Root = instantiate(prefab);
        vemo.game.root.addChild(cameras.Root);
      }
    }
    await gameCamera;
    cameras.Init();
  }

  private async bringGameCamera(): Promise<void> {
    const cameras = BCameraMgr.instance;
    if (cameras.gameCamera?.isValid) return;
    cameras.gameCamera = undefined;
    const prefab = await load(CameraPrefab.game);
    // The field was emptied before the wait, so a camera found now comes from an overlapping call;
    // going on would add a second one.
    if (!prefab || this.gameCamera) return;
    const node = instantiate(prefab);
    vemo.game.root.addChild(node);
    cameras.gameCamera = node.getComponent(CameraController) ?? node.addComponent(CameraController);
  }
}

function load(path: string): Promise<Prefab | undefined> {
  return new Promise((resolve) => {
    vemo.res.load(path, Prefab, (error, prefab) => {
      // A failed load is logged and still resolves, so SetupAsync reaches Init even then.
      if (error) vemo.log.logBattleError(error.message);
      resolve(prefab);
    });
  });
}

gameParts.CameraManager = CameraManager;
