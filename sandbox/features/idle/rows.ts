/*
 * Adds the row that gives the `HOOK_FULL` subscription its template.
 */
import { SubscribeEnum } from "../../../src/config/openEnums.ts";
import { rows } from "../../tables/rows.ts";

rows("SubscribeConfig", [{ id: SubscribeEnum.HOOK_FULL, templateId: "pockets-are-full" }]);
