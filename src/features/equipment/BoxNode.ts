/*
 * Runs the treasure box on the main screen. Taps become calls to the equipment model or open a
 * window, and the model's answers come back as game events that drive the lid, the waiting piece,
 * the level and the automatic button. The model's `tempEquipList` decides what a tap does: while a
 * piece waits there, its window comes first and no new box is opened. `settle`, `onShowEquip` and
 * `onBoxEff` redraw from the model's current state, so they can be called repeatedly. The figure
 * has to exist before the first of these draws.
 */
import { PrivilegeEnum } from "../../config/enums.ts";
import { capture } from "../../engine/core/route.ts";
import { type TouchEvent, TouchType } from "../../engine/input/TouchEvent.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { tween } from "../../engine/tween/index.ts";
import { EventMessage } from "../../framework/events/GameEvent.ts";
import { offerPrivilege, privilege, privilegeCards } from "../../game/common/privileges.ts";
import { EquipHelper } from "../../game/common/properties/EquipHelper.ts";
import { GuideManager } from "../../game/guide/GuideManager.ts";
import { AutoOpenBoxState } from "../../game/guide/guideModels.ts";
import {
  Button,
  Color,
  DataCache,
  FunctionOpenEnum as Feature,
  FunctionManager,
  GameEvent,
  GeneralItemId,
  Label,
  models,
  Node,
  PlayerHelper,
  RedDef,
  ResHelper,
  Sprite,
  UIController,
  vemo,
  viewOf,
} from "../../game/kit.ts";
import { ProxyAutoLightingSet } from "./AutoLightingSetWindow.ts";
import { hint } from "./AutoOpening.ts";
import { ProxyBoxAppearance } from "./BoxAppearanceWindow.ts";
import { BoxAnimationName, BoxFigure } from "./BoxFigure.ts";
import { countCarrots, throwProceeds } from "./BoxTraffic.ts";
import { ProxyEquipmentObtain } from "./EquipmentObtainWindow.ts";
import { ProxyEquipmentSellList } from "./EquipmentSellListWindow.ts";
import { ProxyMagicLampUpgrade } from "./MagicLampUpgradeWindow.ts";

const { Anim_Open, Anim_Edly, Anim_Circulate } = BoxAnimationName;
const { Stop } = AutoOpenBoxState;

const FOUND_A_WANTED_PIECE = 900000403;
const AUTO_NEEDS_A_CARD = 900000535;

const model = () => models.EquipmentModel;
/** A closed function says when it opens. */
const mayUse = (feature: Feature): boolean => FunctionManager.instance.IsOpen(feature, true);

export class BoxNode extends viewOf("BoxNode", {
  autoBoxBtn: Button,
  boxBtn1: Node,
  boxBtn2: Node,
  boxAppearanceBtn: Button,
  boxLvBtn: Button,
  boxLvLabel: Label,
  redNode: Node,
  boxBg: Sprite,
  openBoxBtn: Button,
  boxSprite: Sprite,
  boxSkeleton: Skeleton,
  pieceNode: Node,
  pieceGlow: Sprite,
  iconSprite: Sprite,
  boxCountLabel: Label,
  dropNode: Node,
}) {}

/** The treasure box of the main screen. A tap feeds it a carrot, or leads to the pieces that wait on it. */
export class BoxNodeController extends UIController<BoxNode> {
  static override readonly View = BoxNode;

  /** It is opening, and takes no further carrot. */
  bBoxAnim = false;
  /**
   * Built in `OnRegisterEvent`. Each clip goes through it, so neither `settle` nor `onBoxEff` may
   * run earlier.
   */
  private figure!: BoxFigure;
  /**
   * What the two rings are doing now, so that a repeated state event doesn't restart their turn.
   */
  private isSpinning = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { boxSkeleton, boxSprite, boxCountLabel, dropNode } = this.view;
    this.figure = new BoxFigure(boxSkeleton, boxSprite.node, () => this.settle());
    this.tap("openBoxBtn", () => this.onOpenBox());
    this.tap("autoBoxBtn", () => this.onAutoBoxBtnHandler());
    this.tap("boxLvBtn", () => mayUse(Feature.EQUIP_BOX_UPGRADE) && ProxyMagicLampUpgrade.Open());
    // The window opens from the answer's callback, after the model has stored the skins. While the
    // box opens itself, the model refuses the request with a toast and the window stays shut.
    this.tap(
      "boxAppearanceBtn",
      () => mayUse(Feature.BOX_LOOK) && model().C2SBoxAppearanceInfo(this.ifOpen(() => ProxyBoxAppearance.Open())),
    );
    const { root } = vemo.gui;
    root.on(capture(TouchType.end), ({ touch }: TouchEvent) => this.figure.lookAt(touch), this);
    // The root isn't part of this view, so its listener is taken off by hand. Otherwise a touch
    // would still reach the figure after `dispose`.
    this.onDispose(() => root.targetOff(this));
    this.redMark("redNode", RedDef.Red_Main_Box);
    countCarrots(this, boxCountLabel);
    throwProceeds(this, dropNode);

    this.hear(GameEvent.EquipOpenSuccess, () => this.playOpening());
    this.hear(GameEvent.EquipPutOnSuccess, () => this.onShowEquip());
    this.hear(GameEvent.EquipSellSuccess, () => this.onEquipSellSuccess());
    this.hear(GameEvent.EquipMeetCondition, () => this.onEquipMeetCondition());
    this.hear(GameEvent.BoxLvUpdate, () => this.showLevel());
    this.hear(GameEvent.BoxAutoStateUpdate, () => this.onAutoBtnEff());
    this.hear(GameEvent.BoxApearanceUpdate, () => this.settle());
    this.hear(GameEvent.MainBoxShowState, () => this.onMainBoxShowState());
    this.hear(EventMessage.GAME_EXIT, () => model().onStopAutoOpenBox());
    this.hear(GameEvent.FunctionOpenChanged, (_event, { id }) => id === Feature.EQUIP_OPEN && this.showGate());

    // The events above report later changes only, so the present state is drawn once by hand.
    this.showLevel();
    this.showGate();
    this.onAutoBtnEff();
    this.settle();
    if (FunctionManager.instance.IsOpen(Feature.TITLE)) models.TitleModel.onTitleInfoReq();
  }

  override OnDispose(): void {
    super.OnDispose();
    // `onShowEquip` starts the bobbing only when this node goes from hidden to shown. Left active,
    // it would keep a later piece on the same node from starting it.
    this.view.pieceNode.active = false;
    this.figure.dispose();
  }

  onOpenBox(): void {
    if (!this.takeOver()) return;
    // Carrots are checked after `takeOver`, so a player without any can still reach the pieces
    // that wait.
    if (!PlayerHelper.checkEnough(GeneralItemId.RADISH, 1, true, true)) return;
    model().onOpenBoxReq(false, 1);
    vemo.audio.vibrate(0);
  }

  onAutoBoxBtnHandler(): void {
    // The privilege is tested first, so its holder doesn't get the notice of a closed function.
    // Without either, the privilege card is offered if cards are open.
    if (privilege(PrivilegeEnum.AUTO_OPEN_BOX) > 0 || mayUse(Feature.EQUIP_BOX_AUTO)) {
      if (this.takeOver()) ProxyAutoLightingSet.Open();
    } else if (privilegeCards.open) offerPrivilege(AUTO_NEEDS_A_CARD);
  }

  openEquipmentUI(): void {
    // Two or more pieces open the list for selling, a single one opens the comparison, and an
    // empty list opens nothing.
    const [first, second] = model().tempEquipList;
    if (second) ProxyEquipmentSellList.Open();
    else if (first) ProxyEquipmentObtain.Show(first);
  }

  /** A tap ends the automatic opening, and pieces that wait come first. Answers whether the box is free for something new. */
  private takeOver(): boolean {
    // The stop comes before the check for a running animation, so a tap during the opening still
    // ends the automatic mode although it answers false.
    model().onStopAutoOpenBox();
    if (this.bBoxAnim) return false;
    this.openEquipmentUI();
    return model().tempEquipList.length === 0;
  }

  /**
   * Divides the wait for the lid and is handed to the figure with each clip: the wait is 0.5 s at
   * speed 1 and 0.25 s at speed 2.
   */
  private get speed(): number {
    return model().getAddSpeed() ? 2 : 1;
  }

  private playOpening(): void {
    this.bBoxAnim = true;
    vemo.audio.playOneShoot("audio/sound/sound_boxopen");
    this.onBoxEff(Anim_Open);
    this.scheduleOnce(() => {
      // The piece appears before the box takes taps again. If none is there, `onShowEquip` puts
      // the box back to its idle clip.
      this.onShowEquip();
      this.bBoxAnim = false;
      // The state is read when the 0.2 s are over, not when the lid opens. In automatic mode
      // nothing opens here; `onEquipMeetCondition` does it for a wanted piece.
      this.scheduleOnce(() => model().autoOpenState === Stop && this.openEquipmentUI(), 0.2);
    }, 0.5 / this.speed);
  }

  private onEquipMeetCondition(): void {
    // The longer wait does belong to the speed-up.
    const seconds = model().getAddSpeed() ? 1.4 : 0.7;
    this.scheduleOnce(() => {
      // Stopping the automatic mode during the wait drops the hint, but the window below still
      // opens unless another one covers the main screen or a guide shows.
      if (model().autoOpenState !== Stop) hint(FOUND_A_WANTED_PIECE);
      if (!vemo.gui.coversMainScreen && !GuideManager.instance.checkGuideShow()) this.openEquipmentUI();
    }, seconds);
  }

  /**
   * `settle` would clear `bBoxAnim` and replace the opening clip. It is therefore skipped while
   * the lid is moving and another piece still waits.
   */
  private onEquipSellSuccess(): void {
    // Of an automatic opening, the unwanted piece is sold before the lid is up.
    if (!this.bBoxAnim || model().tempEquipList.length === 0) this.settle();
  }

  /**
   * In automatic mode `onBoxEff` draws nothing while the panel is hidden, so the figure must catch
   * up when the panel returns.
   */
  private onMainBoxShowState(): void {
    if (model().getMainBoxIsShow()) this.settle();
  }

  /** Comes to rest, with or without a piece. */
  private settle(): void {
    this.bBoxAnim = false;
    // The empty case is left to `onShowEquip`, which plays `Anim_Edly` when no piece waits.
    if (model().tempEquipList.length > 0) this.onBoxEff(Anim_Circulate);
    this.onShowEquip();
  }

  /** The best of the waiting pieces bobs on the box. */
  private onShowEquip(): void {
    const { pieceNode, pieceGlow } = this.view;
    const [piece] = model().tempEquipList;
    const look = piece && EquipHelper.getEquipConfig(piece.equipHandbookId ?? 0);
    this.setPicture("iconSprite", look && ResHelper.getItemPath(look.icon));
    if (piece) pieceGlow.color = Color.hex(ResHelper.getQualityData(piece.quality ?? 0).color);
    else {
      this.bBoxAnim = false;
      this.onBoxEff(Anim_Edly);
    }
    // Picture and glow are already up to date here. A piece that replaces another goes on bobbing
    // instead of popping up again.
    if (pieceNode.active === (piece !== undefined)) return;
    pieceNode.active = piece !== undefined;
    const rising = this.animate(pieceNode);
    if (!piece) return;
    const easing = "sineInOut";
    pieceNode.setPosition(0, 0);
    pieceNode.setScale(0.3, 0.3);
    rising.to(0.18, { scale: { x: 1, y: 1 } }, { easing: "backOut" }).start();
    const floating = tween(pieceNode).to(1.5, { y: 10 }, { easing }).to(1.5, { y: 0 }, { easing });
    // A tween of its own, because the bobbing repeats and the pop-up plays once. They can overlap,
    // since one moves only y, from 0 to 10 and back in 3 s, and the other only the scale.
    tween(pieceNode).repeatForever(floating).start();
  }

  private onBoxEff(clip: BoxAnimationName): void {
    const { autoOpenState, boxAppearanceInfo } = model();
    if (autoOpenState !== Stop && !model().getMainBoxIsShow()) return;
    // Until the server has told the skins, `curId` is missing and 0 is looked up. Without a row
    // for it, the box keeps its present look.
    const skin = DataCache.tables.TbBox.get(boxAppearanceInfo.curId ?? 0);
    if (!skin) return;
    this.setPicture("boxBg", skin.bgEffect);
    // One of the two nodes becomes the first among its siblings, so the skin decides which of them
    // the others come after.
    (skin.effectOnBg ? this.view.boxBg : this.view.openBoxBtn).node.siblingIndex = 0;
    this.figure.show(skin.effect, clip, this.speed);
  }

  private onAutoBtnEff(): void {
    const { boxBtn1, boxBtn2 } = this.view;
    const spins = model().autoOpenState !== Stop;
    if (spins === this.isSpinning) return;
    this.isSpinning = spins;
    // The rings turn against each other, one round in 1.5 s and one in 3 s.
    for (const [ring, seconds, angle] of [
      [boxBtn1, 1.5, 360],
      [boxBtn2, 3, -360],
    ] as const) {
      const turning = this.animate(ring);
      if (spins) turning.by(seconds, { angle }).repeatForever().start();
    }
  }

  private showLevel(): void {
    this.view.boxLvLabel.string = `${model().getBoxLv()}`;
  }

  private showGate(): void {
    this.view.openBoxBtn.node.active = FunctionManager.instance.IsOpen(Feature.EQUIP_OPEN);
  }
}
