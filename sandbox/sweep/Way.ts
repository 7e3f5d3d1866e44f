import type { Node } from "../../src/engine/core/Node.ts";
import { EditBox } from "../../src/engine/widgets/EditBox.ts";
import { ScrollView } from "../../src/engine/widgets/ScrollView.ts";
import { Toggle } from "../../src/engine/widgets/Toggle.ts";
import { VToggle } from "../../src/framework/widgets/VToggle.ts";
import { CmdHelper } from "../../src/net/connection/CmdHelper.ts";
import { sandboxSource } from "../content.ts";
import type { Fault } from "../server/game/Faults.ts";
import { toJson } from "../server/game/json.ts";
import { served } from "../server/game/serve.ts";
import { VETERAN } from "../server/index.ts";
import { raise } from "../testkit/framework.ts";
import { Outing } from "../tour/Outing.ts";
import { closes, hasEnded, targets } from "../tour/randomTaps.ts";
import { lineOf, nameOf, openWindows, shownIn, spotOf, windowOf } from "../tour/screen.ts";
import type { Step, Stop, Visit } from "../tour/stop.ts";

/** The taps in a stop's window that lead to a request. */
export type Trail = readonly string[];

/** Taps in a window, and in whatever opens above it. */
const MOST_TAPS = 60;
const ABOVE = 6;
/** These are always there. */
const FRAME = /^(?:MainView|NavigationView|TollgateInfoView|BattleCanvesView|GuideView|FightTips)$/;
/** Of the rows of a list. */
const ALIKE = 2;
/** All questions are asked by the same few. */
const DIALOG = /^Tips/;
const REFUSES = /cancel/i;
/** A no, what only explains something, and lists, which hear taps as well. */
const LATER = /cancel|(?:PropItem\d*|Currency\d*Item|frame|view|contentParent)$/i;
/** It leaves nothing for the buttons that do the same one by one. */
const DOES_ALL = /All[A-Z]|OneKey/;
/** To another window, from which nothing leads back. */
const LEADS_AWAY = /(?:goto\w*|forwardButton|JumpToSummon)$/i;
/** Seconds in which the client has the connection back and has asked for all that it missed. */
const RECOVERY = 10;
/** Seconds in which a new client has asked for what can wait. */
const SETTLING = 1.5;

/** One visit of a stop that goes on with taps at all that can be tapped, and hears what the server is asked meanwhile. */
export class Way {
  readonly outing: Outing;
  /** All commands since the main screen, in their order. */
  readonly sent: number[] = [];
  /** All that were made in the window, in their order. */
  readonly taps: string[] = [];
  /** Called at each; its answer spoils that of the server. */
  onRequest: (command: number) => Fault | undefined = () => undefined;
  /** What comes in between needs time. */
  isTroubled = false;
  /** The steps that change the world. They have done so when the way is gone again. */
  private readonly changing = new Set<Step>();
  private isAgain = false;
  /** The window may show another page than after the way alone, as when a step was spoilt and isn't taken again. */
  isSpoilt = false;
  /** Going the way again has earned or cost something, as when a tap finds a crop ripe by now. */
  hasActed = false;
  /** The window, or the page of it that is a window of its own. */
  private base: string | undefined;
  /** What was chosen there by following a trail. */
  private readonly tabs: string[] = [];

  /** `onChange` hears of each command that changes something on the server. */
  constructor(
    readonly stop: Stop,
    private readonly onChange?: (command: number) => void,
  ) {
    const steps = (stop.way ?? []).map((step) => (visit: Visit) => this.take(step, visit));
    this.outing = new Outing({ ...stop, way: [() => this.listen(), ...steps] }, "cn", {
      source: sandboxSource(),
      frameSeconds: 0.035,
      breathe: () => new Promise(setImmediate),
    });
  }

  /** As a new client, in the world as it has become. The window may not be there any more, or open by a step that is left out. */
  async goAgain(): Promise<void> {
    this.isAgain = true;
    this.hasActed = false;
    await this.outing.arriveAnew().catch(() => {
      this.isSpoilt = true;
    });
    await this.follow([...this.tabs]);
    await this.outing.visitor.wait(SETTLING);
  }

  async recover(): Promise<void> {
    await this.outing.visitor.wait(RECOVERY);
    this.isTroubled = false;
  }

  private async take(step: Step, visit: Visit): Promise<void> {
    if (this.isAgain && this.changing.has(step)) return;
    const before = this.isAgain || this.state();
    const owned = this.owned();
    try {
      await (typeof step === "string" ? visit.tap(step) : step(visit));
      await this.outing.visitor.answered();
    } catch (error) {
      if (!this.isAgain && !this.isTroubled) throw error;
    }
    if (this.isAgain) {
      this.hasActed ||= this.owned() !== owned;
      return;
    }
    // What is refused now, or doesn't follow from it, might be carried out then.
    this.isSpoilt ||= this.isTroubled;
    if (this.isSpoilt || this.state() !== before) this.changing.add(step);
    if (this.isTroubled) await this.recover();
  }

  /** Who plays, and what all share. */
  private state(): string {
    const { town } = this.outing.stage.server;
    const { players, shared } = town.state();
    return toJson([players.find(({ role }) => role.accountId === (this.stop.account ?? VETERAN)), shared]);
  }

  private owned(): string {
    return toJson(this.outing.stage.server.prepare(this.stop.account ?? VETERAN).backpack);
  }

  private listen(): void {
    const { server } = this.outing.stage;
    const { town, faults } = server;
    if (this.isAgain) return;
    // Parts are made at their first use, which is no change.
    touchAll(server.prepare(this.stop.account ?? VETERAN));
    touchAll(town);
    let current = 0;
    const { take } = faults;
    faults.take = (request) => {
      const [main, sub] = request.split("-").map(Number);
      if (sub === undefined || Number.isNaN(sub)) return take.call(faults, request);
      current = CmdHelper.getMergeCmd(main!, sub);
      this.sent.push(current);
      return this.onRequest(current) ?? take.call(faults, request);
    };
    if (!this.onChange) return;
    const { change } = town;
    town.change = <T>(run: () => T, answer?: (result: T) => void): T => {
      const carryOut = (): T => change.call(town, run, answer as (result: unknown) => void) as T;
      if (town.journal.isOpen || !served.has(current)) return carryOut();
      const command = current;
      current = 0;
      const before = this.state();
      const result = carryOut();
      if (this.state() !== before) this.onChange?.(command);
      return result;
    };
  }

  /** Taps at one after the other. The last tap answers to the last trail, and to the end of `taps`. */
  async *explore(): AsyncGenerator<Trail> {
    const { visitor, stage } = this.outing;
    this.base = this.top?.name;
    const done = new Map<string, number>();
    const tapped = new Set<Node>();
    const bases = new Set([this.base]);
    let tab: string[] = [];
    let trail: string[] = [];
    for (let taps = 0; taps < MOST_TAPS && !hasEnded(stage.host); taps++) {
      const isBase = this.top?.name === this.base;
      if (isBase) trail = tab;
      const all = this.targets;
      const { name = "" } = this.top ?? {};
      const opener = DIALOG.test(name) ? trail.findLast((earlier) => !earlier.startsWith(name)) : "";
      const placeOf = (node: Node): string => `${nameOf(node)} ${opener}`;
      const timesOf = (node: Node): number => done.get(placeOf(node)) ?? 0;
      // A text comes before the button that sends it, a yes before a no, and what a tab holds before the next tab.
      const rankOf = (node: Node): number => {
        if (node.getComponent(EditBox)) return -1;
        if (isTab(node) || LEADS_AWAY.test(nameOf(node))) return ALIKE;
        const name = nameOf(node);
        // Of a list's rows, each time another.
        return timesOf(node) + Number(LATER.test(name) || DOES_ALL.test(name)) / 2 + Number(tapped.has(node)) / 4;
      };
      const fresh = all
        .filter((node) => !isExit(node) && timesOf(node) < (isTab(node) ? 1 : ALIKE))
        .filter((node) => isBase || !LEADS_AWAY.test(nameOf(node)))
        .sort((a, b) => rankOf(a) - rankOf(b));
      const leaves = (node: Node): boolean => isExit(node) || REFUSES.test(nameOf(node));
      const choice =
        (trail.length < ABOVE && fresh.find(spotOf)) ||
        (isBase ? undefined : all.find((node) => leaves(node) && spotOf(node)));
      if (!choice) {
        // The window has made way for another, as when a thing is to be put into a slot.
        if (!this.top || bases.has(this.top.name)) break;
        this.base = this.top.name;
        bases.add(this.base);
        tab = [];
        continue;
      }
      raise(done, placeOf(choice));
      tapped.add(choice);
      const key = keyOf(choice, all);
      trail = [...trail, key];
      if (isBase && isTab(choice)) trail = tab = [key];
      this.taps.push(key);
      yield trail;
      await this.touch(choice);
    }
    await visitor.wait(0.5);
  }

  /** The window that a player would look at, which may lie below the bar of the tabs. */
  private get top(): Node | undefined {
    return openWindows().findLast(({ name }) => name === this.stop.window || !FRAME.test(name));
  }

  private get targets(): Node[] {
    const { top } = this;
    const found = targets().filter((node) => windowOf(node) === top);
    // What lies behind a pop-up keeps touches from the windows beneath, and many are left by it.
    const isGround = (node: Node): boolean =>
      closes(nameOf(node)) && node.hasListener("touch-end") && !found.includes(node);
    return [...found, ...(top ? shownIn(top).filter(isGround) : [])];
  }

  /** What has been ordered for money and isn't delivered yet. */
  get orders(): readonly number[] {
    const { orders } = this.outing.stage.server.prepare(this.stop.account ?? VETERAN);
    return [...orders.open.values()].map(({ goodsId }) => goodsId);
  }

  /** Goes a trail again, as far as it leads, or until something comes in between. */
  async follow(trail: Trail): Promise<void> {
    this.base ??= this.top?.name;
    for (const key of trail) {
      if (this.isTroubled) return;
      const find = (): Node | undefined => {
        const all = this.targets;
        return all.find((node) => keyOf(node, all) === key && spotOf(node));
      };
      await this.outing.visitor.until(find, 2).catch(() => {});
      const node = find();
      if (!node) return;
      if (!this.isAgain && isTab(node) && this.top?.name === this.base) this.tabs.push(key);
      await this.touch(node);
    }
  }

  private async touch(node: Node): Promise<void> {
    const { visitor } = this.outing;
    await visitor.tapAt(spotOf(node)!);
    const box = node.isValid && node.getComponent(EditBox);
    if (box) {
      box.type("Snail");
      box.blur();
    }
    await visitor.wait(0.4);
  }
}

/** In a list such a name is that of a row. */
const isExit = (node: Node): boolean =>
  (closes(nameOf(node)) || /exit\w*$/i.test(nameOf(node))) &&
  !lineOf(node.parent).some((at) => at.getComponent(ScrollView));
const isTab = (node: Node): boolean => Boolean(node.getComponent(Toggle) ?? node.getComponent(VToggle));

function touchAll(owner: object): void {
  const all = Object.entries(Object.getOwnPropertyDescriptors(Object.getPrototypeOf(owner)));
  for (const [name, { get }] of all) if (get) Reflect.get(owner, name);
}

function keyOf(node: Node, all: readonly Node[]): string {
  const name = nameOf(node);
  const index = all.filter((other) => nameOf(other) === name).indexOf(node);
  return index > 0 ? `${name}[${index}]` : name;
}
