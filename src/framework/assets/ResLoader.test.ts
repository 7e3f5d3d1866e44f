/*
 * Tries the loader against a staged source: what a test enters into stage.assets can be loaded,
 * and `pass` lets time run so that the answers arrive. Each test gets a fresh stage, but the
 * default bundle's name and the delay would outlast a test, so whoever changes them sets them
 * back.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import { JsonAsset, Texture } from "../../engine/assets/Asset.ts";
import { assetManager } from "../../engine/assets/AssetManager.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { RichText } from "../../engine/text/RichText.ts";
import { vemo } from "../vemo.ts";
import { ResLoader } from "./ResLoader.ts";

let stage: Stage;
beforeEach(() => {
  stage = startFramework();
  for (const path of ["resources/a", "extra/a", "extra/b"]) {
    // Each file holds its own path, so an answer tells which bundle and file it came from.
    stage.assets.entries.set(path, { kind: "json", json: path });
  }
});

/**
 * Brings a single asset and a list into the same shape, which is why one path also answers with a
 * list here.
 */
const contents = (asset: unknown): unknown => [asset].flat().map((part) => (part as JsonAsset).json);

test("the bundle, the type and the progress may be left out of a load", () => {
  const answers: unknown[] = [];
  const done = (_error: unknown, asset: unknown): void => void answers.push(contents(asset));
  const progress = vi.fn<() => void>();
  vemo.res.load("a", done);
  vemo.res.load("a", JsonAsset, done);
  vemo.res.load("extra", "a", done);
  vemo.res.load("extra", ["a", "b"], JsonAsset, progress, done);
  pass(stage, 0.1);
  expect(answers).toEqual([["resources/a"], ["resources/a"], ["extra/a"], ["extra/a", "extra/b"]]);
  // Two paths were asked for, and each one finished is a step of progress.
  expect(progress).toHaveBeenCalledTimes(2);

  expect(contents(vemo.res.get("b", JsonAsset, "extra"))).toEqual(["extra/b"]);
  for (const bundle of ["extra", "resources"]) vemo.res.releaseDir("", bundle);
  // Releasing the empty folder name drops the whole "extra" bundle, while the built-in one stays
  // and is merely emptied.
  expect([assetManager.getBundle("extra"), assetManager.getBundle("resources")?.assets]).toEqual([undefined, []]);
});

test("the pictures of rich texts come from the default bundle too", () => {
  stage.assets.entries.set("game/coin", { kind: "picture", picture: { width: 9, height: 9 } });
  assetManager.loadBundle("game", undefined, () => {});
  pass(stage);
  vemo.res.defaultBundleName = "game";
  // Runs even when an expectation fails, so later tests don't look into "game".
  onTestFinished(() => void (vemo.res.defaultBundleName = "resources"));
  const text = new Node().addComponent(RichText);
  director.scene.addChild(text.node);
  text.string = "<img src='coin'/>";
  pass(stage, 0.1);
  expect(director.commands.map(({ kind }) => kind)).toEqual(["picture"]);
});

test("pictures come from the web too", async () => {
  stage.assets.entries.set("https://club/code.png", { kind: "picture", picture: { width: 9, height: 9 } });
  const answers: unknown[] = [];
  for (const address of ["https://club/code.png", "https://club/gone.png"]) {
    vemo.res.loadRemote(address, { ext: ".png" }, (error, asset) => answers.push(error?.message ?? asset));
  }
  pass(stage);
  expect(answers).toEqual([expect.any(Texture), "https://club/gone.png can't be loaded"]);
});

test("answers can be held back, to try how windows bear it", () => {
  ResLoader.TEST_DELAYLOAD = 2;
  const done = vi.fn<() => void>();
  vemo.res.load("a", done);
  // After 1.5 of the 2 seconds nothing may have come; 0.6 more make 2.1.
  pass(stage, 1.5);
  expect(done).not.toHaveBeenCalled();
  pass(stage, 0.6);
  expect(done).toHaveBeenCalledOnce();
  ResLoader.TEST_DELAYLOAD = 0;
});
