/*
 * Starts the battle on a bare page and opens the trial window over it. The steps build on each
 * other: the layer and the windows come first, then the tables, from which two trial maps are made
 * and lent to their kinds, and then the battle's managers. Closing the window undoes the battle's
 * setup and gives the kinds back.
 */
import "../../battle/index.ts";
import { BattleManager } from "../../battle/manager/BattleManager.ts";
import { BBattleMgr } from "../../battle/world/BBattleMgr.ts";
import { CameraManager } from "../../battle/world/CameraManager.ts";
import { MapEnum } from "../../battle/world/mapKinds.ts";
import { gameParts } from "../../boot/gameParts.ts";
import { DataCache } from "../../config/DataCache.ts";
import { BattlePropertyType } from "../../config/enums.ts";
import { ApplicationEvent, application } from "../../engine/core/application.ts";
import type { Node } from "../../engine/core/Node.ts";
import { EventMessage } from "../../framework/events/GameEvent.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { startWindows } from "../startWindows.ts";
import { addGameLayer } from "./addGameLayer.ts";
import { ARENA, ProxyBattleTrial } from "./BattleTrial.ts";
import { lendTrial } from "./TrialMap.ts";
import { trialHero } from "./trialHero.ts";

const SLOTS = 5;
/** Sturdy and weak, so that the monsters come into the picture and the fight is long enough to be watched. */
const properties = { [BattlePropertyType.HP]: 20_000, [BattlePropertyType.ATK]: 15 };

/** The battle without a game: a hero with partners and skills meets the waves of a tollgate, and its boss in the arena. */
export async function showBattle(root: Node): Promise<void> {
  addGameLayer();
  GameManager.instance.setup();
  GameManager.playerUid = 5_000_000_001n;
  await startWindows(root);
  await DataCache.loadNecessary();
  // Needs the loaded tables, and comes before the managers so that the trial maps are in place
  // when a battle asks for its map.
  const lent = lendTrials();
  await CameraManager.instance.SetupAsync();
  await BattleManager.instance.SetupAsync();
  await gameParts.SkillMaskMgr?.instance.SetUp();
  // Passes the engine's resize on as the game's own event, on which the window hosts its picture
  // anew.
  const onResize = (): void => vemo.message.dispatchEvent(EventMessage.GAME_RESIZE);
  application.on(ApplicationEvent.resize, onResize);
  ProxyBattleTrial.Open(null, () => {
    application.off(ApplicationEvent.resize, onResize);
    gameParts.SkillMaskMgr?.instance.Dispose();
    BattleManager.instance.Dispose();
    BBattleMgr.instance.Dispose();
    // Last, when the battle that used the lent maps has been disposed of.
    for (const giveBack of lent) giveBack();
  });
}

function lendTrials(): (() => void)[] {
  const { TbTollgate, TbSceneMap, TbPartner, TbGenralSkill } = DataCache.tables;
  const { map, mons, boss } = TbTollgate.getDataList()[0]!;
  const partners = TbPartner.getDataList().map(({ id }) => id);
  const skills = TbGenralSkill.getDataList().map(({ skillEffectId }) => skillEffectId);
  // A function, because each start of a trial asks for fresh heroes.
  const heroes = () => [trialHero({ properties, partners: partners.slice(0, SLOTS), skills: skills.slice(0, SLOTS) })];
  // Ids for which no group is found are dropped, so a wave may have fewer groups than ids.
  const groupsOf = ({ group, spliceNum }: typeof boss) =>
    group.flatMap((id) => DataCache.getMonsterGroup(spliceNum, id) ?? []);
  const still = TbSceneMap.getDataList().find(({ isMoveMap }) => !isMoveMap)!;
  // The idle kind gets one wave for each entry of `mons`; the arena has the boss's groups as its
  // only wave, which repeats because it's endless.
  return [
    lendTrial(MapEnum.HANGUP, { sceneMapId: map, heroes, waves: mons.map(groupsOf), endless: true }),
    lendTrial(ARENA, { sceneMapId: still.id, heroes, waves: [groupsOf(boss)], endless: true }),
  ];
}
