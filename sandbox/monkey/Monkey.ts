import { clock } from "../../src/engine/base/clock.ts";
import { director } from "../../src/engine/core/Director.ts";
import { GameEvent } from "../../src/framework/events/GameEvent.ts";
import { models } from "../../src/framework/models/ModelManager.ts";
import { type Generator, seeded } from "../../src/framework/random/RandomManager.ts";
import { LocalizationManager } from "../../src/framework/text/LocalizationManager.ts";
import { vemo } from "../../src/framework/vemo.ts";
import { DAY, HOUR, midnight, SECOND, START } from "../server/index.ts";
import { untilLogin } from "../tour/launch.ts";
import { failureOf } from "../tour/Outing.ts";
import {
  anySpot,
  hasEnded,
  obeyedTags,
  RandomFinger,
  REFUSAL,
  TOO_LATE_TO_PAUSE,
  targets,
  trouble,
  UNTIMELY,
} from "../tour/randomTaps.ts";
import { nameOf, nodeNamed, shownIn, spotOf } from "../tour/screen.ts";
import type { Stop } from "../tour/stop.ts";
import { Compass } from "./Compass.ts";
import { census, NodeWatch, orphans, overgrown } from "./census.ts";
import { Device, type Login } from "./Device.ts";
import { differences, type Portrait, textOf } from "./portrait.ts";
import { goHome } from "./wayHome.ts";
import { twoWorlds, type World } from "./worlds.ts";

export interface Finding {
  readonly text: string;
  /** How many random taps had been made. */
  readonly tap: number;
  /** Those of errands and of the way home stand in brackets. */
  readonly lastTaps: readonly string[];
}

export interface MonkeyOptions {
  readonly seed: number;
  readonly stops: readonly Stop[];
  /** Plays the login on a client that has never run before. */
  fresh(login: Login): Promise<Portrait>;
  onFinding?(finding: Finding): void;
}

/** Random taps of a role's turn: the first are short, so that a short run has some too. */
const turnLength = (turn: number): number => Math.min(100 * 2 ** turn, 1000);
/** Random taps between two ways home, at most. */
const RAMBLE = 40;
const ENOUGH = 40;
const LAST_TAPS = 25;
const TAPS_ON_THE_WAY_IN = 40;
/** Milliseconds. */
const SLOWEST = 3000;
/** The host's words for a server that refuses connections, which the client logs. */
const SERVER_AWAY = /the connection failed$/;
/** The tour reads the texts. Here it would have to overhear one server after another. */
const FOREIGN = /isn't in the player's language/;

/**
 * Random taps across the whole game in one life of the client, while connections drop, days turn and two roles take turns.
 * Nothing in it depends on how many taps are asked for: a shorter run of a seed is the beginning of a longer one.
 */
export class Monkey {
  readonly findings: Finding[] = [];
  readonly counts = { taps: 0, waysHome: 0, drops: 0, days: 0, changes: 0, held: 0 };
  private readonly nodes = new NodeWatch();
  readonly device = new Device();
  readonly compass: Compass;
  private readonly random: Generator;
  private readonly finger: RandomFinger;
  /** The one that plays comes first. */
  private worlds: [World, World];
  private dropsNextRequest = false;
  /** In the storage, by the role that is away. */
  private leftBehind: string[] = [];
  /** The fresh client plays its login while the taps go on. */
  private comparison?: Promise<void>;

  constructor(private readonly options: MonkeyOptions) {
    this.random = seeded(options.seed);
    this.compass = new Compass(options.stops, this.random);
    this.finger = new RandomFinger(this.visitor, this.random);
    this.worlds = twoWorlds(options.seed);
  }

  private get visitor() {
    return this.device.outing.visitor;
  }

  private get server() {
    return this.device.running!.server;
  }

  async run(taps: number): Promise<void> {
    const { counts, device, random } = this;
    await untilLogin(this.visitor);
    const firstLogin = this.loginAt(START);
    const first = await this.heldAfter(firstLogin);
    for (;;) {
      const length = turnLength(counts.changes);
      const end = Math.min(taps, counts.taps + length);
      const newDayAt = counts.taps + Math.floor(random() * length);
      const before = census();
      const begin = counts.taps;
      while (counts.taps < end && this.isPlaying()) await this.ramble(end, newDayAt);
      if (counts.taps === begin && this.findings.length > 0) break;
      // Every other turn ends wherever the taps have led.
      if (counts.changes % 2 === 0 || counts.taps >= taps) await this.judged(() => this.checkGrowth(before));
      if (counts.taps >= taps || this.findings.length >= ENOUGH) break;
      await this.judged(() => this.changeRole());
    }
    await this.judged(async () => {
      await this.logOut();
      // Like with like: the first login once more, into its world as it was then.
      this.worlds = [firstLogin.world, this.worlds.find(({ mark }) => mark !== firstLogin.world.mark)!];
      device.restore(firstLogin);
      const last = await this.heldAfter(firstLogin);
      counts.held = first.length;
      this.found(differences("The client holds other things than after its first login", last, first));
    });
    await this.comparison;
    this.nodes.end();
    device.outing.end();
  }

  /** Home, on an errand to a little-seen window, and from there at random. */
  private async ramble(end: number, newDayAt: number): Promise<void> {
    const { counts, compass, random, visitor, finger } = this;
    await this.judged(async () => {
      await this.home();
      for (const name of random() < 0.85 ? compass.errand() : []) {
        const spot = this.isPlaying() && (await visitor.reach(name, 1).catch(() => undefined));
        if (!spot) break;
        finger.taps.push(`(${name})`);
        await visitor.tapAt(spot);
        this.look();
      }
      await visitor.wait(0.2);
    });
    for (let left = Math.ceil(random() * RAMBLE); left > 0 && counts.taps < end && this.isPlaying(); left--) {
      await this.judged(async () => {
        if (++counts.taps === newDayAt + 1) this.beginNewDay();
        if (random() < 1 / 100) this.dropConnection();
        if (random() < 1 / 300) this.server.skip(Math.round(random() * 2 * HOUR));
        // Behind a blocker one tap says as much as twenty.
        const aimed = compass.aim();
        while (!(await finger.tap(aimed)));
        if (!aimed) await visitor.wait(1);
        this.look();
      });
    }
  }

  /** At once, with the next request, or for a while. */
  private dropConnection(): void {
    const { server, random } = this;
    const kind = random();
    this.counts.drops++;
    this.finger.taps.push("[the connection drops]");
    if (kind < 0.4) this.dropsNextRequest = true;
    else server.drop();
    if (kind < 0.8) return;
    server.faults.away = true;
    server.clock.after(random() * 20 * SECOND, () => void (server.faults.away = false));
  }

  /** Midnight comes under the next taps, or has passed long since. */
  private beginNewDay(): void {
    const { server, random } = this;
    const now = server.clock.date();
    const past = random() < 0.5 ? -2 * SECOND : Math.round(random() * DAY);
    this.counts.days++;
    this.finger.taps.push("[a new day]");
    server.skip(Math.max(0, midnight(now, 1) + past - now));
  }

  private async home(): Promise<void> {
    this.counts.waysHome++;
    const deadEnds = await goHome(this.visitor, this.finger.taps, () => this.isPlaying());
    this.found([...deadEnds, ...orphans()]);
    if (deadEnds.length > 0) await this.logOut();
  }

  private async checkGrowth(before: readonly string[]): Promise<void> {
    await this.home();
    if (this.isPlaying()) this.found(overgrown(census(), before));
  }

  private async heldAfter(login: Login): Promise<string[]> {
    const { held } = await this.logIn(login);
    return [...held, ...(await this.nodes.strays())];
  }

  /** A tap may have logged the role out, or asked the host to start the game again. */
  private isPlaying(): boolean {
    return models.LoginModel.loadingFinish && !hasEnded(this.device.outing.stage.host);
  }

  private async changeRole(): Promise<void> {
    this.counts.changes++;
    this.nodes.forgetCollected();
    this.finger.taps.push("[the other role]");
    await this.logOut();
    const date = this.server.clock.date();
    const left = this.device.running!.kept();
    this.worlds = [this.worlds[1], left];
    this.leftBehind = this.device.privateTo(left);
    await this.stumbleIn(date);
    const login = this.loginAt(date);
    await this.comparison;
    const playing = this.options.fresh(login);
    const own = await this.logIn(login);
    this.found(own.known.filter((line) => line.includes(left.mark)).map((line) => `Known of the other role: ${line}`));
    const moment = this.moment();
    this.comparison = playing
      .then(
        (fresh) => [
          ...differences(
            "After a change of roles the client knows other things than a fresh one",
            own.known,
            fresh.known,
          ),
          ...differences(
            "After a change of roles the client holds other things than a fresh one",
            own.held,
            fresh.held,
          ),
        ],
        (error) => [`A fresh client can't log in: ${failureOf(error)}`],
      )
      .then((texts) => this.found(texts, moment));
  }

  /** Somebody new taps at random on his way in, over a slow line. Whatever comes of it, the next one gets in. */
  private async stumbleIn(date: number): Promise<void> {
    const { device, finger, random, visitor } = this;
    // A copy, of which nobody will know.
    const { server } = device.connect(this.worlds[0], date);
    // Both roles' ids are taken then.
    server.prepare("nobody");
    const { take } = server.faults;
    server.faults.take = (request) => ({ delay: random() * SLOWEST, ...take.call(server.faults, request) });
    await visitor.type("AccountInput", "newcomer");
    await this.judged(async () => {
      for (let taps = 0; taps < TAPS_ON_THE_WAY_IN; taps++) {
        const button = nodeNamed("LoginBtn") ?? nodeNamed("enterBtn");
        const spot = button && random() < 0.5 ? spotOf(button) : undefined;
        await finger.tap(spot ?? anySpot(targets(), random));
      }
    });
    // Wherever that has led.
    vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
    await visitor.wait(SLOWEST / SECOND);
    await this.logOut();
  }

  /** As a host does it, whatever is open or under way. */
  private async logOut(): Promise<void> {
    const { visitor } = this;
    this.dropsNextRequest = this.server.faults.away = false;
    // After a change of the server the client logs in by itself.
    await visitor.until(() => models.LoginModel.loadingFinish || nodeNamed("AccountInput"), 200);
    if (models.LoginModel.loadingFinish) vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
    await visitor.answered();
    await untilLogin(visitor);
    this.device.outing.stage.host.calls.length = 0;
    const stored = this.device.privateTo(this.worlds[1]);
    this.found(differences("The storage of the role that is away has changed", stored, this.leftBehind));
  }

  private loginAt(date: number): Login {
    const [world] = this.worlds;
    const language = LocalizationManager.currentLanguage;
    return { world, date, deviceDate: clock.date(), language, storage: this.device.storageOf(world) };
  }

  private async logIn(login: Login): Promise<Portrait> {
    const portrait = await this.device.logIn(login);
    this.finger.mark = login.world.mark;
    trouble(this.server, () => {
      const drop = this.dropsNextRequest;
      this.dropsNextRequest = false;
      return { drop };
    });
    return portrait;
  }

  private look(): void {
    const shown = shownIn(director.scene);
    const foreign = shown.filter((node) => textOf(node)?.includes(this.worlds[1].mark));
    this.found([...obeyedTags(shown), ...foreign.map((node) => `${nameOf(node)} shows something of the other role`)]);
  }

  /** The run goes on after a finding, so that it tells of all. */
  private async judged(part: () => Promise<void>): Promise<void> {
    const { complaints } = this.device.outing;
    await part().catch((error: unknown) => this.found([failureOf(error)]));
    complaints.allow(REFUSAL, UNTIMELY, TOO_LATE_TO_PAUSE, SERVER_AWAY, FOREIGN);
    this.found(complaints.take());
  }

  private moment(): Omit<Finding, "text"> {
    return { tap: this.counts.taps, lastTaps: this.finger.taps.slice(-LAST_TAPS) };
  }

  private found(texts: readonly string[], moment = this.moment()): void {
    for (const text of texts) {
      if (this.findings.some((known) => known.text === text)) continue;
      const finding = { text, ...moment };
      this.findings.push(finding);
      this.options.onFinding?.(finding);
    }
  }
}
