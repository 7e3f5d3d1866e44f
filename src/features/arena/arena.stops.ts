import { stop } from "../../../sandbox/tour/stop.ts";
import { GeneralItemId } from "../../config/enums.ts";
import { models } from "../../game/kit.ts";
import { openChallengeEnd } from "./results/ChallengeResultWindow.ts";

const toOpponents = ["arenaBtn", "sureBtn"];
const rival = { userName: "Bramble", avatarFrameId: 2 };
const rewards = [
  { itemId: GeneralItemId.COIN, itemCount: 500 },
  { itemId: GeneralItemId.RADISH, itemCount: 2 },
];
const ended = (win: boolean) => (): void => {
  const change = win ? 16 : -16;
  openChallengeEnd({ win, score: 1432, change, targetScore: 1398, targetChange: -change, player: rival }, rewards);
};
const endedAtHome = (win: boolean) => (): void => models.CommonBattleResultModel.openCommonBattleResultView(win, rival);

stop("ArenaView", { way: ["arenaBtn"] });
stop("ArenaPageView", { way: ["arenaBtn"] });
stop("ArenaMatchView", { way: toOpponents });
stop("ArenaRecordView", { way: ["arenaBtn", "recordBtn"] });
stop("ArenaRewardView", { way: ["arenaBtn", "rewardBtn"] });
stop("ArenaRewardView week", { way: ["arenaBtn", "rewardBtn", "weekToggle"] });
stop("PvpView counting", { battle: true, way: [...toOpponents, "enterBtn", ({ wait }) => wait(3)] });
stop("PvpView", { battle: true, way: [...toOpponents, "enterBtn", ({ wait }) => wait(6.5)] });
stop("ChallengeSuccessView", { way: [ended(true)] });
stop("ChallengeFailView", { way: [ended(false)] });
stop("CommonBattleResultView won", { way: [endedAtHome(true)] });
stop("CommonBattleResultView lost", { way: [endedAtHome(false)] });
