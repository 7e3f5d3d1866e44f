/*
 * Lets the player type a new name and change it for a price, with the paying left to
 * `PaidChangePanel`. The name is checked here before any request goes out.
 */
import { EditBox } from "../../../engine/widgets/EditBox.ts";
import { TipsManager } from "../../../framework/dialogs/TipsManager.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { say } from "../../../framework/text/say.ts";
import { PaidChangePanel, paidFields } from "./CardPanel.ts";

/**
 * The text of the refusal below names the 8 itself, so both have to change together.
 */
const LONGEST_NAME = 8;

export class BaseInfoChangeName extends viewOf("BaseInfoChangeName", { ...paidFields, InputStr: EditBox }) {}

export class BaseInfoChangeNameController extends PaidChangePanel<BaseInfoChangeName> {
  static override readonly View = BaseInfoChangeName;
  protected override readonly costField = "playerChangedNameConsume";

  protected override get changesSoFar(): number {
    return models.BaseInfoPanelModel.changeNameCount;
  }

  override initView(): void {
    super.initView();
    // The panel is kept and shown again, so what was typed last time has to go.
    this.view.InputStr.string = "";
  }

  protected override onBtnOKHandler(): void {
    const typed = this.view.InputStr.string;
    // Three blanks pass the check of length but leave an empty name here, which gets a message of
    // its own.
    const name = typed.trim();
    // The blanks at the ends count, although they aren't sent.
    if (typed.length < 1 || typed.length > LONGEST_NAME) TipsManager.toast(say("请输入1到8位有效字符"));
    else if (name === "") TipsManager.toast(say("名字不能全为空格"));
    else this.change((onOk) => models.BaseInfoPanelModel.onChangeNameReq(name, onOk));
  }
}
