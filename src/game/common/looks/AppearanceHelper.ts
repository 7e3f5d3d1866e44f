/**
 * What the player looks like right now, and the lists from which looks are chosen. Nothing is kept: every answer is read
 * from the models that own the looks.
 */
import { DataCache } from "../../../config/DataCache.ts";
import { EquipPartEnum, GeneralQuality, AppearanceEnum as Slot } from "../../../config/openEnums.ts";
import { EquipHandbook } from "../../../config/records/equipment.ts";
import { Fashion } from "../../../config/records/looks.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import type { PlayerFigureInfo } from "../../../net/messages/players.ts";
import { lookModels as owners } from "./lookModels.ts";

/** A row of any table of looks. */
export interface LookRow {
  readonly id: number;
  readonly quality?: number;
  /** Not shown before it is unlocked. */
  readonly disable?: boolean;
  readonly handbookObtain?: number;
}

/** The id of the entry by which a slot follows the class or the worn piece. */
export const DEFAULT_LOOK_ID = -1;

/** Each changes the hero's figure. */
export const LOOK_CHANGES = [
  GameEvent.AppearanceWearSuccess,
  GameEvent.ArtifactChange,
  GameEvent.MountRideChange,
  GameEvent.BackChange,
];

const UNLOCKED_WEIGHT = 1000;
const HANDBOOK_WEIGHT = 100;

const chosenId = (slot: Slot): number => owners.AppearanceModel.getAppearanceItem(slot)?.customId ?? 0;

/** The chosen look; nothing while the slot follows its default, as one without an item does. */
function ownChoice(slot: Slot): number | undefined {
  const item = owners.AppearanceModel.getAppearanceItem(slot);
  return !item || item.useDefault ? undefined : (item.customId ?? 0);
}

export const AppearanceHelper = {
  /** A new record at each call, which the caller may change. 0 stands for none. */
  getPlayerFigureInfo: (): Required<PlayerFigureInfo> => ({
    fashionId: AppearanceHelper.getFashionId(),
    factionId: AppearanceHelper.getFactionId(),
    weaponId: AppearanceHelper.getWeaponId(),
    headId: AppearanceHelper.getHeadId(),
    faceId: AppearanceHelper.getFaceId(),
    mountId: AppearanceHelper.getMountId(),
    artifactId: AppearanceHelper.getArtifactId(),
    foundationId: AppearanceHelper.getFoundationId(),
    magicNetId: AppearanceHelper.getMagicNetId(),
    soulId: AppearanceHelper.getSoulId(),
    backId: AppearanceHelper.getBackId(),
  }),

  getFashionId: (): number => Math.max(0, chosenId(Slot.FASHION)),
  getFactionId: (): number => ownChoice(Slot.FACTION) ?? owners.FactionModel.getFactionId(),
  getWeaponId: (): number => ownChoice(Slot.WEAPON) ?? owners.EquipmentModel.getWeaponHandbookId(),
  getHeadId: (): number => ownChoice(Slot.HEAD) ?? owners.EquipmentModel.getHeadHandbookId(),
  getFaceId: (): number => ownChoice(Slot.FACE) ?? owners.EquipmentModel.getFaceHandbookId(),
  getMountId: (): number => owners.MountModel.currId,
  getArtifactId: (): number => owners.ArtifactModel.artifactInfo?.wearId ?? 0,
  getMagicNetId: (): number => owners.MagicNetModel.info?.curId ?? 0,
  getSoulId: (): number => owners.SoulModel.getShowCfgId(),
  getBackId: (): number => owners.WingModel.wingInfo?.curId ?? 0,
  getAppellationId: (): number => chosenId(Slot.APPELLATION),
  getAvatarFrameId: (): number => chosenId(Slot.AVATAR_FRAME),
  getChatBubbleId: (): number => chosenId(Slot.CHAT_BUBBLE),

  /** The ground that comes with a mount: with the player's own, if none is given. */
  getFoundationId(mountId?: number): number {
    const id = mountId || AppearanceHelper.getMountId();
    const foundationId = id && DataCache.tables.TbMount.get(id)?.foundationId;
    return (foundationId && DataCache.tables.TbFoundation.get(foundationId)?.id) || 0;
  },

  /** False for a slot without an item, although that follows the default too. */
  getUseDefault: (slot: Slot): boolean => owners.AppearanceModel.getAppearanceItem(slot)?.useDefault ?? false,

  /** `DEFAULT_LOOK_ID` for a weapon, a head or a face that follows the worn piece. */
  getWornId: (slot: Slot): number => rules[slot].currentId(),

  /** The index of the row that is worn; the first when none is. */
  getSelectedId(rows: readonly LookRow[], slot: Slot): number {
    const current = rules[slot].currentId();
    return Math.max(
      0,
      rows.findIndex(({ id }) => id === current),
    );
  },

  /** The rows to show, in a new list: the unlocked first, and among equals the lowest quality. */
  getCfgList<Row extends LookRow>(rows: readonly Row[], slot: Slot): Row[] {
    const { isUnlocked, hidesLocked, favoursHandbook, keepsOrder } = rules[slot];
    const shown = rows.filter(({ id, disable }) => !(disable && hidesLocked) || isUnlocked(id));
    if (keepsOrder) return shown;
    const rankOf = ({ id, handbookObtain, quality = 0 }: Row): number =>
      (isUnlocked(id) ? UNLOCKED_WEIGHT : 0) + (favoursHandbook && handbookObtain ? HANDBOOK_WEIGHT : 0) - quality;
    return shown.sort((a, b) => rankOf(b) - rankOf(a));
  },

  /** An equipment look of no table, for the head of a list. Its references stay empty. */
  addDefaultCfg(id: number, nameId: number, equipPartEnum = 0, weaponType = 0): EquipHandbook {
    return Object.assign(new EquipHandbook(), {
      ...placeholder(id, nameId),
      equipPartEnum,
      weaponType,
      outView: "",
      dress: [],
      atkView: null,
      unLockId: [],
      handbookObtain: 0,
    });
  },

  /** The same for the fashions. */
  addFashionDefaultCfg(id: number, nameId: number, accessId = 0): Fashion {
    return Object.assign(new Fashion(), {
      ...placeholder(id, nameId),
      accessId,
      modelManId: 0,
      modelWomanId: 0,
      scale: [],
      holdProperties: [],
      fightPowerFormula: "0",
      unlockItem: null,
      repeatItem: null,
      disable: false,
    });
  },
};

const placeholder = (id: number, nameId: number) => ({ id, nameId, icon: "", quality: GeneralQuality.WHITE });

interface ListRules {
  currentId(): number;
  isUnlocked(id: number): boolean;
  /** Rows that are marked `disable` are left out while they are locked. */
  readonly hidesLocked?: boolean;
  readonly favoursHandbook?: boolean;
  readonly keepsOrder?: boolean;
}

const ownedLook = (slot: Slot, currentId: () => number): ListRules => ({
  currentId,
  isUnlocked: (id) => owners.AppearanceModel.checkUnlock(slot, id),
  hidesLocked: true,
});

const equipmentLook = (slot: Slot, part: EquipPartEnum): ListRules => ({
  currentId: () => ownChoice(slot) ?? DEFAULT_LOOK_ID,
  isUnlocked: (id) => owners.EquipmentModel.checkUnlock(part, id),
  favoursHandbook: true,
});

const collected = (
  owner: "MountModel" | "ArtifactModel" | "MagicNetModel" | "WingModel",
  currentId: () => number,
): ListRules => ({ currentId, isUnlocked: (id) => owners[owner].checkUnlock(id) });

const rules: Record<Slot, ListRules> = {
  [Slot.FASHION]: ownedLook(Slot.FASHION, AppearanceHelper.getFashionId),
  [Slot.FACTION]: { currentId: AppearanceHelper.getFactionId, isUnlocked: () => true },
  [Slot.MOUNT]: { ...collected("MountModel", AppearanceHelper.getMountId), hidesLocked: true },
  [Slot.WEAPON]: equipmentLook(Slot.WEAPON, EquipPartEnum.WEAPON),
  [Slot.ARTIFACT]: collected("ArtifactModel", AppearanceHelper.getArtifactId),
  [Slot.HEAD]: equipmentLook(Slot.HEAD, EquipPartEnum.HEAD),
  [Slot.FACE]: equipmentLook(Slot.FACE, EquipPartEnum.FACE),
  // Its lists hold the mounts that bring a foundation.
  [Slot.FOUNDATION]: ownedLook(Slot.FOUNDATION, AppearanceHelper.getMountId),
  [Slot.MAGIC_NET]: collected("MagicNetModel", AppearanceHelper.getMagicNetId),
  [Slot.WING]: collected("WingModel", AppearanceHelper.getBackId),
  [Slot.APPELLATION]: ownedLook(Slot.APPELLATION, AppearanceHelper.getAppellationId),
  [Slot.AVATAR]: { ...ownedLook(Slot.AVATAR, () => 0), keepsOrder: true },
  [Slot.AVATAR_FRAME]: ownedLook(Slot.AVATAR_FRAME, AppearanceHelper.getAvatarFrameId),
  [Slot.CHAT_BUBBLE]: ownedLook(Slot.CHAT_BUBBLE, AppearanceHelper.getChatBubbleId),
};
