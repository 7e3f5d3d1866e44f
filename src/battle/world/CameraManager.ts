import { gameParts } from "../../boot/gameParts.ts";
import { instantiate, Prefab } from "../../engine/assets/Prefab.ts";
import { vemo } from "../../framework/vemo.ts";
import { BCameraMgr } from "./BCameraMgr.ts";

/** Brings the battle's cameras at every login; their root is made once. */
export class CameraManager {
  static readonly instance = new CameraManager();

  /** Without the prefab the login goes on, and the next one asks for it again. */
  async SetupAsync(): Promise<void> {
    const cameras = BCameraMgr.instance;
    if (!cameras.Root?.isValid) {
      cameras.Dispose();
      cameras.Root = undefined;
      const prefab = await loadRoot();
      // Another login may have overtaken this one.
      if (prefab && !cameras.Root) {
        cameras.Root = instantiate(prefab);
        vemo.game.root.addChild(cameras.Root);
      }
    }
    cameras.Init();
  }
}

function loadRoot(): Promise<Prefab | undefined> {
  return new Promise((resolve) => {
    vemo.res.load("prefab/CameraRoot", Prefab, (error, prefab) => {
      if (error) vemo.log.logBattleError(error.message);
      resolve(prefab);
    });
  });
}

gameParts.CameraManager = CameraManager;
