/** What never comes, or comes late: touches are soon free again, nobody asks without end, and nothing follows who goes elsewhere. */
import { clock } from "../../src/engine/base/clock.ts";
import { touches } from "../../src/engine/input/touches.ts";
import { DelegateComponent } from "../../src/framework/layers/DelegateComponent.ts";
import { vemo } from "../../src/framework/vemo.ts";
import { UIModuleManager } from "../../src/framework/window/UIModuleManager.ts";
import { SECOND } from "../server/index.ts";
import { failureOf } from "../tour/Outing.ts";
import { takesInput } from "../tour/randomTaps.ts";
import { nodeNamed, openWindows, spotOf } from "../tour/screen.ts";
import type { Stop } from "../tour/stop.ts";
import { LOGIN } from "./explore.ts";
import { FileLine, over } from "./FileLine.ts";
import { DEAF_SERVER, fitting, type Lasting, MISSING_FILES } from "./fates.ts";
import { comesLate, UNTOUCHED } from "./meant.ts";
import type { Case, Finding } from "./trial.ts";
import { FRAME, leave, type Trail, Way } from "./Way.ts";

/** Seconds for which touches may be kept away, and that only once. What is over sooner than the second nobody notices. */
const MOST_AWAY = 12;
const UNNOTICED = 1;
/** How often a minute the same may be asked for. A file has some quick tries first. */
const MOST_ASKED = 4;
const QUICK_TRIES = 6;
/** Seconds between two looks at the screen. */
const LOOK = 0.25;
/** Seconds that the player stays, that he gives a window before he goes elsewhere, and that he then is there. */
const STAY = 60;
const GLANCE = 1;
const ELSEWHERE = 15;

const isInGame = (): boolean => UIModuleManager.isOpen("MainView");

/** One thing, or one window's files, that the client asks for in vain. */
class Wait {
  private readonly asked = new Map<string | number, number[]>();
  /** For how many seconds touches were kept away, each time, since the last tap. */
  private away = [0];
  private readonly findings = new Set<string>();
  private begun = 0;
  private lastLook = 0;
  private isElsewhere = false;

  constructor(
    private readonly way: Way,
    private readonly fate: Lasting,
  ) {}

  /** What is asked for elsewhere comes. */
  strike(what: string | number): Lasting | undefined {
    if (this.isElsewhere && !this.asked.has(what)) return;
    this.begun ||= clock.now();
    this.asked.set(what, [...(this.asked.get(what) ?? []), clock.now()]);
    return this.fate;
  }

  /** Goes the way to where that is asked for, and waits. Nothing when it never is. */
  async play(trail: Trail = []): Promise<string[] | undefined> {
    const { way, fate } = this;
    const { visitor } = way.outing;
    way.onFrame = () => {
      if (this.begun) throw new Error("The way ends here");
    };
    try {
      await way.outing.arrive();
      await way.follow(trail);
    } catch {
      // Without the battle some ways lead nowhere.
    }
    try {
      if (!this.begun) return;
      touches.cancelAll();
      this.lastLook = clock.now();
      way.onFrame = () => this.look();
      do await visitor.wait(fate.isLeft ? GLANCE : STAY);
      while (!takesInput() && clock.now() < this.begun + STAY * SECOND);
      // Some answers and files the game can't begin without.
      if (isInGame()) await this.goElsewhere();
    } catch (error) {
      this.findings.add(failureOf(error));
    } finally {
      way.outing.end();
    }
    return this.judge();
  }

  private async goElsewhere(): Promise<void> {
    this.judgeTouches();
    const { visitor } = this.way.outing;
    leave();
    // What was closed may take a moment to go.
    this.lastLook = clock.now() + GLANCE * SECOND;
    this.isElsewhere = true;
    const menu = nodeNamed("MainView/featureBtn");
    const spot = menu && spotOf(menu);
    if (spot) await visitor.tapAt(spot, true);
    await visitor.wait(ELSEWHERE);
  }

  private look(): void {
    const passed = (clock.now() - this.lastLook) / SECOND;
    if (passed < LOOK) return;
    this.lastLook = clock.now();
    const isKeptAway = isInGame() && !takesInput() && !UNTOUCHED.test(this.way.top?.name ?? "");
    if (isKeptAway) this.away[this.away.length - 1]! += passed;
    else if (this.away.at(-1)! > 0) this.away.push(0);
    if (!this.isElsewhere) return;
    for (const window of openWindows()) {
      const { name } = window;
      // Several may show the same prefab, of which one tells an outcome.
      const id = window.getComponent(DelegateComponent)!.viewParams!.uuid_view;
      const { isOutcome, isPage } = vemo.gui.configs[id] ?? {};
      if (!(isOutcome || isPage || FRAME.test(name) || comesLate(name))) this.findings.add(`${name} opens by itself`);
    }
  }

  private judgeTouches(): void {
    const away = this.away.filter((seconds) => seconds > UNNOTICED);
    if (away.length > 1 || away.some((seconds) => seconds > MOST_AWAY))
      this.findings.add(`Touches are kept away ${away.length} times, for up to ${Math.round(Math.max(...away))} s`);
    this.away = [0];
  }

  private judge(): string[] {
    this.judgeTouches();
    for (const [what, all] of this.asked) {
      const times = all.slice(typeof what === "string" ? QUICK_TRIES : 0);
      const most = Math.max(
        0,
        ...times.map((from) => times.filter((at) => at >= from && at < from + 60 * SECOND).length),
      );
      if (most > MOST_ASKED)
        this.findings.add(`Asks ${most} times a minute${typeof what === "string" ? ` for ${what}` : ""}`);
    }
    return [...this.findings];
  }
}

/** Nothing when the request never came. */
export async function awaitAnswer(
  { stop, command, trail, taps, from }: Case,
  word = "",
): Promise<Finding[] | undefined> {
  const findings: Finding[] = [];
  for (const [fate, fault] of fitting(DEAF_SERVER, word)) {
    const play = (along: Trail | undefined): Promise<string[] | undefined> => {
      const way = new Way(stop);
      const wait = new Wait(way, fault);
      if (from === LOGIN) way.hear();
      way.onRequest = (asked) => (asked === command ? wait.strike(command) : undefined);
      return wait.play(along);
    };
    const differences = (await play(trail)) ?? (await play(taps));
    if (!differences) return;
    if (differences.length > 0) findings.push({ fate, differences });
  }
  return findings;
}

/** With it, many windows have all that they need at hand. */
const PACK = "packs/windows";

/** A window's own file is missing, and then all others that it asks for. */
export async function awaitFiles(stop: Stop, word = ""): Promise<Finding[]> {
  const findings: Finding[] = [];
  for (const [fate, fault] of fitting(MISSING_FILES, word)) {
    for (const isOwn of [true, false]) {
      const line = new FileLine();
      const way = new Way(stop, undefined, undefined, over(line));
      const wait = new Wait(way, fault);
      let isAskedFor = false;
      line.onRequest = (path) => {
        if (path === PACK) return { status: 404 };
        const isWindow = path.endsWith(`/${stop.window}`);
        isAskedFor ||= isWindow;
        return isAskedFor && isWindow === isOwn ? wait.strike(path) : undefined;
      };
      const differences = (await wait.play()) ?? [];
      line.close();
      if (differences.length > 0)
        findings.push({ fate: `${fate}, ${isOwn ? "its own" : "all that it needs"}`, differences });
    }
  }
  return findings;
}
