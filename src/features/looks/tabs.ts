// The tabs that only list, preview and put on.
import { putNet } from "../../game/common/gear/putNet.ts";
import { DataCache, Node, RedDef, Sprite, Toggle, viewOf } from "../../game/kit.ts";
import { type Choice, LooksTab, type Pages, tabFields } from "./LooksTab.ts";
import * as kinds from "./lookKinds.ts";

/**
 * The shared fields are spread in, which is what lets the base class draw this view.
 */
export class AppearanceWeapon extends viewOf("AppearanceWeapon", {
  ...tabFields,
  weaponToggle: Toggle,
  artifactToggle: Toggle,
}) {}

export class AppearanceWeaponController extends LooksTab<AppearanceWeapon> {
  static override readonly View = AppearanceWeapon;

  /**
   * Read from the view at each call. Weapons come first and so are the list that opens with the
   * tab.
   */
  protected get pages(): Pages {
    return [
      [this.view.weaponToggle, kinds.weapons],
      [this.view.artifactToggle, kinds.artifacts],
    ];
  }
}

export class AppearanceJewelry extends viewOf("AppearanceJewelry", {
  ...tabFields,
  headToggle: Toggle,
  faceToggle: Toggle,
}) {}

export class AppearanceJewelryController extends LooksTab<AppearanceJewelry> {
  static override readonly View = AppearanceJewelry;

  /**
   * Heads open first. Both kinds come from the handbook, so the tab offers no take-off button.
   */
  protected get pages(): Pages {
    return [
      [this.view.headToggle, kinds.heads],
      [this.view.faceToggle, kinds.faces],
    ];
  }
}

/**
 * Adds the nodes for the net, which lie beside the figure's frame.
 */
export class AppearanceBase extends viewOf("AppearanceBase", {
  ...tabFields,
  magicNetContent: Node,
  spineNet: Node,
  spineBall: Node,
  baseToggle: Toggle,
  magicNetToggle: Toggle,
  backToggle: Toggle,
}) {}

export class AppearanceBaseController extends LooksTab<AppearanceBase> {
  static override readonly View = AppearanceBase;

  /**
   * Uses bases and not mounts, so leaving a mount here goes through the looks' request.
   */
  protected get pages(): Pages {
    const { view } = this;
    return [
      [view.baseToggle, kinds.bases],
      [view.magicNetToggle, kinds.nets],
      [view.backToggle, kinds.wings],
    ];
  }

  /**
   * Figure and net take turns: a net has no dress, so the base method removes the figure, and for
   * the other kinds the net is hidden.
   */
  protected override showPreview(choice: Choice): void {
    super.showPreview(choice);
    // Compares the kind by identity, so the pages must use this same object. An id without a table
    // row also gives undefined.
    const ball = choice.kind === kinds.nets ? DataCache.tables.TbMagicNetBall.get(choice.look.id) : undefined;
    this.view.magicNetContent.active = ball !== undefined;
    // Called for the other kinds too, with undefined, so a net shown before is not left as it was.
    putNet(this, ball);
  }
}

export class AppearancePersonality extends viewOf("AppearancePersonality", {
  ...tabFields,
  iconSprite: Sprite,
  titleToggle: Toggle,
  avatarToggle: Toggle,
  bubbleToggle: Toggle,
  avatarBtn_redDot: Node,
}) {}

export class AppearancePersonalityController extends LooksTab<AppearancePersonality> {
  static override readonly View = AppearancePersonality;

  protected get pages(): Pages {
    const { view } = this;
    return [
      [view.titleToggle, kinds.appellations],
      [view.avatarToggle, kinds.avatarFrames],
      [view.bubbleToggle, kinds.chatBubbles],
    ];
  }

  /**
   * The base class wires lists and buttons first; this adds the dot on the toggle of the frames.
   */
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.redMark("avatarBtn_redDot", RedDef.Red_Figure_AvatarFrame_Tab);
  }

  /**
   * Does not call the base method, since these looks change nothing on the figure. The look's own
   * picture is shown instead.
   */
  protected override showPreview({ look }: Choice): void {
    this.setPicture("iconSprite", look.picture);
  }
}
