/*
 * Serves as one dialog for founding, renaming and disbanding a family. OpenAs opens it and hands
 * the mode to updateView, which sets the texts, the input limit and the price. The confirm button
 * then picks its request by the stored mode.
 */
import { EditBox } from "../../../engine/widgets/EditBox.ts";
import {
  Button,
  globalParam,
  Label,
  models,
  Node,
  proxyOf,
  Sprite,
  say,
  showPrice,
  UIController,
  viewOf,
} from "../../../game/kit.ts";

export enum FamilyAlertEnum {
  Create = 1,
  ChangeName,
  Disband,
}

/** What has to be typed, letter for letter, in Chinese or in the player's language. */
const DISBAND = "解散家族";
const LONGEST_NAME = 6;
/**
 * Each cost is a key into globalParam. Having none marks the mode in which a phrase is typed
 * instead of a name, and updateView lays out the dialog by that.
 */
const modes = {
  [FamilyAlertEnum.Create]: { title: "创建家族", cost: "familyCreate" },
  [FamilyAlertEnum.ChangeName]: { title: "修改名称", cost: "familyNameUpdate" },
  [FamilyAlertEnum.Disband]: { title: DISBAND, cost: undefined },
} as const;

export class FamilyCreateView extends viewOf("FamilyCreateView", {
  blockBg: Node,
  titleLabel: Label,
  tipLabel: Label,
  tipLabel_disband: Label,
  input: EditBox,
  icon: Sprite,
  numLabel: Label,
  cancelButton: Button,
  sureButton: Button,
}) {}

/** Founds, renames or disbands a family. The server judges the name. */
export class FamilyCreateController extends UIController<FamilyCreateView> {
  /**
   * Undefined until updateView runs; until then the confirm button matches no mode and does
   * nothing.
   */
  private type: FamilyAlertEnum | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.tap("cancelButton", "Close");
    this.tap("sureButton", "onSureButtonHandler");
  }

  updateView(type: FamilyAlertEnum): void {
    const { view } = this;
    const { title, cost } = modes[type];
    this.type = type;
    view.titleLabel.string = say(title);
    view.input.placeholder = cost ? say("最多%s个字符", LONGEST_NAME) : "";
    // The phrase needs room in either language: the Chinese one has 4 characters, so a translation
    // of 14 raises the limit to 14.
    view.input.maxLength = cost ? LONGEST_NAME : Math.max(DISBAND.length, say(DISBAND).length);
    view.tipLabel_disband.node.active = !cost;
    for (const { node } of [view.tipLabel, view.icon, view.numLabel]) node.active = !!cost;
    if (cost) showPrice(this, "numLabel", globalParam()[cost], { icon: "icon" });
  }

  onSureButtonHandler(): void {
    const model = models.FamilyModel;
    const typed = this.view.input.string;
    const close = this.ifOpen(() => this.Close());
    if (this.type === FamilyAlertEnum.Create) {
      // Closing depends on the dialog still being open, but showNewFamily runs regardless, so the
      // new family appears even if the player closed the dialog first.
      model.C2SCrearteFamily(typed, () => {
        close();
        model.showNewFamily();
      });
    } else if (this.type === FamilyAlertEnum.ChangeName) model.C2SChangeNameFamily(typed, close);
    else if (this.type === FamilyAlertEnum.Disband && [DISBAND, say(DISBAND)].includes(typed)) {
      model.C2SFamilyDisband(model.familyData.myFamily?.name ?? "");
      // Closes at once, whereas the other two modes close in the callback of their request.
      close();
    }
  }
}

export class ProxyFamilyCreate extends proxyOf({
  view: FamilyCreateView,
  controller: FamilyCreateController,
  prefab: "uiprefab/Family/FamilyCreateView",
}) {
  static OpenAs(type: FamilyAlertEnum): void {
    ProxyFamilyCreate.Open((dialog) => dialog.updateView(type));
  }
}
