// Starts a task, or says that this Node is too old for all of them. So this file alone is written for Nodes of any age: a module
// that it imported outright would be read first, and might stop them with a trace.
import fs from "node:fs";

const { engines } = JSON.parse(fs.readFileSync(new URL("../package.json", import.meta.url), "utf8"));
const numbersOf = (version) => version.match(/\d+/g).map(Number);
const [major, minor] = numbersOf(engines.node);
const [ownMajor, ownMinor] = numbersOf(process.version);

if (ownMajor > major || (ownMajor === major && ownMinor >= minor)) import("./tasks.mjs");
else {
  console.error(`This is Node ${process.version.slice(1)}, but the game needs Node ${major}.${minor} or later.`);
  process.exit(1);
}
