/*
 * Keeps the size and anchor of a node's box and answers where that box lies, in the node's own
 * coordinates and in the world. The setters end in `setSize` or `setAnchor`, which drop a write of
 * equal values and otherwise go through `changed` to tell the node's renderers and listeners. No
 * place in the world is stored: such questions read the node's world matrix when they are asked.
 */
import { inversePoint, type Matrix, type Rect, type Size, transformPoint, type Vec2, type Vec3 } from "../base/math.ts";
import { Component } from "./Component.ts";
import { NodeEvent } from "./Node.ts";

/** The box of a node: its size, and the point of the box that lies on the node's position. */
export class UITransform extends Component {
  private _width = 100;
  private _height = 100;
  private _anchorX = 0.5;
  private _anchorY = 0.5;
  /** Rises with every change, for those who keep something that depends on the box. */
  version = 0;

  override onPlaced(): void {
    this.node.transform = this;
  }
  override onDisplaced(): void {
    // Another box may have taken the place in the meantime; that one must stay.
    if (this.node.transform === this) this.node.transform = undefined;
  }

  get width(): number {
    return this._width;
  }
  set width(value: number) {
    this.setSize(value, this._height);
  }
  get height(): number {
    return this._height;
  }
  set height(value: number) {
    this.setSize(this._width, value);
  }
  get contentSize(): Size {
    return { width: this._width, height: this._height };
  }
  set contentSize(value: Size) {
    this.setSize(value.width, value.height);
  }
  setSize(width: number, height: number): void {
    if (width === this._width && height === this._height) return;
    this._width = width;
    this._height = height;
    this.changed();
  }

  get anchorX(): number {
    return this._anchorX;
  }
  set anchorX(value: number) {
    this.setAnchor(value, this._anchorY);
  }
  get anchorY(): number {
    return this._anchorY;
  }
  set anchorY(value: number) {
    this.setAnchor(this._anchorX, value);
  }
  setAnchor(x: number, y: number): void {
    if (x === this._anchorX && y === this._anchorY) return;
    this._anchorX = x;
    this._anchorY = y;
    this.changed();
  }

  /** Left and bottom edge in the node's own coordinates. */
  get left(): number {
    // With a width of 100 and an anchor of 0.5 the box runs from -50 to 50.
    return -this._width * this._anchorX;
  }
  get bottom(): number {
    return -this._height * this._anchorY;
  }

  toWorld(point: Vec2): Vec3 {
    return { ...transformPoint(this.node.worldMatrix, point.x, point.y), z: 0 };
  }
  toLocal(point: Vec2): Vec3 {
    return { ...inversePoint(this.node.worldMatrix, point.x, point.y), z: 0 };
  }

  /**
   * Takes the point into the node's space instead of the box into the world, so a turned box is
   * met exactly. Points on an edge count as inside.
   */
  contains(worldX: number, worldY: number): boolean {
    const { x, y } = inversePoint(this.node.worldMatrix, worldX, worldY);
    const left = this.left;
    const bottom = this.bottom;
    return x >= left && x <= left + this._width && y >= bottom && y <= bottom + this._height;
  }

  /** The upright box around the node as it lies in the world. */
  get worldBounds(): Rect {
    return boundsOf(this.node.worldMatrix, { x: this.left, y: this.bottom, width: this._width, height: this._height });
  }

  private changed(): void {
    this.version++;
    // A box without a node can be resized too; its version rises all the same.
    if (!this.node) return;
    for (const renderer of this.node.renderers) renderer.refresh();
    // Goes out for a new anchor as well, after the renderers were refreshed.
    this.node.emit(NodeEvent.sizeChanged);
  }
}

/**
 * Under a turn any of the four corners can be outermost: a box 100 wide and 50 high, turned by 90
 * degrees, gets bounds 50 wide and 100 high.
 */
export function boundsOf(matrix: Matrix, box: Rect): Rect {
  const corners = [
    transformPoint(matrix, box.x, box.y),
    transformPoint(matrix, box.x + box.width, box.y),
    transformPoint(matrix, box.x, box.y + box.height),
    transformPoint(matrix, box.x + box.width, box.y + box.height),
  ];
  const xs = corners.map((corner) => corner.x);
  const ys = corners.map((corner) => corner.y);
  const x = Math.min(...xs);
  const y = Math.min(...ys);
  return { x, y, width: Math.max(...xs) - x, height: Math.max(...ys) - y };
}
