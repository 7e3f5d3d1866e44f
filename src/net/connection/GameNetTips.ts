import { type ClockTimer, clock } from "../../engine/base/clock.ts";
import { touches } from "../../engine/input/touches.ts";
import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { say } from "../../framework/text/say.ts";
import { vemo } from "../../framework/vemo.ts";
import { host } from "../../platform/Host.ts";
import { netSlots } from "../slots.ts";
import { NetEvent } from "./NetEvent.ts";
import type { NetworkTips } from "./NetNode.ts";
import { PATIENCE } from "./RequestCallbacks.ts";

/** The server has shut the player out: only a restart or a new login helps. */
const SHUT_OUT = new Set([-1000, -1001, -1002, -1005, -1006, -1007, -1008, 100]);
/** The connection was taken away, and may be taken up again. */
const CUT_OFF = new Set([-1003, -1004]);
const CONNECT_ANEW = 103;

interface Connection {
  disconnect(banReconnect?: boolean): void;
  reconnect(): void;
}

/** What the player sees of the connection: the busy sign, toasts and dialogs. */
export class GameNetTips implements NetworkTips {
  private closeNetError?: () => void;
  private patience?: ClockTimer;

  constructor(private readonly connection: Connection) {}

  connectTips(on: boolean): void {
    this.busy(on, 1, say("正在连接中.."));
  }

  reconnectTips(on: boolean): void {
    vemo.log.logNet(`转圈-重连:${on}`);
    this.busy(on, 0, say("重新连接中.."));
  }

  /** What follows from a tap keeps touches away only as long as one request may, however many follow from each other. */
  requestTips(on: boolean): void {
    const isTappedFor = on && touches.isAnswering;
    const left = touches.answeredAt + PATIENCE - clock.now();
    if (isTappedFor && left <= 0) return;
    this.patience?.cancel();
    this.busy(on, 2, say("正在请求中.."));
    if (isTappedFor) this.patience = clock.after(left, () => this.requestTips(false));
  }

  /** Every failure of the server comes here before its listener hears of it. */
  responseErrorCode(code: number, isExpected = false): void {
    if (code === CONNECT_ANEW) {
      vemo.message.dispatchEvent(NetEvent.DisconnectAndReConnet);
      return;
    }
    const text = this.getErrorCodeText(code);
    if (SHUT_OUT.has(code)) {
      this.connection.disconnect(true);
      vemo.message.dispatchEvent(NetEvent.ShutOut);
      this.errorTipWindow(text);
    } else if (CUT_OFF.has(code)) {
      this.connection.disconnect(true);
      this.open(say("断开连接"), () => this.takeUpAgain());
    } else if (text && !isExpected) {
      vemo.gui.toast(text);
      vemo.log.logNetError(`响应错误码[${code}] ${text}`);
    }
  }

  getErrorCodeText(code: number): string {
    return LocalizationManager.instance.getError(code);
  }

  /** One for a row of failed tries; it goes when the connection is back. */
  netErrorTipWindow(text: string): void {
    if (this.closeNetError) return;
    const reconnect = (): void => this.connection.reconnect();
    this.closeNetError = this.open(text, reconnect, () => {
      this.closeNetError = undefined;
    });
  }

  errorTipWindow(text: string): void {
    this.open(text);
  }

  connectionBack(): void {
    this.closeNetError?.();
    this.closeNetError = undefined;
  }

  /** Who is in the game gets the usual tries again, and hears when they fail. Above the login one tap puts the dialog away. */
  private takeUpAgain(): void {
    if (GameManager.playerUid !== 0n) this.connection.disconnect(false);
    this.connection.reconnect();
  }

  private open(contentText: string, onReconnect?: () => void, onClosed = (): void => {}): (() => void) | undefined {
    const { native } = host.flags;
    return netSlots.openTips?.(
      {
        titleText: say("提示"),
        contentText,
        sureBtnText: native ? say("重新登陆") : say("重启游戏"),
        sureCallBack: () => (native ? netSlots.sdk?.onLogout() : netSlots.sdk?.restartGame()),
        ...(onReconnect && { cancelBtnText: say("重新连接"), cancelCallBack: onReconnect }),
        backgroundClose: false,
      },
      onClosed,
    );
  }

  private busy(on: boolean, delay: number, text: string): void {
    if (on) TipsManager.netInstableOpen(delay, text);
    else TipsManager.netInstableClose();
  }
}
