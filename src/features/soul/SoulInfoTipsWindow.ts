/*
 * Presents one soul in a popup, either an owned one with its actions or any soul to read about.
 * For an owned soul, onInitView looks it up by id, works out slot, price and buttons, and leaves
 * the common drawing to onInfo; onShowInfoOnly goes to onInfo directly. The taps and events that
 * come later work from the fields stored on the way. The two functions at the end open the popup
 * on one path or the other.
 */
import {
  Button,
  Color,
  DataCache,
  GameEvent,
  type ItemAmount,
  Label,
  LayerType,
  models,
  Node,
  PlayerHelper,
  proxyOf,
  Sprite,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";
import { MAX_LEVEL, presentX, SoulAttrItemController } from "./cells/SoulAttrItem.ts";
import { SoulItemController } from "./cells/SoulItem.ts";
import { cardFields, showCard } from "./cells/soulCard.ts";
import { type SoulElement, SoulTipType, sampleSoul, soulRow } from "./souls.ts";

const LEVEL = 900010017;
const [ENOUGH, TOO_FEW] = [Color.hex("#329d6f"), Color.hex("#C94625")];

export class SoulInfoTips extends viewOf("SoulInfoTips", {
  ...cardFields,
  blockBg: Node,
  normalSoul: Node,
  soulItem: Node,
  heightSoul: Node,
  currLvLabel: Label,
  nextLvLabel: Label,
  arrow0: Node,
  attListView: VirtualList,
  maxLvNode: Node,
  levelNode: Node,
  costIcon: Sprite,
  haveLabel: Label,
  needLabel: Label,
  buttonLayout: Node,
  unWearButton: Button,
  wearButton: Button,
  upgradeButton: Button,
  upgradeRedNode: Node,
  putInButton: Button,
  putOutButton: Button,
}) {}

/** One soul with its properties, and what can be done with it where it was tapped. */
export class SoulInfoTipsController extends UIController<SoulInfoTips> {
  private readonly model = models.SoulModel;
  private soulElement = sampleSoul();
  /** The slot that wearing or taking off uses. */
  private position = 0;
  /** None for a soul that is only to be looked at. */
  private tipType: SoulTipType | undefined;
  /** None at the last level. */
  private upItem: ItemAmount | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { model } = this;
    const close = this.ifOpen(() => this.Close());
    // A new record replaces the soul objects in the model, so the soul is fetched again by its id.
    // If it is gone, onInitView closes the popup. A soul that is only looked at has no tipType and
    // stays as drawn.
    this.hear(
      GameEvent.CaughtUp,
      () => this.tipType !== undefined && this.onInitView(this.soulElement.id, this.tipType),
    );
    this.hear(GameEvent.BackpackDataUpdate, this.showCost);
    this.tap("blockBg", "Close");
    this.tap("wearButton", () => model.onSoulPutOnReq(this.position, this.soulElement.id, close));
    this.tap("unWearButton", () => model.onSoulOffReq(this.position, close));
    this.tap("upgradeButton", () => this.upgrade());
    this.tap("putInButton", () => this.choose({ remove: false }));
    this.tap("putOutButton", () => this.choose({ remove: true }));
  }

  onInitView(soulId: bigint, tipType = SoulTipType.Inlay): void {
    const { view, model } = this;
    const soul = model.hasMap.get(soulId);
    if (!soul) return this.Close();
    // This leaves before tipType is set, which keeps the CaughtUp handler from redrawing the popup
    // as an owned soul.
    if (tipType === SoulTipType.Show) return this.onShowInfoOnly(soul);

    this.tipType = tipType;
    const quality = soulRow(soul.cfgId)?.quality ?? 0;
    // The last level is the one with no row after it: if the rows of a quality end at 30, a soul
    // at 30 looks for 31 and finds none. The price of a step stands in the row of the level it
    // starts from, so going from 4 to 5 is paid by row 4.
    const isMax = !model.getUpgradeCfg(quality, soul.level + 1);
    // For a worn soul this is its own slot, as long as no two worn souls share a set. For another
    // it is the slot to fill, or 0 when all are taken and none holds its set.
    this.position = model.getPosition(soulId);
    this.upItem = isMax ? undefined : (model.getUpgradeCfg(quality, soul.level)?.upItem ?? undefined);
    this.onInfo(soul, soul.level, { isMax, currentOnly: false });
    // Must follow the assignment of upItem, from which the cost is drawn.
    this.showCost();

    const fusing = tipType === SoulTipType.Compose;
    const isWorn = model.checkWearBySoulId(soulId);
    const isChosen = model.checkComposeSelect(soul);
    view.levelNode.active = !fusing && !isMax;
    view.maxLvNode.active = !fusing && isMax;
    // A worn soul can't be put into a fusion: there it gets this button alone, and neither of the
    // two for choosing.
    view.unWearButton.node.active = isWorn;
    view.wearButton.node.active = !fusing && !isWorn;
    view.upgradeButton.node.active = !fusing;
    view.putInButton.node.active = fusing && !isWorn && !isChosen;
    view.putOutButton.node.active = fusing && !isWorn && isChosen;
    this.setGray("upgradeButton", isMax);
  }

  /** Any soul, owned or not, at level 1 and without buttons. */
  onShowInfoOnly(soul: SoulElement): void {
    this.onInfo(soul, 1, { isMax: false, currentOnly: true });
    this.view.levelNode.active = this.view.maxLvNode.active = false;
  }

  /**
   * The level comes separately from the soul because the read-only view draws level 1 whatever the
   * soul has.
   */
  private onInfo(soul: SoulElement, level: number, mode: { isMax: boolean; currentOnly: boolean }): void {
    const { view } = this;
    this.soulElement = soul;
    this.nested("soulItem", SoulItemController).onInitView({ soulElement: soul });
    // The answer of showCard picks the layout, and the next line gives the other one the opposite
    // state.
    view.heightSoul.active = showCard(this, view, soul, soul.extProperty[0]);
    view.normalSoul.active = !view.heightSoul.active;
    view.currLvLabel.string = texts.fill(LEVEL, level);
    view.currLvLabel.node.x = presentX(mode.currentOnly);
    view.nextLvLabel.string = mode.isMax ? texts.get(MAX_LEVEL) : texts.fill(LEVEL, level + 1);
    view.buttonLayout.active = view.arrow0.active = view.nextLvLabel.node.active = !mode.currentOnly;
    this.fillList("attListView", soulRow(soul.cfgId)?.propertyFormula ?? [], SoulAttrItemController, (cell, formula) =>
      cell.onInitView(formula, level, mode),
    );
  }

  private showCost(): void {
    const { view, upItem } = this;
    // Set before the return below, so that the dot also goes out when there is no price. The
    // colour of the owned amount follows the same flag.
    view.upgradeRedNode.active = upItem !== undefined && PlayerHelper.canPay(upItem);
    if (!upItem) return;
    this.setPicture("costIcon", DataCache.tables.TbGeneralItem.get(upItem.itemId)?.icon);
    view.haveLabel.string = PlayerHelper.getBackItemByIdAndFormat(upItem.itemId);
    view.haveLabel.color = view.upgradeRedNode.active ? ENOUGH : TOO_FEW;
    view.needLabel.string = `/${upItem.itemCount}`;
  }

  private upgrade(): void {
    const { upItem } = this;
    const { id } = this.soulElement;
    if (!upItem) return TipsManager.toastText(MAX_LEVEL);
    if (!PlayerHelper.canPay(upItem, true)) return;
    // The tip is drawn again from the model, which has the new level by then. The default tipType
    // fits, since the button is hidden during a fusion.
    this.model.onSoulUpLevelReq(
      id,
      this.ifOpen(() => this.onInitView(id)),
    );
  }

  private choose({ remove }: { remove: boolean }): void {
    // The model announces the changed pair by an event, so nothing has to be handed back to the
    // opener.
    this.model.setComposeSelect(this.soulElement, remove);
    this.Close();
  }
}

export class ProxySoulInfo extends proxyOf({
  view: SoulInfoTips,
  controller: SoulInfoTipsController,
  prefab: "uiprefab/SoulInfoTips",
  layer: LayerType.PopUp,
}) {}

/**
 * Passes the id alone, so the popup reads the current soul from the model.
 */
export const openOwnedSoul = ({ id }: SoulElement, tipType = SoulTipType.Inlay): void =>
  ProxySoulInfo.Open((tip) => tip.onInitView(id, tipType));

/**
 * Passes the soul itself, because the model can't look up one that isn't owned.
 */
export const explainSoul = (soul: SoulElement): void => ProxySoulInfo.Open((tip) => tip.onShowInfoOnly(soul));
