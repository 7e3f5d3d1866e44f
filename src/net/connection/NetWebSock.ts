import { Logger } from "../../framework/log/Logger.ts";
import { host, type Socket } from "../../platform/Host.ts";

export interface ConnectOptions {
  /** Used as it is when present; otherwise the address is made of the three parts below. */
  url?: string;
  protocol?: string;
  ip?: string;
  port?: number | string;
  /** Tries after a close: 0 for none, a negative number for no limit. */
  autoReconnect?: number;
}

/** Stands between a node and the host's sockets. The handlers of a socket are those that its slots held when it connected. */
export class NetWebSock {
  onConnected: (() => void) | null = null;
  onMessage: ((data: Uint8Array) => void) | null = null;
  onError: ((reason: string) => void) | null = null;
  onClosed: (() => void) | null = null;
  private _ws: Socket | null = null;
  private abandoned: Socket | null = null;

  /** Whether a close is under way whose end the host hasn't reported yet. */
  get closing(): boolean {
    return this._ws?.state === "closing";
  }

  connect({ url, protocol, ip, port }: ConnectOptions): boolean {
    if (this._ws?.state === "connecting") {
      Logger.logNet("websocket connecting, wait for a moment...");
      return false;
    }
    const { onConnected, onError, onClosed } = this;
    const socket = host.openSocket(url ?? `${protocol}://${ip}:${port}`, {
      onOpen: () => onConnected?.(),
      onMessage: (data) => this.onMessage?.(data),
      onError: (reason) => {
        if (this.abandoned !== socket) onError?.(reason);
      },
      onClose: () => onClosed?.(),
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
    // Hosts report an attempt that we give up as failed; that is no news to anybody.
    if (socket.state === "connecting") this.abandoned = socket;
    socket.close(code, reason);
  }
}
