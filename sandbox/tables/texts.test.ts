/*
 * Searches source files with regular expressions for texts and text ids, and checks them against
 * the language table. That table is read once at load, after the late rows are added, and the
 * tests share it. The folders are relative paths, so the tests have to run from the one that holds
 * `src` and `sandbox`.
 */
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { expect, test } from "vitest";
import "../features/index.ts";
import { world } from "./index.ts";

interface Text {
  readonly id: number;
  readonly cn: string;
  readonly tc: string;
  readonly en: string;
}

const texts = new Map((world.completed().of("Language") as Text[]).map((text) => [text.id, text]));

/**
 * The pattern needs the flag `g`, without which `matchAll` throws, and one group, which is
 * returned as `id` whether it is a number or a text.
 */
const found = (pattern: RegExp, ...folders: string[]) =>
  folders
    .flatMap((folder) => readdirSync(folder, { recursive: true, encoding: "utf8" }).map((name) => join(folder, name)))
    .filter((file) => file.endsWith(".ts") && !file.endsWith(".test.ts"))
    .flatMap((file) => [...readFileSync(file, "utf8").matchAll(pattern)].map(([, id]) => ({ id: id!, file })));

test("every text that the client or a prefab asks for by number exists", () => {
  const asked = found(/(?<!\d)(9000\d{5})(?!\d)/g, "src", "sandbox/prefabs", "sandbox/features");
  expect(asked.length).toBeGreaterThan(50);
  expect(asked.filter(({ id }) => !texts.has(Number(id)))).toEqual([]);
});

test("a text takes as many values in each language", () => {
  // Splitting "%s of %s" gives three pieces, so two places.
  const places = (text: string) => text.split("%s").length - 1;
  const uneven = [...texts.values()].filter(({ cn, tc, en }) => places(cn) !== places(tc) || places(cn) !== places(en));
  expect(uneven).toEqual([]);
});

test("every text that the code says is translated", () => {
  const translated = new Set([...texts.values()].map(({ cn }) => cn));
  // The pages for developers speak Chinese.
  const said = found(/\bsay\(\s*"((?:[^"\\]|\\.)*[\u4e00-\u9fff](?:[^"\\]|\\.)*)"/g, "src").filter(
    ({ file }) => !file.includes("debug"),
  );
  // The match is source text; parsing it as JSON turns escapes such as `\n` into the characters
  // they stand for.
  expect(said.filter(({ id }) => !translated.has(JSON.parse(`"${id}"`)))).toEqual([]);
});

test("every text of a feature is translated, also one that waits in a constant until it is said", () => {
  const translated = new Set([...texts.values()].map(({ cn }) => cn));
  // The lookbehind passes over strings that follow a log or error call on the same line.
  const unlogged = /(?<!(?:\blog|Log|error)\w*\(.*)"((?:[^"\\\n]|\\.)*[\u4e00-\u9fff](?:[^"\\\n]|\\.)*)"/g;
  const written = found(unlogged, "src/features").filter(({ file }) => !/(?:Service|stops)\.ts$/.test(file));
  expect(written.length).toBeGreaterThan(250);
  expect(written.filter(({ id }) => !translated.has(JSON.parse(`"${id}"`)))).toEqual([]);
});
