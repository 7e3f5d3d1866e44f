import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { type Tween, tween } from "../../engine/tween/index.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { atLogout } from "../../framework/models/atLogout.ts";
import { vemo } from "../../framework/vemo.ts";
import { BaseCamera, CameraEnum } from "./BaseCamera.ts";
import type { CameraController } from "./CameraController.ts";

/** What a page that hosts the battle's picture sends with `Battle_Canvas_Changed`. */
export interface BattleCanvas {
  mapSp: Sprite;
  soliderSp: Sprite;
}

const CAMERA_NODES = [
  [CameraEnum.Map, "MapCamera"],
  [CameraEnum.Solider, "SoliderCamera"],
] as const;

/** Where a shake takes the root along both axes, one after the other, and the seconds for each. */
const SHAKE_OFFSETS = [5, -5, 0];
const SHAKE_STEP = 0.05;

/** The two cameras of the battle under their common root: one draws the background, the other the units. */
export class BCameraMgr {
  static readonly instance = new BCameraMgr();

  /** Absent until the first login has loaded it, and when that failed: the battle then runs unseen. */
  Root: Node | undefined;
  /** The directors' camera, which stands apart from that root. */
  gameCamera: CameraController | undefined;
  private readonly cameras = new Map<CameraEnum, BaseCamera>();
  private listening = false;
  private shaking: Tween<{ offset: number }> | undefined;
  /** How far the running shake has moved the root. */
  private shaken = 0;

  Init(): void {
    if (!this.listening) vemo.message.on(BattleEvent.Battle_Canvas_Changed, this.onCanvasChanged, this);
    this.listening = true;
    for (const [kind, name] of CAMERA_NODES) {
      const node = this.Root?.getChildByName(name);
      if (node && !this.cameras.has(kind)) this.cameras.set(kind, new BaseCamera(kind, node));
    }
  }

  GetCamera(kind: CameraEnum): BaseCamera | undefined {
    return this.cameras.get(kind);
  }
  GetMapCamera(): BaseCamera | undefined {
    return this.GetCamera(CameraEnum.Map);
  }
  GetSoliderCamera(): BaseCamera | undefined {
    return this.GetCamera(CameraEnum.Solider);
  }

  Update(dt: number): void {
    for (const camera of this.cameras.values()) camera.Update(dt);
  }

  SetorthoHeight(height: number, kind: CameraEnum): void {
    this.GetCamera(kind)?.SetorthoHeight(height);
  }
  SetorthoHeightAll(height: number): void {
    for (const camera of this.cameras.values()) camera.SetorthoHeight(height);
  }

  /** For a fight that names no heights of its own: ground and units then agree. */
  fitCanvases(): void {
    for (const camera of this.cameras.values()) camera.fitCanvas();
  }

  SetCameraRootActive(on: boolean): void {
    if (this.Root) this.Root.active = on;
  }

  /** Ends a shake too, whose rest would leave the root beside its place. */
  ResetPos(): void {
    this.endShake();
    this.SetRootPos(0, 0, 0);
  }
  SetRootPos(x: number, y: number, z: number): void {
    this.Root?.setPosition(x, y, z);
  }

  /** Its moves cancel out and come on top of those that a map makes meanwhile. */
  Shake(): void {
    if (this.shaking || !this.Root) return;
    const swing = { offset: 0 };
    const onUpdate = (): void => this.shakeTo(swing.offset);
    const shaking = tween(swing);
    for (const offset of SHAKE_OFFSETS) shaking.to(SHAKE_STEP, { offset }, { onUpdate });
    this.shaking = shaking.call(() => (this.shaking = undefined)).start();
  }

  /** The root stays for the next login. */
  Dispose(): void {
    if (this.listening) vemo.message.off(BattleEvent.Battle_Canvas_Changed, this.onCanvasChanged, this);
    this.listening = false;
    for (const camera of this.cameras.values()) camera.Dispose();
    this.cameras.clear();
    this.endShake();
  }

  private shakeTo(offset: number): void {
    const step = offset - this.shaken;
    this.shaken = offset;
    this.Root?.setPosition(this.Root.x + step, this.Root.y + step);
  }

  private endShake(): void {
    this.shaking?.stop();
    this.shaking = undefined;
    this.shakeTo(0);
  }

  private onCanvasChanged(_event: string, data: unknown): void {
    // The directors' pages have one sprite for map and units.
    const single = data instanceof Node ? data.getComponent(Sprite) : data;
    if (single instanceof Sprite && this.gameCamera?.isValid) this.gameCamera.RefreshBattleCanvas(single);
    const { mapSp, soliderSp }: Partial<Record<keyof BattleCanvas, unknown>> = data ?? {};
    if (!(mapSp instanceof Sprite && soliderSp instanceof Sprite)) return;
    this.GetMapCamera()?.RefreshBattleCanvas(mapSp);
    this.GetSoliderCamera()?.RefreshBattleCanvas(soliderSp);
  }
}

atLogout(() => BCameraMgr.instance.gameCamera?.forgetCanvas());
