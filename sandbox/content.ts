import type { AssetContent, AssetSource } from "../src/engine/assets/AssetSource.ts";
import { output } from "../src/engine/base/console.ts";
import { animations } from "./animations/index.ts";
import { entered } from "./assets.ts";
import { drawPicture } from "./pictures/index.ts";
import { prefabs } from "./prefabs/index.ts";
import { project, settings } from "./settings.ts";
import { skeletonAt } from "./skeletons/index.ts";
import { makeSound } from "./sounds/index.ts";
import type { TableFiles } from "./tables/exportTables.ts";
import { exportSoundRows } from "./tables/index.ts";

/** All bundles are there and hold the same content. */
const bundleName = /^[\w-]+$/;

const tableFolder = "gameconfig/";
let exported: TableFiles | undefined;
function tables(): TableFiles {
  exported ??= exportSoundRows();
  return exported;
}

const documents = new Map<string, object>([
  ["config", settings],
  ["project", project],
]);

/** Contents with a fixed list of paths. */
const shelves: readonly { paths(): Iterable<string>; take(path: string): AssetContent | undefined }[] = [
  {
    paths: () => prefabs.keys(),
    take: (path) => {
      const prefab = prefabs.get(path);
      return prefab && { kind: "prefab", json: prefab.data };
    },
  },
  {
    paths: () => [...Object.keys(animations), ...entered.clips.paths()],
    take: (path) => {
      const json = entered.clips.find(path) ?? (Object.hasOwn(animations, path) ? animations[path] : undefined);
      return json && { kind: "animation", json };
    },
  },
  {
    paths: () => documents.keys(),
    take: (path) => {
      const json = documents.get(path);
      return json && { kind: "json", json };
    },
  },
  {
    paths: () => [...tables().bin.keys()].map((name) => tableFolder + name),
    take: (path) => {
      const bytes = path.startsWith(tableFolder) ? tables().bin.get(path.slice(tableFolder.length)) : undefined;
      return bytes && { kind: "bytes", bytes };
    },
  },
  {
    // Made for any path of their folders, as pictures are.
    paths: () => [],
    take: (path) => {
      const json = skeletonAt(path);
      return json && { kind: "skeleton", json };
    },
  },
];

/** What lies at a path, whoever asks: the server for the browser, or a test in the same process. */
export function contentOf(bundle: string, path: string): AssetContent | undefined {
  if (!bundleName.test(bundle)) return undefined;
  try {
    return find(path);
  } catch (error) {
    // Things are made when they are first asked for; one that can't be made is missing, and takes nothing else with it.
    output.error(`${path} can't be made:`, error);
    return undefined;
  }
}

function find(path: string): AssetContent | undefined {
  for (const shelf of shelves) {
    const content = shelf.take(path);
    if (content) return content;
  }
  // What a missing window or clip would be is no picture.
  if (/(?:^|\/)(?:uiprefab|prefab|anim|spine|config|gameconfig)\//.test(path)) return undefined;
  if (/(?:^|\/)audio\//.test(path)) return { kind: "sound", sound: soundOf(path) };
  const picture = drawPicture(path);
  if (!picture.known) output.warn(`No picture is drawn for ${path}: it shows the placeholder`);
  return { kind: "picture", picture };
}

/** The paths below a folder. Pictures and sounds are made for any path, so it lists only the pictures that were entered. */
export function folderOf(folder: string): string[] {
  const start = folder === "" ? "" : `${folder}/`;
  const frames = [...entered.pictures.paths()].map((path) => `${path}/spriteFrame`);
  return [...shelves.flatMap((shelf) => [...shelf.paths()]), ...frames].filter((path) => path.startsWith(start));
}

export interface SandboxSound {
  duration: number;
  /** A WAV file. */
  bytes: Uint8Array;
}

function soundOf(path: string): SandboxSound {
  const bytes = makeSound(path);
  const bytesPerSecond = new DataView(bytes.buffer, bytes.byteOffset).getUint32(28, true);
  return { duration: (bytes.length - 44) / bytesPerSecond, bytes };
}

/** The sandbox's content without a server between. */
export function sandboxSource(): AssetSource {
  return {
    open: (bundle, _version, done) =>
      done(bundleName.test(bundle) ? undefined : new Error(`There is no bundle ${bundle}`)),
    load: (bundle, path, done) => {
      const content = contentOf(bundle, path);
      done(content ? undefined : new Error("nothing lies there"), content);
    },
    list: (_bundle, folder, done) => done(undefined, folderOf(folder)),
  };
}
