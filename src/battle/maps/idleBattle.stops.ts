import type { Player } from "../../../sandbox/server/index.ts";
import { type Step, standStill, stop } from "../../../sandbox/tour/stop.ts";
import { DataCache } from "../../config/DataCache.ts";
import { AppearanceEnum, EquipPartEnum, GenderType, WarnType } from "../../config/openEnums.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { AppearanceHelper } from "../../game/common/looks/AppearanceHelper.ts";
import { BattleTimer } from "../manager/BattleTimer.ts";
import { battleModels } from "../manager/battleModels.ts";
import type { SoliderFigure } from "../manager/records.ts";
import { BBattleMgr } from "../world/BBattleMgr.ts";
import { BSoliderMgr } from "../world/BSoliderMgr.ts";

// Without their frames no wave begins, nobody attacks and nothing is cast.
standStill(() => {
  const drivers = [BBattleMgr.instance, BattleTimer.instance];
  for (const driver of drivers) driver.enabled = false;
  return () => {
    for (const driver of drivers) if (driver.isValid) driver.enabled = true;
  };
});

const looping = ({ idle }: Player): void => {
  idle.loops = true;
};
const raise = (event: string, data?: unknown): Step => {
  return () => vemo.message.dispatchEvent(event, data);
};
const wait = (seconds: number): Step => {
  return (visit) => visit.wait(seconds);
};

/** Raises the events while a model, or what reads one, answers otherwise. */
function asIf<T extends object>(owner: T, answers: Partial<T>, ...events: [event: string, data?: unknown][]): void {
  const own = Object.getOwnPropertyDescriptors(owner);
  for (const [name, value] of Object.entries(answers))
    Object.defineProperty(owner, name, { value, configurable: true });
  for (const [event, data] of events) vemo.message.dispatchEvent(event, data);
  for (const name of Object.keys(answers)) {
    const before = own[name];
    if (before) Object.defineProperty(owner, name, before);
    else Reflect.deleteProperty(owner, name);
  }
}

function withLooks(looks: SoliderFigure, ...events: [event: string, data?: unknown][]): void {
  const all = { ...AppearanceHelper.getPlayerFigureInfo(), ...looks };
  asIf(AppearanceHelper, { getPlayerFigureInfo: () => all }, ...events);
}

const lastOf = (table: { getDataList(): readonly { id: number }[] }): number => table.getDataList().at(-1)?.id ?? 0;

function ride(): void {
  const { TbMount, TbArtifact, TbBack } = DataCache.tables;
  vemo.message.dispatchEvent(GameEvent.MountRideChange, lastOf(TbMount));
  vemo.message.dispatchEvent(GameEvent.ArtifactChange, lastOf(TbArtifact));
  vemo.message.dispatchEvent(GameEvent.BackChange, lastOf(TbBack));
}

function equip(): void {
  const { TbEquipHandbook, TbSoul } = DataCache.tables;
  const [weaponId, headId, faceId] = [EquipPartEnum.WEAPON, EquipPartEnum.HEAD, EquipPartEnum.FACE].map(
    (part) => TbEquipHandbook.getDataList().findLast(({ equipPartEnum }) => equipPartEnum === part)?.id,
  );
  withLooks(
    { weaponId, headId, faceId, soulId: lastOf(TbSoul) },
    [GameEvent.EquipPutOnWeaponSuccess],
    [GameEvent.EquipPutOnHeadSuccess],
    [GameEvent.EquipPutOnFaceSuccess],
    [GameEvent.SoulChange],
  );
}

function dressUp(): void {
  withLooks({ fashionId: lastOf(DataCache.tables.TbFashion) }, [
    GameEvent.AppearanceWearSuccess,
    AppearanceEnum.FASHION,
  ]);
  asIf(models.LoginModel, { gender: GenderType.WOMAN }, [GameEvent.BaseInfoPanelUpdateGender]);
}

const changeClass = (): void =>
  withLooks({ factionId: lastOf(DataCache.tables.TbFaction) }, [GameEvent.FactionIdUpdateAfter]);

function callPartners(): void {
  const partners = DataCache.tables.TbPartner.getDataList();
  const plan = {
    currPlanInfoResult: { planPartners: [1n, 2n, 3n] },
    getPartnerItemDataById: (id: bigint) => ({ id, cfg: partners[Number(id)], level: 1 }),
  };
  asIf(battleModels.PartnerModel, plan, [GameEvent.PartnerCurrPlanChange]);
}

const newcomer = { account: "newcomer", battle: true };
const firstKill: Step = async ({ until }) => {
  await until(() => BSoliderMgr.instance.GetMonsterNum() > 0);
  await until(() => BSoliderMgr.instance.isWaveOver, 60);
};

stop("TollgateInfoView wave", { ...newcomer, way: [wait(2)] });
stop("TollgateInfoView walk", { ...newcomer, way: [firstKill] });
stop("TollgateInfoView loop", { player: looping });
stop("TollgateInfoView boss", { ...newcomer, player: looping, way: ["KillBossBtn", wait(4)] });
stop("TollgateInfoView victory", { way: [raise(BattleEvent.Long_BattleWinUIEvent)] });
stop("TollgateInfoView wave lost", { way: [raise(BattleEvent.Long_BattleWaveLoseUIEvent)] });
stop("TollgateInfoView boss coming", { way: [raise(BattleEvent.Long_MonsterGroupWarnEvent, WarnType.BOSS)] });

const changes = {
  riding: ride,
  equipped: equip,
  "dressed up": dressUp,
  "of a new class": changeClass,
  "with partners": callPartners,
};
for (const [name, change] of Object.entries(changes))
  stop(`TollgateInfoView hero ${name}`, { ...newcomer, way: [wait(1), change, wait(0.5)] });
