import { DataCache } from "../../config/DataCache.ts";
import { output } from "../../engine/base/console.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { VPoolManager } from "../../framework/pools/VPoolManager.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { UIConfigData } from "../../framework/window/UIConfigData.ts";
import { GameNetManager } from "../../net/connection/GameNetManager.ts";
import { host } from "../../platform/Host.ts";
import type { Openable } from "../gameParts.ts";
import { TABLE_FOLDER } from "../hosts/wechat/WxFiles.ts";
import { BEARERS, fetchPack, loadBearersOfBadNews, preload } from "../loadAhead.ts";
import { openLoading, ProxyInitLoad } from "../loading/ProxyInitLoad.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { DataHotUpdate } from "../updates/DataHotUpdate.ts";
import { ProxyHotUpdate } from "../updates/HotUpdateWindow.ts";
import { VZipHelper } from "../updates/VZipHelper.ts";
import { ProxyLogin } from "../windows/LoginWindow.ts";
import { BaseProcedure } from "./BaseProcedure.ts";
import { ProcedureLoginReady } from "./ProcedureLoginReady.ts";

/** Shows that the client waits for the network; it stays open. */
const overlay: Openable = {
  PATH: "Netinstable",
  Open: (onAdded, onRemoved) => void vemo.gui.open(overlay.PATH, null, undefined, { onAdded, onRemoved }),
};

const TEXT_TABLES = ["tberrorcode", "tblanguage"];

/** All up to the login window, in the order in which it is needed: one after the other, each would wait for the network anew. */
function fetchTogether(): void {
  const texts = DataHotUpdate.refreshes ? [] : TEXT_TABLES.map((name) => `${TABLE_FOLDER}/${name}`);
  // What fails is asked for again in its turn.
  void preload([...texts, ...BEARERS, UIConfigData.Netinstable.prefab, ProxyLogin.PATH]);
}

/** Prepares all that a login needs: the first texts, the host's SDK, the connection and its listeners. */
export class ProcedureLoading extends BaseProcedure {
  /** Whether the client has been prepared since its start; a logout needn't do it again. */
  static done = false;

  readonly p_name = "[流程3]-ProcedureLoading";
  loadingFinish = false;

  protected async play(): Promise<void> {
    this.on(GameEvent.GameSdkInitFinish, this.goOn, this);
    GameManager.instance.setup();
    // Elsewhere a page shows a picture until the login window is there.
    if (host.flags.wechat) void openLoading();
    const isAtHand = await this.wait(fetchPack("login", true));
    if (!isAtHand) fetchTogether();
    await this.wait(Promise.all([this.loadTexts(), isAtHand || loadBearersOfBadNews()]));
    await this.updateCode();
    if (!vemo.gui.has(overlay.PATH)) await this.open(overlay);
    host.showTrouble(false);
    output.log("sdk隐私协议弹窗");
    await this.wait(new Promise<void>((done) => SdkManager.instance.onPrivacy(done)));
    output.log("sdk初始化");
    SdkManager.instance.onInit();
    GameNetManager.instance.tryCreate();
    VPoolManager.instance.Setup();
    this.loadingFinish = ProcedureLoading.done = true;
    this.goOn();
  }

  private async loadTexts(): Promise<void> {
    const { loadBinFunc, loadJsonFunc, loadBINFromZipFunc, loadJsonFromZipFunc, switches } = DataHotUpdate;
    DataCache.switches = switches;
    await DataCache.Setup(loadBinFunc, loadJsonFunc, loadBINFromZipFunc, loadJsonFromZipFunc, VZipHelper.release);
    await DataHotUpdate.check();
    await DataCache.checkConfigs(TEXT_TABLES);
    if (!(await DataCache.loadFailedAgain(TEXT_TABLES))) throw new Error("The texts can't be loaded");
  }

  private async updateCode(): Promise<void> {
    // Nobody waits for a window that has nothing to tell.
    if (!SdkManager.instance.getHotUpdate()) return;
    ProxyInitLoad.Close();
    ProxyHotUpdate.Close();
    const update = await this.open(ProxyHotUpdate);
    await this.wait(new Promise<void>((done) => update.startHotUpdate(done)));
  }

  /** At the later of the two: everything is loaded, and the SDK is ready. One that has failed shows its own way on. */
  private goOn(): void {
    if (this.loadingFinish && SdkManager.instance.getSdkInitSuccess()) this.change(new ProcedureLoginReady());
  }
}
