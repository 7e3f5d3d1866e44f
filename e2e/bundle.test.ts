import { readdirSync, readFileSync } from "node:fs";
import { build } from "vite";
import { expect, inject, test } from "vitest";

test("the players' build runs where code can't be made from text, and holds nothing of the tour", async () => {
  const outDir = `${inject("runFolder")}/players`;
  await build({ logLevel: "warn", build: { outDir } });
  const scripts = readdirSync(`${outDir}/code`).filter((name) => name.endsWith(".js"));
  expect(scripts.length).toBeGreaterThan(0);
  for (const name of scripts) {
    const code = readFileSync(`${outDir}/code/${name}`, "utf8");
    expect(/\beval\s*\(|\bnew Function\b|\bFunction\s*\(\s*["'`]/.exec(code)?.[0], name).toBeUndefined();
    expect(/There is a stop|Visitor|SandboxHost|showScene/.exec(code)?.[0], name).toBeUndefined();
  }
});
