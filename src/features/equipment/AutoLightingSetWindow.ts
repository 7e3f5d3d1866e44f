/*
 * Lets the player set the rule for automatic opening and start it. Each condition type has a combo
 * on the view; tapping one remembers its type, fills the single shared drop-down with its options
 * and places it at that combo. A pick goes to the stored choices, and the combo's label is read
 * back from them. Starting gathers the choices into one condition, closes the window and hands the
 * condition to EquipmentModel. The start button turns grey or normal as the carrots in the
 * backpack change.
 */
import { LabelOutline } from "../../engine/text/LabelOutline.ts";
import { offerPrivilege } from "../../game/common/privileges.ts";
import { jumpOpeners } from "../../game/guide/jumpOpeners.ts";
import {
  Button,
  Color,
  FunctionOpenEnum as Feature,
  FunctionManager,
  GameEvent,
  GeneralItemId,
  Label,
  models,
  Node,
  PlayerHelper,
  ProxyTips,
  proxyOf,
  TipsManager,
  Toggle,
  texts,
  UIController,
  UITweenType,
  VirtualList,
  vemo,
  viewOf,
} from "../../game/kit.ts";
import { hasAllChallenges, maySpeedUp } from "./AutoOpening.ts";
import {
  CONDITION_TYPES,
  type ConditionOption,
  ConditionTypeEnum,
  choose,
  chooseDefaults,
  chosen,
  chosenCondition,
  chosenOption,
  dropDowns,
  switches,
} from "./autoOpenChoices.ts";

const TAKES_LEVEL = 900000510;
const CHALLENGES_ARE_FULL = 900000517;
const SPEED_NEEDS_A_CARD = 900000521;
const SPEED_NOT_OWNED = 900000533;
const SPEED_OWNED = 900000534;

const PLAIN = "#FFFFFF";
const LOCKED = "#867d80";
const Arrow = { open: 0, closed: 180 };

export class AutoLightingOption extends viewOf("AutoLightingOption", {
  nameLabel: Label,
  lockNode: Node,
  selectNode: Node,
}) {}

class AutoLightingOptionController extends UIController<AutoLightingOption> {
  static override readonly View = AutoLightingOption;

  setData({ id, name, color = PLAIN, lockedUntil }: ConditionOption, type: ConditionTypeEnum): void {
    const { nameLabel, lockNode, selectNode } = this.view;
    lockNode.active = lockedUntil !== undefined;
    // The mark comes from the stored choice, not from the tap, so a refilled list shows what
    // really holds.
    selectNode.active = id === chosen(type);
    nameLabel.string = name;
    nameLabel.color = Color.hex(lockNode.active ? LOCKED : color);
    const outline = nameLabel.getComponent(LabelOutline);
    if (outline) outline.width = type === ConditionTypeEnum.QUALITY ? 2 : 0;
  }
}

/** Each combo has the children "comboLabel" and "triangle". */
export class AutoLightingSetView extends viewOf("AutoLightingSetView", {
  blockBg: Node,
  closeBtn: Button,
  qualityCondition: Node,
  propCondition1: Node,
  propCondition2: Node,
  propCondition3: Node,
  propCondition4: Node,
  openCountCondition: Node,
  conditionToggle1: Toggle,
  conditionToggle2: Toggle,
  fightUpToggle: Toggle,
  stopToggle: Toggle,
  addSpeedToggle: Toggle,
  addSpeedLabel: Label,
  startBtn: Button,
  dropDown: Node,
  blockNode: Node,
  conditionScrollView: VirtualList,
}) {}

const hasCarrots = (): boolean => PlayerHelper.checkEnough(GeneralItemId.RADISH);

/** The rule by which the box keeps or sells when it opens itself. Every choice is stored at once. */
export class AutoLightingSetController extends UIController<AutoLightingSetView> {
  /**
   * The type whose list was opened last. closeDropDown needs one even before the first tap, when
   * it turns the arrow of this initial type.
   */
  private openType = ConditionTypeEnum.QUALITY;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    this.tap("blockBg", "Close");
    this.tap("closeBtn", "Close");
    this.tap("startBtn", "onStartBtnHandler");
    this.tap("blockNode", "closeDropDown");
    this.closeDropDown();

    // Runs before the loop, since showChoice reads the choices back to label the combos.
    chooseDefaults();
    for (const type of CONDITION_TYPES) {
      this.tap(dropDowns[type].combo, () => this.onFilterCondition(type));
      this.showChoice(type);
    }
    for (const field of ["conditionToggle1", "conditionToggle2", "fightUpToggle", "stopToggle"] as const) {
      // The stored value goes in before the listener is attached, so filling the toggle doesn't
      // count as a change by the player.
      view[field].isChecked = vemo.storage.getBool(switches[field]);
      this.whenToggled(field, (on) => vemo.storage.setBool(switches[field], on));
    }
    view.addSpeedToggle.isChecked = models.EquipmentModel.getAddSpeedLocalStore();
    this.whenToggled("addSpeedToggle", (on) => this.onAddSpeed(on));
    view.addSpeedLabel.string = texts.get(maySpeedUp() ? SPEED_OWNED : SPEED_NOT_OWNED);
    view.addSpeedLabel.color = Color.hex(maySpeedUp() ? "#329D6F" : "#c84625");
    this.showStart();
    this.hear(GameEvent.BackpackDataUpdate, this.showStart);
  }

  onFilterCondition(type: ConditionTypeEnum): void {
    const { dropDown, conditionScrollView: list } = this.view;
    const combo = this.comboOf(type);
    // Set before turnArrow, which finds its arrow through openType; otherwise the arrow of the
    // combo opened before would turn.
    this.openType = type;
    this.turnArrow(Arrow.open);
    dropDown.active = true;
    list.node.worldPosition = combo.worldPosition;
    // A combo 60 high puts the list 30 below the combo's own position.
    list.node.y -= combo.transform!.height / 2;
    const options = dropDowns[type].options();
    this.fillList(list, options, AutoLightingOptionController, (row, option) => row.setData(option, type), {
      onTap: (option) => this.onSelectItem(option),
    });
    list.shrinkToContent();
    list.scrollTo(0);
  }

  onSelectItem({ id, lockedUntil }: ConditionOption): void {
    // A locked option only tells the player what it needs, and the stored choice stays. The label
    // is refreshed and the drop-down closes in both cases.
    if (lockedUntil === undefined) choose(this.openType, id);
    else TipsManager.toast(texts.fill(TAKES_LEVEL, lockedUntil));
    this.showChoice(this.openType);
    this.closeDropDown();
  }

  closeDropDown(): void {
    this.view.dropDown.active = false;
    this.turnArrow(Arrow.closed);
  }

  onStartBtnHandler(): void {
    // Checks the carrots again at the tap, so the start doesn't depend on the button's grey state.
    if (!hasCarrots()) return;
    const condition = chosenCondition();
    // The same test would make onAutoOpenBox stop at once, so the window stays open and offers the
    // arena instead.
    if (condition.challengeCoupon && hasAllChallenges()) return this.offerArena();
    this.Close();
    models.EquipmentModel.onAutoOpenCondition(condition);
  }

  private onAddSpeed(on: boolean): void {
    // setAddSpeed stores the choice itself, so nothing is written to storage here, unlike for the
    // other toggles.
    if (maySpeedUp()) return models.EquipmentModel.setAddSpeed(on);
    // Turning the toggle back silently keeps this handler from running a second time for its own
    // correction.
    this.view.addSpeedToggle.setIsCheckedWithoutNotify(false);
    offerPrivilege(SPEED_NEEDS_A_CARD, () => this.Close());
  }

  private offerArena(): void {
    ProxyTips.Ask(texts.get(CHALLENGES_ARE_FULL), () => {
      if (!FunctionManager.instance.IsOpen(Feature.ARENA, true)) return;
      // Closes only once the arena is known to be open; otherwise the player stays at the
      // settings.
      this.Close();
      jumpOpeners.ArenaView?.();
    });
  }

  private showStart(): void {
    this.setGray("startBtn", !hasCarrots());
  }

  private showChoice(type: ConditionTypeEnum): void {
    const option = chosenOption(type);
    const label = this.comboOf(type).getChildByName("comboLabel")?.getComponent(Label);
    if (!option || !label) return;
    label.string = option.name;
    label.color = Color.hex(option.color ?? PLAIN);
  }

  private turnArrow(angle: number): void {
    const arrow = this.comboOf(this.openType).getChildByName("triangle");
    if (arrow) arrow.angle = angle;
  }

  private comboOf(type: ConditionTypeEnum): Node {
    return this.view[dropDowns[type].combo];
  }
}

export class ProxyAutoLightingSet extends proxyOf({
  view: AutoLightingSetView,
  controller: AutoLightingSetController,
  prefab: "uiprefab/AutoLightingSetView",
  tween: UITweenType.scale,
  close: "destroyRelease",
}) {}
