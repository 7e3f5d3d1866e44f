import { BattlePropertyType as Property } from "../../config/enums.ts";
import { EquipPartEnum } from "../../config/openEnums.ts";
import type { BaseView, BoundFields } from "../../framework/mvc/viewOf.ts";
import { EquipmentItemController } from "../../game/common/EquipmentItem.ts";
import { lookModels } from "../../game/common/looks/lookModels.ts";
import { EquipHelper } from "../../game/common/properties/EquipHelper.ts";
import { getEquipProperty } from "../../game/common/properties/propertyTexts.ts";
import { byKey, Color, DataCache, Label, Node, ResHelper, Sprite, texts, UIController } from "../../game/kit.ts";
import { type EquipPiece, valueOn } from "./pieces.ts";

/** A base row holds "nameLabel", "numLabel", "upTip" and "downTip"; an advanced one "propLabel", "propNumLabel" and "propDescLabel". */
export const pieceCardFields = {
  headSprite: Sprite,
  equipmentItem: Node,
  nameLabel: Label,
  faction: Label,
  hpNode: Node,
  atkNode: Node,
  defNode: Node,
  speedNode: Node,
  advPropLayout: Node,
  propNode1: Node,
  propNode2: Node,
  propNode3: Node,
} as const;

const baseRows = [
  [Property.HP, "hpNode"],
  [Property.ATK, "atkNode"],
  [Property.DEF, "defNode"],
  [Property.SPEED, "speedNode"],
] as const;

function write(row: Node, label: string, text: string): void {
  row.getChildByName(label)!.getComponent(Label)!.string = text;
}

/** All that is told about one piece: in its own window, and on either side of a comparison. */
export abstract class PieceCard<V extends BaseView & BoundFields<typeof pieceCardFields>> extends UIController<V> {
  /** Colours the head, and answers the words for it. */
  protected showHead(piece: EquipPiece, factionId?: number): { name: string; quality: string; color: Color } {
    const { headSprite, equipmentItem, nameLabel, faction } = this.view;
    const quality = ResHelper.getQualityData(piece.quality ?? 0);
    const ground = Color.hex(quality.color);
    const color = paler(ground);
    const look = EquipHelper.getEquipConfig(piece.equipHandbookId ?? 0, factionId);
    const heroClass = DataCache.tables.TbFaction.get(factionId ?? lookModels.FactionModel.getFactionId());
    this.nested(equipmentItem, EquipmentItemController).onEquipmentInfo(piece, false, false, factionId);
    headSprite.color = ground;
    nameLabel.color = color;
    faction.node.active = piece.equipPart === EquipPartEnum.WEAPON;
    faction.string = heroClass ? texts.get(heroClass.nameId) : "";
    return { name: look ? texts.get(look.nameId) : "", quality: quality.name, color };
  }

  /** `changeOf` says where the arrow of a base property points. */
  protected showProperties(piece: EquipPiece, changeOf: (type: number) => number = () => 0): void {
    const { view } = this;
    const { TbBattlePower } = DataCache.tables;
    view.speedNode.active = piece.propertyMap?.has(Property.SPEED) ?? false;
    for (const [type, field] of baseRows) {
      const row = view[field];
      const property = TbBattlePower.get(type);
      if (!property) continue;
      write(row, "nameLabel", texts.get(property.nameId));
      write(row, "numLabel", getEquipProperty(property, valueOn(piece, type)));
      row.getChildByName("upTip")!.active = changeOf(type) > 0;
      row.getChildByName("downTip")!.active = changeOf(type) < 0;
    }

    const advanced = byKey(piece.propertyMap).flatMap(
      ([type]) => (type > Property.SPEED && TbBattlePower.get(type)) || [],
    );
    view.advPropLayout.active = advanced.length > 0;
    for (const [index, row] of [view.propNode1, view.propNode2, view.propNode3].entries()) {
      const property = advanced[index];
      row.active = property !== undefined;
      if (!property) continue;
      write(row, "propLabel", texts.get(property.nameId));
      write(row, "propNumLabel", getEquipProperty(property, valueOn(piece, property.id)));
      write(row, "propDescLabel", texts.get(property.descId));
    }
  }
}

/** A quality's own colour is too deep for letters on dark ground. */
function paler({ r, g, b }: Color): Color {
  const halfway = (channel: number): number => Math.round((channel + 255) / 2);
  return new Color(halfway(r), halfway(g), halfway(b));
}
