import type { AssetSource } from "../../src/engine/assets/AssetSource.ts";
import { director } from "../../src/engine/core/Director.ts";
import type { Node } from "../../src/engine/core/Node.ts";
import { GameEvent } from "../../src/framework/events/GameEvent.ts";
import { vemo } from "../../src/framework/vemo.ts";
import type { Player } from "../server/game/Player.ts";
import { VETERAN } from "../server/index.ts";
import { Complaints } from "../testkit/Complaints.ts";
import type { PlayedStage } from "../testkit/player.ts";
import { launch, logIn, untilLogin } from "./launch.ts";
import { Reader } from "./Reader.ts";
import { openWindows } from "./screen.ts";
import { startingWorld } from "./startingWorld.ts";
import { brakes, type Language, type Stop, type Visit } from "./stop.ts";
import { FRAME, Visitor } from "./Visitor.ts";

/** What differs between Node and a page. */
export interface Surroundings {
  readonly source: AssetSource;
  /** Lets promises come true and loads arrive. The game's time stands meanwhile, so a slow machine plays the same game. */
  breathe(): Promise<void>;
  /** A long run takes longer frames, and so fewer. */
  readonly frameSeconds?: number;
  /** Seconds for which it waits on a bad line. */
  readonly patience?: number;
}

/** One visit of one stop: a client and a server of its own, on one clock. Only one outing is under way at a time. */
export class Outing {
  readonly complaints = new Complaints();
  readonly visitor: Visitor;
  readonly stage: PlayedStage;
  private readonly reader: Reader | undefined;
  private readonly halted: (() => void)[] = [];
  private readonly stopListening: () => void;

  constructor(
    readonly stop: Stop,
    language: Language,
    private readonly surroundings: Surroundings,
  ) {
    this.visitor = new Visitor(() => this.frame(), surroundings.frameSeconds, surroundings.patience);
    this.stage = launch(surroundings.source, language, { ...stop, world: startingWorld(stop) });
    // The pages for developers speak Chinese.
    if (!stop.page) this.reader = new Reader(this.stage.server, (finding) => this.complaints.add(finding));
    this.stopListening = this.complaints.listen();
  }

  /** Goes the stop's way, and answers its window once that has come to rest. */
  async arrive(): Promise<Node> {
    this.stop.player?.(this.player, this.stage.server);
    return this.go();
  }

  /** Logs out, and goes the same way as a new client would, in the world as it has become. */
  async arriveAnew(): Promise<Node> {
    vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
    await this.visitor.answered();
    this.release();
    return this.go();
  }

  private async go(): Promise<Node> {
    const { stop, visitor } = this;
    const visit = await this.begin();
    for (const step of stop.way ?? []) {
      if (typeof step === "string") await visitor.tap(step);
      else {
        await step(visit);
        await visitor.answered();
      }
    }
    const window = openWindows().findLast(({ name }) => name === stop.window) ?? (await visitor.find(stop.window));
    await visitor.rest(() => window);
    if (!window.activeInHierarchy) throw new Error(`${stop.window} has gone by itself`);
    return window;
  }

  /** Runs a part of the outing, and answers all that went wrong in it, beyond what the stop allows. */
  async judge(part: () => Promise<readonly string[]>): Promise<string[]> {
    const found = await part().catch((error: unknown) => [failureOf(error)]);
    for (const finding of found) this.complaints.add(finding);
    this.complaints.allow(...(this.stop.allow ?? []));
    return this.complaints.take();
  }

  end(): void {
    this.release();
    this.stopListening();
  }

  private get player(): Player {
    return this.stage.server.prepare(this.account);
  }

  private get account(): string {
    return this.stop.account ?? VETERAN;
  }

  private async begin(): Promise<Visit> {
    const { stop, visitor, account } = this;
    const { server } = this.stage;
    if (stop.from === "launch") await untilLogin(visitor);
    else if (!stop.page) {
      server.prepare(account);
      await logIn(visitor, account);
      if (!stop.popUps) await visitor.closePopUps();
      else if (stop.popUps !== "all") await visitor.closeOffers();
      if (!stop.battle) this.halted.push(...brakes.map((halt) => halt()));
    }
    const { tap, type, drag, wait, until } = visitor;
    return {
      ...{ tap, type, drag, wait, until, server },
      closePopUps: () => visitor.closePopUps(),
      get player() {
        return server.prepare(account);
      },
    };
  }

  private release(): void {
    for (const release of this.halted.splice(0)) release();
  }

  async frame(): Promise<void> {
    const { frameSeconds = FRAME } = this.surroundings;
    this.stage.clock.advance(frameSeconds * 1000);
    director.step(frameSeconds);
    this.reader?.look();
    await this.surroundings.breathe();
  }
}

/** The visitor's own errors say all in their words; of others one wants to know where they were thrown. */
export function failureOf(error: unknown): string {
  if (!(error instanceof Error)) return String(error);
  if (error.message.includes("; open: ")) return error.message;
  const places = (error.stack ?? "").match(/(?<=^\s+at (?:async )?)[^\s(]+(?= )/gm) ?? [];
  return `${error} (in ${places.slice(0, 4).join(" < ")})`;
}
