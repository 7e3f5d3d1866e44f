import type { Size, Vec2, Vec3 } from "../base/math.ts";
import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import type { Node } from "../core/Node.ts";
import { view } from "../core/view.ts";
import type { DrawCommand } from "./commands.ts";
import type { RenderTexture } from "./Surface.ts";
import { collect } from "./walk.ts";

export interface Ray {
  origin: Vec3;
  direction: Vec3;
}

/** Those that are active in the scene. */
export const cameras = new Set<Camera>();

/**
 * Looks straight at the plane from its node's place, always upright, and draws the nodes of its render layers into a texture.
 * Its "screen" is that texture: points on it count in design units from the lower left corner.
 */
export class Camera extends Component {
  /** Half the height of what it sees, in units of the world. The width follows from the texture's shape. */
  orthoHeight = 640;
  /** The render layers that it draws, as bits. */
  visibility = 0;
  private texture: RenderTexture | null = null;

  /** Without one the camera draws nothing. */
  get targetTexture(): RenderTexture | null {
    return this.texture;
  }
  set targetTexture(value: RenderTexture | null) {
    this.rest();
    this.texture = value;
  }

  /** What it drew in the last frame. */
  get commands(): readonly DrawCommand[] {
    return this.texture?.picture.live ? this.texture.picture.commands : [];
  }

  get screenSize(): Size {
    return this.texture?.picture ?? view.designSize;
  }

  override onEnable(): void {
    cameras.add(this);
  }
  override onDisable(): void {
    cameras.delete(this);
    this.rest();
  }

  draw(scene: Node): void {
    const surface = this.texture?.picture;
    if (!surface || surface.released) return;
    const { tx, ty } = this.node.worldMatrix;
    surface.centerX = tx;
    surface.centerY = ty;
    surface.zoom = this.zoom;
    surface.live = true;
    collect(scene, this.visibility, surface.commands);
  }

  worldToScreen({ x, y }: Vec2): Vec3 {
    const { tx, ty } = this.node.worldMatrix;
    const { zoom, screenSize } = this;
    return { x: screenSize.width / 2 + (x - tx) * zoom, y: screenSize.height / 2 + (y - ty) * zoom, z: 0 };
  }

  screenToWorld({ x, y }: Vec2): Vec3 {
    const { tx, ty } = this.node.worldMatrix;
    const { zoom, screenSize } = this;
    return { x: tx + (x - screenSize.width / 2) / zoom, y: ty + (y - screenSize.height / 2) / zoom, z: 0 };
  }

  /** Where a point of the world shows in the box of a node that shows the texture, in that node's own coordinates. */
  worldToSprite(point: Vec2, sprite: Node): Vec3 {
    const { x, y } = this.worldToScreen(point);
    const { screenSize } = this;
    const { left, bottom, width, height } = this.boxOf(sprite);
    return { x: left + (x * width) / screenSize.width, y: bottom + (y * height) / screenSize.height, z: 0 };
  }

  spriteToWorld({ x, y }: Vec2, sprite: Node): Vec3 {
    const { screenSize } = this;
    const { left, bottom, width, height } = this.boxOf(sprite);
    return this.screenToWorld({
      x: ((x - left) * screenSize.width) / width,
      y: ((y - bottom) * screenSize.height) / height,
    });
  }

  screenPointToRay(x: number, y: number, ray: Partial<Ray> = {}): Ray {
    const origin = { ...this.screenToWorld({ x, y }), z: this.node.worldPosition.z };
    return Object.assign(ray, { origin, direction: { x: 0, y: 0, z: -1 } });
  }

  private get zoom(): number {
    return this.screenSize.height / (2 * this.orthoHeight);
  }

  private boxOf(sprite: Node): Size & { left: number; bottom: number } {
    const { width, height } = this.screenSize;
    return sprite.transform ?? { left: -width / 2, bottom: -height / 2, width, height };
  }

  private rest(): void {
    if (this.texture) this.texture.picture.live = false;
  }
}

registerComponents(Camera);
