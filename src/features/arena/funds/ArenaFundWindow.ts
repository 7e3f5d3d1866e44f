/*
 * Fits the shared fund window to the arena's fund and scrolls its list to what can be claimed.
 * terms connects the base class with ArenaFundModel, and draw compares the entry to begin at with
 * the one from the last drawing.
 */
import type { FundRewardConfig } from "../../../config/records/shop.ts";
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import { Button, GeneralItemId, globalParam, models, proxyOf, viewOf } from "../../../game/kit.ts";
import { type FundTerms, PointsFundWindow, pointsFundFields } from "./PointsFundWindow.ts";

const UNLOCK = 900005810;
const RULES = 900005813;

export class ArenaFundView extends viewOf("ArenaFundView", { ...pointsFundFields, tipsBtn: Button }) {}

export class ArenaFundController extends PointsFundWindow<ArenaFundView, FundRewardConfig> {
  private readonly model = models.ArenaFundModel;
  /** The entry to which the list has scrolled by itself. */
  private target = 0;
  /**
   * Reads model while the object is being built, so it has to stay below that field.
   */
  protected readonly terms: FundTerms<FundRewardConfig> = {
    model: this.model,
    pointsId: GeneralItemId.WARRIOR_POINTS,
    box: { size: globalParam().fundArenaOverflowScore, rewards: globalParam().fundArenaOverflowReward },
    needOf: ({ grade }) => grade,
    isBought: () => this.model.fundBuy,
    // Once the fund is bought there is nothing more to sell, so this gives undefined.
    onSale: () => (this.model.fundBuy ? undefined : { goodsId: globalParam().fundShopGoodArena, titleId: UNLOCK }),
    claim: (id, isBase) => (isBase ? this.model.C2SArenaFundBaseReceive(id) : this.model.C2SArenaFundExtraReceive(id)),
    claimAll: () => this.model.C2SArenaFundAllReceive(),
    claimBoxes: () => this.model.C2SArenaFundOverflowReceive(),
  };

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("tipsBtn", () => ProxyTips2.OpenRules(RULES));
  }

  /** News that change nothing there leave the list where the player has scrolled it. */
  protected override draw(): void {
    // Comes first so that the list is filled before it is told to scroll to one of its entries.
    super.draw();
    const target = this.model.GetAutoIndex();
    // If the target stays 4, a second drawing doesn't scroll; when grade 4 is claimed and 5 is
    // next, it does.
    if (target > 0 && target !== this.target) this.view.listView.scrollTo(target);
    // Stored even when nothing scrolled. After 4, 0 and 4 again the list moves to 4 a second time.
    this.target = target;
  }
}

export class ProxyArenaFund extends proxyOf({
  view: ArenaFundView,
  controller: ArenaFundController,
  prefab: "uiprefab/ArenaFundView",
}) {}
