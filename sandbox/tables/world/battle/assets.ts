import { AnimEnum, AnimType, colliderEnum } from "../../../../src/config/openEnums.ts";
import { at, rows } from "../../rows.ts";

interface Figure {
  readonly id: number;
  /** Below "actor/". The folder decides how it moves, the name what it looks like. */
  readonly path: string;
  readonly icon: string;
  /** What can be hit: a circle round the middle of the body, in pixels of the battle. */
  readonly radius: number;
  readonly middle: number;
  /** How much larger it stands in windows. */
  readonly inWindows: number;
  /** A skeleton, unless it says otherwise. */
  readonly animType?: AnimEnum;
  /** Its pictures are so many times too large, to stay sharp. */
  readonly drawnAt?: number;
}

/** Whoever fights has a model and a character; they share one id. */
export function figure({
  id,
  path,
  icon,
  radius,
  middle,
  inWindows,
  animType = AnimEnum.SPINE,
  drawnAt = 1,
}: Figure): number {
  rows("Model", [
    {
      id,
      animType,
      assetPath: `actor/${path}`,
      assetScale: 1 / drawnAt,
      uiAssetScale: inWindows / drawnAt,
      collider: { type: colliderEnum.CIRCLE, size: at(radius, radius), offset: at(0, middle) },
    },
  ]);
  rows("Character", [{ id, icon: [icon], iconBust: [icon], modelId: id }]);
  return id;
}

export const heroFigure = (id: number, body: string): number =>
  figure({ id, path: `hero/${body}`, icon: `portrait_${body}`, radius: 34, middle: 52, inWindows: 2 });

/** A light that plays once on what it hits. */
export const effect = (name: string, scale = 1, stayTime = 0.8) => ({
  assetPath: `effect/${name}`,
  animType: AnimType.SPINE,
  animName: "animation",
  scale,
  stayTime,
});

export const bullet = (picture: string, scale = 0.45) => ({ assetPath: `bullet/${picture}`, scale });
