// How the retainers' windows show a player.
import { DataCache, type Label, NumberHelper, PlayerHelper, say } from "../../../game/kit.ts";
import type { BriefPlayerResult } from "../../../net/messages/index.ts";

/**
 * Milliseconds, to turn limits given in hours into times: 2 hours are 7,200,000.
 */
export const HOUR = 3_600_000;
const FIRST_TOLLGATE = 1010100;

/**
 * A stage id of 0 falls back to the first stage just as a missing one does, hence || and not ??.
 */
export const stageText = (cfgId: number | undefined): string =>
  say("关卡：%s", PlayerHelper.getTollgateName(DataCache.tables.TbTollgate.get(cfgId || FIRST_TOLLGATE)));

/**
 * Without a player the name is emptied and the power shown as zero.
 */
export function showNameAndPower(
  name: Label,
  power: Label,
  player: Pick<BriefPlayerResult, "userName" | "fightPower"> | undefined,
): void {
  name.string = player?.userName ?? "";
  power.string = NumberHelper.getNumFormat(player?.fightPower ?? 0n);
}
