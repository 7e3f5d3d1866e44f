/** How the parts of a ranking row are put into words, in a list, in the own row and beside the leader. */

import { DataCache } from "../../../config/DataCache.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { NumberHelper } from "../../../framework/text/NumberHelper.ts";
import { say } from "../../../framework/text/say.ts";
import { NetConfig } from "../../../net/login/NetConfig.ts";
import type { RankingFamilyItemResult, RankingPlayerResult } from "../../../net/messages/rankings.ts";
import { PlayerHelper } from "../PlayerHelper.ts";
import { SELECTSUBTYPE } from "./rankKinds.ts";

/** A row of any board: a player's or a family's. */
export type RankRow = RankingPlayerResult & RankingFamilyItemResult;

const DAMAGE = 900002411;
const NOT_RANKED = 900002422;
/** The leader's name on a board that has none. */
export const NOBODY_LEADS = 900002427;

/** "[]" for a server that the list doesn't have. */
export const serverTag = (serverId = 0): string => `[${NetConfig.instance.getServerById(serverId)?.serverName ?? ""}]`;

export const placeText = (rank = 0): string => (rank > 0 ? String(rank) : texts.get(NOT_RANKED));

export const scoreText = ({ val = 0n }: RankRow): string => say("评分: %s", val);

export function valueText(row: RankRow, subject: SELECTSUBTYPE): string {
  const { val = 0n, cfgId = 0 } = row;
  switch (subject) {
    case SELECTSUBTYPE.FAMILY:
      return say("战力: %s", NumberHelper.getNumFormat(val));
    case SELECTSUBTYPE.ARENA:
      return say("积分: %s", val);
    case SELECTSUBTYPE.SOUL:
      return say("层数: %s", val);
    case SELECTSUBTYPE.FAMILY_SINGLE_BOSS:
    case SELECTSUBTYPE.COPY_MULTI_BOSS:
    case SELECTSUBTYPE.FAMILY_MULTI_BOSS:
      return texts.fill(DAMAGE, NumberHelper.getNumFormat(val));
    default: {
      const name = PlayerHelper.getTollgateName(DataCache.tables.TbTollgate.get(cfgId));
      return [say("关卡: %s", name), scoreText(row)].join("\n");
    }
  }
}
