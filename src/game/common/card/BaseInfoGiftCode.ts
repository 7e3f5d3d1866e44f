import { EditBox } from "../../../engine/widgets/EditBox.ts";
import { hideStats, isShowingStats, showStats } from "../../../engine/widgets/Stats.ts";
import { TipsManager } from "../../../framework/dialogs/TipsManager.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { say } from "../../../framework/text/say.ts";
import { vemo } from "../../../framework/vemo.ts";
import { ProxyRewards } from "../Rewards.ts";
import { CardPanel, panelFields } from "./CardPanel.ts";

export class BaseInfoGiftCode extends viewOf("BaseInfoGiftCode", { ...panelFields, InputStr: EditBox }) {}

/** Redeems gift codes. One word is none: it shows and hides the performance figures, on any device. */
export class BaseInfoGiftCodeController extends CardPanel<BaseInfoGiftCode> {
  static override readonly View = BaseInfoGiftCode;

  override initView(): void {
    super.initView();
    this.view.InputStr.string = "";
  }

  protected override onBtnOKHandler(): void {
    const code = this.view.InputStr.string.trim();
    if (code === "") TipsManager.toast(say("请输入兑换码"));
    else if (code !== vemo.config.game.profilerCodeWord) this.redeem(code);
    else if (isShowingStats()) hideStats();
    else showStats();
  }

  /** The gifts are shown also when the card has been closed meanwhile: nothing else tells of them. */
  private redeem(code: string): void {
    const model = models.BaseInfoPanelModel;
    const hide = this.ifOpen(() => this.hide());
    model.onApplyGiftCodeReq(code, () => {
      const gifts = (model.gifts ?? []).map(({ itemId = 0, itemCount = 0n }) => ({ itemId, itemCount }));
      if (gifts.length === 0) return TipsManager.toast(say("礼包码无效"));
      ProxyRewards.Open((window) => {
        window.onRewards(gifts);
        hide();
      });
    });
  }
}
