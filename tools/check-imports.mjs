// Refuses imports that the architecture forbids: upwards between the floors of src, from src into the sandbox, and a class
// that extends one which, directly or not, imports it back. Of another feature's windows and cells only the proxies may be
// imported, and nothing of its prefabs. Imports of types alone are free. It also refuses unseeded chance in the battle.
import { existsSync, readdirSync, readFileSync } from "node:fs";
import { dirname, join, relative } from "node:path";
import { fileURLToPath } from "node:url";

const root = fileURLToPath(new URL("..", import.meta.url));
/**
 * Lowest floor first: the index is the floor's number, so net is 1 and game is 2. Rooms of one
 * floor may import each other, apart from engine and platform, which have a rule of their own
 * below.
 */
const floors = [
  ["engine", "platform"],
  ["framework", "config", "net"],
  ["boot", "game", "battle"],
  ["features"],
  ["debug"],
];
const floorOf = new Map(floors.flatMap((rooms, floor) => rooms.map((room) => [room, floor])));

const filesIn = (folder) =>
  readdirSync(join(root, folder), { recursive: true, encoding: "utf8" })
    .filter((name) => name.endsWith(".ts"))
    .map((name) => join(root, folder, name));
const files = filesIn("src");

/**
 * Tries the path with .ts added, then as a folder with an index.ts, then as it stands, which
 * counts only if it ends in .ts itself. "./Node.ts" is found by the third. Answers undefined when
 * none exists.
 */
const resolve = (from, path) => {
  const base = join(dirname(from), path);
  return [`${base}.ts`, join(base, "index.ts"), base].find((file) => file.endsWith(".ts") && existsSync(file));
};

/** The imports of a file that exist at run time: path and imported names. */
function importsOf(file) {
  // Block comments go first, or an import quoted at the start of a line in one would count.
  const source = readFileSync(file, "utf8").replace(/\/\*[\s\S]*?\*\//g, "");
  const found = [];
  for (const match of source.matchAll(
    /^\s*(?:import|export)\s+(?!type\b)([^;"']*?)\s*(?:from\s*)?["']([^"']+)["']/gm,
  )) {
    const names = match[1]
      .replace(/[{}*]/g, " ")
      .split(",")
      .map((name) => name.trim());
    // Drops an import whose names are all marked as types, as in { type A, type B }. A bare import
    // "x" has no names but runs its module, so it stays.
    if (names.length > 0 && match[1].trim() !== "" && names.every((name) => name === "" || name.startsWith("type ")))
      continue;
    // Of "A as B" the name B is kept, because that is what an extends clause in this file would
    // use.
    found.push({ path: match[2], names: names.map((name) => name.split(/\s+as\s+/).pop()) });
  }
  // Loaded only when the call runs, so it can't upset the order in which classes are made: edges
  // leaves it out, while the rule of the floors still holds for it.
  for (const match of source.matchAll(/\bimport\(\s*["']([^"']+)["']/g))
    found.push({ path: match[1], names: [], late: true });
  const parents = [...source.matchAll(/\bclass\s+(\w+)[^{]*?\bextends\s+(\w+)/g)].map((match) => ({
    child: match[1],
    parent: match[2],
  }));
  return { found, parents };
}

const graph = new Map(files.map((file) => [file, importsOf(file)]));
const edges = (file) =>
  (graph.get(file)?.found ?? [])
    .filter((entry) => entry.path.startsWith(".") && !entry.late)
    .map((entry) => resolve(file, entry.path));

/**
 * Walks the imports from start until it meets goal. The seen files keep a circle of imports from
 * running forever, and a path that wasn't found arrives here as undefined and is passed over.
 */
function reaches(start, goal) {
  const seen = new Set();
  const open = [start];
  while (open.length > 0) {
    const file = open.pop();
    if (file === goal) return true;
    if (!file || seen.has(file)) continue;
    seen.add(file);
    open.push(...edges(file));
  }
  return false;
}

const problems = [];
const name = (file) => relative(root, file);
for (const [file, { found, parents }] of graph) {
  if (/\.(?:test|stops)\.ts$/.test(file)) continue;
  const room = name(file).split("/")[1];
  // A file right in src, such as src/minigame.ts, has no room and stands above all floors, so it
  // may import from any of them. As a target it is just as high, so no room may import it.
  const floor = floorOf.get(room) ?? Number.POSITIVE_INFINITY;
  for (const { path } of found) {
    if (!path.startsWith(".")) continue;
    const target = resolve(file, path);
    if (!target) {
      problems.push(`${name(file)}: can't find ${path}`);
      continue;
    }
    const [top, targetRoom] = name(target).split("/");
    if (top !== "src") problems.push(`${name(file)} imports ${name(target)}: src stands alone`);
    else if (room === "engine" && targetRoom === "platform")
      problems.push(`${name(file)} imports ${name(target)}: the engine knows no host`);
    else if ((floorOf.get(targetRoom) ?? Number.POSITIVE_INFINITY) > floor)
      problems.push(`${name(file)} imports ${name(target)}: imports point down`);
  }
  if (room === "battle" && /\bMath\.random\b/.test(readFileSync(file, "utf8")))
    problems.push(`${name(file)}: a battle must repeat from its seed, so it draws from vemo.random or cosmeticRandom`);
  for (const { child, parent } of parents) {
    // A parent that is declared in the same file or comes from a package has no entry here and
    // needs no check.
    const source = found.find((entry) => entry.path.startsWith(".") && entry.names.includes(parent));
    const target = source && resolve(file, source.path);
    // A class needs its parent when it is declared. In a circle, the parent's module may start
    // first and then wait for this one, whose extends would meet a class that doesn't exist yet.
    if (target && reaches(target, file))
      problems.push(`${name(file)}: ${child} extends ${parent}, whose file imports this one back`);
  }
}

const features = new Set(readdirSync(join(root, "src/features")));
const featureOf = (file) => /^\w+\/features\/([^/]+)\//.exec(name(file))?.[1];
/**
 * Matches a folder named prefabs as well as a file such as prefabs.ts.
 */
const isPrefabs = (file) => /\/prefabs[/.]/.test(name(file));
/** Whether it declares a view or a controller, or draws on somebody else's. */
const draws = (file) =>
  /\bviewOf\(|\bextends (?:\w*Controller|proxyOf)\b|: (?:Pick<)?UIController\b/.test(readFileSync(file, "utf8"));

for (const file of [...filesIn("src/features"), ...filesIn("sandbox/features").filter(isPrefabs)]) {
  if (!featureOf(file) || /\.(?:test|stops)\.ts$/.test(file)) continue;
  for (const { path, names } of importsOf(file).found) {
    const target = path.startsWith(".") && resolve(file, path);
    const owner = target && featureOf(target);
    // Passes over what belongs to no feature of src, what is the file's own, and targets that
    // neither are prefabs nor draw. Packages have no owner and drop out at the first test.
    if (!features.has(owner) || owner === featureOf(file) || !(isPrefabs(target) || draws(target))) continue;
    // From { ProxyBag, BagView, type Bag } only BagView is left. An import without names leaves
    // nothing and is allowed.
    const taken = names.filter((each) => !/^(?:$|type |Proxy[A-Z])/.test(each));
    if (taken.length > 0)
      problems.push(
        `${name(file)} takes ${taken.join(", ")} from ${name(target)}: what features share lies a floor lower`,
      );
  }
}
for (const problem of problems) console.error(problem);
process.exit(problems.length > 0 ? 1 : 0);
