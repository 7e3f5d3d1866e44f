import { SdkManager } from "../../../boot/sdk/SdkManager.ts";
import { DataCache } from "../../../config/DataCache.ts";
import type { Tollgate } from "../../../config/records/stages.ts";
import { ProxyTips } from "../../../framework/dialogs/Tips.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { LayerType } from "../../../framework/layers/ViewParams.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { say } from "../../../framework/text/say.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { vemo } from "../../../framework/vemo.ts";
import { UNREADABLE } from "../../../net/commands/readAnswer.ts";
import { ServerService } from "../../../net/connection/ServerService.ts";
import { HookService } from "../HookService.ts";

const RETRY_TIMER = "HU_CLAIM_RETRY";
const RETRY_SECONDS = 0.5;

/** What follows a refused claim. */
interface Refusal {
  /** Of the dialog that tells why. */
  readonly title: string;
  /** Not for a battle whose defeat asks the server for that anyway. */
  readonly asksForLoop: boolean;
}

/**
 * The claim of a tollgate whose boss has fallen. The battle waits for its verdict, so it is sent until the server has given
 * one: again when the gate held it back, and when its answer was lost, can't be read or doesn't come. The server pays it
 * once, and its first answer counts.
 */
export class TollgateClaim {
  private isDecided = false;

  constructor(
    private readonly tollgate: Tollgate,
    private onVerdict: ((granted: boolean) => void) | undefined,
    private readonly refusal: Refusal = { title: say("通关异常"), asksForLoop: true },
  ) {}

  start(): void {
    vemo.log.logBattle(`尝试领取通关奖励[${this.tollgate.id}]`);
    this.send();
  }

  /** The fight is gone. An answer that still comes updates the idle progress, and nothing else. */
  abandon(): void {
    if (this.onVerdict) VTimer.instance.CancelCd(RETRY_TIMER);
    this.onVerdict = undefined;
  }

  private send(): void {
    const request = HookService.tollgateReward(this.tollgate.id);
    const onOk = (): void => {
      if (!this.isDecided) this.onGranted();
    };
    const onErr = (status: number): void => {
      if (status === UNREADABLE) this.retry();
      else if (!this.isDecided) this.onRefused(status);
    };
    ServerService.watch(
      () => ServerService.reqUnique(request, onOk, onErr, false),
      (loss) => loss === "error" || this.retry(),
    );
  }

  private retry(): void {
    if (this.onVerdict) VTimer.instance.SetCd(RETRY_TIMER, RETRY_SECONDS, null, () => this.send());
  }

  private onGranted(): void {
    const { next, rankCount } = this.tollgate;
    const info = models.HookModel.hookInfoResult;
    if (!next) vemo.log.logBattleError("关卡没有下一关数据,将重复当前关卡");
    else if (info) {
      info.tollgateId = next;
      SdkManager.instance.setUserCloudStorage(rankCount);
      // The service has raised it before the tollgate moved on; the gates need this one.
      vemo.message.dispatchEvent(GameEvent.HookTollgateRewardSuccess);
      vemo.log.logModel("更新 hookInfoResult 关卡数据为下一关");
    }
    this.decide(true);
  }

  private onRefused(status: number): void {
    this.decide(false);
    const loop = HookService.tollgateRepeatIt(this.tollgate.id, true);
    if (this.refusal.asksForLoop) ServerService.reqQuietly(loop);
    const dialog = {
      titleText: this.refusal.title,
      contentText: DataCache.tables.TbErrorCode.get(status) ? texts.getError(status) : say("错误码:%s", status),
      sureBtnText: say("确定"),
      sureCallBack: () => ProxyTips.Close(),
      backgroundClose: false,
    };
    ProxyTips.Open((tips) => tips.onSetData(dialog), null, LayerType.System);
  }

  private decide(granted: boolean): void {
    const { onVerdict } = this;
    this.isDecided = true;
    this.abandon();
    onVerdict?.(granted);
  }
}
