import type { Host, HostFlags, HttpAnswer, HttpCall, HttpRequest, Socket, SocketEvents } from "./Host.ts";
import { MemoryStorage } from "./MemoryStorage.ts";

const states = ["connecting", "open", "closing", "closed"] as const;

/** The web page as a host. */
export class BrowserHost implements Host {
  readonly flags: HostFlags = {
    native: false,
    browser: true,
    mobile: navigator.maxTouchPoints > 0 && matchMedia("(pointer: coarse)").matches,
    wechat: false,
    preview: false,
  };
  readonly pageAddress = location.href;
  readonly storage = pageStorage();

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
    call.ontimeout = () => answer.onTimeout();
    call.send(request.body as XMLHttpRequestBodyInit | undefined);
    return { abort: () => call.abort() };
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
}

/** A page whose visitor forbids storage is still playable: it forgets when it is closed. */
function pageStorage(): Host["storage"] {
  try {
    localStorage.getItem("");
    return localStorage;
  } catch {
    return new MemoryStorage();
  }
}
