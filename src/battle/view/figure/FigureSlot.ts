/*
 * Pins a picture or an effect to a bone of the hero's body. `showPicture` and `showEffect` clear
 * the slot before they load something new, so it holds one or the other, and both end in `attach`,
 * which binds the node and makes it visible. The binding goes with the body's data, so after a new
 * body a slot must be shown again, even with the same picture.
 */
import { DressPositionEnum as Slot } from "../../../config/openEnums.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { EffectManager } from "../EffectManager.ts";
import type { FigureSkeleton } from "./FigureSkeleton.ts";
import type { PictureLook } from "./looks.ts";

export type SlotGroup = "head" | "face" | "weapon";

interface SlotRow {
  readonly pos: Slot;
  readonly group: SlotGroup;
  /** Of "Node@<name>Node" and the "Sprite@<name>Sprite" below it. */
  readonly name: string;
  readonly bone: string;
  /**
   * In degrees, 0 where it is missing. It turns effects as well as pictures.
   */
  readonly angle?: number;
}

/** The pictures of weapons lie aslant; this stands them upright. */
const WEAPON_ANGLE = 45;

export const SLOT_ROWS: readonly SlotRow[] = [
  { pos: Slot.DRESS_POSITION_1, group: "head", name: "head", bone: "head_bind_target" },
  { pos: Slot.DRESS_POSITION_2, group: "head", name: "headRight", bone: "head_bind_targetright" },
  { pos: Slot.DRESS_POSITION_3, group: "head", name: "headLeft", bone: "head_bind_targetleft" },
  { pos: Slot.DRESS_POSITION_4, group: "face", name: "face", bone: "face_bind_target" },
  { pos: Slot.DRESS_POSITION_5, group: "face", name: "faceRight", bone: "face_bind_targetright" },
  { pos: Slot.DRESS_POSITION_6, group: "face", name: "faceLeft", bone: "face_bind_targetleft" },
  { pos: Slot.DRESS_POSITION_7, group: "weapon", name: "weaponFront", bone: "weapon_bind_target", angle: WEAPON_ANGLE },
  { pos: Slot.DRESS_POSITION_8, group: "weapon", name: "weaponBack", bone: "weapon_ball_bind_target" },
];

/** A place on the hero's body for a picture or an effect, which follows a bone. */
export class FigureSlot {
  private readonly node: Node;
  private readonly sprite: Sprite;
  private picturePath = "";
  /** Without a node it is still on its way. */
  private effect: { readonly path: string; node?: Node } | undefined;

  constructor(
    readonly row: SlotRow,
    roleNode: Node,
    private readonly role: FigureSkeleton,
  ) {
    this.node = roleNode.getChildByName(`Node@${row.name}Node`)!;
    this.sprite = this.node.getChildByName(`Sprite@${row.name}Sprite`)!.getComponent(Sprite)!;
  }

  showPicture({ assetPath, scale }: PictureLook): void {
    // A picture that has no frame yet is asked for again, even under the same path.
    if (assetPath !== this.picturePath || !this.sprite.spriteFrame) {
      this.clear();
      this.picturePath = assetPath;
      texts.setSpriteFrame(this.sprite, assetPath);
    }
    this.attach(scale);
  }

  showEffect({ assetPath, scale }: PictureLook): void {
    const path = `effect/${assetPath}`;
    if (path !== this.effect?.path) {
      this.clear();
      this.effect = { path };
      // Requests are told apart by this object, not by the path: after A, B and A again, the first
      // A's node goes back to the manager, because the third request brings its own.
      const wanted = this.effect;
      EffectManager.instance.loadSpine(path, this.sprite.node, "animation", 1, true, (node) => {
        if (this.effect === wanted) wanted.node = node;
        else EffectManager.instance.put(node);
      });
    }
    this.attach(scale);
  }

  /** Keeps what it shows, for the next body. */
  hide(): void {
    this.node.active = false;
  }

  clear(): void {
    this.hide();
    texts.dropSpriteFrame(this.sprite);
    this.sprite.spriteFrame = null;
    this.picturePath = "";
    if (this.effect?.node) EffectManager.instance.put(this.effect.node);
    // An effect still on its way has no node to give back; forgetting it here makes the callback
    // in `showEffect` do so on arrival.
    this.effect = undefined;
  }

  private attach(scale: number): void {
    const { bone, angle = 0 } = this.row;
    const turned = this.role.bind(bone, this.node);
    // With 45 in the row and a bone that rests at 30, the sprite gets 45 - 30 = 15, which adds up
    // to 45 in the resting pose. Without such a bone it keeps its angle and is shown all the same.
    if (turned !== undefined) this.sprite.node.angle = angle - turned;
    this.sprite.node.setScale(scale, scale);
    this.node.active = true;
  }
}
