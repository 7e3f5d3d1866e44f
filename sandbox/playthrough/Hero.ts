import type { Vec2 } from "../../src/engine/base/math.ts";
import { director } from "../../src/engine/core/Director.ts";
import type { Node } from "../../src/engine/core/Node.ts";
import { middleOf } from "../../src/engine/testing.ts";
import { DateHelper } from "../../src/framework/time/DateHelper.ts";
import type { Outing } from "../tour/Outing.ts";
import { nameOf, nodeNamed, touchedAt, windowOf } from "../tour/screen.ts";
import { listHiding, tappable, type Visitor } from "../tour/Visitor.ts";
import { type Place, waysOutOf } from "./places.ts";
import { popUps } from "./popUps.ts";
import { boxShows, isOpen, shows, topWindow, windows } from "./sight.ts";

/** Seconds of the game's time between two looks at the screen, and after which he stops looking for something. */
const GLANCE = 0.25;
const PATIENCE = 10;
const LONGEST_DRAG = 300;

/** A guide has begun and closed the window in which he was busy. */
export class LedAway extends Error {
  override message = "A guide has led him away";
}

/**
 * The scripted player's hands. All that he does to the game goes through here, and is a touch, or time that passes. Like
 * anybody, he deals with what pops up before he goes on with what he wanted.
 */
export class Hero {
  /** What each of his touches has met. */
  readonly touched: string[] = [];
  /** Milliseconds by which the clock was moved. */
  rested = 0;
  /** At this time of the game he gives up, so that no circle of taps goes on for ever. */
  givesUpAt = Number.POSITIVE_INFINITY;
  private readonly visitor: Visitor;

  constructor(private readonly outing: Outing) {
    this.visitor = outing.visitor;
  }

  /** The game's own time, in seconds. */
  get now(): number {
    return director.time / 1000;
  }

  async tap(...names: readonly string[]): Promise<void> {
    for (const name of names) await this.tapAt(await this.reach(name));
  }

  async tapAt(spot: Vec2): Promise<void> {
    const node = touchedAt(spot);
    this.touched.push(node ? nameOf(node) : "nothing");
    await this.visitor.tapAt(spot);
    // The client sends no command twice within a fifth of a second.
    await this.wait(GLANCE);
  }

  /** Taps the first of these that is within reach right now, and answers whether there was one. */
  async tapAny(...names: readonly string[]): Promise<boolean> {
    for (const name of names) {
      const node = nodeNamed(name);
      const spot = node && tappable(node);
      if (!spot) continue;
      await this.tapAt(spot);
      return true;
    }
    return false;
  }

  /** Taps for as long as there is a reason, such as a red dot. */
  async tapWhile(reason: () => boolean, name: string): Promise<void> {
    for (let taps = 0; reason(); taps++) {
      if (taps === 100) throw new Error(`Tapping ${name} leads nowhere`);
      await this.tap(name);
      await this.tidyUp();
    }
  }

  async wait(seconds: number): Promise<void> {
    if (this.now > this.givesUpAt) throw new Error("It takes too long");
    await this.visitor.wait(seconds);
  }

  /** Looks on for at most so long, and answers whether it has come true. */
  async watch(until: () => unknown, seconds: number): Promise<boolean> {
    for (let passed = 0; !until(); passed += GLANCE) {
      if (passed >= seconds) return false;
      if (!(await this.answerPopUp())) await this.wait(GLANCE);
    }
    return true;
  }

  async until(name: string, seconds = PATIENCE): Promise<void> {
    if (await this.watch(() => isOpen(name) || shows(name), seconds)) return;
    throw isOpen("GuideView") ? new LedAway() : new Error(`${name} doesn't come`);
  }

  /** Puts the phone away: the server's clock is moved. */
  async rest(milliseconds: number): Promise<void> {
    const then = DateHelper.getTime() + milliseconds;
    this.rested += milliseconds;
    this.outing.stage.server.skip(milliseconds);
    await this.visitor.until(() => DateHelper.getTime() >= then, 30);
    await this.wait(1.5);
  }

  async goTo({ window, way }: Place): Promise<void> {
    await this.tidyUp();
    if (topWindow() === window) return;
    await this.backToTheBox();
    for (const name of way) {
      await this.tap(name);
      await this.visitor.rest();
    }
    await this.until(window);
  }

  /** Leaves every window, for the main screen with the box's panel. */
  async backToTheBox(): Promise<void> {
    for (let steps = 0; topWindow() || !boxShows(); steps++) {
      if (steps === 60) throw new Error(`There is no way out of ${topWindow()}`);
      if (!(await this.answerPopUp())) await this.leave();
    }
  }

  /** The top window by its own means, or a tab's page by another tab. */
  private async leave(): Promise<void> {
    const own = windows()
      .reverse()
      .flatMap(({ name }) => waysOutOf(name));
    if (!(await this.tapAny(...own, ...(boxShows() ? [] : ["menuBtnItemBox"])))) await this.wait(GLANCE);
  }

  async tidyUp(): Promise<void> {
    for (let answered = 0; await this.answerPopUp(); answered++) {
      if (answered === 200) throw new Error(`${topWindow()} won't go away`);
    }
  }

  private async answerPopUp(): Promise<boolean> {
    const window = topWindow() ?? "";
    const choose = popUps[window];
    if (!choose) return false;
    await this.tapAny(...choose(window));
    await this.wait(0.1);
    return true;
  }

  private async reach(name: string): Promise<Vec2> {
    for (let passed = 0; passed < PATIENCE; passed += GLANCE) {
      const node = nodeNamed(name);
      const isAhead = node && (windowOf(node) === windows().at(-1) || !popUps[topWindow() ?? ""]);
      if (!isAhead && (await this.answerPopUp())) continue;
      if (!node && isOpen("GuideView")) throw new LedAway();
      const spot = node && (await this.atRest(node)) && tappable(node);
      if (spot) return spot;
      if (!node || !(await this.dragTowards(node))) await this.wait(GLANCE);
    }
    throw new Error(shows(name) ? `No tap reaches ${name}` : `Nobody sees ${name}`);
  }

  private async atRest(node: Node): Promise<boolean> {
    const before = node.worldPosition;
    await this.wait(0.04);
    return node.activeInHierarchy && Math.hypot(node.worldPosition.x - before.x, node.worldPosition.y - before.y) < 3;
  }

  /** Where a list hides it. */
  private async dragTowards(node: Node): Promise<boolean> {
    const list = node.isValid && listHiding(node);
    if (!list) return false;
    const [from, to] = [middleOf(node), middleOf(list)];
    const pull = (distance: number): number => Math.max(-LONGEST_DRAG, Math.min(LONGEST_DRAG, distance));
    this.touched.push(nameOf(list));
    await this.visitor.dragFrom(to, pull(to.x - from.x), pull(to.y - from.y));
    return true;
  }
}
