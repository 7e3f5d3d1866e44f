/*
 * Makes the player accept the agreements before going on, and lets both texts be read inside the
 * same window. The main controller builds a text part on the first tap of its button, keeps it,
 * and merely shows it again later. The parts share one base controller, which fetches the text for
 * its type and leaves the splitting into labels to LongTextController. Closing a part only hides
 * it, whereas confirming closes the whole window through its proxy.
 */
import { registerComponents } from "../../engine/core/classes.ts";
import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { ScrollView } from "../../engine/widgets/ScrollView.ts";
import { Toggle } from "../../engine/widgets/Toggle.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { say } from "../../framework/text/say.ts";
import { vemo } from "../../framework/vemo.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { agreementOf, ProtocolType } from "./agreements.ts";
import { LongTextController } from "./LongTextController.ts";

/**
 * Both text views are built from these same fields, which is why the shared controller can be
 * typed with just one of them.
 */
const textFields = { BtnMask: Node, ScrollView, Content: Node, LabelContent: Label } as const;

export class MainPacketUserProtocol extends viewOf("MainPacketUserProtocol", textFields) {}
export class MainPacketPrivacyProtocol extends viewOf("MainPacketPrivacyProtocol", textFields) {}

/** A text to read inside the agree window. */
abstract class AgreementPartController extends LongTextController<MainPacketUserProtocol> {
  protected abstract readonly type: ProtocolType;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "onClose");
    this.initData();
  }

  initData(): void {
    this.showText(agreementOf(this.type));
  }

  /**
   * The part was only hidden, so it still has its old scroll position and labels. The text is
   * fetched anew and the view goes back to the top, as on a first opening.
   */
  showAgain(): void {
    this.node.active = true;
    this.initData();
    this.view.ScrollView.scrollToTop();
  }

  /**
   * Hides without destroying, because the owner keeps a reference to this part and calls showAgain
   * on it.
   */
  onClose(): void {
    this.node.active = false;
  }
}

export class MainPacketUserProtocolController extends AgreementPartController {
  static override readonly View = MainPacketUserProtocol;
  protected readonly type = ProtocolType.UserAgreement;
}
export class MainPacketPrivacyProtocolController extends AgreementPartController {
  static override readonly View = MainPacketPrivacyProtocol;
  protected readonly type = ProtocolType.UserPrivacy;
}
registerComponents(MainPacketUserProtocolController, MainPacketPrivacyProtocolController);

export class MainPacketProtocolView extends viewOf("MainPacketProtocolView", {
  BtnMask: Node,
  BtnSure: Button,
  BtnCancel: Button,
  BtnProtocol: Button,
  BtnPrivacy: Button,
  BtnAgree: Toggle,
}) {}

/** Lets nobody on who hasn't agreed; who doesn't want to, leaves the game. */
export class MainPacketProtocolController extends UIController<MainPacketProtocolView> {
  /**
   * Undefined until the text is first opened; from then on the same part is reused.
   */
  mainPacketUserProtocolCtrl: MainPacketUserProtocolController | undefined;
  mainPacketPrivacyProtocolCtrl: MainPacketPrivacyProtocolController | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnSure", "onSure");
    this.tap("BtnCancel", "onCancel");
    this.tap("BtnProtocol", "onProtocol");
    this.tap("BtnPrivacy", "onPrivacy");
    // The box starts unticked whenever the window is set up, so an agreement has to be given by
    // hand. Setting it without notification raises no toggle event.
    this.view.BtnAgree.setIsCheckedWithoutNotify(false);
  }

  onSure(): void {
    // The box is read at the moment of the tap. Unticked, the window stays open and a toast asks
    // the player to agree first.
    if (this.view.BtnAgree.isChecked) ProxyMainPacketProtocol.Close();
    else vemo.gui.toast(say("请先阅读并同意用户协议与隐私协议"));
  }

  onCancel(): void {
    SdkManager.instance.exitGame();
  }

  onProtocol(): void {
    if (this.mainPacketUserProtocolCtrl) this.mainPacketUserProtocolCtrl.showAgain();
    else {
      // Only the first tap gets here. The callback hands over the finished part, and storing it
      // sends later taps to showAgain instead of adding a second copy.
      this.AddCacheChildUI(MainPacketUserProtocolController, "MainPacketUserProtocol", this.node, (part) => {
        this.mainPacketUserProtocolCtrl = part;
      });
    }
  }

  onPrivacy(): void {
    if (this.mainPacketPrivacyProtocolCtrl) this.mainPacketPrivacyProtocolCtrl.showAgain();
    else {
      this.AddCacheChildUI(MainPacketPrivacyProtocolController, "MainPacketPrivacyProtocol", this.node, (part) => {
        this.mainPacketPrivacyProtocolCtrl = part;
      });
    }
  }
}

export class ProxyMainPacketProtocol extends proxyOf({
  view: MainPacketProtocolView,
  controller: MainPacketProtocolController,
  prefab: "uiprefab/MainPacketProtocolView",
}) {}
