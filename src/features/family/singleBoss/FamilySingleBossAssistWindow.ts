/*
 * Lets the player choose the family member who assists in the next single boss fight. The
 * candidates are sorted once when the window is shown, and each row reads its member's remaining
 * assists and busy state from the shared familyBossData. A valid pick is stored there as assistId.
 * Leaving closes the window and sends FamilySingelBossAssistUpdate, by which listeners learn that
 * the choice may have changed.
 */
import { StringUtil } from "../../../framework/text/StringUtil.ts";
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  TipsManager,
  UIController,
  VirtualList,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import type { FamilyMemberInfo } from "../../../net/messages/family.ts";

const Text = { busy: 900002432, resting: 900002433 };

const bossData = () => models.FamilySingleBossModel.familyBossData;

export class FamilySingleBossAssistItem extends viewOf("FamilySingleBossAssistItem", {
  contentNode: Node,
  parterFrame: Node,
  nameLabel: Label,
  levelLabel: Label,
  fightingLabel: Label,
  restNode: Node,
  battleNode: Node,
  redNode: Node,
  numLabel: Label,
}) {}

class FamilySingleBossAssistItemController extends UIController<FamilySingleBossAssistItem> {
  static override readonly View = FamilySingleBossAssistItem;
  /**
   * The tap is registered once, before the row has a member, so it goes through this field, and a
   * row that is filled again picks the member it shows now.
   */
  private onPick: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("contentNode", () => this.onPick?.());
  }

  show(
    { userId = 0n, userName = "", playerLevel = 0, fightPower = 0n, avatarFrameId }: FamilyMemberInfo,
    onPick: () => void,
  ): void {
    const { view } = this;
    const left = bossData().assistsLeft(userId);
    this.onPick = onPick;
    this.nested("parterFrame", AvatarFrameController).onInitView(undefined, avatarFrameId, onPick);
    view.nameLabel.string = userName;
    view.levelLabel.string = `Lv.${playerLevel}`;
    view.fightingLabel.string = StringUtil.numberToThousand(Number(fightPower));
    view.restNode.active = left <= 0;
    view.battleNode.active = bossData().CheckAssisting(userId);
    view.redNode.active = left > 0;
    view.numLabel.string = String(left);
  }
}

export class FamilySingleBossAssistView extends viewOf("FamilySingleBossAssistView", {
  BlockBg: Button,
  closeBtn: Button,
  listView: VirtualList,
}) {}

/** Who has assists left comes first, then who is free, then the stronger. */
function candidates(): FamilyMemberInfo[] {
  const data = bossData();
  // Gives 3 for a member with assists left who is free, 2 with assists left but busy, 1 with none
  // left but free, and 0 for neither. Remaining assists weigh double, so they outrank being free.
  const readiness = ({ userId = 0n }: FamilyMemberInfo): number =>
    2 * Number(data.CheckAssistByMemberId(userId)) + Number(!data.CheckAssisting(userId));
  // The spread makes a new array, so sorting leaves the family's own map as it is. Fight power is
  // compared only when the readiness is equal.
  return [...models.FamilyModel.familyData.myFamilyMemberDic.values()]
    .filter(({ userId }) => userId !== models.LoginModel.id)
    .sort((a, b) => readiness(b) - readiness(a) || Number((b.fightPower ?? 0n) - (a.fightPower ?? 0n)));
}

export class FamilySingleBossAssistController extends UIController<FamilySingleBossAssistView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", () => this.leave());
    this.tap("closeBtn", () => this.leave());
    // Nobody who begins or ends a fight moves away under the finger.
    this.hear(GameEvent.FamilySingelBossAssistUpdate, () => this.view.listView.refresh());
  }

  override OnStartShow(): void {
    super.OnStartShow();
    this.fillList("listView", candidates(), FamilySingleBossAssistItemController, (row, member) =>
      row.show(member, () => this.pick(member)),
    );
  }

  private pick({ userId = 0n }: FamilyMemberInfo): void {
    const data = bossData();
    // The list dates from the opening of the window, so a member may have left the family since;
    // such a tap does nothing.
    if (!models.FamilyModel.familyData.myFamilyMemberDic.has(userId)) return;
    // Checked before the busy state: a member who is fighting and has no assists left is reported
    // as resting.
    if (!data.CheckAssistByMemberId(userId)) return TipsManager.toastText(Text.resting);
    if (data.CheckAssisting(userId)) return TipsManager.toastText(Text.busy);
    // Must be set before leaving, because the event sent there makes listeners read it.
    data.assistId = userId;
    this.leave();
  }

  private leave(): void {
    this.Close();
    vemo.message.dispatchEvent(GameEvent.FamilySingelBossAssistUpdate);
  }
}

export class ProxyFamilySingleBossAssist extends proxyOf({
  view: FamilySingleBossAssistView,
  controller: FamilySingleBossAssistController,
  prefab: "uiprefab/FamilySingleBoss/FamilySingleBossAssistView",
}) {}
