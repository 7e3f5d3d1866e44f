// The two commands of a newcomer, `npm start` and `npm test`, work on a fresh clone: what is missing is installed first.
// This file runs before anything is installed, so it needs nothing but Node.
import { spawn, spawnSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { runFolder } from "./run-folder.mjs";

const root = fileURLToPath(new URL("..", import.meta.url));
const bin = (name) => `${root}node_modules/.bin/${name}`;

/** Installs the packages when the lock file asks for others than those on disk: all, also where `NODE_ENV` says production. */
function installPackages() {
  const wanted = JSON.parse(readFileSync(`${root}package-lock.json`, "utf8")).packages;
  const marker = `${root}node_modules/.package-lock.json`;
  const present = existsSync(marker) ? JSON.parse(readFileSync(marker, "utf8")).packages : {};
  const missing = Object.keys(wanted).some(
    (path) => path !== "" && !wanted[path].optional && wanted[path].version !== present[path]?.version,
  );
  if (missing) run("npm", ["ci", "--include=dev", "--no-audit", "--no-fund"]);
}

function run(command, args, env = {}) {
  const result = spawnSync(command, args, { cwd: root, stdio: "inherit", env: { ...process.env, ...env } });
  if (result.error) console.error(`${command}: ${result.error.message}`);
  if (result.status !== 0) process.exit(result.status ?? 1);
}

const colors = process.stdout.isTTY ? { FORCE_COLOR: "1" } : { NO_COLOR: "1" };

/**
 * Runs all at once; the process ends with 1 when one of them failed. Each prints its output when it is done, and only the last
 * as it goes, so that lines don't mix.
 */
async function runAll(steps, last) {
  const start = ([command, ...args], stdio) =>
    new Promise((resolve) => {
      const child = spawn(command, args, { cwd: root, stdio, env: { ...process.env, ...colors } });
      let output = "";
      child.stdout?.on("data", (chunk) => (output += chunk));
      child.stderr?.on("data", (chunk) => (output += chunk));
      child.on("error", (error) => {
        console.error(`${command}: ${error.message}`);
        resolve(1);
      });
      child.on("close", (status) => {
        if (output.trim()) console.log(output.trimEnd());
        resolve(status);
      });
    });
  const running = steps.map((step) => start(step, "pipe"));
  if (last) running.push(start(last, "inherit"));
  if ((await Promise.all(running)).some((status) => status !== 0)) process.exit(1);
}

const checks = [
  [bin("biome"), "ci", "--log-level=warn", `--colors=${process.stdout.isTTY ? "force" : "off"}`, "."],
  ["node", "tools/check-imports.mjs"],
  ...["core", "web", "node", "page"].map((part) => [bin("tsc"), "-p", `tsconfig.${part}.json`]),
];

/** Each run builds into a folder of its own, so none has to wait for another. */
const vite = (folder, args, env) =>
  run(bin("vite"), ["build", ...args, "--outDir", folder, "--bypass-lock", "--logLevel", "warn"], env);
/** The sandbox takes any account: its players type theirs. Addresses that are set for other builds would lead away from it. */
const build = (folder) => vite(folder, [], { LOGIN_TYPE: "TEST2", LOGIN_ADDRESS: "", ASSET_ADDRESS: "" });
const buildTool = (entry, folder) => vite(folder, ["--ssr", entry], { BUILD_TOOL: "1" });

/** The server ends with this process, however that is ended. */
function play(folder) {
  const server = spawn("node", [`${folder}/sandbox/main.js`, `${folder}/client`], { cwd: root, stdio: "inherit" });
  for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"]) process.on(signal, () => server.kill(signal));
  // npm doesn't hand on every signal: when it is gone, the shell between us is too, and we have another parent.
  const parent = process.ppid;
  setInterval(() => process.ppid !== parent && server.kill(), 500).unref();
  return new Promise((resolve) => {
    server.on("close", (status) => {
      process.exitCode = status ?? 0;
      resolve();
    });
  });
}

async function tour(task) {
  await (await import("./tour.mjs")).tour(task, process.argv.slice(3));
}

/** A program that takes minutes. Bundled, it runs several times as fast as a test would. */
function longRun(entry, ...options) {
  const folder = runFolder();
  buildTool(entry, folder);
  run("node", [...options, `${folder}/main.js`, ...process.argv.slice(3)]);
}

/** A build for other services, by its settings. */
const ship = (...options) => run(bin("vite"), ["build", ...options, ...process.argv.slice(3)]);

const tasks = {
  check: () => runAll(checks),
  build: () => ship(),
  "build:minigame": () => ship("--config", "tools/minigame.vite.ts"),
  async start() {
    const { PORT = "" } = process.env;
    if (!/^\d*$/.test(PORT) || PORT > 65535) {
      console.error(`PORT is "${PORT}", but has to be a number up to 65535.`);
      process.exit(1);
    }
    const folder = runFolder();
    build(`${folder}/client`);
    buildTool("sandbox/main.ts", `${folder}/sandbox`);
    await play(folder);
  },
  /** What waits runs beside what computes: the browser's download, a single-threaded monkey, and the flows. */
  async test() {
    const monkey = ["node", "tools/run.mjs", "monkey", "--taps", "320"];
    await runAll([...checks, monkey, ["node", "tools/install-browser.mjs"]]);
    run(bin("vitest"), ["run", "--project", "unit"]);
    const tour = ["node", "--single-threaded-gc", "tools/run.mjs", "tour", "--once"];
    await runAll([tour], [bin("vitest"), "run", "--project", "e2e"]);
  },
  look: () => tour("look"),
  tour: () => tour("tour"),
  playthrough: () => longRun("sandbox/playthrough/main.ts"),
  monkey: () => longRun("sandbox/monkey/main.ts"),
  sweep: () => longRun("sandbox/sweep/main.ts"),
  bench: () => longRun("tools/bench/main.ts", "--expose-gc"),
};

const task = tasks[process.argv[2]];
if (!task) {
  console.error(`usage: node tools/run.mjs ${Object.keys(tasks).join(" | ")}`);
  process.exit(2);
}
installPackages();
await task();
