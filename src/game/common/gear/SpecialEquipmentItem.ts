/*
 * Draws one slot for a special kind of gear, such as the mount or the artifact, and opens that
 * kind's window on a tap. The gears table holds what differs between the kinds, so one drawing
 * routine serves them all. The owner calls the method of a kind, which hands the kind and an
 * optional id to show; show remembers the kind, and later dot updates and taps go by it.
 */
import { DataCache } from "../../../config/DataCache.ts";
import { FunctionOpenEnum as Feature } from "../../../config/enums.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { Label } from "../../../engine/text/Label.ts";
import { ResHelper } from "../../../framework/assets/ResHelper.ts";
import { TipsManager } from "../../../framework/dialogs/TipsManager.ts";
import { modelsAs } from "../../../framework/models/modelsAs.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { RedDef } from "../../../framework/redDots/RedDef.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { FunctionManager } from "../../gate/FunctionManager.ts";
import { openFromMain } from "../../main/openFromMain.ts";
import { isDotLit } from "../../redDots/dots.ts";
import { lookModels } from "../looks/lookModels.ts";
import { type SpecialGear, specialOpeners } from "./specialOpeners.ts";

const NOT_YET_BUILT = 900010005;

/** What the player has of one kind of gear. Senior items bring a skill, of which one can be in use. */
interface Owned {
  readonly id: number | undefined;
  /**
   * At least one entry lights the skill node.
   */
  readonly seniors?: ReadonlyMap<number, unknown> | undefined;
  /**
   * Absent or 0 means that no skill is in use, which turns the gray node on.
   */
  readonly curIdUseSkill?: number | undefined;
}

type Seniors = Owned["seniors"];
/**
 * May be undefined, so the readers below use "?." and spread it, which then adds nothing.
 */
type Information<Fields> = (Readonly<Fields> & Pick<Owned, "curIdUseSkill">) | undefined;

const owners = modelsAs<{
  MountModel: { readonly info: Information<{ curId?: number; hasSeniorMountMap?: Seniors }> };
  ArtifactModel: { readonly artifactInfo: Information<{ wearId?: number; hasArtifact?: Seniors }> };
  MagicNetModel: { readonly info: Information<{ curId?: number; hasSeniorMap?: Seniors }> };
}>();

interface Gear {
  /**
   * Compared with the key of a dot update, so a slot ignores the dots of other kinds.
   */
  readonly redKey: string;
  readonly border: (quality: number) => string;
  /** Without one, the empty slot shows the prefab's picture. */
  readonly emptyIcon?: string;
  /**
   * Some tables call the picture mainIcon and others icon; show takes whichever the row has.
   */
  readonly row: (id: number) => ({ quality: number } & ({ mainIcon: string } | { icon: string })) | undefined;
  /**
   * Without it, a slot drawn without an id is simply empty.
   */
  readonly owned?: () => Owned;
}

const gears: Readonly<Record<SpecialGear, Gear>> = {
  [Feature.MOUNT_UPGRADE]: {
    redKey: RedDef.Mount_Main,
    border: ResHelper.getSpecialBorderPath,
    row: (id) => DataCache.tables.TbMount.get(id),
    // The default parameter is evaluated at each call, so the model is read when the slot is drawn
    // and not when the table is built. The spread brings curIdUseSkill along.
    owned: ({ info } = owners.MountModel) => ({ ...info, id: info?.curId, seniors: info?.hasSeniorMountMap }),
  },
  [Feature.ARTIFACT_SYS]: {
    redKey: RedDef.Red_Main_Artifact,
    border: ResHelper.getSpecialBorderPath,
    emptyIcon: ResHelper.getDefaultArtifactIconPath(),
    row: (id) => DataCache.tables.TbArtifact.get(id),
    owned: ({ artifactInfo: info } = owners.ArtifactModel) => ({
      ...info,
      id: info?.wearId,
      seniors: info?.hasArtifact,
    }),
  },
  [Feature.HALIDOM_SYS]: {
    redKey: RedDef.Red_Main_Halidom,
    border: ResHelper.getBorderPath,
    emptyIcon: ResHelper.getDefaultHalidomIconPath(),
    row: (id) => DataCache.tables.TbHalidom.get(id),
  },
  [Feature.MAGIC_NET]: {
    redKey: RedDef.MagicNet_Main,
    border: ResHelper.getBorderPath,
    emptyIcon: ResHelper.getDefaultMagicIconPath(),
    row: (id) => DataCache.tables.TbMagicNetBall.get(id),
    owned: ({ info } = owners.MagicNetModel) => ({ ...info, id: info?.curId, seniors: info?.hasSeniorMap }),
  },
  [Feature.SOUL_SYS]: {
    redKey: RedDef.Red_Main_Soul,
    border: ResHelper.getBorderPath,
    emptyIcon: ResHelper.getDefaultSoulIconPath(),
    row: (id) => DataCache.tables.TbSoul.get(id),
    // Gives an id and nothing about skills, so the light goes off and the gray node on.
    owned: () => ({ id: lookModels.SoulModel.getShowCfgId() }),
  },
  [Feature.BACK]: {
    redKey: RedDef.Red_Main_Back,
    border: ResHelper.getBorderPath,
    emptyIcon: ResHelper.getDefaultBackIconPath(),
    row: (id) => DataCache.tables.TbBack.get(id),
    owned: () => ({ id: lookModels.WingModel.wingInfo?.curId }),
  },
};

export class SpecialEquipmentItem extends viewOf("SpecialEquipmentItem", {
  borderSprite: Sprite,
  iconSprite: Sprite,
  nameLabel: Label,
  redNode: Node,
  useSkillLightNode: Node,
  useSkillGrayNode: Node,
}) {}

/**
 * A slot for the gear beside the ten pieces; its owner says which kind, and when to draw it again. Without an id it shows
 * the player's own item. With one, 0 for none, it shows somebody else's.
 */
export class SpecialEquipmentItemController extends UIController<SpecialEquipmentItem> {
  static override readonly View = SpecialEquipmentItem;

  /** A placeholder has none. */
  nEquipMentType: SpecialGear | undefined;
  /** Drawing leaves it as it is. */
  bTouchEnable = true;
  /**
   * The prefab's icon, kept for an empty slot of a kind without an emptyIcon and for the return to
   * the pool.
   */
  private _defaultSprite: Sprite["spriteFrame"] = null;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { borderSprite, iconSprite, nameLabel, redNode, useSkillLightNode } = this.view;
    // Must be read before anything is drawn, or the pool would get back a player's picture instead
    // of the prefab's.
    const border = borderSprite.spriteFrame;
    this._defaultSprite = iconSprite.spriteFrame;
    nameLabel.string = "";
    redNode.active = useSkillLightNode.active = false;
    this.tap(this.node, () => this.onTap());
    // The next one who takes it from the pool needs the prefab's pictures too.
    this.onDispose(() => {
      borderSprite.spriteFrame = border;
      iconSprite.spriteFrame = this._defaultSprite;
    });
  }

  onMountRideChange(mountId?: number): void {
    this.show(Feature.MOUNT_UPGRADE, mountId);
  }
  onArtifactChange(artifactId?: number): void {
    this.show(Feature.ARTIFACT_SYS, artifactId);
  }
  onHalidom(halidomId: number): void {
    this.show(Feature.HALIDOM_SYS, halidomId);
  }
  onSoul(soulId?: number): void {
    this.show(Feature.SOUL_SYS, soulId);
  }
  onWing(wingId?: number): void {
    this.show(Feature.BACK, wingId);
  }
  onMagicNet(magicNetId?: number): void {
    this.show(Feature.MAGIC_NET, magicNetId);
  }
  /**
   * Redraws only a slot that already shows the magic net, and then with the player's own, even if
   * an id had been given before.
   */
  onMagicNetBallChange(): void {
    if (this.nEquipMentType === Feature.MAGIC_NET) this.onMagicNet();
  }
  /**
   * Makes the slot a placeholder: dot updates pass it by and a tap shows the "not yet built" text.
   * The pictures stay as they are.
   */
  onFuture(): void {
    this.nEquipMentType = undefined;
  }

  onRedDotNumUpdate(_event: string, key: string): void {
    if (!this.nEquipMentType || gears[this.nEquipMentType].redKey !== key) return;
    this.view.redNode.active = isDotLit(key);
  }

  /**
   * With no id the player's own is drawn, with 0 the empty slot, and with 5, say, row 5 of the
   * kind's table.
   */
  private show(type: SpecialGear, givenId: number | undefined): void {
    this.nEquipMentType = type;
    if (type !== Feature.MOUNT_UPGRADE) vemo.log.logView(`特殊装备类型：${type}`);
    const { view } = this;
    const gear = gears[type];
    // Read only for the player's own slot, so somebody else's gear never lights the skill node.
    const owned = givenId === undefined ? gear.owned?.() : undefined;
    view.nameLabel.string = texts.get(DataCache.tables.TbFunctionOpen.get(type)?.nameId ?? 0);
    view.useSkillLightNode.active = !!owned?.seniors?.size;
    view.useSkillGrayNode.active = (owned?.curIdUseSkill ?? 0) <= 0;

    // "??" and not "||", so that a given 0 stays 0 and isn't replaced by the player's own id.
    const id = givenId ?? owned?.id;
    const row = id ? gear.row(id) : undefined;
    // For an id that the table lacks, border and icon stay as they were; the name and the skill
    // nodes have changed by now.
    if (id && !row) return;
    // An empty slot gets the border of quality 1.
    this.setPicture("borderSprite", gear.border(row?.quality ?? 1));
    const icon = row ? ResHelper.getItemPath("mainIcon" in row ? row.mainIcon : row.icon) : gear.emptyIcon;
    this.setPicture("iconSprite", icon);
    // Reached with no icon only by an empty mount slot, the one kind without an emptyIcon. It
    // clears away the picture of a mount shown before.
    if (!icon) view.iconSprite.spriteFrame = this._defaultSprite;
  }

  private onTap(): void {
    const type = this.nEquipMentType;
    // A placeholder has no function to check, so it skips the gate and goes on to the toast.
    if (!this.bTouchEnable || (type && !FunctionManager.instance.checkFunctionOpen(type, true))) return;
    // A kind for which no opener is registered ends in the same toast as a placeholder.
    const open = type && specialOpeners[type];
    if (open) openFromMain(open);
    else TipsManager.toastText(NOT_YET_BUILT);
  }
}

/** The same slot in the tall frame of the mount and the artifact. */
export class TallEquipmentItemController extends SpecialEquipmentItemController {
  /**
   * Only the view's path differs; fields, drawing and taps are inherited.
   */
  static readonly ViewPath = "SpecialEquipmentItemTall";
}
