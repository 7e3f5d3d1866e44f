/*
 * Types the part of the platform's global object on which `MiniGameHost` builds its requests,
 * sockets and storage. A request reports through the callbacks in its own options and hands back a
 * task to abort it, whereas a socket task takes its listeners after it has been made. Storage
 * calls give their result directly.
 */
import type { Answer, WeChat } from "./WeChat.ts";

/** What the host needs besides: the network, and storage. */
export interface HostGlobal extends WeChat {
  request(options: RequestOptions): RequestTask;
  connectSocket(options: { url: string }): SocketTask;
  onNetworkStatusChange(listener: (status: { networkType: string }) => void): void;

  /**
   * Not always a text, so the reader has to check the type.
   */
  getStorageSync(key: string): unknown;
  setStorageSync(key: string, value: string): void;
  removeStorageSync(key: string): void;
  clearStorageSync(): void;
}

export interface RequestOptions extends Answer<HttpResult> {
  url: string;
  method: "GET" | "HEAD" | "POST";
  header?: Readonly<Record<string, string>> | undefined;
  data?: string | ArrayBuffer | undefined;
  timeout?: number | undefined;
  /** Anything but "json" leaves the text as it is. */
  dataType: "text";
  responseType: "text" | "arraybuffer";
}

export interface RequestTask {
  abort(): void;
  /** Before the body has come. */
  onHeadersReceived(listener: (result: Pick<HttpResult, "header">) => void): void;
}

export interface HttpResult {
  readonly statusCode: number;
  readonly data: string | ArrayBuffer;
  readonly header: Readonly<Record<string, string>>;
}

export interface SocketTask {
  /**
   * Takes a whole `ArrayBuffer`, so a view of a larger one has to be copied out first.
   */
  send(options: { data: ArrayBuffer }): void;
  close(options: { code?: number | undefined; reason?: string | undefined }): void;
  onOpen(listener: () => void): void;
  onMessage(listener: (message: { data: string | ArrayBuffer }) => void): void;
  onError(listener: (error: { errMsg: string }) => void): void;
  onClose(listener: (end: { code: number; reason: string }) => void): void;
}
