// Whenever and however a fight is left, the idle battle comes back whole.
import { expect, test, vi } from "vitest";
import { world } from "../../../../sandbox/tables/index.ts";
import { modes } from "../../../../sandbox/tables/world/battle/fieldLevels.ts";
import { type CopyGame, copyGame, kinds, type ModeName } from "../../../../sandbox/testkit/copyGame.ts";
import { held, leftSince } from "../../../../sandbox/testkit/framework.ts";
import { DataCache } from "../../../config/DataCache.ts";
import type { CopyStandIn } from "../../../debug/battle/CopyStandIn.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { vemo } from "../../../framework/vemo.ts";
import { HangUpState } from "../../manager/battleKinds.ts";
import { BCameraMgr } from "../../world/BCameraMgr.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";
import { MapEnum } from "../../world/mapKinds.ts";

type Moment = (game: CopyGame, copy: CopyStandIn) => Promise<void>;

const whileLoading: Moment = async (game, copy) => {
  copy.start();
  // Units are held back by `delayUnits` for this moment, so 0.2 s after the start the field is
  // still empty.
  await game.wait(0.2);
  expect(BSoliderMgr.instance.allSoliders.length).toBe(0);
};
const inTheFight: Moment = async (game, copy) => {
  copy.start();
  await game.wait(4);
};
const waveCleared: Moment = async (game, copy) => {
  await inTheFight(game, copy);
  await game.until(() => BSoliderMgr.instance.isWaveOver);
};
const onTheWalk: Moment = async (game, copy) => {
  await waveCleared(game, copy);
  copy.pick(0);
  await game.wait(1);
};
const beforeTheExit: Moment = async (game, copy) => {
  await inTheFight(game, copy);
  // With all heroes dying the run is lost, and 0.3 s later its map hasn't been left yet.
  for (const hero of game.heroes()) hero.toDie(0);
  await game.wait(0.3);
};

/**
 * Modes that aren't listed get `beforeTheExit` instead. The empty list of the chase isn't nullish,
 * so it adds no moment at all.
 */
const ofItsOwn: Partial<Record<ModeName, readonly Moment[]>> = {
  chase: [],
  invasion: [onTheWalk],
  refit: [waveCleared, onTheWalk],
};
const FIRST_FIELD_GROUP = 100_000;
const names = Object.keys(kinds) as ModeName[];

/**
 * The monsters of the groups with ids from 100000 up; none of these may still stand on the idle
 * map after the return.
 */
const fieldFoes = new Set(
  world.of("MonsterGroup").flatMap(({ id, mons = [] }) => (id >= FIRST_FIELD_GROUP ? mons.map(({ m }) => m) : [])),
);

/** What is held when no map is current and all that ends by itself, such as the skill bar's cooldowns, has ended. */
async function heldBetweenMaps(game: CopyGame): Promise<string[]> {
  BMapMgr.instance.Dispose();
  await game.visitor.closePopUps();
  await game.wait(20);
  return held();
}

function view() {
  const cameras = BCameraMgr.instance;
  const { CurMapId, MoveMapHelper } = BMapMgr.instance;
  const { nod, map_1, map_2 } = MoveMapHelper.HangUpNodeHelper!;
  const heights = [cameras.GetMapCamera(), cameras.GetSoliderCamera()].map((camera) => camera?.Camera.orthoHeight);
  return { CurMapId, x: cameras.Root?.x, heights, tiles: [nod.active, Math.abs(map_1.x), map_2.x] };
}

test.each(names)("%s is entered from a boss fight, given up at any moment, and entered again", async (name) => {
  const game = await copyGame(name);
  const home = view();
  const tune = DataCache.tables.TbSceneMap.get(home.CurMapId!)!.soundAsset;
  const music = vi.spyOn(vemo.audio, "playerMusicLoop");
  const timeOuts = game.heard(BattleEvent.COPY_BattleTimeOut);
  // Taken once at the start and compared after all rounds, so what a single round leaves behind
  // shows up. Measuring disposes of the map, hence the change back to the idle one right after it.
  const before = await heldBetweenMaps(game);
  BMapMgr.instance.ChangeMapEnum(MapEnum.HANGUP);
  await game.until(() => game.state === HangUpState.Battle);

  // Closing with a second `inTheFight` shows that a copy still works after it was given up at the
  // other moments.
  for (const moment of [whileLoading, inTheFight, ...(ofItsOwn[name] ?? [beforeTheExit]), inTheFight]) {
    game.progress.IsLoop = true;
    // The idle battle is at its boss when the copy takes over; after the return it must be at wave
    // 1 without a boss, since a boss fight isn't resumed.
    game.map.ToBoss();
    await game.until(() => game.progress.IsBoss && game.monsters().length > 0);
    const hurry = moment === whileLoading ? game.delayUnits(0.5) : undefined;
    music.mockClear();
    const copy = game.enter({ others: game.others(2) });
    expect(music.mock.calls).toEqual([[DataCache.tables.TbSceneMap.get(modes[name].field)!.soundAsset]]);
    await moment(game, copy);
    expect(BMapMgr.instance.CurMap).toBe(kinds[name]);
    // The delay is lifted before leaving, or it would hold back the units of the idle battle too.
    hurry?.();
    // Cleared here so that the last call found later is the tune of the return, not the one from
    // entering.
    music.mockClear();
    copy.giveUp();
    await game.until(() => game.state === HangUpState.Battle && game.monsters().length > 0, 5);
    await game.wait(1.5);
    expect([game.isIdle(), game.progress.WaveInd, game.progress.IsBoss]).toEqual([true, 1, false]);
    expect([view(), music.mock.lastCall]).toEqual([home, [tune]]);
    expect([game.heroes(), game.hero.node.x]).toEqual([[game.hero], game.progress.heroPlace.x]);
    expect(game.monsters().some(({ baseProp }) => fieldFoes.has(baseProp.id))).toBe(false);
    expect([copy.claims, copy.floors]).toEqual([[], []]);
    await game.visitor.closePopUps();
  }
  expect(timeOuts).toEqual([]);
  await heldBetweenMaps(game);
  // The chest of the idle rewards grows with the time, and asks once a minute: the pause after that request may still run.
  const left = leftSince(before).filter((line) => !/onlinebox|ServiceReq655368$/.test(line));
  expect([BSoliderMgr.instance.allSoliders, left]).toEqual([[], []]);
});

test.each([
  { name: "guard", team: 3 },
  { name: "transfer", team: 1 },
  { name: "tower", team: 1 },
  { name: "worldBoss", team: 3 },
  { name: "familyBoss", team: 2 },
  { name: "familyMultiBoss", team: 2 },
] as const)(
  "$name: a fight that begins before the last one's map has been left is a whole one",
  async ({ name, team }) => {
    const game = await copyGame(name);
    const others = game.others(2);
    // The heroes of the first run are dead, but its map is still current. The second run is
    // entered in that gap and must not be ended or stripped of its units by the exit still due
    // from the first.
    await beforeTheExit(game, await game.fight({ others }));
    const next = game.enter({ others });
    await game.wait(0.5);
    next.start();
    await game.wait(1);
    expect([game.isIdle(), game.heroes().length, game.monsters().length > 0]).toEqual([false, team, true]);
    const [foe] = game.monsters();
    // A hurt or fallen foe proves that the new team really fights; units merely standing there
    // would not.
    await game.until(() => !foe!.isAlive || foe!.hp < foe!.maxHp, 20);
    await game.untilIdle();
  },
);

test.each(names)("a logout in the middle of %s claims nothing and leaves nothing", async (name) => {
  const game = await copyGame(name);
  const copy = game.enter({ others: game.others(2) });
  // The chase's empty list gives `undefined` here, just as a missing one does, so both fall back
  // to `inTheFight`.
  await (ofItsOwn[name]?.at(-1) ?? inTheFight)(game, copy);
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  // This leaves time for a delayed exit or result of the fight to show itself after the logout.
  await game.wait(6);
  expect([copy.claims, copy.floors, game.defeats(), BSoliderMgr.instance.allSoliders]).toEqual([[], [], 0, []]);
  expect(
    held().filter((line) => /Map|Solider(?!Mgr).* hears|Solider2Die|battle timer|tween|Start\w+Auto|pooled/.test(line)),
  ).toEqual([]);
});
