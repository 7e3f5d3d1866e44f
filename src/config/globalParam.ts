import { DataCache } from "./DataCache.ts";

/** The one row of settings for the whole game. No login succeeds without it. */
export const globalParam = () => DataCache.tables.TbGlobalParam.get(0)!;
