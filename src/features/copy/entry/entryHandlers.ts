// What the entry page does differently for each type of copy.
import { CopyTypeEnum as Copy } from "../../../config/openEnums.ts";
import type { CopyTollgate, CopyType } from "../../../config/records/copies.ts";
import { EvalMathHelper } from "../../../framework/text/EvalMathHelper.ts";
import { DataCache, DateHelper, FunctionManager, models, ResHelper, texts } from "../../../game/kit.ts";
import type { CopyElementResult } from "../../../net/messages/copies.ts";
import { challenge } from "../CopyEnterHelper.ts";
import { ProxyCopyMatch } from "../guard/CopyMatchWindow.ts";
import type { CopyReadyEnterController } from "./CopyReadyEnterWindow.ts";
import { CopyTollgateItemController, type TollgateLook } from "./CopyTollgateItem.ts";
import { growsWithProgress, keyCap, CopyReadEnterStatus as Status, statusOf } from "./tollgateRules.ts";

const Text = {
  locked: 900001321,
  challenge: 900001457,
  doubleRewards: 900003325,
  teamUp: 900003330,
  opensInDays: 900003331,
  firstRewards: 900000978,
  trial: 900000979,
};
const SCROLL_SECONDS = 0.01;

/**
 * Carries the common behaviour, used unchanged by three types. The controller calls initView once
 * for a new handler, then updateView on every refresh. The handler also serves as the page of its
 * rows, which call lookOf to draw and the click methods on a tap. Subclasses call the base method
 * first and then change its result.
 */
export class BaseCopyReadyEnterHandler {
  private readonly tollgates: readonly CopyTollgate[];

  constructor(
    readonly config: CopyType,
    readonly ctrl: CopyReadyEnterController,
  ) {
    // Filtered once, since config tables are the source. The table's order becomes the row order,
    // and copyToggleIndex and scrollTo depend on it.
    this.tollgates = DataCache.tables.TbCopyTollgate.getDataList().filter(({ type }) => type === config.id);
  }

  get copyData(): CopyElementResult | undefined {
    return models.CopyModel.getCopyElementResultById(this.config.id);
  }

  /** Of the current tollgate; -1 without one. */
  get copyToggleIndex(): number {
    // Without stored data the id compared is undefined, which matches no tollgate.
    return this.tollgates.findIndex(({ id }) => id === this.copyData?.maxTollgateId);
  }

  initView(): void {
    const { ctrl, config } = this;
    const { view } = ctrl;
    ctrl.setPicture("bgSprite", ResHelper.getCopyIconPath(`banner_copy${config.id}`));
    view.nameLabel.string = texts.get(config.name);
    view.doubleNode.active = this.isDoubleRewards();
    view.doubleLabel.string = texts.get(Text.doubleRewards);
    // Hidden by default; a subclass that needs the switch shows it after this has run.
    view.toggleNode.active = false;
    view.targetBtn.node.active = view.giftBtn.node.active = true;
    const key = models.CopyModel.GetRedDotNameByType(config.id);
    // A type without a red dot name gets no marks. Otherwise the name is the prefix of both, with
    // "_Mission" and "_Gift" added.
    if (!key) return;
    ctrl.redMark("RedNode_target", `${key}_Mission`);
    ctrl.redMark("RedNode_gift", `${key}_Gift`);
  }

  isDoubleRewards(): boolean {
    // An index of -1 reads undefined, so a missing current tollgate means no double rewards.
    return this.tollgates[this.copyToggleIndex]?.rewards.some(growsWithProgress) ?? false;
  }

  updateView(): void {
    const { ctrl, config } = this;
    const shop = DataCache.tables.TbShop.get(config.shopId);
    // Without a shop row the gift button keeps the state that initView gave it.
    if (shop) ctrl.view.giftBtn.node.active = FunctionManager.instance.IsOpen(shop.functionOpen);
    ctrl.view.diamondItem.active = !!config.item;
    if (config.item) ctrl.SetCurrencyItem(config.item.itemId, keyCap(config));
    ctrl.fillList("listView", this.tollgates, CopyTollgateItemController, (row, tollgate) => row.show(tollgate, this));
  }

  scrollTo(): void {
    // The first row gives -1 and a missing tollgate -2; both are raised to 0, the top of the list.
    this.ctrl.view.listView.scrollTo(Math.max(0, this.firstRowInView()), SCROLL_SECONDS);
  }

  /** The row that can be swept stands above the open one. */
  protected firstRowInView(): number {
    // With the current tollgate at index 5 the list starts at row 4.
    return this.copyToggleIndex - 1;
  }

  /**
   * Computed again for each row on each refresh, with the status taken from the current copyData,
   * so the look must not be cached across a sweep or a win.
   */
  lookOf(tollgate: CopyTollgate): TollgateLook {
    return {
      status: statusOf(tollgate, this.config, this.copyData),
      rewards: tollgate.rewards,
      lockText: texts.get(Text.locked),
      challengeText: Text.challenge,
    };
  }

  onClickWeep(tollgateId: number): void {
    // A truthy answer redraws the whole page, because the keys and the statuses of the rows may
    // both have changed.
    models.CopyModel.raidReq(
      tollgateId,
      this.ctrl.ifOpen(({ value }) => value && this.ctrl.updateView()),
    );
  }

  /** The page stays open beneath the fight. */
  onClickChallenge(tollgateId: number): void {
    challenge(
      tollgateId,
      this.ctrl.ifOpen(() => this.onClickChallengeFinish()),
    );
  }

  /**
   * A hook run from the callback of challenge; the base has nothing to do there.
   */
  protected onClickChallengeFinish(): void {}
}

/** The guard: its levels open with the server's days, and a team is gathered before the fight. */
class Copy4ReadyEnterHandler extends BaseCopyReadyEnterHandler {
  protected override firstRowInView(): number {
    // Once the current tollgate is passed it takes the top row itself: index 5 gives row 5 instead
    // of 4.
    return this.copyData?.tollgatePassed ? this.copyToggleIndex : super.firstRowInView();
  }

  override lookOf(tollgate: CopyTollgate): TollgateLook {
    const look = { ...super.lookOf(tollgate), challengeText: Text.teamUp };
    const { unlockParam, unlockParam2: daysALevel } = this.config;
    if (!unlockParam) return look;
    const DAY = DateHelper.GetOpenServerDay();
    // Only the next level to open gets the countdown; other locked levels keep the general text.
    // If the expression were DAY / 3, day 7 would give 2.33, floored to 2, so level 3 is the one.
    if (tollgate.level !== Math.floor(EvalMathHelper.expressionCalc(unlockParam, { DAY })) + 1) return look;
    // With 3 days a level, day 7 leaves 3 - 1 = 2 days. Day 6 leaves 3, not 0, because a new span
    // has just begun.
    return { ...look, lockText: texts.fill(Text.opensInDays, daysALevel - (DAY % daysALevel)) };
  }

  override onClickChallenge(tollgateId: number): void {
    // The lobby opens instead of a fight, so challenge and its finishing hook are not run from
    // here.
    ProxyCopyMatch.Open((lobby) => lobby.initData(tollgateId));
  }
}

/** The refit factory. Its switch is stored only when a fight starts, and until then no redrawing may turn it back. */
class Copy5ReadyEnterHandler extends BaseCopyReadyEnterHandler {
  override initView(): void {
    super.initView();
    const { toggleNode, toggle } = this.ctrl.view;
    // Must follow the base method, which hides this node.
    toggleNode.active = true;
    toggle.isChecked = models.CopyModel.isRefitFactoryAutoCollect;
  }

  protected override onClickChallengeFinish(): void {
    models.CopyModel.setRefitFactoryIsAutoCollect(this.ctrl.view.toggle.isChecked);
  }
}

/** The class trials: each is won once, by who has completed the title that it asks for. */
class Copy6ReadyEnterHandler extends BaseCopyReadyEnterHandler {
  override updateView(): void {
    super.updateView();
    const { giftBtn, targetBtn, doubleNode, doubleLabel } = this.ctrl.view;
    // Must follow the base method, which may show the gift button again on each refresh. For the
    // same reason this is done here and not once in initView.
    giftBtn.node.active = targetBtn.node.active = false;
    doubleNode.active = true;
    doubleLabel.string = texts.get(Text.firstRewards);
  }

  override lookOf(tollgate: CopyTollgate): TollgateLook {
    const { TitleModel } = models;
    // Depends on the player and not on the tollgate, so it is the same for all rows.
    const isBarred = !TitleModel.checkMissionAndUpgradeFinish();
    const look = { ...super.lookOf(tollgate), challengeText: Text.trial, isBarred };
    const title = DataCache.tables.TbTitle.get(Number(tollgate.preParam));
    // Without a matching title the row keeps its level, ordinary rewards and base status, though
    // it still has the trial text and the bar.
    if (!title) return look;
    // A player with title 3 finds the trial for title 4 locked. While titleInfo is undefined
    // nothing is locked on this ground.
    const isAboveHim = TitleModel.titleInfo !== undefined && TitleModel.getTitleId() < title.id;
    // The lock is tested first and overrides the base status. A trial can't be repeated, so what
    // would be a sweep elsewhere is shown as passed.
    const status = isAboveHim ? Status.LOCK : look.status === Status.SWEEP ? Status.PASSED : look.status;
    return { ...look, status, title, rewards: tollgate.firstRewards };
  }
}

/**
 * Holds classes, not instances, because each opened page builds its own handler with its config
 * and controller. A type absent here yields undefined, and the page then has no handler.
 */
export const entryHandlers: Partial<Record<Copy, typeof BaseCopyReadyEnterHandler>> = {
  [Copy.CHASE_THIEF]: BaseCopyReadyEnterHandler,
  [Copy.MONSTER_INVADE]: BaseCopyReadyEnterHandler,
  [Copy.MAGIC_NET]: BaseCopyReadyEnterHandler,
  [Copy.GUARD_PRINCESS]: Copy4ReadyEnterHandler,
  [Copy.REFIT_FACTORY]: Copy5ReadyEnterHandler,
  [Copy.FACTION_TRANSFER]: Copy6ReadyEnterHandler,
};
