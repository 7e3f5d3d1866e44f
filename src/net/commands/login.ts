/*
 * Declares login, GM and server time commands under main numbers 1, 3 and 4. Rows are keyed by sub
 * command, and the named constants are lookups into these tables, so a constant and its row are
 * one and the same object.
 */
import { BoolValue, LongValue } from "../messages/envelope.ts";
import { GmExecuteParam, GmExecutePushResult, LoginVerify, UserInfo } from "../messages/login.ts";
import { commandsOf, push, request } from "./command.ts";

export const loginCommands = commandsOf(1, {
  1: request("登录验证", LoginVerify, UserInfo),
});

export const Login_Verify_SubCMD = loginCommands[1];
/** Outside the table: no model asks for it, and its answer carries nothing. */
export const Login_Logout_SubCMD = commandsOf(1, { 2: request("登出", null, BoolValue) })[2];

export const gmCommands = commandsOf(3, {
  1: request("GM-执行指令", GmExecuteParam, BoolValue),
  2: push("执行指令返回提示", GmExecutePushResult),
});

export const Gm_Execute_SubCMD = gmCommands[1];
export const Gm_ExecutePushResult_SubCMD = gmCommands[2];

export const serverCommands = commandsOf(4, {
  1: request("服务器时间", null, LongValue),
});

export const Server_ServerTime_CMD = serverCommands[1];
