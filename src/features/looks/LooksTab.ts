/*
 * Holds what the tabs of the looks window share. A toggle picks a kind, showPage finds the worn
 * look in its list, and select stores both as the choice. The drawing and the buttons work from
 * that choice, so a tap or a change reported by an event acts on the look that is shown.
 * Subclasses supply the pages and may replace the preview.
 */
import { putHero } from "../../battle/view/figure/putHero.ts";
import type { BaseView, BoundFields } from "../../framework/mvc/viewOf.ts";
import { AppearanceHelper } from "../../game/common/looks/AppearanceHelper.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  Node,
  type Toggle,
  texts,
  UIController,
  VirtualList,
} from "../../game/kit.ts";
import { AppearanceItemController } from "./AppearanceItem.ts";
import { isWorn, type Look, type LookKind } from "./lookKinds.ts";

const LOCKED = 900001321;

/**
 * Events after which the worn look, the locks or the buttons may differ. They redraw the current
 * choice and leave the lists as they are.
 */
const CHANGES = [
  GameEvent.AppearanceWearSuccess,
  GameEvent.AppearanceFashionUnlockSuccess,
  GameEvent.MountRideChange,
  GameEvent.ArtifactChange,
  GameEvent.MagicNetBallChange,
  GameEvent.BackChange,
  GameEvent.BackpackDataUpdate,
  GameEvent.CaughtUp,
];

export const tabFields = {
  frame: Node,
  listView: VirtualList,
  nameLabel: Label,
  unLockTipLabel: Label,
  wearedButton: Button,
  wearButton: Button,
  unWearButton: Button,
} as const;

export interface Choice {
  readonly kind: LookKind;
  readonly look: Look;
}

export type Pages = readonly (readonly [Toggle, LookKind])[];

/** A tab of the window: two or three lists behind toggles, a preview of the selected look, and the button that fits it. */
export abstract class LooksTab<V extends BaseView & BoundFields<typeof tabFields>> extends UIController<V> {
  /**
   * The first pair is the page that onInitView opens.
   */
  protected abstract get pages(): Pages;
  /**
   * Undefined until a page has found a look to show; until then draw and the button taps do
   * nothing.
   */
  protected choice: Choice | undefined;
  /** Sorted once: a look that is unlocked stays under the player's finger. */
  private readonly lists = new Map<LookKind, readonly Look[]>();

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    for (const [toggle, kind] of this.pages) {
      // The list is stored before its toggle is wired, so showPage finds it even if the toggle
      // reports at once.
      this.lists.set(kind, kind.looks());
      this.whenToggled(toggle, (isOn) => isOn && this.showPage(kind));
    }
    this.tapChoice(this.view.wearButton, ({ kind, look }) => kind.wear(look.id));
    this.tapChoice(this.view.unWearButton, ({ kind, look }) => kind.takeOff?.(look.id));
    for (const event of CHANGES) this.hear(event, () => this.draw());
  }

  /** Each time the tab is shown: its first list, at the worn look. */
  onInitView(): void {
    this.pages[0]?.[0].select();
  }

  protected tapChoice(button: Button, action: (choice: Choice) => void): void {
    // The choice is read at the tap, not at registration, so one handler serves the pages in turn.
    this.tap(button, () => this.choice && action(this.choice));
  }

  /** The player's own figure with that one look changed. A kind that he doesn't wear takes him away. */
  protected showPreview({ kind, look }: Choice): void {
    // The later spread wins: a look that gives { mountId: 2 } replaces the worn mount and keeps
    // the rest. Without dress the third argument is undefined.
    putHero(this, this.view.frame, kind.dress && { ...AppearanceHelper.getPlayerFigureInfo(), ...kind.dress(look.id) });
  }

  protected showButtons({ kind, look }: Choice): void {
    const { view } = this;
    const worn = isWorn(kind, look.id);
    // Both are needed: a way to take the look off, and a table row that says notNull is false. A
    // missing row counts as a slot that must be filled.
    const mayBeEmpty = kind.takeOff !== undefined && DataCache.tables.TbAppearance.get(kind.slot)?.notNull === false;
    // Exactly one of the four is active. A worn look gives the worn mark or the take-off button,
    // another look gives the wear button or the locked tip.
    view.wearedButton.node.active = worn && !mayBeEmpty;
    view.unWearButton.node.active = worn && mayBeEmpty;
    view.wearButton.node.active = !worn && kind.isUnlocked(look.id);
    view.unLockTipLabel.node.active = !worn && !kind.isUnlocked(look.id);
    view.unLockTipLabel.string = texts.get(LOCKED);
  }

  private showPage(kind: LookKind): void {
    const looks = this.lists.get(kind) ?? [];
    // Despite its name, the helper's result is used as an index into the list.
    const index = AppearanceHelper.getSelectedId(looks, kind.slot);
    const look = looks[index];
    // With no look at that index the earlier choice stays.
    if (!look) return;
    this.select({ kind, look });
    // Scrolls after select, because select fills the list with this kind's looks.
    this.view.listView.scrollTo(index);
  }

  private select(choice: Choice): void {
    this.choice = choice;
    // Reported before drawing, so the cells are filled after the look counts as seen.
    choice.kind.onSeen?.(choice.look.id);
    this.draw();
  }

  private draw(): void {
    const { view, choice } = this;
    if (!choice) return;
    const { kind } = choice;
    view.nameLabel.string = texts.get(choice.look.nameId);
    this.showPreview(choice);
    this.showButtons(choice);
    // The selected cell is found by object identity, which works because the stored list keeps
    // handing out the same objects.
    this.fillList(
      view.listView,
      this.lists.get(kind) ?? [],
      AppearanceItemController,
      (cell, look) => cell.onInitView(look, kind, look === choice.look),
      { onTap: (look) => this.select({ kind, look }) },
    );
  }
}
