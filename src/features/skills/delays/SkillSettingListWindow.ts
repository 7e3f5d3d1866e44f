/*
 * Shows a drop-down list at a button of another window and reports the pick as a global event. Two
 * ways in, one for skill delays and one for named options, each build the same set of choices and
 * pass it to a common layout step that runs a frame later. A tapped cell runs the handler of its
 * choice and then closes the list, while a tap on the background closes it without a pick. Nothing
 * is stored here; the opener acts on the event.
 */
import { output } from "../../../engine/base/console.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  Sprite,
  UIController,
  VirtualList,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { delayText } from "./SkillSettingModel.ts";

interface Point {
  readonly x: number;
  readonly y: number;
}

/**
 * Added to the button's world position; y grows upwards, so the negative value moves the list
 * down.
 */
const BELOW_THE_BUTTON: Point = { x: 0, y: -23 };
const USUAL_WIDTH = 210;

declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.PlanSwitchSuccess]: { readonly selectIndex: number };
  }
}

export class SkillSettingListItem extends viewOf("SkillSettingListItem", {
  optionBtn: Button,
  optionLabel: Label,
  selectMark: Node,
}) {}

export class SkillSettingListItemController extends UIController<SkillSettingListItem> {
  static override readonly View = SkillSettingListItem;
  /**
   * Set anew whenever the cell is filled, so a cell used again for another row reports its new
   * index. Before the first filling a tap only closes the list.
   */
  private pick: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("optionBtn", () => {
      // The pick is reported while the list is still open. The background tap does it the other
      // way round: it closes first and then sends its event.
      this.pick?.();
      ProxySkillSettingList.Close();
    });
  }

  /**
   * A `selectedIndex` of -1 matches no row and leaves all of them unmarked.
   */
  setData(index: number, selectedIndex: number, { str }: { str: string }, onPick: (index: number) => void): void {
    this.view.optionLabel.string = str;
    this.view.selectMark.active = index === selectedIndex;
    this.pick = () => onPick(index);
  }
}

export class SkillSettingListView extends viewOf("SkillSettingListView", {
  listBg: Node,
  listContent: Node,
  frameSprite: Sprite,
  optionList: VirtualList,
}) {}

interface Choices {
  readonly names: readonly string[];
  readonly marked: number;
  readonly onPick: (index: number) => void;
}

/** A list that drops down from a button of another window: the delays of a skill, or any named options. */
export class SkillSettingListController extends UIController<SkillSettingListView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Hidden until it has its place and size, so it isn't seen at the prefab's position for a
    // frame.
    this.view.listContent.active = false;
    this.tap("listBg", () => {
      this.Close();
      vemo.message.dispatchEvent(GameEvent.PlanClose);
    });
  }

  /** The mark is on the delay that is stored, not on one that was picked and waits for its confirmation. */
  initView(planId: number, skillIndex: number, worldPos: Point, offset = BELOW_THE_BUTTON): void {
    const { delays, skillSettingData } = models.SkillSettingModel;
    const entries = skillSettingData.skillPlanSettingDatas;
    // Found by position, so the entries must lie in the order of plan ids counted from 1: plan 3
    // is entry 2. Without an entry the error is logged and the list opens with no rows.
    const stored = entries[planId - 1];
    if (!stored) output.error("出现错误！！", entries, planId - 1);
    // A stored 1.5 seconds marks row 3 of the delays. A missing delay becomes -1, which isn't
    // among the choices, so no row is marked.
    const choices: Choices = {
      names: stored ? delays.map(delayText) : [],
      marked: delays.indexOf(stored?.delayTimes[skillIndex] ?? -1),
      onPick: (selectIndex) =>
        vemo.message.dispatchEvent(GameEvent.SkillSettingSelectDelayTime, { skillIndex, selectIndex }),
    };
    this.dropDown(choices, worldPos, offset, USUAL_WIDTH);
  }

  /** The opener hears `PlanSwitchSuccess` for a pick, and `PlanClose` when the list is closed without one. */
  onInitPlan(
    options: readonly { readonly name: string }[],
    selectedIndex: number,
    worldPos: Point,
    width = USUAL_WIDTH,
    framePath = "",
    offset = BELOW_THE_BUTTON,
  ): void {
    if (framePath) this.setPicture("frameSprite", framePath);
    const choices: Choices = {
      names: options.map(({ name }) => name),
      marked: selectedIndex,
      onPick: (selectIndex) => vemo.message.dispatchEvent(GameEvent.PlanSwitchSuccess, { selectIndex }),
    };
    this.dropDown(choices, worldPos, offset, width);
  }

  /** A frame later, when the window has its place on the screen. */
  private dropDown({ names, marked, onPick }: Choices, from: Point, offset: Point, width: number): void {
    const { listContent, optionList } = this.view;
    listContent.active = false;
    this.scheduleOnce(() => {
      listContent.worldPosition = { x: from.x + offset.x, y: from.y + offset.y };
      const box = listContent.transform!;
      const rows = optionList.template!.transform!;
      const [, top, , bottom] = optionList.padding;
      // Rows grow by as much as the box and so keep their margins: from a box of 210 to a width of
      // 260, both gain 50. This has to come before `setSize`, which overwrites the old width it
      // reads.
      rows.width += width - box.width;
      // A short list shrinks the box to fit, a long one keeps the present height and scrolls. Four
      // rows of 40 with 5 above and below need 170.
      box.setSize(width, Math.min(box.height, names.length * rows.height + top + bottom));
      listContent.active = true;
      // Filled after the template was widened, because the cells take their width from it.
      this.fillList("optionList", names, SkillSettingListItemController, (cell, str, index) => {
        cell.node.transform!.width = rows.width;
        cell.setData(index, marked, { str }, onPick);
      });
      // The one before it stays in sight, to show that the list goes on upwards.
      optionList.scrollTo(marked - 1);
    });
  }
}

export class ProxySkillSettingList extends proxyOf({
  view: SkillSettingListView,
  controller: SkillSettingListController,
  prefab: "uiprefab/SkillSettingListView",
}) {}
