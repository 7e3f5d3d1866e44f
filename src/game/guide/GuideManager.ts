import { DataCache } from "../../config/DataCache.ts";
import { FunctionOpenEnum as Feature } from "../../config/enums.ts";
import type { ViewConfig } from "../../config/records/system.ts";
import { output } from "../../engine/base/console.ts";
import type { Node } from "../../engine/core/Node.ts";
import { capture } from "../../engine/core/route.ts";
import { TouchType } from "../../engine/input/TouchEvent.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { atLogout } from "../../framework/models/atLogout.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { vemo } from "../../framework/vemo.ts";
import { UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import { ProxyMaterialObtain } from "../common/sources/MaterialObtainWindow.ts";
import { FunctionManager } from "../gate/FunctionManager.ts";
import { mainModels } from "../main/mainModels.ts";
import { GuideDialogue } from "./GuideDialogue.ts";
import "./GuideModel.ts";
import { type GuideController, GuideView, ProxyGuide } from "./GuideWindow.ts";
import { findHint } from "./idleHints.ts";
import { jumpOpeners } from "./jumpOpeners.ts";

declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    /** The button of a skill that is ready; none when a skill was used. */
    [GameEvent.PlotBattleSkillGuide]: Node | null | undefined;
  }
}

type Callback = (() => void) | null;

const HINT_COUNTDOWN = "Guide.GuideAdditional";
const SKILL_TIMER = "Guide.PlotBattleSkillGuide";
const SKILL_SECONDS = 5;
const BOX_PAGE = "MainView/bottomNode";
const ANY_TOUCH_END = capture(TouchType.end);

const isOpen = (id: Feature, toast = false): boolean => FunctionManager.instance.IsOpen(id, toast);
const isShown = (windowId: string): boolean => UIModuleManager.GetCtrl(windowId)?.node.active === true;

/**
 * Leads the player: through the steps of a guide, by a hint when he is new and idle, and from a need to the window that serves
 * it. A step is a dialogue, or the overlay pointing at one widget.
 */
export class GuideManager {
  static readonly instance = new GuideManager();

  /** The node on which it hears touches. */
  private heardRoot: Node | undefined;

  Setup(): void {
    this.Dispose();
    this.heardRoot = vemo.gui.root;
    this.heardRoot.on(ANY_TOUCH_END, this.restartHintCountdown, this);
    vemo.message.on(GameEvent.PlotBattleSkillGuide, this.onSkillReady, this);
    this.restartHintCountdown();
  }

  Dispose(): void {
    if (!this.heardRoot) return;
    this.heardRoot.off(ANY_TOUCH_END, this.restartHintCountdown, this);
    this.heardRoot = undefined;
    vemo.message.off(GameEvent.PlotBattleSkillGuide, this.onSkillReady, this);
  }

  // Guides

  /**
   * `onShown` runs whenever the window of a step is open, `onDone` once. Both travel along dialogues, and end with the first
   * step of the overlay. While guides are switched off neither runs.
   */
  onShowGuide(guideId: number, onShown?: Callback, onDone?: Callback, keepOtherUi = false): void {
    if (!isOpen(Feature.NEW_GUIDE)) return;
    if (!keepOtherUi) closeOtherWindows();
    const step = DataCache.tables.TbGuide.get(guideId);
    if (!step) return;
    if (step.dialogId > 0) {
      UIModuleManager.GetCtrl<GuideController>(GuideView.NAME)?.onClose();
      const goOn = (): void => (step.nextId > 0 ? this.onShowGuide(step.nextId, onShown, onDone, true) : onDone?.());
      this.onShowDialogue(step.dialogId, onShown, goOn, step.delayShow);
      return;
    }
    output.log("guide - 开始引导");
    const inBoxPanel = DataCache.tables.TbViewConfig.get(step.viewConfigId)?.jumpToName === BOX_PAGE;
    if (inBoxPanel && !mainModels.EquipmentModel.getMainBoxIsShow()) vemo.message.dispatchEvent(GameEvent.JumpToBox);
    withOverlay(onShown, (overlay) => overlay.onInitView(guideId, onDone));
  }

  /** Never takes the place of a step that is on the screen. */
  onShowGuideByNode(node: Node, onShown?: Callback, onDone?: Callback, descId?: number): void {
    if (!isOpen(Feature.NEW_GUIDE) || isShown(GuideView.NAME)) return;
    withOverlay(onShown, (overlay) => overlay.onGuideNode(node, onDone, descId));
  }

  /** `onDone` gets the `guideId` of the line that has ended the dialogue. */
  onShowDialogue(
    dialogueId: number,
    onOpened?: Callback,
    onDone?: ((guideId: number) => void) | null,
    delay = 0,
  ): void {
    ProxyGuide.OpenDialogue((dialogue) => {
      onOpened?.();
      dialogue.onInitView(dialogueId, onDone, delay);
    });
  }

  onCloseDialogue(): void {
    VTimer.instance.CancelTimer(SKILL_TIMER);
    ProxyGuide.CloseDialogue();
  }

  onCloseGuide(): void {
    ProxyGuide.Close();
  }

  /** A hint makes way for whatever else there is to point at. */
  checkGuideShow(countsHints = true): boolean {
    if (isShown(GuideDialogue.NAME)) return true;
    return (
      isShown(GuideView.NAME) && (countsHints || !UIModuleManager.GetCtrl<GuideController>(GuideView.NAME)?.isHint)
    );
  }

  // Jumps

  /** Closes all windows, opens the one of that place, and points at its widget. */
  onJumpTo(viewConfigId: number, onOpened?: Callback): void {
    const place = DataCache.tables.TbViewConfig.get(viewConfigId);
    if (!place || (place.functionOpenId > 0 && !isOpen(place.functionOpenId, true))) return;
    output.log("guide - 跳转");
    closeOtherWindows();
    this.openWindowOf(place);
    withOverlay(onOpened, (overlay) => overlay.onViewCfg(viewConfigId));
  }

  onGoto(obtainSourceId: number): void {
    const source = DataCache.tables.TbObtainSource.get(obtainSourceId);
    if (source) this.onJumpTo(source.viewConfigId);
  }

  /** Opens the list of where the item is to be had. */
  onMaterialJump(itemId: number): void {
    const hasSources = Boolean(DataCache.tables.TbGeneralItem.get(itemId)?.obtainSourceIds.length);
    if (hasSources) ProxyMaterialObtain.Open((sources) => sources.onInitView(itemId));
    else vemo.log.logView(`材料获取跳转，配置错误或未配置跳转id${itemId}`);
  }

  onJumpToShop(functionId?: Feature): void {
    const page = functionId || Feature.STAR_DIAMOND_SHOP;
    if (isOpen(page, true)) jumpOpeners.ShopView?.(page);
  }

  /** Either summon is enough, and the player is only told while both are closed. */
  onOpenSummon(): void {
    const { SUMMON_PARTNER, SUMMON_SKILL } = Feature;
    if (isOpen(SUMMON_SKILL) || isOpen(SUMMON_PARTNER, true) || isOpen(SUMMON_SKILL, true)) jumpOpeners.SummonView?.();
  }

  /** Other places lie on the main screen, or on a page that the player is led to by the pointer. */
  private openWindowOf({ jumpToName, functionOpenId }: ViewConfig): void {
    const passes = (gate: Feature): boolean => FunctionManager.instance.checkFunctionOpen(gate, true);
    if (jumpToName === BOX_PAGE) vemo.message.dispatchEvent(GameEvent.JumpToBox);
    else if (jumpToName === "SummonView") jumpOpeners.SummonView?.();
    else if (jumpToName === "ShopView") this.onJumpToShop(functionOpenId);
    else if (jumpToName === "ArenaView" && passes(Feature.ARENA)) jumpOpeners.ArenaView?.();
    else if (jumpToName === "InviteFriendView" && passes(Feature.INVITE_FRIEND)) jumpOpeners.InviteFriendView?.();
    else if (jumpToName === "HomeFarmShopView" && passes(Feature.HOME_FARM)) jumpOpeners.HomeFarmShopView?.();
  }

  // Help for new players

  /** Above the limit it stops listening. Right at the limit there are no hints either, but the plot's skills are shown. */
  private checkLevel(): boolean {
    const limit = models.GuideModel.getGuideLimitLv();
    const level = models.LoginModel.playerLevel;
    if (limit < level) this.Dispose();
    return limit > level;
  }

  private restartHintCountdown(): void {
    if (!this.checkLevel()) return;
    VTimer.instance.SetCd(HINT_COUNTDOWN, models.GuideModel.getGuideTimeLimit(), null, () => this.showHint());
  }

  private showHint(): void {
    if (!this.checkLevel() || this.checkGuideShow()) return;
    const hint = findHint();
    if (hint) this.onShowGuide(hint, null, null, true);
  }

  private onSkillReady(_event: string, button?: Node | null): void {
    if (button) VTimer.instance.SetTimer(SKILL_TIMER, () => this.onShowGuideByNode(button), SKILL_SECONDS);
    else VTimer.instance.CancelTimer(SKILL_TIMER);
  }
}

atLogout(() => GuideManager.instance.Dispose());

function closeOtherWindows(): void {
  vemo.gui.clearUi(true);
  vemo.message.dispatchEvent(GameEvent.NavigationCloseAll);
}

function withOverlay(onShown: Callback | undefined, use: (overlay: GuideController) => void): void {
  ProxyGuide.Open((overlay) => {
    onShown?.();
    use(overlay);
  });
}
