import { DataCache } from "../../game/kit.ts";

export const kindOf = (configId = 0) => DataCache.tables.TbRedPacketConfig.get(configId);
