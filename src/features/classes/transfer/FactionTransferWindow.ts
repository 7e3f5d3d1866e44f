/*
 * Lets the player pick the next class and asks the model to transfer to it. The choices are read
 * once from the present class; registering wires the buttons, picks one of two layouts and selects
 * the first tab. Selecting a tab stores the chosen id and redraws the details, and the confirm
 * button later sends that stored id. Once the request succeeds, the animation opens with the old
 * and the new id.
 */
import type { Faction } from "../../../config/records/classes.ts";
import { GameOptimize } from "../../../framework/settings/Config.ts";
import {
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  Sprite,
  say,
  texts,
  UIController,
  UITweenType,
  VButton,
  VirtualList,
  VToggle,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { classSkillFields, rolePicture, showClassSkill, showPassives } from "../classParts.ts";
import { FactionSkillItemController } from "../FactionSkillItem.ts";
import { ProxyFactionTransferAnim } from "./FactionTransferAnim.ts";

const TRANSFER_NUMBER = 900000932;
const AWAKENING = 900000936;

export class FactionTransferView extends viewOf("FactionTransferView", {
  blockBg: Node,
  titleLabel: Label,
  // The first transfer
  transferNode1: Node,
  factionToggle1: VToggle,
  factionToggle2: VToggle,
  factionToggle3: VToggle,
  factionNameLabel1: Label,
  factionNameLabel2: Label,
  factionNameLabel3: Label,
  orientLabel: Label,
  // The later ones
  transferNode2: Node,
  normal: Node,
  PreviewToggle1: VToggle,
  PreviewToggle2: VToggle,
  factionPreviewItem1: Node,
  factionPreviewItem2: Node,
  factionPreviewItem3: Node,
  // What the chosen class brings
  ...classSkillFields,
  skillInfo: Node,
  awakenSkill: Node,
  awakenSkillItem: Node,
  passiveList: VirtualList,
  sureBtn: VButton,
  goRuneBtn: VButton,
}) {}

/** The choice of the next class: one of three at first, of two at most later on. */
export class FactionTransferController extends UIController<FactionTransferView> {
  /**
   * Field initialisers run from top to bottom: current reads model and choices reads current, so
   * these three must keep their order.
   */
  private readonly model = models.FactionModel;
  /** The class at the opening: by the time of the animation, the model has the new one. */
  private readonly current = this.model.faction;
  /**
   * An id without a row in the table is dropped, as the empty array flattens to nothing: ids 11
   * and 12 with no row for 12 leave one choice. Everything below goes by the index in this list,
   * not in nextIds.
   */
  private readonly choices = (this.current?.nextIds ?? []).flatMap((id) => DataCache.tables.TbFaction.get(id) ?? []);
  /**
   * 0 means that nothing is chosen yet; transfer() sends nothing then.
   */
  private selectFactionId = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view, current, choices } = this;
    this.tap("blockBg", "Close");
    const transfer = (): void => this.transfer();
    // Nobody chooses a class unseen: the way back costs diamonds. One alone may be taken in haste.
    if (choices.length > 1) this.tapToSpend("sureBtn", transfer);
    else this.tap("sureBtn", transfer);
    // The choices were those of the old class.
    this.hear(GameEvent.FactionIdUpdate, () => this.Close());
    this.tap("goRuneBtn", () => {
      vemo.message.dispatchEvent(GameEvent.FactionOpenAwakenView);
      this.Close();
    });
    // Without a present class there is nothing to offer. The taps and the listener above are wired
    // by now, so the window can still be closed.
    if (!current) return;
    const isFirst = current.awakenId === 0;
    view.transferNode1.active = isFirst;
    view.transferNode2.active = !isFirst;
    const toggles = isFirst
      ? [view.factionToggle1, view.factionToggle2, view.factionToggle3]
      : [view.PreviewToggle1, view.PreviewToggle2];
    // A toggle without a choice at its index does nothing when selected: with one choice,
    // PreviewToggle2 finds choices[1] undefined.
    for (const [index, toggle] of toggles.entries())
      this.addTab(toggle, { onSelect: () => choices[index] && this.onFactionInfo(choices[index], current) });
    if (isFirst) this.nameFirstChoices();
    else this.showFork(current);
    // Comes last, because onFactionInfo reads transferNode2.active to decide whether the preview
    // items are drawn.
    this.selectTab(toggles[0]!);
  }

  private nameFirstChoices(): void {
    // The labels count from 1 and the choices from 0. A label without a choice is blanked.
    for (const number of [1, 2, 3] as const) {
      const choice = this.choices[number - 1];
      this.view[`factionNameLabel${number}`].string = choice ? texts.get(choice.nameId) : "";
    }
  }

  private showFork(current: Faction): void {
    const { view } = this;
    // With a single choice the second toggle and the normal node are hidden, and the next class is
    // drawn at 1.3 beside the present one at 1. With two, the scales stay as they are.
    const forks = this.choices.length > 1;
    this.onFactionItem(view.factionPreviewItem1, current);
    view.PreviewToggle2.node.active = view.normal.active = forks;
    if (forks) return;
    view.factionPreviewItem1.setScale(1, 1);
    view.factionPreviewItem2.setScale(1.3, 1.3);
  }

  private onFactionInfo(chosen: Faction, current: Faction): void {
    const { view } = this;
    const awakens = chosen.awakenSign;
    // The runes matter only for an awakening. If they are lacking, goRuneBtn takes the place of
    // sureBtn, so just one of the two is on view.
    const lacksRunes = awakens && !this.model.checkRuneOpenAll();
    // Must be set before the items are drawn: onFactionItem compares with it to show selectedNode.
    this.selectFactionId = chosen.id;
    view.titleLabel.string = awakens ? texts.get(AWAKENING) : texts.fill(TRANSFER_NUMBER, chosen.awakenId);
    view.orientLabel.string = say("：%s", texts.get(chosen.orientId));
    // Both items are redrawn at each selection, so that the selected mark leaves one as it appears
    // on the other. Choice 0 goes to item 2 and choice 1 to item 3; item 1 holds the present
    // class.
    for (const [index, node] of [view.factionPreviewItem2, view.factionPreviewItem3].entries()) {
      const choice = this.choices[index];
      if (choice && view.transferNode2.active) this.onFactionItem(node, choice);
    }
    view.goRuneBtn.node.active = lacksRunes;
    view.sureBtn.node.active = !lacksRunes;
    view.skillInfo.active = !awakens;
    view.awakenSkill.active = awakens;
    // The awakening shows the skill of today beside what will become of it.
    showClassSkill(this, awakens ? current : chosen, awakens);
    if (awakens)
      this.nested("awakenSkillItem", FactionSkillItemController).onInitView(chosen.activeSkills[0] ?? 0, false, true);
    showPassives(this, view.passiveList, chosen);
  }

  /** The node of the present class has no mark, arrows or light. */
  private onFactionItem(node: Node, faction: Faction): void {
    const show = (path: string, shown: boolean): void => {
      const part = node.getChildByPath(path);
      if (part) part.active = shown;
    };
    // The name label and the picture must exist in every item node, while the parts reached
    // through show() and the light may be absent.
    node.getChildByName("factionNameLabel")!.getComponent(Label)!.string = texts.get(faction.nameId);
    this.setPicture(node.getChildByName("showRole")!.getComponent(Sprite)!, rolePicture(faction));
    show("Checkmark/jiantou1", this.choices.length > 1);
    show("Checkmark/jiantou2", this.choices.length === 1);
    show("selectedNode", faction.id === this.selectFactionId);
    const light = node.getChildByName("awakenNode");
    if (light)
      this.putEffect(light, faction.awakenSign && GameOptimize.DYN_USE_UIEFFECT && "effect/ui_eff_transfer120");
  }

  private transfer(): void {
    const [from, to] = [this.current?.id, this.selectFactionId];
    // Stops when there is no present class or no choice has been made.
    if (!from || !to) return;
    // Both ids are constants taken before the request, so the animation shows the pair that was
    // sent even if another tab is selected meanwhile.
    this.model.onTransferReq(to, () => ProxyFactionTransferAnim.Open((animation) => animation.onInitView(from, to)));
  }
}

export class ProxyFactionTransfer extends proxyOf({
  view: FactionTransferView,
  controller: FactionTransferController,
  prefab: "uiprefab/FactionTransferView",
  tween: UITweenType.scale,
}) {}
