import type { RankRow } from "../../game/common/ranks/rankRows.ts";
import { BaseModel, type OnError, type OnOk, registerModel, ServerService } from "../../game/kit.ts";
import type { SimplePlayerResult } from "../../net/messages/index.ts";
import { RANK, RankService } from "./RankService.ts";

export { RANK };

/** The answer for any board. One that the server doesn't keep has none of the three. */
export interface RankBoard {
  readonly top3Player?: SimplePlayerResult[];
  readonly rankingList?: RankRow[];
  readonly self?: RankRow;
}

/** The last answer for each board. The server orders and limits them; here nothing is paged or sorted. */
export class RankModel extends BaseModel {
  readonly rankDataList = new Map<RANK, RankBoard>();

  /** Asks only for a board that isn't kept yet. */
  onRankDataReq(board: RANK, onOk?: OnOk<RankBoard>, onErr?: OnError): void {
    const kept = this.rankDataList.get(board);
    if (kept) onOk?.(kept);
    else if (board in RANK) ServerService.req<RankBoard>(RankService[board](), onOk, onErr);
  }

  onSoulTowerReq(onOk?: OnOk<RankBoard>, onErr?: OnError): void {
    ServerService.req<RankBoard>(RankService[RANK.SOUL_TOWER](), onOk, onErr);
  }

  clearRankData(): void {
    this.rankDataList.clear();
  }
}

registerModel(RankModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    RankModel: RankModel;
  }
}
