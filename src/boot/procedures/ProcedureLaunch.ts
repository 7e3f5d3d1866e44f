/*
 * Begins the way into the game, and is entered anew after each failure. It takes its steps
 * strictly one after the other and then hands over to the splash procedure; if the bundle or the
 * language setup fails, `play` rejects and the error road follows.
 */
import { output } from "../../engine/base/console.ts";
import { touches } from "../../engine/input/index.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { BaseProcedure } from "./BaseProcedure.ts";
import { ProcedureSplash } from "./ProcedureSplash.ts";

/** Loads the bundle with the game's content, and finds the player's language. */
export class ProcedureLaunch extends BaseProcedure {
  readonly p_name = "[流程1]-ProcedureLaunch";

  protected async play(): Promise<void> {
    touches.multiTouch = false;
    SdkManager.instance.onNativeRegister();
    // The language setup starts only once the bundle is there.
    await this.wait(this.loadBundle());
    vemo.log.logBusiness("开始-本地化设置");
    await this.wait(LocalizationManager.instance.Setup());
    vemo.log.logBusiness("完成-本地化设置");
    this.change(new ProcedureSplash());
  }

  private async loadBundle(): Promise<void> {
    const { bundleName, bundleEnable, bundleServer, bundleVersion } = vemo.config.game;
    vemo.res.defaultBundleName = bundleName;
    vemo.log.logBusiness(`开始-加载资源包:${bundleName}`);
    if (bundleEnable) output.log("已启用远程资源运行游戏");
    // A remote bundle is asked for by server and version, a local one by name; the default name
    // set above is the same for both.
    await (bundleEnable ? vemo.res.loadBundle(bundleServer, bundleVersion) : vemo.res.loadBundle(bundleName));
    vemo.log.logBusiness(`完成-加载资源包:${bundleName}`);
  }
}
