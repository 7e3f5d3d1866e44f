/**
 * What a test loads of the features. Rows, rules and pictures of all of them are light and refer to each other, so they are
 * always there. Windows and their prefabs are most of the game: a test gets those of the folder that it lies in, and asks for
 * others by name.
 */
import { output } from "../../src/engine/base/console.ts";
import "../tables/index.ts";

const clientSides = import.meta.glob("../../src/features/*/index.ts");
const sandboxSides = import.meta.glob(["../features/*/**/*.ts", "!**/*.test.ts"]);

const files = Object.entries({ ...clientSides, ...sandboxSides }).map(([path, load]) => {
  const [, feature = "", first = ""] = /features\/([^/]+)\/([^/.]+)/.exec(path)!;
  const kind = path in clientSides ? "client" : first === "rows" || first === "prefabs" ? first : "rules";
  return { path, load, feature, kind };
});
const ofKind = (...kinds: string[]) => kinds.flatMap((kind) => files.filter((file) => file.kind === kind));

const featureNames: readonly string[] = [...new Set(files.map(({ feature }) => feature))];

/** Loads the windows and prefabs of features. It belongs at the top of a test's file: the texts are read once. */
export async function useFeatures(...names: readonly string[]): Promise<void> {
  const unknown = names.find((name) => !featureNames.includes(name));
  if (unknown) throw new Error(`There is no feature "${unknown}"`);
  for (const { feature, load } of ofKind("rows", "rules", "client", "prefabs")) {
    if (names.includes(feature)) await load();
  }
}

/** The features in whose folders a file lies: "src/features/mail/…", "sandbox/features/mail/…", "src/battle/…". */
export function featuresAt(file: string): string[] {
  const folders = /.*\/(?:src|sandbox)\/(.*)\//.exec(file)?.[1]?.split("/") ?? [];
  return featureNames.filter((name) => folders.includes(name));
}

for (const { path, load } of ofKind("rows", "rules")) {
  // A file that can't load fails the tests that use its feature, and no others.
  await load().catch((error: Error) => output.info(`${path} is left out: ${error.message}`));
}
