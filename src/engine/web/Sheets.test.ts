/*
 * Steps scenes through the director into a Sheets whose sheets log their names instead of
 * painting, and checks what is painted after a change, and where. stage() builds the scene and
 * makes its sheets the director's target; painted() then runs frames until nothing is painted any
 * more. Director and log are shared, so the director is reset before each test. Other tests ask
 * Tiles directly what is hidden, or look into a plate for its runs and its ground.
 */
import { beforeEach, expect, test } from "vitest";
import { SpriteFrame, Texture } from "../assets/Asset.ts";
import { Color } from "../base/Color.ts";
import { director } from "../core/Director.ts";
import { Node } from "../core/Node.ts";
import { Camera } from "../draw/Camera.ts";
import { Graphics } from "../draw/Graphics.ts";
import { Mask } from "../draw/Mask.ts";
import { Sprite } from "../draw/Sprite.ts";
import { RenderTexture } from "../draw/Surface.ts";
import { Label } from "../text/Label.ts";
import { type Edges, Lens } from "./Lens.ts";
import { Run, withRuns } from "./runs.ts";
import { Sheet, Sheets } from "./Sheets.ts";
import { Tiles } from "./Tiles.ts";

let log: string[] = [];
let parts: Edges[] = [];

class LoggingSheet extends Sheet {
  constructor(private readonly name: string) {
    super(new Lens());
  }
  override newLens(): Lens {
    return new Lens();
  }
  override release(): void {
    log.push("release");
  }
  protected override paint(): void {
    log.push(this.name);
    parts = this.tiles.take();
  }
}

/**
 * The camera draws the unit, on layer 1, into a texture, and the page shows that texture: a change
 * of the unit reaches the screen only by way of the page. The sprite hangs below the mask, so its
 * command lies between a clip and its end.
 */
function stage() {
  const canvas = { width: 1440, height: 2560 };
  const sheets = new Sheets(new LoggingSheet("screen"), () => new LoggingSheet("texture"), 4096);
  director.target = { play: (commands) => sheets.play(commands, canvas) };
  const add = (layer?: number): Node => {
    const node = new Node();
    if (layer) node.layer = layer;
    director.scene.addChild(node);
    return node;
  };
  const [sprite, unit, page] = [add().addComponent(Sprite), add(1).addComponent(Sprite), add().addComponent(Sprite)];
  sprite.spriteFrame = unit.spriteFrame = new SpriteFrame("", new Texture("", { width: 8, height: 8 }));
  const label = add().addComponent(Label);
  label.string = "1";
  const camera = add().addComponent(Camera);
  camera.visibility = 1;
  camera.targetTexture = new RenderTexture(300, 200);
  page.spriteFrame = new SpriteFrame("", camera.targetTexture);
  const mask = add().addComponent(Mask);
  mask.node.addChild(sprite.node);
  return {
    canvas,
    sprite,
    unit,
    page,
    label,
    camera,
    mask,
    pen: add().addComponent(Graphics),
  };
}

/** What is painted in the next frame; some frames later nothing is any more. */
function painted(): string[] {
  // The first frame writes into the array that is returned; then log gets a new one, so later
  // paints don't reach it. After the fifth frame it isn't replaced, so the check sees that frame's
  // paints alone.
  const first: string[] = (log = []);
  for (let frame = 0; frame < 5; frame++) {
    director.step(0);
    if (frame < 4) log = [];
  }
  expect(log).toEqual([]);
  return first;
}

beforeEach(() => director.reset());

const [SCREEN, TEXTURE] = ["screen", "texture"];

// Each row starts from a scene at rest. The first assigns the value that is there already. A
// texture is painted before the screen that shows it; with its page hidden it isn't painted at
// all, though the unit moved, and the screen is only because it loses the page.
test.each<[what: string, change: (things: ReturnType<typeof stage>) => unknown, sheets: string[]]>([
  ["nothing", ({ sprite }) => (sprite.node.x = 0), []],
  ["a move", ({ sprite }) => (sprite.node.y = 1), [SCREEN]],
  ["a fade", ({ label }) => (label.node.localOpacity = 0.5), [SCREEN]],
  ["a tint", ({ sprite }) => (sprite.color = Color.black), [SCREEN]],
  ["grey", ({ sprite }) => (sprite.grayscale = true), [SCREEN]],
  ["a roll", ({ sprite }) => (sprite.time = 0.1), [SCREEN]],
  ["a text's colour", ({ label }) => (label.color = Color.black), [SCREEN]],
  ["an inverted mask", ({ mask }) => (mask.inverted = true), [SCREEN]],
  ["a mask's outline", ({ mask }) => mask.graphics.circle(0, 0, 5), [SCREEN]],
  ["a shape", ({ pen }) => [pen.circle(0, 0, 5), pen.fill()], [SCREEN]],
  ["a unit's move", ({ unit }) => (unit.node.x = 1), [TEXTURE, SCREEN]],
  ["the camera's move", ({ camera }) => (camera.node.x = 1), [TEXTURE, SCREEN]],
  ["a move that no camera sees", ({ camera, unit }) => [(camera.enabled = false), (unit.node.x = 1)], []],
  ["a move whose picture is hidden", ({ page, unit }) => [(page.enabled = false), (unit.node.x = 1)], [SCREEN]],
  ["a released texture", ({ camera }) => camera.targetTexture!.destroy(), ["release", SCREEN]],
  ["another density", ({ canvas }) => Object.assign(canvas, { width: 720, height: 1280 }), [TEXTURE, SCREEN]],
])("%s paints what it must", (_what, change, sheets) => {
  const things = stage();
  expect(painted()).toEqual([TEXTURE, SCREEN]);
  change(things);
  expect(painted()).toEqual(sheets);
});

test("a camera's picture that shows as it is needs no texture, and a unit's move paints no more than its surroundings", () => {
  const { page, unit, camera } = stage();
  camera.orthoHeight = 100;
  page.node.transform!.setSize(300, 200);
  page.node.setPosition(360, 640);
  unit.node.transform!.setSize(20, 20);
  expect(painted()).toEqual([SCREEN]);
  // The unit is 40 pixels wide around (720, 1280) and goes 20 to the right. With a pixel more on
  // each side, both places span 699 to 761 and 1259 to 1301, which squares of 32 widen to 672 to
  // 768 and 1248 to 1312.
  unit.node.x = 10;
  expect(painted()).toEqual([SCREEN]);
  // At two pixels a unit, in squares of 32 pixels around both places.
  expect(parts).toEqual([{ left: 672, top: 1248, right: 768, bottom: 1312 }]);
  // A tinted page no longer shows the camera's picture as it is, so the texture is needed again.
  page.color = Color.black;
  expect(painted()).toEqual([TEXTURE, SCREEN]);
});

test("what a command covers is neither painted nor drawn", () => {
  const tiles = new Tiles();
  const box = (left: number, right: number, order: number) => ({ left, top: 0, right, bottom: 64, order });
  const frame = (cover: boolean, change: () => void): Edges[] => {
    tiles.begin(200, 64);
    if (cover) tiles.cover(box(30, 200, 2), 2);
    change();
    return tiles.settle() ? tiles.take() : [];
  };
  const whole = { left: 0, top: 0, right: 224, bottom: 64 };
  expect([frame(true, () => {}), frame(true, () => {}), frame(true, () => {})]).toEqual([[whole], [whole], []]);
  expect(frame(true, () => tiles.arrive(box(64, 96, 1)))).toEqual([]);
  expect([tiles.hides(box(64, 200, 1), whole), tiles.hides(box(64, 96, 3), whole)]).toEqual([true, false]);
  // The cover begins at 30, inside the first square, so only the squares from 32 on count as
  // covered and the first must be painted.
  expect(frame(true, () => tiles.arrive(box(0, 96, 1)))).toEqual([{ ...whole, right: 32 }]);
  // What went was covered before; what covered it counts itself.
  frame(false, () => tiles.leave(box(30, 200, 2)));
  expect(tiles.hides(box(64, 96, 1), whole)).toBe(false);
});

test("of a large command much of which is covered, only the rest is drawn", () => {
  const tiles = new Tiles();
  const whole = { left: 0, top: 0, right: 640, bottom: 640, order: 1 };
  tiles.begin(640, 640);
  expect(tiles.gapsOver(whole, whole)).toBeUndefined();
  tiles.cover({ left: 0, top: 100, right: 600, bottom: 640 }, 2);
  // The cover's edges at 100 and 600 shrink to whole squares, 128 and 576. The two gaps meet
  // without sharing a square, so nothing is blended twice.
  const [upper, right] = [
    { left: 0, top: 0, right: 640, bottom: 128 },
    { left: 576, top: 128, right: 640, bottom: 640 },
  ];
  expect(tiles.gapsOver(whole, whole)).toEqual([upper, right]);
  expect(tiles.gapsOver({ ...whole, order: 3 }, whole)).toBeUndefined();
  expect(tiles.gapsOver({ ...whole, bottom: 160 }, whole)).toBeUndefined();
  // Only a cross is left: its bars share a square, where the command would be blended twice.
  tiles.begin(640, 640);
  // Four covers leave free a column and a row from 320 to 352, which cross in one square.
  for (const left of [0, 352]) {
    for (const top of [0, 352]) tiles.cover({ left, top, right: left + 320, bottom: top + 320 }, 2);
  }
  expect(tiles.gapsOver(whole, whole)).toBeUndefined();
});

test("commands that follow each other and rest become one run, which isn't taken for the same after a change", () => {
  const { canvas } = stage();
  const labels = Array.from({ length: 6 }, (_, index) => {
    const node = new Node();
    node.setPosition(300 + 20 * index, 600);
    director.scene.addChild(node);
    const label = node.addComponent(Label);
    label.string = `${index}`;
    return label;
  });
  const clip = new Node();
  clip.setPosition(360, 620);
  director.scene.addChild(clip);
  clip.addComponent(Mask).node.addChild(labels[4]!.node);
  // The position counts from the clip now: (380, 600) would mean 740 units across, beyond the
  // screen's 720.
  labels[4]!.node.setPosition(0, 0);
  const screen = new LoggingSheet("screen");
  const sheets = new Sheets(screen, () => new LoggingSheet("texture"), 4096);
  director.target = { play: (commands) => sheets.play(commands, canvas) };
  const runs = (frames: number): Run[] => {
    for (let frame = 0; frame < frames; frame++) director.step(0);
    return withRuns(screen.plate).filter((item) => item instanceof Run);
  };
  expect(runs(30)).toEqual([]);
  const [first, ...others] = runs(100);
  // With the label in the clip, and its end.
  const texts = first!.entries.filter((entry) => entry?.command.kind === "text");
  expect([texts.length >= labels.length, first!.entries.includes(undefined), others]).toEqual([true, true, []]);
  expect(runs(100)[0]!.mark).toBe(first!.mark);
  labels[3]!.string = "!";
  expect(runs(1)).toEqual([]);
  const [later] = runs(100);
  // The length is the same as before and can't tell the two runs apart, so the mark must.
  expect([later!.entries.length, later!.mark === first!.mark]).toEqual([first!.entries.length, false]);
});

test("nothing is looked at below what fills the screen, until that gives way", () => {
  const { canvas, label } = stage();
  const screen = new LoggingSheet("screen");
  const sheets = new Sheets(screen, () => new LoggingSheet("texture"), 4096);
  director.step(0);
  const { commands } = director;
  const place = commands.findIndex(({ kind }) => kind === "text");
  const leftOut = (): number => commands.length - sheets.inSight(commands, canvas).length;
  sheets.play(commands, canvas);
  // The text must not come first: at place 0 there would be nothing below it to leave out.
  expect([place, leftOut()]).toEqual([1, 0]);
  // Plates look for solid parts in pictures only, so the text gets one by hand, as large as the
  // canvas.
  screen.plate.entries[place]!.solid = { left: 0, top: 0, right: 1440, bottom: 2560 };
  expect(leftOut()).toBe(1);
  // The solid part ends at 1440, two pixels short of the new edge.
  canvas.width = 1442;
  expect(leftOut()).toBe(0);
  canvas.width = 1440;
  label.node.x = 1;
  // This frame goes to the stage's sheets, so the plate here still remembers the label's old
  // place; the command now differs from it and is no ground any more.
  director.step(0);
  expect(leftOut()).toBe(0);
});
