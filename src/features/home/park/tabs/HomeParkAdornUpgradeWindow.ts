/*
 * Previews an adorn on the player's car park, shows what it gives at its present and next level,
 * and sends the requests to unlock, raise, use or take it off. `initData` redraws everything from
 * the config record and from the level in `HomeParkModel`. It runs again after the answers and on
 * `CaughtUp`, so the level is never kept here. The preview only swaps pictures; what is in use
 * changes through the requests.
 */
import { BattlePropertyType as Property } from "../../../../config/enums.ts";
import { HomeParkAdornEffectEnum as Effect, HomeParkAdornEnum as Kind } from "../../../../config/openEnums.ts";
import type { HomeParkAdorn } from "../../../../config/records/park.ts";
import { EvalMathHelper } from "../../../../framework/text/EvalMathHelper.ts";
import { propertyName } from "../../../../game/common/properties/wording.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  ResHelper,
  Sprite,
  say,
  showPrice,
  TipsManager,
  texts,
  UIController,
  viewOf,
} from "../../../../game/kit.ts";
import { OWN_SPACES } from "../Parks.ts";
import { asPercent, scenery } from "../parkRules.ts";

/**
 * These are the endings of the label names, counted from 1, so a lookup in an array needs `line -
 * 1`.
 */
export const ADORN_LINES = [1, 2, 3] as const;
const STARS_A_TIER = 5;
/** A default adorn shows these, at nothing. */
const UNRAISED = [Property.EXTRA_HP, Property.EXTRA_ATK, Property.EXTRA_DEF].map((type) => ({ type, formula: "0" }));
/**
 * `SCENE` has no entry, and `showPreview` takes that as the sign to hide `adornSprite`.
 */
const THINGS: Readonly<Record<number, Parameters<typeof scenery>[0]>> = {
  [Kind.GATE]: "Gate",
  [Kind.FENCE]: "Fence",
  [Kind.LAMP]: "Lamppost",
};
/**
 * `showEffect` also uses this table as its test for known effects: a type without an entry gets no
 * number either.
 */
const EFFECTS: Readonly<Record<number, string>> = {
  [Effect.PARK_COIN]: "自家车位停车时获取小鸟币数量提升",
  [Effect.PARK_REWARD_RATE]: "自家车位停车时获取额外奇遇奖励概率提升",
  [Effect.PARK_REFIT_POINT]: "自家车位停车时获取改装点数量提升",
  [Effect.BATTLE_ATK]: "停车场战斗时攻击提高",
  [Effect.BATTLE_HP]: "停车场战斗时生命提高",
  [Effect.BATTLE_DEF]: "停车场战斗时防御提高",
  [Effect.PROTECT]: "本人所有坐骑停车时保护时间增加",
};

export class HomeParkAdornUpgradeView extends viewOf("HomeParkAdornUpgradeView", {
  closeBtn: Button,
  sceneBg: Sprite,
  parkSprite1: Sprite,
  parkSprite2: Sprite,
  parkSprite3: Sprite,
  parkSprite4: Sprite,
  adornSprite: Sprite,
  nameLabel: Label,
  starLayout: Node,
  Content1: Node,
  attrNameLabel1: Label,
  attrNameLabel2: Label,
  attrNameLabel3: Label,
  currAttrLabel1: Label,
  currAttrLabel2: Label,
  currAttrLabel3: Label,
  nextAttrLabel1: Label,
  nextAttrLabel2: Label,
  nextAttrLabel3: Label,
  upgradeBtn: Button,
  upgradeBtnLabel: Label,
  borderSprite: Sprite,
  iconSprite: Sprite,
  countLabel: Label,
  Content2: Node,
  lastAttrNameLabel1: Label,
  lastAttrNameLabel2: Label,
  lastAttrNameLabel3: Label,
  lastAttrLabel1: Label,
  lastAttrLabel2: Label,
  lastAttrLabel3: Label,
  propertyDescLabel: Label,
  propertyNumLabel: Label,
  useBtn: Button,
  useBtnLabel: Label,
}) {}

/** One adorn as it would look on the own car park: unlocked, raised, put up and taken off. */
export class HomeParkAdornUpgradeController extends UIController<HomeParkAdornUpgradeView> {
  private readonly model = models.HomeParkModel;
  private adorn: HomeParkAdorn | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "Close");
    this.tap("useBtn", () => this.adorn && this.use(this.adorn));
    this.tap("upgradeBtn", () => this.adorn && this.upgrade(this.adorn));
    this.hear(GameEvent.CaughtUp, () => this.adorn && this.initData(this.adorn));
  }

  initData(adorn: HomeParkAdorn): void {
    const { view, model } = this;
    const level = model.getAdornLevel(adorn.id);
    this.adorn = adorn;
    this.showPreview(adorn);
    this.showUpgrade(adorn, level);
    this.showEffect(adorn);
    view.nameLabel.string = texts.get(adorn.name);
    for (const [index, place] of view.starLayout.children.entries()) {
      // Each place holds two stars, one for each tier of five levels. At level 7, `star2` shows on
      // all of the first five places, since 7 is above 0 to 4, and `star3` on the first two, since
      // 7 is above 5 and 6 but not above 7. Both children must exist in the prefab.
      for (const [tier, name] of ["star2", "star3"].entries())
        place.getChildByName(name)!.active = level > index + tier * STARS_A_TIER;
    }
    // A default adorn can be used even at level 0; the others have to be unlocked first.
    view.useBtn.node.active = level > 0 || model.checkIsDefaultAdorn(adorn.id);
    view.useBtnLabel.string = model.checkAdornIsUse(adorn.id) ? say("取消使用") : say("使用");
  }

  private showPreview({ type, model }: HomeParkAdorn): void {
    // A scene is previewed as itself. Any other adorn is shown in front of the scene now in use,
    // and the ground of the spaces follows the same choice.
    const scene = type === Kind.SCENE ? model : this.model.getCurAdornScenePathId();
    const thing = THINGS[type];
    this.setPicture("sceneBg", ResHelper.getHomeParkImagePath(`adorn_scene${scene}`));
    for (const id of OWN_SPACES) this.setPicture(`parkSprite${id}`, scenery("ParkingSpace", scene));
    this.view.adornSprite.node.active = thing !== undefined;
    this.setPicture("adornSprite", thing && scenery(thing, model));
  }

  private showUpgrade({ id, itemId, holdProperties }: HomeParkAdorn, level: number): void {
    const { view, model } = this;
    const isDefault = model.checkIsDefaultAdorn(id);
    // `Content1` compares the present level with the next and offers the upgrade, also for an
    // adorn still locked at level 0. A default adorn and one at the highest level get `Content2`,
    // which has only the present values. Exactly one of the two is active.
    view.Content1.active = !isDefault && level < model.getAdornMaxLevel();
    view.Content2.active = !view.Content1.active;
    for (const line of ADORN_LINES) {
      const held = (isDefault ? UNRAISED : holdProperties)[line - 1];
      // At level 0 the formula isn't evaluated and the value is plain 0, so a fixed part in the
      // formula can't appear before the adorn is unlocked. A line for which the adorn has no
      // property stays blank.
      const valueAt = (LV: number): string =>
        held ? asPercent(LV && EvalMathHelper.expressionCalc(held.formula, { LV })) : "";
      view[`attrNameLabel${line}`].string = view[`lastAttrNameLabel${line}`].string = held
        ? `${propertyName(held.type)}:`
        : "";
      view[`currAttrLabel${line}`].string = view[`lastAttrLabel${line}`].string = valueAt(level);
      // This is worked out at the highest level too, but then its label sits in the inactive
      // `Content1`.
      view[`nextAttrLabel${line}`].string = valueAt(level + 1);
    }
    const item = DataCache.tables.TbGeneralItem.get(itemId);
    view.upgradeBtnLabel.string = level === 0 ? say("解锁") : say("升级");
    this.setPicture("borderSprite", item && ResHelper.getBorderPath(item.quality));
    showPrice(this, "countLabel", item && { itemId, itemCount: model.getAdornUpgradeNeed(level) }, {
      icon: "iconSprite",
      // The arguments come with the need first, but the label puts the stock first: with 30 owned
      // and 20 needed it reads 30/20.
      format: (need, owned) => `${owned}/${need}`,
    });
  }

  /**
   * Only the first effect of the record is shown; further ones would be ignored.
   */
  private showEffect({ effects: [effect] }: HomeParkAdorn): void {
    const { propertyDescLabel, propertyNumLabel } = this.view;
    propertyNumLabel.node.active = effect !== undefined;
    propertyDescLabel.string = say(effect ? (EFFECTS[effect.type] ?? "") : "无额外效果");
    // The parameter is text. For `PROTECT` it goes into the wording unchanged, as minutes; for the
    // other known types it becomes a whole number before `asPercent` formats it, so "12.5" would
    // count as 12 and text that isn't a number as 0.
    if (!effect || !EFFECTS[effect.type]) propertyNumLabel.string = "";
    else
      propertyNumLabel.string =
        effect.type === Effect.PROTECT
          ? say("%s分钟", effect.param)
          : asPercent(Number.parseInt(effect.param, 10) || 0);
  }

  private use(adorn: HomeParkAdorn): void {
    const { model } = this;
    // The button offers to take off whatever is in use, a default adorn included, so the refusal
    // has to happen here, before a request goes out.
    if (model.checkAdornIsUse(adorn.id) && model.checkIsDefaultAdorn(adorn.id))
      return TipsManager.toast(say("默认装扮无法取消"));
    // Putting up and taking off share this request; the model works out its parameters from the
    // adorn's id.
    model.homeParkAdornUseReq(
      model.getAdornUseParams(adorn.id),
      this.ifOpen(() => this.initData(adorn)),
    );
  }

  private upgrade(adorn: HomeParkAdorn): void {
    // Unlocking goes the same way as raising, so this check covers the price of the first level as
    // well.
    if (!this.model.getAdornCanUpgrade(adorn)) return TipsManager.toast(say("物品数量不足"));
    this.model.homeParkAdornUpdateReq(
      adorn.id,
      this.ifOpen(() => this.initData(adorn)),
    );
  }
}

export class ProxyHomeParkAdornUpgrade extends proxyOf({
  view: HomeParkAdornUpgradeView,
  controller: HomeParkAdornUpgradeController,
  prefab: "uiprefab/HomeParkAdornUpgradeView",
  close: "destroyRelease",
}) {}
