/*
 * Lists the server's tester commands and sends the chosen one. Opening builds one row for each
 * command in the table; a tap on a row keeps its id and puts its default parameter into the edit
 * box. Sending takes the id from the field but the parameter from the box, as edited by then.
 */
import type { GMCommand } from "../../../config/records/system.ts";
import { instantiate } from "../../../engine/assets/Prefab.ts";
import { output } from "../../../engine/base/console.ts";
import { EditBox } from "../../../engine/widgets/EditBox.ts";
import "../../../game/gm/GmModel.ts";
import { Button, DataCache, Label, models, Node, proxyOf, UIController, vemo, viewOf } from "../../../game/kit.ts";

export class GmView extends viewOf("GmView", {
  blockBg: Node,
  gmItem: Node,
  gmContent: Node,
  gmEditBox: EditBox,
  sendBtn: Button,
}) {}

/** The server's commands for testers: choose one, change its parameter, send it. */
export class GmController extends UIController<GmView> {
  /**
   * 0 until a row is chosen.
   */
  private gmId = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { gmItem, gmContent } = this.view;
    for (const command of DataCache.tables.TbGMCommand.getDataList()) {
      const row = instantiate(gmItem);
      row.getChildByName("descLabel")!.getComponent(Label)!.string = command.desc;
      gmContent.addChild(row);
      this.tap(row, () => this.choose(command, row));
    }
    // Hidden only after the copies are made, so that none is taken from an inactive item.
    gmItem.active = false;
    this.tap("sendBtn", () => this.send());
    this.tap("blockBg", "Close");
  }

  private choose({ id, param }: GMCommand, chosen: Node): void {
    this.gmId = id;
    this.view.gmEditBox.string = param;
    for (const row of this.view.gmContent.children) row.getChildByName("chosenMark")!.active = row === chosen;
    output.log("当前选择gmid:", id);
  }

  private send(): void {
    const param = this.view.gmEditBox.string;
    output.log("发送GM指令：", this.gmId, param);
    // Turns on the missing choice; an empty parameter is sent as it is.
    if (this.gmId === 0) vemo.gui.toast("参数为空!");
    else models.GmModel.onGmReq(this.gmId, param);
  }
}

export class ProxyGm extends proxyOf({ view: GmView, controller: GmController, prefab: "uiprefab/GmView" }) {}
