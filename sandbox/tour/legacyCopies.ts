// Nothing in the game opens the older copy screen, so tests and the tour come in here, after the real begin request.
import { BattleManager } from "../../src/battle/manager/BattleManager.ts";
import type { CopyTagEnum } from "../../src/config/openEnums.ts";
import {
  familyBossData,
  familyMultiBossData,
  floorData,
  tollgateData,
  worldBossData,
} from "../../src/features/copy/CopyEnterHelper.ts";
import { ProxyCopyBattle } from "../../src/features/copy/legacy/CopyBattleWindow.ts";
import { models } from "../../src/game/kit.ts";
import type { Step } from "./stop.ts";

/** The panels are in, and everybody stands still with the first monsters. */
export const inMidFight: Step = async ({ until, wait }) => {
  // The wait goes on while this is undefined, with no soldier manager yet, or 0, with no monster
  // yet.
  await until(() => BattleManager.instance.soliderMgr?.GetNowMonsterCount());
  // Comes before the wait, so that the 1.5 seconds pass with the soldiers stopped but the battle
  // not yet paused.
  BattleManager.instance.soliderMgr?.stopAllSolider(true);
  await wait(1.5);
  BattleManager.instance.pause();
};

export function beginLegacy(tollgateId: number): void {
  // An answer without `value` counts as false, and the screen opens all the same.
  models.CopyModel.tollgateBeginReq(tollgateId, ({ value = false }) =>
    ProxyCopyBattle.Open((screen) => screen.setData(value, tollgateData(tollgateId))),
  );
}

export function openLegacyWorldBoss(): void {
  const model = models.CopyMultiBossModel;
  const open = (): void =>
    ProxyCopyBattle.Open((screen) => screen.setData(true, worldBossData(), model.bossData.bossBeginDto?.memberList));
  // The begin request goes out from the info's callback. The member list is read later still, as
  // the screen opens, so it is what the model holds by then.
  model.C2SCopyMultiBossInfo(() => model.C2SCopyMultiBossBattleBegin(open));
}

export function openLegacyFloor(floor: number): void {
  models.SoulModel.onSoulChallengeReq(floor, () =>
    ProxyCopyBattle.Open((screen) => screen.setData(true, floorData(floor))),
  );
}

export function openLegacyFamilyBoss(assistantId?: bigint): void {
  // An id of 0n is falsy and gives an empty list too, just like none.
  const assistants = assistantId ? [assistantId] : [];
  models.LoginModel.C2SBattlePlayerResults(assistants, ({ battlePlayerResults: [assistant] = [] }) =>
    models.FamilySingleBossModel.C2SFamilySingleBossChallenge(assistants, () =>
      ProxyCopyBattle.Open((screen) => screen.setData(true, familyBossData(), assistant)),
    ),
  );
}

/** The tag tells the lobby from the battle. */
export function openLegacyFamilyRaid(tag: CopyTagEnum): void {
  const model = models.FamilyMultiBossModel;
  const open = (): void => ProxyCopyBattle.Open((screen) => screen.setData(true, familyMultiBossData(tag)));
  // Each request starts in the callback of the one before. `tag` goes into the screen's data
  // alone, not into the requests.
  model.C2SFamilyMultiBossRegister(() => model.C2SFamilyMultiBossInfo(() => model.C2SFamilyMultiBossEnter(open)));
}
