import type { Size } from "../../engine/base/math.ts";
import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { Camera } from "../../engine/draw/Camera.ts";
import type { Sprite } from "../../engine/draw/Sprite.ts";
import { tween } from "../../engine/tween/index.ts";
import { vemo } from "../../framework/vemo.ts";
import { BaseCamera, CameraEnum, USUAL_CAMERA_HEIGHT } from "./BaseCamera.ts";

/** The moves of the usual shake, in strengths along both axes, with their seconds. They cancel out. */
const SWINGS = [
  [1, 1, 0.05],
  [-1, -1, 0.05],
  [-1, 1, 0.08],
  [1, -1, 0.08],
] as const;
const PULSE = { heights: [5, -5, 0], seconds: 0.05 };

/** The directors' camera: it draws map and units together into one sprite. */
export class CameraController extends Component {
  static readonly requires = [Camera];

  /** The directors ask for fixed heights. The prefab says how much closer the camera goes, for art of a smaller scale. */
  zoom = 1;

  private lens!: BaseCamera;
  private isShaking = false;
  private drawing = false;
  /** The sprite that a page has offered last. */
  private canvas: Sprite | undefined;

  get camera(): Camera {
    return this.lens.Camera;
  }

  /** The sprite that it draws into now. */
  get target(): Sprite | undefined {
    return this.lens.canvas;
  }

  /** How much of the world it sees. */
  get seen(): Size {
    const { orthoHeight, screenSize } = this.camera;
    return { width: (2 * orthoHeight * screenSize.width) / screenSize.height, height: 2 * orthoHeight };
  }

  override onLoad(): void {
    this.lens = new BaseCamera(CameraEnum.Map, this.node);
    this.SetorthoHeight(USUAL_CAMERA_HEIGHT);
  }

  /** While no director has the field it holds no texture: the main screen offers a sprite all the time. */
  setDrawing(on: boolean): void {
    this.drawing = on;
    if (on && this.canvas?.isValid) this.lens.RefreshBattleCanvas(this.canvas);
    else this.SetRenderTarget();
  }

  SetorthoHeight(height: number): void {
    this.lens.SetorthoHeight(height / this.zoom);
  }

  RefreshBattleCanvas(sprite: Sprite): void {
    this.canvas = sprite;
    if (this.drawing) this.setDrawing(true);
  }
  /** The sprite would keep its whole window. */
  forgetCanvas(): void {
    this.canvas = undefined;
  }
  SetRenderTarget(sprite?: Sprite | null, width?: number, height?: number): void {
    this.lens.SetRenderTarget(sprite, width, height);
  }

  /** Only this one asks for the player's setting, and waits for the shake before. */
  Shake(): void {
    if (!vemo.audio.switch_shake || this.isShaking) return;
    this.isShaking = true;
    this.Shake1();
  }

  Shake0(): void {
    this.camera.qtShakePosition(50, 0.2, { randomness: 10, onComplete: this.onShaken }).start();
  }

  Shake1(strength = 20): void {
    const shaking = tween(this.node);
    for (const [x, y, seconds] of SWINGS) shaking.by(seconds, { x: x * strength, y: y * strength });
    shaking.call(this.onShaken).start();
  }

  Shake2(): void {
    const { orthoHeight } = this.camera;
    const pulse = tween(this.camera);
    for (const by of PULSE.heights) pulse.to(PULSE.seconds, { orthoHeight: orthoHeight + by });
    pulse.call(this.onShaken).start();
  }

  private readonly onShaken = (): void => {
    this.isShaking = false;
  };
}

registerComponents(CameraController);
