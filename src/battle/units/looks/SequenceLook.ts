/*
 * Shows a unit by swapping pictures on a sprite, which battleView.sequenceFrames does frame by
 * frame. The constructor finds the sprites and orders the shadow picture, load just notes the
 * folder, and play passes on the clip's name and settings. After dispose a flag stays set for
 * good, so shadows that arrive late are dropped and a new look is needed to show one.
 */
import type { Model } from "../../../config/records/units.ts";
import { SpriteFrame } from "../../../engine/assets/Asset.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { BattleOptimize } from "../../manager/BattleOptimize.ts";
import { battleView, type SeqParam } from "../../view/battleView.ts";
import { type Look, loopsByItself, type Notice } from "./Look.ts";

/**
 * One object for all looks: play overwrites loop, speed and allowMixed before each use, while
 * sampling stays as it is.
 */
const params: SeqParam = { loop: false, sampling: 30, speed: 1, allowMixed: false };

/** Pictures that follow each other, with a shadow picture of their own: cheap enough for hundreds of monsters. */
export class SequenceLook implements Look {
  readonly sp: Sprite | null;
  readonly shadow: Sprite | null;
  private assetPath: string;
  private disposed = false;

  constructor(
    role: Node,
    shadow: Node | null,
    { assetPath, assetScale }: Model,
    private readonly whenSeen: (run: () => void) => void,
  ) {
    this.sp = role.getComponent(Sprite);
    this.shadow = shadow?.getComponent(Sprite) ?? null;
    this.assetPath = assetPath;
    if (!shadow) return;
    shadow.setScale(assetScale, assetScale, assetScale);
    // With shadows switched off, the node is hidden and its picture isn't even loaded.
    shadow.active = BattleOptimize.DYN_SEQSHADOW;
    if (shadow.active) this.loadShadow(`${assetPath}/undershadow/spriteFrame`);
  }

  get canPlay(): boolean {
    return this.sp !== null;
  }
  get isSeen(): boolean {
    return Boolean(this.sp?.spriteFrame);
  }

  /** A clip's pictures are loaded when it is first played. */
  load(path: string, onLoaded: Notice): void {
    this.assetPath = path;
    onLoaded?.();
  }

  play(name: string, speed: number, loop: boolean, onComplete: Notice): void {
    // Without a sprite the notice comes at once, so whoever waits for the clip isn't held up.
    if (!this.sp) return onComplete?.();
    if (!name) return Logger.logBattleError("playAnimation error :");
    params.loop = loop;
    params.speed = speed * BattleConst.SOLIDER_SEQFRAME_ANIM_SPEED;
    params.allowMixed = loopsByItself(name);
    battleView.sequenceFrames?.play(this.assetPath, name, this.sp, params, onComplete);
  }

  lengthOf(): number {
    return 0;
  }

  dispose(): void {
    this.disposed = true;
    if (this.shadow) this.shadow.spriteFrame = null;
    if (!this.sp) return;
    // Stopped before the picture is cleared, or the running clip could put a new one in.
    battleView.sequenceFrames?.stop(this.sp);
    this.sp.spriteFrame = null;
  }

  private loadShadow(path: string): void {
    const isWanted = (): boolean => !this.disposed;
    vemo.res.loadWhile(isWanted, path, SpriteFrame, (_error, frame) => {
      if (this.disposed) return;
      if (!frame) return Logger.logBattleError(`【${path}】阴影图图资源加载失败`);
      // whenSeen may run this later, so the look and the shadow node are checked again before the
      // picture is set.
      this.whenSeen(() => {
        if (!this.disposed && this.shadow?.isValid) this.shadow.spriteFrame = frame;
      });
    });
  }
}
