import { SpriteFrame } from "../../engine/assets/Asset.ts";
import type { Node } from "../../engine/core/Node.ts";
import { view } from "../../engine/core/view.ts";
import { Camera } from "../../engine/draw/Camera.ts";
import type { Sprite } from "../../engine/draw/Sprite.ts";
import { RenderTexture } from "../../engine/draw/Surface.ts";
import { Widget } from "../../engine/widgets/Widget.ts";
import "../../framework/nodes/CameraUtil.ts";

export const CameraEnum = { Map: 1, Solider: 2 } as const;
export type CameraEnum = (typeof CameraEnum)[keyof typeof CameraEnum];

/** The height of a camera outside of any map, and the screen's height for which camera heights are given. */
export const USUAL_CAMERA_HEIGHT = 450;
export const CAMERA_SCREEN_HEIGHT = 1280;

/** One camera of the battle, and the sprite of the page that shows its picture. */
export class BaseCamera {
  readonly Camera: Camera;
  private sprite: Sprite | undefined;
  private isLoaded = false;

  constructor(
    readonly kind: CameraEnum,
    readonly node: Node,
  ) {
    this.Camera = node.getComponent(Camera) ?? node.addComponent(Camera);
    this.Init();
  }

  /** The sprite that shows its picture now. */
  get canvas(): Sprite | undefined {
    return this.sprite;
  }
  get IsLoaded(): boolean {
    return this.isLoaded;
  }
  get IsActive(): boolean {
    return this.node.active;
  }

  Init(): void {
    this.isLoaded = true;
    this.SetorthoHeight(USUAL_CAMERA_HEIGHT);
  }

  SetActive(on: boolean): void {
    this.node.active = on;
  }

  /** A higher screen sees more, instead of the same larger. */
  SetorthoHeight(height: number): void {
    this.Camera.orthoHeight = (height * view.designSize.height) / CAMERA_SCREEN_HEIGHT;
  }

  /** A unit of the world becomes a pixel of its sprite. */
  fitCanvas(): void {
    if (this.sprite?.isValid) this.Camera.orthoHeight = this.sprite.node.transform!.height / 2;
  }

  RefreshBattleCanvas(sprite: Sprite): void {
    if (!this.isLoaded) return;
    sprite.getComponent(Widget)?.updateAlignment();
    const { width, height } = sprite.node.transform!;
    this.SetRenderTarget(sprite, width, height);
  }

  /** Without a sprite the camera draws nothing. */
  SetRenderTarget(sprite?: Sprite | null, width = 0, height = 0): void {
    this.Camera.targetTexture?.destroy();
    this.Camera.targetTexture = null;
    if (this.sprite) {
      this.sprite.spriteFrame?.destroy();
      this.sprite.spriteFrame = null;
    }
    this.sprite = sprite ?? undefined;
    if (!sprite) return;
    const texture = new RenderTexture(width, height);
    this.Camera.targetTexture = texture;
    sprite.spriteFrame = new SpriteFrame("", texture);
  }

  Update(_dt: number): void {}

  /** The texture stays with the camera until it gets its next one. */
  Dispose(): void {
    this.isLoaded = false;
    this.sprite = undefined;
  }
}
