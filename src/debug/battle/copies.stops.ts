// Every kind of copy and boss fight, in the middle of it.
import { battleDataOf } from "../../../sandbox/server/index.ts";
import { copyTollgateId, modes } from "../../../sandbox/tables/world/battle/fieldLevels.ts";
import { pause, type Step, stop } from "../../../sandbox/tour/stop.ts";
import { battleModels } from "../../battle/manager/battleModels.ts";
import { BSoliderMgr } from "../../battle/world/BSoliderMgr.ts";
import { MapEnum } from "../../battle/world/mapKinds.ts";
import type { CopyPlan } from "./CopyStandIn.ts";
import { ProxyCopyTrial } from "./CopyTrial.ts";

/** A tap on the skill bar goes to every hero, and those who can't cast that skill say so. */
const REFUSED_CAST = /HeroSolider->refuse/;

/** The veteran enters, unless another is named, with two townsfolk of middling level at hand. */
function fight(name: string, { account, ...plan }: CopyPlan & { readonly account?: string }, ...way: Step[]): void {
  const enter: Step = async ({ player, until }) => {
    const others = player.town.folk.slice(40, 42).map((townsman) => battleDataOf(townsman));
    const guardPartnerId = battleModels.PartnerModel.currPlanInfoResult.planPartners?.[0];
    let entered = false;
    ProxyCopyTrial.Open((trial) => {
      trial.play({ others, guardPartnerId, ...plan });
      entered = true;
    });
    await until(() => entered);
  };
  stop(`CopyTrialView ${name}`, { account, battle: true, allow: [REFUSED_CAST], way: [enter, ...way] });
}

/** Levels that take the veteran a while. */
const hard = (mode: keyof typeof modes): number => copyTollgateId(modes[mode], modes[mode].levels);
const bossComes: Step = ({ until }) =>
  until(() => BSoliderMgr.instance.SoliderMonsterDic.elements.some(({ isBOSS }) => isBOSS), 60);
const picks: Step = async ({ until, tap }) => {
  await until(() => !BSoliderMgr.instance.isWaveOver);
  await until(() => BSoliderMgr.instance.isWaveOver, 30);
  await tap("pickBtn");
};

fight("chase", { kind: MapEnum.Thief, stage: hard("chase"), verdict: false }, pause(3));
fight("invasion", { kind: MapEnum.Long, stage: hard("invasion"), account: "newcomer" }, pause(7));
fight("invasion boss", { kind: MapEnum.Long, stage: hard("invasion") }, bossComes, pause(1));
fight("refit", { kind: MapEnum.DriedBone, stage: hard("refit") }, picks, pause(5));
fight("tower", { kind: MapEnum.SoulTower, stage: 1, account: "beginner" }, pause(1.5));
fight("guard", { kind: MapEnum.GuardTeam, stage: hard("guard") }, pause(2.5));
fight("class transfer", { kind: MapEnum.FactionTransfer, stage: hard("transfer") }, pause(2));
fight("world boss", { kind: MapEnum.MultiBoss }, pause(4));
fight("family boss", { kind: MapEnum.FamilyBoss }, pause(4));
fight("family multi-boss", { kind: MapEnum.FamilyMultiBoss, lobbySeconds: 3 }, pause(6));
