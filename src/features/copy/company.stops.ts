import { toCopyPage, toGuardLobby } from "../../../sandbox/tour/copies.ts";
import { type Step, stop } from "../../../sandbox/tour/stop.ts";
import { CopyTypeEnum as Copy } from "../../config/openEnums.ts";
import { GeneralItemId as Id } from "../../game/kit.ts";
import { CopyBattlePlayerStatisticsItemController } from "./boss/CopyBattlePlayerStatisticsItem.ts";
import { ProxyCopy4Reward } from "./guard/Copy4RewardWindow.ts";
import { offerRefit } from "./refit/CopySkillSelectWindow.ts";
import { ProxyCopyMain } from "./screen/CopyMainWindow.ts";
import { ProxyCopyMultiBossResult } from "./worldBoss/CopyMultiBossResultWindow.ts";

const pause =
  (seconds: number): Step =>
  ({ wait }) =>
    wait(seconds);

stop("CopySkillSelectView", { way: [offerRefit] });

const toParty = [...toGuardLobby, "addMatchBtn", pause(4.5)];
const rewards = [Id.DEITY_HAMMER, Id.COIN].map((itemId) => ({ itemId, itemCount: 40 }));
stop("CopyMatchView", { way: toGuardLobby });
stop("CopyMatchView matching", { way: [...toGuardLobby, "addMatchBtn"] });
stop("Copy4RewardView", { way: [...toParty, () => ProxyCopy4Reward.Open((popUp) => popUp.initeData(rewards, 1))] });
const manyRewards = [Id.DIAMOND, Id.RADISH, Id.PEER_TICKET, Id.SKILL_TICKET, Id.SPEED_UP_TICKET]
  .map((itemId) => ({ itemId, itemCount: 5 }))
  .concat(rewards);
stop("Copy4RewardView grid", {
  way: [...toParty, () => ProxyCopy4Reward.Open((popUp) => popUp.initeData(manyRewards, 0.5))],
});

const toBoss = toCopyPage(Copy.MULTI_BOSS);
stop("CopyMultiBossView", { way: toBoss });
stop("CopyMultiBossGiftView", { way: [...toBoss, "giftContentNode/damageLabel"] });
stop("CopyMultiBossRankView", { way: [...toBoss, "rankBtn"] });
stop("CopyMultiBossRewardView", { way: [...toBoss, "rankBtn", "rewardBtn"] });
stop("CopyMultiBossResultView", {
  way: [() => ProxyCopyMultiBossResult.Open((result) => result.UpdateView(7, 128_400, 90_000))],
});

const toFight = [...toBoss, "challengeButton", pause(4)];
const shares = [
  { playerName: "Bramble", playerLevel: 52, curDamage: 700, totalDamage: 1000 },
  { playerName: "Moss", playerLevel: 47, curDamage: 300, totalDamage: 1000 },
];
const showShares = (): void =>
  ProxyCopyMain.Open((screen) =>
    screen.putChild("left", CopyBattlePlayerStatisticsItemController, (widget) => widget.UpdateInfo(shares)),
  );
stop("CopyMainView world boss", { battle: true, way: [...toFight, "arrowBtn"] });
stop("CopyMainView statistics", { battle: true, way: [...toFight, showShares] });
