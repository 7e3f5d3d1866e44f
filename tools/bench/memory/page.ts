import { Screen } from "../../../e2e/page/Screen.ts";
import { forgetWorld } from "../../../sandbox/features/arena/duel.ts";
import { GameServer } from "../../../sandbox/server/game/GameServer.ts";
import { VETERAN } from "../../../sandbox/server/index.ts";
import type { PlayedStage } from "../../../sandbox/testkit/player.ts";
import { loadStops, stopNamed } from "../../../sandbox/tour/allStops.ts";
import { launch, logIn } from "../../../sandbox/tour/launch.ts";
import { failureOf } from "../../../sandbox/tour/Outing.ts";
import { openWindows } from "../../../sandbox/tour/screen.ts";
import type { Stop } from "../../../sandbox/tour/stop.ts";
import { Visitor } from "../../../sandbox/tour/Visitor.ts";
import { debugMenu } from "../../../src/debug/testers/menu/refEaseMenu.ts";
import { output } from "../../../src/engine/base/console.ts";
import { director } from "../../../src/engine/core/Director.ts";
import { GameEvent } from "../../../src/framework/events/GameEvent.ts";
import { vemo } from "../../../src/framework/vemo.ts";

/** In seconds. */
const FRAME = 0.035;
/**
 * Painting all frames would take hours, and show the same. Three in a row: the first may only ask for a window's pixels, and what rests
 * is shown otherwise than what moves.
 */
const [STRIDE, PAINTED] = [25, 3];
/** On the battle, where it opens nothing. Without a tap now and then the game would go to sleep. */
const FREE_SPOT = { x: 360, y: 950 };

const screen = new Screen(undefined, "forgetful");
const ready = loadStops();
for (const kind of ["log", "info", "warn", "error"] as const) output[kind] = () => {};

let stage: Pick<PlayedStage, "clock" | "host">;
/** The last stop has changed the world or left a fight. */
let isSpoilt = false;
let frames = 0;
const visitor = new Visitor(async () => {
  stage.clock.advance(FRAME * 1000);
  director.target = frames++ % STRIDE < PAINTED ? screen.target : undefined;
  director.step(FRAME);
  await screen.breathe();
}, FRAME);

/** What a player always has open. */
let home: string[] = [];

async function enter(): Promise<void> {
  await logIn(visitor, VETERAN);
  await visitor.closePopUps();
  await visitor.wait(2);
  home = openWindows().map(({ name }) => name);
}

/** Back to the main screen, with no tab selected. */
async function goHome(): Promise<void> {
  for (const event of [GameEvent.NavigationCloseAll, GameEvent.MainBoxHide]) vemo.message.dispatchEvent(event);
  // The lowest first: a frame opens the page of its tab again.
  for (const window of openWindows()) {
    if (window.isValid && !home.includes(window.name)) vemo.gui.removeByNode(window, true);
  }
  await visitor.closePopUps();
  debugMenu()!.active = false;
  await visitor.rest();
  // This host remembers all that was ever sent.
  const { sent, requests, calls } = stage.host;
  sent.length = requests.length = calls.length = 0;
}

/** Logs out and in again, in a new world. */
async function enterAnew({ player: prepare }: Partial<Stop> = {}): Promise<void> {
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await visitor.answered();
  const server = new GameServer(stage.clock);
  stage.host.server = server;
  prepare?.(server.prepare(VETERAN), server);
  await enter();
}

async function go({ way = [], window }: Stop): Promise<void> {
  const { server } = stage.host;
  const { tap, type, drag, wait, until } = visitor;
  const closePopUps = () => visitor.closePopUps();
  for (const step of way) {
    if (typeof step === "string") await tap(step);
    else await step({ tap, type, drag, wait, until, closePopUps, server, player: server.prepare(VETERAN) });
    await visitor.answered();
  }
  await visitor.find(window);
  await visitor.rest();
  // Else a window may come and go between two paintings.
  frames = 0;
  await visitor.wait(PAINTED * FRAME);
}

/** The stops of one login that lead to every window which a player with a role can meet; the plainest of each window's. */
async function windows(): Promise<string[]> {
  const within = (await ready).filter(
    ({ account, from, page, popUps, world, tester }) => !(account || from || page || popUps || world || tester),
  );
  const effort = ({ name, window, player, battle }: Stop): number =>
    (name === window ? 0 : 1) + (player ? 2 : 0) + (battle ? 4 : 0);
  const plainest = new Map<string, Stop>();
  for (const stop of within.sort((a, b) => effort(a) - effort(b))) {
    if (!plainest.has(stop.window)) plainest.set(stop.window, stop);
  }
  return [...plainest.values()].map(({ name }) => name);
}

const bench = {
  windows,
  async start(): Promise<void> {
    await ready;
    // Without its first server, which another one follows.
    const { clock, host } = launch(screen.source, "cn");
    stage = { clock, host };
    await enter();
    // Until the fight has shown what it needs.
    await bench.idle(1);
  },
  /** Opens a window and closes it again. Answers what went wrong, also in a new world: an earlier stop may have used up its way. */
  async visit(name: string): Promise<string | undefined> {
    const stop = stopNamed(name);
    const isApart = stop.player !== undefined || stop.battle === true;
    let fault: unknown;
    for (const needsAnew of [isApart || isSpoilt, true]) {
      try {
        if (needsAnew) await enterAnew(stop);
        isSpoilt = isApart;
        await go(stop);
        await goHome();
        return undefined;
      } catch (error) {
        fault = error;
        isSpoilt = true;
      }
    }
    return failureOf(fault);
  },
  /**
   * The game gives back what it hasn't used for seconds, and those are the machine's own. The second game in which its server lets
   * players fight each other is on no phone.
   */
  async settle(): Promise<void> {
    forgetWorld();
    const end = performance.now() + 4000;
    while (performance.now() < end) await visitor.wait(FRAME);
  },
  async idle(minutes: number): Promise<void> {
    for (let minute = 0; minute < minutes; minute++) {
      await visitor.tapAt(FREE_SPOT);
      await visitor.closePopUps();
      await visitor.wait(60);
    }
  },
};
Object.assign(globalThis, { bench });
