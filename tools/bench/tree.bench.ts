import type { Container as PixiContainer } from "pixi.js";
import { SpriteFrame, Texture } from "../../src/engine/assets/Asset.ts";
import { director } from "../../src/engine/core/Director.ts";
import { Node } from "../../src/engine/core/Node.ts";
import { UITransform } from "../../src/engine/core/UITransform.ts";
import { Sprite } from "../../src/engine/draw/Sprite.ts";
import { Label } from "../../src/engine/text/Label.ts";
import { type Contender, compare } from "./measure.ts";

const NODES = 2000;
const DEPTH = 6;
const SPRITES = 500;
const LABELS = 100;

type Kind = "group" | "sprite" | "label";

const kindOf = (index: number): Kind =>
  index % (NODES / SPRITES) === 1 ? "sprite" : index % (NODES / LABELS) === 2 ? "label" : "group";

/** The same tree for everybody: each node with the index of its parent, -1 for the root's children. */
const tree = Array.from({ length: NODES }, (_, index): { parent: number; kind: Kind } => {
  const width = Math.floor(NODES / DEPTH);
  const level = Math.min(DEPTH - 1, Math.floor(index / width));
  let parent = level === 0 ? -1 : (level - 1) * width + ((index * 7) % width);
  // Only groups have children, as pixi.js wants it.
  while (parent >= 0 && kindOf(parent) !== "group") parent--;
  return { parent, kind: kindOf(index) };
});

const LAST_SPRITE = tree.findLastIndex(({ kind }) => kind === "sprite");

/** In each frame another tenth of the nodes moves; with `regroup` one sprite also disappears or comes back. */
function frames<T>(nodes: T[], move: (node: T, x: number) => void, step: () => unknown, regroup?: (node: T) => void) {
  let frame = 0;
  return (): unknown => {
    frame++;
    for (let i = frame % 10; i < nodes.length; i += 10) move(nodes[i]!, frame % 100);
    regroup?.(nodes[LAST_SPRITE]!);
    return step();
  };
}

function ours(regroup: boolean): Contender {
  const frame = new SpriteFrame("", new Texture("", { width: 64, height: 64 }));
  const nodes: Node[] = [];
  for (const { parent, kind } of tree) {
    const node = new Node();
    node.addComponent(UITransform);
    if (kind === "sprite") node.addComponent(Sprite).spriteFrame = frame;
    if (kind === "label") node.addComponent(Label).string = "12.3K";
    nodes.push(node);
    (nodes[parent] ?? director.scene).addChild(node);
  }
  const move = (node: Node, x: number): void => {
    node.x = x;
  };
  const toggle = (node: Node): void => {
    node.active = !node.active;
  };
  return { name: "ours", run: frames(nodes, move, () => director.step(1 / 60), regroup ? toggle : undefined) };
}

/**
 * The other side runs what its renderer does in a frame before it draws: transforms, and the list of what is to be drawn
 * whenever something came or went. What follows there for each sprite, the filling of vertices, is left out.
 */
async function pixi(regroup: boolean): Promise<Contender> {
  if (!("navigator" in globalThis)) Object.assign(globalThis, { navigator: { userAgent: "" } });
  const { Container, RenderGroupSystem, Sprite, Texture } = await import("pixi.js");
  const root = new Container({ isRenderGroup: true });
  const nodes: PixiContainer[] = [];
  for (const { parent, kind } of tree) {
    const node = kind === "group" ? new Container() : new Sprite(Texture.EMPTY);
    nodes.push(node);
    (nodes[parent] ?? root).addChild(node);
  }
  const list: unknown[] = [];
  const nothing = (): void => {};
  const collecting = { buildStart: nothing, buildEnd: nothing, upload: nothing };
  const sprite = {
    addRenderable: (renderable: unknown) => list.push(renderable),
    updateRenderable: nothing,
    validateRenderable: () => false,
  };
  const renderPipes = {
    sprite,
    batch: { ...collecting, buildStart: () => (list.length = 0) },
    blendMode: { ...collecting, pushBlendMode: nothing, popBlendMode: nothing },
    colorMask: collecting,
  };
  const renderer = { renderPipes, globalUniforms: { start: nothing } };
  const system = new RenderGroupSystem(renderer as never) as unknown as { render(options: object): void };
  const step = (): unknown => {
    system.render({ container: root });
    return list.length;
  };
  const move = (node: PixiContainer, x: number): void => {
    node.x = x;
  };
  const toggle = (node: PixiContainer): void => {
    node.visible = !node.visible;
  };
  const run = frames(nodes, move, step, regroup ? toggle : undefined);
  run();
  if (list.length < SPRITES) throw new Error("pixi.js collected nothing to draw");
  return { name: "pixi.js", run };
}

/** Frames are so short that the compiler needs many of them before it has done its best. */
const WARM_UP = 5000;

export default async function bench(): Promise<void> {
  for (const regroup of [false, true]) {
    director.reset();
    const title = `A frame of ${NODES} nodes, a tenth of them moving${regroup ? ", a sprite coming or going" : ""}`;
    const contenders = [ours(regroup), await pixi(regroup)] as const;
    for (const { run } of contenders) for (let i = 0; i < WARM_UP; i++) run();
    compare({ title, ours: contenders[0], others: [contenders[1]] });
  }
  director.reset();
}
