import type { Sprite } from "../../engine/draw/Sprite.ts";
import type { UIController } from "../../framework/mvc/UIController.ts";

const PLAIN_QUALITY = 1;

/** Where the frames and the pictures of skills, or of partners, lie. */
interface FacePaths {
  borderPath(quality: number): string;
  iconPath(icon: string): string;
}

/** The picture in the frame of its quality; for nobody, the plain frame alone. */
export function showFace(
  owner: Pick<UIController, "setPicture">,
  paths: FacePaths,
  [border, icon]: readonly [border: Sprite, icon: Sprite],
  shown: { readonly quality: number; readonly cfg: { readonly icon: string } } | undefined,
): void {
  owner.setPicture(border, paths.borderPath(shown?.quality ?? PLAIN_QUALITY));
  owner.setPicture(icon, shown && paths.iconPath(shown.cfg.icon));
}
