/*
 * Builds the scene whose draw list is timed: skeletons, sprites and outlined labels, all directly
 * under the director's scene. Assets and the font are loaded first, then the nodes are made, and
 * the caller gets a function that advances one frame. Positions and texts are computed from an
 * index and the director's frame number, so nothing in the layout is random.
 */
import { type Asset, type AssetType, SpriteFrame } from "../../../src/engine/assets/Asset.ts";
import { assetManager, type Bundle } from "../../../src/engine/assets/AssetManager.ts";
import { Color } from "../../../src/engine/base/Color.ts";
import { director } from "../../../src/engine/core/Director.ts";
import { Node } from "../../../src/engine/core/Node.ts";
import { Sprite } from "../../../src/engine/draw/Sprite.ts";
import { Skeleton } from "../../../src/engine/skeleton/Skeleton.ts";
import { SkeletonData } from "../../../src/engine/skeleton/SkeletonData.ts";
import { Label } from "../../../src/engine/text/Label.ts";
import { LabelOutline } from "../../../src/engine/text/LabelOutline.ts";
import type { Faces } from "../../../src/engine/web/Faces.ts";

const [CREATURES, SPRITES, LABELS] = [200, 300, 60];
const FIGURES = ["broccoli", "ladybird", "mushroom", "bat", "onion"];

export const title = `${CREATURES} animated creatures, ${SPRITES} moving sprites, ${LABELS} changing labels`;

/** Fills the scene. The answer moves everything on by a frame. */
export async function buildScene(faces: Faces): Promise<() => void> {
  // Nobody else steps the director until the scene stands, so a timer does it while the loads are
  // awaited, without letting time pass. It must stop before the frames are timed.
  const loading = setInterval(() => director.step(0), 5);
  const bundle = await new Promise<Bundle>((resolve) => {
    assetManager.loadBundle("resources", undefined, (_error, loaded) => resolve(loaded!));
  });
  const load = <T extends Asset>(path: string, type: AssetType<T>): Promise<T> =>
    new Promise((resolve, reject) =>
      bundle.load(path, type, (error, asset) => (asset ? resolve(asset) : reject(error))),
    );
  const figures = await Promise.all(FIGURES.map((name) => load(`actor/monster/${name}`, SkeletonData)));
  const frames = await Promise.all([0, 1, 2, 3].map((i) => load(`icon/avatar/${i}/spriteFrame`, SpriteFrame)));
  await faces.bring('500 32px "Lilita One"', "0");
  clearInterval(loading);

  const nodes: Node[] = [];
  const add = (): Node => {
    const node = new Node();
    // Spreads the nodes over heights from 100 to 1179. The first four get 100, 497, 894 and 211.
    node.y = 100 + ((nodes.length * 397) % 1080);
    nodes.push(node);
    director.scene.addChild(node);
    return node;
  };
  for (let i = 0; i < CREATURES; i++) {
    const skeleton = add().addComponent(Skeleton);
    skeleton.skeletonData = figures[i % figures.length]!;
    skeleton.playAnimation(0, "move", true);
    // Speeds from 0.8 to 1.4, so creatures with the same skeleton drift out of step.
    skeleton.timeScale = 0.8 + (i % 7) / 10;
    skeleton.node.setScale(0.6);
  }
  for (let i = 0; i < SPRITES; i++) {
    // Neighbours have different pictures, as the four frames take turns.
    const { node } = Object.assign(add().addComponent(Sprite), { spriteFrame: frames[i % frames.length] });
    node.transform!.setSize(32, 32);
    node.angle = i;
  }
  const labels = Array.from({ length: LABELS }, () => {
    const node = add();
    node.addComponent(LabelOutline).width = 3;
    return Object.assign(node.addComponent(Label), { fontSize: 32, color: Color.hex("#FFC94A") });
  });
  return () => {
    const { frame } = director;
    // x stays from 40 to 679, and nodes move 1, 2 or 3 units a frame. Node 1 at frame 10 is at 40
    // + (131 + 20) % 640 = 191.
    for (const [i, node] of nodes.entries()) node.x = 40 + ((i * 131 + frame * (1 + (i % 3))) % 640);
    // Each label gets a new text in every frame: label 2 at frame 10 shows 370 + 2026 = 2396.
    for (const [i, label] of labels.entries()) label.string = `${(frame * 37 + i * 1013) % 100000}`;
    // The step comes last, so that the new positions and texts are in the commands played next.
    director.step(1 / 60);
  };
}
