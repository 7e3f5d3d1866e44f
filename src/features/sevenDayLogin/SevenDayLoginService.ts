/*
 * Describes the two requests of the seven-day login, a query without parameters and a claim that
 * sends the day as `value`.
 */
import { Seven_Login_Info_SubCMD, Seven_Login_SubCMD } from "../../net/commands/player.ts";
import { row, serviceOf } from "../../net/services/service.ts";

export const SevenDayLoginService = serviceOf("SevenDayLoginService", {
  sevenDayInfo: row(Seven_Login_Info_SubCMD, { log: "7天登录信息", errorLog: "7天登录信息错误：" }),
  sevenDayReward: row(Seven_Login_SubCMD, { log: "领取7天登录", errorLog: "领取7天登录错误：" }, (day: number) => ({
    value: day,
  })),
});
