/*
 * Fills and wires the parts that two detail pop-ups have in common, leaving the model, the shown
 * item and the redraw to subclasses. Button taps go through act, which hands the current item to
 * the action; requests go to the collection's model, and refresh draws the result. A subclass
 * calls showHead, showBonus and showButtons from its refresh.
 */
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { showFace } from "../../../game/common/showFace.ts";
import { GuideManager } from "../../../game/guide/GuideManager.ts";
import {
  Button,
  Color,
  DataCache,
  GameEvent,
  Label,
  Node,
  ProgressBar,
  Sprite,
  say,
  TipsManager,
  texts,
  UIController,
} from "../../../game/kit.ts";
import { putOff, putOn, showComposed } from "../collection/actions.ts";
import type { Collectable } from "../collection/Collectable.ts";
import type { Collection } from "../collection/CollectionModel.ts";
import { fragmentText } from "../collection/faces.ts";

const OWNED_BONUS = 900010015;

/**
 * Spread into the view of each pop-up, so that one controller can rely on these names in both.
 */
export const detailsFields = {
  blockBg: Node,
  nameLabel: Label,
  levelLabel: Label,
  qualityLabel: Label,
  borderSprite: Sprite,
  iconSprite: Sprite,
  activityMark: Node,
  progressBar: ProgressBar,
  progressLabel: Label,
  effectLabel: Label,
  buttons: Node,
  gotoBtn: Button,
  putOnBtn: Button,
  putOffBtn: Button,
  strengthenBtn: Button,
  composeBtn: Button,
};

type DetailsView = BaseView & BoundFields<typeof detailsFields>;

/** What the pop-ups of a skill card and of a partner share: the head, the fragments, and the buttons. */
export abstract class DetailsController<V extends DetailsView, Item extends Collectable> extends UIController<V> {
  protected abstract readonly model: Collection;
  /**
   * Undefined as long as the window has nothing to show; the handlers below check for that.
   */
  protected abstract get item(): Item | undefined;
  protected abstract refresh(): void;
  /** For one that isn't owned. */
  protected abstract leadsToSummon(item: Item): boolean;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view, model } = this;
    // The actions call these back later, when the window may be gone, hence ifOpen.
    const close = this.ifOpen(() => this.Close());
    const refresh = this.ifOpen(() => this.refresh());
    this.hear(GameEvent.CaughtUp, () => this.item && this.refresh());
    this.tapAtRest(view.blockBg, close);
    this.act(view.putOnBtn, (item) => putOn(model, item, close));
    this.act(view.putOffBtn, (item) => putOff(model, item, refresh));
    this.act(view.strengthenBtn, (item) => this.strengthen(item));
    this.act(view.composeBtn, (item) => this.compose(item));
    this.act(view.gotoBtn, () => {
      this.Close();
      GuideManager.instance.onOpenSummon();
    });
  }

  /** A button that acts on what is shown, once the window has opened. */
  protected act(button: Button, action: (item: Item) => void): void {
    // The item is read at the tap, not at registration, so a window that has moved on to another
    // item acts on the new one.
    this.tapAtRest(button, () => this.item && action(this.item));
  }

  protected showHead(item: Item): void {
    const { view } = this;
    const { cfg } = item;
    view.nameLabel.string = texts.get(cfg.nameId);
    view.progressBar.progress = item.progress;
    view.progressLabel.string = fragmentText(item);
    view.activityMark.active = item.comesFromActivities;
    showFace(this, this.model.twin, [view.borderSprite, view.iconSprite], { quality: cfg.quality, cfg });
    const quality = DataCache.tables.TbQualityResource.get(item.quality);
    // With no row for this quality the label keeps its former text and colour.
    if (!quality) return;
    view.qualityLabel.string = texts.get(quality.nameId);
    view.qualityLabel.color = Color.hex(quality.colour);
  }

  protected showBonus(addition: number, prefix = ""): void {
    // The addition counts hundredths of a percent: 250 is shown as +2.5%.
    this.view.effectLabel.string = `${prefix}${texts.get(OWNED_BONUS)}+${addition / 100}%`;
  }

  /**
   * With wanted false everything is hidden. An owned item shows one of put on and put off, and one
   * of strengthen and compose: worn and below its highest level, it gets put off and strengthen.
   */
  protected showButtons(item: Item, wanted: boolean): void {
    const { gotoBtn, putOnBtn, putOffBtn, strengthenBtn, composeBtn, buttons } = this.view;
    const owned = wanted && item.isUnlock;
    gotoBtn.node.active = wanted && !item.isUnlock && this.leadsToSummon(item);
    putOnBtn.node.active = owned && !item.isPutOn;
    putOffBtn.node.active = owned && item.isPutOn;
    strengthenBtn.node.active = owned && !item.isMaxLv;
    composeBtn.node.active = owned && item.isMaxLv;
    buttons.active = owned || gotoBtn.node.active;
    this.setGray(strengthenBtn, !item.canStrengthen, { deaf: true });
    // It stays alive, to tell what is lacking.
    this.setGray(composeBtn, !item.canCompose);
  }

  protected compose({ id, currCount, needCount }: Item): void {
    // Having exactly the needed count is enough. With 3 of 5 the toast names 5, and no request is
    // sent.
    if (currCount < needCount) TipsManager.toast(say("最少需要%s个碎片", needCount));
    else this.model.composeReq(id, showComposed);
  }

  private strengthen({ id, canStrengthen }: Item): void {
    if (!canStrengthen) return;
    const refresh = this.ifOpen(() => this.refresh());
    // A refusal changes nothing. The model is changed before the redraw, which reads the new level
    // from it, and is changed even if the window has closed meanwhile.
    this.model.strengthenReq(id, ({ value }) => {
      if (!value) return;
      this.model.changeData_strengthen(id);
      refresh();
    });
  }
}
