/*
 * Builds a grid of small specimens, each using one drawing feature such as fills, masks, paths,
 * cameras or outlined text. showDrawing loads two frames and a prefab, then gives each builder
 * from specimens a cell of its own. The builders share a few helpers that create a node of cell
 * size, set up its component and return the node for further changes. Some cells also hold empty
 * named nodes that mark where a colour can be checked.
 */
import { SpriteFrame } from "../../engine/assets/Asset.ts";
import type { Bundle } from "../../engine/assets/AssetManager.ts";
import { instantiate, Prefab } from "../../engine/assets/Prefab.ts";
import { Color } from "../../engine/base/Color.ts";
import { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { Camera } from "../../engine/draw/Camera.ts";
import { Graphics } from "../../engine/draw/Graphics.ts";
import { Mask } from "../../engine/draw/Mask.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { RenderTexture } from "../../engine/draw/Surface.ts";
import { Label } from "../../engine/text/Label.ts";
import { LabelOutline } from "../../engine/text/LabelOutline.ts";
import { LayerUtil } from "../../framework/layers/LayerUtil.ts";

const SIDE = 100;
const COLUMNS = 6;
const GOLD = Color.hex("#FFC94A");
const BLUE = Color.hex("#3366CC");

/** All that a back end must be able to draw, at rest: the same picture on each of them. */
export function showDrawing(root: Node, bundle: Bundle): void {
  bundle.load("icon/avatar/0/spriteFrame", SpriteFrame, (_error, frame) => {
    bundle.load("ui/rays/spriteFrame", SpriteFrame, (_error, light) => {
      bundle.load("uiprefab/DrawingView", Prefab, (_error, prefab) => {
        // The three loads are nested, so this runs once with all results. If one is missing,
        // nothing is drawn at all.
        if (!frame || !light || !prefab) return;
        root.addChild(instantiate(prefab));
        for (const [i, [name, build]] of Object.entries(specimens(frame, light)).entries()) {
          const cell = box(root, name);
          // Cells are 116 apart, which leaves 16 between them, and six columns are centred on x =
          // 0. Cell 7 has column 1 and row 1, so it lies at x = (1 - 2.5) * 116 = -174 and y =
          // -310 - 116 = -426.
          cell.setPosition(((i % COLUMNS) - (COLUMNS - 1) / 2) * 116, -310 - Math.floor(i / COLUMNS) * 116);
          build(cell);
        }
      });
    });
  });
}

function box(parent: Node, name = "Node"): Node {
  const node = new Node(name);
  node.addComponent(UITransform).setSize(SIDE, SIDE);
  parent.addChild(node);
  return node;
}

function specimens(spriteFrame: SpriteFrame, light: SpriteFrame): Record<string, (cell: Node) => void> {
  // The given fields are assigned after spriteFrame, so a caller can replace the avatar with
  // another frame.
  const picture = (parent: Node, fields: Partial<Sprite> = {}): Node =>
    Object.assign(box(parent).addComponent(Sprite), { spriteFrame }, fields).node;
  const masked = (parent: Node, fields: Partial<Mask>): Node =>
    Object.assign(box(parent).addComponent(Mask), fields).node;
  const square = (parent: Node, fillColor: Color): Node => {
    const pen = Object.assign(box(parent).addComponent(Graphics), { fillColor });
    // The rectangle is drawn around the node's origin, so scaling and turning the node keep it
    // centred.
    pen.rect(-SIDE / 2, -SIDE / 2, SIDE, SIDE);
    pen.fill();
    return pen.node;
  };
  /** Where a flow asks for the colour, in shares of the cell from its lower left corner. */
  const spot = (cell: Node, name: string, x: number, y: number): void =>
    box(cell, name).setPosition((x - 0.5) * SIDE, (y - 0.5) * SIDE);
  const text = (parent: Node, string: string): Node => {
    const node = box(parent);
    Object.assign(node.addComponent(LabelOutline), { width: 3 });
    return Object.assign(node.addComponent(Label), { fontSize: 32, color: GOLD, string }).node;
  };
  /** The world lies far from the screen; its upper half is blue, its lower one is left clear. */
  const filmed = (cell: Node, x: number, fields: Partial<Sprite> = {}): void => {
    const world = box(cell);
    world.layer = LayerUtil.MAP.mask;
    // The callers pass 5000 and 9000, so the two worlds overlap neither the cells nor each other.
    world.x = x;
    const ground = square(world, BLUE);
    // The square spans -50 to 50. Doubled in width and raised by 50 it covers x from -100 to 100
    // and y from 0 to 100, which is the blue upper half.
    ground.setScale(2, 1);
    ground.y = SIDE / 2;
    picture(masked(world, { radius: 30 })).y = -20;
    const camera = Object.assign(world.addComponent(Camera), { visibility: world.layer, orthoHeight: SIDE });
    camera.targetTexture = new RenderTexture(SIDE, SIDE);
    // The cell shows the camera's texture as an ordinary sprite, so fields such as grayscale and
    // color act on the finished picture.
    picture(cell, { spriteFrame: new SpriteFrame("", camera.targetTexture), ...fields });
  };
  return {
    across: (cell) => {
      // The fill runs from 0.1 to 0.1 + 0.6 = 0.7 of the width, so the spot at 0.2 is covered and
      // the one at 0.8 is empty.
      picture(cell, { type: "filled", fillStart: 0.1, fillRange: 0.6 });
      spot(cell, "filledLeft", 0.2, 0.5);
      spot(cell, "emptyRight", 0.8, 0.5);
    },
    upwards: (cell) => {
      picture(cell, { type: "filled", fillType: "vertical", fillRange: 0.6 });
      spot(cell, "filledBelow", 0.5, 0.2);
      spot(cell, "emptyAbove", 0.5, 0.8);
    },
    // The negative range makes the radial fill run the opposite way from its start.
    around: (cell) => picture(cell, { type: "filled", fillType: "radial", fillStart: 0.25, fillRange: -0.7 }),
    rolled: (cell) => picture(cell, { time: 1.3 }),
    tiled: (cell) => {
      const node = picture(cell, { type: "tiled", time: 0.5 });
      // The node is made 2.5 frames wide so that the last tile is cut, then scaled back to the
      // cell. A frame 80 wide gives a side of 200 and a scale of 0.5.
      const side = spriteFrame.rect.width * 2.5;
      node.transform!.setSize(side, side);
      node.setScale(SIDE / side);
    },
    turned: (cell) => {
      const node = picture(cell, { color: GOLD });
      node.angle = 30;
      // The negative x scale mirrors the picture, on top of the turn and the tint.
      node.setScale(-0.7, 0.7);
    },
    round: (cell) => square(masked(cell, { type: "ellipse" }), BLUE),
    hole: (cell) => square(masked(cell, { type: "ellipse", inverted: true }), BLUE),
    nested: (cell) => {
      // Three masks are nested, the innermost inverted, so the blue shows inside the rounded cell
      // but not in the small turned hole.
      const hole = masked(masked(masked(cell, { radius: 30 }), {}), { inverted: true });
      hole.transform!.setSize(40, 40);
      hole.angle = 30;
      // The square turns with the hole by 30 degrees. Doubled to 200 it still covers the cell,
      // which needs about 137 at that angle.
      square(hole, BLUE).setScale(2);
    },
    shapes: (cell) => {
      const pen = Object.assign(cell.addComponent(Graphics), { fillColor: GOLD, strokeColor: BLUE, lineWidth: 6 });
      pen.moveTo(-40, -40);
      pen.bezierCurveTo(-60, 70, 20, 50, 40, -20);
      pen.close();
      // Filled before stroked, so that the full width of the outline lies over the gold.
      pen.fill();
      pen.stroke();
    },
    camera: (cell) => filmed(cell, 5000),
    grayCamera: (cell) => filmed(cell, 9000, { grayscale: true, color: Color.white.withAlpha(200) }),
    number: (cell) => text(cell, "-12.5K"),
    fadedNumber: (cell) => (text(cell, "470").localOpacity = 0.5),
    grownText: (cell) => text(cell, "暴").setScale(2),
    turnedText: (cell) => (text(cell, "Miss").angle = 20),
    small: (cell) => picture(cell).setScale(0.2),
    /** A piece of one that is large enough for a canvas to fill its outlines. */
    light: (cell) => {
      const node = picture(masked(cell, {}), { spriteFrame: light });
      // The frame is far larger than the cell, and the mask cuts it down to 100 by 100.
      node.transform!.setSize(600, 600);
      node.setPosition(-60, -40);
      node.angle = 10;
    },
  };
}
