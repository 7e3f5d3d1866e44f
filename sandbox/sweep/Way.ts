import { BMapMgr } from "../../src/battle/world/BMapMgr.ts";
import { MapEnum } from "../../src/battle/world/mapKinds.ts";
import { ProxySampleAd } from "../../src/debug/ads/SampleAd.ts";
import type { Node } from "../../src/engine/core/Node.ts";
import { EditBox } from "../../src/engine/widgets/EditBox.ts";
import { Rocker } from "../../src/framework/widgets/Rocker.ts";
import { UIModuleManager } from "../../src/framework/window/UIModuleManager.ts";
import { CmdHelper } from "../../src/net/connection/CmdHelper.ts";
import { sandboxSource } from "../content.ts";
import type { Fault } from "../server/game/Faults.ts";
import { toJson } from "../server/game/json.ts";
import { served } from "../server/game/serve.ts";
import { VETERAN } from "../server/index.ts";
import { raise } from "../testkit/framework.ts";
import { Outing, type Surroundings } from "../tour/Outing.ts";
import { closes, hasEnded, targets } from "../tour/randomTaps.ts";
import { nameOf, openWindows, shownIn, spotOf, windowOf } from "../tour/screen.ts";
import type { Step, Stop, Visit } from "../tour/stop.ts";
import { heardFor, isExit, isTab, keyOf, listAt, looksOf, lyingOn, spotIn } from "./aims.ts";

/** The taps in a stop's window that lead to a request. */
export type Trail = readonly string[];

/** Taps in a window, and in whatever opens above it. */
const MOST_TAPS = 80;
const ABOVE = 6;
/** These are always there. */
export const FRAME = /^(?:MainView|NavigationView|TollgateInfoView|BattleCanvesView|GuideView|FightTips)$/;
/** Of the rows of a list, and of those that look otherwise than the ones before. */
const ALIKE = 2;
const UNLIKE = 5;
/** All questions are asked by the same few. */
const DIALOG = /^Tips/;
const REFUSES = /cancel/i;
/** How far a list is drawn on. */
const PULL = 400;
/** They only tell what was gained. */
const TELLS = /^RewardsView$/;
/** A no, what only explains something, and what takes away or changes the thing that shows. */
const LATER = /cancel|(?:PropItem\d*|Currency\d*Item|(?:left|right|pre|next|quality|off)(?:\w*Btn|Button))$/i;
/** It leaves nothing for the buttons that do the same one by one. */
const DOES_ALL = /All[A-Z]|OneKey/;
/** To another window, from which nothing leads back. */
const LEADS_AWAY = /(?:goto\w*|forwardButton|JumpToSummon)$/i;
/** Seconds in which the client has the connection back, has asked for all that it missed, and others have replied to it. */
const RECOVERY = 12;
/** Seconds in which a new client has asked for what can wait. */
const SETTLING = 1.5;

const breathe = (): Promise<void> => new Promise(setImmediate);

/** Elsewhere than in the idle battle. */
export const isFighting = (): boolean => !BMapMgr.instance.IsMap(MapEnum.HANGUP);

/** Of a stop on the main screen itself, what a login asks for counts as well. */
export const isWayIn = ({ window }: Stop): boolean => window === "MainView";

/** Back to the main screen. A frame goes before its page, which it would else open again. */
export function leave(): void {
  for (const { name } of openWindows()) if (!FRAME.test(name)) UIModuleManager.close(name);
}

/** One visit of a stop that goes on with taps at all that can be tapped, and hears what the server is asked meanwhile. */
export class Way {
  readonly outing: Outing;
  /** All that were made in the window, in their order. */
  readonly taps: string[] = [];
  /** Called at each; its answer spoils that of the server. */
  onRequest: (command: number) => Fault | undefined = () => undefined;
  /** The way ends where this throws. */
  onFrame = (): void => {};
  /** What comes in between needs time. */
  isTroubled = false;
  /** The steps that change the world. They have done so when the way is gone again. */
  private readonly changing = new Set<Step>();
  private isAgain = false;
  /** The main screen has been reached. */
  hasBegun = false;
  private isHearing = false;
  /** The last command that has come. */
  private current = 0;
  /** The window may show another page than after the way alone, as when a step was spoilt and isn't taken again. */
  isSpoilt = false;
  /** Going the way again has earned or cost something, as when a tap finds a crop ripe by now. */
  hasActed = false;
  /** The window, or the page of it that is a window of its own. */
  private base: string | undefined;
  /** How many things in the stop's window were still to be tapped when it was seen last. */
  left = 0;
  /** What was chosen there by following a trail. */
  private readonly tabs: string[] = [];

  constructor(
    readonly stop: Stop,
    /** Called when the last request has changed something on the server. */
    private readonly onChange?: () => void,
    /** How often what was tapped, by its name, its look and its place in the window, also on earlier ways. */
    private readonly done = new Map<string, number>(),
    surroundings: Surroundings = { source: sandboxSource(), frameSeconds: 0.035, breathe },
  ) {
    const steps = (stop.way ?? []).map((step) => (visit: Visit) => this.take(step, visit));
    this.outing = new Outing({ ...stop, way: [() => this.listen(), ...steps] }, "cn", {
      ...surroundings,
      breathe: () => breathe().then(() => this.onFrame()),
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
    const windows = openWindows();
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
    // A window's opening may leave a trace in the world, as a look does in a family's book, and is needed all the same.
    const isNew = !windows.includes(openWindows().at(-1)!) && !isFighting();
    const opens = typeof step === "string" && this.owned() === owned && isNew;
    if (this.isSpoilt || (!opens && this.state() !== before)) this.changing.add(step);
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

  /** Of the requests. By itself it does so from the main screen on. */
  hear(): void {
    if (this.isHearing) return;
    this.isHearing = true;
    const { faults } = this.outing.stage.server;
    const { take } = faults;
    faults.take = (request) => {
      const [main, sub] = request.split("-").map(Number);
      if (sub === undefined || Number.isNaN(sub)) return take.call(faults, request);
      this.current = CmdHelper.getMergeCmd(main!, sub);
      return this.onRequest(this.current) ?? take.call(faults, request);
    };
  }

  private listen(): void {
    const { server } = this.outing.stage;
    const { town } = server;
    if (this.isAgain) return;
    // Parts are made at their first use, which is no change.
    touchAll(server.prepare(this.stop.account ?? VETERAN));
    touchAll(town);
    this.hear();
    this.hasBegun = true;
    if (!this.onChange) return;
    const { change } = town;
    town.change = <T>(run: () => T, answer?: (result: T) => void): T => {
      const carryOut = (): T => change.call(town, run, answer as (result: unknown) => void) as T;
      const command = this.current;
      if (town.journal.isOpen || !served.has(command)) return carryOut();
      this.current = 0;
      const before = this.state();
      const result = carryOut();
      if (this.state() !== before) this.onChange?.();
      return result;
    };
  }

  /** Taps at one after the other. The last tap answers to the last trail, and to the end of `taps`. */
  async *explore(): AsyncGenerator<Trail> {
    const { visitor, stage } = this.outing;
    this.base = this.top?.name;
    const { done } = this;
    const tabs = new Set<string>();
    let home = this.base;
    const bases = new Set([home]);
    let tab: string[] = [];
    let trail: string[] = [];
    for (let taps = 0; taps < MOST_TAPS && !hasEnded(stage.host); taps++) {
      const isBase = this.top?.name === this.base;
      if (isBase) trail = tab;
      const all = this.targets;
      const { name = "" } = this.top ?? {};
      const opener = DIALOG.test(name) ? trail.findLast((earlier) => !earlier.startsWith(name)) : "";
      const placeOf = (node: Node): string => `${nameOf(node).replace(/#\d+$/, "")} ${opener}`;
      const lookOf = (node: Node): string => `${placeOf(node)} ${looksOf(node)}`;
      const timesOf = (node: Node): number => done.get(placeOf(node)) ?? 0;
      const isNew = (node: Node): boolean => !done.has(lookOf(node));
      const isDone = (node: Node): boolean =>
        isTab(node) ? tabs.has(nameOf(node)) : timesOf(node) >= (isNew(node) ? UNLIKE : ALIKE);
      // A text comes before the button that sends it, a yes before a no, and what a tab holds before the next tab.
      const rankOf = (node: Node): number => {
        if (node.getComponent(EditBox)) return -1;
        if (isTab(node) || LEADS_AWAY.test(nameOf(node))) return 3 * ALIKE + Number(done.has(keyOf(node, all)));
        const name = nameOf(node);
        const later = DOES_ALL.test(name) ? 2 * ALIKE : Number(LATER.test(name)) / 2;
        // Of a list's rows, each time another, and rather one that looks otherwise.
        const times = timesOf(node) / (isNew(node) ? 2 * UNLIKE : 1);
        return times + Math.min(lyingOn(node, all) / 2, ALIKE) + later + Number(done.has(keyOf(node, all))) / 4;
      };
      const fresh = all
        .filter((node) => !isExit(node) && !isDone(node))
        .filter((node) => isBase || !(LEADS_AWAY.test(nameOf(node)) || TELLS.test(name) || listAt(node)))
        .map((node) => ({ node, rank: rankOf(node) }))
        .sort((a, b) => a.rank - b.rank);
      if (isBase && this.base === home) this.left = fresh.length - 1;
      const leaves = (node: Node): boolean => isExit(node) || REFUSES.test(nameOf(node));
      const choice =
        (trail.length < ABOVE && fresh.find(({ node }) => spotIn(node))?.node) ||
        (isBase ? undefined : all.find((node) => leaves(node) && spotIn(node)));
      if (!choice) {
        // The window has made way for another, as when a thing is to be put into a slot.
        if (!this.top || bases.has(this.top.name)) break;
        this.base = this.top.name;
        bases.add(this.base);
        tab = [];
        continue;
      }
      const key = keyOf(choice, all);
      for (const sign of [placeOf(choice), lookOf(choice), key]) raise(done, sign);
      if (isTab(choice)) tabs.add(nameOf(choice));
      trail = [...trail, key];
      if (isBase && isTab(choice)) trail = tab = [key];
      this.taps.push(key);
      yield trail;
      const isPage = isBase && isTab(choice) && windowOf(choice) !== this.top;
      await this.touch(choice);
      if (isPage && this.top) bases.add((this.base = home = this.top.name));
    }
    // Who leaves a window may have to tell the server.
    const { top, targets: all } = this;
    for (const exit of all.filter((node) => isExit(node) && spotIn(node))) {
      if (!top || this.top !== top || hasEnded(stage.host)) break;
      const key = keyOf(exit, all);
      this.taps.push(key);
      yield [...tab, key];
      await this.follow([key]);
    }
    await visitor.wait(0.5);
  }

  /** The window that a player would look at, which may lie below the bar of the tabs. */
  get top(): Node | undefined {
    return openWindows().findLast(({ name }) => name === this.stop.window || !FRAME.test(name));
  }

  private get targets(): Node[] {
    const { top } = this;
    const all = openWindows();
    const beneath = top && all[all.indexOf(top) - 1];
    // A page lies in a frame, which is a window of its own.
    const isOfFrame = (node: Node): boolean =>
      windowOf(node) === beneath && !FRAME.test(beneath!.name) && spotOf(node) !== undefined;
    const found = targets()
      .filter((node) => windowOf(node) === top || isOfFrame(node))
      .flatMap(heardFor);
    // What lies behind a pop-up keeps touches from the windows beneath, and many are left by it. So does a joystick.
    const isGround = (node: Node): boolean =>
      (closes(nameOf(node)) || node.getComponent(Rocker) !== null) &&
      node.hasListener("touch-end") &&
      !found.includes(node);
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
        return all.find((node) => keyOf(node, all) === key && spotIn(node));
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
    const spot = spotIn(node)!;
    const list = listAt(node);
    if (list) await visitor.dragFrom(spot, list.horizontal ? -PULL : 0, list.horizontal ? 0 : PULL);
    else if (node.getComponent(Rocker)) await visitor.dragFrom(spot, 60, 30);
    else await visitor.tapAt(spot);
    // Who leaves an ad early gets nothing.
    if (ProxySampleAd.IsOpened()) await visitor.until(() => !ProxySampleAd.IsOpened());
    const box = node.isValid && node.getComponent(EditBox);
    if (box && !box.string) {
      box.type("Snail");
      box.blur();
    }
    await visitor.wait(0.4);
  }
}

function touchAll(owner: object): void {
  const all = Object.entries(Object.getOwnPropertyDescriptors(Object.getPrototypeOf(owner)));
  for (const [name, { get }] of all) if (get) Reflect.get(owner, name);
}
