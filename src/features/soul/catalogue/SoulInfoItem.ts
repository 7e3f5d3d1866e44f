/*
 * Draws one quality's souls under a head that can be folded, for any kind of cell. The caller
 * gives the quality, an optional chance and filter, the cell class and a function that fills a
 * cell; the group finds the souls itself. Both the odds and the preview use it, the latter with
 * another layout.
 */
import type { Soul } from "../../../config/records/souls.ts";
import type { BaseController } from "../../../framework/mvc/BaseController.ts";
import type { CellClass } from "../../../framework/mvc/UIController.ts";
import { Button, DataCache, Label, Node, ResHelper, Sprite, UIController, viewOf } from "../../../game/kit.ts";

export class SoulInfoItem extends viewOf("SoulInfoItem", {
  foldBtn: Button,
  qualitySprite: Sprite,
  typeLabel: Label,
  percentLabel: Label,
  arrowBtn: Node,
  soulLayout: Node,
}) {}

interface Group {
  readonly quality: number;
  readonly isOpen: boolean;
  readonly chance?: string;
  readonly lists?: (soul: Soul) => boolean;
}

/** The souls of one quality under a head that folds them away, in the odds and in the preview. */
export class SoulInfoItemController extends UIController<SoulInfoItem> {
  static override readonly View = SoulInfoItem;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The layout's own active flag is the state, so no second field can disagree with it.
    this.tap("foldBtn", () => this.setOpen(!this.view.soulLayout.active));
  }

  /**
   * The type parameter ties the fill function to the cell class, so a caller cannot fill one kind
   * of cell as another.
   */
  onInitView<C extends BaseController>(
    { quality, isOpen, chance = "", lists = () => true }: Group,
    cellClass: CellClass<C>,
    fill: (cell: C, soul: Soul) => void,
  ): void {
    const souls = DataCache.tables.TbSoul.getDataList().filter((soul) => soul.quality === quality && lists(soul));
    this.view.typeLabel.string = ResHelper.getQualityData(quality).name;
    this.view.percentLabel.string = chance;
    this.setPicture("qualitySprite", ResHelper.getSoulBorderPath(quality));
    // Cells are filled even when the group starts folded; a later tap only shows or hides them.
    this.fillChildren("soulLayout", souls, cellClass, fill);
    this.setOpen(isOpen);
  }

  private setOpen(isOpen: boolean): void {
    this.view.soulLayout.active = isOpen;
    this.view.arrowBtn.angle = isOpen ? 0 : 180;
  }
}

/** The same group, laid out for wide cards. */
export class SoulPreviewItemController extends SoulInfoItemController {
  static readonly ViewPath = "SoulPreviewItem";
}
