import { DataCache } from "../../config/DataCache.ts";
import { OpenCondiType } from "../../config/openEnums.ts";
import type { OpenCondiData } from "../../config/records/system.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { slot, slots } from "../../framework/slots/slots.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { say } from "../../framework/text/say.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import { PlayerHelper } from "../common/PlayerHelper.ts";

/**
 * How far the player has come. The models of the missions and of the idle battle plug themselves in when they are loaded:
 * `playerProgress.getHookTollgateId = () => models.HookModel.getHookTollgateId()`.
 */
export const playerProgress = slots("playerProgress", {
  /** 0 before the first mission is known. */
  curMissionId: slot<() => number>(() => 0),
  getMainMissionDesc: slot<(missionId: number, withProgress: boolean) => string>(() => ""),
  /** 0 before the idle battle is known. */
  getHookTollgateId: slot<() => number>(() => 0),
});

interface Condition {
  isMet(param: number): boolean;
  /** None when it names something that the tables don't have. */
  describe(param: string): string | undefined;
}

/** Conditions of any other type hold nothing back. */
type Conditions = Readonly<Record<number, Condition>>;

const fill = (textId: number, value: string): string => LocalizationManager.instance.fill(textId, value);

function describeMission(param: string): string | undefined {
  const mission = DataCache.tables.TbMainMission.get(Number(param));
  return mission && fill(900000101, playerProgress.getMainMissionDesc(mission.id, false));
}

export const conditions = {
  [OpenCondiType.PLAYER_LEVEL]: {
    isMet: (level) => ModelManager.instance.LoginModel.playerLevel >= level,
    describe: (level) => fill(900000100, level),
  },
  [OpenCondiType.MISSION_FINISH]: {
    isMet: (missionId) => playerProgress.curMissionId() > missionId,
    describe: (missionId) => (playerProgress.curMissionId() > 0 ? describeMission(missionId) : undefined),
  },
  [OpenCondiType.SERVER_OPEN_DAY]: {
    isMet: (day) => DateHelper.GetOpenServerDay() >= day,
    describe: (day) => fill(900000102, day),
  },
  [OpenCondiType.TOLLGATE]: {
    isMet: (tollgateId) => playerProgress.getHookTollgateId() > tollgateId,
    describe: (tollgateId) => {
      const tollgate = DataCache.tables.TbTollgate.get(Number(tollgateId));
      return tollgate && fill(900000103, PlayerHelper.getTollgateName(tollgate));
    },
  },
} satisfies Conditions;

/** Where the gate gives its reasons, it names the mission also to who has none yet, and counts a server's days in full. */
export const explainedConditions: Conditions = {
  ...conditions,
  [OpenCondiType.MISSION_FINISH]: { ...conditions[OpenCondiType.MISSION_FINISH], describe: describeMission },
  [OpenCondiType.SERVER_OPEN_DAY]: {
    ...conditions[OpenCondiType.SERVER_OPEN_DAY],
    isMet: (days) => DateHelper.getTime() >= Number(DateHelper.serverOpenTime()) + days * DateHelper.daySeconds * 1000,
  },
};

export function areMet(list: readonly OpenCondiData[], by: Conditions = conditions): boolean {
  return list.every(({ type, param }) => by[type]?.isMet(Number(param)) ?? true);
}

/** All of them, also those that are met. */
export function describe(list: readonly OpenCondiData[], by: Conditions = conditions): string {
  const texts = list.map(({ type, param }) => by[type]?.describe(param));
  return texts.filter((text) => text !== undefined).join(say("，"));
}
