/*
 * Joins a client to the game server without a network: requests and socket messages become calls
 * that a timer makes 5 milliseconds later, so an answer without a delay is back after 10. A socket
 * starts as connecting and ends as closed, and it holds a session of the server only from its
 * opening until that end.
 */
import { clock } from "../../../src/engine/base/clock.ts";
import type { HttpAnswer, HttpCall, HttpRequest, Socket, SocketEvents } from "../../../src/platform/Host.ts";
import { RecordingHost } from "../../../src/platform/RecordingHost.ts";
import type { GameServer } from "./GameServer.ts";
import type { Session } from "./Session.ts";

/** Milliseconds that anything takes from one side to the other. */
export const TRAVEL = 5;

/** A host whose requests and sockets reach the server in the same process, on the test's clock. */
export class SandboxHost extends RecordingHost {
  /** Everything that has gone to the game server, as it travels. */
  readonly sent: Uint8Array[] = [];

  /** Whoever connects next reaches the server that is set then. */
  constructor(public server: GameServer) {
    super();
  }

  override request(request: HttpRequest, answer: HttpAnswer): HttpCall {
    const call = super.request(request, answer);
    let open = true;
    // The first of answer and timeout wins; whatever comes later finds `open` false. With a
    // timeout of 8, `onTimeout` runs at 8 and the answer that arrives at 10 is dropped.
    const end = (tell: () => void): void => {
      if (open) tell();
      open = false;
      patience?.cancel();
    };
    const patience = request.timeout ? clock.after(request.timeout, () => end(() => answer.onTimeout())) : undefined;
    clock.after(TRAVEL, () =>
      this.server.request(new URL(request.address, "http://sandbox/"), (reply) => {
        // Nothing more is scheduled, so only the request's timeout can still end the call.
        if (reply === "silent") return;
        clock.after(TRAVEL, () =>
          end(() => (reply === "lost" ? answer.onError() : answer.onLoad(reply.status, reply.body))),
        );
      }),
    );
    return {
      abort: () => {
        open = false;
        call.abort();
      },
    };
  }

  override openSocket(_address: string, events: SocketEvents): Socket {
    return new SandboxSocket(this.server, events, this.sent);
  }
}

class SandboxSocket implements Socket {
  state: Socket["state"] = "connecting";
  private session?: Session;

  constructor(
    private readonly server: GameServer,
    private readonly events: SocketEvents,
    private readonly sent: Uint8Array[],
  ) {
    clock.after(TRAVEL, () => this.open());
  }

  send(data: Uint8Array): void {
    // A copy, since the sender may reuse its buffer while the bytes travel.
    const bytes = data.slice();
    this.sent.push(bytes);
    if (this.state === "open") clock.after(TRAVEL, () => this.session?.receive(bytes));
  }

  close(code = 1000): void {
    if (this.state === "closed" || this.state === "closing") return;
    // Read before the state changes: giving up a connection that never opened is reported as an
    // error, and then as a close.
    const given = this.state === "connecting";
    this.state = "closing";
    clock.after(TRAVEL, () => this.end(code, given));
  }

  private open(): void {
    if (this.state !== "connecting") return;
    if (this.server.faults.away) {
      this.end(1006, true);
      return;
    }
    this.session = this.server.accept({
      send: (bytes) => {
        clock.after(TRAVEL, () => {
          if (this.state === "open") this.events.onMessage(bytes);
        });
      },
      close: () => void clock.after(TRAVEL, () => this.end(1006)),
    });
    this.state = "open";
    this.events.onOpen();
  }

  private end(code: number, failed = false): void {
    if (this.state === "closed") return;
    this.state = "closed";
    // The server lets the player leave before the client hears of the end, so a client that
    // reconnects from `onClose` finds the old session gone.
    if (this.session) this.server.closed(this.session);
    this.session = undefined;
    if (failed) this.events.onError("the connection failed");
    this.events.onClose(code, "");
  }
}
