import "../../../battle/maps/HookModel.ts";
import { idleWindows } from "../../../battle/maps/idleWindows.ts";
import { MiddlewareKeyEnum, MiddlewareMgr } from "../../../battle/world/MiddlewareMgr.ts";
import { MapEvent } from "../../../battle/world/mapKinds.ts";
import { FunctionOpenEnum } from "../../../config/enums.ts";
import { ResHelper } from "../../../framework/assets/ResHelper.ts";
import { EventMessage, GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { say } from "../../../framework/text/say.ts";
import { DateHelper } from "../../../framework/time/DateHelper.ts";
import { FunctionManager } from "../../gate/FunctionManager.ts";
import { GuideManager } from "../../guide/GuideManager.ts";
import { openFromMain } from "../openFromMain.ts";
import { ScreenPart } from "./ScreenPart.ts";

const FULL = 900000810;
const { HOOK_REWARD } = FunctionOpenEnum;

/** The chest beside the skills, which fills while the hero fights. */
export class IdleRewardButton extends ScreenPart {
  setUp(): void {
    const gate = FunctionManager.instance;
    this.offerOffline();
    this.screen.hear(GameEvent.HookInfoUpdate, () => this.offerWhenIdle());
    this.screen.hear(MapEvent.OnLoaded, () => this.offerWhenIdle());
    models.HookModel.onOpenOnlineRewardReq();
    this.screen.setPicture("hookIcon", ResHelper.getHookIconPath());
    this.follow(this.restartMinute, GameEvent.HookInfoUpdate);
    // The model's count catches up a moment after the game is back on the screen.
    this.screen.hear(EventMessage.GAME_ENTER, () => this.screen.scheduleOnce(() => this.show(), 1));
    this.follow(() => {
      this.view.onlineRewardsBtn.node.active = gate.IsOpen(HOOK_REWARD);
    }, GameEvent.FunctionOpenChanged);
  }

  onTap(): void {
    if (FunctionManager.instance.checkFunctionOpen(HOOK_REWARD)) openFromMain(() => idleWindows.openOnline?.());
  }

  private offerOffline(): void {
    const idle = models.HookModel;
    if (idle.hasOffer && FunctionManager.instance.checkFunctionOpen(HOOK_REWARD)) idleWindows.openOffline?.();
    // While the function is closed the offer waits for the next login.
    idle.hasOffer = false;
  }

  /** After a break in the game. Neither a guide nor another fight than the idle one is covered: the offer waits for its end. */
  private offerWhenIdle(): void {
    if (!MiddlewareMgr.instance.ToTake(MiddlewareKeyEnum.IsHangUpMap)) return;
    if (!GuideManager.instance.checkGuideShow()) this.offerOffline();
  }

  private restartMinute(): void {
    this.every(60, "Hook.HookTime", () => {
      const idle = models.HookModel;
      if (!idle.hasRewards(idle.hookInfoResult?.onlineRewards)) idle.onOpenOnlineRewardReq();
      this.show();
    });
    this.show();
  }

  private show(): void {
    const idle = models.HookModel;
    const isFull = idle.onlineTime >= idle.maxHookTime;
    const { hook_redDot, hookTimeLabel, hookIcon } = this.view;
    hook_redDot.active = isFull;
    const [hours, minutes] = DateHelper.secondsFormatHours(idle.onlineTime).split(":");
    hookTimeLabel.string = isFull ? texts.get(FULL) : say("%s时%s分", hours, minutes);
    const clip = idle.getHookAnimName() || undefined;
    this.screen.putEffect(hookIcon.node, clip && "effect/ui_eff_onlinebox_04", { clip });
  }
}
