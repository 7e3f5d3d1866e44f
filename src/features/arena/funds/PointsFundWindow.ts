/*
 * Draws a fund as one virtual list, the grades first and the overflow box as the last entry, and
 * sends its taps on to the requests in `terms`. Nothing is marked as claimed here: an answer
 * changes the model, whose change event runs `draw`, and that reads everything anew. The purchase
 * and box pop-ups are opened from this window and closed along with it.
 */
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { ProxyCommonReward } from "../../../game/common/CommonReward.ts";
import { yuanText } from "../../../game/common/goodsTexts.ts";
import {
  Button,
  DataCache,
  type ItemAmount,
  Label,
  models,
  Node,
  Sprite,
  texts,
  UIController,
  VirtualList,
} from "../../../game/kit.ts";
import { shortNumber } from "../arenaTexts.ts";
import { ProxyArenaCrossFundReward } from "./ArenaCrossFundRewardWindow.ts";
import { BOX_HEIGHT, FundEntryController, GRADE_HEIGHT } from "./FundEntry.ts";
import type { Grade, PointsFund } from "./PointsFund.ts";

const OVERFLOW_BOX = 900005812;

export const pointsFundFields = {
  maskBg: Button,
  closeBtn: Button,
  getAllBtn: Button,
  redDot: Node,
  buyBtn: Button,
  priceLabel: Label,
  listView: VirtualList,
  item_icon: Sprite,
  countLabel: Label,
} as const;

/** What tells the two funds apart in their windows. */
export interface FundTerms<G extends Grade> {
  readonly model: PointsFund<G>;
  readonly pointsId: number;
  readonly box: { readonly size: number; readonly rewards: readonly ItemAmount[] };
  needOf(grade: G): number;
  isBought(): boolean;
  /** What can be bought right now. */
  onSale(): { readonly goodsId: number; readonly titleId: number } | undefined;
  claim(gradeId: number, isBase: boolean): void;
  claimAll(): void;
  claimBoxes(): void;
}

/** The grades of a fund with their two tracks, and the overflow box below them. */
export abstract class PointsFundWindow<
  V extends BaseView & BoundFields<typeof pointsFundFields>,
  G extends Grade,
> extends UIController<V> {
  protected abstract readonly terms: FundTerms<G>;
  private boxIndex: number | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view, terms } = this;
    this.tap(view.maskBg, () => this.Close());
    this.tap(view.closeBtn, () => this.Close());
    this.tap(view.buyBtn, () => this.offer());
    this.tap(view.getAllBtn, () => terms.claimAll());
    this.redMark(view.redDot, terms.model.redKeys[0]);
    this.hear(terms.model.changeEvent, () => this.draw());
    // The end of a round closes this window, and the next one has other terms.
    this.onDispose(() => {
      ProxyArenaCrossFundReward.Close();
      ProxyCommonReward.Close();
    });
  }

  override OnStartShow(): void {
    super.OnStartShow();
    this.draw();
  }

  protected draw(): void {
    const { view, terms } = this;
    const { model } = terms;
    const goods = this.goodsOnSale();
    view.buyBtn.node.active = goods !== undefined;
    if (goods) view.priceLabel.string = yuanText(goods.payPrice);

    const points = models.LoginModel.getBackItemById(terms.pointsId);
    this.setPicture(view.item_icon, DataCache.tables.TbGeneralItem.get(terms.pointsId)?.icon);
    view.countLabel.string = shortNumber(points);

    const grades = model.getConfigList();
    // Plans may differ in length.
    if (this.boxIndex !== undefined) view.listView.updateItemCustomSize(this.boxIndex, GRADE_HEIGHT);
    // The box comes right after the grades: with 12 of them, entries 0 to 11 are grades and entry
    // 12 is the box. The index is kept because a longer plan would put a grade there, which needs
    // its normal height back.
    this.boxIndex = grades.length;
    // This has to follow the reset above: with an unchanged number of grades both calls hit the
    // same entry, and the last one decides its height.
    view.listView.updateItemCustomSize(this.boxIndex, BOX_HEIGHT);
    // The one entry beyond the grades finds no grade at its index, which is how the callback knows
    // the box.
    this.fillList(view.listView, grades.length + 1, FundEntryController, (entry, index) => {
      const grade = grades[index];
      if (!grade) {
        const boxes = { count: model.overflowCount, progress: model.overflowProgress, size: terms.box.size };
        return entry.showBox(boxes, () => this.openBox());
      }
      entry.showGrade(grade, {
        need: terms.needOf(grade),
        points,
        status: model.arenaFundStatusDic.get(grade.id),
        isBought: terms.isBought(),
        claim: (isBase) => terms.claim(grade.id, isBase),
        offer: () => this.offer(),
      });
    });
  }

  /**
   * The offer is asked for on each call, as it can change while the window is open. With nothing
   * on sale, id 0 is looked up, and the callers take a missing row for no offer.
   */
  private goodsOnSale() {
    return DataCache.tables.TbShopGoods.get(this.terms.onSale()?.goodsId ?? 0);
  }

  /**
   * Reached from the buy button and from a grade. The goods are looked up again, so a tap after
   * the sale has ended does nothing.
   */
  private offer(): void {
    const { terms } = this;
    const goods = this.goodsOnSale();
    if (!goods) return;
    const titleId = terms.onSale()?.titleId;
    ProxyArenaCrossFundReward.Open((popUp) =>
      popUp.initData(goods.items, terms.model.getAllExtraRewardList(), goods.id, titleId ? texts.get(titleId) : ""),
    );
  }

  private openBox(): void {
    const { terms } = this;
    ProxyCommonReward.Open((popUp) => {
      // Read once while the pop-up is filled, so that its look and its callback agree even if the
      // count changes later.
      const isReady = terms.model.overflowCount > 0;
      popUp.updateView(terms.box.rewards, texts.get(OVERFLOW_BOX), isReady);
      popUp.setGetCallBack(() => isReady && terms.claimBoxes());
    });
  }
}
