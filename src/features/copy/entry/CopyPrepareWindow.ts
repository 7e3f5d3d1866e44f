/*
 * Shows one tollgate of a copy type at a time, with arrows to its neighbours and buttons to sweep,
 * fight or watch an ad. The opener calls initData, which stores the type, then has show draw the
 * highest tollgate reached and showKeys draw the key count and the buttons that it allows. The
 * type and the tollgate are the shared state: show replaces the tollgate, and the tap handlers
 * read both at the moment of the tap. Rewards are drawn by a small cell controller, one for each
 * reward of the tollgate.
 */
import { CopyTypeEnum } from "../../../config/openEnums.ts";
import type { ItemDataFormula } from "../../../config/records/beans.ts";
import type { CopyTollgate, CopyType } from "../../../config/records/copies.ts";
import { StringUtil } from "../../../framework/text/StringUtil.ts";
import { ProxyAd } from "../../../game/common/ads/AdWindow.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  Sprite,
  say,
  TipsManager,
  Toggle,
  texts,
  UIController,
  UITweenType,
  viewOf,
} from "../../../game/kit.ts";
import { challenge } from "../CopyEnterHelper.ts";
import { showRules, showTag } from "../list/CopyCard.ts";
import { growsWithProgress, hasKey, keyCap, leastOf } from "./tollgateRules.ts";

const NO_ADS_LEFT = 900010007;

export class CopyPrepareReward extends viewOf("CopyPrepareReward", {
  nameLabel: Label,
  countLabel: Label,
  iconSprite: Sprite,
}) {}

class CopyPrepareRewardController extends UIController<CopyPrepareReward> {
  static override readonly View = CopyPrepareReward;

  show(reward: ItemDataFormula): void {
    const item = DataCache.tables.TbGeneralItem.get(reward.itemId);
    const least = StringUtil.numberToThousand(Number(leastOf(reward).itemCount));
    this.view.nameLabel.string = item ? texts.get(item.nameId) : "";
    // A reward that grows with progress shows its least amount, grouped in thousands. Any other
    // prints its formula text as it stands, so "500" reads "x500".
    this.view.countLabel.string = `x${growsWithProgress(reward) ? least : reward.itemCountFormula}`;
    this.setPicture("iconSprite", item?.icon);
  }
}

export class CopyPrepareView extends viewOf("CopyPrepareView", {
  blockBg: Node,
  closeBtn: Button,
  titleLabel: Label,
  borderSprite: Sprite,
  iconSprite: Sprite,
  tipsBtn: Button,
  currLevel: Label,
  leftBtn: Button,
  rightBtn: Button,
  rewardLayout: Node,
  currencyLabel: Label,
  currencyIcon: Sprite,
  raidButton: Button,
  adButton: Button,
  adCountLabel: Label,
  enterButton: Button,
  toggleNode: Node,
  toggle: Toggle,
}) {}

/** The older way into a copy, one tollgate at a time. Nothing leads here since the entry page has come. */
export class CopyPrepareController extends UIController<CopyPrepareView> {
  private type: CopyType | undefined;
  private tollgate: CopyTollgate | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "Close");
    this.tap("tipsBtn", () => this.type && showRules(this.type));
    // Before a tollgate is set the id is undefined, which show turns into 0 by its default. An id
    // without a table row changes nothing.
    this.tap("leftBtn", () => this.show(this.tollgate?.fromId));
    this.tap("rightBtn", () => this.show(this.tollgate?.nextId));
    this.tap("raidButton", "onRaidButtonHandler");
    this.tap("enterButton", "onEnterButtonHandler");
    this.tap("adButton", "onAdButtonHandler");
    this.hear(GameEvent.AdInfoChange, this.showKeys);
  }

  override OnDispose(): void {
    // The toggle is stored on closing, and only for the refit factory. For other types it is
    // hidden, and storing it would overwrite the player's choice.
    if (this.isRefit) models.CopyModel.setRefitFactoryIsAutoCollect(this.view.toggle.isChecked);
    super.OnDispose();
  }

  initData(copyType: CopyTypeEnum): void {
    // The type comes first because isRefit and highestId are derived from it. A type missing from
    // the table ends the setup here, with nothing drawn.
    this.type = DataCache.tables.TbCopyType.get(copyType);
    if (!this.type) return;
    const { titleLabel, toggleNode, toggle } = this.view;
    titleLabel.string = texts.get(this.type.name);
    toggleNode.active = this.isRefit;
    toggle.isChecked = models.CopyModel.isRefitFactoryAutoCollect;
    showTag(this, this.type);
    this.show(this.highestId);
    this.showKeys();
  }

  /** It is the tollgate before the shown one that is swept. */
  onRaidButtonHandler(): void {
    if (!this.tollgate?.fromId) return TipsManager.toast(say("通关当前难度后解锁扫荡功能"));
    // The keys are redrawn only when the answer carries a truthy value; otherwise the shown count
    // stays.
    models.CopyModel.raidReq(
      this.tollgate.id - 1,
      this.ifOpen(({ value }) => value && this.showKeys()),
    );
  }

  onEnterButtonHandler(): void {
    if (!this.tollgate) return;
    // Closing waits for the callback of challenge, so a tap alone does not close the window.
    challenge(
      this.tollgate.id,
      this.ifOpen(() => this.Close()),
    );
  }

  onAdButtonHandler(): void {
    if (this.type && adsLeft(this.type) > 0) ProxyAd.OpenAdView(this.type.adProfitId);
    else TipsManager.toastText(NO_ADS_LEFT);
  }

  private get isRefit(): boolean {
    return this.type?.id === CopyTypeEnum.REFIT_FACTORY;
  }

  private get highestId(): number {
    // Without a stored result this is 0, which also keeps the right arrow hidden.
    return models.CopyModel.getCopyElementResultById(this.type?.id ?? 0)?.maxTollgateId ?? 0;
  }

  private show(tollgateId = 0): void {
    const tollgate = DataCache.tables.TbCopyTollgate.get(tollgateId);
    // Leaving before the field is set keeps the stored tollgate and the drawn one the same.
    if (!tollgate) return;
    this.tollgate = tollgate;
    const { currLevel, leftBtn, rightBtn } = this.view;
    currLevel.string = String(tollgate.level);
    leftBtn.node.active = tollgate.fromId !== 0;
    // With 12 as the highest id, tollgate 11 has a right arrow and 12 has none. This compares ids,
    // so they must rise along nextId.
    rightBtn.node.active = tollgateId < this.highestId;
    // Grey under the same condition that makes onRaidButtonHandler answer with a toast: no
    // tollgate comes before this one.
    this.setGray("raidButton", tollgate.fromId === 0);
    this.fillChildren("rewardLayout", tollgate.rewards, CopyPrepareRewardController, (cell, one) => cell.show(one));
  }

  private showKeys(): void {
    const { type, view } = this;
    if (!type) return;
    const itemId = type.item?.itemId ?? 0;
    this.setPicture("currencyIcon", DataCache.tables.TbGeneralItem.get(itemId)?.icon);
    view.currencyLabel.string = `${models.LoginModel.getBackItemById(itemId)}/${keyCap(type)}`;
    // The ad button takes the place of the sweep and fight buttons when there is no key, so the
    // two groups are never shown together.
    view.enterButton.node.active = view.raidButton.node.active = hasKey(type);
    view.adButton.node.active = !hasKey(type);
    view.adCountLabel.string = `${adsLeft(type)}/${type.recoverLimit}`;
  }
}

/**
 * With a limit of 3 and 1 ad counted, 2 are left and the label reads "2/3". A missing ad record
 * counts as none watched.
 */
const adsLeft = ({ recoverLimit, adProfitId }: CopyType): number =>
  recoverLimit - (models.AdModel.getAdMapById(adProfitId)?.count ?? 0);

export class ProxyCopyPrepare extends proxyOf({
  view: CopyPrepareView,
  controller: CopyPrepareController,
  prefab: "uiprefab/CopyPrepareView",
  tween: UITweenType.scale,
}) {}
