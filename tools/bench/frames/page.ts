import { Screen } from "../../../e2e/page/Screen.ts";
import { loadStops, stopNamed } from "../../../sandbox/tour/allStops.ts";
import { Outing } from "../../../sandbox/tour/Outing.ts";
import { nodeNamed } from "../../../sandbox/tour/screen.ts";
import type { StopOptions } from "../../../sandbox/tour/stop.ts";
import { HangUpMap } from "../../../src/battle/maps/hangUp/HangUpMap.ts";
import { BMapMgr } from "../../../src/battle/world/BMapMgr.ts";
import { BSoliderMgr } from "../../../src/battle/world/BSoliderMgr.ts";
import { output } from "../../../src/engine/base/console.ts";
import { director } from "../../../src/engine/core/Director.ts";
import { touches } from "../../../src/engine/input/touches.ts";
import { middleOf } from "../../../src/engine/testing.ts";
import type { ScreenTarget } from "../../../src/engine/web/Sheets.ts";
import type { FramesAccess } from "./access.ts";
import { work } from "./work.ts";

const FRAME = 1 / 60;
const FINGER = 0;
/** Units by which the finger moves in a frame, and how far it goes before it turns back. */
const [SPEED, WAY] = [12, 480];

interface Scene {
  /** The stop that leads there. Unlike on the tour the battle goes on. */
  readonly stop: string;
  readonly options?: StopOptions;
  /** What a finger drags up and down all the time. */
  readonly dragged?: string;
}

const bossFight: StopOptions = {
  way: [
    ({ until }) => until(() => BSoliderMgr.instance.GetMonsterNum()),
    async ({ until, wait }) => {
      const map = BMapMgr.instance.GetHangUpMap();
      if (map instanceof HangUpMap) map.ToBoss();
      const boss = () => [...BSoliderMgr.instance.allSoliders].find((unit) => unit.isBOSS && unit.node.x < 250);
      await until(boss);
      // He stays for as long as the measurement takes.
      boss()!.dontDieByHp = true;
      await wait(1);
    },
  ],
};

const scenes: Readonly<Record<string, Scene>> = {
  "main screen, boss fight": { stop: "MainView", options: bossFight },
  "ranking, scrolled": { stop: "RankView", dragged: "RankView/TableView" },
  "reward pop-up": { stop: "RewardsView of expired mail" },
  farm: { stop: "HomeFarmView" },
  "family hall": { stop: "FamilyView" },
  "mailbox at rest": { stop: "MailView" },
};

// An emulated chip paints with the cores that the main thread needs: while frames are measured it gets every call, but for no
// triangle.
let paints = true;
const { drawElements } = WebGLRenderingContext.prototype;
WebGLRenderingContext.prototype.drawElements = function (mode, count, type, offset) {
  drawElements.call(this, mode, paints ? count : 0, type, offset);
};

const screen = new Screen();
const ready = loadStops();
for (const kind of ["log", "info", "warn"] as const) output[kind] = () => {};
let outing: Outing | undefined;

const bench: FramesAccess = {
  scenes: Object.keys(scenes),
  async open(name) {
    await ready;
    const { stop, options } = scenes[name]!;
    outing?.end();
    outing = new Outing({ ...stopNamed(stop), ...options, battle: true }, "cn", screen);
    await outing.arrive();
    director.target = screen.target;
    // The game's first frame, which is drawn like no other, ends with the browser's next one. Steps alone would never end it. Each
    // scene's clock starts anew, but not the game's time.
    director.tick(director.time);
  },
  async play(name, count) {
    paints = false;
    const { dragged } = scenes[name]!;
    const from = dragged ? middleOf(nodeNamed(dragged)!) : undefined;
    if (from) touches.start(FINGER, from.x, from.y);
    for (let frame = 0; frame < count; frame++) {
      if (from) touches.move(FINGER, from.x, from.y + WAY / 2 - Math.abs(((frame * SPEED) % (2 * WAY)) - WAY));
      outing!.stage.clock.advance(FRAME * 1000);
      director.step(FRAME);
      await new Promise(requestAnimationFrame);
    }
    if (from) touches.cancel(FINGER);
  },
  work,
  async show() {
    paints = true;
    (screen.target as ScreenTarget).invalidate();
    await screen.paint();
  },
};

Object.assign(globalThis, { bench });
