/*
 * Runs the senior page from what its kind tells. initData sorts the pieces and selects the first
 * to show, and initView draws the selected one together with the list. Taps act on the selection,
 * and finished requests, events and changed dots lead back to initView. A selection kept in a
 * model is drawn when the model announces it, while the page's own is drawn at once. Until
 * initData has run there are no rows, and initView does nothing.
 */
import type { CellClass } from "../../../framework/mvc/UIController.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { outlined } from "../../../framework/text/markup.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  Node,
  PlayerHelper,
  ResHelper,
  RichText,
  Sprite,
  TipsManager,
  texts,
  UIController,
  VirtualList,
} from "../../../game/kit.ts";
import { detailsFields, showDetails } from "./pieceDetails.ts";
import type { cellFields, SeniorCell } from "./SeniorCell.ts";
import { redMarksOf, type SeniorKind } from "./SeniorKind.ts";
import type { Piece } from "./StarRules.ts";
import { MAX_LEVEL } from "./wording.ts";

/**
 * The two wordings of one button, which starts the skill of the shown piece or stops it.
 */
const USE_SKILL = 900020100;
const STOP_USING = 900020101;
/** Each place of the row shows a second star over its first. */
const STARS_A_TIER = 5;
/**
 * The colours matter only where the count is a RichText. A plain label gets the bare text.
 */
const WHITE = "#ffffff";
const RED = "#ff0000";

export const seniorFields = {
  ...detailsFields,
  starLayout: Node,
  useSkillBtn: Button,
  useSkillLabel: Label,
  unlockBtn: Button,
  upgradeBtn: Button,
  sureButtonLabel: Label,
  frameSprite: Sprite,
  leftBtn: Button,
  rightBtn: Button,
  listView: VirtualList,
} as const;

/** The parts that go by other names from kind to kind. */
export interface SeniorControls {
  readonly wear: Button;
  readonly takeOff: Button;
  readonly wornMark?: Node;
  readonly unlockDot: Node;
  readonly starDot: Node;
  readonly fragmentIcon: Sprite;
  readonly fragmentCount: Label | RichText;
}

/** The senior pieces of one kind of gear: browsed, unlocked, starred, worn, and chosen for their skill. */
export abstract class SeniorPage<
  V extends BaseView & BoundFields<typeof seniorFields>,
  Row extends Piece,
> extends UIController<V> {
  protected abstract readonly kind: SeniorKind<Row>;
  protected abstract readonly Cell: CellClass<SeniorCell<BaseView & BoundFields<typeof cellFields>>>;
  protected abstract get controls(): SeniorControls;

  /** Sorted at the opening, and not again: a piece that is unlocked stays under the player's finger. */
  private rows: readonly Row[] = [];
  /**
   * Stays undefined for a kind that keeps its selection in a model.
   */
  private ownSelection: Row | undefined;

  /** Puts the piece itself on the stage. */
  protected abstract showPiece(row: Row): void;

  get selected(): Row | undefined {
    return this.kind.selection ? this.kind.selection.get() : this.ownSelection;
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view, kind, controls } = this;
    // Answers and events may arrive after the page has closed, hence the wrapping in ifOpen.
    const redraw = this.ifOpen(() => this.initView());
    // The row is read at the time of the tap, not when the button is set up. Without a selection
    // the tap does nothing.
    const act = (button: Button, action: (row: Row) => void): void =>
      this.tap(button, () => this.selected && action(this.selected));
    act(controls.wear, ({ id }) => kind.wear(id, redraw));
    act(controls.takeOff, ({ id }) => kind.takeOff?.(id, redraw));
    // If mayPay says no, the request isn't sent.
    act(view.unlockBtn, (row) => this.mayPay(row) && kind.unlock(row.id, redraw));
    act(view.upgradeBtn, (row) => this.mayPay(row) && kind.addStar(row.id, redraw));
    act(view.useSkillBtn, ({ id }) => this.switchSkill(id));
    act(view.leftBtn, (row) => this.browse(row, -1));
    act(view.rightBtn, (row) => this.browse(row, 1));

    // The backpack is added for every kind, because the count of fragments and the marks depend on
    // what is held.
    for (const event of [...kind.changes, GameEvent.BackpackDataUpdate]) this.hear(event, redraw);
    if (kind.skills) this.hear(kind.skills().skillCommands.event, redraw);
    // The marks also ask whether the kind's own dots are lit, so a change of those has to redraw
    // the page too.
    this.hear(GameEvent.OnRedDotNumUpdate, (_event, key) => {
      if (key === kind.redKeys?.unlock || key === kind.redKeys?.star) redraw();
    });
  }

  initData(): void {
    const { kind } = this;
    this.rows = kind.stars().sorted();
    // If the worn piece isn't among the rows, this is -1, and the page begins at index 0 as it
    // does without `beginsAtWorn`.
    const worn = kind.beginsAtWorn ? this.rows.findIndex(({ id }) => id === kind.wornId()) : -1;
    this.reveal(Math.max(0, worn));
  }

  initView(): void {
    const { view, kind, rows, selected: row } = this;
    // An event can ask for a drawing before there is anything to draw.
    if (!row || rows.length === 0) return;
    showDetails(this, kind, row);
    this.showPiece(row);
    this.showStars(row);
    this.showCost(row);
    this.showUse(row);
    // At either end of the list the arrow that would lead out of it is hidden, unless the kind
    // wraps.
    view.leftBtn.node.active = kind.wraps || row.id !== rows[0]?.id;
    view.rightBtn.node.active = kind.wraps || row.id !== rows.at(-1)?.id;
    this.fillList(view.listView, rows, this.Cell, (cell, piece) => cell.setData(piece, kind, piece.id === row.id), {
      // A tap on the piece that is already selected changes nothing, so it isn't selected again.
      onTap: (piece) => piece.id !== row.id && this.select(piece),
    });
  }

  private showStars(row: Row): void {
    const { view, controls } = this;
    const stars = this.kind.stars();
    for (const [index, place] of view.starLayout.children.entries()) {
      // With 7 stars all five places show star2, while star3 shows at indexes 0 and 1 only, since
      // 7 is more than 0 + 5 and 1 + 5 but not more than 2 + 5.
      place.getChildByName("star2")!.active = stars.starOf(row.id) > index;
      place.getChildByName("star3")!.active = stars.starOf(row.id) > index + STARS_A_TIER;
    }
    view.unlockBtn.node.active = !stars.isOwned(row.id);
    // A locked piece shows unlockBtn, an owned one upgradeBtn, and one at the top star neither.
    view.upgradeBtn.node.active = stars.isOwned(row.id) && !stars.isAtTop(row.id);
    const red = redMarksOf(this.kind, row);
    controls.unlockDot.active = red.unlock;
    controls.starDot.active = red.star;
  }

  private showCost(row: Row): void {
    const { fragmentIcon, fragmentCount } = this.controls;
    const { itemId, itemCount } = this.kind.stars().costOf(row);
    const fragment = DataCache.tables.TbGeneralItem.get(itemId);
    this.setPicture(this.view.frameSprite, fragment && ResHelper.getBorderPath(fragment.quality));
    this.setPicture(fragmentIcon, fragment?.icon);
    const held = PlayerHelper.getBackItemById(itemId);
    const isRich = fragmentCount instanceof RichText;
    const paint = (text: string, colour: string): string => (isRich ? `<color=${colour}>${text}</color>` : text);
    // With 3 held of 10 needed, the 3 is red and the /10 white. At the top star the wording for
    // the highest level takes the place of the count.
    const count = this.kind.stars().isAtTop(row.id)
      ? paint(texts.get(MAX_LEVEL), WHITE)
      : paint(`${held}`, held < itemCount ? RED : WHITE) + paint(`/${itemCount}`, WHITE);
    fragmentCount.string = isRich ? outlined(count) : count;
  }

  private showUse({ id }: Row): void {
    const { view, kind, controls } = this;
    const isWorn = kind.wornId() === id;
    controls.wear.node.active = kind.stars().isOwned(id) && !isWorn;
    controls.takeOff.node.active = isWorn && kind.takeOff !== undefined;
    if (controls.wornMark) controls.wornMark.active = isWorn;
    // A piece without a star has no skill to lend yet, so the button stays away.
    view.useSkillBtn.node.active = kind.skills !== undefined && kind.stars().starOf(id) > 0;
    view.useSkillLabel.string = texts.get(kind.skills?.().getCurUseSkill() === id ? STOP_USING : USE_SKILL);
  }

  private select(row: Row): void {
    // No drawing here: the model's event brings it, and a second one would be wasted.
    if (this.kind.selection) return this.kind.selection.set(row);
    this.ownSelection = row;
    this.initView();
  }

  /** Selects a piece that may lie beyond the list's edge. */
  private reveal(index: number): void {
    // An index outside the list finds no row, so a step past either end leaves the selection as it
    // was.
    const row = this.rows[index];
    if (!row) return;
    this.select(row);
    // Leaves up to two pieces in sight before the selected one: index 5 scrolls to 3, and indexes
    // 0 to 2 scroll to the start.
    this.view.listView.scrollTo(Math.max(0, index - 2));
  }

  private browse(from: Row, step: number): void {
    const { length } = this.rows;
    const index = this.rows.findIndex(({ id }) => id === from.id) + step;
    // The length is added because % keeps the sign in JavaScript. One step back from index 0 of 5
    // gives (-1 + 5) % 5 = 4, where -1 % 5 would stay -1.
    this.reveal(this.kind.wraps ? (index + length) % length : index);
  }

  private mayPay(row: Row): boolean {
    if (!this.kind.checksFragments) return true;
    const stars = this.kind.stars();
    // Asked before the cost, so that a player at the top star hears of that and not of missing
    // fragments.
    if (stars.isAtTop(row.id)) {
      TipsManager.toastText(MAX_LEVEL);
      return false;
    }
    const { itemId, itemCount } = stars.costOf(row);
    return PlayerHelper.checkEnough(itemId, itemCount, true);
  }

  /**
   * Compares the skill in use with the shown piece. If another piece's skill is in use, only the
   * request to use this one is sent, with no cancelling before it.
   */
  private switchSkill(id: number): void {
    const skills = this.kind.skills?.();
    if (skills?.getCurUseSkill() === id) skills.onCancelUseSkillReq(id);
    else skills?.onUseSkillReq(id);
  }
}
