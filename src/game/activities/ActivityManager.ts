import { DataCache } from "../../config/DataCache.ts";
import { FunctionOpenEnum } from "../../config/enums.ts";
import { Dictionary } from "../../framework/collections/Dictionary.ts";
import { EventMessage, GameEvent } from "../../framework/events/GameEvent.ts";
import { BaseModel } from "../../framework/models/BaseModel.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { vemo } from "../../framework/vemo.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import type { ActivityStatusPush } from "../../net/messages/activities.ts";
import type { ActivityStatus, ActivityType } from "../../net/messages/enums.ts";
import { FunctionManager } from "../gate/FunctionManager.ts";
import { activityOwners } from "./activityOwners.ts";

declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.ActivityOpenChanged]: FunctionOpenEnum;
  }
}

/** In its time window, an activity by operators is open in all of these; the others only while their state says so. */
const OPERATE_STATES: readonly (ActivityStatus | undefined)[] = ["READY", "OPEN", "END"];

interface Alarm {
  /** Server time in milliseconds. */
  readonly time: number;
  readonly ring: () => void;
}

/**
 * Keeps the server's last word on each activity for a limited time, and tells its feature when it starts and ends. An
 * activity is also a function of the gate, and open only while that is.
 */
export class ActivityManager extends BaseModel {
  private static singleton: ActivityManager | undefined;
  static get instance(): ActivityManager {
    ActivityManager.singleton ??= new ActivityManager(ModelManager.instance);
    return ActivityManager.singleton;
  }

  private readonly activities = new Dictionary<string, ActivityStatusPush>();
  /** What the running countdowns stand for. */
  private readonly alarms = new Map<string, Alarm>();

  override Setup(): void {
    this.Dispose();
    this.InitModel();
  }

  override Dispose(): void {
    super.Dispose();
    this.activities.Clear();
    for (const name of this.alarms.keys()) this.cancel(name);
  }

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenInit, () => this.C2SActivityInfoList());
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      this.onFunctionOpen(id);
      // While a function is closed, nobody waits for the start or the end of its activity.
      for (const activity of this.activities.elements)
        if (this.keysOf(activity).functionId === id) this.awaitTurns(activity);
    });
    this.RegisterMessageListener(GameEvent.GameNewDay, () => {
      this.onFunctionOpen(FunctionOpenEnum.WAR_CAR_GIFT);
      this.C2SActivityInfoList();
    });
    this.RegisterMessageListener(EventMessage.GAME_ENTER, this.setAlarmsAgain);
    this.catchUpBy(() => this.catchUp(), { daily: false });
  }

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_33_1);
    this.RegisterNetListener(ProtoCmdData.CMD_33_50, this.S2CActivityStatusPush);
  }

  // What features ask

  /** `cfgId` is a daily activity's id, or the function of any other activity. */
  IsActivityOpen(cfgId: number, type: ActivityType, checkTime = true): boolean {
    const activity = this.GetActivityInfo(cfgId, type);
    if (!activity || !FunctionManager.instance.IsOpen(this.GetActivityFuncId(cfgId, type))) return false;
    const { status } = activity;
    if (type === "OPERATE" ? !OPERATE_STATES.includes(status) : status !== "OPEN") return false;
    const now = DateHelper.getTime();
    return !checkTime || (beginOf(activity) < now && now < endOf(activity));
  }

  GetActivityInfo(cfgId: number, type: ActivityType): ActivityStatusPush | undefined {
    return this.activities.Get(this.GetUUID(type, cfgId));
  }

  GetActivityFuncId(cfgId: number, type: ActivityType): FunctionOpenEnum {
    const daily = type === "DAILY" ? DataCache.tables.TbDailyActivity.get(cfgId) : undefined;
    return daily?.functionOpen ?? cfgId;
  }

  GetUUID(type: ActivityType, cfgId: number): string {
    return `${type}_${cfgId}`;
  }

  // What the server tells

  C2SActivityInfoList(onDone?: () => void): void {
    ProtoService.C2S_33_1(({ activityList }) => {
      this.takeList(activityList);
      onDone?.();
    });
  }

  /** Each feature whose activity is open asks for its own state again. Only what was open before ends: that closes windows. */
  private catchUp(): void {
    ProtoService.C2S_33_1(({ activityList = [] }) => {
      const wereOpen = activityList.filter((activity) => this.isOpen(activity));
      this.takeList(activityList, wereOpen);
    });
  }

  /** A feature that is told of one activity may look at all of them. */
  private takeList(activities: readonly ActivityStatusPush[] = [], mayEnd = activities): void {
    for (const activity of activities) this.CacheActivityStatus(activity);
    for (const activity of activities) this.DoActivityStatus(activity, mayEnd.includes(activity));
  }

  S2CActivityStatusPush(activity: ActivityStatusPush): void {
    this.CacheActivityStatus(activity);
    this.DoActivityStatus(activity);
  }

  CacheActivityStatus(activity: ActivityStatusPush): void {
    const { cfgId, type } = this.keysOf(activity);
    this.activities.Set(this.GetUUID(type, cfgId), activity);
  }

  DoActivityStatus(activity: ActivityStatusPush, mayEnd = true): void {
    const { functionId } = this.keysOf(activity);
    this.awaitTurns(activity);
    if (this.isOpen(activity)) this.onFunctionOpen(functionId);
    else if (mayEnd) this.onActivityClose(functionId);
  }

  // Starts and ends

  private awaitTurns(activity: ActivityStatusPush): void {
    this.OnActivityOpenTime(activity);
    this.OnActivityCloseTime(activity);
  }

  /** Waits for the start when that lies ahead. */
  OnActivityOpenTime(activity: ActivityStatusPush): void {
    const { cfgId, type, functionId } = this.keysOf(activity);
    const name = `Activity_Open_${functionId}`;
    const begin = beginOf(activity);
    if (begin <= DateHelper.getTime() || !this.IsActivityOpen(cfgId, type, false)) {
      this.cancel(name);
      return;
    }
    // A second later the activity has begun by every clock.
    this.setAlarm(name, begin + 1000, () => {
      this.onFunctionOpen(functionId);
      this.OnActivityCloseTime(activity);
    });
  }

  /** Waits for the end while the activity runs. */
  OnActivityCloseTime(activity: ActivityStatusPush): void {
    const { cfgId, type, functionId } = this.keysOf(activity);
    const name = `Activity_Close_${functionId}`;
    if (!this.IsActivityOpen(cfgId, type)) return this.cancel(name);
    // Word of the next round may come before the alarm of the last one has rung, and that round has ended all the same.
    const last = this.alarms.get(name);
    this.setAlarm(name, endOf(activity), () => this.onActivityClose(functionId));
    if (last && last.time <= DateHelper.getTime()) last.ring();
  }

  onFunctionOpen(functionId: FunctionOpenEnum): void {
    activityOwners[functionId]?.start(functionId);
    vemo.message.dispatchEvent(GameEvent.ActivityOpenChanged, functionId);
  }

  onActivityClose(functionId: FunctionOpenEnum): void {
    activityOwners[functionId]?.end?.(functionId);
    vemo.message.dispatchEvent(GameEvent.ActivityOpenChanged, functionId);
  }

  /** By the record that is kept of it. */
  private isOpen(activity: ActivityStatusPush): boolean {
    const { cfgId, type } = this.keysOf(activity);
    return this.IsActivityOpen(cfgId, type);
  }

  /** The server may leave out what is zero. */
  private keysOf({ cfgId = 0, type = "DAILY" }: ActivityStatusPush) {
    return { cfgId, type, functionId: this.GetActivityFuncId(cfgId, type) };
  }

  private setAlarm(name: string, time: number, ring: () => void): void {
    this.alarms.set(name, { time, ring });
    VTimer.instance.SetCd(name, DateHelper.secondsUntil(time), null, () => {
      this.alarms.delete(name);
      ring();
    });
  }

  private cancel(name: string): void {
    this.alarms.delete(name);
    VTimer.instance.CancelCd(name);
  }

  /** Countdowns stood still while the application was hidden. What fell due meanwhile happens now. */
  private setAlarmsAgain(): void {
    for (const [name, { time, ring }] of [...this.alarms]) {
      this.cancel(name);
      this.setAlarm(name, time, ring);
    }
  }
}

const beginOf = ({ beginTime = 0n }: ActivityStatusPush): number => Number(beginTime);
const endOf = ({ endTime = 0n }: ActivityStatusPush): number => Number(endTime);
