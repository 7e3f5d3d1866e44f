import { clock } from "../../engine/base/clock.ts";
import { touches } from "../../engine/input/touches.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { CmdHelper } from "./CmdHelper.ts";
import { GameNetManager } from "./GameNetManager.ts";
import { NetNode } from "./NetNode.ts";
import { type OnError, type OnOk, RequestCallbacks } from "./RequestCallbacks.ts";

/** A request ready to leave: the merged id of its command and the encoded body, of no bytes when there is none. */
export interface RequestRecord<Answer = unknown> {
  readonly mCmd: number;
  readonly dataBuf: Uint8Array;
  /** Never there: it ties the type of the answer to the request. */
  readonly answer?: Answer;
}

const COOLDOWN_SECONDS = 0.2;

/**
 * The gate through which all requests leave. It refuses what must not go out, with false and a log line; a refused request
 * calls neither of its callbacks.
 */
export class ServerService extends RequestCallbacks {
  static req<Answer>(
    record: RequestRecord<Answer> | null | undefined,
    onOk?: OnOk<Answer>,
    onErr?: OnError,
    showTips = true,
    force = false,
  ): boolean {
    return pass(record, false, { onOk, onErr, showTips, force });
  }

  /** Refused as well while a request of the same command waits for its answer, unless only this one answers a touch. */
  static reqUnique<Answer>(
    record: RequestRecord<Answer> | null | undefined,
    onOk?: OnOk<Answer>,
    onErr?: OnError,
    showTips = true,
    force = false,
  ): boolean {
    return pass(record, true, { onOk, onErr, showTips, force });
  }

  /** For what no player waits for: without the busy sign, which keeps touches away until the answer. */
  static reqQuietly<Answer>(record: RequestRecord<Answer> | null | undefined, onOk?: OnOk<Answer>): boolean {
    return ServerService.reqUnique(record, onOk, null, false);
  }

  /**
   * Whether the command may go out again. If so, its pause begins, even when something else refuses the request later. A tap is
   * held up only by another one, and what follows from it only by itself: when the client has just asked for the same on its own
   * account, the window that the player has tapped for comes nevertheless. While the server is silent about the command, the
   * client asks by itself ever more slowly, four times a minute at most.
   */
  static checkReqCd(mCmd: number): boolean {
    const { answered, isTelling } = touches;
    // The pauses that it begins, from that of all requests to its own kind's, which alone holds it up.
    const names = [`ServiceReq${mCmd}`];
    if (answered) names.push(`ServiceReq${mCmd} after ${answered}`);
    if (isTelling) names.push(`ServiceReq${mCmd} tapped`);
    if (VTimer.instance.HasCd(names.at(-1)!) || (ServerService.pauseInSilence(mCmd) ?? 0) > clock.now()) {
      Logger.logNet(`请求过于频繁,请慢一点:${mCmd}`);
      return false;
    }
    for (const name of names) VTimer.instance.SetCd(name, COOLDOWN_SECONDS);
    return true;
  }

  static Dispose(): void {
    ServerService.clearListen();
  }
}

interface Options<Answer> {
  readonly onOk?: OnOk<Answer>;
  readonly onErr?: OnError;
  readonly showTips: boolean;
  readonly force: boolean;
}

function pass<Answer>(
  record: RequestRecord<Answer> | null | undefined,
  unique: boolean,
  { onOk, onErr, showTips, force }: Options<Answer>,
): boolean {
  if (!record?.dataBuf) {
    Logger.logNet2(record, "请求参数错误:");
    return false;
  }
  const { mCmd, dataBuf } = record;
  const command = CmdHelper.describe(mCmd);
  if (!force && !NetNode.IS_LOGIN) {
    Logger.logNet(`未登录,请求已被拦截${command}`);
    return ServerService.held("offline");
  }
  if (!ServerService.checkReqCd(mCmd)) return ServerService.held("refused");

  const msgId = CmdHelper.getNetMsgId();
  ServerService.addListen(mCmd, msgId, onOk, onErr);
  // Not the body itself: that of a login holds the token.
  const shown = { mCmd, bytes: dataBuf.length };
  Logger.logNet2(shown, unique ? `发起唯一请求${command} [MsgId ${msgId}]:` : `发起请求${command}:`);
  // To force a request opens the login gate alone; it still needs a working connection.
  const net = GameNetManager.instance;
  // Touches that a silence has kept away once aren't kept away again, unless the player taps for it.
  const busySign = showTips && !ServerService.isQuiet && ServerService.pauseInSilence(mCmd) === undefined;
  const isAlone = unique && !(ServerService.isTappedFor && ServerService.isAskedQuietly(mCmd));
  const isSecond = isAlone && ServerService.isAwaited(mCmd);
  const sent = isAlone ? net.reqUnique(mCmd, msgId, dataBuf, busySign) : net.req(mCmd, msgId, dataBuf, busySign);
  if (sent) return ServerService.sent(mCmd, msgId, () => net.gameNet?.settle(mCmd, msgId));
  Logger.logNet2(shown, `${unique ? "唯一请求失败" : "请求失败"}${command}:`);
  ServerService.removeListen(mCmd, msgId, onOk);
  return ServerService.held(isSecond ? "refused" : "offline");
}
