import { RunePartEnum } from "../../../config/openEnums.ts";
import type { Rune } from "../../../config/records/classes.ts";
import { EvalMathHelper } from "../../../framework/text/EvalMathHelper.ts";
import { CurrencyItemController } from "../../../game/common/CurrencyItem.ts";
import { ProxyUseProp } from "../../../game/common/pickers/UsePropWindow.ts";
import { getEquipProperty } from "../../../game/common/properties/propertyTexts.ts";
import {
  Button,
  Color,
  DataCache,
  GameEvent,
  isDotLit,
  Label,
  LayerType,
  models,
  Node,
  PlayerHelper,
  proxyOf,
  RedDef,
  ResHelper,
  RichText,
  Sprite,
  Toggle,
  texts,
  UIController,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { rolePicture } from "../classParts.ts";
import { type UpgradeOffer, upgradeOffer } from "./upgradeOffer.ts";

const SO_MANY_LEVELS = 900000943;
const STILL_ASLEEP = 900000944;
const LOCKED = 900000945;
const AT_THE_TOP = 900000946;
const CONVERSION = 900000961;

const AFFORDABLE = Color.hex("#329D6F");
const TOO_DEAR = Color.hex("#c84625");

const toggles = [
  [RunePartEnum.WAR, "runeToggle1"],
  [RunePartEnum.HP, "runeToggle2"],
  [RunePartEnum.DEF, "runeToggle3"],
  [RunePartEnum.CRIT, "runeToggle4"],
  [RunePartEnum.CRIT_DEF, "runeToggle5"],
  [RunePartEnum.FACTION, "runeToggle6"],
] as const;

const outlined = (text: string, color: string, outline: string): string =>
  `<color=${color}><outline color=${outline} width=2><b>${text}</b></outline></color>`;

export class FactionAwakenView extends viewOf("FactionAwakenView", {
  showRole: Sprite,
  factionNameLabel: Label,
  runeToggle1: Toggle,
  runeToggle2: Toggle,
  runeToggle3: Toggle,
  runeToggle4: Toggle,
  runeToggle5: Toggle,
  runeToggle6: Toggle,
  runeNameLabel: Label,
  runePropLabel: Label,
  runeNumLabel: Label,
  tipsLabel: Label,
  randomBtn: Button,
  awakenCostLabel: RichText,
  awakeRedNode: Node,
  transformBtn: Button,
  transformRedNode: Node,
  ButtonLayout: Node,
  CurrencyItem: Node,
  upgradeBtn: Button,
  costLabel1: Label,
  upgradeRedNode: Node,
  upgradeMoreBtn: Button,
  upgradeLabel: Label,
  costLabel2: Label,
  upgradeMoreRedNode: Node,
  unLockTipLabel: Label,
}) {}

/** The role frame's last tab: six runes round the class to come, all of which the awakening needs. */
export class FactionAwakenController extends UIController<FactionAwakenView> {
  private readonly model = models.FactionModel;
  private selectPartId = RunePartEnum.WAR;
  private upgradeMoreCount = 1;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    for (const [part, toggle] of toggles) this.addTab(toggle, { onSelect: () => this.onRuneInfo(part) });
    this.tap("randomBtn", () => this.unlock());
    this.tap("upgradeBtn", () => this.upgrade(1));
    this.tap("upgradeMoreBtn", () => this.upgrade(this.upgradeMoreCount));
    this.tap("transformBtn", () => this.offerConversion());
    this.redMark("awakeRedNode", RedDef.Red_Faction_Rune_Awake);
    this.redMark("transformRedNode", RedDef.Red_Faction_Rune_Transform);
    for (const event of [GameEvent.BackpackDataUpdate, GameEvent.CaughtUp]) this.hear(event, this.onInitView);
    this.onInitView();
    this.selectTab("runeToggle1");
  }

  /** The rune of the class's own part differs from class to class. */
  private rowOf(part: RunePartEnum): Rune | undefined {
    const factionId = this.model.getFactionId();
    return DataCache.tables.TbRune.getDataList().findLast(
      (rune) => rune.part === part && (part !== RunePartEnum.FACTION || rune.factionIds.includes(factionId)),
    );
  }

  /** The one rune that the red dot recommends. */
  private isRecommended(part: RunePartEnum): boolean {
    const isLit = isDotLit(RedDef.Red_Faction_Rune_Upgrade);
    return isLit && this.model.getMaxLvRune()?.part === part;
  }

  private onInitView(): void {
    const { view, model } = this;
    const { faction } = model;
    if (faction) {
      view.factionNameLabel.string = texts.get(faction.nameId);
      this.setPicture("showRole", rolePicture(DataCache.tables.TbFaction.get(faction.nextIds[0] ?? 0) ?? faction));
    }
    const hasAll = model.checkRuneOpenAll();
    view.randomBtn.node.active = view.tipsLabel.node.active = !hasAll;
    view.transformBtn.node.active = hasAll;
    const { itemId, itemCount } = model.runeUnlockConsume;
    const [owned, needed] = [PlayerHelper.getBackItemByIdAndFormat(itemId), `/${itemCount}`];
    view.awakenCostLabel.string = PlayerHelper.checkEnough(itemId, itemCount)
      ? outlined(owned + needed, "#329D6F", "#C0E47D")
      : outlined(owned, "#C94625", "#7D241F") + outlined(needed, "#ffffff", "#000000");
    this.onRuneInfo(this.selectPartId);
  }

  private onRuneToggle(node: Node, part: RunePartEnum): void {
    const child = (name: string): Node => node.getChildByName(name)!;
    const [row, rune] = [this.rowOf(part), this.model.runeOf(part)];
    this.setPicture(child("runeSprite").getComponent(Sprite)!, row && ResHelper.getRuneSpritePath(row.icon));
    child("runeMask").active = !rune;
    child("runeLv").getComponent(Label)!.string = rune ? ` Lv.${rune.level}` : "";
    child("redNode").active = this.isRecommended(part);
  }

  private onRuneInfo(part: RunePartEnum): void {
    const { view } = this;
    const { TbBattlePower, TbRuneUpgrade } = DataCache.tables;
    for (const [other, toggle] of toggles) this.onRuneToggle(view[toggle].node, other);
    const row = this.rowOf(part);
    if (!row) return;
    this.selectPartId = part;
    const rune = this.model.runeOf(part);
    const level = rune?.level ?? 0;
    view.runeNameLabel.string = `${texts.get(row.name)} ${rune ? `Lv.${level}` : texts.get(LOCKED)}`;
    const { type = 0, formula = "0" } = row.propertyFormula.at(-1) ?? {};
    const power = TbBattlePower.get(type);
    view.runePropLabel.string = power ? texts.get(power.nameId) : "";
    view.runeNumLabel.string = power
      ? `+${getEquipProperty(power, EvalMathHelper.expressionCalc(formula, { LV: level }))}`
      : "";
    this.nested("CurrencyItem", CurrencyItemController).setItemID(row.upgradeItem, true);

    const owned = PlayerHelper.getBackItemById(row.upgradeItem);
    const offer = rune && upgradeOffer(TbRuneUpgrade.getDataList(), level, owned);
    view.ButtonLayout.active = Boolean(offer?.single);
    view.unLockTipLabel.node.active = !offer?.single;
    view.unLockTipLabel.string = texts.get(rune ? AT_THE_TOP : STILL_ASLEEP);
    if (offer) this.showOffer(offer, owned);
  }

  private showOffer({ single, levels, cost }: UpgradeOffer, owned: bigint): void {
    const { view } = this;
    const buttons = [
      [view.costLabel1, view.upgradeRedNode, single],
      [view.costLabel2, view.upgradeMoreRedNode, cost],
    ] as const;
    for (const [label, dot, price] of buttons) {
      label.string = `${price}`;
      label.color = owned < price ? TOO_DEAR : AFFORDABLE;
      dot.active = owned >= price && this.isRecommended(this.selectPartId);
    }
    this.upgradeMoreCount = levels;
    view.upgradeLabel.string = texts.fill(SO_MANY_LEVELS, levels);
  }

  private unlock(): void {
    const { itemId, itemCount } = this.model.runeUnlockConsume;
    if (PlayerHelper.checkEnough(itemId, itemCount, true, true))
      this.model.onUnlockRuneReq(this.ifOpen(() => this.onInitView()));
  }

  /** Asks only for an item a level; whether the whole price is there is the server's to say. */
  private upgrade(levels: number): void {
    const row = this.rowOf(this.selectPartId);
    if (!row || !PlayerHelper.checkEnough(row.upgradeItem, levels, true, true)) return;
    const onRaised = (): void => {
      this.onRuneInfo(this.selectPartId);
      vemo.audio.playOneShoot("audio/sound/sound_lvup");
    };
    this.model.onUpgradeRuneReq(this.selectPartId, levels, this.ifOpen(onRaised));
  }

  private offerConversion(): void {
    const {
      runeUnlockConsume: { itemId },
      runeConvert,
    } = this.model;
    const redraw = this.ifOpen(() => this.onRuneInfo(this.selectPartId));
    ProxyUseProp.OpenPropTransform((picker) =>
      picker.onInitView({
        itemId,
        transformId: runeConvert.itemId,
        transformCount: Number(runeConvert.itemCount),
        nMin: 1,
        nMax: PlayerHelper.countOf(itemId),
        nUseCount: 1,
        descContent: texts.get(CONVERSION),
        suerCallBack: (count) => {
          if (PlayerHelper.checkEnough(itemId, 1, true)) this.model.onConvertRuneReq(count, redraw);
        },
      }),
    );
  }
}

export class ProxyFactionAwaken extends proxyOf({
  view: FactionAwakenView,
  controller: FactionAwakenController,
  prefab: "uiprefab/FactionAwakenView",
  layer: LayerType.UIMiddle,
  close: "release",
  closeDefaults: { release: true },
}) {}
