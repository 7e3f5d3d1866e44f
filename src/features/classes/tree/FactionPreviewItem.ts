/*
 * Draws one class of the tree and lights the arrow towards the next class on the hero's own way.
 * onInitView fills the cell and keeps the class id and gender, which a tap hands on to the info
 * window. It may be called again for the same cell, for instance with another gender.
 */
import { GenderType } from "../../../config/openEnums.ts";
import type { Faction } from "../../../config/records/classes.ts";
import { Label, models, Node, ResHelper, Sprite, texts, UIController, vemo, viewOf } from "../../../game/kit.ts";
import { rolePicture } from "../classParts.ts";
import { ProxyFactionInfo } from "./FactionInfoWindow.ts";

const lit = { stem: "bg_jiantou2", straight: "bg_jiantou3", bent: "bg_jiantou6" };

export class FactionPreviewItem extends viewOf("FactionPreviewItem", {
  /** The stem from which the arrows to the next classes branch off. */
  jiantou0: Sprite,
  jiantou1: Sprite,
  jiantou2: Sprite,
  jiantou3: Sprite,
  stageSelectBg: Node,
  showRole: Sprite,
  factionNameLabel: Label,
}) {}

/** A class of the tree, with its arrows. */
export class FactionPreviewItemController extends UIController<FactionPreviewItem> {
  static override readonly View = FactionPreviewItem;
  private factionId = 0;
  private genderIndex = GenderType.NONE;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The fields are read at the moment of the tap, so the window opens with the values of the
    // latest onInitView.
    this.tap(this.node, () => {
      const { factionId, genderIndex } = this;
      vemo.audio.playOneShoot("audio/sound/sound_click");
      ProxyFactionInfo.Open((info) => info.onInitView(factionId, genderIndex));
    });
  }

  /** `fromPath` holds the classes of the hero's own way, along which the arrows are lit. */
  onInitView(faction: Faction, gender: GenderType, fromPath: readonly number[]): void {
    const { view } = this;
    const { id, nameId, nextIds } = faction;
    this.factionId = id;
    this.genderIndex = gender;
    this.setPicture("showRole", rolePicture(faction, gender));
    view.factionNameLabel.string = texts.get(nameId);
    view.stageSelectBg.active = id === models.FactionModel.getFactionId();
    // -1 when no next class lies on the hero's way; the arrow is then undefined and nothing is
    // lit, the stem included.
    const taken = nextIds.findIndex((next) => fromPath.includes(next));
    const arrow = [view.jiantou1, view.jiantou2, view.jiantou3][taken];
    if (!arrow) return;
    // The middle one of an odd number gets the straight picture: index 1 of 3 gives 3 === 3, index
    // 0 of 1 gives 1 === 1. With two next classes, 1 and 3 both differ from 2, so both are bent.
    const isMiddle = 2 * taken + 1 === nextIds.length;
    this.setPicture(arrow, ResHelper.getRuneSpritePath(isMiddle ? lit.straight : lit.bent));
    this.setPicture("jiantou0", ResHelper.getRuneSpritePath(lit.stem));
  }
}
