import { BattlePropertyType as Property } from "../../../config/enums.ts";
import type { BattlePropertyFormula } from "../../../config/records/beans.ts";
import type { Vec2 } from "../../../engine/base/math.ts";
import { TouchType } from "../../../engine/input/index.ts";
import { EvalMathHelper } from "../../../framework/text/EvalMathHelper.ts";
import { propertyName } from "../../../game/common/properties/wording.ts";
import {
  Button,
  Color,
  DataCache,
  GameEvent,
  type ItemAmount,
  Label,
  models,
  Node,
  NumberHelper,
  PlayerHelper,
  ProgressBar,
  ResHelper,
  Sprite,
  TipsManager,
  texts,
  UIController,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { isLevelable } from "./TitleModel.ts";
import { shareOf } from "./titleProgress.ts";

export const LEVEL = 900010017;
export const TOP_LEVEL = 900010016;
const TIER = 900000975;
const FULL = 900000973;
const OPENS_THIS = 900000976;
const ALL_TRAINED = 900000983;

/** Just beyond the 0.2 s within which the gate refuses the same command. */
const REPEAT_SECONDS = 0.21;
/** The gate counts in frames and may be one late, which would otherwise cost a whole beat. */
const RETRY_SECONDS = 0.03;

const TOO_DEAR = Color.hex("#F2352F");
const PLAIN = Color.hex("#FFFFFF");

const icons: Readonly<Record<number, string>> = {
  [Property.HP]: "icon_hp",
  [Property.ATK]: "icon_atk",
  [Property.DEF]: "icon_def",
};

export interface PropertyUpgrade {
  /** Of the button that was pressed. */
  readonly worldPosition: Vec2;
  readonly propertyId: number;
}

declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.TitlePropertyUpgrade]: PropertyUpgrade;
  }
}

export class TitlePropItem extends viewOf("TitlePropItem", {
  propLabel: Label,
  propTypeSprite: Sprite,
  propLvLabel: Label,
  lvPb: ProgressBar,
  lvLabel: Label,
  upgradeBtn: Button,
  upgradeRedNode: Node,
  costSprite: Node,
  costLabel: Label,
  lockNode: Node,
  openLabel: Label,
}) {}

/** A property of the title, which rises for as long as its button is held. */
export class TitlePropItemController extends UIController<TitlePropItem> {
  static override readonly View = TitlePropItem;
  private propertyId = 0;
  private costData: ItemAmount | undefined;
  private bMaxLv = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The touch itself is heard, since the grey button has something to say too.
    const { node } = this.view.upgradeBtn;
    const listeners = [
      [TouchType.start, this.raise],
      [TouchType.end, this.letGo],
      [TouchType.cancel, this.letGo],
    ] as const;
    for (const [type, listener] of listeners) {
      node.on(type, listener);
      this.onDispose(() => node.off(type, listener));
    }
  }

  onInitView(reward: BattlePropertyFormula): void {
    const { view } = this;
    const { TitleModel: model } = models;
    const { TbTitle } = DataCache.tables;
    const { title } = model;
    if (!title) return;
    const { type, formula } = reward;
    if (type !== this.propertyId) this.letGo();
    const level = model.levelOf(type);
    const isOpen = isLevelable(reward);
    const isLastTitle = title.nextId === 0;
    this.propertyId = type;
    this.bMaxLv = isLastTitle || level >= title.levelUpper;
    this.costData = isOpen && !this.bMaxLv ? model.getTitleLvUpCost(level + 1)?.[0] : undefined;

    const icon = icons[type];
    const bonus = isOpen ? EvalMathHelper.expressionCalc(formula, { LV: level }) : 0;
    this.setPicture("propTypeSprite", icon && ResHelper.getTitlePath(icon));
    view.propLabel.string = `${propertyName(type)} +${NumberHelper.getNumFormat(bonus)}`;
    view.propLvLabel.string = texts.fill(TIER, title.id);
    view.lvPb.progress = isLastTitle ? 1 : shareOf(level, title.levelUpper);
    view.lvLabel.string = isLastTitle ? texts.get(TOP_LEVEL) : texts.fill(LEVEL, `${level}/${title.levelUpper}`);
    view.lockNode.active = !isOpen;
    view.upgradeBtn.node.active = view.lvPb.node.active = isOpen;
    const opener = isOpen ? undefined : TbTitle.get(model.getPropertyRewardsOpenTitleId(type) ?? 0);
    view.openLabel.string = opener ? `${texts.get(opener.name)} ${texts.get(OPENS_THIS)}` : "";
    this.onUpdateBtn();
  }

  private onUpdateBtn(): void {
    const { view, costData: price, bMaxLv } = this;
    const canPay = price !== undefined && PlayerHelper.canPay(price);
    this.setGray("upgradeBtn", bMaxLv, { deaf: true });
    view.costSprite.active = !bMaxLv;
    view.costLabel.string = bMaxLv ? texts.get(FULL) : `${price?.itemCount ?? ""}`;
    view.costLabel.color = price && !canPay ? TOO_DEAR : PLAIN;
    view.upgradeRedNode.active = canPay;
  }

  private readonly raise = (): void => {
    const { costData: price, propertyId } = this;
    if (this.bMaxLv) {
      TipsManager.toastText(ALL_TRAINED);
      return vemo.message.dispatchEvent(GameEvent.TitlePropertyMaxGuide);
    }
    if (!price || !PlayerHelper.canPay(price, true, true)) return;
    const { worldPosition } = this.view.upgradeBtn.node;
    const isSent = models.TitleModel.onTitleLevelUpReq(propertyId, () =>
      vemo.message.dispatchEvent(GameEvent.TitlePropertyUpgrade, { worldPosition, propertyId }),
    );
    this.scheduleOnce(this.raise, isSent ? REPEAT_SECONDS : RETRY_SECONDS);
  };

  private readonly letGo = (): void => this.unschedule(this.raise);
}
