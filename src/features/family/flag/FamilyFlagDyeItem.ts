/*
 * Draws one foldable group of the flag editor, which offers the choices for a single part of the
 * flag. choicesFor supplies the ids, the group fills its list with them, and a tap writes the id
 * into tempFlagData, the draft that the groups share. The tap then dispatches
 * FamilyFlagTempChanged, and the groups that hear it refill their lists, which moves the chosen
 * mark.
 */
import { FlagBadge } from "../../../config/openEnums.ts";
import {
  Color,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  ResHelper,
  Sprite,
  Toggle,
  texts,
  UIController,
  VirtualList,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { FamilyFlagIndex, FLAG_PARTS } from "../FamilyDef.ts";

const { FLAGID, FLAGDYE, BADGEID } = FamilyFlagIndex;
/**
 * Indexed by the FamilyFlagIndex value, so the order here has to follow the enum's numbering.
 */
const TITLES = [900002047, 900002048, 900002049, 900002050] as const;

/** The patterns or dyes from which that part of a flag is chosen. */
export function choicesFor(part: FamilyFlagIndex): number[] {
  const { TbFamilyFlag, TbFamilyFlagDye } = DataCache.tables;
  // Two independent choices: the table depends on pattern or dye, the kind on cloth or badge.
  // BADGEDYE, for example, reads TbFamilyFlagDye and keeps the rows of type BADGE.
  const table = part === FLAGID || part === BADGEID ? TbFamilyFlag : TbFamilyFlagDye;
  const kind = part === FLAGID || part === FLAGDYE ? FlagBadge.FLAG : FlagBadge.BADGE;
  return table.getDataList().flatMap(({ id, type }) => (type === kind ? [id] : []));
}

export class FamilyFlagChoice extends viewOf("FamilyFlagChoice", {
  flagSprite: Sprite,
  badgeSprite: Sprite,
  colorSprite: Sprite,
  chosenMark: Node,
}) {}

class FamilyFlagChoiceController extends UIController<FamilyFlagChoice> {
  static override readonly View = FamilyFlagChoice;

  show(part: FamilyFlagIndex, id: number): void {
    const { flagSprite, badgeSprite, colorSprite, chosenMark } = this.view;
    const { TbFamilyFlag, TbFamilyFlagDye } = DataCache.tables;
    flagSprite.node.active = part === FLAGID;
    badgeSprite.node.active = part === BADGEID;
    colorSprite.node.active = part !== FLAGID && part !== BADGEID;
    // The true asks for the edited value, so the mark follows the draft and not the flag the
    // family has now.
    chosenMark.active = models.FamilyModel.familyData.getFlagValueByIndex(part, true) === id;
    if (part === FLAGID)
      this.setPicture(flagSprite, ResHelper.getFamilyAtlasPath(`${TbFamilyFlag.get(id)!.resource}_s`));
    else if (part === BADGEID)
      this.setPicture(badgeSprite, ResHelper.getFamilyFlagImagePath(TbFamilyFlag.get(id)!.resource));
    else colorSprite.color = Color.hex(TbFamilyFlagDye.get(id)!.color);
  }
}

export class FamilyFlagDyeItem extends viewOf("FamilyFlagDyeItem", {
  typeNode: Toggle,
  titleLabel: Label,
  arrowBtn: Node,
  contentParent: VirtualList,
}) {}

/** One of the editor's four groups, which folds away under its header. */
export class FamilyFlagDyeItemController extends UIController<FamilyFlagDyeItem> {
  static override readonly View = FamilyFlagDyeItem;
  private part = FLAGID;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.whenToggled("typeNode", () => this.UpdateDyeList());
    this.hear(GameEvent.FamilyFlagTempChanged, this.UpdateDyeList);
  }

  /**
   * The toggle has to be set before the list is updated, because UpdateDyeList reads the fold
   * state from it and not from this argument.
   */
  UpdateItem(part: FamilyFlagIndex, isExpanded: boolean): void {
    this.part = part;
    this.view.titleLabel.string = texts.get(TITLES[part]);
    this.view.typeNode.isChecked = isExpanded;
    this.UpdateDyeList();
  }

  private UpdateDyeList(): void {
    const { part, view } = this;
    const isExpanded = view.typeNode.isChecked;
    view.arrowBtn.angle = isExpanded ? 0 : 180;
    view.contentParent.node.active = isExpanded;
    const onTap = (id: number): void => {
      models.FamilyModel.familyData.tempFlagData[FLAG_PARTS[part]] = id;
      vemo.message.dispatchEvent(GameEvent.FamilyFlagTempChanged);
    };
    // A folded group gets an empty list, so no cells are filled for choices that are out of sight.
    const ids = isExpanded ? choicesFor(part) : [];
    this.fillList("contentParent", ids, FamilyFlagChoiceController, (cell, id) => cell.show(part, id), { onTap });
  }
}
