/*
 * Opens the welfare window and brings its sign-in tab to the front. The proxy's static method
 * opens the window and hands the wanted function's id to the controller, which selects the tab one
 * frame later, and selecting it makes the page update its view.
 */
import { Button, FunctionOpenEnum, Node, proxyOf, RedDef, UIController, VToggle, viewOf } from "../../game/kit.ts";
import { WelfareSignPageController } from "./WelfareSignPage.ts";

export class WelfareView extends viewOf("WelfareView", {
  exitBtn: Button,
  signToggle: VToggle,
  redNode_sign: Node,
  contents: Node,
  signContentNode: Node,
}) {}

/** Holds the welfare pages, of which there is one: the month's sign-in. */
export class WelfareController extends UIController<WelfareView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("exitBtn", "Close");
    this.addTab("signToggle", {
      node: "signContentNode",
      page: WelfareSignPageController,
      onSelect: (page) => page.UpdateView(),
    });
    this.redMark("redNode_sign", RedDef.Red_Welfare_Sign);
  }

  openFunctionByOpenId(functionId = FunctionOpenEnum.SIGN): void {
    // Without an id the default selects the sign-in; any other id leaves the tabs as they are.
    if (functionId === FunctionOpenEnum.SIGN) this.inNextFrame(() => this.selectTab("signToggle"));
  }
}

export class ProxyWelfare extends proxyOf({
  view: WelfareView,
  controller: WelfareController,
  prefab: "uiprefab/welfare/WelfareView",
  close: "destroyRelease",
}) {
  static openFunctionByFuncId(functionId?: FunctionOpenEnum): void {
    ProxyWelfare.Open((window) => window.openFunctionByOpenId(functionId));
  }
}
