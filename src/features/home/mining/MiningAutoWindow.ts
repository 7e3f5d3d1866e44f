/*
 * Lets the player choose one of two ways of automatic digging and start it. The toggles set the
 * selected mode, which both ways of starting depend on: the confirm button puts it in its question
 * and request, the ad button gets the ad that belongs to it. Only one of the two buttons is shown,
 * depending on the privilege card.
 */
import { AdProfitEnum as Ad } from "../../../config/enums.ts";
import { HomeMiningOptEnum, PrivilegeCardEnum } from "../../../config/openEnums.ts";
import { AdBtnController } from "../../../game/common/ads/AdButton.ts";
import { ownsCard } from "../../../game/common/privileges.ts";
import {
  Button,
  LayerType,
  models,
  Node,
  ProxyTips,
  proxyOf,
  TipsManager,
  texts,
  UIController,
  VToggle,
  viewOf,
} from "../../../game/kit.ts";
import { AutoMode, LEAST_TOOLS_FOR_AUTO } from "./ground.ts";

const Text = { tooFewTools: 900020148, question: 900020149, title: 900010000, sure: 900010001 };

/**
 * Each mode goes with the name of its toggle in the view, its text and its own ad. The first is
 * the one selected on opening.
 */
const modes = [
  { mode: AutoMode.direct, toggle: "directToggle", nameId: 900020140, ad: Ad.HOME_MINING_AUTO_1 },
  { mode: AutoMode.optimal, toggle: "optimalToggle", nameId: 900020142, ad: Ad.HOME_MINING_AUTO_2 },
] as const;
type Mode = (typeof modes)[number];

export class MiningAutoView extends viewOf("MiningAutoView", {
  maskBtn: Button,
  sureButton: Button,
  directToggle: VToggle,
  optimalToggle: VToggle,
  adBtn: Node,
}) {}

/** Who has the card confirms; all others watch an ad, after which the server digs unasked. */
export class MiningAutoController extends UIController<MiningAutoView> {
  private selected: Mode = modes[0];

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const hasCard = ownsCard(PrivilegeCardEnum.MINING);
    this.view.sureButton.node.active = hasCard;
    this.view.adBtn.active = !hasCard;
    this.tap("maskBtn", "Close");
    this.tap("sureButton", "onSureBtnHandler");
    // Only switching on selects; the event of a toggle that goes off is ignored, or it could bring
    // back the mode just left.
    for (const mode of modes) this.whenToggled(mode.toggle, (isOn) => isOn && this.select(mode));
    // The field already holds this mode, but the ad button is set up only by select.
    this.select(modes[0]);
  }

  onSureBtnHandler(): void {
    const { mode, nameId } = this.selected;
    // Exactly the least number is enough; with one tool fewer a toast names the number needed, and
    // no question is asked.
    if (models.MiningModel.getOptionItemCountById(HomeMiningOptEnum.DIG) < LEAST_TOOLS_FOR_AUTO)
      return TipsManager.toast(texts.fill(Text.tooFewTools, LEAST_TOOLS_FOR_AUTO));
    const question = {
      titleText: texts.get(Text.title),
      contentText: texts.fill(Text.question, texts.get(nameId)),
      sureBtnText: texts.get(Text.sure),
      backgroundClose: false,
      // The mode was read when the button was tapped, so the request matches the name in the
      // question even if the selection changes after that.
      sureCallBack: () => models.MiningModel.autoReq(mode),
      cancelCallBack: () => {},
    };
    ProxyTips.Open((dialog) => dialog.onSetData(question), undefined, LayerType.System);
  }

  /**
   * The ad button is set up again on each change, as the ad differs by mode. Its callback closes
   * this window.
   */
  private select(mode: Mode): void {
    this.selected = mode;
    this.nested("adBtn", AdBtnController).onInitView(
      mode.ad,
      this.ifOpen(() => this.Close()),
    );
  }
}

export class ProxyMiningAuto extends proxyOf({
  view: MiningAutoView,
  controller: MiningAutoController,
  prefab: "uiprefab/MiningAutoView",
}) {}
