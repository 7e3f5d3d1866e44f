import { ProxyBattleVs } from "../../../battle/view/panels/BattleVsWindow.ts";
import { gameParts } from "../../../boot/gameParts.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { ResHelper } from "../../../framework/assets/ResHelper.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { tappedFor } from "../../../framework/window/tappedFor.ts";
import { UIModuleManager } from "../../../framework/window/UIModuleManager.ts";
import { GuideDialogue } from "../../guide/GuideDialogue.ts";
import { FUNCTIONPREVIEW_REWARD_STATE } from "../../previews/FunctionPreviewModel.ts";
import { mainModels } from "../mainModels.ts";
import { mainOpeners } from "../mainSlots.ts";
import { flyPicture } from "../screen/flyPicture.ts";
import { type Screen, ScreenPart } from "../screen/ScreenPart.ts";

const FLIGHT_SPEED = 600;
const SHORTEST_FLIGHT = 0.5;
/** Seconds. */
const LOOK_AGAIN = 0.5;

const somebodyTalks = (): boolean => UIModuleManager.isOpen(GuideDialogue.NAME);

/**
 * The icon that tells what opens next, and the announcement of what has opened. Those come one at a time: a pop-up, then
 * its icon's flight to the new function's place, and only then the search for the next one.
 */
export class PreviewIcon extends ScreenPart {
  private isAnnouncing = false;
  private isFlying = false;
  /** Something may have been reached during an announcement, or while somebody talks. */
  private searchWaits = false;

  constructor(
    screen: Screen,
    private readonly refreshEntry: () => void,
  ) {
    super(screen);
  }

  setUp(): void {
    const { screen } = this;
    screen.hear(GameEvent.FunctionOpenConditionChanged, () => this.search());
    screen.hear(GameEvent.CopyWin, () => this.search());
    screen.hear(GameEvent.DialogueFinish, () => this.searchWaits && this.search());
    screen.hear(GameEvent.FunctionPreviewFly, (_event, [id, x, y]: readonly [number, number, number]) =>
      this.fly(id, x, y),
    );
    screen.hear(GameEvent.FunctionPreviewUpdate, (_event, allClaimed: boolean | null | undefined) => {
      if (allClaimed) this.askAndShow();
      else this.show();
    });
    screen.hear(GameEvent.LanguageChanged, () => this.show());
    this.askAndShow();
  }

  private askAndShow(): void {
    const show = this.screen.ifOpen(() => this.show());
    this.screen.askUntilAnswered(() => mainModels.FunctionPreviewModel.onInfoReq(show));
  }

  private show(): void {
    const preview = mainModels.FunctionPreviewModel.getFirstFunctionInfo();
    const { BtnFunctionPreview, FuncPreviewDes, BtnFunctionPreviewTipBg } = this.view;
    this.refreshEntry();
    if (!preview) return;
    const icon = ResHelper.getFunctionPreviewIconPath(preview.icon);
    // Also behind a hidden button: the window that announces the function opens by itself, and won't wait for it.
    vemo.res.preload(icon);
    if (!BtnFunctionPreview.node.active) return;
    this.screen.setPicture("FuncPreviewIcon", icon);
    FuncPreviewDes.string = texts.get(preview.name);
    BtnFunctionPreviewTipBg.node.active = preview.state === FUNCTIONPREVIEW_REWARD_STATE.CANTRECEIVE;
  }

  private search(): void {
    this.searchWaits = this.isAnnouncing || this.isFlying || somebodyTalks();
    if (this.searchWaits) return;
    const previews = mainModels.FunctionPreviewModel;
    previews.hasNewOpen((show, preview) => {
      if (!show || !preview) return;
      this.isAnnouncing = true;
      previews.checkRed();
      mainOpeners.functionUnlock?.(
        preview,
        this.screen.ifOpen(() => this.onAnnounced()),
      );
    });
  }

  private onAnnounced(): void {
    this.isAnnouncing = false;
    // A frame later the flight has begun, if there is one.
    this.screen.scheduleOnce(this.screen.ifOpen(() => this.searchWaits && this.search()));
  }

  private fly(previewId: number, x: number, y: number): void {
    const { TbPrediction, TbViewConfig } = DataCache.tables;
    const preview = TbPrediction.get(previewId);
    const path = preview && TbViewConfig.get(preview.fly)?.widgetName;
    const to = path && vemo.gui.root.getChildByPath(path)?.worldPosition;
    if (!to) return;
    this.isFlying = true;
    flyPicture(this.screen, {
      name: "FlyNode",
      picture: ResHelper.getFunctionPreviewIconPath(preview.icon),
      size: 80,
      parent: vemo.gui.popup,
      from: { x, y },
      to,
      seconds: Math.max(SHORTEST_FLIGHT, Math.hypot(to.x - x, to.y - y) / FLIGHT_SPEED),
      onLanded: () => {
        this.isFlying = false;
        this.search();
        if (preview.guideId > 0) this.lead(preview.guideId);
      },
    });
  }

  /**
   * A guide would close what the player has opened meanwhile, or take the place of the hand that he follows. So it comes once
   * he is back on the main screen, with no window on its way, and after the banner before a boss.
   */
  private lead(guideId: number): void {
    const guides = gameParts.GuideManager?.instance;
    const isBusy =
      vemo.gui.coversMainScreen || tappedFor.count > 0 || ProxyBattleVs.IsOpened() || guides?.checkGuideShow(false);
    if (isBusy) this.screen.scheduleOnce(() => this.lead(guideId), LOOK_AGAIN);
    else guides?.onShowGuide(guideId);
  }
}
