// The senior pages of wings and artifacts, whose parts and cells go by the same names.
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { Button, Label, Node, Sprite } from "../../../game/kit.ts";
import { type CellMarks, cellFields, SeniorCell } from "./SeniorCell.ts";
import { type SeniorControls, SeniorPage, seniorFields } from "./SeniorPage.ts";
import type { Piece } from "./StarRules.ts";

export const wornCellFields = { ...cellFields, redNode: Node, fitted: Node } as const;

export abstract class WornSeniorCell<V extends BaseView & BoundFields<typeof wornCellFields>> extends SeniorCell<V> {
  protected get marks(): CellMarks {
    const { fitted, redNode } = this.view;
    // One node stands for both dots. At most one of them has a reason to show, since StarRules
    // lets a piece be unlocked only while it isn't owned and starred only once it is.
    return { worn: fitted, unlockDot: redNode, starDot: redNode };
  }
}

export const wornSeniorFields = {
  ...seniorFields,
  wearButton: Button,
  unWearButton: Button,
  unlockRedNode: Node,
  upgradeRedNode: Node,
  iconSprite: Sprite,
  countLabel: Label,
} as const;

/** What the two kinds have in common. */
export const wornRules = { decimals: 2, firstStar: 0, wraps: true, checksFragments: true } as const;

export abstract class WornSeniorPage<
  V extends BaseView & BoundFields<typeof wornSeniorFields>,
  Row extends Piece,
> extends SeniorPage<V, Row> {
  /**
   * Maps this view's names to the roles that SeniorPage works with. Unlike in the cell, unlocking
   * and starring have a dot each here.
   */
  protected get controls(): SeniorControls {
    const { view } = this;
    return {
      wear: view.wearButton,
      takeOff: view.unWearButton,
      unlockDot: view.unlockRedNode,
      starDot: view.upgradeRedNode,
      fragmentIcon: view.iconSprite,
      fragmentCount: view.countLabel,
    };
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Runs as part of registering, after the base has done its own, so the page doesn't depend on
    // its opener calling initData as WindowFrame does.
    this.initData();
  }
}
