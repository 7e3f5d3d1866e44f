import type { GameIndustryReward } from "../../config/records/social.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import {
  BaseModel,
  DataCache,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  type OnOk,
  RedDef,
  registerModel,
  ServerService,
  setDot,
  vemo,
} from "../../game/kit.ts";
import type { GameIndustryInfo, SucceedResponse } from "../../net/messages/index.ts";
import { GameClubService } from "./GameClubService.ts";

const STATE_WEIGHT = 10_000;
const IN_PROGRESS = -10;
const CLAIMED = -100;
/** The request gate drops an info request that follows the window's own more closely than this. */
const GATE_SECONDS = 0.25;

/** The platform's community circle: what it has counted of the player, and the missions that this fulfils. */
export class GameClubModel extends BaseModel {
  gameIndustryInfo: GameIndustryInfo = {};
  /** True until the window has been opened. */
  redFlag = true;

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (id === FunctionOpenEnum.GAME_INDUSTRY) this.checkRed();
    });
    this.catchUpBy(() => !this.redFlag && this.onGameClubInfoReq(undefined, false));
  }

  progressOf({ id, daily, type, needCount }: GameIndustryReward) {
    const { dailyList, dailyReward, foreverList, foreverReward } = this.gameIndustryInfo;
    const count = Number((daily ? dailyList : foreverList)?.findLast((entry) => entry.type === type)?.count ?? 0n);
    const isClaimed = (daily ? dailyReward : foreverReward)?.includes(id) ?? false;
    return { count, isClaimed, canClaim: !isClaimed && count >= needCount };
  }

  /** What can be claimed, the hardest first; then what isn't begun, what is under way, what is claimed. Smaller rewards lead. */
  get missions(): GameIndustryReward[] {
    const keyOf = (mission: GameIndustryReward): number => {
      const { count, isClaimed, canClaim } = this.progressOf(mission);
      const state = canClaim ? mission.needCount : isClaimed ? CLAIMED : count > 0 ? IN_PROGRESS : 0;
      return Number(mission.rewards[0]?.itemCount ?? 0) - STATE_WEIGHT * state;
    };
    return [...DataCache.tables.TbGameIndustryReward.getDataList()].sort((a, b) => keyOf(a) - keyOf(b));
  }

  onGameClubInfoReq(onOk?: OnOk<GameIndustryInfo>, toast = true): void {
    if (!FunctionManager.instance.IsOpen(FunctionOpenEnum.GAME_INDUSTRY, toast)) return;
    ServerService.reqUnique(GameClubService.gameClubInfo(), onOk);
  }
  onGameClubInfoRet(info: GameIndustryInfo): void {
    this.gameIndustryInfo = info;
    vemo.message.dispatchEvent(GameEvent.GameClubChange);
  }

  onGameClubRewardReq({ id, daily }: GameIndustryReward, onOk?: OnOk<SucceedResponse>): void {
    ServerService.reqUnique(GameClubService.gameClubReward({ value: id }), (answer) => {
      const claims = daily ? "dailyReward" : "foreverReward";
      this.gameIndustryInfo[claims] = [...(this.gameIndustryInfo[claims] ?? []), id];
      vemo.message.dispatchEvent(GameEvent.GameClubChange);
      onOk?.(answer);
    });
  }

  /** Reports what the platform has counted, and asks what the server makes of it. */
  onGameClubUpdateReq(counts: readonly ({ dataType: number; value: number } | null | undefined)[]): void {
    const dataList = counts.flatMap((entry) =>
      entry ? [{ type: entry.dataType, count: BigInt(Math.trunc(entry.value) || 0) }] : [],
    );
    ServerService.reqUnique(GameClubService.gameClubUpdate({ dataList }), () => {
      VTimer.instance.SetCd("gameClubInfo", GATE_SECONDS, null, () => this.onGameClubInfoReq());
    });
  }

  updateRedFlag(): void {
    this.redFlag = false;
    this.checkRed();
  }
  checkRed(): void {
    setDot(RedDef.Red_Main_GameClub, this.redFlag);
  }
}

registerModel(GameClubModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    GameClubModel: GameClubModel;
  }
}
