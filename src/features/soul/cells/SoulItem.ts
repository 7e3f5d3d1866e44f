/*
 * Draws one entry of a soul list, which is either a soul or a gift item that stands for one. The
 * entry's kind decides the source of picture, quality and name as well as what a tap does. In the
 * fusing list the marks for chosen and unavailable souls are added from the model's current
 * choice.
 */
import { openGift } from "../../../game/common/gifts/GiftOptional.ts";
import {
  Button,
  DataCache,
  Label,
  models,
  Node,
  ResHelper,
  Sprite,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { type SoulElement, type SoulEntry, SoulTipType, soulPicture, soulRow } from "../souls.ts";

export class SoulItem extends viewOf("SoulItem", {
  soulBtn: Button,
  borderSprite: Sprite,
  soulSprite: Sprite,
  lvLabel: Label,
  selectedSprite: Node,
  selectedText: Node,
  equippedText: Node,
  enableText: Node,
  nameLabel: Label,
  soulQualityIcon: Sprite,
}) {}

interface SoulItemOptions {
  readonly showQuality?: boolean;
  readonly onTap?: (soul: SoulElement) => void;
  readonly tipType?: SoulTipType;
  /** Ticked in a list from which several are chosen. */
  readonly selected?: boolean;
}

/** A soul, or a gift that stands for one. A gift opens its chooser by itself, so lists leave such taps alone. */
export class SoulItemController extends UIController<SoulItem> {
  static override readonly View = SoulItem;
  private callBack: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Registered once and looked up at the tap, so a reused cell acts on the entry it was last
    // given.
    this.tap("soulBtn", () => this.callBack?.());
  }

  onInitView({ soulElement: soul, itemId }: SoulEntry, options: SoulItemOptions = {}): void {
    const { view } = this;
    const { showQuality = false, onTap, tipType, selected = false } = options;
    const model = models.SoulModel;
    const gift = soul ? undefined : DataCache.tables.TbGeneralItem.get(itemId);
    const row = soul && soulRow(soul.cfgId);
    // The soul's row wins, then the gift's, and 1 is left when neither is found.
    const quality = (row ?? gift)?.quality ?? 1;
    const fusing = soul !== undefined && tipType === SoulTipType.Compose;
    // The fusing list shows level 1 whatever the soul has reached: a soul of level 7 reads Lv.1
    // there.
    const level = fusing ? 1 : soul?.level;
    const isWorn = soul !== undefined && model.checkWearBySoulId(soul.id);
    // Worn souls and those with id 0 get neither of the two fusing marks.
    const isSpare = fusing && soul.id !== 0n && !isWorn;

    this.callBack = soul ? () => onTap?.(soul) : () => openGift(itemId, { pick: true });
    this.setPicture("borderSprite", ResHelper.getSoulBorderPath(quality));
    this.setPicture("soulSprite", gift?.icon ?? soulPicture(soul?.cfgId));
    this.setPicture("soulQualityIcon", showQuality && ResHelper.getSoulQualityPath(quality));
    view.soulQualityIcon.node.active = showQuality;
    // A gift has no level, so its label stays empty, as it does for level 0.
    view.lvLabel.string = level ? `Lv.${level}` : "";
    view.nameLabel.string = row ? texts.get(row.name) : gift ? texts.get(gift.nameId) : "";
    view.selectedSprite.active = selected;
    view.equippedText.active = isWorn;
    view.selectedText.active = isSpare && model.checkComposeSelect(soul);
    // Reads the flag set just above, so the order of these two lines matters: a chosen soul never
    // gets this mark, and another gets it only if it cannot be added.
    view.enableText.active = isSpare && !view.selectedText.active && !model.checkComposeCanSelect(soul);
  }
}
