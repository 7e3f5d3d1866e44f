import { lineIsBack } from "../../engine/assets/Pauses.ts";
import { type ClockTimer, clock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { say } from "../../framework/text/say.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import { vemo } from "../../framework/vemo.ts";
import { AnswerListeners, type ResponseHandler } from "./AnswerListeners.ts";
import { CmdHelper, NetHeartCmd, NetHeartSubCmd } from "./CmdHelper.ts";
import { NetEvent } from "./NetEvent.ts";
import { type ConnectOptions, NetWebSock } from "./NetWebSock.ts";
import { RequestCallbacks } from "./RequestCallbacks.ts";

export enum NetNodeState {
  Closed,
  Connecting,
  Checking,
  Working,
}

export enum NetTipsType {
  Connecting,
  ReConnecting,
  Requesting,
}

/**
 * Milliseconds. A heartbeat that is so late by the date was held up by a machine that slept, for a hidden page gets a turn every
 * minute. Pushes may have been lost meanwhile, even if the connection still seems to live: the next one begins with all news.
 */
const SLEPT = 120_000;

/** Milliseconds. By a timer that is so late, the client was too busy to hear what the server has said meanwhile. */
const BUSY = 500;

const stateNames = ["已关闭", "连接中", "验证中", "可传输数据"];

/** All that the node needs to know of the protocol: the bytes of a heartbeat. */
export interface ProtocolHelper {
  getHearbeat(): Uint8Array;
}

/** Tells the player how the connection fares. */
export interface NetworkTips {
  connectTips(on: boolean): void;
  reconnectTips(on: boolean): void;
  requestTips(on: boolean): void;
  /** An expected one needs no words, unless it ends the connection. */
  responseErrorCode(code: number, isExpected?: boolean): void;
  netErrorTipWindow(text: string): void;
  errorTipWindow(text: string): void;
  /** The connection is back, so nothing needs to be said about its loss any more. */
  connectionBack(): void;
}

interface Pending {
  /** The merged id of its command, as text. */
  readonly key: string;
  readonly msgId: number;
  /** Whether the busy sign shows for it. */
  readonly showTips: boolean;
}

export type CallbackExecuter = (msgId: number, listener: ResponseHandler, data: Uint8Array | number) => void;

/**
 * Keeps one connection to a game server alive: heartbeats, a watchdog over what arrives, new tries after a close. All
 * requests leave through it, and it knows who hears which answer.
 */
export class NetNode extends AnswerListeners {
  /** Whether the player is verified on the present connection. The login sets it, the node only clears it. */
  static IS_LOGIN = false;

  /** Set when the client itself ends the connection for good; the next login clears it. */
  BAN_RECONNECT = false;
  protected _state = NetNodeState.Closed;
  /** Those that wait for their answers, the oldest first. */
  protected _requests: Pending[] = [];
  protected _networkTips: NetworkTips | null = null;
  protected _callbackExecuter: CallbackExecuter = (msgId, listener, data) => listener(msgId, data);
  /** Checks a fresh connection before it is used, then calls back. */
  protected _connectedCallback: ((checked: () => void) => void) | null = null;

  private _socket: NetWebSock | null = null;
  /** The socket of the last accepted connect. What older ones still report is outdated. */
  private liveSocket: NetWebSock | null = null;
  private _isSocketInit = false;
  private _protocolHelper!: ProtocolHelper;
  private _connectOptions: ConnectOptions | null = null;
  private _autoReconnect = 0;
  private _reconnecting = false;
  /** The connect that was asked for while the connection was closing. */
  private afterClose?: () => void;
  private unsent: Uint8Array[] = [];

  private readonly _heartTime = 10_000;
  private readonly _receiveTime = 15_000;
  private readonly _reconnetTimeOut = 2_000;
  private _keepAliveTimer?: ClockTimer;
  private _receiveMsgTimer?: ClockTimer;
  private _reconnectTimer?: ClockTimer;

  get state(): NetNodeState {
    return this._state;
  }
  get awaitsAnswers(): boolean {
    return this._requests.length > 0;
  }

  init(
    socket: NetWebSock,
    protocolHelper: ProtocolHelper,
    networkTips: NetworkTips | null = null,
    callbackExecuter: CallbackExecuter | null = null,
  ): void {
    Logger.logNet("初始化网络Node");
    this._socket = socket;
    this._protocolHelper = protocolHelper;
    this._networkTips = networkTips;
    if (callbackExecuter) this._callbackExecuter = callbackExecuter;
  }

  /**
   * False when it is refused; `onFail` is called only when the socket refuses. While the connection is closing, the new one
   * begins as soon as it has closed.
   */
  connect(options: ConnectOptions, onFail?: () => void): boolean {
    const socket = this._socket;
    if (this.closing) {
      this.afterClose = () => void this.connect(options, onFail);
      return true;
    }
    if (!socket || this._state !== NetNodeState.Closed) {
      Logger.logNet(`连接错误,${socket ? "" : "socket 为 null,"}已在连接状态${this._state}`);
      return false;
    }
    NetNode.IS_LOGIN = false;
    if (!this._isSocketInit) this.initSocket(socket);
    Logger.logNet2(options, "发起连接:");
    if (!socket.connect(options)) {
      this.updateNetTips(NetTipsType.Connecting, false);
      Logger.logNet2(socket, "连接失败,this._socket:");
      if (!this._reconnectTimer) this._reconnecting = false;
      onFail?.();
      return false;
    }
    this.cancelTry();
    this.liveSocket = socket;
    this._state = NetNodeState.Connecting;
    // On a line that came back a new try gets through, while one that began without it may stand for a minute.
    this.resetReceiveMsgTimer();
    // A login's first connection has all its tries, however the last login's ended.
    if (options !== this._connectOptions) {
      this.BAN_RECONNECT = false;
      this._autoReconnect = options.autoReconnect ?? this._autoReconnect;
    }
    this._connectOptions = options;
    this.updateNetTips(NetTipsType.Connecting, true);
    return true;
  }

  /** By hand. */
  reConnect(): void {
    if (!this._connectOptions) {
      Logger.logNet("重连错误，重连配置为空");
      return;
    }
    if (this.closing) this.afterClose = () => this.reConnect();
    else this.tryAgain(() => this.delayNetErrorTipWindowAsync(say("与服务器断开"), 100));
  }

  /** After an error: a fresh socket. The close of the old one still arrives, and starts the reconnect. */
  resetWebSocket(): void {
    const socket = this._socket;
    if (socket) {
      socket.close();
      socket.onConnected = socket.onMessage = socket.onError = socket.onClosed = null;
    }
    this.dropRequests();
    this._isSocketInit = false;
    this._state = NetNodeState.Closed;
    this._socket = new NetWebSock();
  }

  /** The close that the socket then reports does the rest. */
  closeSocket(banReconnect: boolean, code?: number, reason?: string): void {
    Logger.logNet(`closeSocket. banReconnect:${banReconnect}`);
    this.BAN_RECONNECT = banReconnect;
    if (banReconnect) this.abandonTry();
    this._socket?.close(code, reason);
  }

  close(code?: number, reason?: string): void {
    this.abandonTry();
    this.cleanListeners();
    this.dropRequests();
    this.updateNetTips(NetTipsType.Connecting, false);
    this.updateNetTips(NetTipsType.ReConnecting, false);
    if (this._socket) this._socket.close(code, reason);
    else this._state = NetNodeState.Closed;
  }

  /** 1 when sent, 0 when kept until the connection works, -1 when it can't go out. Nobody waits for an answer. */
  send(bytes: Uint8Array, key: string, force = false): number {
    if (this._state === NetNodeState.Working || force) return this._socket?.send(bytes) ?? -1;
    const name = stateNames[this._state];
    if (this._state === NetNodeState.Closed) {
      Logger.logNetError(`当前状态为【${name}】,请求错误[${key}]`);
      return -1;
    }
    Logger.logNet(`当前状态为【${name}】,繁忙并缓冲发送数据`);
    this.unsent.push(bytes);
    return 0;
  }

  request(cmd: number, bytes: Uint8Array, showTips = true, force = false, msgId = 0): boolean {
    return this.base_request(String(cmd), bytes, showTips, force, msgId);
  }

  /** Refused while a request of the same command waits for its answer. */
  requestUnique(cmd: number, bytes: Uint8Array, showTips = true, force = false, msgId = 0): boolean {
    const key = String(cmd);
    if (this._requests.some((pending) => pending.key === key)) {
      Logger.logNet(`命令【${key}】重复请求`);
      return false;
    }
    return this.base_request(key, bytes, showTips, force, msgId);
  }

  base_request(key: string, bytes: Uint8Array, showTips = true, force = false, msgId = 0): boolean {
    if (this._state !== NetNodeState.Working && !force) return false;
    // What hasn't left gets no answer: waiting for it would block the command and the screen.
    if (this._socket?.send(bytes) !== 1) return false;
    this._requests.push({ key, msgId, showTips });
    if (showTips) this.updateNetTips(NetTipsType.Requesting, true);
    return true;
  }

  isAutoReconnect(): boolean {
    return this._autoReconnect !== 0;
  }

  rejectReconnect(): void {
    this._autoReconnect = 0;
    this.abandonTry();
  }

  onMessage(_data: Uint8Array): void {}

  protected resetReceiveMsgTimer(): void {
    this._receiveMsgTimer?.cancel();
    const due = clock.now() + this._receiveTime;
    this._receiveMsgTimer = clock.after(this._receiveTime, () => {
      if (clock.now() - due > BUSY) return this.resetReceiveMsgTimer();
      output.warn("消息超时,接收消息定时器关闭网络连接");
      this._socket?.close();
    });
  }

  /** Set when the connection opens and at every answer to a heartbeat, so an unanswered one is followed by one more only. */
  protected resetHearbeatTimer(): void {
    this._keepAliveTimer?.cancel();
    const due = clock.date() + this._heartTime;
    this._keepAliveTimer = clock.after(this._heartTime, () => {
      const late = clock.date() - due;
      if (late >= SLEPT) return this._socket?.close();
      this.doHearbeatTimer();
      // Its answer gets the time that it always has.
      if (late > BUSY && this._receiveMsgTimer) this.resetReceiveMsgTimer();
    });
  }

  protected updateNetTips(kind: NetTipsType, on: boolean): void {
    if (kind === NetTipsType.Requesting) this._networkTips?.requestTips(on);
    else if (kind === NetTipsType.Connecting) this._networkTips?.connectTips(on);
    else this._networkTips?.reconnectTips(on);
  }

  private get closing(): boolean {
    return this._state !== NetNodeState.Closed && Boolean(this._socket?.closing);
  }

  private initSocket(socket: NetWebSock): void {
    const whileLive =
      <Values extends unknown[]>(handle: (...values: Values) => void) =>
      (...values: Values): void => {
        if (this.liveSocket === socket) handle.apply(this, values);
      };
    socket.onConnected = whileLive(this.onConnected);
    socket.onMessage = whileLive(this.onMessage);
    socket.onError = whileLive(this.onError);
    socket.onClosed = whileLive(this.onClosed);
    this._isSocketInit = true;
  }

  private onConnected(): void {
    // Until the first message comes, the login itself sees to it that somebody answers.
    this._receiveMsgTimer?.cancel();
    this._receiveMsgTimer = undefined;
    this.BAN_RECONNECT = false;
    Logger.logNet(`连接成功(BAN_RECONNECT:${this.BAN_RECONNECT}):`);
    lineIsBack();
    this._autoReconnect = this._connectOptions?.autoReconnect ?? this._autoReconnect;
    if (this._connectedCallback) {
      this._state = NetNodeState.Checking;
      this._connectedCallback(() => this.onChecked());
    } else this.onChecked();
    this.resetHearbeatTimer();
    this.doHearbeatTimer();
    Logger.logNet(`当前网络状态【${stateNames[this._state]}】`);
    vemo.message.dispatchEvent(NetEvent.GameServerConnected);
  }

  private onChecked(): void {
    Logger.logNet("连接鉴权成功");
    this._state = NetNodeState.Working;
    this.updateNetTips(NetTipsType.Connecting, false);
    this.updateNetTips(NetTipsType.ReConnecting, false);
    this._networkTips?.connectionBack();
    for (const bytes of this.unsent.splice(0)) this._socket?.send(bytes);
    if (!this._reconnecting) return;
    this._reconnecting = false;
    vemo.message.dispatchEvent(NetEvent.GameServerReconnected);
  }

  private onClosed(): void {
    NetNode.IS_LOGIN = false;
    this._state = NetNodeState.Closed;
    this.clearAllTimer();
    this.dropRequests();
    Logger.logNet("连接关闭");
    vemo.message.dispatchEvent(NetEvent.GameServerDisconnect);
    if (this.state !== NetNodeState.Closed) return; // A listener has connected anew.

    const next = this.afterClose;
    this.afterClose = undefined;
    if (next) {
      next();
      return;
    }
    if (!this.BAN_RECONNECT && this.isAutoReconnect()) {
      this.updateNetTips(NetTipsType.ReConnecting, true);
      this._reconnecting = true;
      this._reconnectTimer = clock.after(this._reconnetTimeOut, () => this.onReconnectTimer());
      vemo.message.dispatchEvent(NetEvent.GameServerReconnecting);
      return;
    }
    this._reconnecting = false;
    vemo.message.dispatchEvent(NetEvent.GameServerClosed);
    if (!this.BAN_RECONNECT) this.delayNetErrorTipWindowAsync(say("已断开连接"), 0);
  }

  private onError(reason: string): void {
    NetNode.IS_LOGIN = false;
    this._state = NetNodeState.Closed;
    output.error(reason);
    Logger.logNetError2(reason, "网络错误");
    vemo.message.dispatchEvent(NetEvent.GameServerError, reason);
    this.resetWebSocket();
    // Who gives the connection up on this news says why himself.
    if (!this.BAN_RECONNECT) this.delayNetErrorTipWindowAsync(say("与服务器断开"), 0);
  }

  private onReconnectTimer(): void {
    this._reconnectTimer = undefined;
    this._socket?.close();
    this.tryAgain();
    if (this._autoReconnect > 0) this._autoReconnect--;
  }

  private tryAgain(onFail?: () => void): void {
    if (this.connect(this._connectOptions!, onFail)) this._reconnecting = true;
  }

  private cancelTry(): void {
    this.clearAllTimer();
    this._reconnecting = false;
    this.afterClose = undefined;
  }

  /** No reconnect is wanted any more, so the player isn't kept waiting for one. */
  private abandonTry(): void {
    if (this._reconnectTimer) this.updateNetTips(NetTipsType.ReConnecting, false);
    this.cancelTry();
  }

  private clearAllTimer(): void {
    this._keepAliveTimer?.cancel();
    this._receiveMsgTimer?.cancel();
    this._reconnectTimer?.cancel();
    this._reconnectTimer = undefined;
  }

  /** The next connection answers nothing that was asked on this one. */
  private dropRequests(): void {
    this._requests = [];
    this.unsent = [];
    RequestCallbacks.clearListen();
    this.updateNetTips(NetTipsType.Requesting, false);
  }

  private doHearbeatTimer(): void {
    Logger.logNet("心跳 ○");
    DateHelper.onRequestClientTime();
    const key = CmdHelper.getMergeCmd(NetHeartCmd, NetHeartSubCmd);
    this.send(this._protocolHelper.getHearbeat(), String(key));
  }

  private delayNetErrorTipWindowAsync(text: string, delay: number): void {
    const open = (): void => {
      if (this._state === NetNodeState.Working) return;
      Logger.logNet("打开网络错误弹窗");
      this._networkTips?.netErrorTipWindow(text);
    };
    if (delay > 0) clock.after(delay, open);
    else open();
  }
}
