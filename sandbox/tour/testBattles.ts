// The ways from the main screen through the battle test panel.
import { LONG_ROAD } from "../tables/world/battle/longRoad.ts";
import type { Step } from "./stop.ts";

export const TOLLGATE_INPUT = "SwitchLongBattlePanel_ByTollgateId_IdInput";

export const typed =
  (input: string, text: string | number): Step =>
  ({ type }) =>
    type(input, String(text));

/** `more` is what else is set before the start. */
export const tollgateTest = (...more: Step[]): Step[] => [
  "battleToolBtn",
  typed(TOLLGATE_INPUT, LONG_ROAD[0]!),
  ...more,
  "SwitchLongBattlePanel_ByTollgateId_PlayBtn",
];

export const pvpTest = (playerId: string | number, ...more: Step[]): Step[] => [
  "battleToolBtn",
  typed(TOLLGATE_INPUT, LONG_ROAD[0]!),
  ...more,
  "PVPToggle",
  typed("SwitchPVPBattlePanel_ByUserUid_IdInput", playerId),
  "SwitchPVPBattlePanel_ByUserUid_PlayBtn",
];
