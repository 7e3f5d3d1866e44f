// The cells of the box's level window.
import { GeneralQuality } from "../../config/openEnums.ts";
import {
  DataCache,
  DateHelper,
  type ItemAmount,
  Label,
  models,
  Node,
  PropItem2Controller,
  ResHelper,
  Sprite,
  texts,
  UIController,
  viewOf,
} from "../../game/kit.ts";

export const TOP_LEVEL = 900000306;
const OPENS_AT_LEVEL = 900000314;
const ATLAS = "uiatlas/atlas_equipment/";

/** The qualities whose conditions the window tells, the lower first. */
export const GATED_QUALITIES: readonly GeneralQuality[] = [GeneralQuality.BRIGHT_GREEN, GeneralQuality.BRIGHT_BLUE];

export function isQualityOpen(quality: number): boolean {
  const row = DataCache.tables.TbQualityResource.get(quality);
  return (
    row !== undefined &&
    models.LoginModel.playerLevel >= row.equipNeedPlayerLevel &&
    models.EquipmentModel.getBoxLv() >= row.equipNeedBoxLevel &&
    DateHelper.GetOpenServerDay() >= row.equipNeedOpenDays
  );
}

/** Rates are in 1/100000. The top level has no `nextRate`. */
export interface Odds {
  readonly quality: number;
  readonly rate: number;
  readonly nextRate: number | undefined;
}

interface Rates {
  readonly qualityRate: readonly { readonly quality: number; readonly rate: number }[];
}

const QUALITY_ROWS = 9;

/** From the lowest quality of the present level upwards; the next level may have left that one behind. */
export function oddsOf(current: Rates, next: Rates | undefined): Odds[] {
  const lowest = current.qualityRate[0]?.quality ?? GeneralQuality.WHITE;
  return Array.from({ length: QUALITY_ROWS }, (_, index) => {
    const quality = lowest + index;
    const rateAt = ({ qualityRate }: Rates) => qualityRate.find((one) => one.quality === quality)?.rate ?? 0;
    return { quality, rate: rateAt(current), nextRate: next && rateAt(next) };
  }).filter(({ quality }) => DataCache.tables.TbQualityResource.get(quality));
}

const percent = (rate: number): string => `${(rate / 1000).toFixed(3)}%`;

export class MagicLampQualityItem extends viewOf("MagicLampQualityItem", {
  bgNextSprite: Sprite,
  qualitySprite: Sprite,
  nameLabel: Label,
  currLabel: Label,
  nextLabel: Label,
  iconSuo: Node,
}) {}

export class MagicLampQualityItemController extends UIController<MagicLampQualityItem> {
  static override readonly View = MagicLampQualityItem;

  setData({ quality, rate, nextRate }: Odds): void {
    const { view } = this;
    this.setPicture("bgNextSprite", `${ATLAS}bg_boxlv_${quality}`);
    this.setPicture("qualitySprite", `${ATLAS}text_quality_${quality}`);
    view.nameLabel.string = ResHelper.getQualityData(quality).name;
    view.iconSuo.active = GATED_QUALITIES.includes(quality) && !isQualityOpen(quality);
    view.currLabel.string = percent(rate);
    view.nextLabel.string = nextRate === undefined ? texts.get(TOP_LEVEL) : percent(nextRate);
  }
}

export class MagicLampExpItem extends viewOf("MagicLampExpItem", { normalSprite: Sprite, upgradeSprite: Sprite }) {}

/** One segment of the bar that is bought piece by piece. */
export class MagicLampExpItemController extends UIController<MagicLampExpItem> {
  static override readonly View = MagicLampExpItem;

  setData(index: number, count: number, { bought, width }: { bought: boolean; width: number }): void {
    const { normalSprite, upgradeSprite } = this.view;
    const isLast = index === count - 1;
    const shape = count === 1 ? 3 : index === 0 || isLast ? 1 : 2;
    this.setPicture(normalSprite, `${ATLAS}pb_jindutiao_bg${shape}`);
    this.setPicture(upgradeSprite, `${ATLAS}pb_jindutiao_bar${shape}`);
    upgradeSprite.node.active = bought;
    this.node.transform!.width = width;
    for (const { node } of [normalSprite, upgradeSprite]) {
      node.transform!.width = width;
      node.setScale(isLast && count > 1 ? -1 : 1, 1);
    }
  }
}

export class MagicLampPropItem extends viewOf("MagicLampPropItem", {
  PropItem2: Node,
  lockNode: Node,
  openLvLabel: Label,
}) {}

/** Something else that the box drops now and then, from a level on. */
export class MagicLampPropItemController extends UIController<MagicLampPropItem> {
  static override readonly View = MagicLampPropItem;

  setData({ lv, item }: { lv: number; item: ItemAmount }): void {
    const drops = models.EquipmentModel.getBoxLv() >= lv;
    this.nested("PropItem2", PropItem2Controller).onSetData(item, undefined, drops);
    this.view.lockNode.active = !drops;
    this.view.openLvLabel.string = texts.fill(OPENS_AT_LEVEL, lv);
  }
}
