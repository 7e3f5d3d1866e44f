/*
 * Holds the player's settings, the counts of paid changes and the last gifts, and sends the
 * requests that alter them. The `Ret` methods store what the server answers, the `Req` methods
 * return whether the request was let out. A setting takes effect locally first and is then sent
 * until it is accepted, while name and gender change only after the server has agreed. Views learn
 * of changes through events.
 */
import type { GenderType } from "../../../config/openEnums.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { BaseModel } from "../../../framework/models/BaseModel.ts";
import { models, registerModel } from "../../../framework/models/ModelManager.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { vemo } from "../../../framework/vemo.ts";
import type { OnError } from "../../../net/connection/RequestCallbacks.ts";
import { ServerService } from "../../../net/connection/ServerService.ts";
import type { PropListResult } from "../../../net/messages/common.ts";
import type { PlayerInfoResult } from "../../../net/messages/login.ts";
import type { PlayerSettingsInfo } from "../../../net/messages/players.ts";
import { BaseInfoPanelService as service } from "./BaseInfoPanelService.ts";

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    BaseInfoPanelModel: BaseInfoPanelModel;
  }
}

/** The fields of the settings record. */
export enum BASEINFOSETTINGTYPE {
  /**
   * The values are the keys under which `changeSetting` writes into the record, and they differ
   * from the member names, so they can't be renamed freely.
   */
  MUSIC = "music",
  MUSICEFFECT = "soundEffects",
  POWERSAVING = "savingEnergy",
  HIGHFRAMEMODEL = "highFrameModel",
  CHAT = "blockTalk",
  SHAKE = "shockScreen",
  SHIELD = "blockInvite",
}

/**
 * Keeps a count that hasn't arrived apart from a real 0. After a first change `oneMore` turns -1
 * into 1, not 0, and 2 into 3.
 */
const UNKNOWN = -1;
const RESEND_TIMER = "BaseInfoPanel.ResendSettings";
const RESEND_SECONDS = 0.1;

/** An unknown count stands for none. */
const oneMore = (count: number): number => Math.max(count, 0) + 1;

/** The player's settings as the server keeps them, and the changes of name and gender, of which the first is free. */
export class BaseInfoPanelModel extends BaseModel {
  /** What the server leaves out is off: the client has no defaults. */
  settingsMap: PlayerSettingsInfo | undefined;
  changeNameCount = UNKNOWN;
  changeGenderCount = UNKNOWN;
  /** What the last gift code brought. */
  gifts: PropListResult["list"];
  /**
   * True from the first attempt to save until the server's answer. If the connection breaks in
   * between, the settings are sent again when the model catches up.
   */
  private hasUnsaved = false;

  override AddMessageListener(): void {
    this.catchUpBy(() => {
      if (this.hasUnsaved) this.saveSettings();
      this.askForCounts();
    });
  }

  override Dispose(): void {
    super.Dispose();
    // A waiting retry would otherwise still fire and send settings from a model that has been
    // disposed of.
    VTimer.instance.CancelCd(RESEND_TIMER);
  }

  hasSettingsInfo(): boolean {
    // An empty record, or one with nothing but undefined fields, counts as no information. A
    // single false is enough to count as some.
    return Object.values(this.settingsMap ?? {}).some((value) => value !== undefined);
  }

  /** Stores and announces a setting; whoever it concerns applies it. */
  changeSetting(key: BASEINFOSETTINGTYPE, isOn: boolean): void {
    // A switch may be flipped before the server's record has arrived, so the record is created on
    // demand.
    this.settingsMap ??= {};
    this.settingsMap[key] = isOn;
    this.saveSettings();
    // Dispatched whether or not the request went out: the player sees the effect at once, and the
    // saving goes on in the background.
    vemo.message.dispatchEvent(GameEvent.BaseInfoPanelUpdateSettings, key);
  }

  /** Switches are flipped faster than the gate lets requests out, so it is tried until the gate takes them. */
  private saveSettings(): void {
    // A newer change replaces the waiting retry, so at most one is pending.
    VTimer.instance.CancelCd(RESEND_TIMER);
    this.hasUnsaved = true;
    const onSaved = (): void => {
      this.hasUnsaved = false;
    };
    // The whole record is sent, not just the changed field, so a late retry carries all flips made
    // meanwhile. Once the request is let out no timer is set, but `hasUnsaved` stays true until
    // `onSaved`.
    if (!this.settingsMap || this.onSettingsInfoReq(this.settingsMap, onSaved)) return;
    VTimer.instance.SetCd(RESEND_TIMER, RESEND_SECONDS, null, () => this.saveSettings());
  }

  // Requests

  /** At each login. */
  askForCounts(): void {
    this.onChangeNameCountReq();
    this.onChangeGenderCountReq();
  }

  onChangeNameCountReq(onOk?: () => void, onErr?: OnError): boolean {
    return ServerService.reqUnique(service.changeNameCount(), onOk, onErr);
  }

  onChangeGenderCountReq(onOk?: () => void, onErr?: OnError): boolean {
    return ServerService.reqUnique(service.changeGenderCount(), onOk, onErr);
  }

  onPlayerInfoReq(onOk?: (info: PlayerInfoResult) => void, onErr?: (status: number) => void): boolean {
    return models.LoginModel.onPlayerInfoReq(onOk, onErr);
  }

  onSettingsInfoReq(settings: PlayerSettingsInfo, onOk?: () => void, onErr?: OnError): boolean {
    return ServerService.reqUnique(service.settingsInfo(settings), onOk, onErr);
  }

  onApplyGiftCodeReq(code: string, onOk?: () => void, onErr?: OnError): boolean {
    return ServerService.reqUnique(service.applyGiftCode(code), onOk, onErr);
  }

  onChangeNameReq(name: string, onOk?: () => void, onErr?: OnError): boolean {
    const changed = (): void => {
      // Name and count are set before the events go out, so that listeners who read the models
      // find the new values. `onOk` comes last, when everything has been updated.
      models.LoginModel.userName = name;
      this.changeNameCount = oneMore(this.changeNameCount);
      vemo.message.dispatchEvent(GameEvent.BackpackDataUpdate, null);
      vemo.message.dispatchEvent(GameEvent.BaseInfoPanelUpdateUserName, name);
      onOk?.();
    };
    return ServerService.reqUnique(service.changeName(name), changed, onErr);
  }

  onChangeGenderReq(gender: GenderType, onOk?: () => void, onErr?: OnError): boolean {
    const changed = (): void => {
      // The same order as for the name: first the models, then the events. `updateGender` of the
      // card reads the gender from `LoginModel`, not from the event.
      models.LoginModel.gender = gender;
      this.changeGenderCount = oneMore(this.changeGenderCount);
      vemo.message.dispatchEvent(GameEvent.BackpackDataUpdate, null);
      vemo.message.dispatchEvent(GameEvent.BaseInfoPanelUpdateGender, String(gender));
      onOk?.();
    };
    return ServerService.reqUnique(service.changeGender(gender), changed, onErr);
  }

  // Answers

  onPlayerInfoRet(settings: PlayerSettingsInfo | undefined): void {
    // Replaces the record as a whole. Missing settings become an empty record, for which
    // `hasSettingsInfo` is false.
    this.settingsMap = settings ?? {};
  }

  onApplyGiftCodeRet({ list }: PropListResult): void {
    // The gift code panel reads this field in its success callback, so the list has to be stored
    // before that callback runs.
    this.gifts = list;
  }

  onChangeNameCountRet(count: number): void {
    this.changeNameCount = count;
  }

  onChangeGenderCountRet(count: number): void {
    this.changeGenderCount = count;
  }
}

registerModel(BaseInfoPanelModel);
