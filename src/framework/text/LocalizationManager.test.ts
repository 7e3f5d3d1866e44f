/*
 * Tests the stored language, the skill descriptions and the pictures of sprites on a stage that is
 * started anew before each test. The manager is a singleton with a static current language, so
 * both outlast a test, while stage and tables are replaced. The picture tests take over the
 * stage's load to choose when a request is answered, or that it fails, and then call pass.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import { DataCache } from "../../config/DataCache.ts";
import { output } from "../../engine/base/console.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { vemo } from "../vemo.ts";
import { LocalizationManager } from "./LocalizationManager.ts";

const texts = LocalizationManager.instance;
let stage: Stage;
beforeEach(() => {
  stage = startFramework();
  const rows = new Map([[7, { cn: "你好 %s", tc: "你好", en: "Hello %s" }]]);
  // A plain Map is enough of a table here, as the manager only calls get on it.
  DataCache.tables = { TbLanguage: rows } as unknown as typeof DataCache.tables;
});

test("the language that a role picks is kept for the next launch, whether no role is known yet or another one", async () => {
  vemo.storage.setUser("3_12345");
  texts.ChangeLanguage("en");
  // "$&" would mean the matched text in a plain replacement string; StringHelper passes a
  // function, so it stays literal.
  expect(texts.fill(7, "$&")).toBe("Hello $&");
  vemo.storage.setUser("");
  expect(vemo.storage.get("language2")).toBe("en");
  // A failed login launches anew in the same run.
  vemo.storage.setUser("3_7");
  // Setup reads the entry kept without a role, so 3_7, which has picked nothing, still gets en.
  await texts.Setup();
  expect(LocalizationManager.currentLanguage).toBe("en");
});

// LV*2+LV at level 3 gives 9, and the surplus "6" finds no token and is dropped. Level 0 counts as
// 1. Both a NaN and a formula that throws show as "?".
test.each<[template: string, formulas: string[], level: number, text: string]>([
  ["%s%% for %ss", ["LV*2+LV", "5", "6"], 3, "9%% for 5s"],
  ["%s and %s", ["LV"], 0, "1 and %s"],
  ["%s, %s", ["0/0", "LV+"], 1, "?, ?"],
  ["plain", [], 1, "plain"],
])("the description %s with %j at level %d", (template, formulas, level, text) => {
  const error = vi.spyOn(output, "error").mockImplementation(() => {});
  const log = vi.spyOn(output, "log").mockImplementation(() => {});
  expect(texts.getPassiveSkillDesc2(template, formulas, level)).toBe(text);
  error.mockRestore();
  log.mockRestore();
});

test("a sprite shows the picture that was asked for last, whichever arrives first", () => {
  const late: (() => void)[] = [];
  // Bound before the next line replaces it, so that the held requests can still reach the real
  // load.
  const load = stage.assets.load.bind(stage.assets);
  stage.assets.load = (bundle, path, done) => late.push(() => load(bundle, path, done));
  for (const name of ["old", "new"]) {
    stage.assets.entries.set(`resources/${name}`, { kind: "picture", picture: { width: 1, height: 1 } });
  }
  const sprite = new Node().addComponent(Sprite);
  const shown = vi.fn();
  texts.setSpriteFrame(sprite, "old", shown);
  texts.setSpriteFrame(sprite, "new", shown);
  // Reversed, so "new" is answered before "old".
  for (const arrive of late.reverse()) {
    arrive();
    pass(stage);
  }
  // The late "old" no longer matches the path last wanted, so its callback returns before it sets
  // the frame or calls shown.
  expect([sprite.spriteFrame?.path, shown.mock.calls.length]).toEqual(["new/spriteFrame", 1]);
});

test("a picture that the line has lost comes once it is back, unless another is wanted by then", () => {
  const error = vi.spyOn(output, "error").mockImplementation(() => {});
  const log = vi.spyOn(output, "log").mockImplementation(() => {});
  for (const name of ["lost", "next"]) {
    stage.assets.entries.set(`resources/${name}`, { kind: "picture", picture: { width: 1, height: 1 } });
  }
  // The first sprite goes on wanting "lost", while the second changes its mind before the line is
  // back.
  const sprites = [new Node().addComponent(Sprite), new Node().addComponent(Sprite)] as const;
  const lost = vi.spyOn(stage.assets, "load").mockImplementation((_bundle, _path, done) => done(new Error("lost")));
  for (const sprite of sprites) texts.setSpriteFrame(sprite, "lost");
  // However often a row is drawn meanwhile, it asks once.
  for (let drawn = 0; drawn < 5; drawn++) texts.setSpriteFrame(sprites[0], "lost");
  pass(stage);
  // Spied on only now, so that the first requests don't count, only the repeats.
  const asked = vi.spyOn(vemo.res, "load");
  pass(stage, 3.1);
  // One repeat for each sprite: every call of setSpriteFrame makes a new wanted object, and isLast
  // compares by identity, so the earlier draws of the first sprite drop out.
  expect(asked).toHaveBeenCalledTimes(2);
  asked.mockRestore();
  // From here on loads succeed again, so the next repeat can bring the picture.
  lost.mockRestore();
  texts.setSpriteFrame(sprites[1], "next");
  pass(stage, 3.1);
  expect(sprites.map(({ spriteFrame }) => spriteFrame?.path)).toEqual(["lost/spriteFrame", "next/spriteFrame"]);
  error.mockRestore();
  log.mockRestore();
});
