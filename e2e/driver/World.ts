import { GameServer } from "../../sandbox/server/game/GameServer.ts";
import type { Player } from "../../sandbox/server/game/Player.ts";
import { VETERAN } from "../../sandbox/server/index.ts";
import { START } from "../../sandbox/server/town/time.ts";
import { Complaints } from "../../sandbox/testkit/Complaints.ts";
import type { Language } from "../../sandbox/tour/stop.ts";
import { ManualClock, useClock } from "../../src/engine/base/clock.ts";
import { Game } from "./Game.ts";
import { keepPage, newPage, type PageOptions, takePage, type WarmPage } from "./pages.ts";
import { Relay } from "./Relay.ts";

interface OpenOptions {
  readonly language?: Language;
  /** A test page in place of the game. */
  readonly page?: string;
  /** Asks for a page of its own, which takes its time to start. */
  readonly browser?: PageOptions;
}

interface EnterOptions extends OpenOptions {
  /** Changes the player on the server, before the login. */
  readonly player?: (player: Player) => void;
}

/** One flow's world: a new server in this very process, and the pages that play on it. All share one stepped clock. */
export class World {
  private readonly clock = new ManualClock(START);
  readonly server = new GameServer(this.clock);
  /** Whatever is logged as wrong fails the flow, unless it is expected or allowed here. */
  readonly complaints = new Complaints();
  private readonly stopListening = this.complaints.listen();
  private readonly played: { game: Game; reusable?: WarmPage }[] = [];

  constructor() {
    useClock(this.clock);
  }

  /** The client at its launch. */
  async open({ language = "cn", page, browser }: OpenOptions = {}): Promise<Game> {
    const warm = await (browser ? newPage("stepped", browser) : takePage());
    warm.exchange = new Relay(this.server, this.clock).exchange;
    const game = new Game(warm.page);
    this.played.push({ game, reusable: browser ? undefined : warm });
    await game.ask("launch", { now: this.clock.now(), language, page });
    return game;
  }

  /** A player on the main screen, with all closed that pops up at the login. Any other name than the veteran's is a new hero. */
  async enter(account = VETERAN, { player, ...options }: EnterOptions = {}): Promise<Game> {
    const prepared = this.server.prepare(account);
    player?.(prepared);
    const game = await this.open(options);
    await game.ask("logIn", account);
    await game.closePopUps();
    return game;
  }

  /** The client as players have it, in real time and over the network. Its server is the one at `serverAddress()`. */
  async openLive(options: PageOptions = {}): Promise<Game> {
    const game = new Game((await newPage("live", options)).page);
    this.played.push({ game });
    return game;
  }

  /** Answers the complaints. A flow that has failed gives its name, and leaves a picture of each page. */
  async end(failed?: string): Promise<string[]> {
    for (const [index, { game, reusable }] of this.played.entries()) {
      if (failed) console.error(`What showed at the end: ${await game.snapshot(`failed-${failed}-${index + 1}`)}`);
      for (const line of await game.ask("complaints")) this.complaints.add(line);
      if (reusable && !failed) keepPage(reusable);
      else await game.page.close();
    }
    this.stopListening();
    return this.complaints.take();
  }
}
