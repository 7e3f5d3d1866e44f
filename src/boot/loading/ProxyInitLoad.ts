import { clock } from "../../engine/base/clock.ts";
import { director } from "../../engine/core/Director.ts";
import { Label } from "../../engine/text/Label.ts";
import { tween } from "../../engine/tween/index.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";
import { netSlots } from "../../net/slots.ts";
import { host } from "../../platform/Host.ts";
import { withLineBreaks } from "../login/noticeModels.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import {
  MainPacketAgeProtocolController,
  MainPacketAgeProtocolView,
  ProxyMainPacketAgeProtocol,
} from "../windows/AgreementTextWindow.ts";
import { ProtocolType } from "../windows/agreements.ts";
import { InitLoadView } from "./InitLoadView.ts";
import { launchText, launchTexts } from "./launchTexts.ts";

/** Milliseconds. Who taps twice on the button that leads into the game hits what comes up under his finger. */
const SECOND_TAP = 1000;

/** The loading window: whoever loads tells it on the bus how far it is. */
export class InitLoadController extends UIController<InitLoadView> {
  targetPrec = 0;
  private readonly openedAt = clock.now();
  /** Once it was read, it stays here, hidden. */
  private ageText: MainPacketAgeProtocolController | undefined;

  override OnInit(): void {
    super.OnInit();
    const { AgeTipButton, VersionInfo, versionLabel, effect } = this.view;
    AgeTipButton.node.active = false;
    VersionInfo.node.active = false;
    versionLabel.string = NetConfig.instance.login_version;
    const turning = tween(effect).by(0.5, { angle: -360 }).repeatForever().start();
    director.busy = true;
    this.onDispose(() => {
      turning.stop();
      director.busy = false;
    });
  }

  /** A new hero's guide begins on the same layer, and shall be seen with the game that it speaks of. */
  override lateUpdate(): void {
    if (this.node.parent?.children.at(-1) !== this.node) this.node.siblingIndex = -1;
  }

  /** The window may be there before the table of texts. */
  override checkLabels(): void {
    if (LocalizationManager.ready) return super.checkLabels();
    for (const label of this.node.getComponentsInChildren(Label)) {
      const id = Number.parseInt(label.node.name, 10);
      if (id in launchTexts) label.string = launchText(id as keyof typeof launchTexts);
    }
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("AgeTipButton", "onAgeTip");
    this.tap("ClearCache", "onClearCache");
    this.hear(GameEvent.LoadingTextUpdate, this.onText);
    this.hear(GameEvent.LoadingPercUpdate, this.onPart);
    this.hear(GameEvent.LoadingShowAgeTips, this.onShowAgeTips);
    this.hear(GameEvent.LoadingCloseAgeTips, () => ProxyMainPacketAgeProtocol.Close());
  }

  onAgeTip(): void {
    if (!protocol()) return;
    if (this.ageText) {
      this.ageText.node.active = true;
      return;
    }
    // An impatient second tap brings no second one.
    this.DisposeCacheChildUIUnder(this.node);
    this.AddCacheChildUI(MainPacketAgeProtocolController, MainPacketAgeProtocolView.NAME, this.node, (text) => {
      this.ageText = text;
      text.onInitView(ProtocolType.AgeStatement);
    });
  }

  onClearCache(): void {
    if (clock.now() - this.openedAt < SECOND_TAP) return;
    const close = netSlots.openTips?.({
      titleText: launchText(900020025),
      contentText: launchText(900020041),
      sureBtnText: launchText(900020042),
      cancelBtnText: launchText(900020043),
      sureCallBack: () => SdkManager.instance.onWxRemoveAllSavedFile(() => SdkManager.instance.restartGame()),
      cancelCallBack: () => {},
      backgroundClose: true,
    });
    // It asks who waits in vain, and has no place over the fight.
    this.onDispose(() => ModelManager.instance.LoginModel.loadingFinish && close?.());
  }

  private onText(_event: string, text: string): void {
    this.view.LoadingPrecLabel.string = text;
  }

  private onPart(_event: string, part: number): void {
    this.targetPrec = part;
    this.view.LoadingProgress.progress = part;
  }

  private onShowAgeTips(): void {
    // By now the table has its say.
    this.checkLabels();
    const { AgeTipButton, ClearCache, VersionInfo } = this.view;
    AgeTipButton.node.active = ClearCache.node.active = !host.flags.native;
    const plate = protocol()?.plateNumber;
    if (plate === undefined) return;
    VersionInfo.string = withLineBreaks(plate);
    VersionInfo.node.active = true;
  }
}

const protocol = () => ModelManager.instance.MainPacketProtocolModel.protocol;

export class ProxyInitLoad extends proxyOf({
  view: InitLoadView,
  controller: InitLoadController,
  prefab: "initialize/uiprefab/InitLoadView",
  layer: LayerType.Guide,
  close: "release",
}) {}

/** Goes on when the window shows, and also when it can't be had: loading matters more than being seen. */
export async function openLoading(): Promise<void> {
  // It isn't what the player has tapped for: once that is told, it comes at once, and not behind a curtain.
  await Promise.resolve();
  return new Promise((resolve) => {
    if (ProxyInitLoad.IsOpened()) resolve();
    else
      ProxyInitLoad.Open(
        () => resolve(),
        () => resolve(),
      );
  });
}
