/*
 * Lets the player page through the relics of one type, strengthen them and equip them. onInitView
 * fixes the list and its order, and select moves the index and calls draw, which reads everything
 * else afresh from the model. The buttons only send requests; the window changes when the model
 * reports HalidomInfoUpdate, and that redraw keeps list and index, so the same relic stays in
 * view.
 */
import type { Halidom } from "../../config/records/relics.ts";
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
  ResHelper,
  Sprite,
  showCurrencies,
  showPrice,
  texts,
  UIController,
  UITweenType,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";
import { HalidomItemController } from "./HalidomItem.ts";
import { bonusOf, bonusText, describe, relicsOfType } from "./relics.ts";

const Text = { strengthen: 900001109, equip: 900001110, equipped: 900001113, notOwned: 900001114, top: 900010016 };

export class HalidomInfo extends viewOf("HalidomInfo", {
  blockBg: Node,
  closeBtn: Button,
  strengthenBtn: Button,
  strengthenLabel: Label,
  costIcon: Sprite,
  costLabel: Label,
  strengthenRedNode: Node,
  equipBtn: Button,
  equipLabel: Label,
  getBtn: Button,
  propNumberLabel: Label,
  descLabel: Label,
  halidomIcon: Sprite,
  lvLabel: Label,
  nextHalidomBtn: Button,
  preHalidomBtn: Button,
  nameLabel: Label,
  currencyItem: Node,
  halidomTypeScrollView: VirtualList,
  halidomTypeLabel: Label,
}) {}

/** One relic among the others of its type: what it does, strengthening it, and putting it into the shown plan. */
export class HalidomInfoController extends UIController<HalidomInfo> {
  private readonly model = models.HalidomModel;
  /** The owned ones first. */
  private halidomListData: Halidom[] = [];
  /**
   * Points into halidomListData. The shown relic and its cost are both derived from it, so it is
   * only moved through select, which also redraws.
   */
  private index = 0;

  private get halidomCfg(): Halidom | undefined {
    return this.halidomListData[this.index];
  }

  /** None at the highest level. */
  private get costData(): ItemAmount | null | undefined {
    // The row of the present level holds the price of the next one. A relic that is not owned
    // counts as level 0 here.
    return DataCache.tables.TbHalidomUpGrade.get(this.model.getHalidomLv(this.halidomCfg?.id ?? 0))?.itemData;
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The way to get a relic leads nowhere further from here: its button just closes the window,
    // like the other two.
    for (const way of ["blockBg", "closeBtn", "getBtn"] as const) this.tap(way, "Close");
    this.tap("strengthenBtn", () => this.onStrengthen());
    this.tap("equipBtn", () => this.onEquip());
    this.tap("nextHalidomBtn", () => this.select(this.index + 1));
    this.tap("preHalidomBtn", () => this.select(this.index - 1));
    this.hear(GameEvent.HalidomInfoUpdate, this.draw);
  }

  /** Begins with the relic if the shown plan holds it, else with the first of its type. */
  onInitView(relic: Halidom): void {
    const { model } = this;
    const lacks = ({ id }: Halidom): number => Number(!model.owns(id));
    // Owned relics score 0 and the others 1, so the owned come first. The sort is stable and keeps
    // the order of relicsOfType within both groups.
    this.halidomListData = relicsOfType(relic.position).sort((a, b) => lacks(a) - lacks(b));
    // indexOf compares by identity, so the caller has to pass the row from the table and not a
    // copy.
    this.select(model.holds(model.selectPlanId, relic.id) ? this.halidomListData.indexOf(relic) : 0);
  }

  private select(index: number): void {
    const { length } = this.halidomListData;
    // Adding the length first keeps a step to the left from going negative: with 5 relics, -1
    // becomes 4 and 5 becomes 0. An empty list gives NaN, which finds no relic, and draw then
    // stops.
    this.index = (index + length) % length;
    this.draw();
  }

  private onStrengthen(): void {
    const { halidomCfg: relic, costData: cost } = this;
    // At the highest level there is no cost, so a tap ends here without a request.
    if (!relic || !cost || !PlayerHelper.canPay(cost, true)) return;
    this.model.onUpHalidomReq(relic.id, cost.itemId, Number(cost.itemCount));
  }

  private onEquip(): void {
    const relic = this.halidomCfg;
    // Positions count from 1 and the slots of a plan from 0, so a relic of position 3 goes into
    // slot 2.
    if (relic) this.model.onPutOnHalidomReq(relic.id, relic.position - 1);
  }

  private draw(): void {
    const { view, model, halidomCfg: relic } = this;
    if (!relic) return;
    const isOwned = model.owns(relic.id);
    // A relic not yet found is described as it would be at level 1, since the model would report
    // level 0 for it.
    const level = isOwned ? model.getHalidomLv(relic.id) : 1;
    view.halidomTypeLabel.string = texts.get(relic.positionName);
    view.nameLabel.string = texts.get(relic.nameId);
    this.setPicture("halidomIcon", ResHelper.getHalidomPath(relic.icon));
    view.lvLabel.string = isOwned ? `Lv.${level}` : texts.get(Text.notOwned);
    view.propNumberLabel.string = bonusText(bonusOf(relic, level));
    view.descLabel.string = describe(relic, level);
    view.getBtn.node.active = !isOwned;
    // An owned relic offers strengthening and equipping, any other one only the get button. That
    // is why the actions are drawn just for owned ones.
    view.strengthenBtn.node.active = view.equipBtn.node.active = isOwned;
    if (isOwned) this.drawActions(relic, level);
    this.drawList();
  }

  private drawActions(relic: Halidom, level: number): void {
    const { view, model, costData: cost } = this;
    if (cost) showCurrencies(this, "currencyItem", [cost.itemId]);
    showPrice(this, "costLabel", cost, { icon: "costIcon" });
    // Without a next level both parts of the price disappear, and the button turns grey and names
    // the top level instead.
    view.costLabel.node.active = view.costIcon.node.active = !!cost;
    view.strengthenLabel.string = texts.get(cost ? Text.strengthen : Text.top);
    // The flag limits the dot to relics in the shown plan, so one outside it gets none here even
    // if it could be paid for.
    view.strengthenRedNode.active = model.checkStrengthen(relic, level, true);
    this.setGray("strengthenBtn", !cost);
    const isWorn = model.holds(model.selectPlanId, relic.id);
    view.equipLabel.string = texts.get(isWorn ? Text.equipped : Text.equip);
    // A relic that the plan already holds must not be put on again, so the grey button is deaf as
    // well.
    this.setGray("equipBtn", isWorn, { deaf: true });
  }

  private drawList(): void {
    const { model } = this;
    const fill = (cell: HalidomItemController, relic: Halidom, index: number): void => {
      cell.onInitView(relic);
      cell.setEquipped(model.holds(model.selectPlanId, relic.id));
      cell.setChosen(index === this.index);
    };
    // The list is refilled on each draw, because the chosen mark, the equipped marks and the
    // levels can all have changed. The index of a tapped cell is valid for select, as both use the
    // same array.
    this.fillList("halidomTypeScrollView", this.halidomListData, HalidomItemController, fill, {
      onTap: (_relic, index) => this.select(index),
    });
  }
}

export class ProxyHalidomInfo extends proxyOf({
  view: HalidomInfo,
  controller: HalidomInfoController,
  prefab: "uiprefab/HalidomInfo",
  tween: UITweenType.scale,
}) {}
