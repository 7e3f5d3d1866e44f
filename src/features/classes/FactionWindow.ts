/*
 * Runs the class tab: the hero's figure, power, four attributes, skills, title progress and the
 * button for the next step. OnRegisterEvent wires buttons and events and then paints once through
 * the same methods that the events call later. onInitView ends in onTitleUpdate, which in turn
 * redraws the title's properties, so a change of class refreshes all three parts. The step button
 * leaves the tap to takeStep first and turns to the title window if that declines. Property
 * upgrades send pooled balls to the title bar, tracked so that disposal can return them.
 */
import { putHero } from "../../battle/view/figure/putHero.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { stopAllByTarget, tween } from "../../engine/tween/index.ts";
import { VPoolManager } from "../../framework/pools/VPoolManager.ts";
import { Currency2ItemController } from "../../game/common/CurrencyItem.ts";
import { cardOpeners } from "../../game/common/card/BaseInfoPanelRole.ts";
import { AppearanceHelper, LOOK_CHANGES } from "../../game/common/looks/AppearanceHelper.ts";
import { EquipHelper } from "../../game/common/properties/EquipHelper.ts";
import { propertyName } from "../../game/common/properties/wording.ts";
import { GuideManager } from "../../game/guide/GuideManager.ts";
import {
  Button,
  FunctionOpenEnum as Feature,
  FunctionManager,
  GameEvent,
  GeneralItemId,
  Label,
  LayerType,
  models,
  Node,
  NumberHelper,
  ProgressBar,
  ProxyTips,
  proxyOf,
  RedDef,
  ResHelper,
  Sprite,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";
import { ProxyUserProperty } from "../character/UserPropertyWindow.ts";
import { showPassives } from "./classParts.ts";
import { FactionSkillItemController } from "./FactionSkillItem.ts";
import { resetWeaponLook, takeStep } from "./takeStep.ts";
import { LEVEL, type PropertyUpgrade, TitlePropItemController, TOP_LEVEL } from "./titles/TitlePropItem.ts";
import { ProxyTitle } from "./titles/TitleWindow.ts";
import { showTitleProgress } from "./titles/titleProgress.ts";
import { ProxyFactionPreview } from "./tree/FactionPreviewWindow.ts";

const RESET = 900000950;
const RESET_AGAIN = 900000951;
const FLIGHT_SECONDS = 0.8;

/** Each goes by the name of its base, and shows what has become of that in the end. */
const attributes = [
  ["hp", Property.HP, Property.LAST_HP],
  ["atk", Property.ATK, Property.LAST_ATK],
  ["def", Property.DEF, Property.LAST_DEF],
  ["speed", Property.SPEED, Property.LAST_SPEED],
] as const;

export class FactionView extends viewOf("FactionView", {
  previewBtn: Button,
  resetBtn: Button,
  changeFigureBtn: Button,
  findBtn: Button,
  evolutionBtn: Button,
  evolutionLabel: Label,
  evolutionRedNode: Node,
  showRole: Node,
  fightingLabel: Label,
  effNode: Node,
  currencyItem: Node,
  factionSprite: Sprite,
  factionLabel: Label,
  roleLvLabel: Label,
  titleSprite: Sprite,
  titleNameLabel: Label,
  titleLvPb: ProgressBar,
  titleLvLabel: Label,
  noTitleLabel: Label,
  hpNameLabel: Label,
  hpNumLabel: Label,
  atkNameLabel: Label,
  atkNumLabel: Label,
  defNameLabel: Label,
  defNumLabel: Label,
  speedNameLabel: Label,
  speedNumLabel: Label,
  propListView: VirtualList,
  activeListView: VirtualList,
  passiveListView: VirtualList,
}) {}

/** The first tab of the role frame: the hero with class, skills and title. */
export class FactionController extends UIController<FactionView> {
  private readonly model = models.FactionModel;
  /**
   * Balls in flight, borrowed from the pool. Each is added on launch and removed by putBack, so
   * disposal returns just those still on their way.
   */
  private readonly balls = new Set<Node>();

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("previewBtn", () => ProxyFactionPreview.Open());
    this.tap("findBtn", () => ProxyUserProperty.Open());
    this.tap("resetBtn", () => this.askToReset());
    this.tap("evolutionBtn", () => this.onEvolutionBtnHandler());
    this.tap("changeFigureBtn", () => {
      if (FunctionManager.instance.checkFunctionOpen(Feature.APPEARANCE, true)) cardOpeners.looks?.();
    });
    this.nested("currencyItem", Currency2ItemController).setItemID(GeneralItemId.POTENTIAL, true);
    this.redMark("evolutionRedNode", RedDef.Red_Faction_Evolution);
    const { FactionInfoUpdate, FactionIdUpdate, BaseInfoPanelUpdateGender: gender } = GameEvent;
    // The gender event is in both loops because it changes the class icon drawn by onInitView as
    // well as the figure.
    for (const event of [FactionInfoUpdate, gender]) this.hear(event, this.onInitView);
    for (const event of [FactionIdUpdate, gender, ...LOOK_CHANGES]) this.hear(event, this.loadRoleModel);
    this.hear(GameEvent.UserPropertyUpdate, this.onUserProperty);
    this.hear(GameEvent.TitleUpdate, this.onTitleUpdate);
    // A change in the backpack redraws the property cells alone; title, bar and step button are
    // left as they are.
    this.hear(GameEvent.BackpackDataUpdate, this.showTitleProperties);
    this.hear(GameEvent.TitlePropertyUpgrade, (_event, upgrade) => this.onTitlePropertyUpgrade(upgrade));
    this.hear(GameEvent.TitlePropertyMaxGuide, () => {
      const { node } = this.view.evolutionBtn;
      // The button is hidden at the last title of an awakened class, and a guide must not point at
      // a hidden node.
      if (node.active) GuideManager.instance.onShowGuideByNode(node, undefined, undefined, 0);
    });
    this.onDispose(() => {
      // putBack deletes from the set during this walk. A Set allows that: removing the current
      // entry doesn't skip the others.
      for (const ball of this.balls) this.putBack(ball);
    });
    this.onUserProperty();
    this.onInitView();
    this.loadRoleModel();
  }

  private onInitView(): void {
    const { view } = this;
    const { faction } = this.model;
    // Without a class the labels and lists keep their content, but the title part below is still
    // drawn.
    if (faction) {
      view.factionLabel.string = texts.get(faction.nameId);
      // Stage 0 is where a reset leads, so there is nothing to reset from it.
      view.resetBtn.node.active = faction.awakenId > 0;
      this.setPicture("factionSprite", ResHelper.getFactionIconPath(faction.factionIcon, models.LoginModel.gender));
      this.fillList("activeListView", faction.showActiveSkills, FactionSkillItemController, (cell, entry) =>
        cell.onInitActiveSkill(entry),
      );
      showPassives(this, view.passiveListView, faction);
    }
    this.onTitleUpdate();
  }

  private loadRoleModel(): void {
    putHero(this, this.view.showRole, AppearanceHelper.getPlayerFigureInfo());
  }

  private onUserProperty(): void {
    const { view } = this;
    const { basicPropertyMap, fightPower, playerLevel } = models.LoginModel;
    view.fightingLabel.string = NumberHelper.getNumFormat(fightPower);
    view.roleLvLabel.string = texts.fill(LEVEL, playerLevel);
    // The names double as field prefixes: hp reaches hpNameLabel and hpNumLabel. A new entry in
    // the table therefore needs both labels in the view.
    for (const [name, base, final] of attributes) {
      view[`${name}NameLabel`].string = `${propertyName(base)}:`;
      view[`${name}NumLabel`].string = EquipHelper.getPropertyFormat(final, basicPropertyMap.get(final) ?? 0n);
    }
  }

  /** Classes open before titles do, so there may be none yet. */
  private onTitleUpdate(): void {
    const { view } = this;
    const { TitleModel: titles } = models;
    const { title } = titles;
    // A nextId of 0 marks the last title. With no title the comparison is undefined === 0, which
    // is false, so the step button stays visible.
    const isLast = title?.nextId === 0;
    view.evolutionLabel.string = this.model.getFactionStateBtnStr();
    // Both conditions must hold. After a reset at the last title the class is no longer awakened,
    // and the button returns for the climb back.
    view.evolutionBtn.node.active = !(isLast && this.model.faction?.awakenSign);
    view.noTitleLabel.node.active = !title;
    view.titleLvPb.node.active = title !== undefined;
    view.titleNameLabel.string = title ? texts.get(title.name) : "";
    this.setPicture("titleSprite", title && ResHelper.getTitlePath(title.titleResource));
    showTitleProgress(view.titleLvPb, view.titleLvLabel);
    // Has to follow showTitleProgress, whose bar and label it overrides with a full bar and the
    // top-level text.
    if (isLast) [view.titleLvPb.progress, view.titleLvLabel.string] = [1, texts.get(TOP_LEVEL)];
    this.showTitleProperties();
    if (titles.bTitleUpgrade) this.putEffect("effNode", "effect/ui_eff_facticonUP", { loop: false });
    // This method also runs on class updates and on opening. Clearing the flag here keeps one
    // upgrade from playing its effect again each time.
    titles.bTitleUpgrade = false;
  }

  private showTitleProperties(): void {
    const rewards = models.TitleModel.title?.propertyRewards ?? [];
    this.fillList("propListView", rewards, TitlePropItemController, (cell, reward) => cell.onInitView(reward));
  }

  private onEvolutionBtnHandler(): void {
    // A true result from takeStep means the tap has been used up. Only otherwise is the title
    // feature checked and its window considered.
    if (takeStep() || !FunctionManager.instance.IsOpen(Feature.TITLE, true)) return;
    // The window is opened by the request's callback, not directly by the tap.
    models.TitleModel.onTitleInfoReq(this.ifOpen(() => ProxyTitle.Open()));
  }

  private askToReset(): void {
    // A count of 0 and absent class info both lead to the first question; a count of 1 or more
    // leads to the other one.
    const question = texts.get(this.model.factionInfo?.resetCount ? RESET_AGAIN : RESET);
    ProxyTips.Ask(question, () => this.model.onResetReq(resetWeaponLook));
  }

  /** A ball flies from the button into the title's bar. */
  private onTitlePropertyUpgrade({ worldPosition, propertyId }: PropertyUpgrade): void {
    const bar = this.view.titleLvPb.node;
    // Remembered before loading, since the ball may arrive after this life of the window has
    // ended. It then goes straight back to the pool and is never tracked or animated.
    const { life } = this.belongings;
    VPoolManager.instance.get(EquipHelper.getPropBallPath(propertyId), this.node, (ball) => {
      if (!ball || this.belongings.life !== life) return VPoolManager.instance.put(ball);
      this.balls.add(ball);
      ball.setScale(0.5, 0.5);
      // The tween works on local x and y, while both ends are known in world space. Placing the
      // ball on the bar for a moment converts the goal into local coordinates; then it is moved to
      // its real start. Nothing is drawn between, as these lines run in one go.
      ball.worldPosition = bar.worldPosition;
      const { x, y } = ball.position;
      ball.worldPosition = worldPosition;
      const arrive = (): void => {
        // Taking the ball out of the set on arrival keeps a later disposal from putting it into
        // the pool a second time.
        this.putBack(ball);
        this.putEffect(bar, "effect/ui_eff_facticonPro", { loop: false });
      };
      tween(ball).to(FLIGHT_SECONDS, { x, y }).call(arrive).start();
    });
  }

  private putBack(ball: Node): void {
    this.balls.delete(ball);
    // The tween must end before the ball is pooled. On disposal it may be in mid-flight, and would
    // otherwise go on moving a node that may already have a new user.
    stopAllByTarget(ball);
    VPoolManager.instance.put(ball);
  }
}

export class ProxyFaction extends proxyOf({
  view: FactionView,
  controller: FactionController,
  prefab: "uiprefab/FactionView",
  layer: LayerType.UIMiddle,
  close: "release",
  closeDefaults: { release: true },
}) {}
