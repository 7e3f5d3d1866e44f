/**
 * The tour leads to every window, tab and state that is worth seeing. Its stops are written beside the windows, in files
 * named `*.stops.ts`; screenshots, the checks of the layout, random taps and faults all follow from this one list.
 */
import type { GameServer } from "../server/game/GameServer.ts";
import type { Player } from "../server/game/Player.ts";
import type { KeptTown } from "../server/town/Town.ts";
import type { Visitor } from "./Visitor.ts";

export interface Visit extends Pick<Visitor, "tap" | "type" | "drag" | "wait" | "until" | "closePopUps"> {
  readonly server: GameServer;
  /** The server's side of who plays. */
  readonly player: Player;
}

/** A text is a tap on what bears that name: "closeBtn", "MailView/closeBtn", or "clickBtn[2]" for the third of them. */
export type Step = string | ((visit: Visit) => unknown);

export const pause =
  (seconds: number): Step =>
  ({ wait }) =>
    wait(seconds);

export interface StopOptions {
  /** From the main screen on: the taps that a player makes, and code only where nothing leads there. */
  readonly way?: readonly Step[];
  /** Who plays, if not the veteran: any other name is a new hero. */
  readonly account?: string;
  /** Changes the player on the server, before the login. */
  readonly player?: (player: Player, server: GameServer) => void;
  /** The world to go on with, if not a new one. */
  readonly world?: KeptTown;
  /** The way begins where the client asks for an account. */
  readonly from?: "launch";
  /** The way begins on this test page, without a game. */
  readonly page?: string;
  /** What pops up at the login stays open. */
  readonly popUps?: boolean | "all";
  /** The stop is about the battle, which otherwise stands still. */
  readonly battle?: boolean;
  /** The picture keeps the main screen's row for testers, which the tour's test login brings. */
  readonly tester?: boolean;
  /** Findings and complaints that are meant. */
  readonly allow?: readonly RegExp[];
}

export interface Stop extends StopOptions {
  readonly name: string;
  /** The window that shows at the end of the way, and is judged. */
  readonly window: string;
}

export const stops: Stop[] = [];

/** The name begins with that of the window's view; further words tell its states apart: "MailView empty". */
export function stop(name: string, options: StopOptions = {}): void {
  if (stops.some((other) => other.name === name)) throw new Error(`There is a stop "${name}" already`);
  stops.push({ ...options, name, window: name.split(" ")[0]! });
}

/** Each halts something, and answers how it goes on. */
export const brakes: (() => () => void)[] = [];

/** Says how the battle is halted behind the stops that aren't about it. */
export function standStill(halt: () => () => void): void {
  brakes.push(halt);
}

export const LANGUAGES = ["cn", "tc", "en"] as const;
export type Language = (typeof LANGUAGES)[number];
