/*
 * Runs the asset manager, its bundles and prefab building against contents kept in memory. Each
 * test puts entries into the shared source, asks the bundle for them and calls `director.step(0)`,
 * since answers arrive only with a step. Before each test the director, the manager and the
 * entries are reset and the bundle is opened anew. Some tests replace `source.load` to record,
 * delay or fail requests, and put the real one back for those that follow.
 */
import { beforeEach, expect, onTestFinished, test } from "vitest";
import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import { director } from "../core/Director.ts";
import type { Node } from "../core/Node.ts";
import { SpriteFrame, Texture } from "./Asset.ts";
import { assetManager, type Bundle } from "./AssetManager.ts";
import { MemorySource } from "./MemorySource.ts";
import { hasHoles, instantiate, type NodeData, Prefab } from "./Prefab.ts";

/**
 * Counts writes through the accessor below. Nothing sets it back, so the check for 0 counts on no
 * earlier test assigning `time`.
 */
let setters = 0;
class Stored extends Component {
  /**
   * Needs its initial value: building looks for `_time` on the component and, finding it, writes
   * there and not through the setter. `frame` and `events` have no such twin and are written
   * directly.
   */
  private _time = 0;
  frame: SpriteFrame | null = null;
  events: { target: Node | null; data: string }[] = [];
  get time(): number {
    return this._time;
  }
  set time(value: number) {
    setters++;
    this._time = value;
  }
}
// Prefab data names its components by text, so "Stored" must be known before anything is
// instantiated.
registerComponents(Stored);

const source = new MemorySource();
let bundle: Bundle;

beforeEach(() => {
  director.reset();
  assetManager.reset();
  assetManager.source = source;
  source.entries.clear();
  assetManager.loadBundle("resources", undefined, (_error, loaded) => {
    bundle = loaded!;
  });
  // Lets the bundle's answer through; until then `bundle` isn't set for this test.
  director.step(0);
});

const picture = { kind: "picture", picture: { width: 30, height: 20 } } as const;
const prefab = (json: NodeData) => ({ kind: "prefab", json }) as const;

test("answers come in a later frame, in the order of the requests, and one path loads once", () => {
  const answers: string[] = [];
  let late = (): void => {};
  source.entries.set("resources/a", picture);
  // Bound, because the replacement calls it without the source as `this`.
  const load = source.load.bind(source);
  const loads: string[] = [];
  source.load = (name, path, done) => {
    loads.push(path);
    // Holds back the answer for "a", so that "b" is answered first by the source and the order
    // below can't come from the source.
    if (path === "a") late = () => load(name, path, done);
    else load(name, path, done);
  };
  bundle.load("a/spriteFrame", SpriteFrame, (_error, frame) => answers.push(`first ${frame?.originalSize.width}`));
  bundle.load("b", undefined, (error) => answers.push(`missing ${error instanceof Error}`));
  bundle.load("a", Texture, (_error, texture) => answers.push(`second ${texture?.height}`));
  late();
  expect(answers).toEqual([]);
  director.step(0);
  expect(answers).toEqual(["first 30", "missing true", "second 20"]);
  // The sprite frame and the texture are both made from the one picture at "a", so two requests
  // cost one load.
  expect(loads).toEqual(["a", "b"]);
  source.load = load;
});

test("several are there when the last one is, and the first error is told", () => {
  source.entries.set("resources/a", picture);
  const answers: unknown[] = [];
  // With one of two paths missing, the callback still gets the one asset that was found. An empty
  // list is answered too, without an error.
  bundle.loadAll(["a", "missing"], Texture, undefined, (error, assets) => answers.push(error?.message, assets.length));
  bundle.loadAll([], undefined, undefined, (error) => answers.push(error));
  director.step(0);
  expect(answers).toEqual(["nothing lies there", 1, undefined]);
});

test("a path never leaves its bundle", () => {
  const errors: unknown[] = [];
  for (const path of ["../x", "/x", "a//b", "http://x/y", "a/./b", "a\\b", "%2e%2e/x", ""]) {
    // An entry lies at each of these paths, so the error can't come from the source finding
    // nothing.
    source.entries.set(`resources/${path}`, picture);
    bundle.load(path, undefined, (error) => errors.push(error instanceof Error));
  }
  director.step(0);
  expect(errors).toEqual(Array(8).fill(true));
});

test("a prefab brings its pictures and nested prefabs; instances share nothing that can change", () => {
  source.entries.set("resources/icon", picture);
  source.entries.set("resources/cell", prefab({ name: "Cell", size: [50, 40], children: [{ name: "Inside" }] }));
  source.entries.set(
    "resources/window",
    prefab({
      name: "Window",
      components: [
        {
          type: "Stored",
          time: 7,
          frame: { asset: "icon/spriteFrame" },
          events: [{ target: { node: "List/cell" }, data: "x" }],
        },
      ],
      children: [{ name: "List", children: [{ name: "cell", prefab: "cell", position: [3, 4], active: false }] }],
    }),
  );
  let loaded: Prefab | undefined;
  bundle.load("window", Prefab, (_error, asset) => {
    loaded = asset;
  });
  director.step(0);
  const [one, two] = [instantiate(loaded!), instantiate(loaded!)];
  const stored = one.getComponent(Stored)!;
  const cell = one.getChildByPath("List/cell")!;
  // The 7 went into `_time`, hence no setter call; the frame is as wide as the picture, 30.
  expect([stored.time, setters, stored.frame?.rect.width]).toEqual([7, 0, 30]);
  // The component is filled before the child "List/cell" exists. Its link is kept and resolved
  // once the whole tree stands, inside the copied list.
  expect(stored.events[0]!.target).toBe(cell);
  // Width 50 and the child come from the nested prefab, while position and inactivity come from
  // the record that places it.
  expect([cell.active, cell.x, cell.transform?.width, cell.children[0]?.name]).toEqual([false, 3, 50, "Inside"]);
  expect(two.getComponent(Stored)!.events).not.toBe(stored.events);
  // The node's origin is the placing record, not the nested prefab's own data, so copying it
  // builds the nested prefab again.
  expect(instantiate(cell).transform?.width).toBe(50);

  const frame = bundle.get("icon/spriteFrame")!;
  // Instances don't count as holders: two are using the frame, yet there is one reference, and it
  // goes when the window is released.
  expect(frame.refCount).toBe(1);
  bundle.release("window");
  expect([loaded!.isValid, frame.isValid, bundle.get("icon/spriteFrame")]).toEqual([false, false, undefined]);
});

test("a prefab that contains itself, directly or through others, is an error", () => {
  source.entries.set("resources/self", prefab({ name: "Self", prefab: "self" }));
  source.entries.set("resources/a", prefab({ name: "A", children: [{ name: "b", prefab: "b" }] }));
  source.entries.set("resources/b", prefab({ name: "B", children: [{ name: "a", prefab: "a" }] }));
  const answers: unknown[] = [];
  for (const path of ["self", "a", "b"]) bundle.load(path, Prefab, (error) => answers.push(error?.message));
  director.step(0);
  // Asking for "a" reports "b", whose data leads back to "a", and the other way round.
  expect(answers).toEqual(["self contains itself", "b contains itself", "a contains itself"]);
});

test.each([
  { kind: "bytes", bytes: Uint8Array.of(60) },
  { kind: "json", json: { code: 503 } },
] as const)("a prefab fails with a nested one, and the $kind that came in an asset's place aren't kept", (stray) => {
  const answers: unknown[] = [];
  const ask = (): void => {
    for (const path of ["cell", "window"]) bundle.load(path, Prefab, (error) => answers.push(error?.message));
    bundle.load("icon/spriteFrame", SpriteFrame, (error) => answers.push(error?.message));
    director.step(0);
  };
  source.entries.set("resources/window", prefab({ name: "Window", children: [{ name: "cell", prefab: "cell" }] }));
  for (const path of ["cell", "icon"]) source.entries.set(`resources/${path}`, stray);
  ask();
  // `splice` empties the list, so the second round is compared alone. The window's message comes
  // from `makePrefab`, which insists on nested prefabs.
  expect(answers.splice(0)).toEqual([
    expect.stringMatching(/cell is a \w+Asset, not a Prefab/),
    "window lacks its part cell",
    "resources/icon/spriteFrame: no picture lies there",
  ]);
  // Proper contents now lie at the same paths; had the stray ones been kept, the second round
  // would fail again.
  source.entries.set("resources/cell", prefab({ name: "Cell" }));
  source.entries.set("resources/icon", picture);
  ask();
  expect(answers).toEqual([undefined, undefined, undefined]);
});

test("a prefab whose picture was lost on the way serves until the next who asks; one that lies nowhere isn't asked for again", () => {
  const json = (frame: string) => ({ name: "Window", components: [{ type: "Stored", frame: { asset: frame } }] });
  source.entries.set("resources/icon", picture);
  source.entries.set("resources/cell", prefab(json("icon/spriteFrame")));
  source.entries.set("resources/window", prefab({ name: "Window", children: [{ name: "cell", prefab: "cell" }] }));
  source.entries.set("resources/bare", prefab(json("nowhere/spriteFrame")));
  const load = source.load.bind(source);
  const loads: string[] = [];
  // Registered at once, so the real `load` returns even if an expectation fails.
  onTestFinished(() => void (source.load = load));
  let lost = ["icon"];
  source.load = (name, path, done) => {
    loads.push(path);
    // A plain error, unlike the `LackingError` for "nowhere", which has no entry: only the first
    // kind counts as lost on the way.
    if (lost.includes(path)) done(new Error("no line"));
    else load(name, path, done);
  };
  const open = (path: string): Node => {
    let made: Node | undefined;
    bundle.load(path, Prefab, (_error, loaded) => (made = instantiate(loaded!)));
    director.step(0);
    return made!;
  };
  const frameOf = (window: Node): SpriteFrame | null => window.getChildByPath("cell")!.getComponent(Stored)!.frame;

  // The lost icon leaves null in the field. The bare window lacks its picture as well, but has no
  // holes, since nothing lies there.
  expect([frameOf(open("window")), hasHoles(open("bare"))]).toEqual([null, false]);
  // Now the window can't be fetched again either, and the one with the hole still serves.
  lost = ["icon", "window"];
  expect(hasHoles(open("window"))).toBe(true);
  lost = [];
  loads.length = 0;
  expect(frameOf(open("window"))?.rect.width).toBe(30);
  open("window");
  open("bare");
  // With the line whole, the first request fetches window, cell and icon anew; the second window
  // and the bare one cost no load.
  expect(loads).toEqual(["window", "cell", "icon"]);
});

test("a prefab that has lost its pictures' pixels is answered when they are back", async () => {
  let back: (() => void) | undefined;
  // While `wake` returns undefined there is nothing to wait for, and the prefab is answered in the
  // same step.
  const picture = { width: 8, height: 8, wake: (): Promise<void> | undefined => undefined };
  source.entries.set("resources/icon", { kind: "picture", picture });
  const json = { name: "Window", components: [{ type: "Stored", frame: { asset: "icon/spriteFrame" } }] };
  source.entries.set("resources/window", { kind: "prefab", json });
  const answers: unknown[] = [];
  const open = (): void => {
    bundle.load("window", Prefab, (error, prefab) => answers.push(error ?? prefab?.path));
    director.step(0);
  };
  open();
  expect(answers.splice(0)).toEqual(["window"]);
  picture.wake = () => new Promise((done) => (back = done));
  open();
  expect(answers).toEqual([]);
  // `back` is set only if asking for the window has called `wake`, so this line also depends on
  // that call.
  back!();
  // Gives the promise's followers their turn before the step that delivers the answer.
  await new Promise(setImmediate);
  director.step(0);
  expect(answers).toEqual(["window"]);
});
