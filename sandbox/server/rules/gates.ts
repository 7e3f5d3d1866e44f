// The functions that open at a level. Those that wait for a mission or a tollgate are left to the client.
import type { FunctionOpenEnum as Feature } from "../../../src/config/enums.ts";
import { OpenCondiType } from "../../../src/config/openEnums.ts";
import { ErrorCode } from "../game/errorCodes.ts";
import type { Player } from "../game/Player.ts";
import { refuse } from "../game/Refusal.ts";
import { rowOf } from "./rows.ts";

export const gateLevel = (gate: Feature): number =>
  Number(
    rowOf("FunctionOpen", gate).openConditions.find(({ type }) => type === OpenCondiType.PLAYER_LEVEL)?.param ?? 1,
  );

export function passGate({ role }: Player, gate: Feature): void {
  if (role.level < gateLevel(gate)) refuse(ErrorCode.notOpen);
}
