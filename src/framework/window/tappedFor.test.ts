import { beforeEach, expect, test, vi } from "vitest";
import { animations } from "../../../sandbox/animations/index.ts";
import { pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import "../../engine/animation/AnimationClip.ts";
import { SpriteFrame, Texture } from "../../engine/assets/Asset.ts";
import type { NodeData } from "../../engine/assets/Prefab.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { UIOpacity } from "../../engine/draw/UIOpacity.ts";
import { Veil } from "../../engine/draw/Veil.ts";
import { TouchType, touches } from "../../engine/input/index.ts";
import { TipsManager } from "../dialogs/TipsManager.ts";
import { GameEvent } from "../events/GameEvent.ts";
import { LayerType } from "../layers/ViewParams.ts";
import { UITweenType } from "../mvc/BaseController.ts";
import { UIController } from "../mvc/UIController.ts";
import { viewOf } from "../mvc/viewOf.ts";
import { vemo } from "../vemo.ts";
import { VToggle } from "../widgets/VToggle.ts";
import { Afterimage } from "./Afterimage.ts";
import { HideUiRender, HideUiRenderType } from "./HideUiRender.ts";
import { proxyOf } from "./proxyOf.ts";
import { UIModuleEvent, UIModuleManager } from "./UIModuleManager.ts";

const HOME = "uiprefab/HomeView";
/** The picture of its ground. */
let season: string;

class HomeView extends viewOf("HomeView", { ground: Sprite }) {}
class HomeController extends UIController<HomeView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.setPicture("ground", season);
  }
}
class ProxyHome extends proxyOf({
  view: HomeView,
  controller: HomeController,
  prefab: HOME,
  tween: UITweenType.scale,
}) {}

const open = (): void => ProxyHome.Open();

const prefab: NodeData = {
  name: "HomeView",
  size: [720, 1280],
  children: [{ name: "Sprite@ground", size: [720, 1280], components: [{ type: "Sprite" }] }],
};

let stage: Stage;
/** Seconds that a file is on its way. */
let late: Record<string, number>;
let below: Node;
let blocked: boolean;

beforeEach(() => {
  stage = startFramework();
  const { assets, clock } = stage;
  assets.entries.set(`resources/${HOME}`, { kind: "prefab", json: prefab });
  assets.entries.set("resources/meadow", { kind: "picture", picture: { width: 9, height: 9 } });
  late = { [HOME]: 1, meadow: 1 };
  season = "meadow";
  const load = assets.load.bind(assets);
  assets.load = (bundle, path, done) => void clock.after((late[path] ?? 0) * 1000, () => load(bundle, path, done));

  below = new Node("battle");
  below.addComponent(UITransform).setSize(720, 1280);
  below.addComponent(HideUiRender).type = HideUiRenderType.MAINVIEW;
  below.on(TouchType.end, open);
  vemo.gui.gameHud.addChild(below);

  blocked = false;
  vemo.message.on(GameEvent.GameBlockInput, (_event, { b }) => void (blocked = b), stage);
  return () => vemo.message.events.clear();
});

function tap(): void {
  touches.start(1, 0, 0);
  touches.end(1, 0, 0);
}

/** What a player sees and what keeps his touches, whenever that changes. */
function watch(seconds: number): string {
  const seen: string[] = [];
  let last = "";
  for (let frame = 0; frame <= seconds * 50; frame++) {
    const battleShows = below.getComponent(UIOpacity)!.opacity > 0 && !UIModuleManager.isScreenCovered;
    const home = vemo.gui.get("HomeView")?.[0];
    const parts = [
      blocked && "blocked",
      battleShows && "battle",
      !battleShows && (director.commands.length > 0 ? "ground" : "hole"),
      home?.scale.x === 0.8 && "opens",
    ];
    const now = parts.filter(Boolean).join(" ");
    if (now !== last) seen.push(`${(frame / 50).toFixed(1)} ${now}`);
    last = now;
    pass(stage);
  }
  return seen.join(", ");
}

const whenTapped = (act: () => void): void => {
  below.off(TouchType.end);
  below.on(TouchType.end, act);
};

const after = (seconds: number, act: () => void): void => void stage.clock.after(seconds * 1000, act);
const tapAnd = (seconds: number, act: () => void) => (): void => {
  tap();
  after(seconds, act);
};
const homeNode = (): Node => vemo.gui.get("HomeView")![0]!;

/** A hole is a window that stands there without its ground. */
test.each<[what: string, files: Record<string, number>, act: () => void, seen: string]>([
  ["shows with its pictures", {}, tap, "0.0 blocked battle, 2.0 ground opens, 2.0 ground"],
  ["or a second later", { meadow: 3 }, tap, "0.0 blocked battle, 2.1 hole opens, 2.1 hole, 4.0 ground"],
  ["shows at once if it opens by itself", {}, open, "0.0 battle, 1.0 hole opens, 1.0 hole, 2.0 ground"],
  [
    "blocks ten seconds at most",
    { [HOME]: 11 },
    tap,
    "0.0 blocked battle, 10.0 battle, 11.0 hole opens, 11.0 hole, 12.0 ground",
  ],
  [
    "may be on its way already",
    { [HOME]: 2 },
    () => {
      open();
      after(0.5, tap);
    },
    "0.0 battle, 0.5 blocked battle, 3.0 ground opens, 3.0 ground",
  ],
  [
    "may wait for an answer first",
    {},
    () => {
      whenTapped(() => after(0.5, touches.carry(open)));
      tap();
    },
    "0.0 battle, 0.5 blocked battle, 2.5 ground opens, 2.5 ground",
  ],
  [
    "blocks no longer when that answer is late",
    { [HOME]: 5 },
    () => {
      whenTapped(() => after(8, touches.carry(open)));
      tap();
    },
    "0.0 battle, 8.0 blocked battle, 10.0 battle, 13.0 hole opens",
  ],
  [
    "blocks nothing when it fails",
    {},
    () => {
      stage.assets.entries.clear();
      tap();
    },
    "0.0 blocked battle, 1.0 battle",
  ],
  ...[0.5, 1.5].map((seconds): [string, Record<string, number>, () => void, string] => [
    `nor when it is closed after ${seconds} s`,
    {},
    tapAnd(seconds, () => ProxyHome.Close()),
    `0.0 blocked battle, ${seconds} battle`,
  ]),
  [
    "nor when all windows are cleared away",
    {},
    tapAnd(0.5, () => vemo.gui.clearUi()),
    "0.0 blocked battle, 0.5 battle",
  ],
  [
    "nor when it hides itself while it opens",
    { meadow: 9 },
    () => {
      whenTapped(() => ProxyHome.Open(({ node }) => void (node.active = false)));
      tap();
    },
    "0.0 blocked battle, 1.0 hole opens, 1.0 hole",
  ],
  [
    "nor when it is hidden a moment later",
    { meadow: 9 },
    tapAnd(1.5, () => void (homeNode().active = false)),
    "0.0 blocked battle, 1.5 hole",
  ],
  [
    "nor when its node vanishes without a word",
    { meadow: 9 },
    tapAnd(1.5, () => homeNode().destroy()),
    "0.0 blocked battle, 1.5 battle",
  ],
  [
    "comes when it is tapped for again after all have been cleared away",
    {},
    tapAnd(0.5, () => {
      vemo.gui.clearUi();
      tap();
    }),
    "0.0 blocked battle, 2.0 ground opens, 2.0 ground",
  ],
])("a window that is tapped for %s", (_what, files, act, seen) => {
  Object.assign(late, files);
  act();
  expect(watch(13)).toBe(seen);
});

test("one whose files are there opens within two frames", () => {
  tap();
  pass(stage, 3);
  ProxyHome.Close();
  tap();
  pass(stage, 0.04);
  expect(watch(0)).toBe("0.0 ground opens");
});

test("only the first opening waits for the server's answer", () => {
  const { netInstableOpen, netInstableClose } = TipsManager;
  UIModuleManager.Dispose();
  late.meadow = 0;
  tap();
  after(0.5, () => netInstableOpen());
  after(1.5, netInstableClose);
  expect(watch(3)).toBe("0.0 blocked battle, 1.5 ground opens, 1.5 ground");
  ProxyHome.Close();
  tap();
  netInstableOpen();
  pass(stage, 0.04);
  netInstableClose();
  expect(watch(0)).toBe("0.0 ground opens");
});

test.each([
  ["for a ground", 720, "0.0 blocked battle, 0.5 ground opens, 0.5 ground"],
  ["but not for small parts", 100, "0.0 hole opens, 0.0 hole, 0.5 ground"],
])("a later opening waits %s", (_what, width, seen) => {
  const { entries } = stage.assets;
  const ground = { name: "Sprite@ground", size: [width, 100] as const, components: [{ type: "Sprite" }] };
  entries.set(`resources/${HOME}`, { kind: "prefab", json: { ...prefab, children: [ground] } });
  entries.set("resources/snow", { kind: "picture", picture: { width: 9, height: 9 } });
  tap();
  pass(stage, 3);
  ProxyHome.Close();
  Object.assign(late, { snow: 0.5 });
  season = "snow";
  tap();
  pass(stage, 0.04);
  expect(watch(1)).toBe(seen);
});

class ProxyPanel extends proxyOf({
  view: HomeView,
  controller: HomeController,
  prefab: "uiprefab/PanelView",
  tween: UITweenType.animation,
}) {}

test("one that is tapped for while its files come with others waits for those", async () => {
  late = {};
  let come = (): void => {};
  vemo.res.fetchWindows = () => new Promise<void>((resolve) => (come = resolve));
  tap();
  pass(stage, 0.5);
  expect([vemo.gui.get("HomeView"), blocked]).toEqual([[], true]);
  come();
  await undefined;
  pass(stage, 0.1);
  vemo.res.fetchWindows = undefined;
  expect([vemo.gui.get("HomeView")?.length, blocked]).toEqual([1, false]);
});

test("one whose prefab is at hand neither waits for the others nor asks for them", () => {
  late = {};
  vemo.res.preload(HOME);
  pass(stage, 0.1);
  const fetch = vi.fn(() => new Promise(() => {}));
  vemo.res.fetchWindows = fetch;
  tap();
  pass(stage, 0.1);
  vemo.res.fetchWindows = undefined;
  expect([vemo.gui.get("HomeView")?.length, fetch.mock.calls]).toEqual([1, []]);
});

test("one that fades in shows something from its first frame on", () => {
  const fade = "common/anim/window_open";
  const components = [{ type: "UIOpacity" }, { type: "Animation", defaultClip: { asset: fade } }];
  stage.assets.entries.set(`resources/${fade}`, { kind: "animation", json: animations[fade] });
  stage.assets.entries.set("resources/uiprefab/PanelView", { kind: "prefab", json: { ...prefab, components } });
  whenTapped(() => ProxyPanel.Open());
  tap();
  const isHidden = (): boolean => vemo.gui.get("HomeView")?.every((panel) => Veil.isOver(panel)) ?? true;
  do pass(stage);
  while (isHidden());
  expect(vemo.gui.get("HomeView")![0]!.getComponent(UIOpacity)!.opacity).toBeGreaterThan(0);
});

test("a slow phone gets the time to make its pictures", () => {
  Object.assign(late, { meadow: 2 });
  tap();
  for (let frame = 0; frame < 9; frame++) {
    stage.clock.advance(500);
    director.step(0.5);
    const home = vemo.gui.get("HomeView")![0];
    expect(home !== undefined && !Veil.isOver(home) && director.commands.length === 0).toBe(false);
  }
  expect(watch(0)).toBe("0.0 ground");
});

class FarmView extends viewOf("FarmView", { ground: Sprite }) {}
class FarmController extends UIController<FarmView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.setPicture("ground", "field");
  }
}
class ProxyFarm extends proxyOf({ view: FarmView, controller: FarmController, prefab: "uiprefab/FarmView" }) {}

/** Home comes after 15 seconds, once the player has long been free again. */
const waysToBeLate: Record<string, () => void> = {
  "over a slow line": () => {
    Object.assign(late, { [HOME]: 15 });
    tap();
  },
  "with an answer": () => {
    whenTapped(() => after(15, touches.carry(open)));
    tap();
  },
};
const openFarm = (): void => {
  whenTapped(() => ProxyFarm.Open());
  tap();
};

function leaveFarm(isOutcome: boolean): void {
  vemo.gui.setConfig("FarmView", { layer: LayerType.UI, prefab: ProxyFarm.PATH, isOutcome });
  ProxyFarm.Open();
  pass(stage, 1);
  whenTapped(() => ProxyFarm.Close());
  vemo.gui.get("FarmView")![0]!.once(TouchType.end, () => ProxyFarm.Close());
  tap();
}

test.each<[what: string, act: () => void, comes: boolean]>([
  ["comes if he waits on", () => {}, true],
  ["comes over what has opened by itself", () => ProxyFarm.Open(), true],
  ["doesn't come over another one that he has opened", openFarm, false],
  [
    "nor when he has closed that again",
    () => {
      openFarm();
      pass(stage, 1);
      ProxyFarm.Close();
    },
    false,
  ],
  ["nor when he has left the one that he was in", () => leaveFarm(false), false],
  ["comes when he has only put away what he had won", () => leaveFarm(true), true],
  [
    "comes when he taps for it again",
    () => {
      openFarm();
      pass(stage, 1);
      ProxyFarm.Close();
      whenTapped(open);
      tap();
    },
    true,
  ],
])("a window that keeps the player waiting for too long %s", (_what, act, comes) => {
  stage.assets.entries.set(`resources/${ProxyFarm.PATH}`, { kind: "prefab", json: prefab });
  const seen = Object.values(waysToBeLate).map((wait) => {
    wait();
    pass(stage, 11);
    act();
    pass(stage, 10);
    const hasCome = ProxyHome.IsOpened();
    UIModuleManager.Dispose();
    return hasCome;
  });
  expect(seen).toEqual([comes, comes]);
});

test("a second tap for it also brings what it then opens in turn", () => {
  stage.assets.entries.set(`resources/${ProxyFarm.PATH}`, { kind: "prefab", json: prefab });
  waysToBeLate["over a slow line"]!();
  pass(stage, 11);
  whenTapped(() => ProxyHome.Open(() => ProxyFarm.Open()));
  tap();
  pass(stage, 10);
  expect([ProxyHome, ProxyFarm].map((proxy) => proxy.IsOpened())).toEqual([true, true]);
});

test.each([LayerType.PopUp, LayerType.Dialog])(
  "what the player has waited for too long leaves him free also on %s",
  (layer) => {
    vemo.gui.setConfig("HomeView", { layer, prefab: HOME });
    Object.assign(late, { [HOME]: 15 });
    tap();
    pass(stage, 11);
    const heard = vi.fn();
    whenTapped(heard);
    tap();
    pass(stage, 5);
    tap();
    expect([heard.mock.calls.length, ProxyHome.IsOpened()]).toEqual([1, true]);
  },
);

const wall = { width: 7, height: 7 };

/** Which grounds are drawn, the lowest first, whenever that changes. */
function grounds(files: Record<string, number>, act: () => void): string {
  const { entries } = stage.assets;
  const names = new Map<unknown, string>([[wall, "wall"]]);
  for (const [index, name] of ["meadow", "field"].entries()) {
    const picture = { width: 9, height: 9 + index };
    entries.set(`resources/${name}`, { kind: "picture", picture });
    names.set(picture, name);
  }
  entries.set(`resources/${ProxyFarm.PATH}`, { kind: "prefab", json: prefab });
  Object.assign(late, { [HOME]: 0, meadow: 0, ...files });
  act();
  const seen: string[] = [];
  let last = "";
  for (let frame = 0; frame <= 150; frame++) {
    pass(stage);
    const now = director.commands.flatMap((command) =>
      command.kind === "picture" ? (names.get(command.picture) ?? []) : [],
    );
    if (now.join() !== last) seen.push(`${(frame / 50).toFixed(1)} ${now.join(" ") || "none"}`);
    last = now.join();
  }
  return seen.join(", ");
}

test.each([
  ["until then", () => ProxyFarm.Open(), "0.0 wall meadow, 2.0 wall field"],
  ["no longer when nothing comes", () => {}, "0.0 wall"],
])("the page that makes way for it stays in sight %s", (_what, goOn, seen) => {
  const change = (): void => {
    const mainScreen = new Node("wall");
    mainScreen.addComponent(UITransform).setSize(720, 1280);
    mainScreen.addComponent(Sprite).spriteFrame = new SpriteFrame("wall", new Texture("wall", wall));
    vemo.gui.ui.addChild(mainScreen);
    whenTapped(() => {
      Afterimage.ofAllThat(() => ProxyHome.Close());
      goOn();
    });
    open();
    pass(stage, 1);
    tap();
  };
  expect(grounds({ [ProxyFarm.PATH]: 1, field: 1 }, change)).toBe(seen);
});

test.each([
  ["waits for what it opens in its place", 0.5, "0.8 meadow field"],
  ["but not for long", 2, "1.1 meadow, 2.3 meadow field"],
])("one %s", (_what, seconds, seen) => {
  whenTapped(() => ProxyHome.Open(() => ProxyFarm.Open()));
  expect(grounds({ [ProxyFarm.PATH]: seconds, field: 0.3 }, tap)).toBe(seen);
});

test("they show together even if the first then asks the server for more", () => {
  vemo.message.on(UIModuleEvent.OpenUI, () => TipsManager.netInstableOpen(), stage);
  UIModuleManager.Dispose();
  whenTapped(() => ProxyHome.Open(() => ProxyFarm.Open()));
  const seen = grounds({ [ProxyFarm.PATH]: 0.5, field: 0.3 }, tap);
  TipsManager.netInstableClose();
  expect(seen).toBe("0.8 meadow field");
});

class StallPage extends viewOf("StallPage", { ground: Sprite }) {}
class StallPageController extends UIController<StallPage> {
  static override readonly View = StallPage;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.setPicture("ground", "field");
  }
}
class StallView extends viewOf("StallView", { oldTab: VToggle, newTab: VToggle, old: Node, new: Node }) {}
class StallController extends UIController<StallView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.addTab("oldTab", { node: "old" });
    this.addTab("newTab", { node: "new", page: StallPageController });
    this.selectTab("oldTab");
  }
}
class ProxyStall extends proxyOf({ view: StallView, controller: StallController, prefab: "uiprefab/StallView" }) {}

const part = (type: string, name: string, more: Partial<NodeData> = {}): NodeData => ({
  name: `${type}@${name}`,
  size: [100, 100],
  components: type === "Node" ? [] : [{ type }],
  ...more,
});

function openStall(): StallController {
  const { entries } = stage.assets;
  const meadow = part("Sprite", "meadow", {
    components: [{ type: "Sprite", spriteFrame: { asset: "meadow/spriteFrame" } }],
  });
  const aside = { position: [300, 0] } as const;
  const children = [
    part("VToggle", "oldTab", aside),
    part("VToggle", "newTab", aside),
    part("Node", "old", { children: [meadow] }),
    part("Node", "new"),
  ];
  entries.set(`resources/${ProxyStall.PATH}`, {
    kind: "prefab",
    json: { name: "StallView", size: [720, 1280], children },
  });
  entries.set("resources/uiprefab/StallPage", { kind: "prefab", json: { ...prefab, name: "StallPage" } });
  ProxyStall.Open();
  pass(stage, 0.1);
  return vemo.gui.get("StallView")![0]!.getComponent(StallController)!;
}

test("a tab stays in sight until the next one's page is there with its pictures; a page that is at hand shows at once", () => {
  const change = (from: "oldTab" | "newTab", to: "oldTab" | "newTab") => (): void => {
    const window = vemo.gui.get("StallView")![0]!;
    const { view } = window.getComponent(StallController)!;
    window.once(TouchType.end, () => {
      view[from].isChecked = false;
      view[to].select();
    });
    tap();
  };
  const act = (): void => {
    openStall();
    change("oldTab", "newTab")();
    after(2.5, change("newTab", "oldTab"));
    after(2.8, change("oldTab", "newTab"));
  };
  const files = { field: 1, "uiprefab/StallPage": 1 };
  expect(grounds(files, act)).toBe("0.0 meadow, 2.0 field, 2.5 meadow, 2.8 field");
});

test("a page that the line has lost keeps touches away no longer, and comes with the line", () => {
  late.meadow = 0;
  const stall = openStall();
  const { entries } = stage.assets;
  const page = entries.get("resources/uiprefab/StallPage")!;
  entries.delete("resources/uiprefab/StallPage");
  stall.node.once(TouchType.end, () => stall.putPage("new", StallPageController));
  tap();
  const wasBlocked = blocked;
  pass(stage, 0.1);
  expect([wasBlocked, blocked]).toEqual([true, false]);
  entries.set("resources/uiprefab/StallPage", page);
  pass(stage, 3);
  expect(stall.view.new.children).toHaveLength(1);
});

test("what makes way for a page stays until that shows", () => {
  stage.assets.entries.set("resources/field", { kind: "picture", picture: { width: 9, height: 9 } });
  Object.assign(late, { meadow: 0, field: 1, "uiprefab/StallPage": 1 });
  const stall = openStall();
  const { old } = stall.view;
  const makeWay = (): void => void (old.active = false);
  stall.node.once(TouchType.end, () => stall.putPage("new", StallPageController, () => {}, makeWay));
  stall.view.new.active = true;
  tap();
  const seen = [1.5, 1].map((seconds) => {
    pass(stage, seconds);
    return old.active;
  });
  expect(seen).toEqual([true, false]);
});

test("a window that a tap closes keeps touches away for a moment, which one that closes by itself doesn't", () => {
  const told: boolean[] = [];
  vemo.message.on(GameEvent.GameBlockInput, (_event, { b }) => void told.push(b), told);
  for (const close of [() => ProxyHome.Close(), tap]) {
    open();
    pass(stage, 3);
    homeNode().on(TouchType.end, () => ProxyHome.Close());
    close();
    expect(vemo.gui.get("HomeView")).toEqual([]);
  }
  expect(told).toEqual([true, false]);
});
