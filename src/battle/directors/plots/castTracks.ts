// The tracks that bring units onto the field and take them off.
import { DataCache, monsterGroupTable } from "../../../config/DataCache.ts";
import type { WaveData } from "../../../config/records/beans.ts";
import { vec3 } from "../../../engine/base/math.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleManager } from "../../manager/BattleManager.ts";
import { BattleMapManager } from "../../manager/BattleMapManager.ts";
import { battleType } from "../../manager/battleKinds.ts";
import { GetCustomPlayerSoliderData } from "../../manager/madeUpRecords.ts";
import { GetMyPartnerVideoData, GetMyPlayerSoliderData } from "../../manager/ownHero.ts";
import type { PartnerData, PlayerData } from "../../manager/records.ts";
import { newSoliderUid } from "../../manager/uids.ts";
import { GetMonsterData, GetPartnerData } from "../../manager/unitRecords.ts";
import { IsHeroSolider, IsPartnerSolider } from "../../rules/unitKinds.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import type { SoliderExtra } from "../../units/SoliderExtra.ts";
import type { Arrival, Arrived } from "../DirectorTeams.ts";
import { spawnPositions } from "../spawnLayouts.ts";
import { type Cue, flagged, hold, LATER, onUnit, type Track, type TrackKinds } from "./Cue.ts";
import { approach, beforeTheWall } from "./unitTracks.ts";

declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [BattleEvent.Plot_GoupPercEvent]: readonly [started: number, groups: number];
  }
}

/**
 * What hero and partner tracks share, so that one pair of helpers can serve all four of them.
 */
type Entrance = Pick<Track<"TrackCreateSoliderHeroSelf">, "flag" | "initActive" | "pos">;

const DYING_SECONDS = 0.5;
const ALL_SHOWN = { showHpBar: true, showUnderCircle: true, showBossEff: true };

/**
 * Read at each use, since it depends on the current scene map; undefined without one.
 */
const stageLayout = () => BattleMapManager.instance.currentSceneMap?.monsterSpawnPos_ref;
const arrivalOf = ({ flag, initActive, pos }: Entrance): Arrival => ({ flag, active: initActive, position: pos });

/**
 * Runs for a unit that arrives active, or later when `TrackActiveSolider` shows it. Only heroes
 * and partners are set going here; a monster gets no more than its position, and its own track
 * calls `Letsgo`.
 */
function start(unit: SoliderExtra): void {
  unit.setPosition(unit.node.position);
  if (IsHeroSolider(unit)) unit.setShadow(true);
  if (!IsHeroSolider(unit) && !IsPartnerSolider(unit)) return;
  unit.startAnimatorFsm();
  unit.Letsgo();
}

/** The node waits for the unit, so that its later tracks find it. It does nothing of its own until they let it. */
function create(cue: Cue, flag: number, add: (arrived: Arrived<SoliderExtra>) => void) {
  // From here until `release` the node's clock stands still, also for tracks that haven't started.
  const release = hold(cue, String(flag));
  add((unit) => {
    // False once the plot is disposed: the unit came too late, so it is taken off again and
    // nothing is reported.
    if (!release()) return unit && cue.units.removeSolider(unit);
    if (unit) {
      unit.isAutoAttack = unit.isAllowAttack = false;
      if (IsHeroSolider(unit)) unit.allowSkill = unit.AutoSkill = false;
      if (cue.units.isPausedState) unit.isPause = true;
      if (unit.node.active) start(unit);
    }
    // Reported even when no unit came, or a failed load would keep the node from completing.
    cue.done();
  });
  return LATER;
}

/**
 * Without a record the answer is undefined and not `LATER`, so the track counts as complete at
 * once.
 */
const createHero = (record: PlayerData | undefined, track: Entrance, cue: Cue) =>
  record && create(cue, track.flag, (arrived) => cue.units.addHero(record, arrivalOf(track), arrived));

const createPartner = (record: PartnerData, owner: BaseSolider, track: Entrance, cue: Cue) =>
  create(cue, track.flag, (arrived) => cue.units.addPartner(record, owner, arrivalOf(track), arrived));

/** The monsters walk to the unit with the flag. The track is complete when the lines stand, or with the first monster. */
function startWave(wave: WaveData, followFlag: number, cue: Cue, until: "lines" | "firstMonster") {
  // Both checks come before `hold`: a return after it would leave the clock standing, as nothing
  // would release it.
  if (!flagged(cue, followFlag)) return;
  if (!monsterGroupTable(wave.spliceNum)) return Logger.logBattleError(`剧情波次分表错误 ${wave.spliceNum}`);
  const { plot, units } = cue;
  const release = hold(cue);
  // It may run many times, once for each monster among others. Only the first report counts, and
  // deleting an entry that is gone does nothing.
  const done = (): void => {
    plot.waitingWaves.delete(done);
    cue.done();
  };
  void DataCache.CheckMonsterGroupAsync(wave.spliceNum, () => {
    if (!release()) return;
    const earlier = new Set(units.MonsterLoadLines);
    // Looks only at lines that weren't there before this wave. If it added two with 3 and 0 still
    // waiting, it isn't spent; with 0 and 0 it is. A wave that added no line is spent at once.
    const isSpent = (): boolean => units.MonsterLoadLines.every((line) => earlier.has(line) || line.waiting === 0);
    let started = 0;
    plot.waitingWaves.add(done);
    units.LoadLine_SpawnWaveMonsterAll([wave], {
      kind: battleType.Plot,
      defaultSpawnConfig: stageLayout(),
      spawnOptions: ALL_SHOWN,
      // The counter belongs to this one wave: with four groups the first start sends [1, 4] and
      // the second [2, 4].
      onStart: () => vemo.message.dispatchEvent(BattleEvent.Plot_GoupPercEvent, [++started, wave.group.length]),
      // Should no monster have come of them.
      onFinish: () => isSpent() && units.LoadingMonstersUid.size === 0 && done(),
      onSpawned: (monster) => {
        // Looked up for each monster, as the unit may have moved or gone since the wave began. If
        // it is gone, the monster gets the origin as its goal; only a wave that reports by its
        // lines logs that as an error.
        const followed = until === "lines" ? flagged(cue, followFlag) : units.getFlag(followFlag);
        approach(monster, followed?.node.worldPosition ?? vec3(), beforeTheWall());
        done();
      },
    });
    // For "firstMonster" the track stays open here unless the lines are already spent, since then
    // no monster would come to report it.
    if (until === "lines" || isSpent()) done();
  });
  return LATER;
}

/**
 * Each entry runs when its track's time has come. Those that load something answer `LATER` and
 * report through the cue; the others are complete on return, also when they only log an error.
 */
export const castTracks = {
  TrackCreateSoliderHeroSelf: (track, cue) =>
    createHero(GetMyPlayerSoliderData(BattleManager.instance.currentBattleType), track, cue),

  TrackCreateSoliderHero: (track, cue) => createHero(GetCustomPlayerSoliderData(track), track, cue),

  TrackCreateSoliderPartner(track, cue) {
    const { partnerId, partnerId_ref: config, modelId_ref: model, level, scale } = track;
    const owner = flagged(cue, track.belongFlag);
    if (!config) Logger.logBattleError(`剧情轨道伙伴不存在 ${partnerId} flag:${track.flag}`);
    if (!owner || !config) return;
    // The partner takes team and attributes from its owner, so the owner must be on the field
    // before this track runs.
    const { team, propertyMap } = owner.baseProp;
    const record = GetPartnerData(team, newSoliderUid(), config, { level, slot: 0, propertyMap, model, scale });
    return createPartner(record, owner, track, cue);
  },

  TrackCreateSoliderPartnerSelf(track, cue) {
    const record = GetMyPartnerVideoData(models.LoginModel.basicPropertyMap)[track.index];
    // The owner is the player's own hero, not a unit named by a flag, and `index` counts from 0 in
    // his list of partners.
    const owner = cue.units.SelfHero;
    if (record && owner) return createPartner(record, owner, track, cue);
    return Logger.logBattleError(`剧情轨道没有主角或其伙伴${track.index} flag:${track.flag}`);
  },

  // The track names neither attributes nor a place: it has the first set of the table, and comes where the waves do.
  TrackCreateSoliderMonster({ flag, monsterId }, cue) {
    const record = GetMonsterData(monsterId, DataCache.tables.TbMonsterProperty.getDataList()[0]?.id ?? 0);
    if (!record) return;
    const [position] = spawnPositions(stageLayout(), 1);
    return create(cue, flag, (arrived) =>
      cue.units.addMonster(record, { flag, position }, (monster) => {
        // This comes first, because it may remove the monster when the plot is gone; `inBattle` is
        // asked afterwards, before the monster sets off.
        arrived(monster);
        if (monster?.inBattle) monster.Letsgo();
      }),
    );
  },

  TrackCreateWaveMonster: ({ wave, followFlag }, cue) => startWave(wave, followFlag, cue, "firstMonster"),

  TrackCreateIndexWaveMonster({ waveIndex, followFlag }, cue) {
    // The index counts from 0 in the stage's waves. Such a track is complete once its lines are
    // set up, so the node doesn't wait for a monster of it.
    const wave = cue.plot.aboutWaveDatas?.[waveIndex];
    if (wave) return startWave(wave, followFlag, cue, "lines");
    return Logger.logBattleError(`剧情波次索引错误 ${waveIndex}`);
  },

  TrackActiveSolider: onUnit((unit, { active }) => {
    // The node is switched before `start`, which gives a hero his shadow again after hiding has
    // disposed of it.
    unit.node.active = active;
    if (active) start(unit);
    else if (IsHeroSolider(unit)) unit.disposeShadow();
  }),

  TrackDeleteSolider: onUnit((unit, _track, { units }) => units.removeSolider(unit)),
  TrackDieSolider: onUnit((unit) => unit.toDie()),

  TrackAllMonsterDie({ stopLoadline }, { plot, units }) {
    units.allMonster2Die(DYING_SECONDS);
    // Without this flag the lines go on and can bring new monsters after the present ones have
    // died.
    if (!stopLoadline) return;
    units.stopAllMonsterLoadLine();
    // With the lines stopped, a wave track may never see its first monster and would keep the node
    // open, so all that wait are reported here. The loop runs over a copy, as each call deletes
    // its own entry from the set.
    for (const done of [...plot.waitingWaves]) done();
  },
} satisfies Partial<TrackKinds>;
