import type { Player } from "../../../sandbox/server/index.ts";
import { pause, type Step, stop } from "../../../sandbox/tour/stop.ts";
import { DataCache } from "../../config/DataCache.ts";
import { AppearanceEnum, EquipPartEnum, GenderType, WarnType } from "../../config/openEnums.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { AppearanceHelper } from "../../game/common/looks/AppearanceHelper.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { battleModels } from "../manager/battleModels.ts";
import type { SoliderFigure } from "../manager/records.ts";
import { BulletManager } from "../rules/shots/BulletManager.ts";
import { BSoliderMgr } from "../world/BSoliderMgr.ts";

const looping = ({ idle }: Player): void => {
  idle.loops = true;
};
const raise = (event: string, data?: unknown): Step => {
  return () => vemo.message.dispatchEvent(event, data);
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
  // One with a foundation is a cart, which only the directors show.
  const mount = TbMount.getDataList().findLast(({ foundationId }) => !foundationId);
  vemo.message.dispatchEvent(GameEvent.MountRideChange, mount?.id ?? 0);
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

const openClassSkill = (): void =>
  asIf(
    battleModels.FactionModel,
    { factionSkillIsOpen: true },
    [GameEvent.FactionSkillOpen],
    [GameEvent.FactionSkillOpenAfter],
  );

const changeClass = (): void =>
  withLooks({ factionId: lastOf(DataCache.tables.TbFaction) }, [GameEvent.FactionIdUpdateAfter]);

const newcomer = { account: "newcomer", battle: true };
const firstKill: Step = async ({ until }) => {
  await until(() => BSoliderMgr.instance.GetMonsterNum() > 0);
  await until(() => BSoliderMgr.instance.isWaveOver, 60);
};

stop("TollgateInfoView wave", { ...newcomer, way: [pause(2)] });
stop("TollgateInfoView walk", { ...newcomer, way: [firstKill] });
stop("TollgateInfoView of the veteran", {
  battle: true,
  way: [({ until }) => until(() => models.HookModel.getWaveInd() === 2, 30), pause(7)],
});
stop("TollgateInfoView loop", { player: looping });
stop("TollgateInfoView boss", { ...newcomer, player: looping, way: ["KillBossBtn", pause(4)] });
stop("TollgateInfoView victory", { way: [raise(BattleEvent.Long_BattleWinUIEvent)] });
stop("TollgateInfoView wave lost", { way: [raise(BattleEvent.Long_BattleWaveLoseUIEvent)] });
stop("TollgateInfoView boss coming", { way: [raise(BattleEvent.Long_MonsterGroupWarnEvent, WarnType.BOSS)] });

const changes = {
  riding: ride,
  equipped: equip,
  "dressed up": dressUp,
  "of a new class": changeClass,
};
for (const [name, change] of Object.entries(changes))
  stop(`TollgateInfoView hero ${name}`, { ...newcomer, way: [pause(1), change, pause(0.5)] });
/** A new skill begins with its cooldown, which only a boss outlasts. */
const firstCast: Step = ({ until }) => until(() => BulletManager.instance.projectiles.live.size > 0, 10);
stop("TollgateInfoView hero with his class skill", {
  ...newcomer,
  player: looping,
  way: ["KillBossBtn", pause(0.5), openClassSkill, firstCast],
});

/** The veteran makes the change in earnest, and within a second, long before the wave ends, the field follows. */
function inEarnest(name: string, change: () => unknown, follows: () => unknown): void {
  stop(`TollgateInfoView hero ${name}`, {
    battle: true,
    way: [
      pause(1),
      async (visit) => {
        const before = follows();
        change();
        await visit.until(() => follows() !== before, 1);
        await visit.closePopUps();
      },
      pause(1),
    ],
  });
}

const switchPlan = (model: typeof models.SkillModel | typeof models.PartnerModel): void =>
  model.planSwitchReq(2, () => model.changeData_planSwitch(2));
const hero = () => BSoliderMgr.instance.HeroSolider;
const partners = () => BSoliderMgr.instance.ATeamSoliderPartnerDic.elements;

inEarnest(
  "with other skills",
  () => switchPlan(models.SkillModel),
  () => hero()?.baseProp.activeSkills.length,
);
inEarnest(
  "with other partners",
  () => switchPlan(models.PartnerModel),
  () => partners().length,
);
inEarnest(
  "with stronger partners",
  () => models.PartnerModel.strengthenOneKeyReq(),
  () => partners()[1]?.partner_damageFactor,
);
inEarnest(
  "stronger himself",
  () => models.SkillModel.strengthenOneKeyReq(),
  () => hero()?.atk,
);
inEarnest(
  "casting by hand",
  () => (BattleConst.LONGBATTLE_AUTOSKILL = false),
  () => hero()?.AutoSkill,
);
