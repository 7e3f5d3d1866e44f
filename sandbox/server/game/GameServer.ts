import type { Clock } from "../../../src/engine/base/clock.ts";
import { output } from "../../../src/engine/base/console.ts";
import "../../tables/index.ts";
import "../index.ts";
import { Routines } from "../town/Routines.ts";
import { type KeptTown, Town } from "../town/Town.ts";
import { populate } from "../town/townsfolk.ts";
import { VETERAN, veteranOf } from "../town/veteran.ts";
import { Faults } from "./Faults.ts";
import { LoginDesk } from "./LoginDesk.ts";
import type { Player } from "./Player.ts";
import type { Players } from "./Players.ts";
import { type Link, Session } from "./Session.ts";
import { HOME_SERVER, serversAt } from "./servers.ts";

export interface HttpReply {
  readonly status: number;
  readonly body: string;
}

export interface GameOptions {
  /** Lets testers enter with any role. */
  readonly testMode?: boolean;
  /** The townsfolk follow their routines by themselves. */
  readonly lively?: boolean;
  /** The world to go on with. */
  readonly kept?: KeptTown;
}

/** The login service and the game server in one, whatever carries their messages. */
export class GameServer {
  readonly faults = new Faults();
  readonly town: Town;
  readonly players: Players;
  readonly routines: Routines;
  /** The server's own time, which may be ahead of the machine's. */
  readonly clock: Clock;
  readonly servers;
  private readonly desk: LoginDesk;
  private readonly lively: boolean;
  private readonly sessions = new Set<Session>();

  constructor(machine: Clock, { testMode = true, lively = false, kept }: GameOptions = {}) {
    this.town = new Town(machine, kept);
    this.players = this.town.players;
    this.clock = this.town.clock;
    this.routines = new Routines(this.town);
    this.lively = lively;
    this.servers = serversAt(this.town.founded);
    this.desk = new LoginDesk(this.town, this.servers, testMode);

    // A kept world makes up for the time since, and gets the shares of what is new in the game.
    this.town.calendar.catchUp();
    if (this.players.all.some((player) => player.isTownsman)) populate(this.town);
    if (this.players.of(VETERAN).length > 0) veteranOf(this.town);
  }

  /** A client has connected. */
  accept(link: Link): Session {
    const session = new Session(link, this);
    this.sessions.add(session);
    if (this.lively) this.routines.start();
    return session;
  }

  /** The connection has ended, by whichever side. */
  closed(session: Session): void {
    this.sessions.delete(session);
    session.closed();
    if (this.sessions.size === 0) this.routines.stop();
  }

  /** Ends all connections. */
  drop(): void {
    for (const session of this.sessions) session.close();
  }

  /** Moves the date forward. All that was due in between happens, and the clients follow by their heartbeat. */
  skip(milliseconds: number): void {
    this.town.clock.shift += milliseconds;
    // The time goes first: a client judges what is pushed by its own idea of it.
    for (const session of this.sessions) session.correctTime();
    this.town.calendar.catchUp();
  }

  /** The role with which this account will play, made now so that a test can change it before the login. */
  prepare(account: string): Player {
    this.town.calendar.catchUp();
    if (account === VETERAN) return veteranOf(this.town);
    return this.players.of(account)[0] ?? this.players.create(account, HOME_SERVER);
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
      answer(this.ask(path, address));
    };
    if (delay) this.clock.after(delay, reply);
    else reply();
  }

  private ask(path: string, address: URL): HttpReply {
    try {
      this.town.calendar.catchUp();
      const found = this.desk.answer(path, address.searchParams, `ws://${address.host}/game`);
      return { status: found ? 200 : 404, body: found ? JSON.stringify(found) : "" };
    } catch (error) {
      output.error(`${path}:`, error);
      return { status: 500, body: "" };
    }
  }
}
