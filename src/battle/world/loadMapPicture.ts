import { SpriteFrame } from "../../engine/assets/Asset.ts";
import { vemo } from "../../framework/vemo.ts";

export const picturePath = (asset: string): string => `${asset}/spriteFrame`;

/** A picture of a background. One that can't be loaded is logged, and nothing is shown. */
export function loadMapPicture(
  asset: string,
  show: (frame: SpriteFrame) => void,
  onFailed?: (error: Error | undefined) => void,
): void {
  const path = picturePath(asset);
  vemo.res.load(path, SpriteFrame, (error, frame) => {
    if (frame) show(frame);
    else {
      vemo.log.logBattleError(`【${path}】地图背景图资源加载失败`);
      onFailed?.(error);
    }
  });
}
