/*
 * Lets the player preview and wear fashions, class looks and mounts, and unlock or raise fashions.
 * The shared behaviour of such tabs comes from LooksTab; this controller replaces the preview and
 * the buttons where fashions or mounts need their own. A chosen fashion runs through showButtons
 * to onFashionInfo, which fills the details from the table and AppearanceModel. Prices come from
 * costOf both when they are shown and when a button is tapped, so the two agree.
 */
import { putHero } from "../../battle/view/figure/putHero.ts";
import type { Fashion } from "../../config/records/looks.ts";
import { putMount } from "../../game/common/gear/putMount.ts";
import { ProxyItemDataDetails } from "../../game/common/ItemDataDetails.ts";
import { percent, propertyName } from "../../game/common/properties/wording.ts";
import {
  Button,
  DataCache,
  type ItemAmount,
  Label,
  models,
  Node,
  PlayerHelper,
  RedDef,
  ResHelper,
  Sprite,
  say,
  Toggle,
  texts,
  viewOf,
} from "../../game/kit.ts";
import { levelOf, valueAt } from "./fashionValues.ts";
import { type Choice, LooksTab, type Pages, tabFields } from "./LooksTab.ts";
import { factions, fashions, isWorn, mounts } from "./lookKinds.ts";

export class AppearanceFigure extends viewOf("AppearanceFigure", {
  ...tabFields,
  foundationSpine: Node,
  fashionToggle: Toggle,
  factionToggle: Toggle,
  mountToggle: Toggle,
  fashionBtn_redDot: Node,
  fashionInfoContent: Node,
  unlockBtnBg: Node,
  unlockBtn: Button,
  unlockBtn_redDot: Node,
  getawayLabel: Label,
  propertyBg: Node,
  fashionItemNode: Button,
  frameSprite: Sprite,
  iconSprite: Sprite,
  countLabel: Label,
  attrNameLabel: Label,
  curValue: Label,
  nextValue: Label,
  maxGrade: Node,
  fashionWearedBtn: Button,
  fasionWearBtn: Button,
  upgradeBtn: Button,
}) {}

/** Of unlocking the fashion, or of its next level; nothing at the top. */
function costOf(fashion: Fashion): ItemAmount | undefined {
  const steps = DataCache.tables.TbFashionUpgrade.getDataList();
  const level = levelOf(fashion);
  const { unlockItem } = fashion;
  // The list's index is the level, so its last index is the top. With 6 rows, level 5 has no
  // further cost, while level 4 pays the count in row 4. The rows must therefore be in order of
  // level, from 0.
  if (!unlockItem || level >= steps.length - 1) return undefined;
  // At level 0 the fashion is still to be unlocked, and the price is the unlock item's own count.
  // Later levels take the same item in the count of the current level's row.
  return { itemId: unlockItem.itemId, itemCount: level > 0 ? steps[level]!.count : unlockItem.itemCount };
}

/** The hero's body: fashions, which are also unlocked and raised here, the classes of his path, and mounts. */
export class AppearanceFigureController extends LooksTab<AppearanceFigure> {
  static override readonly View = AppearanceFigure;

  protected get pages(): Pages {
    const { view } = this;
    return [
      [view.fashionToggle, fashions],
      [view.factionToggle, factions],
      [view.mountToggle, mounts],
    ];
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    // Works out the cost at the moment of the tap, as the level may have changed since the button
    // was set up. Without a cost the tap does nothing.
    const withCost = (button: Button, action: (id: number, cost: ItemAmount) => void): void =>
      this.tapChoice(button, ({ look: { id } }) => {
        const fashion = DataCache.tables.TbFashion.get(id);
        const cost = fashion && costOf(fashion);
        if (cost) action(id, cost);
      });
    // Unlocking and raising are the same request, so both buttons share one action.
    for (const button of [view.unlockBtn, view.upgradeBtn]) {
      withCost(button, (id, { itemId, itemCount }) => {
        // Checked before sending, so that a player who can't pay causes no request.
        if (PlayerHelper.checkEnough(itemId, itemCount, true)) models.AppearanceModel.onUnlockFashionReq(id);
      });
    }
    withCost(view.fashionItemNode, (_id, cost) => {
      // Read at the tap, since the details window gets its position only once it calls back.
      const place = view.fashionItemNode.node.worldPosition;
      ProxyItemDataDetails.Open((details) => details.onSetData(cost, place));
    });
    this.tapChoice(view.fasionWearBtn, ({ look }) => fashions.wear(look.id));
    // AppearanceModel sets this dot in checkApperanceRed.
    this.redMark("fashionBtn_redDot", RedDef.Red_Figure_Appearance_Fashion_Tab);
  }

  /** A mount with a foundation is shown as that, without the hero. */
  protected override showPreview(choice: Choice): void {
    const { kind, look } = choice;
    // The id is looked up among mounts only if the choice is a mount, as other kinds may use the
    // same numbers.
    const hasFoundation = kind === mounts && !!DataCache.tables.TbMount.get(look.id)?.foundationId;
    // Called for every choice, with 0 where there is no foundation; otherwise the one shown before
    // would stay beside the hero.
    putMount(this, this.view.foundationSpine, hasFoundation ? look.id : 0);
    if (hasFoundation) putHero(this, this.view.frame, undefined);
    else super.showPreview(choice);
  }

  protected override showButtons(choice: Choice): void {
    const { view } = this;
    // Set before the early return, so that the fashion panel also goes away when another tab is
    // chosen.
    view.fashionInfoContent.active = choice.kind === fashions;
    if (choice.kind !== fashions) return super.showButtons(choice);
    // The parent's showButtons doesn't run for fashions, so its buttons have to be put out here;
    // they may still be showing from another tab.
    for (const { node } of [view.wearButton, view.unWearButton, view.wearedButton, view.unLockTipLabel])
      node.active = false;
    this.onFashionInfo(choice.look.id);
  }

  /**
   * Sets all the panel's switches anew for one fashion. Wearing, being able to wear and being
   * locked exclude one another: worn goes first, then unlocked, and what is neither gets the
   * unlock button.
   */
  private onFashionInfo(id: number): void {
    const { view } = this;
    const fashion = DataCache.tables.TbFashion.get(id);
    const [worn, isUnlocked] = [isWorn(fashions, id), fashions.isUnlocked(id)];
    view.fashionWearedBtn.node.active = worn;
    view.fasionWearBtn.node.active = !worn && isUnlocked;
    view.unlockBtnBg.active = !worn && !isUnlocked;
    view.unlockBtn_redDot.active = models.AppearanceModel.checkFashionCanUnlock(id);
    view.propertyBg.active = fashion !== undefined;
    const cost = fashion && costOf(fashion);
    // Both belong to the next level, so they need a fashion that is owned and still has a price.
    view.upgradeBtn.node.active = view.nextValue.node.active = isUnlocked && cost !== undefined;
    // An id without a table entry has no texts to show; its property panel was hidden above.
    if (!fashion) return;

    const level = levelOf(fashion);
    view.getawayLabel.string = say("%s获得", texts.get(fashion.accessId));
    view.attrNameLabel.string = propertyName(fashion.holdProperties[0]?.type ?? 0);
    // A locked one shows what unlocking gives.
    view.curValue.string = percent(valueAt(fashion, Math.max(1, level)), 2);
    // At level 3 the labels show the values of levels 3 and 4. At level 0 both would show level 1,
    // but the next one is hidden while the fashion is locked.
    view.nextValue.string = percent(valueAt(fashion, level + 1), 2);
    // A missing cost also covers an owned fashion without an unlock item: it can't be raised, so
    // it counts as being at its top.
    view.maxGrade.active = isUnlocked && !cost;
    view.fashionItemNode.node.active = cost !== undefined;
    if (!cost) return;
    // Reads as owned and needed: 12 of 30 gives "12/30".
    view.countLabel.string = `${PlayerHelper.getNumFormat(PlayerHelper.getBackItemById(cost.itemId))}/${cost.itemCount}`;
    this.setPicture("frameSprite", ResHelper.getBorderPath(fashion.quality));
    this.setPicture("iconSprite", ResHelper.getItemPath(fashion.icon));
  }
}
