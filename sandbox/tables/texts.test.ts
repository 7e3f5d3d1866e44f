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

test("every text that the client or a prefab asks for by number exists", () => {
  const files = ["src", "sandbox/prefabs", "sandbox/features"].flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: "utf8" })
      .filter((name) => name.endsWith(".ts") && !name.endsWith(".test.ts"))
      .map((name) => join(folder, name)),
  );
  const asked = files.flatMap((file) =>
    [...readFileSync(file, "utf8").matchAll(/(?<!\d)9000\d{5}(?!\d)/g)].map(([id]) => ({ id, file })),
  );
  expect(asked.length).toBeGreaterThan(50);
  expect(asked.filter(({ id }) => !texts.has(Number(id)))).toEqual([]);
});

test("a text takes as many values in each language", () => {
  const places = (text: string) => text.split("%s").length - 1;
  const uneven = [...texts.values()].filter(({ cn, tc, en }) => places(cn) !== places(tc) || places(cn) !== places(en));
  expect(uneven).toEqual([]);
});
