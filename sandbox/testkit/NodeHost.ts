/*
 * Lets tests use the real network: it overrides the two network methods of the recording host with
 * fetch and the ws library, and turns their outcomes into the caller's callbacks. A request ends
 * in at most one of load, timeout or error, while a socket goes on reporting through its events.
 */
import { WebSocket } from "ws";
import type { HttpAnswer, HttpCall, HttpRequest, Socket, SocketEvents } from "../../src/platform/Host.ts";
import { RecordingHost } from "../../src/platform/RecordingHost.ts";

const states = ["connecting", "open", "closing", "closed"] as const;

/** A host for tests that go over the real network. */
export class NodeHost extends RecordingHost {
  override request({ method, address, headers, body, timeout }: HttpRequest, answer: HttpAnswer): HttpCall {
    const control = new AbortController();
    // Without a timeout, or with 0, only the caller's abort can end the request. The limit also
    // covers the reading of the body.
    const signal = timeout ? AbortSignal.any([control.signal, AbortSignal.timeout(timeout)]) : control.signal;
    fetch(address, { method, headers, body: body as string | undefined, signal })
      .then(async (reply) => [reply.status, await reply.text()] as const)
      .then(
        ([status, text]) => answer.onLoad(status, text),
        (error: Error) => {
          // The caller's own abort stays silent. A timeout doesn't abort this controller, so it
          // still gets through.
          if (control.signal.aborted) return;
          if (error.name === "TimeoutError") answer.onTimeout();
          else answer.onError();
        },
      );
    return { abort: () => control.abort() };
  }

  override openSocket(address: string, events: SocketEvents): Socket {
    const socket = new WebSocket(address);
    socket.on("open", () => events.onOpen());
    socket.on("message", (data: Buffer) => events.onMessage(new Uint8Array(data)));
    socket.on("error", (error) => events.onError(error.message));
    socket.on("close", (code, reason) => events.onClose(code, reason.toString()));
    return {
      get state() {
        // readyState runs from 0 to 3, in the order of `states`.
        return states[socket.readyState]!;
      },
      send: (data) => socket.send(data),
      close: (code, reason) => socket.close(code, reason),
    };
  }
}
