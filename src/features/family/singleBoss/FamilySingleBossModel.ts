import type { SingleBossBoxType } from "../../../config/openEnums.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import {
  BaseModel,
  DateHelper,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  models,
  registerModel,
  ServerService,
  vemo,
} from "../../../game/kit.ts";
import { familyCommands } from "../../../net/commands/family.ts";
import { RequestLine, type Send } from "../../../net/connection/RequestLine.ts";
import type { RequestRecord } from "../../../net/connection/ServerService.ts";
import type { BoolValue } from "../../../net/messages/envelope.ts";
import type {
  FamilySingleBossFinishParam,
  FamilySingleBossFinishResult,
  FamilySingleBossInfoResult,
} from "../../../net/messages/family.ts";
import { FamilySingleBossData } from "./FamilySingleBossData.ts";
import { FamilySingleBossService as service } from "./FamilySingleBossService.ts";
import { ProxyFamilySingleBoss } from "./FamilySingleBossWindow.ts";

const RECOVERY = "FamilySingleBossModel.Recover";

/** The boss that each member fights alone, or with one assistant. */
export class FamilySingleBossModel extends BaseModel {
  familyBossData = new FamilySingleBossData();
  private readonly starts = new RequestLine(familyCommands[32].id);
  private readonly reports = new RequestLine(familyCommands[33].id);
  /** The end of a fight asks for it, as do the window, a new day and a connection that is back. */
  private readonly infos = new RequestLine(familyCommands[29].id);
  private isRecovering = false;
  /** Who helps in the player's own fight. */
  private assistants: readonly bigint[] = [];

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FamilyPersonInfoUpdate, () => this.familyBossData.CheckRed());
  }

  override Dispose(): void {
    super.Dispose();
    VTimer.instance.CancelCd(RECOVERY);
  }

  /** The player has no family any more. The model goes on listening, for his next one. */
  forget(): void {
    VTimer.instance.CancelCd(RECOVERY);
    this.isRecovering = false;
    this.familyBossData = new FamilySingleBossData();
    this.familyBossData.CheckRed();
  }

  IsOpen(): boolean {
    const isMember = models.FamilyModel.familyData.myFamilyId > 0n;
    return isMember && FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.FAMILY_SINGLE_BOSS);
  }

  ToShowBossView(): void {
    this.C2SFamilyPersonInfo(() => this.C2SFamilySingleBossInfo(() => ProxyFamilySingleBoss.Open()));
  }

  /** Runs at every new status, and once a second while a challenge is on its way back. Its end asks the server once. */
  UpdateRecoverTime(): void {
    const wasRecovering = this.isRecovering;
    this.isRecovering = this.familyBossData.recoverEnd > DateHelper.getTime();
    if (this.isRecovering) VTimer.instance.SetCd(RECOVERY, 1, null, () => this.UpdateRecoverTime());
    // A second later it is back by the server's clock, too.
    else if (wasRecovering) this.askSoon("Recovered", () => this.C2SFamilyPersonInfo(), 1);
    this.familyBossData.CheckRed();
    vemo.message.dispatchEvent(GameEvent.FamilySingelBossRecoverUpdate);
  }

  C2SFamilyPersonInfo(onDone?: () => void): void {
    if (this.IsOpen()) models.FamilyModel.C2SFamilyPersonInfo(onDone);
  }

  C2SFamilySingleBossInfo(onDone?: () => void): void {
    if (!this.IsOpen()) return;
    this.infos.lookUp<FamilySingleBossInfoResult>(
      (...callbacks) => ServerService.reqUnique(service.FamilySingleBossInfo(), ...callbacks),
      (info) => {
        if (!this.IsOpen()) return;
        this.familyBossData.UpdateInfo(info);
        onDone?.();
      },
    );
  }

  C2SFamilySingleBossReceiveBox(kind: SingleBossBoxType, onDone?: () => void): void {
    this.ask(service.FamilySingleBossReceiveBox(kind), ({ boxRewardCount = new Map() }) => {
      const { own } = this.familyBossData;
      if (own) own.boxRewardCount = boxRewardCount;
      this.familyBossData.CheckRed();
      onDone?.();
    });
  }

  C2SFamilySingleBossRankList(onDone?: () => void): void {
    this.ask(service.FamilySingleBossRankList(), (board) => {
      this.familyBossData.UpdaterankResult(board);
      onDone?.();
    });
  }

  C2SFamilySingleBossChallenge(assistants: bigint[], onGranted: () => void): void {
    if (!this.IsOpen()) return;
    const tries = (): number => this.familyBossData.own?.singleBossCount ?? 0;
    const before = tries();
    this.starts.start<BoolValue>(
      (...callbacks) => ServerService.reqUnique(service.FamilySingleBossChallenge(assistants), ...callbacks),
      (tell) => this.C2SFamilyPersonInfo(() => tell(tries() < before)),
      ({ value } = { value: true }) => {
        if (!value || !this.IsOpen()) return;
        this.assistants = assistants;
        onGranted();
      },
    );
  }

  C2SFamilySingleBossChallengeFinish(
    report: FamilySingleBossFinishParam,
    onDone?: (result: FamilySingleBossFinishResult) => void,
  ): void {
    if (!this.IsOpen()) return;
    const request = service.FamilySingleBossChallengeFinish(report);
    const send: Send<FamilySingleBossFinishResult> = (...callbacks) => ServerService.reqUnique(request, ...callbacks);
    const onReported = (result: FamilySingleBossFinishResult = {}): void => {
      if (!this.IsOpen()) return;
      const { own } = this.familyBossData;
      if (own?.singleBossCount) own.singleBossCount--;
      this.familyBossData.CheckRed();
      // What he has won doesn't wait for the list behind it.
      onDone?.(result);
      const tell = (): void => vemo.message.dispatchEvent(GameEvent.FamilySingelBossChallengeFinish);
      this.C2SFamilySingleBossInfo(() => this.C2SFamilyPersonInfo(tell));
    };
    // The fight is over all the same, and the server lets the same member help in the next.
    const onRefused = (): void => this.familyBossData.UpdateAssistingList(this.assistants, false);
    this.reports.order(send, onReported, onRefused);
  }

  S2CFamilySingleBossStartAssistPushHandler(ids: readonly bigint[]): void {
    this.familyBossData.UpdateAssistingList(ids, true);
    vemo.message.dispatchEvent(GameEvent.FamilySingelBossAssistUpdate);
  }

  S2CFamilySingleBossEndAssistPushHandler(ids: readonly bigint[]): void {
    this.familyBossData.UpdateAssistingList(ids, false);
    vemo.message.dispatchEvent(GameEvent.FamilySingelBossAssistUpdate);
  }

  /** An answer that finds the player without a family is dropped. */
  private ask<Answer>(request: RequestRecord<Answer>, onOk: (answer: Answer) => void): void {
    if (this.IsOpen()) ServerService.reqUnique(request, (answer) => this.IsOpen() && onOk(answer));
  }
}

registerModel(FamilySingleBossModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    FamilySingleBossModel: FamilySingleBossModel;
  }
}
