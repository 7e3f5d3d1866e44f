import type { ShopGoods } from "../../../config/records/shop.ts";
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import {
  Button,
  DataCache,
  GameEvent,
  models,
  Node,
  proxyOf,
  UIController,
  VToggle,
  viewOf,
} from "../../../game/kit.ts";
import { stepsOf, TIERS, type Tier, tiers } from "./funds.ts";
import { fundFields, showFund } from "./PassCardFundWindow.ts";
import { PassCardTollgateFundItemController } from "./PassCardTollgateFundItem.ts";

const RULES = 117301;

export class PassCardTollgateFundView extends viewOf("PassCardTollgateFundView", {
  ...fundFields,
  tipsBtn: Button,
  toggle4: VToggle,
  toggle5: VToggle,
  toggle6: VToggle,
  toggle4_redDot: Node,
  toggle5_redDot: Node,
  toggle6_redDot: Node,
}) {}

/** One tier of the tollgate fund at a time. It has no rows until the server has told the state. */
export class PassCardTollgateFundController extends UIController<PassCardTollgateFundView> {
  private readonly model = models.PassCardTollgateFundModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { model } = this;
    this.tap("BtnMask", "Close");
    this.tap("closeBtn", "Close");
    this.tap("tipsBtn", () => this.showRules());
    this.tap("getAllBtn", () => model.tollgateFundReceiveAllRewardReq(model.curSelectType));
    this.tap("buyBtn", () => this.goods && models.ShopModel.buy(this.goods));
    for (const tier of TIERS) {
      this.redMark(`toggle${tier}_redDot`, tiers[tier].tabKey);
      this.whenToggled(`toggle${tier}`, (selected) => {
        if (selected) model.curSelectType = tier;
      });
    }
    this.hear(GameEvent.PassCardTollgateFundChangeSelect, () => this.initView(true));
    this.hear(GameEvent.PassCardTollgateFundInfoChange, () => this.initView(false));
    // The group chooses the first tier by itself. By the time of the answer the player may have chosen another.
    let shown: Tier = TIERS[0];
    const choose = this.ifOpen(() => {
      if (TIERS.some((tier) => tier !== shown && this.view[`toggle${tier}`].isChecked)) return;
      shown = model.getRedTabType();
      this.selectTab(`toggle${shown}`);
    });
    // Mostly the state is known since the login.
    if (model.tollgateFundInfo) this.inNextFrame(choose);
    this.askUntilAnswered(() => model.tollgateFundInfoReq(choose));
  }

  initView(scroll: boolean): void {
    const { model, view } = this;
    const { picture, redKey } = tiers[model.curSelectType];
    for (const tier of TIERS) view[`toggle${tier}`].node.active = model.getFundIsOpen(tier);
    showFund(this, picture, this.goods, model.getCurSelectIsBuy());
    this.redMark("getAllBtn_redDot", redKey);
    this.fillList("listView", stepsOf(model.curSelectType), PassCardTollgateFundItemController, (row, step) =>
      row.initData(step),
    );
    if (scroll) view.listView.scrollTo(model.getAutoScrollIndex());
  }

  private showRules(): void {
    ProxyTips2.OpenRules(RULES);
  }

  private get goods(): ShopGoods | undefined {
    return DataCache.tables.TbShopGoods.get(this.model.getCurSelectGoodsId());
  }
}

export class ProxyPassCardTollgateFund extends proxyOf({
  view: PassCardTollgateFundView,
  controller: PassCardTollgateFundController,
  prefab: "uiprefab/PassCardTollgateFundView",
  close: "destroyRelease",
}) {}
