/*
 * Checks skeletons from the JSON figure through to draw commands, socket nodes and listener calls.
 * One SkeletonData is shared by the tests, while each test gets a fresh node and Skeleton in a
 * reset scene. Tests start clips, step the director by chosen times and read the commands it
 * holds, so the expected places follow from the node, the bones and the wave clip together.
 */
import { beforeEach, expect, test } from "vitest";
import { SpriteFrame, Texture } from "../assets/Asset.ts";
import { Color } from "../base/Color.ts";
import { transformPoint } from "../base/math.ts";
import { director } from "../core/Director.ts";
import { Node } from "../core/Node.ts";
import type { PictureCommand, ShapeCommand } from "../draw/commands.ts";
import type { SkeletonJson } from "./format.ts";
import { Skeleton } from "./Skeleton.ts";
import { SkeletonData } from "./SkeletonData.ts";

const box = { x: 0, y: 0, width: 10, height: 4 };
/**
 * A chain of three bones whose rest places add up: the arm starts at (5, 10) and the hand at (15,
 * 10) from the node. Wave has keys at 0.5, so a step to there gives exact key values.
 */
const figure: SkeletonJson = {
  bones: [
    { name: "root", y: 10 },
    { name: "arm", parent: "root", x: 5 },
    { name: "hand", parent: "arm", x: 10 },
  ],
  slots: [
    { name: "arm", bone: "arm", color: "#808080" },
    { name: "hand", bone: "hand", attachment: "open" },
  ],
  skins: {
    default: {
      arm: { arm: { picture: { asset: "arm" }, ...box } },
      hand: { open: { shape: [], fill: "#ff0000" }, fist: { shape: [], fill: "#00ff00" } },
    },
    night: { hand: { open: { shape: [], fill: "#0000ff" } } },
  },
  clips: {
    idle: { duration: 1 },
    wave: {
      duration: 1,
      bones: {
        arm: {
          rotate: [
            [0, 0],
            [0.5, 90],
            [1, 0],
          ],
          scale: [
            [0, [1, 1]],
            [0.5, [2, 1]],
          ],
        },
      },
      slots: {
        hand: {
          attachment: [
            [0, "open"],
            [0.5, "fist"],
          ],
        },
        arm: {
          color: [
            [0, "#ffffff"],
            [0.5, "#ffffff80"],
          ],
        },
      },
      order: [
        [0, ["arm", "hand"]],
        [0.5, ["hand", "arm"]],
      ],
      events: [[0.25, "whoosh", 3]],
    },
  },
};
const frame = new SpriteFrame("arm", new Texture("arm", { width: 20, height: 8 }));
/**
 * The map's key must match the picture's asset in the figure, or the arm would be left out.
 */
const data = new SkeletonData("figure/test", figure, new Map([["arm", frame]]));

let skeleton: Skeleton;
beforeEach(() => {
  director.reset();
  const node = new Node();
  node.x = 100;
  director.scene.addChild(node);
  skeleton = node.addComponent(Skeleton);
  skeleton.skeletonData = data;
});

const drawn = (): (PictureCommand | ShapeCommand)[] => director.commands as (PictureCommand | ShapeCommand)[];
/** Where the point at the end of the arm lies on the screen. */
function tip(): number[] {
  // Looks for the picture by kind, since wave changes the layer order; (10, 0) is the lower right
  // corner of its box.
  const { x, y } = transformPoint(drawn().find(({ kind }) => kind === "picture")!.matrix, 10, 0);
  // Rounds away tiny errors from the rotation; adding 0 turns -0 into 0, which toEqual tells
  // apart.
  return [x, y].map((value) => Math.round(value * 100) / 100 + 0);
}

test("a clip's pose at a time becomes commands: places, parts, colours and layers", () => {
  director.step(0);
  expect(drawn().map(({ kind }) => kind)).toEqual(["picture", "shape"]);
  expect(drawn()[0]).toMatchObject({ picture: frame.texture.picture, source: frame.rect, box, alpha: 1 });
  expect((drawn()[0] as PictureCommand).color).toEqual(new Color(128, 128, 128));
  // 100 from the node, 5 from the arm and 10 along it make 115; the root lifts it to 10.
  expect(tip()).toEqual([115, 10]);

  skeleton.playAnimation(0, "wave", true);
  director.step(0.5);
  expect(drawn().map(({ kind }) => kind)).toEqual(["shape", "picture"]);
  expect(drawn()[0]).toMatchObject({ fillColor: new Color(0, 255, 0) });
  expect(drawn()[1]!.alpha).toBeCloseTo(0.5, 2);
  // The arm now points up at twice its length, so its end lies 20 above (105, 10).
  expect(tip()).toEqual([105, 30]);
});

test("listeners hear start, events, rounds and ends: the skeleton's first, then the entry's own", () => {
  const heard: string[] = [];
  for (const kind of ["start", "interrupt", "end", "dispose", "complete"] as const) {
    skeleton.listeners[kind] = (entry) => heard.push(`${kind} ${entry.clip.name}`);
  }
  const wave = skeleton.playAnimation(0, "wave", false)!;
  wave.listeners.event = (_entry, { name, value }) => heard.push(`${name} ${value}`);
  wave.listeners.complete = () => heard.push("own complete");
  skeleton.addAnimation(0, "idle", true);
  skeleton.timeScale = 2;
  // Time runs twice as fast: 0.4 becomes 0.8 of the clip, past the event at 0.25 but before the
  // end at 1.
  director.step(0.4);
  expect(heard.splice(0)).toEqual(["start wave", "whoosh 3"]);
  // This reaches 1.2, so wave ends and the 0.2 left over goes to idle.
  director.step(0.2);
  expect(heard.splice(0)).toEqual([
    "complete wave",
    "own complete",
    "interrupt wave",
    "end wave",
    "dispose wave",
    "start idle",
  ]);
  expect(skeleton.getCurrent(0)?.time).toBeCloseTo(0.2);
  skeleton.skeletonData = null;
  director.step(1);
  expect(heard).toEqual(["end idle", "dispose idle"]);
  expect(drawn()).toEqual([]);
});

test("clips pass into each other within the mix time; a cleared track leaves the figure as it stands", () => {
  skeleton.setMix("wave", "idle", 0.2);
  skeleton.playAnimation(0, "wave", false);
  director.step(0.5);
  skeleton.playAnimation(0, "idle", true);
  director.step(0.1);
  const { a, b } = skeleton.findBone("arm")!.matrix;
  // Half of the mix time has passed. 45 is half of the 90 at which wave was left; had wave run on
  // to 0.6, this would be half of 72.
  expect((Math.atan2(b, a) * 180) / Math.PI).toBeCloseTo(45);
  expect(Math.hypot(a, b)).toBeCloseTo(1.5);
  director.step(0.1);
  expect(tip()).toEqual([115, 10]);

  skeleton.playAnimation(0, "wave", false);
  director.step(0.5);
  skeleton.clearTrack(0);
  director.step(0.5);
  expect(tip()).toEqual([105, 30]);
});

test("skins and single parts can be changed, and nodes follow bones", () => {
  const held = new Node();
  skeleton.node.addChild(held);
  skeleton.sockets = [{ path: skeleton.bonePaths.find((path) => path.endsWith("/hand"))!, target: held }];
  // Setting the sockets places the node at once, without a step.
  expect([held.x, held.y]).toEqual([15, 10]);
  skeleton.playAnimation(0, "wave", true);
  skeleton.setSkin("night");
  director.step(0.25);
  expect(drawn()[1]).toMatchObject({ fillColor: new Color(0, 0, 255) });
  expect(held.angle).toBeCloseTo(45);
  skeleton.clearTracks();
  skeleton.setAttachment("hand", "fist");
  director.step(0);
  // Night has no fist, so the default skin's green one shows.
  expect(drawn()[1]).toMatchObject({ fillColor: new Color(0, 255, 0) });
  skeleton.setAttachment("hand", null);
  director.step(0);
  expect(drawn()).toHaveLength(1);
});

test("a figure that names an unknown bone is refused", () => {
  expect(() => new SkeletonData("bad", { ...figure, slots: [{ name: "leg", bone: "leg" }] })).toThrow(
    'bad has no "leg"',
  );
});
