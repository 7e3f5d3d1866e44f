/*
 * Enters the places that guides, sources and previews refer to by number. Each row holds the view
 * to jump to, the path of a widget, and the feature that has to be open, if there is one. The
 * small functions below build the paths from their common beginnings, so a part of the screen that
 * moves is changed in one place. Some build on others: the left column and what lies beside the
 * box start from the main view, and the shelves from the groceries page. Paths are plain strings
 * that nothing here checks, so a misspelt one goes into the table unnoticed.
 */
import { FunctionOpenEnum as Feature, ShopEnum } from "../../../../src/config/enums.ts";
import { CopyTypeEnum as Copy } from "../../../../src/config/openEnums.ts";
import { rows } from "../../rows.ts";

/** Places on the screen: guides point at them, sources lead there, and the icons of previews fly there. */
export enum Spot {
  /**
   * Starts at 1, since the previews use 0 for an icon that flies nowhere. The other tables use the
   * names, so a spot put in between moves its number in all of them at once.
   */
  MISSION_BAR = 1,
  BOX,
  IDLE_REWARDS,
  SPEED_UP,
  BOSS,
  STAGE,
  MENU,
  DAILY_MISSIONS,
  SUMMON,
  DRAW_SKILLS,
  DRAW_PARTNERS,
  SHOP,
  ARENA,
  SKILLS,
  ROLE_TAB,
  PARTNER_TAB,
  BOX_TAB,
  HOME_TAB,
  FAMILY_TAB,
  SKILL_TAB,
  PUT_ON_SKILLS,
  PUT_ON_PARTNERS,
  BOX_LEVEL,
  BOX_SEGMENT,
  BOX_UPGRADE,
  PREVIEWS,
  STRENGTHEN_SKILLS,
  STRENGTHEN_PARTNERS,
  FARM_SHOP,
  GACHAPON,
  TREASURY,
  CLASS_TAB,
  CLASS_STEP,
  RUNE_TAB,
  MOUNT,
  ARTIFACT,
  RELICS,
  SOULS,
  WINGS,
  DRAW_SOUL,
  LADDER,
  WILDS_TAB,
  THIEVES,
  INVASION,
  FACTORY,
  MINE,
  INSTITUTE,
  ALTAR,
  FARM,
  PARK,
  FAMILY_HALL,
  FAMILY_HUNT,
  DIAMONDS,
  SUPPLIES,
  MATERIALS,
  ARENA_FIGHT,
  CHAT,
}

/**
 * The shop's own spot points at a button at the top of this page, and the three shelves at its
 * toggles.
 */
const groceries = (path: string): string =>
  `LayerUI/ShopView/Node@contents/Node@groceriesContentNode/ShopPageGroceriesView/${path}`;
/**
 * The value of the enum member goes into the path, not its name, so the toggle is found by the
 * shop's id.
 */
const shelf = (shopId: ShopEnum): string => groceries(`SubTabs/Node@toggleGroupNode/Shop${shopId}@toggle`);
/**
 * Takes a path below the main view. What floats over the battle lies in another layer and has
 * `overBattle` instead.
 */
const main = (path: string): string => `LayerUILower/MainView/${path}`;
/**
 * Takes the bare name: "arenaBtn" becomes
 * LayerUILower/MainView/topNode/ResidentFunctionLayout/Button@arenaBtn.
 */
const leftColumn = (button: string): string => main(`topNode/ResidentFunctionLayout/Button@${button}`);
/**
 * The tabs at the bottom lie in a layer of their own. The name is joined on without a separator,
 * so "Role" ends the path in menuBtnItemRole and must keep its capital.
 */
const tab = (name: string): string => `LayerNavigation/NavigationView/Bottom/MenuBtnLayout/VToggle@menuBtnItem${name}`;
/**
 * For the two buttons of the box's upgrade. Their spots have no gate of their own, unlike
 * BOX_LEVEL, which asks for EQUIP_BOX_UPGRADE.
 */
const inLevelWindow = (path: string): string => `LayerUI/MagicLampUpgradeView/Panel/Steps/Buttons/${path}`;
/**
 * The card picks what is summoned and the button which offer. Skills and partners point at the big
 * one, souls at the small one.
 */
const draw = (card: string, button: string): string =>
  `LayerUI/SummonView/Node@contents/Node@summonLayout/ShopSummonItem_${card}/Node@UIOpacity@Bg/Offers/Button@${button}`;
/**
 * For what is worn beside the gear. Relics, souls and wings lie one level deeper, in the second
 * layout, so their paths name that too.
 */
const besideBox = (path: string): string =>
  main(`Node@bottomNode/UIOpacity@Node@bottomView/EquipmentNode/EquipmentLayout/${path}`);
/**
 * The skill tab has no gate here, while the tabs of classes and runes name theirs.
 */
const roleTab = (toggle: string): string => `LayerUIMiddle/RoleView/Botton/ToggleGroup/VToggle@${toggle}`;
/**
 * Buildings are told apart by number alone: 2 in the HomeView is the institute, and in the
 * FamilyView 1 is the hall and 6 the hunt. The place is part of the path and has to match the view
 * that the spot jumps to.
 */
const building = (place: string, number: number): string => `LayerUIMiddle/${place}/Button@Funtion${number}`;
/**
 * As with the shelves, the value of the type ends the path, so each card is found by its kind of
 * copy and not by its position.
 */
const copyCard = (type: Copy): string =>
  `LayerUILower/CopyView/ScrollView/View/Content/Node@itemContent/CopyItem${type}`;
/**
 * These widgets lie in the game's layer, though their spots still jump to the main view. The path
 * therefore doesn't begin with the view's name, as it does for most spots there.
 */
const overBattle = (path: string): string => `LayerGame/TollgateInfoView/TollgateTitleBox/${path}`;

/** A jump opens the window of that name, if the function is open, and points at the widget as soon as that shows. */
const spots: readonly (readonly [id: Spot, jumpToName: string, widgetName: string, gate?: Feature])[] = [
  [Spot.MISSION_BAR, "MainView", main("Node@bottomNode/Button@missionBtn")],
  [
    Spot.BOX,
    "MainView/bottomNode",
    main("Node@bottomNode/UIOpacity@Node@bottomView/Node@BoxNode/BoxNode/Stage/Button@openBoxBtn"),
  ],
  [Spot.IDLE_REWARDS, "MainView", main("Node@bottomSkillNode/Button@onlineRewardsBtn")],
  [Spot.SPEED_UP, "MainView", main("topNode/Button@speedBtn")],
  [Spot.BOSS, "MainView", overBattle("VButton@KillBossBtn")],
  [Spot.STAGE, "MainView", overBattle("Node@TollgateTitleNameLayout")],
  [Spot.MENU, "MainView", main("topNode/bg_name/Button@featureBtn")],
  [Spot.DAILY_MISSIONS, "MainView", leftColumn("dailyMissionBtn"), Feature.DAILY_MISSION],
  [Spot.SUMMON, "MainView", leftColumn("summonBtn"), Feature.SUMMON_SKILL],
  [Spot.DRAW_SKILLS, "SummonView", draw("Skill", "bigSummonBtn"), Feature.SUMMON_SKILL],
  [Spot.DRAW_PARTNERS, "SummonView", draw("Partner", "bigSummonBtn"), Feature.SUMMON_PARTNER],
  [Spot.SHOP, "ShopView", groceries("Node@topNode/Box/Button@Sprite@dailyRewardBtn"), Feature.GROCERY_SHOP],
  [Spot.DIAMONDS, "ShopView", shelf(ShopEnum.SHOP_1021), Feature.GROCERY_SHOP],
  [Spot.SUPPLIES, "ShopView", shelf(ShopEnum.SHOP_1022), Feature.GROCERY_SHOP],
  [Spot.MATERIALS, "ShopView", shelf(ShopEnum.SHOP_1023), Feature.GROCERY_SHOP],
  [Spot.PREVIEWS, "MainView", main("topNode/FunctionLayout/Button@BtnFunctionPreview")],
  [Spot.GACHAPON, "MainView", main("topNode/FunctionLayout/Button@BtnFunctionLuckyGachapon"), Feature.LUCKY_GACHAPON],
  [
    Spot.TREASURY,
    "MainView",
    main("topNode/FunctionLayout/Button@BtnFunctionAncientTreasure"),
    Feature.ANCIENT_TREASURY_LOCAL,
  ],
  [Spot.ARENA, "MainView", leftColumn("arenaBtn"), Feature.ARENA],
  [Spot.ARENA_FIGHT, "ArenaView", "LayerUI/ArenaPageView/Panel/Row/Box/Button@sureBtn", Feature.ARENA],
  [Spot.CHAT, "MainView", main("Button@chatBtn")],
  [Spot.SKILLS, "SkillView", tab("Role"), Feature.SKILL_CONFIG],
  [Spot.ROLE_TAB, "NavigationView", tab("Role")],
  [Spot.PARTNER_TAB, "NavigationView", tab("Partner")],
  [Spot.BOX_TAB, "NavigationView", tab("Box")],
  [Spot.FARM_SHOP, "HomeFarmShopView", "LayerUI/HomeFarmShopView/Panel/VirtualList@listView", Feature.HOME_FARM],
  [Spot.HOME_TAB, "NavigationView", tab("Home")],
  [
    Spot.BOX_LEVEL,
    "MainView/bottomNode",
    main("Node@bottomNode/UIOpacity@Node@bottomView/Node@BoxNode/BoxNode/Button@boxLvBtn"),
    Feature.EQUIP_BOX_UPGRADE,
  ],
  [Spot.BOX_SEGMENT, "MagicLampUpgradeView", inLevelWindow("Button@buyButton")],
  [Spot.BOX_UPGRADE, "MagicLampUpgradeView", inLevelWindow("Button@startBtn")],
  [Spot.FAMILY_TAB, "NavigationView", tab("Family")],
  [Spot.SKILL_TAB, "RoleView", roleTab("skillToggle")],
  [Spot.PUT_ON_SKILLS, "SkillView", "LayerUIMiddle/SkillView/Panel/OneKey/VButton@putOnOneKeyBtn"],
  [Spot.STRENGTHEN_SKILLS, "SkillView", "LayerUIMiddle/SkillView/Panel/OneKey/VButton@strengthenOneKeyBtn"],
  [Spot.STRENGTHEN_PARTNERS, "PartnerView", "LayerUIMiddle/PartnerView/Panel/OneKey/Button@strengthenOneKeyBtn"],
  [Spot.PUT_ON_PARTNERS, "PartnerView", "LayerUIMiddle/PartnerView/Panel/OneKey/Button@putOnOneKeyBtn"],
  [Spot.CLASS_TAB, "RoleView", roleTab("factionToggle"), Feature.FACTION],
  [Spot.CLASS_STEP, "FactionView", "LayerUIMiddle/FactionView/Panel/Button@evolutionBtn", Feature.TITLE],
  [Spot.RUNE_TAB, "RoleView", roleTab("awakenToggle"), Feature.FACTION_RUNE],
  [Spot.MOUNT, "MainView/bottomNode", besideBox("Node@mountNode"), Feature.MOUNT_UPGRADE],
  [Spot.ARTIFACT, "MainView/bottomNode", besideBox("Node@artifact"), Feature.ARTIFACT_SYS],
  [Spot.RELICS, "MainView/bottomNode", besideBox("Node@equipmentLayout2/Node@halidom"), Feature.HALIDOM_SYS],
  [Spot.SOULS, "MainView/bottomNode", besideBox("Node@equipmentLayout2/Node@soul"), Feature.SOUL_SYS],
  [Spot.WINGS, "MainView/bottomNode", besideBox("Node@equipmentLayout2/Node@future"), Feature.BACK],
  [Spot.DRAW_SOUL, "SummonView", draw("Soul", "smallSummonBtn"), Feature.SOUL_SYS],
  [Spot.LADDER, "ArenaView", "LayerUI/ArenaView/Box2/Row/VToggle@ladderToggle", Feature.LADDER_ARENA],
  [Spot.WILDS_TAB, "NavigationView", tab("Uncharted"), Feature.COPY_CHASE_THIEF],
  [Spot.THIEVES, "CopyView", copyCard(Copy.CHASE_THIEF), Feature.COPY_CHASE_THIEF],
  [Spot.INVASION, "CopyView", copyCard(Copy.MONSTER_INVADE), Feature.COPY_MONSTER_INVADE],
  [Spot.FACTORY, "CopyView", copyCard(Copy.REFIT_FACTORY), Feature.COPY_REFIT_FACTORY],
  [Spot.MINE, "HomeView", building("HomeView", 1), Feature.HOME_ALL],
  [Spot.INSTITUTE, "HomeView", building("HomeView", 2), Feature.HOME_INSTITUTE],
  [Spot.ALTAR, "HomeView", building("HomeView", 3), Feature.HOME_ALTAR],
  [Spot.FARM, "HomeView", building("HomeView", 4), Feature.HOME_FARM],
  [Spot.PARK, "HomeView", building("HomeView", 5), Feature.HOME_PARK],
  [Spot.FAMILY_HALL, "FamilyView", building("FamilyView", 1), Feature.FAMILY_BASE],
  [Spot.FAMILY_HUNT, "FamilyView", building("FamilyView", 6), Feature.FAMILY_SINGLE_BOSS],
];

// A spot without a gate gets NONE, for which the table of functions has no row. Ids come from the
// enum, so the order of the list is free.
rows(
  "ViewConfig",
  spots.map(([id, jumpToName, widgetName, functionOpenId = Feature.NONE]) => ({
    id,
    jumpToName,
    widgetName,
    functionOpenId,
  })),
);
