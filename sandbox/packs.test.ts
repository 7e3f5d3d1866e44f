/*
 * Holds the packs against what the game really loads. One test fetches three packs from a sandbox
 * server over HTTP, then loads the first screen's prefabs and the tables one by one; the number of
 * calls to `fetch` tells whether a pack had them. The other builds two packs directly, without the
 * server, and compares their paths.
 */
import { afterEach, expect, test, vi } from "vitest";
import { firstScreen } from "../src/boot/gameParts.ts";
import { prefabPaths } from "../src/engine/assets/Prefab.ts";
import { director } from "../src/engine/core/Director.ts";
import "../src/battle/index.ts";
import "../src/game/main/index.ts";
import type { AssetContent } from "../src/engine/assets/AssetSource.ts";
import { HttpSource } from "../src/engine/web/HttpSource.ts";
import { contentOf, folderOf } from "./content.ts";
import { packed } from "./packs.ts";
import { createSandbox } from "./server/sandbox.ts";

const server = createSandbox("no client");
afterEach(() => server.close());

test("three packs hold all that every way into the game needs but its pictures' pixels", async () => {
  const requests = vi.spyOn(globalThis, "fetch");
  const source = new HttpSource(`${await server.listen(0)}assets`, () => Promise.reject());
  // Turns the source's callbacks into promises, so that each load is over before the next begins
  // and the requests can be counted step by step.
  const done = (call: (done: (error?: Error, content?: AssetContent) => void) => void): Promise<AssetContent> =>
    new Promise((resolve, reject) => call((error, content) => (error ? reject(error) : resolve(content!))));
  const onTheWay = ["login", "tables", "screen"];
  for (const name of onTheWay) await done((end) => source.loadPack("resources", `packs/${name}`, end));

  const paths = new Set([...firstScreen, ...folderOf("gameconfig")]);
  // A Set's loop also visits what is added while it runs, so prefabs within prefabs are followed
  // to the end, and each path is loaded once.
  for (const path of paths) {
    const content = await done((end) => source.load("resources", path, end));
    expect(content.kind).toBe(path.startsWith("gameconfig/") ? "bytes" : "prefab");
    if (content.kind !== "prefab") continue;
    for (const needed of prefabPaths(content)) if (/prefab\//.test(needed)) paths.add(needed);
  }
  // Still the three packs' own requests: no path of the loop had to be fetched singly.
  expect(requests).toHaveBeenCalledTimes(onTheWay.length);
  // A figure brings its own pictures.
  expect((await done((end) => source.load("resources", "actor/partner/owl", end))).kind).toBe("skeleton");
  director.building = true;
  expect((await done((end) => source.load("resources", "figure/owl/body", end))).kind).toBe("picture");
  // The two loads above, the figure and its picture, may cost only one request together.
  expect(requests).toHaveBeenCalledTimes(onTheWay.length + 1);
  // What was taken out is asked for again: a table is read anew at each login.
  await done((end) => source.load("resources", "gameconfig/tblanguage", end));
  expect(requests).toHaveBeenCalledTimes(onTheWay.length + 2);
});

test("no pack brings again what has come with an earlier one", () => {
  const [screen, windows] = ["screen", "windows"].map((name) =>
    packed(name, folderOf(""), (path) => contentOf("resources", path)),
  );
  // Without this an empty pack would pass the next check.
  expect(windows!.has("uiprefab/HomeView")).toBe(true);
  expect([...windows!.keys()].filter((path) => screen!.has(path))).toEqual([]);
});
