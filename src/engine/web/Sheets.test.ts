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
import { Lens } from "./Lens.ts";
import { Sheet, Sheets } from "./Sheets.ts";

let log: string[] = [];

class LoggingSheet extends Sheet {
  readonly lens = new Lens();
  override release(): void {
    log.push("release");
  }
  protected override paint(): void {
    log.push(`${this.lens.width}×${this.lens.height}`);
  }
}

function stage() {
  const canvas = { width: 1440, height: 2560 };
  const sheets = new Sheets(new LoggingSheet(), () => new LoggingSheet(), 4096);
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
  return {
    canvas,
    sprite,
    unit,
    page,
    label,
    camera,
    mask: add().addComponent(Mask),
    pen: add().addComponent(Graphics),
  };
}

/** What is painted in the next frame; some frames later nothing is any more. */
function painted(): string[] {
  const first: string[] = (log = []);
  for (let frame = 0; frame < 5; frame++) {
    director.step(0);
    if (frame < 4) log = [];
  }
  expect(log).toEqual([]);
  return first;
}

beforeEach(() => director.reset());

const [SCREEN, TEXTURE] = ["1440×2560", "600×400"];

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
  ["another density", ({ canvas }) => Object.assign(canvas, { width: 720, height: 1280 }), ["300×200", "720×1280"]],
])("%s paints what it must", (_what, change, sheets) => {
  const things = stage();
  expect(painted()).toEqual([TEXTURE, SCREEN]);
  change(things);
  expect(painted()).toEqual(sheets);
});
