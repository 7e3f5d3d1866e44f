import { SoliderAnimType } from "../../../battle/units/ISolider.ts";
import { BuyEnum } from "../../../config/openEnums.ts";
import type { LimitGift } from "../../../config/records/offers.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import { ScrollView } from "../../../engine/widgets/ScrollView.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { GameOptimize } from "../../../framework/settings/Config.ts";
import { currencyPrice, yuanText } from "../../../game/common/goodsTexts.ts";
import {
  GiftPage,
  giftPageFields,
  nameShowpiece,
  scaleFigure,
  showpieceFields,
} from "../../../game/common/offers/GiftPage.ts";
import { ENDED } from "../../../game/common/offers/showTimeLeft.ts";
import { DataCache, DateHelper, Label, models, Node, PlayerHelper, texts, viewOf } from "../../../game/kit.ts";
import { type LimitGiftEntry, LimitGiftType, rowOf } from "./LimitGiftEntry.ts";

const LIMIT = 900003609;
const GONE_IN = 900004002;
const TOLLGATE_PASSED = 900004003;

export const limitGiftFields = { ...giftPageFields, valueLabel: Label } as const;
const figureFields = { ...limitGiftFields, ...showpieceFields, spineContent: Node } as const;

export class LimitGiftItem_box extends viewOf("LimitGiftItem_box", { ...limitGiftFields, payIcon: Node }) {}
export class LimitGiftItem_giftTollgate extends viewOf("LimitGiftItem_giftTollgate", {
  ...limitGiftFields,
  tipLabel: Label,
}) {}
export class LimitGiftItem_giftSkill extends viewOf("LimitGiftItem_giftSkill", {
  ...figureFields,
  scrollView: ScrollView,
}) {}
export class LimitGiftItem_giftPartner extends viewOf("LimitGiftItem_giftPartner", {
  ...figureFields,
  talkNode: Node,
}) {}

abstract class LimitGiftPage<V extends BaseView & BoundFields<typeof limitGiftFields>> extends GiftPage<V> {
  /** What the kind adds. A box gift has no row of a triggered one. */
  protected abstract showKind(goods: ShopGoods, gift: LimitGift | undefined): void;

  updateData(entry: LimitGiftEntry): void {
    const { TbLimitGift, TbShopGoods } = DataCache.tables;
    const goods = TbShopGoods.get(rowOf(entry)?.shopGoodsId ?? 0);
    if (!goods) return;
    const gift = entry.type === LimitGiftType.GIFT ? TbLimitGift.get(entry.config_id) : undefined;
    this.showGoods(goods, yuanText(goods.payPrice));
    this.view.valueLabel.string = `${goods.priceView}%`;
    this.view.limitLabel.string = `${texts.get(LIMIT)}1/1`;
    this.showKind(goods, gift);
    this.showCountdown(this.view.timeLabel, entry.expireTime, {
      format: (seconds) => texts.fill(GONE_IN, DateHelper.secondsFormatDayHourMinuteNumber(seconds)),
      endText: texts.get(ENDED),
    });
  }

  protected buy(goods: ShopGoods): void {
    models.ShopModel.buy(goods);
  }
}

export class LimitGiftItem_boxController extends LimitGiftPage<LimitGiftItem_box> {
  static override readonly View = LimitGiftItem_box;
  static readonly ViewPath = `activity/${LimitGiftItem_box.NAME}`;

  protected showKind(goods: ShopGoods): void {
    const isForItem = goods.buyEnum === BuyEnum.ITEM;
    this.view.payIcon.active = isForItem;
    if (isForItem) this.view.payLabel.string = String(currencyPrice(goods).itemCount);
  }
}

export class LimitGiftItem_giftTollgateController extends LimitGiftPage<LimitGiftItem_giftTollgate> {
  static override readonly View = LimitGiftItem_giftTollgate;
  static readonly ViewPath = `activity/${LimitGiftItem_giftTollgate.NAME}`;

  protected showKind(_goods: ShopGoods, gift: LimitGift): void {
    const tollgate = DataCache.tables.TbTollgate.get(Number(gift.triggerParam));
    if (tollgate) this.view.tipLabel.string = texts.fill(TOLLGATE_PASSED, PlayerHelper.getTollgateName(tollgate));
  }
}

export class LimitGiftItem_giftSkillController extends LimitGiftPage<LimitGiftItem_giftSkill> {
  static override readonly View = LimitGiftItem_giftSkill;
  static readonly ViewPath = `activity/${LimitGiftItem_giftSkill.NAME}`;

  protected showKind(_goods: ShopGoods, gift: LimitGift): void {
    const skill = models.SkillModel.getSkillItemDataByCfgId(Number(gift.triggerParam));
    if (skill) nameShowpiece(this.view, skill.cfg, gift.descId);
    this.view.scrollView.scrollToTop();
    scaleFigure(this.view.spineContent, gift.assetScale);
    this.putEffect("spineContent", GameOptimize.DYN_USE_UIEFFECT && gift.assetPath);
  }
}

export class LimitGiftItem_giftPartnerController extends LimitGiftPage<LimitGiftItem_giftPartner> {
  static override readonly View = LimitGiftItem_giftPartner;
  static readonly ViewPath = `activity/${LimitGiftItem_giftPartner.NAME}`;

  protected showKind(_goods: ShopGoods, gift: LimitGift): void {
    const partner = models.PartnerModel.getPartnerItemDataByCfgId(Number(gift.triggerParam));
    if (partner) nameShowpiece(this.view, partner.cfg, gift.descId);
    scaleFigure(this.view.spineContent, gift.assetScale);
    this.putSkeleton("spineContent", gift.assetPath, { clip: SoliderAnimType.Idle });
  }
}
