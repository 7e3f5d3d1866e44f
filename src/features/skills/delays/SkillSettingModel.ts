import { Logger } from "../../../framework/log/Logger.ts";
import { BaseModel, GameEvent, registerModel, texts, vemo } from "../../../game/kit.ts";
import { PLAN_IDS, SLOT_COUNT } from "../collection/CollectionModel.ts";

const KEY = "SkillSettingData";
const AT_ONCE = 900020083;
const SECONDS_LATER = 900020084;

/** One for each of the hero's active skills: that of his class first, then those of the plan without its gaps. */
export const DELAY_COUNT = 1 + SLOT_COUNT;

interface SkillSettingData {
  readonly skillPlanSettingDatas: { readonly planId: number; delayTimes: number[] }[];
}

const noDelays = (): number[] => Array<number>(DELAY_COUNT).fill(0);

export const delayText = (seconds: number): string =>
  seconds === 0 ? texts.get(AT_ONCE) : `${seconds}${texts.get(SECONDS_LATER)}`;

/** How long each skill of a plan waits before its first automatic cast in the idle battle. Kept on the device, by role. */
export class SkillSettingModel extends BaseModel {
  /** The choices, in seconds. */
  readonly delays: readonly number[] = [0, 0.5, 1, 1.5, 2, 2.5, 3, 3.5, 4, 4.5, 5, 6, 7, 8, 9, 10];
  private record: SkillSettingData | undefined;

  /** Read at the first use: when the models are set up, the store doesn't know yet whose keys are meant. */
  get skillSettingData(): SkillSettingData {
    this.record ??= this.getData();
    return this.record;
  }

  getData(): SkillSettingData {
    const stored = vemo.storage.getJson<SkillSettingData>(KEY);
    if (stored && Array.isArray(stored.skillPlanSettingDatas)) return stored;
    const fresh = { skillPlanSettingDatas: PLAN_IDS.map((planId) => ({ planId, delayTimes: noDelays() })) };
    if (!stored) vemo.storage.set(KEY, fresh);
    return fresh;
  }

  setData(planId: number, delayTimes: readonly number[]): void {
    const entry = this.entryOf(planId);
    if (entry) entry.delayTimes = [...delayTimes];
    vemo.storage.set(KEY, this.skillSettingData);
  }

  getCurrDelayData(planId: number): number[] {
    const entry = this.entryOf(planId);
    if (!entry) Logger.logModel2(planId, "没有找到该计划的延迟配置");
    return entry ? [...entry.delayTimes] : noDelays();
  }

  private entryOf(planId: number) {
    return this.skillSettingData.skillPlanSettingDatas.find((entry) => entry.planId === planId);
  }
}

registerModel(SkillSettingModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    SkillSettingModel: SkillSettingModel;
  }
}
declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    /** `selectIndex` is the place among the choices. */
    [GameEvent.SkillSettingSelectDelayTime]: { readonly skillIndex: number; readonly selectIndex: number };
  }
}
