import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { yuanText } from "../../../game/common/goodsTexts.ts";
import { Button, GameEvent, Label, models, say, UIController, VirtualList } from "../../../game/kit.ts";
import { PassCardEnum } from "../PassCardEnum.ts";
import { buyTrack } from "../tracks.ts";
import type { Pass } from "./Pass.ts";
import { type PassKind, passes } from "./passes.ts";

/** A window that shows either of the two passes. */
export abstract class PassWindow<V extends BaseView> extends UIController<V> {
  protected kind: PassKind = PassCardEnum.PASS_CARD_ACTIVE;

  protected get pass(): Pass {
    return models.PassCardDetailModel.passOf(this.kind);
  }

  /** Hears that event of the pass that is shown. */
  protected hearPass(change: "missionChanged" | "rewardChanged" | "boxChanged", listener: () => void): void {
    for (const traits of Object.values(passes)) {
      this.hear(traits[change], (_event, kind) => kind === this.kind && listener());
    }
  }
}

export const pageFields = { listView: VirtualList, BuyBtn: Button, PriceLabel: Label, BtnLabel: Label } as const;
type PageView = BaseView & BoundFields<typeof pageFields>;

/** One of the two pages over the pass's window. Both sell the pass. */
export abstract class PassPage<V extends PageView> extends PassWindow<V> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.view.BuyBtn, () => buyTrack(this.pass.goods, this.pass.bought, () => this.onBuyCallBack()));
    this.hear(GameEvent.ShopInfoUpdate, this.redraw);
  }

  updateView(kind: PassKind): void {
    this.kind = kind;
    const { goods, bought, traits } = this.pass;
    const { BtnLabel, PriceLabel, BuyBtn } = this.view;
    BtnLabel.string = say(traits.specialTitle);
    if (goods) PriceLabel.string = yuanText(goods.payPrice);
    BuyBtn.node.active = goods !== undefined && !bought;
  }

  /** What else follows from a purchase that was made here. The page may have closed while the payment was on its way. */
  onBuyCallBack(): void {}

  protected readonly redraw = this.ifOpen(() => this.updateView(this.kind));
}
