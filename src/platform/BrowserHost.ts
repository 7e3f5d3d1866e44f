import { endIdleConnections } from "../engine/web/Line.ts";
import type { ChannelSdk } from "./channel/ChannelSdk.ts";
import { ForgivingStorage } from "./ForgivingStorage.ts";
import type { Host, HostFlags, HttpAnswer, HttpCall, HttpRequest, NetworkKind, Socket, SocketEvents } from "./Host.ts";
import { MemoryStorage } from "./MemoryStorage.ts";
import type { NativeApp } from "./native/NativeApp.ts";

const states = ["connecting", "open", "closing", "closed"] as const;

/** The web page as a host: in a browser, or in the view of the phone app. */
export class BrowserHost implements Host {
  /** The app's shell sets it before the page's scripts run. */
  readonly native = (globalThis as { nativeApp?: NativeApp }).nativeApp;
  readonly flags: HostFlags = {
    native: this.native !== undefined,
    browser: this.native === undefined,
    mobile: navigator.maxTouchPoints > 0 && matchMedia("(pointer: coarse)").matches,
    wechat: false,
    preview: false,
  };
  readonly pageAddress = location.href;
  readonly storage = new ForgivingStorage(pageStorage());

  /** The page's own script sets it. */
  get channelSdk(): ChannelSdk | undefined {
    return (globalThis as { channelSdk?: ChannelSdk }).channelSdk;
  }

  request(request: HttpRequest, answer: HttpAnswer): HttpCall {
    const call = new XMLHttpRequest();
    call.open(request.method, request.address);
    if (request.binary) call.responseType = "arraybuffer";
    if (request.timeout) call.timeout = request.timeout;
    for (const [name, value] of Object.entries(request.headers ?? {})) call.setRequestHeader(name, value);
    call.onload = () => {
      answer.onLoad(call.status, request.binary ? new Uint8Array(call.response as ArrayBuffer) : call.responseText);
    };
    call.onerror = () => answer.onError();
    // By the browser, as when the page stops its loading.
    call.onabort = () => answer.onError();
    call.ontimeout = () => {
      // The next try mustn't wait on the same dead line.
      void endIdleConnections(new URL("/", new URL(request.address, this.pageAddress)).href);
      answer.onTimeout();
    };
    call.send(request.body as XMLHttpRequestBodyInit | undefined);
    return {
      abort: () => {
        call.onabort = null;
        call.abort();
      },
    };
  }

  openSocket(address: string, events: SocketEvents): Socket {
    const socket = new WebSocket(address);
    socket.binaryType = "arraybuffer";
    socket.onopen = () => events.onOpen();
    socket.onmessage = ({ data }) => {
      if (data instanceof ArrayBuffer) events.onMessage(new Uint8Array(data));
      else events.onError("a text came where bytes were expected");
    };
    socket.onerror = () => events.onError(`the connection to ${address} failed`);
    socket.onclose = ({ code, reason }) => events.onClose(code, reason);
    return {
      get state() {
        return states[socket.readyState]!;
      },
      send: (data) => socket.send(data as Uint8Array<ArrayBuffer>),
      close: (code, reason) => socket.close(code, reason),
    };
  }

  openLink(address: string): void {
    window.open(address, "_blank", "noopener");
  }

  restart(): void {
    location.reload();
  }

  /** A page may only close itself when a script has opened it; otherwise it goes blank. */
  exit(): void {
    window.close();
    location.replace("about:blank");
  }

  showTrouble(isBad: boolean): void {
    const line = document.querySelector<HTMLElement>("#trouble");
    if (line) line.hidden = !isBad;
  }

  copyText(text: string): void {
    // A page without the right to it, or without a secure address, can't.
    navigator.clipboard?.writeText(text).catch(() => {});
  }

  vibrate(kind: "light" | "medium" | "heavy" | "long"): void {
    navigator.vibrate?.(VIBRATIONS[kind]);
  }

  battery(done: (level: number) => void): void {
    const { getBattery } = device;
    if (!getBattery) return done(1);
    getBattery.call(navigator).then(
      ({ level }) => done(level),
      () => done(1),
    );
  }

  get networkKind(): NetworkKind {
    if (!navigator.onLine) return "none";
    return device.connection?.type === "cellular" ? "mobile" : "local";
  }
}

/** Milliseconds. */
const VIBRATIONS = { light: 15, medium: 25, heavy: 40, long: 400 };

/** What only some browsers tell. */
const device: Navigator & {
  getBattery?: () => Promise<{ level: number }>;
  connection?: { type?: string };
} = navigator;

/** A page whose visitor forbids storage is still playable: it forgets when it is closed. */
function pageStorage(): Host["storage"] {
  try {
    localStorage.getItem("");
    return localStorage;
  } catch {
    return new MemoryStorage();
  }
}
