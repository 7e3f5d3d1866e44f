/*
 * Turns names, numbers and qualities into the paths of pictures and figures; it only joins strings
 * and loads nothing. Three small makers at the top run once, while the object is built, and leave
 * behind the functions that callers use: one appends what it is given, one gives the same path
 * each time, and one first picks a name by gender. The quality data is different: it reads the
 * config table and the texts at the time of the call, so both have to be filled by then.
 */
import { DataCache } from "../../config/DataCache.ts";
import { GenderType } from "../../config/openEnums.ts";
import { LocalizationManager } from "../text/LocalizationManager.ts";

/** Builds the path of whatever name or number comes from a table. */
const under =
  (start: string) =>
  (name: string | number): string =>
    start + name;
/**
 * Wraps a path that never varies in a function, so that callers call it just like the ones that
 * take a name.
 */
const fixed = (path: string) => (): string => path;

/**
 * Ends with the slash, because names are put right behind it: with "x" getCommon2Atlas gives
 * "uiatlas/atlas_common/x".
 */
const common = "uiatlas/atlas_common/";

/** Tables list what men wear first, then what women do, unless they wear the same. */
function byGender<T>(values: readonly T[], gender: GenderType): T {
  // For ["a", "b"] a woman gets "b" and whoever else gets "a"; for ["a"] it is "a" for both. The
  // list must hold at least one value: for an empty one the result is undefined, whatever the type
  // says, and a path made from it would end in that word.
  return gender === GenderType.WOMAN && values.length > 1 ? values[1]! : values[0]!;
}
/**
 * Takes the table's whole list instead of one name. Without a gender the first name counts, so a
 * caller that has a woman to show must say so.
 */
const dressed =
  (start: string) =>
  (names: readonly string[], gender = GenderType.NONE): string =>
    start + byGender(names, gender);

/** Where pictures and figures lie. Whoever shows a picture adds the part that names its frame. */
export const ResHelper = {
  getBorderPath: under(`${common}icon_border_`),
  getDefaultBorderPath: fixed(`${common}icon_border_1`),
  getSkillBorderPath: under(`${common}icon_border_skill_`),
  getSpecialBorderPath: under(`${common}icon_border_special_`),
  getItemBgPath: under(`${common}bg_boxlv_`),
  getCommon2Atlas: under(common),
  getDefaultHeadIconPath: fixed(`${common}icon_default_head`),
  getDefaultFaceIconPath: fixed(`${common}icon_default_face`),
  getDefaultWeaponIconPath: fixed(`${common}icon_default_weapon`),
  getDefaultNoIconPath: fixed(`${common}icon_default_no`),
  getDefaultHalidomIconPath: fixed(`${common}icon_default_halidom`),
  getDefaultSoulIconPath: fixed(`${common}icon_default_soul`),
  getDefaultBackIconPath: fixed(`${common}icon_default_wing`),
  getDefaultMagicIconPath: fixed(`${common}icon_default_magic`),
  getDefaultArtifactIconPath: fixed(`${common}icon_default_artifact`),

  getMainIconPath: under("uiatlas/atlas_main2/"),
  getHookIconPath: fixed("uiatlas/atlas_main2/btn_hook_1"),
  getSoulBorderPath: under("uiatlas/atlas_soul/icon_soul_"),
  // The pictures come in two kinds only, with the border between 6 and 7: quality 6 and all below
  // end in "l", 7 and all above in "h".
  getSoulQualityPath: (quality: number): string => `uiatlas/atlas_soul/icon_soul_quality_${quality > 6 ? "h" : "l"}`,
  getDefaultSkillPath: fixed("uiatlas/atlas_faction/icon_wenhao"),
  getRuneSpritePath: under("uiatlas/atlas_faction/"),
  getPartnerItemPath: under("uiatlas/atlas_item_partner/"),
  getSkillItemPath: under("uiatlas/atlas_item_skill/"),
  getAppearanceIconPath: under("uiatlas/atlas_appearance/"),
  getFactionHead: dressed("uiatlas/atlas_appearance/"),
  getTitlePath: under("uiatlas/atlas_title/"),
  getTitleBorderPath: under("uiatlas/atlas_title/"),
  getAppellationPath: under("uiatlas/atlas_arena2/"),
  getLadderArenaAtlasPath: under("uiatlas/atlas_ladder_arena/"),
  getBasicinformation: under("uiatlas/atlas_basicinformation/"),
  getAtlasCommonActivityAtlas: under("uiatlas/atlas_commonActivity/"),
  getHalidomBorderPath: under("uiatlas/atlas_halidom/icon_border_halidom_"),
  getShopGoodsIconPath: under("uiatlas/atlas_shop/"),
  getShopGoodsIconPath2: under("uiatlas/atlas_shop2/"),
  getGroceriesShopGoodsIconPath: under("uiatlas/atlas_shop_groceries/"),
  getStarShopGoodsIconPath: under("uiatlas/atlas_shop_star/"),
  getNoviceGiftIconPath: under("uiatlas/atlas_novicegift/"),
  getPassCardFundAtlasPath: under("uiatlas/atlas_passCardFund/"),
  getPrivilegeCardAtlasPath: under("uiatlas/atlas_privilegecard/"),
  getPrivilegeCardState: under("uiatlas/atlas_hookspeed/"),
  getPrivilegeDailyGiftIconPath: under("uiatlas/atlas_chickPrivilege/icon_meirilibao"),
  getRankImagePath: under("uiatlas/atlas_rank/"),
  getFunctionPreviewIconPath: under("uiatlas/atlas_functionpreview/"),
  getCopyAtlasIconPath: under("uiatlas/atlas_copy2/"),
  getGuideDialogueIconPath: under("uiatlas/atlas_guide/"),
  getHomeatlasInstituteIconPath: under("uiatlas/atlas_home_institute/"),
  getHomeMiningIconPath: under("uiatlas/atlas_home_mining/"),
  getHomeSlaveAtlasPath: under("uiatlas/atlas_home_slave/"),
  getHomeParkAtlasPath: under("uiatlas/atlas_home_park/"),
  getHomeFarmAtlasPath: under("uiatlas/atlas_home_farm/"),
  getAtlarQualityAtlasPath: under("uiatlas/atlas_home_altar/quality"),
  getFamilyAtlasPath: under("uiatlas/atlas_family/"),
  getChatAtlasPath: under("uiatlas/atlas_chat/"),
  getChatEmojiPath: under("uiatlas/atlas_chat/"),
  getServerStatePath: under("uiatlas/atlas_login/icon_state"),
  getWingPropIconPath: under("uiatlas/atlas_wing/icon_wing_prop_"),

  getItemPath: under("uiimage/item/"),
  getHalidomPath: under("uiimage/item/"),
  getArtifact: under("uiimage/weapon/"),
  getRoleWeaponImgPath: dressed("uiimage/weapon/"),
  getRoleShowImgPath: dressed("uiimage/faction/"),
  getFactionIconPath: dressed("uiimage/faction/"),
  getBoxLightPath: fixed("uiimage/pb_light"),
  getLadderArenaPath: under("uiimage/ladderArena/"),
  getCopyIconPath: under("uiimage/copy/"),
  getPassCardFundImagePath: under("uiimage/passcard/"),
  getPrivilegeCardImagePath: under("uiimage/privilegecard/"),
  getLimitSprintBannerPath: under("uiimage/limitsprint/bg_banner_"),
  getLimitSprintTitleTextPath: under("uiimage/limitsprint/text_title_sprint_"),
  getFamilyImagePath: under("uiimage/family/"),
  getFamilyFlagImagePath: under("uiimage/familyFlag/"),
  getFamilySingleBossBoxPath: under("uiimage/familySingleBoss/"),
  getHomeImagePath: under("uiimage/home/"),
  getHomeParkImagePath: under("uiimage/homePark/"),
  getHomeFarmImagePath: under("uiimage/homeFarm/"),
  getHomeFarmCropPath: under("uiimage/homeFarm/scene_HomeFarmland_Crops"),
  getMountSpinePath: under("actor/mount/"),

  // The one entry that gives a number instead of a path. It picks by the same rule as the names
  // do: of [1, 0.9] a woman gets 0.9 and others 1, while a single value holds for both.
  getRoleScale: (values: readonly number[], gender = GenderType.NONE): number => byGender(values, gender),

  /** Colour, name and border of things of that quality. */
  getQualityData(quality: number): { color: string; name: string; border: string } {
    const row = DataCache.tables.TbQualityResource.get(quality);
    // An unknown quality is no error: the caller gets a usable colour, an empty name and a border
    // of its own, which is not the icon_border_1 that getDefaultBorderPath gives.
    if (!row) return { color: "#EAD9BF", name: "", border: `${common}icon_border_default` };
    const name = LocalizationManager.instance.get(row.nameId);
    // The border follows from the quality's number and not from the row, so quality 3 gets
    // icon_border_3. The helper is reached by its name instead of `this`, so the method also works
    // when it is handed on as a bare function.
    return { color: row.colour, name, border: ResHelper.getBorderPath(quality) };
  },

  /** The logo on the login screen, by the channel through which the player came. */
  getGameIcon: (channel: string): string =>
    `initialize/uiimage/logo${channel === "1789" || channel === "1790" ? "2" : ""}`,
};
