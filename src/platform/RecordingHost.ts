/*
 * Stands in for a real host by noting what the client asks and leaving the replies to the test. A
 * request is answered through the `answer` kept in its record, a socket through `accept` and
 * `end`, and neither does anything by itself. Actions without a reply go as texts into one list,
 * so their order can be checked, while battery, network and trouble are plain fields to set or
 * read.
 */
import type { ChannelSdk } from "./channel/ChannelSdk.ts";
import type { Host, HostFlags, HttpAnswer, HttpCall, HttpRequest, NetworkKind, Socket, SocketEvents } from "./Host.ts";
import { MemoryStorage } from "./MemoryStorage.ts";
import type { WeChat } from "./minigame/WeChat.ts";
import type { NativeApp } from "./native/NativeApp.ts";

/** A host for tests: it keeps its storage in memory, records every request and socket, and answers only what it is told. */
export class RecordingHost implements Host {
  readonly flags: HostFlags = { native: false, browser: true, mobile: false, wechat: false, preview: false };
  pageAddress = "";
  readonly storage = new MemoryStorage();
  readonly requests: RecordedRequest[] = [];
  readonly sockets: RecordedSocket[] = [];
  /** Links that were opened, restarts and exits, copied texts and vibrations. */
  readonly calls: string[] = [];
  batteryLevel = 1;
  networkKind: NetworkKind = "local";
  hasTrouble = false;
  native?: NativeApp;
  weChat?: WeChat;
  channelSdk?: ChannelSdk;

  request(request: HttpRequest, answer: HttpAnswer): HttpCall {
    const record: RecordedRequest = { ...request, answer, aborted: false };
    this.requests.push(record);
    // Only marks the record: the `answer` in it still works, so it's up to the test not to call it
    // after an abort.
    return { abort: () => void (record.aborted = true) };
  }

  openSocket(address: string, events: SocketEvents): Socket {
    const socket = new RecordedSocket(address, events);
    this.sockets.push(socket);
    return socket;
  }

  openLink(address: string): void {
    this.calls.push(`open ${address}`);
  }

  restart(): void {
    this.calls.push("restart");
  }

  exit(): void {
    this.calls.push("exit");
  }

  showTrouble(isBad: boolean): void {
    this.hasTrouble = isBad;
  }

  copyText(text: string): void {
    this.calls.push(`copy ${text}`);
  }

  vibrate(kind: "light" | "medium" | "heavy" | "long"): void {
    this.calls.push(`vibrate ${kind}`);
  }

  battery(done: (level: number) => void): void {
    // Calls back before it returns, so a test needs no waiting.
    done(this.batteryLevel);
  }
}

export interface RecordedRequest extends HttpRequest {
  answer: HttpAnswer;
  aborted: boolean;
}

export class RecordedSocket implements Socket {
  state: Socket["state"] = "connecting";
  readonly sent: Uint8Array[] = [];

  constructor(
    readonly address: string,
    readonly events: SocketEvents,
  ) {}

  send(data: Uint8Array): void {
    // A copy, so that a caller who reuses its buffer can't change what was recorded.
    this.sent.push(data.slice());
  }

  close(): void {
    // The close isn't complete until the test calls `end`; a socket that has ended stays "closed".
    if (this.state !== "closed") this.state = "closing";
  }

  /** The server accepts the connection. */
  accept(): void {
    // The state changes before the event, since a listener may look at it at once.
    this.state = "open";
    this.events.onOpen();
  }

  /** The connection ends, by whichever side. */
  end(code = 1006, reason = ""): void {
    this.state = "closed";
    this.events.onClose(code, reason);
  }
}
