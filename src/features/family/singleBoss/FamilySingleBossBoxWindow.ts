/*
 * Shows the family's boss boxes of both kinds and the log of who brought them in. Each box item
 * works out from the held, taken and cap counts which of its buttons to show, and asks the model
 * to receive boxes of its kind. When the answer arrives, the item draws itself again from the
 * updated counts. The window redraws both items and the log when it is shown and at each
 * OnReceiveFamilyDetail.
 */
import { SingleBossBoxType } from "../../../config/openEnums.ts";
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import {
  Button,
  escapeRichText,
  GameEvent,
  Label,
  models,
  Node,
  NumberHelper,
  proxyOf,
  ResHelper,
  RichText,
  Sprite,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type { FamilySingleBossBoxLog } from "../../../net/messages/family.ts";

const Text = { rules: 900002414, capLeft: 900002417, log: 900002426, capReached: 900002429 };

export class FamilySingleBossBoxItem extends viewOf("FamilySingleBossBoxItem", {
  bgSprite: Sprite,
  advancedNode: Node,
  generalNode: Node,
  receivedButton: Button,
  noButton: Button,
  limitButton: Button,
  tipNode: Node,
  countLabel: Label,
  receivedLabel: Label,
}) {}

export class FamilySingleBossBoxItemController extends UIController<FamilySingleBossBoxItem> {
  static override readonly View = FamilySingleBossBoxItem;
  private readonly model = models.FamilySingleBossModel;
  private kind = SingleBossBoxType.GENERAL;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The kind is read at the tap, so the request concerns the box on display. The redraw waits
    // for the answer, since the model stores the new taken count just before it calls back.
    this.tap("receivedButton", () =>
      this.model.C2SFamilySingleBossReceiveBox(
        this.kind,
        this.ifOpen(() => this.show(this.kind)),
      ),
    );
    this.tap("limitButton", () => TipsManager.toastText(Text.capReached));
  }

  show(kind: SingleBossBoxType): void {
    const { view } = this;
    // What is held belongs to the family, what is taken and the cap to this player. With 5 held, 2
    // taken and a cap of 4, the item shows x3 and 2/4, and boxes can be received. With 4 taken it
    // shows x1 and 0/4, and the limit button appears.
    const { held, taken, cap } = this.model.familyBossData.boxesOf(kind);
    const isAdvanced = kind === SingleBossBoxType.ADVANCE;
    const hasSome = held > taken;
    this.kind = kind;
    this.setPicture("bgSprite", ResHelper.getFamilySingleBossBoxPath(isAdvanced ? "itemBox1" : "itemBox2"));
    view.advancedNode.active = isAdvanced;
    view.generalNode.active = !isAdvanced;
    view.tipNode.active = view.receivedLabel.node.active = hasSome;
    view.countLabel.string = `x${held - taken}`;
    // A cap below the number already taken, such as 0 when the level has no table entry, shows as
    // 0 left and not as a negative number.
    view.receivedLabel.string = `${texts.get(Text.capLeft)}${Math.max(0, cap - taken)}/${cap}`;
    // Exactly one of the three buttons is visible: receive below the cap, limit at or above it,
    // and the last when nothing is left to take.
    view.receivedButton.node.active = hasSome && taken < cap;
    view.limitButton.node.active = hasSome && taken >= cap;
    view.noButton.node.active = !hasSome;
  }
}

export class FamilySingleBossLogItem extends viewOf("FamilySingleBossLogItem", { label: RichText }) {}

class FamilySingleBossLogItemController extends UIController<FamilySingleBossLogItem> {
  static override readonly View = FamilySingleBossLogItem;

  show({ damage = 0n, boxCount }: FamilySingleBossBoxLog, name: string): void {
    // Copied before sorting, so the log entry keeps its own order. The kind's number also names
    // the image in the rich text.
    const boxes = [...(boxCount ?? [])]
      .sort(([a], [b]) => a - b)
      .map(([kind, count]) => `<img src='${kind}' width=49 height=44/> <color=#339d6f>x${count}</color> `);
    // The name is player input inside rich text, so it is escaped; otherwise its characters could
    // be read as tags.
    this.view.label.string = texts.fill(
      Text.log,
      escapeRichText(name),
      NumberHelper.getNumFormat(damage),
      boxes.join(""),
    );
  }
}

export class FamilySingleBossBoxView extends viewOf("FamilySingleBossBoxView", {
  BlockBg: Button,
  closeBtn: Button,
  tipsBtn: Button,
  advancedItem: Node,
  generalItem: Node,
  listView: VirtualList,
}) {}

export class FamilySingleBossBoxController extends UIController<FamilySingleBossBoxView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
    this.tap("closeBtn", "Close");
    this.tap("tipsBtn", () => ProxyTips2.OpenRules(Text.rules));
    // With the family's level a member may take more.
    this.hear(GameEvent.OnReceiveFamilyDetail, this.draw);
  }

  override OnStartShow(): void {
    super.OnStartShow();
    this.draw();
  }

  private draw(): void {
    this.nested("advancedItem", FamilySingleBossBoxItemController).show(SingleBossBoxType.ADVANCE);
    this.nested("generalItem", FamilySingleBossBoxItemController).show(SingleBossBoxType.GENERAL);
    // Of a former member not even the name is known.
    const members = models.FamilyModel.familyData.myFamilyMemberDic;
    // The entries arrive newest first and the filter keeps that order.
    const log = models.FamilySingleBossModel.familyBossData.boxLogs.filter(({ player = 0n }) => members.has(player));
    this.fillList("listView", log, FamilySingleBossLogItemController, (line, entry) =>
      line.show(entry, members.get(entry.player ?? 0n)?.userName ?? ""),
    );
  }
}

export class ProxyFamilySingleBossBox extends proxyOf({
  view: FamilySingleBossBoxView,
  controller: FamilySingleBossBoxController,
  prefab: "uiprefab/FamilySingleBoss/FamilySingleBossBoxView",
}) {}
