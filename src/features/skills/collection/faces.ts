// How a card or a partner looks, wherever it shows.
import type { Sprite, UIController } from "../../../game/kit.ts";
import type { Collectable } from "./Collectable.ts";
import type { Twin } from "./twins.ts";

const PLAIN_QUALITY = 1;

export const levelText = ({ isMaxLv, level }: Collectable): string => (isMaxLv ? "Lv.Max" : `Lv.${level}`);

export const fragmentText = ({ currCount, needCount }: Collectable): string => `${currCount}/${needCount}`;

/** The picture in the frame of its quality; for nobody, the plain frame alone. */
export function showFace(
  owner: Pick<UIController, "setPicture">,
  twin: Twin,
  [border, icon]: readonly [border: Sprite, icon: Sprite],
  shown: { readonly quality: number; readonly cfg: { readonly icon: string } } | undefined,
): void {
  owner.setPicture(border, twin.borderPath(shown?.quality ?? PLAIN_QUALITY));
  owner.setPicture(icon, shown && twin.iconPath(shown.cfg.icon));
}
