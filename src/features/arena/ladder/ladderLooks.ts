/** What the ladder's lists and panels show alike. */
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import { openPlayerCard } from "../../../game/common/openPlayerCard.ts";
import { medalPath } from "../../../game/common/ranks/RankItem.ts";
import { DataCache, type Label, type Node, ResHelper, type Sprite, type UIController } from "../../../game/kit.ts";
import type { BriefPlayerResult } from "../../../net/messages/players.ts";

/** "None". */
export const NONE = 900000001;

const atlases: Record<number, (name: string) => string> = {
  1: ResHelper.getLadderArenaAtlasPath,
  2: ResHelper.getAppearanceIconPath,
};

/** The picture of a dan, or none. */
export function danPicture(dan = 0): string | undefined {
  const row = DataCache.tables.TbLadderCrossArena.get(dan);
  return row && atlases[row.srcType]?.(row.levelSrcName);
}

/** Another player's head, which opens his card. */
export function showHead(owner: Pick<UIController, "nested">, node: Node, player: BriefPlayerResult | undefined): void {
  owner.nested(node, AvatarFrameController).onInitView(undefined, player?.avatarFrameId, () => openPlayerCard(player));
}

export function showRank(
  owner: Pick<UIController, "setPicture">,
  { Rank, IconRank }: { Rank: Label; IconRank: Sprite },
  rank = 0,
): void {
  const medal = medalPath(rank);
  Rank.string = String(rank);
  Rank.node.active = !medal;
  IconRank.node.active = Boolean(medal);
  owner.setPicture(IconRank, medal);
}
