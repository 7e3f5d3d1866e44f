import { GameEvent } from "../../framework/events/GameEvent.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { say } from "../../framework/text/say.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import { vemo } from "../../framework/vemo.ts";
import { Gm_Execute_SubCMD, Gm_ExecutePushResult_SubCMD, Server_ServerTime_CMD } from "../../net/commands/login.ts";
import { loggedAs, row, serviceOf } from "../../net/services/service.ts";

/** The server may send its time to anybody, unasked. */
function takeServerTime({ value }: { value?: bigint }): void {
  if (!value) return Logger.logNet("服务器时间戳错误：");
  Logger.logModel2(String(value), `服务器时间戳${value}`);
  DateHelper.onEquationOfTime(value);
  vemo.message.dispatchEvent(GameEvent.ClientDateUpdate);
}

export const GmService = serviceOf("GmService", {
  gm: row(
    Gm_Execute_SubCMD,
    { ...loggedAs("执行gm指令"), apply: ({ value = false }) => vemo.gui.toast(say("执行gm指令:%s", value)) },
    (gmCommandId: number, param: string) => ({ gmCommandId, param }),
  ),
  gmExecutePushResult: row(Gm_ExecutePushResult_SubCMD, {
    errorLog: "执行指令返回提示错误：",
    apply: ({ value }) => (value ? Logger.logModel2(value, "执行指令返回提示") : Logger.logModel("执行指令错误")),
  }),
  serverTime: row(Server_ServerTime_CMD, { errorLog: "服务器时间戳错误：", apply: takeServerTime }),
});
