// One record for each list of the window: what it offers, what is worn of it, and how a look is put on and previewed.
import type { FigureLooks } from "../../battle/view/figure/looks.ts";
import { GeneralQuality, EquipPartEnum as Part, AppearanceEnum as Slot } from "../../config/openEnums.ts";
import { AppearanceHelper, DEFAULT_LOOK_ID, type LookRow } from "../../game/common/looks/AppearanceHelper.ts";
import { EquipHelper } from "../../game/common/properties/EquipHelper.ts";
import { DataCache, models, ResHelper } from "../../game/kit.ts";

/**
 * Text ids for the names of entries that come from no table: these are looked up like the nameId
 * of a table row.
 */
const NO_FASHION = 111000;
const DEFAULT_LOOK = 900001322;
const NOTHING = 900001323;

/**
 * What a list needs to know of a look, whatever table it comes from. Id 0 is the empty slot, and
 * weapons, heads and faces treat an id below 0 as their default entry.
 */
export interface Look {
  readonly id: number;
  readonly nameId: number;
  readonly quality: number;
  readonly picture: string;
}

/**
 * The tabs work through this record alone and need not know which model keeps a kind. Optional
 * members switch behaviour: without takeOff there is no take-off button, and without dress no
 * figure is shown.
 */
export interface LookKind {
  readonly slot: Slot;
  looks(): Look[];
  /**
   * Decides between the wear button and the locked tip for a look that is not worn.
   */
  isUnlocked(id: number): boolean;
  wear(id: number): void;
  /** Offered where the slot may be empty. */
  takeOff?(id: number): void;
  /** What the look changes of the player's own figure. */
  dress?(id: number): FigureLooks;
  /**
   * Left out by kinds whose looks have no dot of their own.
   */
  hasRedDot?(id: number): boolean;
  /** The player has selected it. */
  onSeen?(id: number): void;
  readonly hasSpecialBorder?: boolean;
}

/**
 * What a table row must have to be listed. The picture is missing because its path is worked out
 * for each kind.
 */
type Row = LookRow & Omit<Look, "picture">;

/**
 * The helper picks and orders the rows, and each is then reduced to a Look. Results are new
 * objects at each call, so a caller that compares looks by identity has to keep the list.
 */
const listed = <R extends Row>(rows: readonly R[], slot: Slot, pictureOf: (row: R) => string): Look[] =>
  AppearanceHelper.getCfgList(rows, slot).map((row) => ({
    id: row.id,
    nameId: row.nameId,
    quality: row.quality,
    picture: pictureOf(row),
  }));

const asItem = ({ icon }: { readonly icon: string }): string => ResHelper.getItemPath(icon);
/**
 * An entry without a table row, and so without a quality of its own; it gets the lowest-looking
 * white border of the enum.
 */
const entry = (id: number, nameId: number, picture: string): Look => ({
  id,
  nameId,
  quality: GeneralQuality.WHITE,
  picture,
});
const nothing = (nameId: number): Look => entry(0, nameId, ResHelper.getDefaultNoIconPath());

/** The kinds that the looks' own model keeps. */
const kept = (slot: Slot) => ({
  slot,
  // The empty entry has id 0 and is free, so the model is not asked about it.
  isUnlocked: (id: number) => id === 0 || models.AppearanceModel.checkUnlock(slot, id),
  // The second argument tells the default from a chosen look: wear(7) asks with false and 7, the
  // default entry with true and its own id.
  wear: (id: number) => models.AppearanceModel.onWearReq(slot, id === DEFAULT_LOOK_ID, id),
});

/**
 * Adds taking off, which is a wear request for id 0 without the default flag. The id that callers
 * pass is ignored.
 */
const removable = (slot: Slot) => ({ ...kept(slot), takeOff: () => models.AppearanceModel.onWearReq(slot, false, 0) });

/**
 * Weapons, heads and faces, whose looks come from the equipment handbook. They get no takeOff.
 */
const ofHandbook = (slot: Slot, part: Part, defaultPicture: string) => ({
  ...kept(slot),
  // Covers the default and the empty entry, neither of which is in the handbook.
  isUnlocked: (id: number) => id <= 0 || models.EquipmentModel.checkUnlock(part, id),
  looks(): Look[] {
    const isWeapon = part === Part.WEAPON;
    // Only weapons are narrowed to the current faction's type. It is read when the list is made,
    // and is undefined while there is no faction.
    const weaponType = isWeapon ? models.FactionModel.faction?.weaponType : undefined;
    // Heads and faces start with default and empty, weapons with the default alone; the handbook's
    // looks follow.
    return [
      entry(DEFAULT_LOOK_ID, DEFAULT_LOOK, defaultPicture),
      ...(isWeapon ? [] : [nothing(NOTHING)]),
      ...listed(EquipHelper.getEquipHandbookListByType(part, weaponType), slot, asItem),
    ];
  },
});

export const fashions: LookKind = {
  ...kept(Slot.FASHION),
  // The empty entry stands first, so a fashion is taken off by wearing id 0 and this kind needs no
  // takeOff.
  looks: () => [nothing(NO_FASHION), ...listed(DataCache.tables.TbFashion.getDataList(), Slot.FASHION, asItem)],
  dress: (fashionId) => ({ fashionId }),
  hasRedDot: (id) => models.AppearanceModel.checkFashionCanUnlock(id),
};

export const factions: LookKind = {
  ...removable(Slot.FACTION),
  // The picture depends on the player's gender, read while the list is built.
  looks: () =>
    listed(models.FactionModel.getFactionList(), Slot.FACTION, ({ icon }) =>
      ResHelper.getFactionHead(icon, models.LoginModel.gender),
    ),
  // Replaces the check that comes with the spread, so a listed faction can be worn without asking
  // the model.
  isUnlocked: () => true,
  // Clears the fashion in the preview along with the change of faction.
  dress: (factionId) => ({ factionId, fashionId: 0 }),
};

/**
 * Mounts are kept by their own model, so locks and requests go there and not to the looks' model.
 */
export const mounts: LookKind = {
  slot: Slot.MOUNT,
  looks: () => listed(DataCache.tables.TbMount.getDataList(), Slot.MOUNT, asItem),
  isUnlocked: (id) => models.MountModel.checkUnlock(id),
  wear: (id) => models.MountModel.rideReq(id),
  takeOff: (id) => models.MountModel.cancelRideReq(id),
  dress: (mountId) => ({ mountId }),
};

/** The mounts again. Here one is left through the looks' request, and the server tells the mounts' model. */
export const bases: LookKind = { ...mounts, takeOff: removable(Slot.MOUNT).takeOff };

export const weapons: LookKind = {
  ...ofHandbook(Slot.WEAPON, Part.WEAPON, ResHelper.getDefaultWeaponIconPath()),
  // Unlike those of head and face, the default entry shows the look that is in use.
  dress: (id) => ({ artifactId: 0, weaponId: id < 0 ? AppearanceHelper.getWeaponId() : id }),
};

/**
 * Its preview sets weaponId to 0, just as a weapon's sets artifactId to 0: the two are shown one
 * at a time.
 */
export const artifacts: LookKind = {
  slot: Slot.ARTIFACT,
  looks: () => listed(DataCache.tables.TbArtifact.getDataList(), Slot.ARTIFACT, asItem),
  isUnlocked: (id) => models.ArtifactModel.checkUnlock(id),
  wear: (id) => models.ArtifactModel.onWearReq(id),
  takeOff: (id) => models.ArtifactModel.onUnWearReq(id),
  dress: (artifactId) => ({ artifactId, weaponId: 0 }),
};

export const heads: LookKind = {
  ...ofHandbook(Slot.HEAD, Part.HEAD, ResHelper.getDefaultHeadIconPath()),
  // The default entry shows the head that the equipment model names. Id 0 passes through and shows
  // none.
  dress: (id) => ({ headId: id < 0 ? models.EquipmentModel.getHeadHandbookId() : id }),
};

export const faces: LookKind = {
  ...ofHandbook(Slot.FACE, Part.FACE, ResHelper.getDefaultFaceIconPath()),
  dress: (id) => ({ faceId: id < 0 ? models.EquipmentModel.getFaceHandbookId() : id }),
};

/**
 * Has no dress, so the shared preview takes the figure away and the tab shows the net itself.
 */
export const nets: LookKind = {
  slot: Slot.MAGIC_NET,
  looks: () => listed(DataCache.tables.TbMagicNetBall.getDataList(), Slot.MAGIC_NET, asItem),
  isUnlocked: (id) => models.MagicNetModel.checkUnlock(id),
  wear: (id) => models.MagicNetModel.rideReq(id),
  // The request gets 0, not the id of the net that is taken off.
  takeOff: () => models.MagicNetModel.cancelRideReq(0),
};

export const wings: LookKind = {
  slot: Slot.WING,
  looks: () => listed(DataCache.tables.TbBack.getDataList(), Slot.WING, asItem),
  isUnlocked: (id) => models.WingModel.checkUnlock(id),
  wear: (id) => models.WingModel.onBackWearReq(id),
  takeOff: (id) => models.WingModel.onBackCancelWearReq(id),
  dress: (backId) => ({ backId }),
};

/**
 * Neither this kind nor the next two change the figure, so they have no dress.
 */
export const appellations: LookKind = {
  ...removable(Slot.APPELLATION),
  looks: () =>
    listed(DataCache.tables.TbAppellation.getDataList(), Slot.APPELLATION, ({ icon }) =>
      ResHelper.getAppearanceIconPath(icon),
    ),
  hasSpecialBorder: true,
};

export const avatarFrames: LookKind = {
  ...removable(Slot.AVATAR_FRAME),
  looks: () => listed(DataCache.tables.TbAvatarFrame.getDataList(), Slot.AVATAR_FRAME, asItem),
  hasRedDot: (id) => models.AppearanceModel.checkItemRed(id),
  // Selecting a frame clears its mark as new, even if it is not put on.
  onSeen: (id) => models.AppearanceModel.updateUnlockFlag(Slot.AVATAR_FRAME, id, false),
};

export const chatBubbles: LookKind = {
  ...removable(Slot.CHAT_BUBBLE),
  looks: () => listed(DataCache.tables.TbChatBubble.getDataList(), Slot.CHAT_BUBBLE, asItem),
  hasSpecialBorder: true,
};

/**
 * Compares with the id the helper reports for the slot, so entry 0 is worn when that id is 0.
 */
export const isWorn = ({ slot }: LookKind, id: number): boolean => AppearanceHelper.getWornId(slot) === id;
