import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import { Label, Node, say, UIController, viewOf } from "../../../game/kit.ts";
import type { ArenaTopResult } from "../../../net/messages/arena.ts";
import { shortNumber, taggedName } from "../arenaTexts.ts";

export const standingFields = {
  head: Node,
  nameLabel: Label,
  levelLabel: Label,
  figthPowerLabel: Label,
  pointsLabel: Label,
  rankLabel: Label,
};

export class ArenaItem extends viewOf("ArenaItem", { ...standingFields, rankNode: Node }) {}

/** In a row of the top list, and in the own one below it. */
export function showStanding(
  view: Pick<ArenaItem, keyof typeof standingFields>,
  { player, score }: ArenaTopResult,
): void {
  view.nameLabel.string = taggedName(player);
  view.levelLabel.string = say("LV.%s", player?.playerLevel ?? 0);
  view.figthPowerLabel.string = shortNumber(player?.fightPower);
  view.pointsLabel.string = shortNumber(score);
}

/** The node's children are the medals, and last the plain badge for all further places. Place 0 has none. */
export function showPlace({ children }: Node, place: number): void {
  for (const [index, child] of children.entries()) child.active = index + 1 === Math.min(place, children.length);
}

/** A row of the top list. */
export class ArenaItemController extends UIController<ArenaItem> {
  static override readonly View = ArenaItem;

  setData(entry: ArenaTopResult): void {
    const { player, rank = 0 } = entry;
    showPlace(this.view.rankNode, rank);
    this.view.rankLabel.string = String(rank);
    showStanding(this.view, entry);
    this.nested("head", AvatarFrameController).showPlayer(player);
  }
}
