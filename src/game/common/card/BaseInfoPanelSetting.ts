/*
 * Drives the card's settings tab and keeps its switches in step with the settings map of
 * BaseInfoPanelModel. `InitView` fills the switches from the model and, when it has no settings
 * yet, asks for them and fills again once they come. A flip goes the other way, through
 * `changeSettings` into the model. Both paths share `isFilled`, which drops reports that arise
 * while the switches are being filled.
 */
import { ProxyMainPacketAgeProtocol } from "../../../boot/windows/AgreementTextWindow.ts";
import { ProtocolType } from "../../../boot/windows/agreements.ts";
import { registerComponents } from "../../../engine/core/classes.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { MySwitch } from "../../../framework/widgets/MySwitch.ts";
import type { PlayerInfoResult } from "../../../net/messages/login.ts";
import { BASEINFOSETTINGTYPE as Setting } from "./BaseInfoPanelModel.ts";

export class BaseInfoPanelSetting extends viewOf("BaseInfoPanelSetting", {
  SwitchMusic: MySwitch,
  SwitchMusicEffect: MySwitch,
  SwitchPowerSaving: MySwitch,
  SwitchHighFrameModel: MySwitch,
  SwitchChat: MySwitch,
  SwitchShake: MySwitch,
  SwitchShield: MySwitch,
  BtnPrivacy: Button,
  BtnProtocol: Button,
}) {}

const switchFields = {
  [Setting.MUSIC]: "SwitchMusic",
  [Setting.MUSICEFFECT]: "SwitchMusicEffect",
  [Setting.POWERSAVING]: "SwitchPowerSaving",
  [Setting.HIGHFRAMEMODEL]: "SwitchHighFrameModel",
  [Setting.CHAT]: "SwitchChat",
  [Setting.SHAKE]: "SwitchShake",
  [Setting.SHIELD]: "SwitchShield",
} as const;

/** Nothing heeds these, so the player isn't offered them. Their values travel with the others. */
const NOT_OFFERED: readonly Setting[] = [Setting.CHAT, Setting.SHIELD];

/** The card's second tab: a switch for each setting, and the way to the agreements. */
export class BaseInfoPanelSettingController extends UIController<BaseInfoPanelSetting> {
  static override readonly View = BaseInfoPanelSetting;
  /** A switch also reports when it loads and when it is set. Only once all are filled is a report the player's. */
  private isFilled = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnPrivacy", () => ProxyMainPacketAgeProtocol.openByType(ProtocolType.UserPrivacy));
    this.tap("BtnProtocol", () => ProxyMainPacketAgeProtocol.openByType(ProtocolType.UserAgreement));
    for (const key of Object.values(Setting)) {
      const widget = this.switchOf(key);
      // The parent node is hidden too, so whatever sits beside the switch goes with it.
      widget.enabled = widget.node.parent!.active = !NOT_OFFERED.includes(key);
      const component = this.constructor.name;
      // The handler is named by string, so a rename of `changeSettings` has to be repeated here.
      // `customData` comes back as its second argument.
      widget.switchEvents = [{ target: this.node, component, handler: "changeSettings", customData: key }];
      this.onDispose(() => {
        widget.switchEvents = [];
      });
    }
  }

  InitView(): void {
    const model = models.BaseInfoPanelModel;
    this.showSettings();
    if (model.hasSettingsInfo()) return;
    // With no map, `showSettings` has just turned all switches off. Flips on that placeholder
    // state must not reach the model, so the flag drops again until the real fill.
    this.isFilled = false;
    const show = this.ifOpen(() => this.showSettings());
    const onOk = ({ playerSettingsInfo }: PlayerInfoResult): void => {
      // The model takes the answer even if the tab has been closed; only the redraw is bound to
      // its being open.
      model.onPlayerInfoRet(playerSettingsInfo);
      show();
    };
    // When the request reports a falsy result, the switches are filled at once, or they would go
    // on ignoring the player.
    if (!model.onPlayerInfoReq(onOk, show)) show();
  }

  changeSettings(_switch: MySwitch, key: Setting): void {
    if (this.isFilled) models.BaseInfoPanelModel.changeSetting(key, this.switchOf(key).isOpen);
  }

  private showSettings(): void {
    const { settingsMap } = models.BaseInfoPanelModel;
    this.isFilled = false;
    for (const key of Object.values(Setting)) {
      const widget = this.switchOf(key);
      // The handle jumps now, and slides when the player moves it.
      widget.isFirstMove = false;
      // Without a map, or for a key that it lacks, the switch is off.
      widget.isOpen = settingsMap?.[key] ?? false;
      widget.isFirstMove = true;
    }
    this.isFilled = true;
  }

  private switchOf(key: Setting): MySwitch {
    return this.view[switchFields[key]];
  }
}

registerComponents(BaseInfoPanelSettingController);
