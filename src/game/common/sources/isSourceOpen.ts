import { DataCache } from "../../../config/DataCache.ts";
import { FunctionManager } from "../../gate/FunctionManager.ts";

/** Whether the player may go to a place where items are to be had. */
export function isSourceOpen(sourceId: number): boolean {
  const gate = DataCache.tables.TbObtainSource.get(sourceId)?.functionOpenId;
  return !gate || FunctionManager.instance.checkFunctionOpen(gate);
}
