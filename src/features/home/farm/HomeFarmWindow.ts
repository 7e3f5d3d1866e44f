/*
 * Runs the farm's main window, which shows either the own farm or a visited one. Which of them it
 * is follows from model.visited: initData reads it, switches the nodes that belong to one of the
 * two and hands the lands, buildings and stores their ids. The model's events lead back to a full
 * initData or to a smaller step for the counters, the stores or the buff. When the window opens it
 * asks for the farm and draws what is already known, and the answer then draws it again. A harvest
 * also sends copies of a crop flying from the land to its counter.
 */
import { HomeFarmItemRecoverLogicEnum } from "../../../config/openEnums.ts";
import { instantiate } from "../../../engine/assets/Prefab.ts";
import {
  Button,
  DataCache,
  DateHelper,
  GameEvent,
  GeneralItemId as Id,
  Label,
  models,
  Node,
  PlayerHelper,
  ProgressBar,
  proxyOf,
  ResHelper,
  Sprite,
  say,
  texts,
  UIController,
  VToggle,
  viewOf,
} from "../../../game/kit.ts";
import type { BriefPlayerResult } from "../../../net/messages/index.ts";
import { buffFields, offerTip, showBuff } from "../shared/buff.ts";
import { addTabs } from "../shared/PlaceTab.ts";
import { SEEDS } from "./Farms.ts";
import { HomeFarmBuildingController } from "./HomeFarmBuilding.ts";
import { HomeFarmCurrencyItemController } from "./HomeFarmCurrencyItem.ts";
import { HomeFarmLandItemController } from "./HomeFarmLandItem.ts";
import { MINUTE_MS, theftSpan } from "./lands.ts";
import { showSpan } from "./showSpan.ts";
import { HomeFarmFriendController } from "./tabs/HomeFarmFriendWindow.ts";
import { HomeFarmLogController } from "./tabs/HomeFarmLogWindow.ts";
import { HomeFarmShopController } from "./tabs/HomeFarmShopWindow.ts";
import { HomeFarmVegetealController } from "./tabs/HomeFarmVegetealWindow.ts";

const TOP_LEVEL = 900010016;
const BUFF_ITEM = 98;
/**
 * The vegetable must stay last here and in the visitor's list, because onHarvest takes the last
 * child of the row as the place to fly to.
 */
const OWN_STORES = [...SEEDS, Id.LOW_FERTILIZER, Id.HIGH_FERTILIZER, Id.VEGETABLE];
const VISITOR_STORES = [Id.FRIEND_FERTILIZER, Id.VEGETABLE];
/**
 * The literal types make `farmland${id}` a known field of the view, so an id added here needs a
 * node of that name there.
 */
const LANDS = [1, 2, 3, 4, 5, 6] as const;
/**
 * The order gives the building ids, counted from 1: the scarecrow is 1, the harvester 2 and the
 * greenhouse 3.
 */
const BUILDINGS = ["scarecrowBtn", "harvesterBtn", "greenhouseBtn"] as const;
const FLYING_CROPS = 5;

const tabs = [
  ["logToggle", HomeFarmLogController],
  ["friendToggle", HomeFarmFriendController],
  ["stealToggle", HomeFarmVegetealController],
  ["shopToggle", HomeFarmShopController],
] as const;

export class HomeFarmView extends viewOf("HomeFarmView", {
  farmBg: Sprite,
  scarecrowBtn: Node,
  harvesterBtn: Node,
  greenhouseBtn: Node,
  farmland1: Node,
  farmland2: Node,
  farmland3: Node,
  farmland4: Node,
  farmland5: Node,
  farmland6: Node,
  levelBg: Node,
  levelLabel: Label,
  levelProgress: ProgressBar,
  progressEffBg: Node,
  progressLabel: Label,
  tipsBtn: Button,
  expTipsBg: Node,
  expTipsLabel: Label,
  otherFarmTitle: Node,
  nameLabel: Label,
  currencyLayout: Node,
  iconClockNode: Node,
  timeLabel: Label,
  buildCountBtn: Button,
  buildCountLabel: Label,
  buildTipsBg: Node,
  ...buffFields,
  effectNode: Node,
  cropNode: Node,
  midContent: Node,
  logToggle: VToggle,
  friendToggle: VToggle,
  stealToggle: VToggle,
  shopToggle: VToggle,
  backBtn: Button,
  exitBtn: Button,
  vegetealTimeBg: Node,
  vegetealProgressBar: ProgressBar,
  vegetealTimeLabel: Label,
}) {}

/** The own farm or a visited one. Lands and buildings look after themselves. */
export class HomeFarmController extends UIController<HomeFarmView> {
  private readonly model = models.HomeFarmModel;
  /**
   * Whose farm was drawn last, undefined for the own one. It is compared by identity with the
   * player in model.visited.
   */
  private host: BriefPlayerResult | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view, model } = this;
    this.setPicture("farmBg", ResHelper.getHomeFarmImagePath("scene_HomeFarmland"));
    this.tap("exitBtn", "Close");
    this.tap("backBtn", () => {
      // The own farm has stayed in homeFarmInfo during the visit, so forgetting the visit and
      // drawing again is enough to return.
      model.visited = undefined;
      this.initData();
    });
    offerTip(this, view.tipsBtn, view.expTipsBg);
    offerTip(this, view.buildCountBtn, view.buildTipsBg);
    offerTip(this, view.buffBg, view.buffTipsBg);
    addTabs(this, tabs);

    for (const event of [
      GameEvent.HomeFarmInfoReqBack,
      GameEvent.HomeFarmJumpToOtherFarm,
      GameEvent.HomeFarmVegetealReqBack,
      GameEvent.HomeFarmUpdateFarmInfo,
    ])
      this.hear(event, this.initData);
    // A full initData would redraw the lands as well and so void the steps they have waiting.
    // These two events change nothing but counters.
    for (const event of [GameEvent.HomeFarmUpdateExtInfo, GameEvent.BackpackDataUpdate])
      this.hear(event, this.showCounters);
    // A greenhouse that is finished holds more seeds.
    this.hear(GameEvent.HomeFarmBuildUpgradeSpeedUpBack, this.showStores);
    this.hear(GameEvent.HomeFarmReceiveSuccess, (_event, landId) => this.onHarvest(landId));
    this.hear(GameEvent.HomeFarmAddBuffUpdate, this.showBuff);
    this.hear(GameEvent.HomeFarmOpenShopView, () => this.selectTab("shopToggle"));
    this.hear(GameEvent.HomeFarmPlaySproutDescEff, (_event, cropId) =>
      this.putEffect("effectNode", `effect/ui_eff_HomeFarm_03_${cropId}`, { loop: false }),
    );
    // The listeners above are in place before the request leaves, so its answer is heard.
    model.homeFarmInfoReq();
    this.initData();
  }

  private initData(): void {
    const { view } = this;
    const { visited } = this.model;
    // Whoever goes to a farm has come from a tab. What only tells more about the same visit leaves the tabs alone.
    if (visited && visited.player !== this.host) for (const [toggle] of tabs) view[toggle].isChecked = false;
    // Has to follow the check of the tabs, which needs the host of the previous drawing.
    this.host = visited?.player;
    view.backBtn.node.active = view.otherFarmTitle.active = !!visited;
    // The effect node belongs to the own farm, so the sprout's effect and the flying crops, which
    // are placed in it, are not seen during a visit.
    view.exitBtn.node.active = view.levelBg.active = view.buildCountBtn.node.active = view.effectNode.active = !visited;
    view.nameLabel.string = say("%s的家园", visited?.player.userName ?? "");
    this.showStores();
    for (const [index, field] of BUILDINGS.entries())
      this.nested(field, HomeFarmBuildingController).initData(index + 1);
    // Every land is redrawn by this, including those whose record has not changed.
    for (const id of LANDS) this.nested(`farmland${id}`, HomeFarmLandItemController).initData(id);
    this.showCounters();
    this.showBuff();
  }

  private showStores(): void {
    this.fillChildren(
      "currencyLayout",
      this.model.visited ? VISITOR_STORES : OWN_STORES,
      HomeFarmCurrencyItemController,
      (slot, itemId) => slot.setItemID(itemId, true),
    );
  }

  private showCounters(): void {
    this.view.buildCountLabel.string = `${PlayerHelper.getBackItemById(Id.FARM_BUILD_POINT)}`;
    this.showLevel();
    this.showFertilizerClock();
    this.showOwnTheft();
  }

  private showLevel(): void {
    const { view } = this;
    const level = this.model.homeFarmInfo?.info?.level ?? 1;
    // A level without a row, or one that asks for no experience, is treated as the highest: the
    // bar is full and both texts say so.
    const { exp = 0, reward } = DataCache.tables.TbHomeFarmUpgrade.get(level) ?? {};
    const owned = PlayerHelper.getBackItemById(Id.FARM_EXP);
    view.levelLabel.string = `Lv.${level}`;
    // The bar stops at 1 while the label keeps the true numbers: 150 owned of 100 needed fill the
    // bar and read 150/100.
    view.levelProgress.progress = exp > 0 ? Math.min(1, Number(owned) / Number(exp)) : 1;
    view.progressLabel.string = exp > 0 ? `${owned}/${exp}` : texts.get(TOP_LEVEL);
    view.expTipsLabel.string =
      exp > 0 ? say("收获农作物获得经验，升级获得%s个建筑点", reward?.itemCount ?? 0) : texts.get(TOP_LEVEL);
  }

  private showFertilizerClock(): void {
    const { model } = this;
    // The first row that refills by interval is the one the clock follows.
    const row = DataCache.tables.TbHomeFarmItem.getDataList().find(
      ({ recoverLogic }) => recoverLogic === HomeFarmItemRecoverLogicEnum.INTERVAL,
    );
    // The clock needs such a row, a loaded farm, no visit in progress and a stock below the row's
    // limit. If one of these fails it is hidden and gets no time to count to.
    const runs = row && model.homeFarmInfo && !model.visited && !PlayerHelper.checkEnough(row.itemId, row.limit);
    // The parameter is in minutes and the stored time in milliseconds. A stored 1000000 and a
    // parameter of 30 give 1000000 + 30 × 60000 = 2800000. A row without a stored time counts from
    // 0.
    const next =
      runs &&
      Number(model.homeFarmInfo?.extInfo?.itemRecoverMap?.get(row.id) ?? 0n) + Number(row.recoverParam) * MINUTE_MS;
    this.view.iconClockNode.active = !!runs;
    this.showCountdown("timeLabel", next, {
      format: DateHelper.secondsFormatHoursOrMinutes,
      // The refill is not worked out here. The server is asked for the extra info, whose event
      // runs showCounters and so starts the next countdown.
      onEnd: () => model.homeFarmExtraInfo(),
      askAgainAfter: 1,
    });
  }

  private showOwnTheft(): void {
    const { view, model } = this;
    // Of several thefts the first is shown. When its time is up the extra info is asked for again,
    // and the drawing that follows takes whichever is first by then.
    const [theft] = model.thefts;
    view.vegetealTimeBg.active = theft !== undefined;
    showSpan(this, view.vegetealTimeLabel, view.vegetealProgressBar, theft && theftSpan(theft, theft.beginTime), () =>
      model.homeFarmExtraInfo(),
    );
  }

  private showBuff(): void {
    // The inner call is the imported function and not this method. A visitor passes undefined,
    // since the status belongs to the own farm.
    showBuff(this, this.model.visited ? undefined : this.model.homeFarmInfo?.addStatus, BUFF_ITEM);
  }

  /** The vegetables fly from their land to their counter, which is the last. */
  private onHarvest(landId: number): void {
    const { effectNode, cropNode, currencyLayout } = this.view;
    const id = LANDS.find((known) => known === landId);
    this.putEffect("progressEffBg", "effect/ui_eff_HomeFarm_11", { loop: false });
    // Done before the id is checked, so the counters are right even for a land that has no place
    // in this window.
    this.showCounters();
    if (!id) return;
    // Both ends are converted to the coordinates of effectNode, because the flying copies become
    // its children.
    const placeOf = (node: Node) => effectNode.transform!.toLocal(node.worldPosition);
    const from = placeOf(this.view[`farmland${id}`]);
    // If the row has no children yet, the row itself is the target.
    const to = placeOf(currencyLayout.children.at(-1) ?? currencyLayout);
    const fly = (): void => {
      // The node serves as a pattern. A copy is placed before it is switched on, so it does not
      // show up at the pattern's own spot, and it is destroyed when it arrives.
      const crop = instantiate(cropNode);
      effectNode.addChild(crop);
      crop.setPosition(from.x, from.y);
      crop.active = true;
      // The copy first sinks by 50 and then flies to a point 50 below the counter's position: for
      // a counter at y 300 it ends at 250.
      this.animate(crop)
        .by(0.15, { y: -50 })
        .to(0.8, { x: to.x, y: to.y - 50 }, { easing: "cubicIn" })
        .call(() => crop.destroy())
        .start();
    };
    // The copies leave after 0, 0.2, 0.4, 0.6 and 0.8 seconds. A flight takes 0.15 + 0.8 = 0.95
    // seconds, so the last one arrives after about 1.75. The arrow gives every turn a callback of
    // its own.
    for (let index = 0; index < FLYING_CROPS; index++) this.scheduleOnce(() => fly(), index * 0.2);
  }
}

export class ProxyHomeFarm extends proxyOf({
  view: HomeFarmView,
  controller: HomeFarmController,
  prefab: "uiprefab/HomeFarmView",
  close: "destroyRelease",
}) {}
