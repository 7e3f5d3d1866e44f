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
    // What these put into their places.
    "prefab/MixtureBulletNode",
    "uiprefab/BattleSkillBox",
    "uiprefab/copy/WaveBox",
    "uiprefab/BoxNode",
    "uiprefab/EquipmentItem",
    "uiprefab/SpecialEquipmentItem",
    "uiprefab/SpecialEquipmentItemTall",
    "effect/ui_eff_mainactive",
    "effect/ui_eff_onlinebox_04",
    "effect/ui_eff_reward",
    "uiatlas/atlas_battle/hp_progress_green",
    "uiatlas/atlas_main2/btn_hook_1",
    "uiimage/item/frame_grass",
    "uiimage/item/coin",
    "uiimage/item/diamond",
    "uiimage/item/star",
    "uiimage/item/bell",
    // What greets the player.
    "uiprefab/guide/GuideView",
    "uiprefab/guide/GuideDialogue",
    "uiprefab/NoticeView",
    "uiprefab/HookView",
  ],
};

type Find = (path: string) => AssetContent | undefined;
type Files = Map<string, AssetContent>;

/** What the pack holds, by path. The screen's leaves out what has come with the login's. */
export function packed(name: string, all: readonly string[], find: Find): Files {
  return withNeeds(packs[name]!(all), find, name === "screen" ? packed("login", all, find) : undefined);
}

/** What lies at those paths, and all that it needs. */
export function withNeeds(start: readonly string[], find: Find, earlier?: Files): Files {
  const files: Files = new Map();
  const paths = new Set(start);
  for (const path of paths) {
    const file = path.replace(/\/spriteFrame$/, "");
    const content = earlier?.has(file) || files.has(file) ? undefined : find(file);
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
