/*
 * Lists the people who have applied to join, with a yes and a no for each, and sets whether
 * applicants are taken in without asking and from which level. The window draws itself from the
 * model's family data when it is shown, after a change to the applications and after a catch-up;
 * taps send requests. The switch and the level travel in one request, so a change of either sends
 * the present value of the other along.
 */
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import {
  Button,
  GameEvent,
  globalParam,
  Label,
  models,
  Node,
  proxyOf,
  say,
  Toggle,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type { FamilyApplyInfoResult } from "../../../net/messages/family.ts";
import { levelLimitText } from "../familyTexts.ts";

export class FamilyApplyListItem extends viewOf("FamilyApplyListItem", {
  avatarFrame: Node,
  name: Label,
  level: Label,
  btn_agree: Button,
  btn_refuse: Button,
}) {}

class FamilyApplyListItemController extends UIController<FamilyApplyListItem> {
  static override readonly View = FamilyApplyListItem;
  /**
   * Set by each updateItem and read at the tap, so a row that is filled again answers for the
   * applicant it shows now.
   */
  private userId: bigint | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("btn_agree", () => this.answer(true));
    this.tap("btn_refuse", () => this.answer(false));
  }

  updateItem({ playerResult: player }: FamilyApplyInfoResult): void {
    this.userId = player?.id;
    this.nested("avatarFrame", AvatarFrameController).onInitView(undefined, player?.avatarFrameId);
    this.view.name.string = player?.userName ?? "";
    this.view.level.string = String(player?.playerLevel ?? "");
  }

  private answer(agree: boolean): void {
    // An entry that came without a player has no id, and its buttons send nothing.
    if (this.userId) models.FamilyModel.C2SFamilyRefuseAgreeApply(this.userId, agree);
  }
}

export class FamilyConditionItem extends viewOf("FamilyConditionItem", { nameLabel: Label, selectSprite: Node }) {}

class FamilyConditionItemController extends UIController<FamilyConditionItem> {
  static override readonly View = FamilyConditionItem;
}

export class FamilyApplyListView extends viewOf("FamilyApplyListView", {
  mask: Node,
  closeBtn: Button,
  contentParent: VirtualList,
  tipsLabel: Label,
  toggle: Toggle,
  settingBtn: Button,
  settingArrow: Node,
  conditionLabel: Label,
  conditionNode: Node,
  blockNode: Node,
  conditionScrollView: VirtualList,
}) {}

/** Who wants to join, and whom the family takes without asking. */
export class FamilyApplyListController extends UIController<FamilyApplyListView> {
  /**
   * The level on the label, either from the model or just picked. The switch's tap sends it along,
   * so it must keep step with the label; setLevel is the one place that changes both. 0 means no
   * limit.
   */
  private conditionLevel = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("mask", "Close");
    this.tap("closeBtn", "Close");
    this.tap("settingBtn", () => this.showConditions(true));
    this.tap("blockNode", () => this.showConditions(false));
    // At the tap the switch hasn't flipped yet.
    this.tap("toggle", () =>
      models.FamilyModel.C2SFamilyApplyCondition(!this.view.toggle.isChecked, this.conditionLevel),
    );
    this.hear(GameEvent.OnFamilyRefuseApplyUpdate, this.updateView);
    this.hear(GameEvent.CaughtUp, this.updateView);
  }

  override OnStartShow(): void {
    super.OnStartShow();
    // Folds the choice of levels away first, so that a window shown again doesn't begin with it
    // open.
    this.showConditions(false);
    this.updateView();
  }

  private updateView(): void {
    const { myFamily, familyApplyList } = models.FamilyModel.familyData;
    // Without a family or its baseInfo the window falls back to a switch that is off and no level
    // limit.
    this.view.toggle.isChecked = myFamily?.baseInfo?.autoAgreeApply ?? false;
    this.setLevel(myFamily?.baseInfo?.applyLevel ?? 0);
    this.fillList("contentParent", familyApplyList, FamilyApplyListItemController, (row, entry) =>
      row.updateItem(entry),
    );
    this.view.tipsLabel.node.active = familyApplyList.length === 0;
  }

  private setLevel(level: number): void {
    this.conditionLevel = level;
    this.view.conditionLabel.string = levelLimitText(level);
  }

  private showConditions(isOpen: boolean): void {
    this.view.conditionNode.active = isOpen;
    this.view.settingArrow.angle = isOpen ? 0 : 180;
    // The rows are filled at each opening, so the mark stands at the level that conditionLevel
    // holds at that moment.
    if (!isOpen) return;
    const fill = ({ view }: FamilyConditionItemController, level: number): void => {
      // The entry 0 stands for no limit and gets its own words; an entry of 30 reads 不低于30级.
      view.nameLabel.string = level ? say("不低于%s级", level) : say("不限");
      view.selectSprite.active = level === this.conditionLevel;
    };
    const levels = globalParam().familyAutoApplyConditionList;
    this.fillList("conditionScrollView", levels, FamilyConditionItemController, fill, {
      onTap: (level) => this.onSelectItem(level),
    });
  }

  private onSelectItem(level: number): void {
    // The label changes at once, before any answer; the next update event draws the model's level
    // over it. The switch isn't the thing tapped here, so its state is sent as it is and not
    // reversed.
    this.setLevel(level);
    this.showConditions(false);
    models.FamilyModel.C2SFamilyApplyCondition(this.view.toggle.isChecked, level);
  }
}

export class ProxyFamilyApplyList extends proxyOf({
  view: FamilyApplyListView,
  controller: FamilyApplyListController,
  prefab: "uiprefab/Family/FamilyApplyListView",
}) {}
