import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import { storedFields } from "../core/storedFields.ts";
import { UITransform } from "../core/UITransform.ts";
import { arrangement } from "./arrangement.ts";

/**
 * Holds the node at the edges or the middle of its parent's box. Two opposite edges stretch it. It aligns when it becomes
 * active, "always" also whenever one of the two boxes changes its size; in between the node can be moved freely.
 */
export class Widget extends Component {
  static readonly requires = [UITransform];
  /** Distances from the parent's edges and its middle; null leaves the node free there. */
  declare top: number | null;
  declare bottom: number | null;
  declare left: number | null;
  declare right: number | null;
  declare horizontalCenter: number | null;
  declare verticalCenter: number | null;
  alignMode: "always" | "once" = "always";
  protected _top: number | null = null;
  protected _bottom: number | null = null;
  protected _left: number | null = null;
  protected _right: number | null = null;
  protected _horizontalCenter: number | null = null;
  protected _verticalCenter: number | null = null;
  private area: UITransform | undefined;
  private areaVersion = -1;
  private ownVersion = -1;

  override onEnable(): void {
    if (this.alignMode === "always" || !this.area) this.updateAlignment();
    arrangement.addAligning(this);
  }
  override onDisable(): void {
    arrangement.remove(this);
  }

  /** Aligns now, also on a detached node. */
  updateAlignment(): void {
    const area = this.node.parent?.transform;
    const box = this.node.transform;
    if (!area || !box) return;
    const { x: scaleX, y: scaleY } = this.node.scale;
    const across = align(this._left, this._right, this._horizontalCenter, area.width, box.width, scaleX);
    const up = align(this._bottom, this._top, this._verticalCenter, area.height, box.height, scaleY);
    box.setSize(across?.size ?? box.width, up?.size ?? box.height);
    if (across) this.node.x = area.left + across.start + box.anchorX * box.width * across.scale;
    if (up) this.node.y = area.bottom + up.start + box.anchorY * box.height * up.scale;
    this.area = area;
    this.areaVersion = area.version;
    this.ownVersion = box.version;
  }

  isStale(): boolean {
    if (this.alignMode !== "always") return false;
    const area = this.node.parent?.transform;
    if (!area) return false;
    return this.ownVersion !== this.node.transform!.version || this.area !== area || this.areaVersion !== area.version;
  }
  arrange(): void {
    this.updateAlignment();
  }
  /** Another distance counts from the next layout on. */
  changed(): void {
    this.ownVersion = -1;
  }
}

/**
 * Where the box begins along one axis, and its own size there; nothing when it is free. A stretched box takes no notice of
 * its scale, which belongs to effects: a window that grows while it opens has its full size at the end.
 */
function align(
  near: number | null,
  far: number | null,
  center: number | null,
  room: number,
  size: number,
  scale: number,
): { start: number; size: number; scale: number } | undefined {
  if (near !== null && far !== null) return { start: near, size: Math.max(0, room - near - far), scale: 1 };
  if (near !== null) return { start: near, size, scale };
  if (far !== null) return { start: room - far - size * scale, size, scale };
  return center === null ? undefined : { start: (room - size * scale) / 2 + center, size, scale };
}

storedFields(Widget, ["top", "bottom", "left", "right", "horizontalCenter", "verticalCenter"], (widget) =>
  widget.changed(),
);
registerComponents(Widget);
