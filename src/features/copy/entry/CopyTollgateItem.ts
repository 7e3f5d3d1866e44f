/*
 * Draws one row of the tollgate list: its score, level or title, rewards, and the control that
 * fits its status. The row decides none of this itself; show asks the page for a TollgateLook and
 * turns it into visible nodes. It also remembers the page and the tollgate id, because taps are
 * registered once and must reach the page with whatever tollgate the row shows at that time. The
 * page can be any object with the few members of Page, which keeps the row independent of the
 * handler classes.
 */
import type { ItemDataFormula } from "../../../config/records/beans.ts";
import type { Title } from "../../../config/records/classes.ts";
import type { CopyTollgate, CopyType } from "../../../config/records/copies.ts";
import { StringUtil } from "../../../framework/text/StringUtil.ts";
import { AdBtnController } from "../../../game/common/ads/AdButton.ts";
import {
  Button,
  DataCache,
  Label,
  Node,
  PropItem2Controller,
  ResHelper,
  Sprite,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { leastOf, CopyReadEnterStatus as Status } from "./tollgateRules.ts";

export class CopyTollgateItem extends viewOf("CopyTollgateItem", {
  headItem: Sprite,
  fightingLabel: Label,
  levelLabel: Label,
  factionNode: Node,
  titleSprite: Sprite,
  titleLabel: Label,
  rewardLayout: Node,
  sweepButton: Button,
  sweepCost: Node,
  sweepIcon: Sprite,
  sweepCount: Label,
  challengeButton: Button,
  challengeLabel: Label,
  challengeCost: Node,
  challengeIcon: Sprite,
  challengeCount: Label,
  adButton: Node,
  lockNode: Node,
  unlockLabel: Label,
  passedNode: Node,
}) {}

/** All that the copy types decide about a row. */
export interface TollgateLook {
  readonly status: Status;
  readonly rewards: readonly ItemDataFormula[];
  /**
   * A finished string, since it may contain a computed number, unlike challengeText, which is a
   * text id that the row looks up.
   */
  readonly lockText: string;
  readonly challengeText: number;
  /** The challenge is shown, and can't be taken yet. */
  readonly isBarred?: boolean;
  /** Stands in the place of the level. */
  readonly title?: Title;
}

interface Page {
  readonly config: CopyType;
  lookOf(tollgate: CopyTollgate): TollgateLook;
  onClickWeep(tollgateId: number): void;
  onClickChallenge(tollgateId: number): void;
}

/** A tollgate with its rewards, and the one control of its status. */
export class CopyTollgateItemController extends UIController<CopyTollgateItem> {
  static override readonly View = CopyTollgateItem;
  private page: Page | undefined;
  private tollgateId = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("sweepButton", () => this.page?.onClickWeep(this.tollgateId));
    this.tap("challengeButton", () => this.page?.onClickChallenge(this.tollgateId));
  }

  /**
   * The row may be shown again with another tollgate, so labels and nodes are set in both
   * directions, on and off, and not just when they apply.
   */
  show(tollgate: CopyTollgate, page: Page): void {
    this.page = page;
    this.tollgateId = tollgate.id;
    const { view } = this;
    const { status, rewards, lockText, challengeText, isBarred = false, title } = page.lookOf(tollgate);
    this.setPicture("headItem", ResHelper.getCopyIconPath(`item_copy${tollgate.type}`));
    view.fightingLabel.string = StringUtil.numberToThousand(tollgate.scoreShow);
    // Either the level or the title is shown. A title empties this label, and its absence empties
    // the title label below.
    view.levelLabel.string = title ? "" : String(tollgate.level);
    view.factionNode.active = title !== undefined;
    this.setPicture("titleSprite", title && ResHelper.getTitlePath(title.titleResource));
    view.titleLabel.string = title ? texts.get(title.name) : "";
    // Rewards are passed through leastOf before they reach the cell, because the table holds them
    // with a count formula.
    this.fillChildren("rewardLayout", rewards, PropItem2Controller, (cell, reward) => cell.onSetData(leastOf(reward)));

    // Each of the five nodes is compared with the same single status, so at most one of them is
    // visible.
    view.sweepButton.node.active = status === Status.SWEEP;
    view.challengeButton.node.active = status === Status.CHALLENGE;
    view.adButton.active = status === Status.AD;
    view.passedNode.active = status === Status.PASSED;
    view.lockNode.active = status === Status.LOCK;
    view.unlockLabel.string = lockText;
    view.challengeLabel.string = texts.get(challengeText);
    // Set on each call, with false for ordinary rows, so the grey of an earlier barred tollgate
    // does not remain.
    this.setGray("challengeButton", isBarred, { deaf: true });
    this.showCost(page.config);
    // The ad button is set up only for rows that show it; the others never ask for its nested
    // controller.
    if (status === Status.AD) this.nested("adButton", AdBtnController).onInitView(page.config.adProfitId);
  }

  private showCost({ item }: CopyType): void {
    const icon = item && DataCache.tables.TbGeneralItem.get(item.itemId)?.icon;
    // Sweeping and challenging cost the same item and count. The names are composed, "sweep"
    // giving sweepCost, sweepCount and sweepIcon, so the view's fields must keep this pattern.
    // Without an item the cost is hidden and the count is empty.
    for (const button of ["sweep", "challenge"] as const) {
      this.view[`${button}Cost`].active = !!item;
      this.view[`${button}Count`].string = String(item?.itemCount ?? "");
      this.setPicture(`${button}Icon`, icon);
    }
  }
}
