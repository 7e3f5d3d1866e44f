/*
 * Draws a flag as three layers: cloth, trim and badge. UpdateFlag takes ids for any family, while
 * UpdateView reads the own family's four parts, saved or edited, and passes them on to it.
 * putOwnFlag places such a flag under another controller's node.
 */
import { Color, DataCache, models, type Node, ResHelper, Sprite, UIController, viewOf } from "../../../game/kit.ts";
import { DEFAULT_FLAG, FamilyFlagIndex } from "../FamilyDef.ts";

export class FamilyFlagItem extends viewOf("FamilyFlagItem", {
  flagSprite: Sprite,
  flagSubSprite: Sprite,
  badgeSprite: Sprite,
}) {}

/** Any family's flag: a dyed cloth, its trim, and a dyed badge. */
export class FamilyFlagItemController extends UIController<FamilyFlagItem> {
  static override readonly View = FamilyFlagItem;
  static readonly ViewPath = "Family/FamilyFlagItem";

  /**
   * An id of 0 or undefined falls back to DEFAULT_FLAG, part by part. Both ids look in
   * TbFamilyFlag, and the cloth's row also names the trim.
   */
  UpdateFlag(flagId?: number, badgeId?: number, flagDye?: number, badgeDye?: number): void {
    const { view } = this;
    const { TbFamilyFlag } = DataCache.tables;
    const cloth = TbFamilyFlag.get(flagId || DEFAULT_FLAG.flagId);
    const badge = TbFamilyFlag.get(badgeId || DEFAULT_FLAG.badgeId);
    this.showLayer(view.flagSprite, cloth?.resource, flagDye || DEFAULT_FLAG.flagDye);
    this.showLayer(view.flagSubSprite, cloth?.resource2);
    this.showLayer(view.badgeSprite, badge?.resource, badgeDye || DEFAULT_FLAG.badgeDye);
  }

  /** The own family's, or what the editor has made of it. */
  UpdateView(isEdited = false): void {
    const data = models.FamilyModel.familyData;
    const { FLAGID, BADGEID, FLAGDYE, BADGEDYE } = FamilyFlagIndex;
    const part = (index: FamilyFlagIndex): number => data.getFlagValueByIndex(index, isEdited);
    // Without a family nothing is drawn anew. The order is both patterns first, then both dyes.
    if (data.myFamily) this.UpdateFlag(part(FLAGID), part(BADGEID), part(FLAGDYE), part(BADGEDYE));
  }

  /**
   * A layer without a picture is hidden. The trim passes no dye, so id 0 is looked up, and a dye
   * without a row leaves the colour as it was.
   */
  private showLayer(layer: Sprite, picture: string | undefined, dyeId = 0): void {
    layer.node.active = !!picture;
    if (!picture) return;
    this.setPicture(layer, ResHelper.getFamilyFlagImagePath(picture));
    const dye = DataCache.tables.TbFamilyFlagDye.get(dyeId);
    if (dye) layer.color = Color.hex(dye.color);
  }
}

export function putOwnFlag(owner: Pick<UIController, "putChild">, host: Node, { isEdited = false } = {}): void {
  owner.putChild(host, FamilyFlagItemController, (flag) => flag.UpdateView(isEdited));
}
