import { DressPositionEnum as Slot } from "../../../config/openEnums.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { Skeleton } from "../../../engine/skeleton/Skeleton.ts";
import { SoliderAnimType } from "../../units/ISolider.ts";
import { FigureSkeleton } from "./FigureSkeleton.ts";
import { FigureSlot, SLOT_ROWS, type SlotGroup } from "./FigureSlot.ts";
import type { PictureLook, SkeletonLook } from "./looks.ts";

/** The one clip of wings and soul rings. */
export const ENDLESS_CLIP = "animation";

/** A rider stands behind his mount's front half. That may have this slot, a bent leg, which a mount alone doesn't show. */
const RIDER_LEG = "riderLeg";

const RADIANS = Math.PI / 180;

function skeletonIn(parent: Node, name: string, clip: string): FigureSkeleton {
  return new FigureSkeleton(parent.getChildByName(`Skeleton@${name}`)!.getComponent(Skeleton)!, clip);
}

/** The nodes of a figure's prefab, and how they hang together. It is told what to show and knows no table. */
export class FigureRig {
  readonly roleNode: Node;
  readonly roleSpine: FigureSkeleton;
  readonly mountFrontSpine: FigureSkeleton;
  readonly mountBackSpine: FigureSkeleton;
  readonly soulSpine: FigureSkeleton;
  readonly wingSpine: FigureSkeleton;
  private readonly roleBindNode: Node;
  private readonly wingNode: Node;
  private readonly slots: readonly FigureSlot[];
  private riderScale = 1;

  constructor(root: Node) {
    this.roleBindNode = root.getChildByName("Node@roleBindNode")!;
    this.roleNode = this.roleBindNode.getChildByName("Node@roleNode")!;
    this.wingNode = this.roleNode.getChildByName("Node@wingNode")!;
    this.roleSpine = skeletonIn(this.roleNode, "roleSpine", SoliderAnimType.Idle);
    this.mountFrontSpine = skeletonIn(root, "mountFrontSpine", SoliderAnimType.Idle);
    this.mountBackSpine = skeletonIn(root, "mountBackSpine", SoliderAnimType.Idle);
    this.soulSpine = skeletonIn(root, "soulSpine", ENDLESS_CLIP);
    this.wingSpine = skeletonIn(this.wingNode, "wingSpine", ENDLESS_CLIP);
    this.slots = SLOT_ROWS.map((row) => new FigureSlot(row, this.roleNode, this.roleSpine));
  }

  /** What he wears is hidden until it is shown again: without a body it would hang in the air. */
  showBody(look: SkeletonLook | undefined, onLoaded?: () => void): void {
    for (const slot of this.slots) slot.hide();
    this.wingNode.active = false;
    if (look) {
      this.roleNode.setScale(look.scale);
      this.roleSpine.loadAnim(look.path, () => {
        this.showRiderLeg();
        onLoaded?.();
      });
    } else this.roleSpine.empty();
    this.showRiderLeg();
  }

  /** They take the place of all that the group's slots showed. */
  showPictures(group: SlotGroup, looks: readonly PictureLook[]): void {
    for (const slot of this.slots) {
      const look = looks.findLast(({ pos }) => pos === slot.row.pos);
      if (look) slot.showPicture(look);
      else if (slot.row.group === group) slot.clear();
    }
  }

  showArtifact(look: PictureLook | undefined): void {
    for (const slot of this.slots) {
      if (slot.row.pos === look?.pos) slot.showEffect(look);
      else if (slot.row.group === "weapon") slot.clear();
    }
  }

  showWing(look: SkeletonLook | undefined): void {
    const { wingSpine, wingNode } = this;
    wingNode.active = look !== undefined;
    if (!look) return wingSpine.empty();
    if (look.path !== wingSpine.path || !wingSpine.hasData) wingSpine.loadAnim(look.path);
    wingSpine.node.setScale(look.scale);
    const turned = this.roleSpine.bind("wing_bind_target", wingNode);
    if (turned !== undefined) wingSpine.node.angle = -turned;
  }

  showSoul(look: SkeletonLook | undefined): void {
    if (!look) return this.soulSpine.empty();
    this.soulSpine.node.setScale(look.scale);
    this.soulSpine.loadAnim(look.path);
  }

  showMount(halves: readonly (SkeletonLook & { pos: Slot })[]): void {
    this.dismount();
    for (const { pos, path, scale } of halves) {
      if (pos !== Slot.DRESS_POSITION_9 && pos !== Slot.DRESS_POSITION_10) continue;
      const half = pos === Slot.DRESS_POSITION_9 ? this.mountFrontSpine : this.mountBackSpine;
      this.riderScale = scale;
      half.node.setScale(scale);
      half.loadAnim(path, () => {
        const turned = half.bind("rider_bind_target", this.roleBindNode);
        if (turned !== undefined) this.roleNode.angle = -turned;
        this.keepStep();
        this.showRiderLeg();
        this.seatRider();
      });
    }
  }

  /** The socket stands where the bone would be on a mount of size 1. The rider makes up the difference. */
  seatRider(): void {
    if (this.riderScale === 1) return;
    const { x, y, angle } = this.roleBindNode;
    const cos = Math.cos(angle * RADIANS) * (this.riderScale - 1);
    const sin = Math.sin(angle * RADIANS) * (this.riderScale - 1);
    this.roleNode.setPosition(x * cos + y * sin, y * cos - x * sin);
  }

  /** Leaves nothing for the next hero on these nodes. */
  dispose(): void {
    this.dismount();
    for (const slot of this.slots) slot.clear();
    this.wingNode.active = false;
    const { roleSpine, mountFrontSpine, mountBackSpine, soulSpine, wingSpine } = this;
    for (const part of [roleSpine, mountFrontSpine, mountBackSpine, soulSpine, wingSpine]) part.dispose();
  }

  private showRiderLeg(): void {
    this.mountFrontSpine.skeleton.setAttachment(RIDER_LEG, this.roleSpine.hasData ? RIDER_LEG : null);
  }

  /** The halves of a mount arrive one by one, and would move apart for good. */
  private keepStep(): void {
    const front = this.mountFrontSpine.skeleton.getCurrent(0);
    const back = this.mountBackSpine.skeleton.getCurrent(0);
    if (front && back) front.time = back.time = Math.max(front.time, back.time);
  }

  private dismount(): void {
    this.mountFrontSpine.empty();
    this.mountBackSpine.empty();
    this.riderScale = 1;
    for (const node of [this.roleBindNode, this.roleNode]) {
      node.setPosition(0, 0);
      node.angle = 0;
    }
    this.roleBindNode.setScale(1);
  }
}
