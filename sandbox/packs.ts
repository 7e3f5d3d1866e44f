import type { AssetContent } from "../src/engine/assets/AssetSource.ts";
import { collectPaths, prefabPaths } from "../src/engine/assets/Prefab.ts";
import { world } from "./tables/index.ts";

const tables = /^gameconfig\//;
const chatLines = /^uiprefab\/Chat\/ChatContentItem_/;

const numbered = (start: string, count: number): string[] =>
  Array.from({ length: count }, (_, index) => `${start}${index + 1}`);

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
    "uiprefab/BattleSkillItem",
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
    "uiatlas/atlas_guide/bird",
    "uiprefab/NoticeView",
    "uiprefab/HookView",
  ],
  /** What the buttons and tabs around the fight open, as it first shows. */
  windows: (all) => [
    "uiprefab/feature/FeatureView",
    "uiprefab/MissionAndHandbookView",
    "uiprefab/MissionView",
    "uiprefab/SummonView",
    "uiprefab/ShopSummonItem",
    "uiprefab/ShopSummonSoulItem",
    "uiprefab/ArenaView",
    "uiprefab/ArenaPageView",
    ...world.of("AvatarFrame").map(({ icon }) => `uiimage/item/${icon}`),
    "uiprefab/RankView",
    "uiprefab/RankItem",
    "uiprefab/HookSpeedUpPopup",
    "uiprefab/Chat/ChatView",
    ...all.filter((path) => chatLines.test(path)),
    ...numbered("uiatlas/atlas_chat/family_help_chat_bg", 3),
    ...numbered("uiatlas/atlas_basicinformation/icon_gender", 2),
    ...numbered("uiatlas/atlas_appearance/title_familyJob_", 4),
    "uiprefab/ShopView",
    "uiprefab/ShopPageStarView",
    "uiprefab/ShopStarItem",
    "uiprefab/Currency2Item",
    "uiatlas/atlas_shop_ad/banner5",
    ...numbered("uiatlas/atlas_shop_star/heap_star_", 7),
    // Around what lies in them.
    ...numbered("uiatlas/atlas_common/icon_border_", 6),
    ...numbered("uiatlas/atlas_common/icon_border_skill_", 4),
    // What stands on the equipment panel, and the player's card: frames with their first page.
    "uiprefab/MountView",
    "uiprefab/MountSmithView",
    "uiprefab/wing/WingView",
    "uiprefab/wing/WingUpgrade",
    "uiprefab/wing/WingUpgradeItem",
    "uiprefab/ArtifactView",
    "uiprefab/ArtifactUpgrade",
    "uiprefab/SoulView",
    "uiprefab/SoulInlay",
    "uiprefab/SoulInlayItem",
    "uiprefab/SoulItem",
    "uiprefab/SoulComposeItem",
    ...numbered("uiatlas/atlas_soul/icon_soul_", 6),
    "uiprefab/BaseInfoPanelView",
    "uiprefab/BaseInfoPanelRole",
    // The tabs.
    "uiprefab/RoleView",
    "uiprefab/SkillPlanTitleItem",
    ...world.of("ActiveSkill").map(({ icon }) => `uiatlas/atlas_item_skill/${icon}`),
    "uiprefab/partner/PartnerView",
    "uiprefab/PartnerPlanTitleItem",
    "uiprefab/CopyView",
    "uiprefab/CopyItem",
    "uiprefab/CopyItem6",
    "uiprefab/CopySoulItem",
    "uiprefab/CopyItemExpect",
    ...["money-bag", "old-key", "snowflake", "gear_key_steel_blue", "wrench", "nut-and-bolt"].map(
      (prize) => `uiimage/item/${prize}`,
    ),
    ...[1, 2, 5].flatMap((copy) => [`uiimage/copy/card_copy${copy}`, `uiatlas/atlas_copy2/tag_copy${copy}`]),
    "uiprefab/HomeView",
    "uiimage/home/scene_HomeScene_bg",
    ...["1", "2", "vegeteal", "receive"].map((farm) => `uiimage/home/scene_HomeScene_ChickenFarm_${farm}`),
    "uiprefab/Family/FamilyView",
    "uiprefab/Family/FamilyFlagItem",
    "uiprefab/Family/FamilyApplyView",
    ...numbered("uiimage/familyFlag/cloth", 6),
    ...numbered("uiimage/familyFlag/badge", 6),
    "uiprefab/RoleSpineWidgetNode",
    "uiimage/family/scene_FamilyScene",
    ...["hall", "melee", "store", "singleboss", "multipleboss"].map((house) => `uiimage/family/family_${house}`),
  ],
};

type Find = (path: string) => AssetContent | undefined;
type Files = Map<string, AssetContent>;

/** Its pictures go with it, so that others need their own. */
const PASSING = "uiprefab/LoginView";

/** Those that come one after the other. */
const inTurn = ["login", "screen", "windows"];

/** What the pack holds, by path, without what has come with an earlier one. */
export function packed(name: string, all: readonly string[], find: Find): Files {
  const earlier: Files = new Map();
  for (const before of inTurn.slice(0, Math.max(0, inTurn.indexOf(name)))) {
    const kept = packs[before]!(all).filter((path) => path !== PASSING);
    for (const [path, content] of withNeeds(kept, find, earlier)) earlier.set(path, content);
  }
  return withNeeds(packs[name]!(all), find, earlier);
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
