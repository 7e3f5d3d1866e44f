/*
 * Gives four error codes the sentence a player reads, in simplified and traditional Chinese and in
 * English; the ids come from the server's own enum, so the two can't drift apart.
 */
import { ErrorCode } from "../../server/game/errorCodes.ts";
import { rows } from "../rows.ts";

rows("ErrorCode", [
  {
    id: ErrorCode.loginExpired,
    cn: "登录已失效，请重新登录",
    tc: "登入已失效，請重新登入",
    en: "Your login has expired. Please log in again.",
  },
  { id: ErrorCode.replaced, cn: "角色已在别处登录", tc: "角色已在別處登入", en: "Your hero is playing elsewhere." },
  { id: ErrorCode.notEnough, cn: "道具不足", tc: "道具不足", en: "You don't have enough of that." },
  {
    id: ErrorCode.failed,
    cn: "服务器开了小差，请稍后再试",
    tc: "伺服器開了小差，請稍後再試",
    en: "The server was daydreaming. Please try again.",
  },
]);
