import type { ChannelSdk } from "./channel/ChannelSdk.ts";
import type { WeChat } from "./minigame/WeChat.ts";
import type { NativeApp } from "./native/NativeApp.ts";

/**
 * What the place gives in which the client runs: a browser, the mini-game platform, the phone app, or a test.
 * The game asks this one object and never finds out which of them it is, but by the flags.
 */
export interface Host {
  readonly flags: HostFlags;
  /** The address of the page with its parameters; empty where there is no page. */
  readonly pageAddress: string;
  readonly storage: TextStorage;
  request(request: HttpRequest, answer: HttpAnswer): HttpCall;
  openSocket(address: string, events: SocketEvents): Socket;
  openLink(address: string): void;
  /** Starts the client anew. */
  restart(): void;
  exit(): void;

  /** Says in the host's own way that the network is bad, for as long as the game has nothing to say it with. */
  showTrouble(isBad: boolean): void;
  copyText(text: string): void;
  /** "light", "medium" and "heavy" are short. A device that can't vibrate does nothing. */
  vibrate(kind: "light" | "medium" | "heavy" | "long"): void;
  /** Tells how full the battery is, from 0 to 1. A device without one says 1, and one that fails to answer nothing. */
  battery(done: (level: number) => void): void;
  readonly networkKind: NetworkKind;

  /** The phone app around the client; none elsewhere. */
  readonly native?: NativeApp;
  /** The mini-game platform's own services; none elsewhere. */
  readonly weChat?: WeChat;
  /** The SDK of the channel to which the page belongs; none elsewhere. */
  readonly channelSdk?: ChannelSdk;
}

/** The local network costs the player nothing, the mobile one may. */
export type NetworkKind = "local" | "mobile" | "none";

export interface HostFlags {
  native: boolean;
  browser: boolean;
  mobile: boolean;
  wechat: boolean;
  /** The editor's preview; off in every shipped build. */
  preview: boolean;
}

export interface TextStorage {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
  clear(): void;
}

export interface HttpRequest {
  method: "GET" | "POST";
  address: string;
  headers?: Record<string, string>;
  body?: string | Uint8Array;
  /** Milliseconds; none means the host's own limit. */
  timeout?: number;
  /** Whether the answer's body is wanted as bytes instead of text. */
  binary?: boolean;
}

/** Exactly one of these is called, later than the request, unless the call was aborted. */
export interface HttpAnswer {
  onLoad(status: number, body: string | Uint8Array): void;
  onError(): void;
  onTimeout(): void;
}

export interface HttpCall {
  abort(): void;
}

/** Every socket ends with `onClose`, also after an error. Nothing is called before `openSocket` has returned. */
export interface SocketEvents {
  onOpen(): void;
  onMessage(data: Uint8Array): void;
  onError(reason: string): void;
  onClose(code: number, reason: string): void;
}

export interface Socket {
  readonly state: "connecting" | "open" | "closing" | "closed";
  send(data: Uint8Array): void;
  close(code?: number, reason?: string): void;
}

export let host: Host;

export function useHost(next: Host): void {
  host = next;
}
