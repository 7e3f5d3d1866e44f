/*
 * Turns battle events into what a row of skill slots, an auto switch and a fold arrow show.
 * `SetData` looks up what the battle's kind allows and listens accordingly; skills then arrive
 * either as a whole row through `fill` or singly through `change`. Both store the row in `entries`
 * first, because the slots may come later than the data: whichever is last, the sixth slot or the
 * data, triggers the drawing. In return the slots report their red points, which the fold arrow
 * takes over while the bar is folded.
 */
import { Node } from "../../../engine/core/Node.ts";
import { UIOpacity } from "../../../engine/draw/UIOpacity.ts";
import { stopAllByTarget, tween } from "../../../engine/tween/index.ts";
import { Toggle } from "../../../engine/widgets/Toggle.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { VButton } from "../../../framework/widgets/VButton.ts";
import { battleType } from "../../manager/battleKinds.ts";
import { BattleSkillItemController, type SlotOwner } from "./BattleSkillItem.ts";
import { barKindOf, isCopyKind, PLOT_HERO } from "./barKinds.ts";
import { givenSlot, LOCKED_SLOT, ownSlots, type SkillBoxItemData, SLOTS, slotsOf } from "./slotData.ts";

declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [BattleEvent.RefreshSKillToSkillBoxEvent]: readonly number[];
    [BattleEvent.SkillBoxEnableHandAutoBtn]: boolean;
    [GameEvent.SetSkillBoxFold]: boolean;
  }
}

export class BattleSkillBox extends viewOf("BattleSkillBox", {
  FoldArrow: VButton,
  Arrow_left: Node,
  Arrow_right: Node,
  FoldRedPoint: Node,
  layoutH: Node,
  layoutH_UIOpacity: UIOpacity,
  autoSkillToggle: Toggle,
  AutoSkillBtnEffect: Node,
}) {}

const SPIN_SECONDS = 2;

/** The six skills, the auto switch and the fold arrow. Every battle window puts one under a node of its own, and calls `SetData` once. */
export class BattleSkillBoxController extends UIController<BattleSkillBox> implements SlotOwner {
  static override readonly View = BattleSkillBox;

  kind = battleType.NONE;
  private readonly slots: BattleSkillItemController[] = [];
  /** What the slots show, or will when they have come. */
  private entries: readonly SkillBoxItemData[] | undefined;
  private isFolded = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("FoldArrow", () => this.fold(!this.isFolded));
    this.whenToggled("autoSkillToggle", (on) => barKindOf(this.kind).setAuto?.(on));
    // The slot list is still empty here, so `some` gives false and the arrow's red point goes off
    // with the fold.
    this.fold(false);
    this.fillChildren("layoutH", SLOTS, BattleSkillItemController, (slot, position) => {
      slot.node.name = `BattleSkillItem${position}`;
      // `push` returns the new length, so this fills once, at the last slot. If `SetData` hasn't
      // run by then, `entries` is undefined and its own `fill` does the work later.
      if (this.slots.push(slot) === SLOTS && this.entries) this.fill(this.entries);
    });
    // The wheel's tween repeats forever and would outlive the bar.
    this.onDispose(() => this.spin(false));
  }

  SetData(kind: battleType, auto: boolean): void {
    this.kind = kind;
    const { refreshedBy, switchable = false } = barKindOf(kind);
    this.view.autoSkillToggle.interactable = switchable;
    this.showAuto(auto);
    this.hear(BattleEvent.RefreshSKillToSkillBoxEvent, (_event, skillIds) => this.fill(slotsOf(skillIds)));
    if (kind === battleType.HANG_UP) {
      this.hear(BattleEvent.SoliderAutoSkillEvent, (_event, on) => this.showAuto(on));
      this.hear(GameEvent.SetSkillBoxFold, (_event, folded) => this.fold(folded));
      this.hear(GameEvent.SkillFeildUnlock, () => {
        for (const [index, slot] of ownSlots().entries()) {
          const shown = this.entries?.[index];
          // `setdata` clears a slot's cooldown, so slots that haven't changed are passed over.
          // With nothing shown yet, the first comparison already differs.
          if (slot.isUnlock !== shown?.isUnlock || slot.skillId !== shown.skillId) this.change(index, slot);
        }
      });
    }
    if (isCopyKind(kind)) this.hear(BattleEvent.SoliderAutoSkillEvent3, (_event, [on]) => this.showAuto(on));
    if (kind === battleType.Plot) this.followPlot();
    // A plot has no list and stops here. A duel's list is empty but present, so it hears no
    // refresh event and still fills the bar once.
    if (!refreshedBy) return;
    for (const event of refreshedBy) this.hear(event, this.refreshSkillItemsSelf);
    this.refreshSkillItemsSelf();
  }

  /** Shows the player's own skills, all of them ready. */
  refreshSkillItemsSelf(): void {
    this.fill(ownSlots());
  }

  onItemRedPointChangeCallback(): void {
    this.view.FoldRedPoint.active = this.isFolded && this.slots.some((slot) => slot.IsShowRedPoint());
  }

  /** A plot hands out the skills one by one, and says who works the switch. */
  private followPlot(): void {
    // An empty row shows as locked slots, since `fill` puts `LOCKED_SLOT` wherever an entry is
    // missing.
    this.fill([]);
    this.hear(BattleEvent.AddSkillToSkillBoxEvent, (_event, [index, skillId, isUnlock]) => {
      if (index < SLOTS) this.change(index, givenSlot(skillId, isUnlock));
    });
    this.hear(BattleEvent.SoliderAutoSkillEvent2, (_event, [on, flag]) => flag === PLOT_HERO && this.showAuto(on));
    this.hear(BattleEvent.SkillBoxEnableHandAutoBtn, (_event, allow) => {
      this.view.autoSkillToggle.interactable = allow;
    });
  }

  private fill(entries: readonly SkillBoxItemData[]): void {
    this.entries = entries;
    // Too early to draw, but `entries` is kept for the last slot to pick up.
    if (this.slots.length < SLOTS) return;
    for (const [index, slot] of this.slots.entries()) slot.setdata(index, entries[index] ?? LOCKED_SLOT, this);
  }

  /** The other slots keep their cooldowns. */
  private change(index: number, entry: SkillBoxItemData): void {
    // A new list of full length, as the old one is read-only and may be shorter: after `fill([])`,
    // a change at 1 gives locked, the entry, then four locked.
    this.entries = Array.from({ length: SLOTS }, (_, at) =>
      at === index ? entry : (this.entries?.[at] ?? LOCKED_SLOT),
    );
    if (this.slots.length === SLOTS) this.slots[index]?.setdata(index, entry, this);
  }

  /** A folded bar is only transparent: its slots go on as they were. */
  private fold(folded: boolean): void {
    const { Arrow_left, Arrow_right, layoutH_UIOpacity } = this.view;
    this.isFolded = Arrow_right.active = folded;
    Arrow_left.active = !folded;
    layoutH_UIOpacity.opacity = folded ? 0 : 255;
    // Has to follow the change of `isFolded`, on which the red point depends.
    this.onItemRedPointChangeCallback();
  }

  /** Without notice, or a copy's bar would tell the fight what the fight has just told it. */
  private showAuto(on: boolean): void {
    this.view.autoSkillToggle.setIsCheckedWithoutNotify(on);
    this.spin(on);
  }

  private spin(on: boolean): void {
    const wheel = this.view.AutoSkillBtnEffect;
    // `showAuto(true)` may come twice in a row; without the stop, two tweens would turn the wheel
    // at double speed. Switched off, it stays at the angle it has reached.
    stopAllByTarget(wheel);
    if (on) tween(wheel).by(SPIN_SECONDS, { angle: -360 }).repeatForever().start();
  }
}
