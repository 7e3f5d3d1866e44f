import { spawnSync } from "node:child_process";

// Runs every benchmark of this folder, or those whose names are given: `npm run bench -- codec`.
const benches = import.meta.glob<{ default(): void | Promise<void> }>("./*.bench.ts");
const known = Object.keys(benches).map((file) => file.slice(2, -".bench.ts".length));
const wanted = process.argv.slice(2);

if (wanted.length === 1) {
  const load = benches[`./${wanted[0]}.bench.ts`];
  if (load) await (await load()).default();
  else console.error(`There is no benchmark "${wanted[0]}", only ${known.join(", ")}`);
} else {
  // Each in a process of its own, so that none pays for what another has left in memory.
  for (const name of wanted.length > 0 ? wanted : known) {
    spawnSync(process.execPath, [...process.execArgv, process.argv[1]!, name], { stdio: "inherit" });
  }
}
