import { GarmentPlanType } from "../../../config/openEnums.ts";
import type { GarmentPlan } from "../../../config/records/looks.ts";
import {
  BaseModel,
  DataCache,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  registerModel,
  ServerService,
  say,
  vemo,
} from "../../../game/kit.ts";
import type { HomeAltarInfoDto, HomeAltarItemDto, HomeAltarPlanDto } from "../../../net/messages/index.ts";
import { HomeAltarService as Service } from "./HomeAltarService.ts";

export const SLOTS = 5;
export const QUALITIES = 9;
const PLAN_NAMES = ["方案一", "方案二", "方案三", "方案四", "方案五", "方案六", "方案七", "方案八", "方案九"];

export enum HomeAltarSlotState {
  islocked = 1,
  isNotlocked,
  canUnlock,
  canNotUnlock,
}

type Done = () => void;

/** Plans of five bonuses each, which prayers roll anew. Any answer that isn't an error counts, whatever its value. */
export class HomeAltarModel extends BaseModel {
  homeAltarInfo: HomeAltarInfoDto | undefined;
  /** The plan that the window shows, which needn't be the one in use. */
  curViewPlanId = 0;

  get level(): number {
    return this.homeAltarInfo?.level ?? 1;
  }

  /** The n-th describes plan n; its `param` is the level that opens it. */
  get garmentPlan(): GarmentPlan[] {
    return DataCache.tables.TbGarmentPlan.getDataList().filter(({ planType }) => planType === GarmentPlanType.STATUE);
  }

  isHomeAltarOpen(): boolean {
    return FunctionManager.instance.IsOpen(FunctionOpenEnum.HOME_ALTAR);
  }

  getUpgradeNeed(): number | undefined {
    return DataCache.tables.TbHomeAltarGrade.get(this.level)?.upgradeNeed;
  }

  /** How many entries a prayer would roll. */
  getUnlockCountByPlanId(planId: number): number {
    return this.entriesOf(planId).filter(({ locked }) => !locked).length;
  }

  getLockItemCount(): number {
    return this.entriesOf(this.curViewPlanId).filter(({ locked }) => locked).length;
  }

  getPrayCost(): number {
    return DataCache.tables.TbHomeAltarConsume.get(this.getLockItemCount())?.consume ?? 0;
  }

  getCanUnlockCount(): number {
    const rows = DataCache.tables.TbHomeAltarPropertyUnlock.getDataList();
    return rows.filter(({ level }) => level <= this.level).at(-1)?.id ?? 0;
  }

  getUnlockLevelLimit(slot: number): number {
    return DataCache.tables.TbHomeAltarPropertyUnlock.get(slot + 1)?.level ?? 0;
  }

  /** In ten-thousandths. */
  getRateByLevelAndQuality(level: number, quality: number): number {
    const rates = DataCache.tables.TbHomeAltarGrade.getDataList()[level - 1]?.qualityRate;
    return rates?.filter((each) => each.quality === quality).at(-1)?.rate ?? 0;
  }

  getNameByPlanId(planId: number): string {
    return this.planOf(planId)?.planName || say(PLAN_NAMES[planId - 1] ?? "方案");
  }

  /** Of the viewed plan. */
  entryAt(slot: number): HomeAltarItemDto | undefined {
    const entry = this.planOf(this.curViewPlanId)?.unlockItems?.[slot];
    return entry?.type ? entry : undefined;
  }

  slotState(slot: number): HomeAltarSlotState {
    const entry = this.entryAt(slot);
    if (entry) return entry.locked ? HomeAltarSlotState.islocked : HomeAltarSlotState.isNotlocked;
    return slot < this.getCanUnlockCount() ? HomeAltarSlotState.canUnlock : HomeAltarSlotState.canNotUnlock;
  }

  homeAltarInfoReq(onDone?: Done): void {
    if (!this.isHomeAltarOpen()) return;
    ServerService.reqUnique(Service.homeAltarInfo(), (info) => {
      this.homeAltarInfo = info;
      this.curViewPlanId ||= info.curPlan ?? 0;
      onDone?.();
    });
  }

  homeAltarPrayReq(planId: number): void {
    ServerService.reqUnique(Service.homeAltarPray({ value: planId }), (info) => {
      this.homeAltarInfo = info;
      vemo.message.dispatchEvent(GameEvent.HomeAltarPraySuccess);
    });
  }

  homeAltarUnlockReq(planId: number, slot: number, onDone?: Done): void {
    ServerService.reqUnique(Service.homeAltarUnlock({ values: [planId, slot] }), (entry) => {
      const plan = this.planOf(planId);
      if (plan) {
        plan.unlockItems ??= [];
        plan.unlockItems[slot] = entry;
      }
      onDone?.();
      vemo.message.dispatchEvent(GameEvent.HomeAltarUpdateLockStatus);
    });
  }

  homeAltarLockItemReq(change: { planId: number; index: number; locked: boolean }): void {
    ServerService.reqUnique(Service.homeAltarLockItem(change), () => {
      const entry = this.planOf(change.planId)?.unlockItems?.[change.index];
      if (entry) entry.locked = change.locked;
      vemo.message.dispatchEvent(GameEvent.HomeAltarUpdateLockStatus);
    });
  }

  homeAltarSwitchPlanReq(planId: number, onDone?: Done): void {
    ServerService.reqUnique(Service.homeAltarSwitchPlan({ value: planId }), () => {
      if (this.homeAltarInfo) this.homeAltarInfo.curPlan = planId;
      onDone?.();
    });
  }

  homeAltarChangePlanNameReq({ planId, planName }: { planId: number; planName: string }, onDone?: Done): void {
    ServerService.reqUnique(Service.homeAltarChangePlanName({ planId, planName }), () => {
      const info = this.homeAltarInfo;
      if (info) info.planInfoMap = new Map(info.planInfoMap).set(planId, { ...this.planOf(planId), planName });
      onDone?.();
    });
  }

  private planOf(planId: number): HomeAltarPlanDto | undefined {
    return this.homeAltarInfo?.planInfoMap?.get(planId);
  }

  private entriesOf(planId: number): HomeAltarItemDto[] {
    return this.planOf(planId)?.unlockItems?.filter(({ type }) => type) ?? [];
  }
}
registerModel(HomeAltarModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    HomeAltarModel: HomeAltarModel;
  }
}
