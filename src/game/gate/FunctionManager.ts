import { DataCache } from "../../config/DataCache.ts";
import type { FunctionOpenEnum } from "../../config/enums.ts";
import type { FunctionOpen } from "../../config/records/system.ts";
import { Dictionary } from "../../framework/collections/Dictionary.ts";
import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { BaseModel } from "../../framework/models/BaseModel.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { say } from "../../framework/text/say.ts";
import { FrameExecute } from "../../framework/timers/FrameExecute.ts";
import { vemo } from "../../framework/vemo.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";
import { areMet, describe, explainedConditions } from "./openConditions.ts";

declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.FunctionOpenChanged]: FunctionOpening;
  }
}

export interface FunctionOpening {
  readonly id: FunctionOpenEnum;
  readonly isOpen: boolean;
  /** False for what is open from the login on: `FunctionOpenInit` follows for all of that together. */
  readonly isInit?: boolean;
}

const UNKNOWN = "功能开发表不存在功能id:";

/** After these more functions may be open than before. */
const PROGRESS_EVENTS = [
  GameEvent.PlayerLvUpdate,
  GameEvent.HookTollgateRewardSuccess,
  GameEvent.MainMissionUpdate,
  GameEvent.ClientDateUpdate,
  GameEvent.HookInfoUpdate,
] as const;

/**
 * Says which functions of the game are open to the player. `IsOpen` remembers its answers until the player's progress
 * changes: it is for all that asks often, such as icons, badges and requests. `checkFunctionOpen` looks anew: it is for taps.
 */
export class FunctionManager extends BaseModel {
  private static singleton: FunctionManager | undefined;
  static get instance(): FunctionManager {
    FunctionManager.singleton ??= new FunctionManager(ModelManager.instance);
    return FunctionManager.singleton;
  }

  /** The last answer for each function. */
  readonly FunctionOpenDic = new Dictionary<FunctionOpenEnum, boolean>();
  /** The openings that everybody was told of. Whoever asks first makes an answer known, but not its opening. */
  private readonly reported = new Set<FunctionOpenEnum>();
  /** The first pass of this login has run. */
  private _functionFirstInit = false;
  /** `FunctionOpenInit` has been raised for this login. */
  private _functionInit = false;

  override Setup(): void {
    this.Dispose();
    this.InitModel();
  }

  override Dispose(): void {
    super.Dispose();
    this.FunctionOpenDic.Clear();
    this.reported.clear();
    this._functionFirstInit = false;
    this._functionInit = false;
  }

  override AddMessageListener(): void {
    for (const event of PROGRESS_EVENTS) this.RegisterMessageListener(event, this.onEventMessage);
  }

  IsOpen(id: FunctionOpenEnum, toast = false): boolean {
    const known = this.FunctionOpenDic.Get(id);
    if (known === undefined) return this.look(id, toast);
    if (!known && toast) this.checkFunctionOpen(id, true);
    return known;
  }

  /** With `toast`, a closed function tells the player when it opens. */
  checkFunctionOpen(id: FunctionOpenEnum, toast = false): boolean {
    const row = rowOf(id);
    if (!row) return false;
    if (isBanned(row)) {
      vemo.log.logConfig2(id, "已强制禁用:");
      if (toast) TipsManager.toast(say("功能未开放"));
      return false;
    }
    const open = areMet(row.openConditions);
    if (!open && toast) TipsManager.toast(describe(row.openConditions));
    return open;
  }

  /** The answer with its reasons, for callers with a toast of their own. */
  checkFunctionOpen_Condition(id: FunctionOpenEnum): [open: boolean, text: string] {
    const row = rowOf(id);
    if (!row) return [false, UNKNOWN + id];
    if (isBanned(row)) return [false, say("功能已禁止")];
    const { openConditions } = row;
    return [areMet(openConditions, explainedConditions), describe(openConditions, explainedConditions)];
  }

  /** Whether this server doesn't offer the function at all. */
  checkFunctionForceBan(id: FunctionOpenEnum): boolean {
    const row = DataCache.tables.TbFunctionOpen.get(id);
    return row !== undefined && isBanned(row);
  }

  getFunctionOpenConditionDesc(id: FunctionOpenEnum): string {
    return describe(rowOf(id)?.openConditions ?? []);
  }

  /** Tells of every function that has opened since the last pass. A listener may ask for others, or cause another pass. */
  CheckChange(): void {
    for (const { id } of DataCache.tables.TbFunctionOpen.getDataList()) {
      if (this.reported.has(id) || !(this.FunctionOpenDic.Get(id) || this.look(id))) continue;
      this.reported.add(id);
      vemo.message.dispatchEvent(GameEvent.FunctionOpenChanged, { id, isOpen: true, isInit: this._functionInit });
    }
  }

  /** Closes the function until the next pass finds it open again. */
  SetForBid(id: FunctionOpenEnum): void {
    const wasOpen = this.FunctionOpenDic.Get(id);
    this.FunctionOpenDic.Set(id, false);
    this.reported.delete(id);
    if (wasOpen) vemo.message.dispatchEvent(GameEvent.FunctionOpenChanged, { id, isOpen: false });
  }

  private look(id: FunctionOpenEnum, toast = false): boolean {
    const open = this.checkFunctionOpen(id, toast);
    this.FunctionOpenDic.Set(id, open);
    return open;
  }

  private onEventMessage(): void {
    this.CheckChange();
    vemo.message.dispatchEvent(GameEvent.FunctionOpenConditionChanged);
    if (this._functionFirstInit) return;
    this._functionFirstInit = true;
    // By the next frame all models have their part of the player's state, and each has caused a pass.
    FrameExecute.instance.delayExecute(() => {
      // A logout may have come first.
      if (!this._functionFirstInit) return;
      this._functionInit = true;
      vemo.message.dispatchEvent(GameEvent.FunctionOpenInit);
    });
  }
}

function rowOf(id: FunctionOpenEnum): FunctionOpen | undefined {
  const row = DataCache.tables.TbFunctionOpen.get(id);
  if (!row) vemo.log.logConfig2(id, UNKNOWN);
  return row;
}

function isBanned({ forceBan, arraignedBan }: FunctionOpen): boolean {
  return (
    forceBan || (arraignedBan && NetConfig.instance.IsArraignedServer(ModelManager.instance.LoginModel.serverId ?? 0))
  );
}
