/*
 * Registers the stops of a tour through the idle battle, each with a player to set up and a way of
 * taps, waits and events that leads to the picture. The first group shows the course of the
 * battle: waves, loop, boss, defeat and victory. The second, built by `changed`, makes one change
 * in a menu and demands that the hero or his partners on the field show it. The conditions read
 * the running managers directly, so a stop fails to go on when the battle doesn't follow.
 */
import { wakeAllRunes } from "../../../sandbox/features/classes/fixtures.ts";
import { grantQuietly, item, type Player, Reason, rowOf } from "../../../sandbox/server/index.ts";
import { pause, type Step, type StopOptions, stop } from "../../../sandbox/tour/stop.ts";
import { GeneralItemId } from "../../config/enums.ts";
import { EquipPartEnum, WarnType } from "../../config/openEnums.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { BulletManager } from "../rules/shots/BulletManager.ts";
import { BSoliderMgr } from "../world/BSoliderMgr.ts";

const looping = ({ idle }: Player): void => {
  idle.loops = true;
};
/**
 * Returns a step, so the event goes out when the tour gets there and not when the stop is
 * registered.
 */
const raise = (event: string, data?: unknown): Step => {
  return () => vemo.message.dispatchEvent(event, data);
};
/**
 * Given to standAt for a newcomer, who has to lose the wave there within the 40 seconds of the
 * wait.
 */
const TOO_HARD = 130;

const newcomer = { account: "newcomer", battle: true };
/**
 * Monsters must have appeared first; otherwise a field that is still empty could pass for a
 * finished wave.
 */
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
stop("TollgateInfoView wave lost", {
  ...newcomer,
  player: ({ idle }) => idle.standAt(TOO_HARD),
  way: [({ until }) => until("WaveLoseBackground", 40)],
});
// After a real victory the screen goes dark before a picture is taken, and only the directors warn of a boss.
stop("TollgateInfoView victory", { way: [raise(BattleEvent.Long_BattleWinUIEvent)] });
stop("TollgateInfoView boss coming", { way: [raise(BattleEvent.Long_MonsterGroupWarnEvent, WarnType.BOSS)] });

/**
 * These are functions because hero, figure and partners may be replaced during a stop; a kept
 * object would show the old state.
 */
const hero = () => BSoliderMgr.instance.HeroSolider;
const figure = () => hero()?.baseProp.soliderFigure;
const partners = () => BSoliderMgr.instance.ATeamSoliderPartnerDic.elements;

/** The last tap makes a change. Within a second, long before the wave ends, the field follows. */
function changed(name: string, taps: readonly string[], follows: () => unknown, player?: StopOptions["player"]): void {
  // The old value is read after the hero has come and right before the last tap, so the taps that
  // lead there can't pass for the change. Values are compared with !==, so `follows` must give a
  // plain value: a fresh object would differ at once.
  const change: Step = async ({ tap, until, closePopUps }) => {
    await until(hero);
    const before = follows();
    await tap(taps.at(-1)!);
    await until(() => follows() !== before, 1);
    await closePopUps();
  };
  // More than one tap means that a menu lies open over the field and has to be left; a single tap
  // was made on the field itself.
  const toField = taps.length > 1 ? ["menuBtnItemBox"] : [];
  stop(`TollgateInfoView hero ${name}`, {
    battle: true,
    player,
    way: [...taps.slice(0, -1), change, ...toField, pause(1)],
  });
}

const toClass = ["menuBtnItemRole", "factionToggle"];
const toSkills = ["menuBtnItemRole", "skillToggle"];
const secondPlan = ["PlantDropdownBtn_VButton", "PlantDropdownItem_2"];

changed("riding", ["menuBtnItemBox", "mountNode", "seniorToggle", "rightBtn", "rideBtn"], () => figure()?.mountId);
changed(
  "equipped",
  ["menuBtnItemBox", "openBoxBtn", "equipBtn", "TipsView/sureButton"],
  () => figure()?.headId,
  ({ equipment }) => void equipment.roll(EquipPartEnum.HEAD),
);
changed(
  "dressed up",
  [...toClass, "changeFigureBtn", "qualityBorderSprite[1]", "fasionWearBtn"],
  () => figure()?.fashionId,
);
changed("of a new class", [...toClass, "evolutionBtn", "sureBtn"], () => figure()?.factionId, wakeAllRunes);
// Compares the number of skills, so the second plan must hold more or fewer than the first.
changed("with other skills", [...toSkills, ...secondPlan], () => hero()?.baseProp.activeSkills.length);
changed("with other partners", ["menuBtnItemPartner", ...secondPlan], () => partners().length);
changed(
  "with stronger partners",
  ["menuBtnItemPartner", "strengthenOneKeyBtn"],
  () => partners()[1]?.partner_damageFactor,
);
changed("stronger himself", [...toSkills, "strengthenOneKeyBtn"], () => hero()?.atk);
changed("casting by hand", ["autoSkillToggle"], () => hero()?.AutoSkill);

const classSkillLevel = (): number => rowOf("GlobalParam", 0).factionSkillOpenLv;

// A level brings the skill. It begins with its cooldown, which only a boss outlasts.
stop("TollgateInfoView hero with his class skill", {
  ...newcomer,
  // The player starts one level short and is granted the EXP from the skill level's own Grade row
  // in mid-fight. If the skill opens at 10, he begins at 9.
  player(player) {
    looping(player);
    player.role.level = classSkillLevel() - 1;
  },
  way: [
    "KillBossBtn",
    pause(0.5),
    ({ player }) =>
      grantQuietly(player, [item(GeneralItemId.EXP, rowOf("Grade", classSkillLevel()).needExp)], Reason.MAIL),
    ({ until }) => until(() => BulletManager.instance.projectiles.live.size > 0, 10),
    ({ closePopUps }) => closePopUps(),
  ],
});
