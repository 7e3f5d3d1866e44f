import { AppearanceEnum, EquipPartEnum, GeneralQuality } from "../../config/openEnums.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import type { EquipPiece } from "../../features/equipment/pieces.ts";
import { ResHelper } from "../../framework/assets/ResHelper.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { GameOptimize } from "../../framework/settings/Config.ts";
import { AppearanceHelper } from "./looks/AppearanceHelper.ts";
import { EquipHelper } from "./properties/EquipHelper.ts";

/** The parts that show on the hero, with their slots of his looks. */
export const lookSlots: Readonly<Record<number, AppearanceEnum>> = {
  [EquipPartEnum.WEAPON]: AppearanceEnum.WEAPON,
  [EquipPartEnum.HEAD]: AppearanceEnum.HEAD,
  [EquipPartEnum.FACE]: AppearanceEnum.FACE,
};

const qualityEffects: Readonly<Record<number, string>> = {
  [GeneralQuality.BRIGHT_GREEN]: "effect/ui_eff_equip_10",
  [GeneralQuality.BRIGHT_BLUE]: "effect/ui_eff_equip_10",
  [GeneralQuality.COLOURS]: "effect/ui_eff_equip_09",
};

export class EquipmentItem extends viewOf("EquipmentItem", {
  borderSprite: Sprite,
  iconSprite: Sprite,
  dressFlagSprite: Sprite,
  lvLabel: Label,
  upTip: Node,
}) {}

/** One piece of equipment, wherever it is shown. It is invisible until it has one. */
export class EquipmentItemController extends UIController<EquipmentItem> {
  static override readonly View = EquipmentItem;

  bTouchEnable = false;
  equipmentData: EquipPiece | undefined;
  /** The class that chooses a weapon's look; none is the player's own. */
  factionId: number | undefined;
  private callBack: ((piece: EquipPiece) => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.node, () => this.onClick());
  }

  override OnDispose(): void {
    super.OnDispose();
    const { borderSprite, iconSprite, dressFlagSprite, lvLabel } = this.view;
    this.equipmentData = this.callBack = undefined;
    borderSprite.spriteFrame = iconSprite.spriteFrame = null;
    dressFlagSprite.node.active = false;
    lvLabel.string = "";
  }

  /** Without a piece it forgets the last one, but goes on showing it. */
  onEquipmentInfo(piece: EquipPiece | undefined, touchable = false, showDressFlag = false, factionId?: number): void {
    this.equipmentData = piece;
    this.factionId = factionId;
    if (!piece) return;
    const { quality = 0, level = 0, equipPart = 0, equipHandbookId = 0 } = piece;
    const look = EquipHelper.getEquipConfig(equipHandbookId, factionId);
    this.bTouchEnable = touchable;
    this.setPicture("borderSprite", ResHelper.getBorderPath(quality));
    this.setPicture("iconSprite", look && ResHelper.getItemPath(look.icon));
    this.view.lvLabel.string = `Lv.${level}`;
    this.view.dressFlagSprite.node.active = showDressFlag && equipPart in lookSlots;
    this.onDressFlag(equipPart);
    this.putEffect(this.view.borderSprite.node, GameOptimize.DYN_USE_UIEFFECT && qualityEffects[quality]);
  }

  /** In place of the piece's window. */
  setClickCallback(callBack: (piece: EquipPiece) => void): void {
    this.callBack = callBack;
  }

  /** The mark is grey while the hero's look follows what he wears. */
  onDressFlag(part: number): void {
    const slot = lookSlots[part];
    if (slot !== undefined) this.view.dressFlagSprite.grayscale = AppearanceHelper.getUseDefault(slot);
  }

  addEff(): void {
    this.putEffect(this.node, "effect/ui_eff_call04", { clip: "ui_eff_call04", loop: false });
  }

  private onClick(): void {
    const piece = this.equipmentData;
    if (!piece || !this.bTouchEnable) return;
    if (this.callBack) this.callBack(piece);
    else EquipHelper.showEquipInfo(piece, this.factionId);
  }
}
