/*
 * Holds the routes through the game's windows: which taps open one from the main screen, and which
 * widgets may close it again. Hero.goTo taps a way name by name and then waits for the window,
 * while Hero.leave and many answers in popUps try the names from waysOutOf. All of these are plain
 * widget names, looked up only when he taps, so a wrong one shows only during play.
 */
import { DataCache } from "../../src/config/DataCache.ts";
import { CopyTypeEnum } from "../../src/config/openEnums.ts";
import { models } from "../../src/framework/models/ModelManager.ts";

/** A window, and the taps that lead there from the main screen with the box's panel. */
export interface Place {
  /**
   * Compared with the name of the top window: if they are equal, goTo skips the way altogether.
   */
  readonly window: string;
  readonly way: readonly string[];
}

const at = (window: string, ...way: readonly string[]): Place => ({ window, way });

export const places = {
  boxLevel: at("MagicLampUpgradeView", "boxLvBtn"),
  boxRule: at("AutoLightingSetView", "autoBoxBtn"),
  idleLoot: at("HookView", "onlineRewardsBtn"),
  previews: at("FunctionPreviewView", "BtnFunctionPreview"),
  groceries: at("ShopView", "shopBtn", "groceriesToggle"),
  summon: at("SummonView", "summonBtn"),
  arena: at("ArenaView", "arenaBtn"),
  skills: at("SkillView", "menuBtnItemRole", "skillToggle"),
  partners: at("PartnerView", "menuBtnItemPartner"),
  classes: at("FactionView", "menuBtnItemRole", "factionToggle"),
  title: at("TitleView", "menuBtnItemRole", "factionToggle", "evolutionBtn"),
  runes: at("FactionAwakenView", "menuBtnItemRole", "awakenToggle"),
  mount: at("MountView", "mountNode"),
  artifact: at("ArtifactView", "artifact"),
  relics: at("HalidomView", "halidom"),
  souls: at("SoulView", "soul"),
  wings: at("WingView", "future"),
  wilds: at("CopyView", "menuBtnItemUncharted"),
  families: at("FamilyApplyView", "menuBtnItemFamily"),
  familyHall: at("FamilyDetailView", "menuBtnItemFamily", "Funtion1"),
  familyHunt: at("FamilySingleBossView", "menuBtnItemFamily", "Funtion6"),
  mine: at("MiningView", "menuBtnItemHome", "Funtion1"),
  institute: at("InstituteView", "menuBtnItemHome", "Funtion2"),
  altar: at("HomeAltarView", "menuBtnItemHome", "Funtion3"),
  farm: at("HomeFarmView", "menuBtnItemHome", "Funtion4"),
  park: at("HomeParkView", "menuBtnItemHome", "Funtion5"),
};

/**
 * Close buttons stand before backgrounds and masks, because tapAny stops at the first name within
 * reach.
 */
const WAYS_OUT = ["closeBtn", "CloseBtn", "BtnClose", "exitBtn", "blockBg", "BlockBg", "BtnMask", "maskBg", "Bg_Mask"];

/** In the order in which he looks for them. */
export const waysOutOf = (window: string): string[] => WAYS_OUT.map((name) => `${window}/${name}`);

export function tabOf(type: CopyTypeEnum): string {
  // The position is read from the model at each call, so it follows the list as it is now: a tab
  // name in third place gives toggle[2].
  const tab = models.CopyModel.copyTypeTabList.indexOf(DataCache.tables.TbCopyType.get(type)!.tabName);
  return `CopyView/toggle[${tab}]`;
}

export const cardOf = (type: CopyTypeEnum): string =>
  type === CopyTypeEnum.SOULTOWER ? "CopySoulItem" : `CopyItem${type}`;
