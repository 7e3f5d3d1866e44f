// The client fights a floor by itself; the server sells the try and believes one report of it.
import { FunctionOpenEnum as Feature } from "../../../../src/config/enums.ts";
import { CopyTypeEnum } from "../../../../src/config/openEnums.ts";
import { Rank_SoulTower_SubCMD } from "../../../../src/net/commands/arena.ts";
import {
  Soul_Challenge_SubCMD,
  Soul_ChallengeFinish_SubCMD,
  Soul_DailyReward_SubCMD,
} from "../../../../src/net/commands/souls.ts";
import {
  Deed,
  ErrorCode,
  every,
  grant,
  passGate,
  Reason,
  reached,
  refuse,
  rowOf,
  serve,
} from "../../../server/index.ts";
import { boardOf, neighboursOf } from "../../rank/boards.ts";
import { pay, propListOf } from "./goods.ts";
import "./Souls.ts";

serve(Soul_Challenge_SubCMD, (player, { value: floor = 0 }) => {
  passGate(player, Feature.SOUL_SYS);
  const key = rowOf("CopyType", CopyTypeEnum.SOULTOWER).item ?? refuse(ErrorCode.failed);
  if (floor !== player.souls.floor + 1) refuse(ErrorCode.locked);
  player.souls.fighting = rowOf("SoulTower", floor).id;
  pay(player, key.itemId, Number(key.itemCount), Reason.SOUL_PRE_CHALLENGE);
  return { value: true };
});

serve(Soul_ChallengeFinish_SubCMD, (player, { value: floor = 0 }) => {
  const { souls } = player;
  const before = souls.openSlots;
  if (!floor || floor !== souls.fighting) refuse(ErrorCode.failed);
  souls.fighting = 0;
  souls.floor = floor;
  reached(player, Deed.COPY, floor, CopyTypeEnum.SOULTOWER);
  grant(player, rowOf("SoulTower", floor).firstReward, Reason.SOUL_CHALLENGE);
  return { value: souls.openSlots > before ? souls.openSlots : 0 };
});

serve(Soul_DailyReward_SubCMD, (player) => {
  const { souls } = player;
  if (souls.floor === 0) refuse(ErrorCode.notClaimable);
  if (souls.hasClaimed) refuse(ErrorCode.alreadyClaimed);
  souls.hasClaimed = true;
  const { dailyReward } = rowOf("SoulTower", souls.floor);
  grant(player, dailyReward, Reason.SOUL_DAILY_REWARD);
  return propListOf(dailyReward);
});

every("day", ({ souls }) => {
  souls.hasClaimed = false;
});

serve(Rank_SoulTower_SubCMD, (player) => boardOf(player, neighboursOf(player), ({ souls }) => souls.floor));
