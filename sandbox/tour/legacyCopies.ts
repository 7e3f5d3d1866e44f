// Nothing in the game opens the older copy screen, so tests and the tour come in here, after the real begin request.
import { floorData, tollgateData, worldBossData } from "../../src/features/copy/CopyEnterHelper.ts";
import { ProxyCopyBattle } from "../../src/features/copy/legacy/CopyBattleWindow.ts";
import { models } from "../../src/game/kit.ts";

export function beginLegacy(tollgateId: number): void {
  models.CopyModel.tollgateBeginReq(tollgateId, ({ value = false }) =>
    ProxyCopyBattle.Open((screen) => screen.setData(value, tollgateData(tollgateId))),
  );
}

export function openLegacyWorldBoss(): void {
  const model = models.CopyMultiBossModel;
  const open = (): void =>
    ProxyCopyBattle.Open((screen) => screen.setData(true, worldBossData(), model.bossData.bossBeginDto?.memberList));
  model.C2SCopyMultiBossInfo(() => model.C2SCopyMultiBossBattleBegin(open));
}

export function openLegacyFloor(floor: number): void {
  models.SoulModel.onSoulChallengeReq(floor, () =>
    ProxyCopyBattle.Open((screen) => screen.setData(true, floorData(floor))),
  );
}
