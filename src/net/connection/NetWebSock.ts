import { type ClockTimer, clock } from "../../engine/base/clock.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { host, type Socket } from "../../platform/Host.ts";

/**
 * Milliseconds that the host has to report a close. A browser does so when the other side has said goodbye, or after a minute:
 * a line that is dead says none.
 */
const GOODBYE = 1000;

export interface ConnectOptions {
  /** Used as it is when present; otherwise the address is made of the three parts below. */
  url?: string;
  protocol?: string;
  ip?: string;
  port?: number | string;
  /** Tries after a close: 0 for none, a negative number for no limit. */
  autoReconnect?: number;
}

/**
 * Stands between a node and the host's sockets. The handlers of a socket are those that its slots held when it connected. Once
 * its end is reported, nothing that it still says counts.
 */
export class NetWebSock {
  onConnected: (() => void) | null = null;
  onMessage: ((data: Uint8Array) => void) | null = null;
  onError: ((reason: string) => void) | null = null;
  onClosed: (() => void) | null = null;
  private _ws: Socket | null = null;
  private isGivenUp = false;
  private end = (): void => {};
  private goodbye?: ClockTimer;

  /** Whether a close is under way whose end hasn't been reported yet. */
  get closing(): boolean {
    return this._ws?.state === "closing";
  }

  connect({ url, protocol, ip, port }: ConnectOptions): boolean {
    if (this._ws?.state === "connecting") {
      Logger.logNet("websocket connecting, wait for a moment...");
      return false;
    }
    const { onConnected, onError, onClosed } = this;
    const whileLive =
      <Values extends unknown[]>(hear: (...values: Values) => void) =>
      (...values: Values): void => {
        if (this._ws === socket) hear(...values);
      };
    this.goodbye?.cancel();
    this.isGivenUp = false;
    this.end = whileLive(() => {
      this._ws = null;
      this.goodbye?.cancel();
      onClosed?.();
    });
    const socket = host.openSocket(url ?? `${protocol}://${ip}:${port}`, {
      onOpen: whileLive(() => onConnected?.()),
      onMessage: whileLive((data) => this.onMessage?.(data)),
      onError: whileLive((reason) => {
        if (!this.isGivenUp) onError?.(reason);
      }),
      onClose: this.end,
    });
    this._ws = socket;
    return true;
  }

  /** 1 when the bytes went to an open socket, else -1. */
  send(bytes: Uint8Array): 1 | -1 {
    if (this._ws?.state !== "open") return -1;
    // The mini-game platform sends the whole buffer that lies under a view.
    this._ws.send(host.flags.wechat ? bytes.slice() : bytes);
    return 1;
  }

  close(code?: number, reason?: string): void {
    const socket = this._ws;
    if (!socket || socket.state === "closed" || socket.state === "closing") return;
    // Hosts report what we give up as failed; that is no news to anybody.
    this.isGivenUp = true;
    this.goodbye = clock.after(GOODBYE, this.end);
    socket.close(code, reason);
  }
}
