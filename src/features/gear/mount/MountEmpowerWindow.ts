/*
 * Shows the level and bonus of the empower fields, the chance of the next attempt and the item in
 * stock, and sends single or one-key attempts. An answer that names a field and a level opens a
 * small before-and-after window. After either kind of answer the page is drawn again from
 * MountModel. Both windows read a bonus from the same table, first by level and then by field.
 */
import { putMount } from "../../../game/common/gear/putMount.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  PlayerHelper,
  proxyOf,
  RedDef,
  say,
  TipsManager,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import type { MountEmpowerResult } from "../../../net/messages/mounts.ts";
import { hasOne, showCosts, showStock } from "../shared/levelBlock.ts";
import { type Property, propertyName } from "../shared/wording.ts";
import { EMPOWER_FIELDS } from "./MountModel.ts";

const EMPOWER_ITEM = 27;
const LEVEL = 900020007;
const ALL_AT_TOP = 900020098;
/**
 * Rates are in hundredths of a percent, so this value is shown as 100%.
 */
const CERTAIN = 10_000;

/**
 * The row is found by level, the bonus within it by field. A missing row or field gives undefined,
 * which callers must handle.
 */
const propertyOf = (fieldId: number, level: number): Property | undefined =>
  DataCache.tables.TbMountEmpower.get(level)?.propertyMap.get(fieldId);

/** Unlike on the level pages, with all its decimals. */
const exactPercent = (value = 0): string => `${value / 100}%`;

export class MountEmpowerView extends viewOf("MountEmpowerView", {
  spineContent: Node,
  attr1LvLabel: Label,
  attr1DesLabel: Label,
  attr2LvLabel: Label,
  attr2DesLabel: Label,
  attr3LvLabel: Label,
  attr3DesLabel: Label,
  levelLabel: Label,
  probabilityLabel: Label,
  CurrencyItem: Node,
  empowerBtn: Button,
  empowerOneKeyBtn: Button,
  RedNode: Node,
  empowerNeedLabel: Label,
  empowerOneKeyNeedLabel: Label,
}) {}

/** Tries to raise one of three fields. The server picks the field and rolls; every failure betters the next chance. */
export class MountEmpowerController extends UIController<MountEmpowerView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("empowerBtn", () => this.empower("empowerReq"));
    this.tap("empowerOneKeyBtn", () => this.empower("empowerOneKeyReq"));
    this.redMark("RedNode", RedDef.Mount_EmpowerOneKey);
    this.hear(GameEvent.MountUseSkillUpdate, this.initView);
    // Of all that the page shows, only the costs are redone on a backpack change; the mount isn't
    // put up again.
    this.hear(GameEvent.BackpackDataUpdate, this.showNeeds);
    showStock(this, this.view.CurrencyItem, EMPOWER_ITEM);
  }

  initData(): void {
    this.initView();
  }

  initView(): void {
    const { view } = this;
    const model = models.MountModel;
    // The field number is part of the label names, so a further field also needs its own pair of
    // labels in the view.
    for (const fieldId of EMPOWER_FIELDS) {
      const { level } = model.getEmpowerFieldInfo(fieldId);
      const property = propertyOf(fieldId, level);
      // Without a bonus row the labels of this field keep the text they had.
      if (!property) continue;
      view[`attr${fieldId}LvLabel`].string = `${texts.get(LEVEL)}: ${level}`;
      view[`attr${fieldId}DesLabel`].string = say("%s+%s", propertyName(property.t), exactPercent(property.v));
    }
    view.levelLabel.string = say("LV.%s", model.totalEmpowerLevel);
    const rate = DataCache.tables.TbMountEmpowerRate.get(model.totalEmpowerLevel);
    // Failures add to the base rate. With a base of 2000, 500 for a failure and 3 failures the
    // chance is 3500, shown as 35%. Without a rate row it is 0.
    const chance = rate ? rate.successRate + rate.failAddRate * (model.info?.empowerFailCount ?? 0) : 0;
    // The sum grows with the failures and may pass 10,000, so it is held between 0% and 100%.
    view.probabilityLabel.string = exactPercent(Math.min(CERTAIN, Math.max(0, chance)));
    this.showNeeds();
    putMount(this, view.spineContent, model.currId);
  }

  private showNeeds(): void {
    const { empowerNeedLabel, empowerOneKeyNeedLabel } = this.view;
    showCosts([empowerNeedLabel, empowerOneKeyNeedLabel], PlayerHelper.countOf(EMPOWER_ITEM));
  }

  private empower(request: "empowerReq" | "empowerOneKeyReq"): void {
    const model = models.MountModel;
    // Tested before the stock, so a player with nothing left to raise gets this message even
    // without the item.
    if (model.isFullyEmpowered) return TipsManager.toastText(ALL_AT_TOP);
    if (!hasOne(EMPOWER_ITEM)) return;
    model[request](
      this.ifOpen((answer) => {
        // A failed attempt has no field or level and opens no window. The redraw after it still
        // matters, because the failure count changes the chance.
        if (answer.fieldId && answer.level) ProxyMountEmpowerReward.Open((reward) => reward.initView(answer));
        this.initView();
      }),
    );
  }
}

export class ProxyMountEmpower extends proxyOf({
  view: MountEmpowerView,
  controller: MountEmpowerController,
  prefab: "uiprefab/MountEmpowerView",
  isPage: true,
}) {}

export class MountEmpowerRewardView extends viewOf("MountEmpowerRewardView", {
  blockBg: Button,
  titleLabel: Label,
  beforeLabel: Label,
  afterLabel: Label,
}) {}

export class MountEmpowerRewardController extends UIController<MountEmpowerRewardView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
  }

  /**
   * Works from the answer alone. For field 2 at level 4 it sets the bonus of level 3 beside that
   * of level 4. A bonus that isn't in the table reads as 0%, and without the new one the title
   * stays empty.
   */
  initView({ fieldId = 0, level = 0 }: MountEmpowerResult): void {
    const after = propertyOf(fieldId, level);
    this.view.titleLabel.string = after ? `${propertyName(after.t)}:` : "";
    this.view.beforeLabel.string = exactPercent(propertyOf(fieldId, level - 1)?.v);
    this.view.afterLabel.string = exactPercent(after?.v);
  }
}

export class ProxyMountEmpowerReward extends proxyOf({
  view: MountEmpowerRewardView,
  controller: MountEmpowerRewardController,
  prefab: "uiprefab/MountEmpowerRewardView",
  isOutcome: true,
}) {}
