/*
 * Lets the player choose one of three languages in a window of its own. As it opens, the
 * controller ticks the toggle of the current language and then starts to listen. From there a
 * toggle that is switched on changes the language through LocalizationManager, and a tap on the
 * mask or the close button closes the window through its proxy.
 */
import { output } from "../../engine/base/console.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { UIController } from "../mvc/UIController.ts";
import { viewOf } from "../mvc/viewOf.ts";
import { LocalizationManager } from "../text/LocalizationManager.ts";
import { VToggle } from "../widgets/VToggle.ts";
import { proxyOf } from "../window/proxyOf.ts";

export class LanguageView extends viewOf("LanguageView", {
  BtnMask: Button,
  Language_0: VToggle,
  Language_1: VToggle,
  Language_2: VToggle,
  BtnClose: Button,
}) {}

/**
 * Both the first tick and the listeners go by this table, so a further language needs an entry
 * here and a toggle in the view.
 */
const toggles = { cn: "Language_0", tc: "Language_1", en: "Language_2" } as const;

export class LanguageController extends UIController<LanguageView> {
  override OnInit(): void {
    super.OnInit();
    const current = LocalizationManager.currentLanguage;
    // Before the toggles are heard and their group wakes: it would switch the first one on, and the language with it.
    if (current in toggles) this.view[toggles[current as keyof typeof toggles]].setIsCheckedWithoutNotify(true);
    else output.error("错误的语言");
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "onCloseHandler");
    this.tap("BtnClose", "onCloseHandler");
    for (const [code, toggle] of Object.entries(toggles)) this.tap(toggle, "onLanguageToggled", code);
  }

  onLanguageToggled(isOn: boolean, code: string): void {
    // A toggle that goes off must not choose its own language.
    if (isOn) LocalizationManager.instance.ChangeLanguage(code);
  }
  onCloseHandler(): void {
    ProxyLanguage.Close();
  }
}

export class ProxyLanguage extends proxyOf({
  view: LanguageView,
  controller: LanguageController,
  prefab: "uiprefab/LanguageView",
}) {}
