/*
 * Draws two kinds of cells for the tower window: a floor with its figure, and a numbered mark
 * whose colours depend on how far the climb has come. Both controllers are handed plain data in
 * onInitView and keep none of it.
 */
import { AnimEnum } from "../../../config/openEnums.ts";
import { Color, DataCache, Label, Node, Sprite, texts, UIController, viewOf } from "../../../game/kit.ts";
import { type Floor, type TierState, TOP_OF_THE_TOWER } from "./floors.ts";

const FIGURE_SCALE = 2.5;

export class SoulCopyItem extends viewOf("SoulCopyItem", {
  currFloor: Node,
  copyFloorLabel: Label,
  monsterModel: Node,
}) {}

/** A floor with its keeper. */
export class SoulCopyItemController extends UIController<SoulCopyItem> {
  static override readonly View = SoulCopyItem;

  onInitView({ id, name, characterId }: Floor, nextFloor: number): void {
    const { view } = this;
    const model = DataCache.tables.TbCharacter.get(characterId)?.modelId_ref;
    const scale = (model?.assetScale ?? 1) * FIGURE_SCALE;
    view.currFloor.active = id === nextFloor;
    // The cap's name is used as it stands, while a floor's name is filled with its number.
    view.copyFloorLabel.string = name === TOP_OF_THE_TOWER ? texts.get(name) : texts.fill(name, id);
    // The minus mirrors the figure sideways: an assetScale of 0.8 gives -2 by 2.
    view.monsterModel.setScale(-scale, scale);
    // Without a Spine model this hands over false in place of a path.
    this.putSkeleton("monsterModel", model?.animType === AnimEnum.SPINE && model.assetPath, { clip: "idle" });
  }
}

const tierLooks = {
  passed: { colour: "#675e60", ground: "bg_tower_1" },
  ahead: { colour: "#2c1713", ground: "bg_tower_2" },
  current: { colour: "#c04800", ground: "bg_tower_3" },
};

export class SoulCopyTierItem extends viewOf("SoulCopyTierItem", { tierBg: Sprite, tierLabel: Label }) {}

export class SoulCopyTierItemController extends UIController<SoulCopyTierItem> {
  static override readonly View = SoulCopyTierItem;

  onInitView(mark: number, state: TierState): void {
    const { colour, ground } = tierLooks[state];
    this.view.tierLabel.string = `${mark}`;
    this.view.tierLabel.color = Color.hex(colour);
    this.setPicture("tierBg", `uiatlas/atlas_soulcopy/${ground}`);
  }
}
