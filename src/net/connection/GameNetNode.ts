import { output } from "../../engine/base/console.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { NumberHelper } from "../../framework/text/NumberHelper.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import { FrameExecute } from "../../framework/timers/FrameExecute.ts";
import { decoded } from "../commands/readAnswer.ts";
import { LongValue, MyExternalMessage } from "../messages/envelope.ts";
import { CmdHelper, NetHeartCmd } from "./CmdHelper.ts";
import { NetNode, NetTipsType } from "./NetNode.ts";
import { RequestCallbacks } from "./RequestCallbacks.ts";

/** The node of the game server: it unpacks envelopes and hands each answer to its listener. */
export class GameNetNode extends NetNode {
  /** Seconds by which every message is held up, to see the game on a slow network. */
  static TEST_DELAY_NET = 0;

  override onMessage(data: Uint8Array): void {
    if (GameNetNode.TEST_DELAY_NET <= 0) this.parseMessage(data);
    else FrameExecute.instance.delayExecute(() => this.parseMessage(data), GameNetNode.TEST_DELAY_NET);
  }

  parseMessage(data: Uint8Array): void {
    const envelope = decoded(MyExternalMessage, data);
    if (!envelope) {
      // It may have been any request's answer, and only a new connection ends the waiting for it.
      if (this._requests.length > 0) this.closeSocket(false);
      return;
    }
    const { cmdCode, cmdMerge, responseStatus, msgId, dataContent } = envelope;
    const command = `${CmdHelper.describe(cmdMerge)} [MsgId ${msgId}]:`;
    if (responseStatus !== 0) {
      const isRepeat = RequestCallbacks.isRepeat(msgId);
      this._networkTips?.responseErrorCode(responseStatus, isRepeat);
      if (!isRepeat) output.error(`发现错误码${responseStatus}! ${command}`, envelope);
    }
    this.resetReceiveMsgTimer();
    if (cmdCode === NetHeartCmd) {
      this.onHeartbeat(dataContent);
      return;
    }
    Logger.logNet2(envelope, `服务端返回${command}`);
    this.settle(cmdMerge, msgId);

    const listeners = this._listener.get(String(cmdMerge)) ?? [];
    if (listeners.length === 0) Logger.logNet(`注意！不存在关于协议${CmdHelper.describe(cmdMerge)}的监听`);
    // A message without fields has no bytes, and a peer may leave those out.
    const answer = responseStatus !== 0 ? responseStatus : (dataContent ?? new Uint8Array());
    const tell = (): void => {
      for (const listener of listeners) this._callbackExecuter(msgId, listener, answer);
    };
    RequestCallbacks.answered(msgId, tell, responseStatus !== 0);
  }

  private onHeartbeat(body: Uint8Array | undefined): void {
    this.resetHearbeatTimer();
    const serverTime = body && decoded(LongValue, body);
    if (serverTime) DateHelper.onEquationOfTime(NumberHelper.getNum(serverTime.value), NetNode.IS_LOGIN);
    const time = DateHelper.getTime();
    Logger.logNet(`心跳 ◉ [${time}][${DateHelper.formatFromTimestamp(time)}]`);
  }

  /**
   * An answer settles its request, and one without an id the oldest of its command; so does the gate when none comes. The busy sign
   * doesn't wait for requests that have asked for none.
   */
  settle(cmdMerge: number, msgId = 0): void {
    const isMeant = (pending: { key: string; msgId: number }): boolean =>
      msgId ? pending.msgId === msgId : pending.key === String(cmdMerge);
    const index = this._requests.findIndex(isMeant);
    if (index < 0) return;
    const [settled] = this._requests.splice(index, 1);
    const left = this._requests;
    if (settled?.showTips && !left.some(({ showTips }) => showTips)) this.updateNetTips(NetTipsType.Requesting, false);
    if (left.length > 0)
      Logger.logNet(
        `请求队列中还有【${left.length}】个请求在等待${CmdHelper.describe(cmdMerge)}${left.map(({ key }) => key)}`,
      );
  }
}
