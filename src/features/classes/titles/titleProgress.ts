import { type Label, models, type ProgressBar } from "../../../game/kit.ts";

/** Where there is nothing to reach, all is reached. */
export const shareOf = (count: number, most: number): number => (most > 0 ? Math.min(1, count / most) : 1);

/** How many of the title's property levels the player has. */
export function showTitleProgress(bar: ProgressBar, label: Label): void {
  const levels = models.TitleModel.getTitlePropertyAllLv();
  const most = models.TitleModel.getTitlePropertyUpgradeMaxLv();
  bar.progress = most === undefined ? 0 : shareOf(levels, most);
  label.string = most === undefined ? "" : `${levels}/${most}`;
}
