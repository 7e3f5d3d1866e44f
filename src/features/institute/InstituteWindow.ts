/*
 * Shows the research tree and the panel of the selected node, and passes the player's taps on to
 * `InstituteModel`. The window holds no state of the research: a tap becomes a request, the answer
 * changes the model, and the model's events bring the window to draw itself again. Opening builds
 * the tree once from the tables, jumps to a fitting node from what is already known, and then asks
 * the server for the current state.
 */
import { AdProfitEnum } from "../../config/enums.ts";
import { AssistSysEnum } from "../../config/openEnums.ts";
import type { HomeInstitute } from "../../config/records/home.ts";
import { ScrollView } from "../../engine/widgets/ScrollView.ts";
import { skipToday } from "../../framework/dialogs/notAgainToday.ts";
import { EvalMathHelper } from "../../framework/text/EvalMathHelper.ts";
import { StringUtil } from "../../framework/text/StringUtil.ts";
import { underFinger } from "../../framework/window/underFinger.ts";
import { AdBtnController } from "../../game/common/ads/AdButton.ts";
import { offerSpeedUp, ticketsToCover } from "../../game/common/offers/offerSpeedUp.ts";
import {
  Button,
  DataCache,
  DateHelper,
  GameEvent,
  GeneralItemId as Id,
  Label,
  models,
  Node,
  proxyOf,
  say,
  showCurrencies,
  texts,
  UIController,
  VButton,
  viewOf,
} from "../../game/kit.ts";
import {
  InstituteItemController,
  InstituteLineItemController,
  isRed,
  medalFields,
  showMedal,
} from "./InstituteItem.ts";

/**
 * Rows lie 200 apart with the first at 100, so this holds 18 of them. It does not follow the
 * table: a longer tree needs a larger value.
 */
const TREE_HEIGHT = 3600;
/** The rows that the tree is scrolled to its top and to its bottom for. */
const ROWS = { top: 2, bottom: 17 };

/** What a node does at that level. Its formula may stand behind what it applies to: "35:100*LV". */
function effectText({ descId, logicParam, dataType }: HomeInstitute, level: number): string {
  // "35:100*LV" gives "100*LV", at level 3 thus 300; a text without a colon is the formula as a
  // whole.
  const value = EvalMathHelper.expressionCalc(logicParam.split(":")[1] ?? logicParam, { LV: level });
  // With `dataType` 0 the 300 is shown as it is; otherwise the value counts hundredths of a
  // percent, and 300 becomes 3%.
  return texts.fill(descId, dataType === 0 ? value : `${StringUtil.resultToThousand(value / 100)}%`);
}

export class InstituteView extends viewOf("InstituteView", {
  top: Node,
  closeBtn: Button,
  mainScrollView: ScrollView,
  lineContent: Node,
  itemContent: Node,
  nameLabel: Label,
  item: Node,
  ...medalFields,
  desLabel: Label,
  desLayout: Node,
  afterDesLabel: Label,
  nextDesLabel: Label,
  clock: Node,
  desTimeLabel: Label,
  upgradeContent: Node,
  upgradeNameRT: Label,
  upgradeLvLabel: Label,
  upgradePropertyLabel: Label,
  downTimeLabel: Label,
  adBtn: Node,
  speedBtn: Button,
  familyHelpBtn: VButton,
  unlockNode: Node,
  sureButton: Button,
  sureBtnLabel: Label,
  RedNode_upgrade: Node,
  maxLevel: Node,
  lockNode: Node,
  lockLabel: Label,
}) {}

/** The research tree, and below it the selected node with either its price or the research that runs. */
export class InstituteController extends UIController<InstituteView> {
  /**
   * The question and the place that stores the player's answer must use this same key, or the
   * question would come again.
   */
  static readonly LOCAL_STORE_NO_PROMPT_KEY = "InstituteController.noPrompt";

  private readonly model = models.InstituteModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "Close");
    this.tap("sureButton", "onSureButtonHandler");
    this.tapToSpend("speedBtn", () => this.onSpeedBtnHanlder());
    this.tap("familyHelpBtn", "onFamilyHelpBtnHanlder");
    this.hear(GameEvent.HomeInstituteChangeSelect, this.updateView);
    this.hear(GameEvent.HomeInstituteUpgradeStep, (_event, left) => {
      // The countdown's steps touch this label only; the whole panel need not be drawn for them.
      this.view.downTimeLabel.string = left;
    });
    // Scrolls but keeps the player's selection. The model has cleared `upgradeId` before this
    // event, and with that scanned for the next node that can be started.
    this.hear(GameEvent.HomeInstituteUpgradeFinish, () => this.autoJumpToNext());
    this.hear(GameEvent.HomeInstituteUpdate, this.updateView);
    showCurrencies(this, "top", [Id.FOSSIL, Id.SPEED_UP_TICKET]);
    this.nested("adBtn", AdBtnController).onInitView(AdProfitEnum.RESEARCH_ACCELERATION);
    // From what is known: the gate drops the request if a research has ended a moment ago, and asked by itself.
    this.buildTree();
    this.autoJumpToNext(true);
    // A jump that finds no target selects nothing and sends no event, so the panel is drawn here
    // in any case.
    this.updateView();
    // The answer may be late: by then the player may have chosen a node.
    const { selectItemId } = this.model;
    this.model.infoReq(this.ifOpen(() => this.model.selectItemId === selectItemId && this.autoJumpToNext(true)));
  }

  onSureButtonHandler(): void {
    // Nothing is marked as running here: the model does that when the answer comes, and its events
    // redraw the panel.
    this.model.upgradeNewReq(this.model.selectItemId, () => underFinger.change());
  }

  onSpeedBtnHanlder(): void {
    offerSpeedUp({
      needed: ticketsToCover(this.model.downTimer.residualTime),
      promptKey: InstituteController.LOCAL_STORE_NO_PROMPT_KEY,
      // Neither callback returns to the offer; the new end of the countdown arrives through the
      // model.
      byTickets: (count) => this.speedByItem(count),
      byDiamonds: (price, noPrompt) => this.speedByProp(price, noPrompt),
    });
  }

  /** The research may have ended while the player was being asked. */
  speedByItem(count: number): void {
    if (this.model.isUpgrading) this.model.speedUpItemReq(count);
  }

  speedByProp(diamonds: number, noPrompt = false): void {
    if (!this.model.isUpgrading) return;
    // `BigInt` throws on a fraction, so the price has to be a whole number. The wish not to be
    // asked again is stored only after the payment has succeeded.
    this.model.speedUpPropReq([{ itemId: Id.DIAMOND, itemCount: BigInt(diamonds) }], () => {
      if (noPrompt) skipToday(InstituteController.LOCAL_STORE_NO_PROMPT_KEY);
    });
  }

  onFamilyHelpBtnHanlder(): void {
    const asked = this.ifOpen(() => this.updateView());
    models.FamilyModel.C2SFamilyInviteAssist(AssistSysEnum.SCIENCE_PARK, this.model.familyAssistId, asked);
  }

  /** To the running research, else to the first node that can be started, else to the first that is open. */
  autoJumpToNext(select = false): void {
    const { model } = this;
    const target = DataCache.tables.TbHomeInstitute.get(model.upgradeId) ?? model.curRedCfg ?? model.firstUnlockCfg;
    if (!target) return;
    // The setter's event redraws the panel and moves the frame in the tree.
    if (select) model.selectItemId = target.id;
    // 1 is the top of the tree and 0 the bottom. Row 2 gives 1, row 5 gives 1 - 3 / 15 = 0.8 and
    // row 17 gives 0; row 1 would give more than 1 and is capped.
    const share = Math.min(1, 1 - (target.count.y - ROWS.top) / (ROWS.bottom - ROWS.top));
    this.scheduleOnce(() => this.view.mainScrollView.scrollToPercentVertical(share));
  }

  updateView(): void {
    const { view, model } = this;
    const node = DataCache.tables.TbHomeInstitute.get(model.selectItemId);
    if (!node) return;
    const level = model.levelOf(node.id);
    const isOpen = model.checkUnlock(node);
    const isTop = level >= node.levelLimit;
    view.nameLabel.string = texts.get(node.nameId);
    showMedal(this, view, node);
    this.setGray("item", !isOpen);
    // While any research runs, both the lock and the price give way to `upgradeContent`, whichever
    // node is selected.
    view.lockNode.active = !isOpen && !model.isUpgrading;
    view.lockLabel.string = model.getUnlockTip(node);
    view.unlockNode.active = isOpen && !model.isUpgrading;
    view.maxLevel.active = isTop;
    view.sureButton.node.active = !isTop;
    view.RedNode_upgrade.active = isRed(node);

    // Between the first level and the last, the present effect stands beside the next one;
    // otherwise there is a single text.
    view.desLayout.active = level > 0 && !isTop;
    view.desLabel.node.active = !view.desLayout.active;
    // A node at level 0 shows what its first level will bring, not an effect of nothing.
    view.desLabel.string = view.afterDesLabel.string = effectText(node, Math.max(1, level));
    view.nextDesLabel.string = effectText(node, level + 1);
    this.showStep(node);
    this.showRunning();
  }

  private showStep(node: HomeInstitute): void {
    const { view, model } = this;
    // A step is filed under the level it starts from: at level 3 this is the one that leads to 4.
    // At the top there is none, which empties the price and greys the button.
    const step = model.nextStepOf(node.id);
    view.clock.active = step !== null;
    view.sureBtnLabel.string = step ? StringUtil.numberToThousand(Number(step.item?.itemCount ?? 0)) : "";
    // The table counts in minutes, as the model's countdown also takes it: 90 become 5400 seconds.
    view.desTimeLabel.string = DateHelper.secondsFixedFormatHours(60 * (step?.time ?? 0));
    this.setGray("sureButton", !step || !model.checkItemCanUpgrade(step.id), { deaf: true });
  }

  private showRunning(): void {
    const { view, model } = this;
    const node = DataCache.tables.TbHomeInstitute.get(model.upgradeId);
    // Set before the early return, so that the block also disappears when nothing runs.
    view.upgradeContent.active = model.isUpgrading;
    if (!node) return;
    // The level that the research will reach, not the one the node has now.
    const level = model.levelOf(node.id) + 1;
    view.upgradeNameRT.string = say("正在研究：%s", texts.get(node.nameId));
    view.upgradeLvLabel.string = `Lv.${level}`;
    view.upgradePropertyLabel.string = effectText(node, level);
    // Filled from the timer here, since the next step event may still be to come when the window
    // opens.
    view.downTimeLabel.string = model.downTimer.isRunning ? model.downTimer.formatResidualTime : "";
    // Grey without a family, and also once this research has an assist.
    view.familyHelpBtn.isGray = !models.FamilyModel.familyData.myFamilyId || !!model.familyAssistId;
  }

  private buildTree(): void {
    const { TbHomeInstitute } = DataCache.tables;
    const nodes = TbHomeInstitute.getDataList();
    // One line for each prerequisite, so a node with two of them gets two. Each id must exist in
    // the table, or placing the line's end would throw.
    const links = nodes.flatMap((node) => node.froms.map(({ id }) => ({ node, from: TbHomeInstitute.get(id)! })));
    // Cells and lines listen to the model themselves, so the tree is not built again when levels
    // change.
    this.fillChildren("itemContent", nodes, InstituteItemController, (cell, node) => cell.initData(node));
    this.fillChildren("lineContent", links, InstituteLineItemController, (line, { node, from }) =>
      line.initData(node, from),
    );
    this.view.mainScrollView.content!.transform!.height = TREE_HEIGHT;
  }
}

export class ProxyInstitute extends proxyOf({
  view: InstituteView,
  controller: InstituteController,
  prefab: "uiprefab/InstituteView",
}) {}
