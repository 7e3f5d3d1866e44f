import { Logger, LogType } from "../../framework/log/Logger.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import type { BaseSolider } from "../units/BaseSolider.ts";

// A trace is put together only when somebody will read it: its switch is on, and so is the log.
export const tracesDamage = (): boolean => BattleConst.DEBUG_BATTLECAL && Logger.isOpen(LogType.BattleCal);
export const tracesBuffs = (): boolean => BattleConst.DEBUG_BUFFLOG && Logger.isOpen(LogType.Battle);
export const tracesPassives = (): boolean => BattleConst.DEBUG_PASSIVELOG && Logger.isOpen(LogType.Battle);

/** How the lines about passives name a unit. */
export const unitTag = (unit: BaseSolider): string => `【[${unit.uid}]${unit.baseProp.userName}】`;
