/*
 * Builds the looks window out of five toggles and the tab controllers behind them. On registering,
 * it wires its buttons and red dots, hangs one page per toggle under the frame, and then selects
 * the appearance tab. Selecting a toggle runs onInitView of its page, which is where a page
 * chooses what to show.
 */
import type { CellClass } from "../../framework/mvc/UIController.ts";
import { Button, Node, proxyOf, RedDef, Toggle, UIController, viewOf } from "../../game/kit.ts";
import { AppearanceFigureController } from "./AppearanceFigure.ts";
import { ProxyFashionProperty } from "./FashionPropertyWindow.ts";
import {
  AppearanceBaseController,
  AppearanceJewelryController,
  AppearancePersonalityController,
  AppearanceWeaponController,
} from "./tabs.ts";

export class AppearanceView extends viewOf("AppearanceView", {
  frame: Node,
  appearanceToggle: Toggle,
  weaponToggle: Toggle,
  jewelryToggle: Toggle,
  baseToggle: Toggle,
  personalityToggle: Toggle,
  appearanceBtn_redDot: Node,
  personalityBtn_redDot: Node,
  closeBtn: Button,
  propertiesBtn: Button,
}) {}

export class AppearanceController extends UIController<AppearanceView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    this.tap("closeBtn", "Close");
    this.tap("propertiesBtn", () => ProxyFashionProperty.Open());
    this.redMark("appearanceBtn_redDot", RedDef.Red_Figure_Appearance_Tab);
    this.redMark("personalityBtn_redDot", RedDef.Red_Figure_AvatarFrame_Tab);
    // The toggles come from the view and the pages from their controllers. The page type asks for
    // onInitView, so a controller without it does not compile here.
    this.addPage(view.appearanceToggle, AppearanceFigureController);
    this.addPage(view.weaponToggle, AppearanceWeaponController);
    this.addPage(view.jewelryToggle, AppearanceJewelryController);
    this.addPage(view.baseToggle, AppearanceBaseController);
    this.addPage(view.personalityToggle, AppearancePersonalityController);
    // Comes after the addPage calls, because a toggle has no page to show before that.
    this.selectTab("appearanceToggle");
  }

  /** On a node of its own, so that a tab which arrives after another was chosen stays hidden. */
  private addPage(toggle: Toggle, page: CellClass<UIController & { onInitView(): void }>): void {
    const node = new Node(page.View.NAME);
    this.view.frame.addChild(node);
    // onSelect runs at each selection, so a tab left on some other look starts again from the worn
    // one.
    this.addTab(toggle, { node, page, onSelect: (tab) => tab.onInitView() });
  }
}

export class ProxyAppearance extends proxyOf({
  view: AppearanceView,
  controller: AppearanceController,
  prefab: "uiprefab/AppearanceView",
}) {}
