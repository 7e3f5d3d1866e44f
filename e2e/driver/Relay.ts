/*
 * Carries a page's requests and socket messages to the server in this process and brings the
 * answers back. The page calls `exchange` with its time and what it has to send; the clock is
 * moved, the messages are handed over in order, and everything told so far goes back with the
 * server's time. Because several pages can share the clock, a page may be behind it, and what
 * another page's step sets off waits in the inbox until this page's next call.
 */
import type { GameServer } from "../../sandbox/server/game/GameServer.ts";
import { SandboxHost, TRAVEL } from "../../sandbox/server/game/SandboxHost.ts";
import type { ManualClock } from "../../src/engine/base/clock.ts";
import type { Socket } from "../../src/platform/Host.ts";
import type { Exchange, Sent, Told } from "../page/access.ts";

/** The server's end of a page's `RelayHost`. */
export class Relay {
  private readonly host: SandboxHost;
  private readonly sockets = new Map<number, Socket>();
  private readonly inbox: Told[] = [];

  constructor(
    server: GameServer,
    private readonly clock: ManualClock,
  ) {
    this.host = new SandboxHost(server);
  }

  readonly exchange: Exchange = async (now, sent) => {
    const lags = now < this.clock.now();
    // The clock never goes back. At 1000, a page at 1300 moves it on by 300 before its messages
    // are taken, while one at 900 leaves it standing.
    if (!lags) this.clock.advance(now - this.clock.now());
    for (const message of sent) this.take(message);
    // While a page catches up with another, the server's clock stands: its heartbeats would go unanswered.
    if (lags && sent.length > 0) this.clock.advance(2 * TRAVEL);
    // Emptying the inbox here means that nothing is told twice.
    return { now: this.clock.now(), told: this.inbox.splice(0) };
  };

  private take(sent: Sent): void {
    const { id } = sent;
    const tell = (told: Told): void => void this.inbox.push(told);
    const onError = (): void => tell({ id, kind: "error" });
    if (sent.kind === "send") this.sockets.get(id)?.send(sent.data);
    else if (sent.kind === "close") this.sockets.get(id)?.close(sent.code);
    else if (sent.kind === "request") {
      this.host.request(sent.request, {
        onLoad: (status, body) => tell({ id, kind: "load", status, body }),
        onTimeout: () => tell({ id, kind: "timeout" }),
        onError,
      });
    } else {
      const socket = this.host.openSocket(sent.address, {
        onOpen: () => tell({ id, kind: "open" }),
        onMessage: (data) => tell({ id, kind: "message", data: new Uint8Array(data) }),
        onClose: (code) => tell({ id, kind: "close", code }),
        onError,
      });
      // Kept under the page's own number, by which later sends and closes find the socket; for an
      // unknown number they do nothing.
      this.sockets.set(id, socket);
    }
  }
}
