import type { AssetContent } from "../src/engine/assets/AssetSource.ts";
import { collectPaths, prefabPaths } from "../src/engine/assets/Prefab.ts";

const tables = /^gameconfig\//;

/**
 * The content's packs by name, with the paths that each is made for. All that these need comes along, so that a way into the game
 * asks for three files instead of some five hundred.
 */
export const packs: Readonly<Record<string, (all: readonly string[]) => readonly string[]>> = {
  /** Up to the login window. */
  login: () => [
    "gameconfig/tberrorcode",
    "gameconfig/tblanguage",
    "uiprefab/TipsView",
    "initialize/uiprefab/Notifytip",
    "initialize/uiprefab/HotUpdateView",
    "initialize/uiprefab/Netinstable",
    "uiprefab/LoginView",
    "initialize/uiprefab/InitLoadView",
  ],
  tables: (all) => all.filter((path) => tables.test(path)),
  /** From there to the battle. */
  screen: () => [
    "uiprefab/MainView",
    "uiprefab/NavigationView",
    "uiprefab/HangUpMap/hangUpMap",
    "uiprefab/Tollgate/TollgateInfoView",
    "uiprefab/battle/BattleCanvesView",
    "uiprefab/RoleSpineNode3D",
    "prefab/CameraRoot",
    "prefab/GameCamera",
    "prefab/BattleBackGround",
    "prefab/SkillMask",
    "prefab/SoldierSpineNode",
    "prefab/SoldierSeqFrameNode",
    "prefab/HpProgressBarItem",
    "prefab/UnderShadowItem",
  ],
};

/** What the pack holds, by path. The screen's leaves out what has come with the login's. */
export function packed(
  name: string,
  all: readonly string[],
  find: (path: string) => AssetContent | undefined,
): Map<string, AssetContent> {
  const earlier = name === "screen" ? packed("login", all, find) : new Map<string, AssetContent>();
  const files = new Map<string, AssetContent>();
  const paths = new Set(packs[name]!(all));
  for (const path of paths) {
    const file = path.replace(/\/spriteFrame$/, "");
    const content = earlier.has(file) || files.has(file) ? undefined : find(file);
    if (!content) continue;
    files.set(file, content);
    for (const needed of needsOf(content)) paths.add(needed);
  }
  return files;
}

function needsOf(content: AssetContent): Iterable<string> {
  if (content.kind === "prefab") return prefabPaths(content);
  return "json" in content ? collectPaths(content.json) : [];
}
