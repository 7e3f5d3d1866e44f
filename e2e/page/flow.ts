/*
 * Both kinds of flow share one set of answers and differ in what makes a frame pass. The live one
 * waits for the director to draw by itself; the stepped one moves a manual clock, steps the
 * director and trades messages with the server through the driver. A Visitor gets that frame
 * function and does the finding, tapping and waiting, and its results are turned into plain data
 * for the driver.
 */
import { Complaints } from "../../sandbox/testkit/Complaints.ts";
import { launch, logIn } from "../../sandbox/tour/launch.ts";
import { failureOf } from "../../sandbox/tour/Outing.ts";
import { nodeNamed, openWindows, pathIn } from "../../sandbox/tour/screen.ts";
import { FRAME, Visitor } from "../../sandbox/tour/Visitor.ts";
import { ManualClock } from "../../src/engine/base/clock.ts";
import { output } from "../../src/engine/base/console.ts";
import type { Vec2 } from "../../src/engine/base/math.ts";
import { DirectorEvent, director } from "../../src/engine/core/Director.ts";
import { view } from "../../src/engine/core/view.ts";
import { middleOf } from "../../src/engine/testing.ts";
import { TextRenderer } from "../../src/engine/text/TextRenderer.ts";
import { useHost } from "../../src/platform/Host.ts";
import type { Exchange, FlowAccess } from "./access.ts";
import { drawingAccess } from "./drawing.ts";
import { ParcelSource } from "./ParcelSource.ts";
import { RelayHost } from "./RelayHost.ts";
import { blankCanvas, loadLatinFaces, Screen } from "./Screen.ts";

/** The driver puts it there. */
declare const exchange: Exchange;

/** The game as players get it: the browser's clock, frames and network. */
export async function openLiveFlow(): Promise<FlowAccess> {
  const visitor = new Visitor(() => new Promise((done) => director.events.once(DirectorEvent.afterDraw, () => done())));
  const access = accessOf(visitor, async () => director.draw());
  // The client is imported last, so console output and errors are already caught while it starts.
  await import("../../src/main.ts");
  return access;
}

/** Frames pass only while the flow waits for something, and the server's clock goes with them. */
export async function openSteppedFlow(): Promise<FlowAccess> {
  const screen = new Screen(new ParcelSource());
  await loadLatinFaces();
  let clock = new ManualClock();
  let host = new RelayHost(exchange);
  // The order matters: the clock moves first, so the director's step sees the new time, and the
  // relay then carries what this very step has sent. The clock counts milliseconds, the director
  // seconds.
  const step = async (): Promise<void> => {
    clock.advance(FRAME * 1000);
    director.step(FRAME);
    await host.relay(clock.now());
    await screen.breathe();
  };
  const visitor = new Visitor(async () => {
    // The time that another player's page has spent passes here too.
    while (clock.now() < host.serverTime) await step();
    // One step is taken even when the clock is level with the server, so each wait for a frame
    // really moves the game.
    await step();
  });
  const access = accessOf(visitor, () => screen.paint());
  return {
    ...access,
    // Replaces the shared launch, which only clears the records. `clock` and `host` are
    // reassigned, and since `step` reads them at each call, the same visitor goes on with the new
    // client.
    launch(options) {
      ({ clock } = launch(screen.source, options.language, options));
      // Advancing by the difference brings the clock to exactly `options.now`, whatever time it
      // starts with.
      clock.advance(options.now - clock.now());
      useHost((host = new RelayHost(exchange)));
      // Comes last, so lines and complaints from the launch above are dropped together with those
      // of the client before.
      access.launch(options);
    },
  };
}

function accessOf(visitor: Visitor, paint: () => Promise<void>): FlowAccess {
  let logs: string[] = [];
  for (const kind of ["log", "info", "warn", "error"] as const) {
    // The kind goes in front and all values become text: output.warn("left", 2) is kept as "warn
    // left 2".
    output[kind] = (...values) => void logs.push([kind, ...values.map(String)].join(" "));
  }
  const complaints = new Complaints();
  complaints.listen();
  addEventListener("error", ({ error }) => complaints.add(failureOf(error)));
  addEventListener("unhandledrejection", ({ reason }) => complaints.add(failureOf(reason)));
  const canvas = (): HTMLCanvasElement => document.querySelector("canvas")!;
  // Turns a point of the game's world into one of the page, where the driver's mouse moves. If the
  // canvas begins 375 to the right, a window x of 100 becomes 475.
  const inPage = (spot: Vec2): Vec2 => {
    const { x, y } = view.toWindow(spot.x, spot.y);
    const { left, top } = canvas().getBoundingClientRect();
    return { x: left + x, y: top + y };
  };

  return {
    ...drawingAccess(canvas, paint),
    // Starts nothing by itself: in a live flow it just forgets the old logs and complaints.
    launch() {
      logs = [];
      complaints.take();
    },
    logIn: (account) => logIn(visitor, account),
    closePopUps: () => visitor.closePopUps(),
    closeOffers: () => visitor.closeOffers(),
    wait: visitor.wait,
    until: visitor.until,
    answered: () => visitor.answered(),
    rest: () => visitor.rest(),
    reach: async (name) => inPage(await visitor.reach(name)),
    place: async (name) => inPage((await visitor.find(name)).worldPosition),
    shows: (name) => nodeNamed(name) !== undefined,
    async text(name) {
      const { renderers } = await visitor.find(name);
      // The first text renderer counts. A node without one gives null, while an empty text stays
      // an empty string.
      return renderers.find((renderer) => renderer instanceof TextRenderer)?.string ?? null;
    },
    look: async (name) => pathIn(await visitor.find(name)) ?? null,
    async color(name) {
      const middle = middleOf(await visitor.find(name));
      const { x, y } = view.toWindow(middle.x, middle.y);
      // Canvas pixels per point of the window: 900 pixels over 450 points make 2.
      const density = canvas().width / view.windowSize.width;
      const pixel = blankCanvas(1, 1);
      // Painting comes right before reading, because a browser may clear a WebGL canvas once it
      // has shown it.
      await paint();
      // Shifts the whole canvas so that the wanted pixel falls on the only one there is: x 100.3
      // at density 2 gives 200.6, so pixel 200.
      pixel.drawImage(canvas(), -Math.floor(x * density), -Math.floor(y * density));
      return [...pixel.getImageData(0, 0, 1, 1).data.slice(0, 3)];
    },
    paint,
    windows: () => openWindows().map(({ name }) => name),
    logs: () => logs,
    complaints: () => complaints.take(),
  };
}
