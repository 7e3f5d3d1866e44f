/*
 * Tests SeqFrameEngine together with its runners on the sandbox's pictures. Most tests play a clip
 * on bare sprites, drive the engine by hand with tick and compare the names of the pictures shown.
 * Where loading matters, live or pass lets the stage run until the pictures have come. The idle
 * and dead clips are loaded before each test, while atk and move are loaded by the tests that need
 * them.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { sandboxSource } from "../../../../sandbox/content.ts";
import { world } from "../../../../sandbox/tables/index.ts";
import { useFeatures } from "../../../../sandbox/testkit/features.ts";
import { live, pass, type Stage, startFramework } from "../../../../sandbox/testkit/framework.ts";
import { complaints } from "../../../../sandbox/testkit/noComplaints.ts";
import { AnimEnum } from "../../../config/openEnums.ts";
import { SpriteFrame } from "../../../engine/assets/Asset.ts";
import { assetManager } from "../../../engine/assets/AssetManager.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { vemo } from "../../../framework/vemo.ts";
import { SeqFrameEngine } from "./SeqFrameEngine.ts";

await useFeatures("battle");

const PATH = "actor/sequence/broccoli";
const DEAD_PICTURES = 10;
/** A picture for each `tick`. */
const once = { loop: false, sampling: 10, speed: 1, allowMixed: false };
/**
 * Sprites played with these parameters may share one runner, whereas `once` gives each its own.
 */
const crowd = { ...once, loop: true, allowMixed: true };
let stage: Stage;
let engine: SeqFrameEngine;

const newSprite = (): Sprite => new Node().addComponent(Sprite);
const shown = (sprite: Sprite) => sprite.spriteFrame?.name;
/**
 * Calls the engine's update directly, so the number and length of the frames are exact.
 */
function tick(times = 1, dt = 0.1): void {
  for (let i = 0; i < times; i++) engine.update(dt);
}

beforeEach(async () => {
  stage = startFramework();
  assetManager.source = sandboxSource();
  engine = SeqFrameEngine.instance;
  const loaded = engine.preloadSeqAssetAsync([`${PATH}/dead`, `${PATH}/idle`]);
  // The stage has to run between the start of the load and the await, so that the pictures can
  // arrive.
  await live(stage, 0.1);
  await loaded;
});

test("a clip shows its pictures by their numbers, ends a step after the last, and its callback may play on", () => {
  const sprite = newSprite();
  // The callback plays on the same sprite from within the runner's update, when the ended runner
  // is no longer valid and so can't be shared.
  engine.play(PATH, "idle", sprite, once, () => engine.play(PATH, "idle", sprite, crowd));
  // Ticks 1 to 30 show pictures 0 to 29. Tick 31 only ends the clip, so 29 stays up while the
  // callback starts the loop, and ticks 32 and 33 show 0 and 1.
  const names = Array.from({ length: 33 }, () => {
    tick();
    return shown(sprite);
  });
  const numbers = [...Array.from({ length: 30 }, (_, i) => i), 29, 0, 1];
  expect(names).toEqual(numbers.map((number) => `idle_${number}`));
});

test("a crowd moves in step, and who joins it is told at the end of the running cycle", () => {
  const [first, joiner, loner] = [newSprite(), newSprite(), newSprite()];
  const told = vi.fn();
  engine.play(PATH, "dead", first, crowd);
  tick(4);
  engine.play(PATH, "dead", joiner, crowd, told);
  // Playing the clip that a sprite already shows finds the same runner, so the crowd isn't set
  // back to its start.
  engine.play(PATH, "dead", first, crowd);
  engine.play(PATH, "dead", loner, { ...crowd, allowMixed: false });
  // The crowd stood at picture 3 and reaches 9, the last, where a loop's cycle ends and the joiner
  // is told. The loner started afresh and is at 5.
  tick(6);
  expect([first, joiner, loner].map(shown)).toEqual(["dead_9", "dead_9", "dead_5"]);
  expect(told).toHaveBeenCalledOnce();
  engine.stop(joiner);
  // Eleven ticks show 0 to 9 and then 0 again. The joiner has been stopped and keeps picture 9,
  // and its callback isn't called for the second cycle.
  tick(DEAD_PICTURES + 1);
  expect([first, joiner].map(shown)).toEqual(["dead_0", "dead_9"]);
  expect(told).toHaveBeenCalledOnce();
});

test.each([60, 45])("at %i frames a second, thirty pictures a second change every second frame", (rate) => {
  const sprite = newSprite();
  engine.play(PATH, "idle", sprite, { ...once, sampling: 30 });
  // The first frame shows picture 0, and the other twenty bring ten more. At 45 frames a second,
  // two frames last 0.044 seconds against an interval of 0.033; if the surplus were kept, the clip
  // would be at about picture 13.
  tick(21, 1 / rate);
  expect(shown(sprite)).toBe("idle_10");
});

test.each([
  [29, "idle_21"],
  [31, "idle_0"],
])("a loop that nobody has shown for %i seconds goes on with %s", (seconds, picture) => {
  const sprite = newSprite();
  engine.play(PATH, "idle", sprite, crowd);
  tick();
  engine.stop(sprite);
  // After 29 seconds the loop is still alive: 290 ticks are nine cycles of 30 and 20 more, so it
  // stands at 20 and the next tick shows 21. After 31 seconds the runner has been given back, and
  // a new one starts at 0.
  tick(seconds * 10);
  engine.play(PATH, "idle", sprite, crowd);
  tick();
  expect(shown(sprite)).toBe(picture);
});

test("clips that end together are all told, also when one of them releases everything and plays again", () => {
  const [first, second] = [newSprite(), newSprite()];
  const told = vi.fn();
  engine.play(PATH, "dead", first, once, () => {
    // Releasing disposes the other sprite's runner in the middle of the update: its picture is
    // taken away and its callback called, which must not happen again when the update goes on.
    engine.releaseAll();
    engine.play(PATH, "move", first, crowd);
  });
  engine.play(PATH, "dead", second, once, told);
  tick();
  // Kept now, since the sprite loses its picture on release and the test must still see that the
  // picture itself was destroyed.
  const frame = second.spriteFrame!;
  tick(DEAD_PICTURES);
  expect([told.mock.calls.length, shown(second), frame.isValid]).toEqual([1, undefined, false]);
  pass(stage, 0.2);
  expect(shown(first)).toMatch(/^move_/);
});

test("pictures that arrive after their release are not kept, and who waited goes on", async () => {
  const loaded = engine.preloadSeqAssetAsync([`${PATH}/atk`]);
  // The release comes before the pictures do. The waiting promise must still resolve, and the late
  // pictures must end with a refCount of 0.
  engine.release(`${PATH}/atk`);
  await live(stage, 0.1);
  await Promise.all([loaded, engine.preloadSeqAssetAsync([])]);
  expect(vemo.res.get(`${PATH}/atk/atk_0/spriteFrame`, SpriteFrame)?.refCount).toBe(0);
});

test("a clip plays without a picture that was lost on the way, and has it when it is next played", async () => {
  const source = assetManager.source!;
  // Bound because it is later called on its own, without the source in front of it.
  const load = source.load.bind(source);
  source.load = (bundle, path, done) =>
    path === `${PATH}/atk/atk_1` ? done(new Error("no line")) : load(bundle, path, done);
  complaints.allow(/序列帧引擎加载资源|no line/);
  const seen = async () => {
    const sprite = newSprite();
    engine.play(PATH, "atk", sprite, crowd);
    await live(stage, 0.1);
    return Array.from({ length: 40 }, () => {
      tick();
      return shown(sprite);
    });
  };
  const first = await seen();
  source.load = load;
  expect([first.includes("atk_0"), first.includes("atk_1")]).toEqual([true, false]);
  // The second play tries to load again because of the hole, but now even the list fails. The
  // pictures already there must go on playing, and the hole must stay noted so that the third play
  // loads atk_1.
  const list = vi.spyOn(source, "list").mockImplementationOnce((_bundle, _folder, done) => done(new Error("no line")));
  expect(await seen()).toContain("atk_0");
  expect(list).toHaveBeenCalledOnce();
  expect(await seen()).toContain("atk_1");
});

test("the sandbox has every clip of every model of this kind", () => {
  const models = world.of("Model").filter(({ animType }) => animType === AnimEnum.SEQUENCE);
  const sprites = models.flatMap(({ assetPath }) =>
    ["idle", "move", "atk", "dead"].map((clip) => {
      const sprite = newSprite();
      engine.play(assetPath!, clip, sprite, crowd);
      return sprite;
    }),
  );
  pass(stage, 0.2);
  // Without this, an empty list of models would pass the next check unnoticed.
  expect(models.length).toBeGreaterThanOrEqual(3);
  expect(sprites.map(shown)).not.toContain(undefined);
});
