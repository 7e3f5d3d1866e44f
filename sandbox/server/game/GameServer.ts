import type { Clock } from "../../../src/engine/base/clock.ts";
import { commands } from "../../../src/net/commands/names.ts";
import { Faults } from "./Faults.ts";
import "./hero.ts";
import { LoginDesk } from "./LoginDesk.ts";
import { Players } from "./Players.ts";
import { type Link, Session } from "./Session.ts";
import { serversAt } from "./servers.ts";

export interface HttpReply {
  readonly status: number;
  readonly body: string;
}

/** The login service and the game server in one, whatever carries their messages. */
export class GameServer {
  readonly faults = new Faults();
  readonly players: Players;
  readonly servers;
  private readonly desk: LoginDesk;
  private readonly sessions = new Set<Session>();

  /** The test mode lets testers enter with any role. */
  constructor(
    readonly clock: Clock,
    testMode = true,
  ) {
    this.players = new Players(clock);
    this.servers = serversAt(clock.date());
    this.desk = new LoginDesk(this.players, this.servers, testMode);
  }

  /** A client has connected. */
  accept(link: Link): Session {
    const session = new Session(link, this);
    this.sessions.add(session);
    return session;
  }

  /** The connection has ended, by whichever side. */
  closed(session: Session): void {
    this.sessions.delete(session);
    session.closed();
  }

  /** Ends all connections. */
  drop(): void {
    for (const session of this.sessions) session.close();
  }

  /** Sends a push to everybody who plays; the command is written as "6-55". */
  pushToAll(name: string, message: object): void {
    const command = commands.find(({ main, sub }) => name === `${main}-${sub}`);
    if (!command) throw new Error(`There is no command ${name}`);
    for (const session of this.sessions) session.push(command, message);
  }

  /** Answers the login service's part; nothing where the connection breaks or nobody answers. */
  request(address: URL, answer: (reply: HttpReply | "lost" | "silent") => void): void {
    const path = address.pathname.slice(1);
    const { status, broken, drop, silent, delay } = this.faults.take(path);
    const reply = (): void => {
      if (drop) return answer("lost");
      if (silent) return answer("silent");
      if (status) return answer({ status, body: "" });
      if (broken) return answer({ status: 200, body: "<html>" });
      const found = this.desk.answer(path, address.searchParams, `ws://${address.host}/game`);
      answer({ status: found ? 200 : 404, body: found ? JSON.stringify(found) : "" });
    };
    if (delay) this.clock.after(delay, reply);
    else reply();
  }
}
