/*
 * Draws one relic plan at a time, with the bonus of all owned relics and the price of the next
 * search. Opening wires the buttons and events, finds the current plan's place in the list and
 * then calls refresh, which redraws everything, the plan included. The shown plan is held twice:
 * planIndex is its place in the list, and the model's selectPlanId is its id. showPlan derives the
 * second from the first, so code that changes planIndex has to call it afterwards. Requests go
 * through the model, and their results come back as events or callbacks.
 */
import { ProxyChangeInpute } from "../../framework/dialogs/ChangeInpute.ts";
import {
  Button,
  DataCache,
  GameEvent,
  type ItemAmount,
  Label,
  models,
  Node,
  PlayerHelper,
  proxyOf,
  RedDef,
  Sprite,
  showCurrencies,
  showPrice,
  TipsManager,
  texts,
  UIController,
  UITweenType,
  viewOf,
} from "../../game/kit.ts";
import { ProxySkillSettingList } from "../skills/delays/SkillSettingListWindow.ts";
import { ProxyHalidomFindNew } from "./HalidomFindNewWindow.ts";
import { ProxyHalidomHandbook } from "./HalidomHandbookWindow.ts";
import { ProxyHalidomInfo } from "./HalidomInfoWindow.ts";
import { HalidomItemController } from "./HalidomItem.ts";
import { bonusOf, bonusText, planRows } from "./relics.ts";

const Text = { usePlan: 900020115, noBonus: 900001106, ownedBonus: 900010015, noRelic: 900001112 };
const PICKER = { width: 330, ground: "uiatlas/atlas_common/bg_xialakuang" };

const slotFields = {
  halidomItem01: Node,
  halidomItem02: Node,
  halidomItem03: Node,
  halidomItem04: Node,
  halidomItem05: Node,
  halidomItem06: Node,
  halidomItem07: Node,
};
/**
 * The order of the keys is the order of the slots: index 0 is position 1, and so on up to 7.
 */
export const slotNames = Object.keys(slotFields) as (keyof typeof slotFields)[];

export class HalidomView extends viewOf("HalidomView", {
  blockBg: Node,
  closeBtn: Button,
  ...slotFields,
  handbookButton: Button,
  searchButton: Button,
  findRedNode: Node,
  costIcon: Sprite,
  costLabel: Label,
  useing: Node,
  usePlanButton: Button,
  sureButtonLabel: Label,
  halidomCountLabel: Label,
  propNameLabel: Label,
  propNumberLabel: Label,
  renameBtn: Button,
  planBtn: Button,
  arrow: Node,
  planLabel: Label,
  currencyItem: Node,
}) {}

/** The seven slots of one plan, which needn't be the one in use, and the search for the next relic. */
export class HalidomController extends UIController<HalidomView> {
  private readonly model = models.HalidomModel;
  /** The place of the shown plan in the list. */
  private planIndex = 0;

  /**
   * Here id is the plan's own number from the table, not its place in this list. An empty name
   * falls back to the table's text just as a missing one does.
   */
  private get halidomPlan(): { id: number; name: string }[] {
    return planRows().map(({ planIndex: id, planName }) => ({
      id,
      name: this.model.planOf(id)?.planName || texts.get(planName),
    }));
  }

  /** None when all are found. */
  private get costData(): ItemAmount | null | undefined {
    // The row's key is the number of relics already found: with 33 owned, row 33 prices the 34th.
    // Past the last row there is no cost.
    return DataCache.tables.TbHalidomDraw.get(this.model.getHalidomCount())?.itemData;
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view, model } = this;
    this.tap("blockBg", "Close");
    this.tap("closeBtn", "Close");
    this.tap("handbookButton", () => ProxyHalidom.OpenHandbook());
    this.tap("searchButton", () => this.onSearch());
    this.tap("usePlanButton", () => model.onHalidomChangePlanReq(model.selectPlanId));
    this.tap("renameBtn", () => this.onRename());
    this.tap("planBtn", () => this.onPickPlan());
    // The slot's item is fetched at the tap, so it is asked for what it shows then, not at wiring
    // time.
    for (const slot of slotNames) this.tap(slot, () => this.onSlot(this.nested(slot, HalidomItemController)));
    this.redMark("findRedNode", RedDef.Red_Halidom_Find);
    this.hear(GameEvent.HalidomInfoUpdate, this.refresh);
    this.hear(GameEvent.HalidomFindSuccess, (_event, id) =>
      ProxyHalidom.OpenHalidomFineNew((found) => found.onInitView(id)),
    );
    this.hear(GameEvent.PlanClose, () => this.setPicking(false));
    // The event carries a place in the list, not a plan id: selectIndex 2 shows the third plan.
    this.hear(GameEvent.PlanSwitchSuccess, (_event, { selectIndex }) => {
      this.setPicking(false);
      this.planIndex = selectIndex;
      this.showPlan();
    });
    // The selection lives in the model and outlasts this window. Without the reset, a plan that
    // was only looked at would stay selected. curPlan is read at closing time, not at opening.
    this.onDispose(() => {
      model.selectPlanId = model.curPlan;
    });

    view.sureButtonLabel.string = texts.get(Text.usePlan);
    // findIndex gives -1 when the current plan isn't listed; the first plan is shown then. This
    // has to precede refresh, which draws the plan at planIndex.
    this.planIndex = Math.max(
      0,
      this.halidomPlan.findIndex(({ id }) => id === model.curPlan),
    );
    this.refresh();
  }

  /**
   * The item decides which relic its slot stands for. That needn't be a worn one: a slot with
   * nothing on can still open the details of an owned relic.
   */
  private onSlot({ halidomCfg: relic }: HalidomItemController): void {
    if (relic) ProxyHalidom.OpenHalidomInfo((details) => details.onInitView(relic));
    else TipsManager.toastText(Text.noRelic);
  }

  private onSearch(): void {
    const cost = this.costData;
    // Without a cost nothing is left to find; in both cases no request is sent.
    if (!cost || !PlayerHelper.canPay(cost, true, true)) return;
    this.model.onFindHalidomReq(cost.itemId, Number(cost.itemCount));
  }

  private onRename(): void {
    // Fixed when the dialog opens, so the name goes to this plan even if another is selected
    // before it is confirmed.
    const planId = this.model.selectPlanId;
    // The answer comes later, when this window or the dialog may be gone, hence ifOpen around both
    // callbacks.
    const redraw = this.ifOpen(() => this.showPlan());
    ProxyChangeInpute.Open((dialog) => {
      const close = dialog.ifOpen(() => ProxyChangeInpute.Close());
      dialog.initView((name) =>
        this.model.onHalidomRenamePlanReq(planId, name, () => {
          redraw();
          close();
        }),
      );
    });
  }

  private onPickPlan(): void {
    const { halidomPlan, planIndex } = this;
    const from = this.view.planBtn.node.worldPosition;
    this.setPicking(true);
    ProxySkillSettingList.Open((picker) =>
      picker.onInitPlan(halidomPlan, planIndex, from, PICKER.width, PICKER.ground),
    );
  }

  /**
   * Opening the list turns the arrow to 0; both ways out of it, PlanClose and PlanSwitchSuccess,
   * turn it back to 180.
   */
  private setPicking(isPicking: boolean): void {
    this.view.arrow.angle = isPicking ? 0 : 180;
  }

  private refresh(): void {
    const { view, model, costData: cost } = this;
    const { TbHalidom, TbHalidomDraw } = DataCache.tables;
    const { owned } = model;
    // Every owned relic counts at its own level, worn or not, so switching plans doesn't change
    // this sum.
    const bonus = owned.reduce((sum, relic) => sum + bonusOf(relic, model.getHalidomLv(relic.id)), 0);
    this.showPlan();
    view.propNameLabel.string = texts.get(bonus === 0 ? Text.noBonus : Text.ownedBonus);
    view.propNumberLabel.string = bonus === 0 ? "" : bonusText(bonus);
    view.halidomCountLabel.string = `${owned.length}/${TbHalidom.getDataList().length}`;
    view.searchButton.node.active = !!cost;
    showPrice(this, "costLabel", cost, { icon: "costIcon" });
    // With all relics found there is no cost, so the first row's currency keeps the display
    // filled.
    const currency = cost ?? TbHalidomDraw.get(0)?.itemData;
    showCurrencies(this, "currencyItem", currency ? [currency.itemId] : []);
  }

  /** Also takes the model back to the shown plan: every info puts it on the current one. */
  private showPlan(): void {
    const { view, model } = this;
    const plan = this.halidomPlan[this.planIndex];
    // An index outside the list leaves both the drawing and the model's selection as they were.
    if (!plan) return;
    model.selectPlanId = plan.id;
    view.planLabel.string = plan.name;
    view.useing.active = plan.id === model.curPlan;
    view.usePlanButton.node.active = !view.useing.active;
    // A plan that the model doesn't know is drawn with seven empty slots. A missing entry is read
    // as id 0, which also marks an empty slot.
    const held = model.planOf(plan.id)?.halidomConfigId ?? [];
    for (const [index, slot] of slotNames.entries()) {
      this.nested(slot, HalidomItemController).showSlot(DataCache.tables.TbHalidom.get(held[index] ?? 0), index + 1);
    }
  }
}

export class ProxyHalidom extends proxyOf({
  view: HalidomView,
  controller: HalidomController,
  prefab: "uiprefab/HalidomView",
  tween: UITweenType.scale,
}) {
  /**
   * Called as a method of ProxyHalidom, an unbound Open would get ProxyHalidom as its this, not
   * the proxy of the window to be opened.
   */
  static readonly OpenHandbook = ProxyHalidomHandbook.Open.bind(ProxyHalidomHandbook);
  static readonly OpenHalidomInfo = ProxyHalidomInfo.Open.bind(ProxyHalidomInfo);
  static readonly OpenHalidomFineNew = ProxyHalidomFindNew.Open.bind(ProxyHalidomFindNew);
}
