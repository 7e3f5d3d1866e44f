/*
 * Lets a player choose how long each skill of one plan waits before its release. A row keeps its
 * pick to itself: its button opens the list of delays, and the answer comes back as an event that
 * the rows hear. The model gets nothing until the sure button gathers the rows, so cancelling or
 * tapping the background drops the picks. The window has no plan until initView runs, which
 * OpenFor sees to.
 */
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  say,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { ProxySkillSettingList } from "./SkillSettingListWindow.ts";
import { DELAY_COUNT, delayText } from "./SkillSettingModel.ts";

const CLASS_SKILL = 900020081;
const SKILL = 900020082;

const RULES = [
  "1、每个方案对应一个自动释放延迟预设，使用方案时自动生效。",
  "2、延迟预设仅对自己自动释放第一套技能生效。",
  "3、战斗开始后，对应技能在延迟结束后对范围内第一个目标自动释放。",
  "4、若同一时间有多个技能可释放，则同时释放。",
  "5、在pvp种延时预设不生效，默认延迟未按技能顺序每个间隔0.5秒。",
];

export class SkillSettingItem extends viewOf("SkillSettingItem", {
  nameLabel: Label,
  delayLabel: Label,
  delayBtn: Button,
}) {}

/** The delay of one skill, as picked but not yet confirmed. */
export class SkillSettingItemController extends UIController<SkillSettingItem> {
  static override readonly View = SkillSettingItem;
  private readonly model = models.SkillSettingModel;
  planId = 0;
  skillIndex = 0;
  delayTime = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("delayBtn", () => {
      const { planId, skillIndex } = this;
      const { x, y } = this.view.delayBtn.node.worldPosition;
      ProxySkillSettingList.Open((list) => list.initView(planId, skillIndex, { x, y }));
    });
    // Rows of other skills hear this too, hence the comparison. The event brings a place in the
    // model's delays, not the delay itself.
    this.hear(GameEvent.SkillSettingSelectDelayTime, (_event, { skillIndex, selectIndex }) => {
      if (skillIndex === this.skillIndex) this.show(this.model.delays[selectIndex]);
    });
  }

  initView(planId: number, skillIndex: number): void {
    this.planId = planId;
    this.skillIndex = skillIndex;
    // Index 0 has a name of its own; the others share one text followed by their index, so index 3
    // ends in "3".
    this.view.nameLabel.string = skillIndex === 0 ? texts.get(CLASS_SKILL) : `${texts.get(SKILL)}${skillIndex}`;
    this.show(this.model.getCurrDelayData(planId)[skillIndex]);
  }

  /**
   * The default turns a missing entry into 0, so that confirm finds a number in delayTime.
   */
  private show(delayTime = 0): void {
    this.delayTime = delayTime;
    this.view.delayLabel.string = delayText(delayTime);
  }
}

export class SkillSettingView extends viewOf("SkillSettingView", {
  blockBg: Node,
  rulesBtn: Button,
  content: Node,
  cancelBtn: Button,
  sureBtn: Button,
}) {}

/** Edits the delays of one plan. */
export class SkillSettingController extends UIController<SkillSettingView> {
  private planId = 0;
  private rows: SkillSettingItemController[] = [];

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.tap("cancelBtn", "Close");
    this.tap("sureBtn", () => this.confirm());
    this.tap("rulesBtn", () =>
      ProxyTips2.OpenWithData({ contentText: RULES.map((rule) => say(rule)).join("\n"), sureCallBack: () => {} }),
    );
  }

  initView(planId: number): void {
    this.planId = planId;
    // Emptied first, or after a second call confirm would also write the rows of the former plan.
    this.rows = [];
    this.fillChildren("content", DELAY_COUNT, SkillSettingItemController, (row, index) => {
      row.initView(planId, index);
      this.rows.push(row);
    });
  }

  private confirm(): void {
    const model = models.SkillSettingModel;
    // A row that hasn't arrived yet keeps what is stored.
    const delays = model.getCurrDelayData(this.planId);
    // Goes by skillIndex, since the rows stand here in the order of their arrival. With zeros
    // stored and 1.5 picked in row 1, the plan is set to [0, 1.5, 0, 0, 0, 0].
    for (const { skillIndex, delayTime } of this.rows) delays[skillIndex] = delayTime;
    model.setData(this.planId, delays);
    this.Close();
  }
}

export class ProxySkillSetting extends proxyOf({
  view: SkillSettingView,
  controller: SkillSettingController,
  prefab: "uiprefab/SkillSettingView",
}) {
  static OpenFor(planId: number): void {
    ProxySkillSetting.Open((window) => window.initView(planId));
  }
}
