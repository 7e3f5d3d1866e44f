/*
 * Lists the help requests that the player can still answer, and answers one or all of them. A row
 * only reports its tap; the controller sends the ids through FamilyModel. The answer,
 * FamilyHelpUpdate and CaughtUp each lead to UpdateView, which reads the requests from FamilyData
 * anew, so the window keeps no list of its own.
 */
import { AvatarFrameController } from "../../game/common/looks/AvatarFrame.ts";
import {
  Button,
  DataCache,
  GameEvent,
  globalParam,
  Label,
  models,
  Node,
  proxyOf,
  ResHelper,
  Sprite,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";
import type { FamilyAssistInfo } from "../../net/messages/family.ts";

const HELPS_LEFT = 900002028;

export class FamilyHelpItem extends viewOf("FamilyHelpItem", {
  itemBg: Sprite,
  name: Sprite,
  nameLabel: Label,
  avatarFrame: Node,
  helpButton: Button,
}) {}

class FamilyHelpItemController extends UIController<FamilyHelpItem> {
  static override readonly View = FamilyHelpItem;
  private onHelp: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The callback is looked up at the tap, so a row shown again with another request answers for
    // the latest one.
    this.tap("helpButton", () => this.onHelp?.());
  }

  show({ assistSysEnum: kind, launchPlayer }: FamilyAssistInfo, onHelp: () => void): void {
    this.onHelp = onHelp;
    // The kind of request picks both pictures by name: kind 2 gives family_help_bg2 and
    // family_help_2.
    this.setPicture("itemBg", ResHelper.getFamilyImagePath(`family_help_bg${kind}`));
    this.setPicture("name", ResHelper.getFamilyImagePath(`family_help_${kind}`));
    this.nested("avatarFrame", AvatarFrameController).onInitView(undefined, launchPlayer?.avatarFrameId);
    this.view.nameLabel.string = launchPlayer?.userName ?? "";
  }
}

export class FamilyHelpView extends viewOf("FamilyHelpView", {
  closeBtn: Button,
  rewardIcon: Sprite,
  countLabel: Label,
  contentParent: VirtualList,
  noNode: Node,
  helpAllBtn: Button,
}) {}

/** The other members' calls for help. */
export class FamilyHelpController extends UIController<FamilyHelpView> {
  private readonly data = models.FamilyModel.familyData;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "Close");
    // The ids are read at the tap, so requests that came or went since the last draw are taken
    // into account.
    this.tap("helpAllBtn", () => this.help(this.data.GetFamilyAssistIdList()));
    this.hear(GameEvent.FamilyHelpUpdate, this.UpdateView);
    this.hear(GameEvent.CaughtUp, this.UpdateView);
  }

  override OnStartShow(): void {
    super.OnStartShow();
    this.UpdateView();
  }

  private help(assistIds: string[]): void {
    models.FamilyModel.C2SFamilyAssistPeople(
      assistIds,
      true,
      this.ifOpen(() => this.UpdateView()),
    );
  }

  private UpdateView(): void {
    const { familyAssistReward: reward, familyAssistPeopleCount: most } = globalParam();
    // Each entry is a pair of id and request; the id goes into the row's callback, since the row
    // itself isn't told it.
    const requests = [...this.data.familyAssistInfoDic];
    this.setPicture("rewardIcon", DataCache.tables.TbGeneralItem.get(reward.itemId)?.icon);
    // The text takes its values in this order: reward count, helps left, most. With a most of 10
    // and 4 helps given, it gets 6 and 10.
    this.view.countLabel.string = texts.fill(HELPS_LEFT, String(reward.itemCount), this.data.helpsLeft, most);
    this.view.noNode.active = requests.length === 0;
    this.fillList("contentParent", requests, FamilyHelpItemController, (row, [id, request]) =>
      row.show(request, () => this.help([id])),
    );
  }
}

export class ProxyFamilyHelp extends proxyOf({
  view: FamilyHelpView,
  controller: FamilyHelpController,
  prefab: "uiprefab/Family/FamilyHelpView",
  close: "destroyRelease",
}) {}
