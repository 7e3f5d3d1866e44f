import { SpriteFrame } from "../../../engine/assets/Asset.ts";
import { LackingError } from "../../../engine/assets/AssetSource.ts";
import { Component } from "../../../engine/core/Component.ts";
import type { Sprite } from "../../../engine/draw/Sprite.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { persistNode } from "../../../framework/persist.ts";
import { vemo } from "../../../framework/vemo.ts";
import { perScene } from "../../manager/perScene.ts";
import type { SeqParam } from "../battleView.ts";
import { SeqAnimRunner } from "./SeqAnimRunner.ts";
import { SeqRefData } from "./SeqRefData.ts";

const numberOf = ({ name }: SpriteFrame): number => Number(name.slice(name.lastIndexOf("_") + 1));

/**
 * Plays clips that are folders of numbered pictures, "<assetPath>/<animName>". A folder is loaded once, and a crowd that shows
 * the same clip shares one clock.
 */
export class SeqFrameEngine extends Component {
  static get instance(): SeqFrameEngine {
    return single();
  }

  private readonly assets = new Map<string, SeqRefData>();
  private readonly idleRunners: SeqAnimRunner[] = [];
  /** The runner that a sprite was given last. One that has ended since doesn't know the sprite any more. */
  private readonly runnerOf = new WeakMap<Sprite, SeqAnimRunner>();

  /** `onComplete` runs at the end of the runner's cycle: sooner than a whole one for a sprite that joins a crowd. */
  play(
    assetPath: string,
    animName: string,
    sprite: Sprite | null | undefined,
    params: Readonly<Partial<SeqParam>>,
    onComplete?: () => void,
  ): boolean {
    const key = `${assetPath}/${animName}`;
    if (!sprite) {
      Logger.logBattleError2(key, "Play Sprite is null!");
      return false;
    }
    const asset = this.loadSeqAsset(key);
    const runner = asset.findRunner(params) ?? this.startRunner(asset, params);
    this.stop(sprite);
    runner.Add(sprite);
    this.runnerOf.set(sprite, runner);
    if (onComplete) runner.AddAnimCompleteCallback(onComplete);
    return true;
  }

  /** The sprite keeps the picture that it shows. */
  stop(sprite: Sprite | null | undefined): void {
    if (!sprite) return;
    this.runnerOf.get(sprite)?.Remove(sprite);
    this.runnerOf.delete(sprite);
  }

  async preloadSeqAssetAsync(keys: readonly string[]): Promise<void> {
    await Promise.all(
      keys.map((key) => new Promise<void>((done) => this.loadSeqAsset(key).addSFCompleteCallback(done))),
    );
  }

  release(key: string): void {
    const asset = this.assets.get(key);
    this.assets.delete(key);
    asset?.dispose();
  }

  releaseAll(): void {
    Logger.logBattle("序列帧引擎释放所有资源");
    // Whoever waited for a clip is told now, and what he plays next must not be released with the rest.
    const assets = [...this.assets.values()];
    this.assets.clear();
    for (const asset of assets) asset.dispose();
  }

  ClearPool(): void {
    this.idleRunners.length = 0;
  }

  dump(): void {
    Logger.logBattle2([...this.assets.values()], "序列帧引擎资源引用");
    Logger.logBattle2(this.runnerOf, "序列帧引擎资源引导字典");
    for (const asset of this.assets.values()) asset.dump();
  }

  override update(dt: number): void {
    for (const asset of this.assets.values()) asset.doUpdate(dt);
  }

  private startRunner(asset: SeqRefData, params: Partial<SeqParam>): SeqAnimRunner {
    const runner = this.idleRunners.pop() ?? new SeqAnimRunner();
    asset.addRunner(runner);
    runner.Setup(asset.key);
    runner.SetParamAndPlay(params);
    return runner;
  }

  private readonly recycle = (runner: SeqAnimRunner): void => {
    runner.Dispose();
    this.idleRunners.push(runner);
  };

  private loadSeqAsset(key: string): SeqRefData {
    const known = this.assets.get(key);
    if (known && !known.hasHoles) return known;
    const asset = known ?? new SeqRefData(key, this.recycle);
    asset.hasHoles = false;
    this.assets.set(key, asset);
    vemo.res.loadDir(key, SpriteFrame, (error, found) => {
      if (error) Logger.logBattleError2(error, `注意！序列帧引擎加载资源错误[${key}]`);
      asset.hasHoles = error !== undefined && !(error instanceof LackingError);
      const frames = [...(found ?? [])].sort((a, b) => numberOf(a) - numberOf(b));
      if (frames.length === 0) Logger.logBattleError(`注意！序列帧引擎加载资源失败[${key}]`);
      if (!known) asset.doSFrameLoadComplete(frames);
      // Without a line not even the list of them comes.
      else if (frames.length > 0) asset.fill(frames);
    });
    return asset;
  }
}

const single = perScene(() => persistNode("SeqFrameEngine2").addComponent(SeqFrameEngine));
