import { SpriteFrame } from "../../engine/assets/Asset.ts";
import { vemo } from "../../framework/vemo.ts";

export const picturePath = (asset: string): string => `${asset}/spriteFrame`;

/** A picture of a background. One that can't be loaded is logged, and nothing is shown until it comes after all. */
export function loadMapPicture(
  asset: string,
  isWanted: () => boolean,
  show: (frame: SpriteFrame) => void,
  onFailed?: () => void,
): void {
  const path = picturePath(asset);
  vemo.res.loadWhile(isWanted, path, SpriteFrame, (_error, frame) => {
    if (frame) isWanted() && show(frame);
    else {
      vemo.log.logBattleError(`【${path}】地图背景图资源加载失败`);
      onFailed?.();
    }
  });
}
