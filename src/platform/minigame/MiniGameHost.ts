/*
 * Translates the `Host` interface into calls on the platform's global object, which reports
 * through callbacks in the options or through registered listeners. The constructor wraps storage
 * and starts to follow the network, so `networkKind` can be read at any time. `request` and
 * `openSocket` keep their state in closures, by which an end is told once and an aborted request
 * stays silent. The storage class at the end turns the platform's values into texts or null and
 * stands behind `ForgivingStorage`.
 */
import { output } from "../../engine/base/console.ts";
import { ForgivingStorage } from "../ForgivingStorage.ts";
import type {
  Host,
  HostFlags,
  HttpAnswer,
  HttpCall,
  HttpRequest,
  NetworkKind,
  Socket,
  SocketEvents,
  TextStorage,
} from "../Host.ts";
import type { HostGlobal } from "./HostGlobal.ts";

/** The mini-game platform as a host. */
export class MiniGameHost implements Host {
  readonly flags: HostFlags = { native: false, browser: false, mobile: true, wechat: true, preview: false };
  readonly pageAddress = "";
  readonly storage: TextStorage;
  /**
   * Counts as "local" until the platform has given its first answer.
   */
  networkKind: NetworkKind = "local";
  private hasTrouble = false;

  constructor(readonly weChat: HostGlobal) {
    this.storage = new ForgivingStorage(new MiniGameStorage(weChat));
    const follow = ({ networkType }: { networkType: string }): void => {
      // Whatever is neither "wifi" nor "none" is taken for a line that may cost something: "4g"
      // gives "mobile", and so does a name not known here.
      this.networkKind = networkType === "wifi" ? "local" : networkType === "none" ? "none" : "mobile";
    };
    // Asks for the present kind, since the listener below hears only of changes.
    weChat.getNetworkType({ success: follow });
    weChat.onNetworkStatusChange(follow);
  }

  request({ method, address, headers, body, timeout, binary }: HttpRequest, answer: HttpAnswer): HttpCall {
    let isOver = false;
    const end = (tell: () => void): void => {
      if (!isOver) tell();
      isOver = true;
    };
    // A body of bytes may be a view of a larger buffer. `slice` copies just the bytes in view, so
    // its `buffer` holds nothing else.
    const call = this.weChat.request({
      url: address,
      method,
      header: headers,
      data: typeof body === "object" ? (body.slice().buffer as ArrayBuffer) : body,
      timeout,
      dataType: "text",
      responseType: binary ? "arraybuffer" : "text",
      success: ({ statusCode, data }) =>
        end(() => answer.onLoad(statusCode, typeof data === "string" ? data : new Uint8Array(data))),
      // Only the message tells the two apart: "request:fail timeout" goes to `onTimeout`, one
      // without that word to `onError`.
      fail: ({ errMsg }) => end(() => (errMsg.includes("timeout") ? answer.onTimeout() : answer.onError())),
    });
    return {
      abort: () => {
        // Set first, so that `end` drops a failure reported because of the abort, even one that
        // comes during the call.
        isOver = true;
        call.abort();
      },
    };
  }

  openSocket(address: string, events: SocketEvents): Socket {
    const task = this.weChat.connectSocket({ url: address });
    let state: Socket["state"] = "connecting";
    // `state` alone can't tell this, as "closing" may follow "connecting" as well as "open".
    let hasOpened = false;
    task.onOpen(() => {
      state = "open";
      hasOpened = true;
      events.onOpen();
    });
    task.onMessage(({ data }) => {
      if (typeof data === "string") events.onError("a text came where bytes were expected");
      else events.onMessage(new Uint8Array(data));
    });
    task.onClose(({ code, reason }) => {
      // The close may still be reported after `onError` has ended the socket, and mustn't be told
      // twice.
      if (state === "closed") return;
      state = "closed";
      events.onClose(code, reason);
    });
    task.onError(({ errMsg }) => {
      // A connection that never opened isn't always told to be closed. It ends before the error is heard, since who hears
      // that closes the socket.
      const neverOpened = !hasOpened && state !== "closed";
      if (neverOpened) state = "closed";
      events.onError(errMsg);
      if (neverOpened) events.onClose(1006, errMsg);
    });
    return {
      get state() {
        return state;
      },
      send: (data) => task.send({ data: data.slice().buffer as ArrayBuffer }),
      close: (code, reason) => {
        // Who hears the error may close a socket that has just ended; without this the state would
        // go back from "closed" to "closing".
        if (state === "closed") return;
        state = "closing";
        task.close({ code, reason });
      },
    };
  }

  /** The platform lets a mini-game open no pages. */
  openLink(): void {}

  restart(): void {
    // Where the platform has no restart, leaving is what remains.
    if (this.weChat.restartMiniProgram) this.weChat.restartMiniProgram({});
    else this.exit();
  }

  exit(): void {
    this.weChat.exitMiniProgram({});
  }

  /** The player closes it himself, and reads it once. */
  showTrouble(isBad: boolean): void {
    if (isBad && !this.hasTrouble) {
      this.weChat.showModal({ title: "提示", content: "网络不给力，正在重试…", showCancel: false });
    }
    this.hasTrouble = isBad;
  }

  copyText(data: string): void {
    this.weChat.setClipboardData({ data });
  }

  vibrate(kind: "light" | "medium" | "heavy" | "long"): void {
    if (kind === "long") this.weChat.vibrateLong({});
    else this.weChat.vibrateShort({ type: kind });
  }

  battery(done: (level: number) => void): void {
    this.weChat.getBatteryInfo({
      // The platform counts in percent: 80 becomes 0.8.
      success: ({ level }) => done(level / 100),
      // `done` stays uncalled here, as `Host` allows, so a caller mustn't wait for it.
      fail: ({ errMsg }) => output.log("（微信）电量获取失败", errMsg),
    });
  }
}

class MiniGameStorage implements TextStorage {
  constructor(private readonly weChat: HostGlobal) {}

  /** The platform gives an empty text for what isn't there, and keeps whole records that older clients have stored. */
  getItem(key: string): string | null {
    const value = this.weChat.getStorageSync(key);
    if (value === "" || value === undefined || value === null) return null;
    // A stored record { a: 600 } comes back as the text {"a":600}, which its reader can parse.
    return typeof value === "string" ? value : JSON.stringify(value);
  }
  setItem(key: string, value: string): void {
    // A throw from here reaches `ForgivingStorage`, which then keeps the value itself.
    this.weChat.setStorageSync(key, value);
  }
  removeItem(key: string): void {
    this.weChat.removeStorageSync(key);
  }
  clear(): void {
    this.weChat.clearStorageSync();
  }
}
