/*
 * Runs the game in the page and puts `bench` on the global object for a driver to call. The time
 * of an opening comes from two places: a listener stores in `released` when the pointer went up,
 * and the wrapped `Sheets.prototype.play` stores in `paintings` when a view was first seen. `aim`
 * has to come before each click, since it clears the entry for which `painted` then waits. The
 * game's main module is loaded last, once all this is in place.
 */
import "../../../src/engine/index.ts";
import { VETERAN } from "../../../sandbox/server/index.ts";
import { logIn } from "../../../sandbox/tour/launch.ts";
import { openWindows } from "../../../sandbox/tour/screen.ts";
import { Visitor } from "../../../sandbox/tour/Visitor.ts";
import { fetchPack, packs } from "../../../src/boot/loadAhead.ts";
import { assetManager } from "../../../src/engine/assets/AssetManager.ts";
import { output } from "../../../src/engine/base/console.ts";
import { DirectorEvent, director } from "../../../src/engine/core/Director.ts";
import { view } from "../../../src/engine/core/view.ts";
import { Veil } from "../../../src/engine/draw/Veil.ts";
import { shows } from "../../../src/engine/testing.ts";
import { Sheets } from "../../../src/engine/web/Sheets.ts";
import { GameEvent } from "../../../src/framework/events/GameEvent.ts";
import { Sleep } from "../../../src/framework/nodes/ExtraHelper.ts";
import { vemo } from "../../../src/framework/vemo.ts";
import { work } from "../frames/work.ts";
import type { OpeningAccess } from "./access.ts";

/** Milliseconds in which nothing may have been loading. */
const REST = 1000;

/** Each with its view and the buttons that lead there. */
const windows: Readonly<Record<string, readonly [view: string, ...way: string[]]>> = {
  missions: ["MissionAndHandbookView", "dailyMissionBtn"],
  shop: ["ShopView", "shopBtn"],
  hero: ["RoleView", "menuBtnItemRole"],
  home: ["HomeView", "menuBtnItemHome"],
  copies: ["CopyView", "menuBtnItemUncharted"],
  family: ["FamilyView", "menuBtnItemFamily"],
  arena: ["ArenaView", "arenaBtn"],
  ranking: ["RankView", "featureBtn", "RankBtn"],
  chat: ["ChatView", "chatBtn"],
};

/** In the game's own time, as players get it. */
const visitor = new Visitor(() => new Promise((done) => director.events.once(DirectorEvent.afterDraw, () => done())));

async function rest(): Promise<void> {
  // A load seen at any look starts the second over: if the last one is seen after 400 ms, this
  // takes at least 1400.
  let start = performance.now();
  while (performance.now() - start < REST) {
    await Sleep(REST / 10);
    if (assetManager.loading) start = performance.now();
  }
}

let released = 0;
// Capturing on the window, it hears the event before the handlers of elements, even if they stop
// it from going further.
addEventListener("pointerup", ({ timeStamp }) => (released = timeStamp), true);

/** By view, when it was painted. */
const paintings = new Map<string, number>();
/**
 * The first method is kept and called with the same `this` and arguments, so drawing goes on as
 * before.
 */
const { play } = Sheets.prototype;
Sheets.prototype.play = function (...given) {
  play.apply(this, given);
  const unseen = openWindows().filter((node) => !paintings.has(node.name) && shows(node) && !Veil.isOver(node));
  for (const { name } of unseen) {
    // Zero marks the view as taken, so that another call in this frame doesn't ask again. It is
    // also falsy, so `painted` goes on waiting for the real time.
    paintings.set(name, 0);
    // At the end of this frame the canvas paints what it has noted.
    requestAnimationFrame((now) => paintings.set(name, now));
  }
};

const bench: OpeningAccess = {
  windows: Object.keys(windows),
  async enter() {
    await logIn(visitor, VETERAN);
    await visitor.closePopUps();
  },
  async loadAhead() {
    // Infinity makes a `look` before the first `note` yield minus infinity, which leaves `longest`
    // at 0. Later, a painting that ends at 1000 and a next one that begins at 1130 count as 130.
    let [painted, longest] = [Number.POSITIVE_INFINITY, 0];
    const note = (): void => void (painted = performance.now());
    const look = (): void => void (longest = Math.max(longest, performance.now() - painted));
    // The fight's own files come first.
    await visitor.until(() => packs.has("windows"), 30);
    director.events.on(DirectorEvent.afterDraw, note);
    director.events.on(DirectorEvent.beforeDraw, look);
    await fetchPack("windows");
    // The client goes on to load what players need soon.
    for (let rests = 0; rests < 2; rests++) await rest();
    director.events.off(DirectorEvent.afterDraw, note);
    director.events.off(DirectorEvent.beforeDraw, look);
    return longest;
  },
  async aim(window) {
    const [name, ...way] = windows[window]!;
    for (const button of way.slice(0, -1)) await visitor.tap(button);
    // The last button is only located, as the driver clicks it: for `ranking`, `featureBtn` is
    // tapped here and the place of `RankBtn` is returned.
    const { x, y } = await visitor.reach(way.at(-1)!);
    await rest();
    // Otherwise a second opening would find the time of the first and be answered at once.
    paintings.delete(name);
    return view.toWindow(x, y);
  },
  async painted(window) {
    const [name] = windows[window]!;
    await visitor.until(() => paintings.get(name));
    // Both times count from the page's time origin: released at 5000 and painted at 5240 make 240
    // ms.
    return paintings.get(name)! - released;
  },
  async goHome() {
    for (const event of [GameEvent.NavigationCloseAll, GameEvent.MainBoxHide]) vemo.message.dispatchEvent(event);
    await visitor.closePopUps();
  },
  work() {
    const start = performance.now();
    // This calls the imported function, not the method itself, whose name isn't in scope in its
    // own body.
    work();
    return performance.now() - start;
  },
};

for (const kind of ["log", "info", "warn"] as const) output[kind] = () => {};
Object.assign(globalThis, { bench, loginOfTests: { type: "TEST2" } });
// A static import would run before the lines above, so the game would start without the silenced
// output and the globals.
void import("../../../src/main.ts");
