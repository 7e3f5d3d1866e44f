import { DataCache } from "../../config/DataCache.ts";
import type { Dialogue } from "../../config/records/texts.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import { ResHelper } from "../../framework/assets/ResHelper.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { texts } from "../../framework/text/LocalizationManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";

const LETTER_SECONDS = 0.1;
const ADVANCE_SECONDS = 0.3;
/** The `direction` of a line whose speaker stands on the other side. */
const MIRRORED = 2;

export class GuideDialogue extends viewOf("GuideDialogue", {
  dialogueNode: Node,
  iconDialogue: Sprite,
  nameLabel: Label,
  contentLabel: Label,
  continueNode: Node,
}) {}

/** Types out a chain of lines. A tap completes the line, and the next one moves on. */
export class GuideDialogueController extends UIController<GuideDialogue> {
  /** The line that waits for a tap: none before the first, and on the way to the next. */
  private line: Dialogue | undefined;
  private untyped: string[] = [];
  private portrait: string | undefined;
  private callback: ((guideId: number) => void) | null | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.node, "onTap");
  }

  /** The callback gets the `guideId` of the line that has ended the dialogue. */
  onInitView(dialogueId: number, callback?: ((guideId: number) => void) | null, delay = 0): void {
    this.unscheduleAllCallbacks();
    this.line = undefined;
    this.callback = callback;
    this.view.dialogueNode.active = this.view.continueNode.active = false;
    this.scheduleOnce(() => this.show(dialogueId), delay);
  }

  onTap(): void {
    const { line } = this;
    if (!line) return;
    if (this.untyped.length > 0) return this.type(this.untyped.length);
    this.line = undefined;
    this.scheduleOnce(() => (line.nextId > 0 ? this.show(line.nextId) : this.finish(0)), ADVANCE_SECONDS);
  }

  private show(dialogueId: number): void {
    const line = DataCache.tables.TbDialogue.get(dialogueId);
    if (line?.guideId !== 0) return this.finish(line?.guideId ?? 0);
    this.line = line;
    const { dialogueNode, continueNode, iconDialogue, nameLabel, contentLabel } = this.view;
    dialogueNode.active = continueNode.active = true;
    // The texts are mirrored with their box, and once more to be readable.
    const side = line.direction === MIRRORED ? -1 : 1;
    for (const node of [dialogueNode, nameLabel.node, contentLabel.node]) node.setScale(side, 1);
    if (line.icon !== this.portrait) iconDialogue.spriteFrame = null;
    this.portrait = line.icon;
    this.setPicture("iconDialogue", ResHelper.getGuideDialogueIconPath(line.icon));
    nameLabel.string = texts.get(line.nameId);
    contentLabel.string = "";
    this.untyped = [...texts.get(line.descId)];
    this.schedule(this.typeLetter, LETTER_SECONDS);
  }

  private readonly typeLetter = (): void => this.type(1);

  private type(letters: number): void {
    this.view.contentLabel.string += this.untyped.splice(0, letters).join("");
    if (this.untyped.length === 0) this.unschedule(this.typeLetter);
  }

  /** The window goes first, since the callback may open the next dialogue. */
  private finish(guideId: number): void {
    const { callback } = this;
    this.Close();
    callback?.(guideId);
    vemo.message.dispatchEvent(GameEvent.DialogueFinish);
  }
}

export class ProxyGuideDialogue extends proxyOf({
  view: GuideDialogue,
  controller: GuideDialogueController,
  prefab: "uiprefab/guide/GuideDialogue",
  layer: LayerType.Guide,
}) {}
