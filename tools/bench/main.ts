import { spawnSync } from "node:child_process";

// Runs every benchmark of this folder, or those whose names are given: `npm run bench -- codec`. Some take further words, which
// choose a part of their work: `npm run bench -- frames farm canvas`.
const benches = import.meta.glob<{ default(words: readonly string[]): void | Promise<void> }>("./*.bench.ts");
const known = Object.keys(benches).map((file) => file.slice(2, -".bench.ts".length));
const given = process.argv.slice(2);
const wanted = given.filter((word) => known.includes(word));
const words = given.filter((word) => !known.includes(word));

function fail(reason: string): void {
  console.error(reason);
  process.exitCode = 1;
}

if (wanted.length === 0 && words.length > 0) {
  fail(`There is no benchmark "${words[0]}", only ${known.join(", ")}`);
} else if (wanted.length === 1) {
  const { default: bench } = await benches[`./${wanted[0]}.bench.ts`]!();
  if (words.length > 0 && bench.length === 0) fail(`"${wanted[0]}" doesn't know what "${words[0]}" is`);
  else await bench(words);
} else {
  // Each in a process of its own, so that none pays for what another has left in memory.
  for (const name of wanted.length > 0 ? wanted : known) {
    const run = [...process.execArgv, process.argv[1]!, name, ...words];
    if (spawnSync(process.execPath, run, { stdio: "inherit" }).status !== 0) process.exitCode = 1;
  }
}
