/*
 * Reads the global parameters, which sit in row 0.
 */
import { DataCache } from "../../game/kit.ts";

export const globalParam = () => DataCache.tables.TbGlobalParam.get(0)!;
