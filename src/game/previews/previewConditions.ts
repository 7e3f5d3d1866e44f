/*
 * Decides when a preview is reached and puts its condition into words. `numbersOf` splits a row's
 * parameter, and the numbers are spread into the condition found under the row's kind. Level,
 * mission and stage are simple conditions; `afterDays` wraps one of them and adds the server's
 * age.
 */
import { DataCache } from "../../config/DataCache.ts";
import { PredictionCondEnum } from "../../config/openEnums.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { modelsAs } from "../../framework/models/modelsAs.ts";
import { say } from "../../framework/text/say.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import { PlayerHelper } from "../common/PlayerHelper.ts";
import { playerProgress } from "../gate/openConditions.ts";

interface CopyResult {
  readonly maxTollgateId?: number;
  readonly tollgatePassed?: boolean;
}

const previewModels = modelsAs<{ CopyModel: { getCopyElementResultById(id: number): CopyResult | undefined } }>();

/** Each member takes the numbers of the row's parameter. */
interface Condition {
  isMet(...numbers: number[]): boolean;
  /** What fills the row's description. */
  values(...numbers: number[]): readonly (string | number)[];
  /** Where there is no room for the description. Without it, that is all there is. */
  short?(...numbers: number[]): string;
}

const level: Required<Condition> = {
  // Reaching the level is enough, unlike `passed`, which asks for more than equality.
  isMet: (wanted) => wanted <= models.LoginModel.playerLevel,
  values: (wanted) => [wanted],
  short: (wanted) => say("角色%s级", wanted),
};

/** Something that has a name, and is behind the player once he is at a later one. */
const passed = (current: () => number, nameOf: (id: number) => string): Required<Condition> => ({
  // Strictly less: stage 5 counts once the player stands at 6, not while he is still at 5.
  isMet: (id) => id < current(),
  values: (id) => [nameOf(id)],
  short: nameOf,
});

const mission = passed(
  () => playerProgress.curMissionId(),
  (id) => (DataCache.tables.TbMainMission.get(id) ? playerProgress.getMainMissionDesc(id, false) : ""),
);
const tollgate = passed(
  () => playerProgress.getHookTollgateId(),
  (id) => PlayerHelper.getTollgateName(DataCache.tables.TbTollgate.get(id)),
);

const isServerOlderThan = (days: number): boolean =>
  DateHelper.getTime() >= Number(DateHelper.serverOpenTime()) + days * DateHelper.daySeconds * 1000;

/**
 * With "3:20" the 3 is the server's age in days and the 20 goes to the inner condition. The short
 * form leaves the days out.
 */
const afterDays = (other: Required<Condition>): Condition => ({
  isMet: (days, value) => isServerOlderThan(days) && other.isMet(value),
  values: (days, value) => [days, ...other.values(value)],
  short: (_days, value) => other.short(value),
});

const copy: Condition = {
  isMet: (copyId, stage) => {
    const result = previewModels.CopyModel.getCopyElementResultById(copyId);
    const best = DataCache.tables.TbCopyTollgate.get(result?.maxTollgateId ?? 0);
    // For stage 5, a best level of 6 is enough, 5 counts only if it was passed, and 4 doesn't.
    // Without a row for the best stage the answer is no.
    return best !== undefined && (best.level > stage || (best.level === stage && result?.tollgatePassed === true));
  },
  values: () => [],
};

/**
 * A kind not listed gives undefined, which callers have to handle.
 */
export const previewConditions: { readonly [kind: number]: Condition } = {
  [PredictionCondEnum.GRADE]: level,
  [PredictionCondEnum.MAIN_MISSION]: mission,
  [PredictionCondEnum.TOLLGATE]: tollgate,
  [PredictionCondEnum.SERVER_DAY_AND_GRADE]: afterDays(level),
  [PredictionCondEnum.SERVER_DAY_AND_TOLLGATE]: afterDays(tollgate),
  [PredictionCondEnum.COPY]: copy,
};

/**
 * "3:20" becomes [3, 20]. A part that is no number becomes NaN, and comparisons with NaN are
 * false.
 */
export const numbersOf = (param: string): number[] => param.split(":").map(Number);
