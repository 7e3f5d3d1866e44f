/*
 * Tells the player that the server is unavailable, with the text that NoticeUnavailModel holds or
 * a standard one. The text is read once, while the window sets itself up, so the notice has to be
 * in the model before the window opens. The sure button leaves the game through SdkManager.
 */
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { say } from "../../framework/text/say.ts";
import { vemo } from "../../framework/vemo.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { withLineBreaks } from "../login/noticeModels.ts";
import { SdkManager } from "../sdk/SdkManager.ts";

export class NoticeUnavailView extends viewOf("NoticeUnavailView", {
  Title: Label,
  Content: Label,
  BtnSure: Button,
  BtnRefresh: Button,
}) {}

/** The chosen server is under maintenance: the game can only be left. */
export class NoticeUnavailController extends UIController<NoticeUnavailView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnSure", "onSure");
    this.tap("BtnRefresh", "onRefresh");
    const { notice } = ModelManager.instance.NoticeUnavailModel;
    // The || also catches an empty prompt, not just a missing notice, so the window never shows a
    // blank text for either.
    this.view.Content.string = withLineBreaks(notice?.loginPrompt || say("服务器维护中，请稍后"));
  }

  onSure(): void {
    SdkManager.instance.exitGame();
  }

  onRefresh(): void {
    vemo.gui.toast(say("暂时无法刷新"));
  }
}

export class ProxyNoticeUnavail extends proxyOf({
  view: NoticeUnavailView,
  controller: NoticeUnavailController,
  prefab: "uiprefab/NoticeUnavailView",
}) {}
