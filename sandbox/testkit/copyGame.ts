/*
 * The fights of copies and bosses in the whole game, without a screen:
 *
 *   const game = await copyGame("chase");
 *   const copy = await game.fight({ verdict: false });
 *   await game.untilIdle();
 *   expect(copy.claims).toEqual([]);
 */
import { onTestFinished, vi } from "vitest";
import { ProxyBattleFailed } from "../../src/battle/view/panels/BattleFailedWindow.ts";
import { BMapMgr } from "../../src/battle/world/BMapMgr.ts";
import { BSoliderMgr } from "../../src/battle/world/BSoliderMgr.ts";
import { MapEnum } from "../../src/battle/world/mapKinds.ts";
import { BattlePropertyType as Property } from "../../src/config/enums.ts";
import { type CopyPlan, CopyStandIn } from "../../src/debug/battle/CopyStandIn.ts";
import type { BattlePlayerResult } from "../../src/net/messages/battle.ts";
import { battleDataOf } from "../server/index.ts";
import { heroAt, tollgateAt } from "../tables/world/battle/curve.ts";
import { copyTollgateId, modes } from "../tables/world/battle/fieldLevels.ts";
import { idleGame } from "./idleGame.ts";

export type ModeName = keyof typeof modes;

export const kinds: Readonly<Record<ModeName, MapEnum>> = {
  chase: MapEnum.Thief,
  invasion: MapEnum.Long,
  refit: MapEnum.DriedBone,
  guard: MapEnum.GuardTeam,
  transfer: MapEnum.FactionTransfer,
  tower: MapEnum.SoulTower,
  worldBoss: MapEnum.MultiBoss,
  familyBoss: MapEnum.FamilyBoss,
  familyMultiBoss: MapEnum.FamilyMultiBoss,
};
const COUNTED_FROM_ONE: readonly ModeName[] = ["tower", "worldBoss", "familyBoss", "familyMultiBoss"];

type Entry = Partial<CopyPlan> & { readonly level?: number };

/** The hero is the one to whom the mode opens, as the curve expects him but without cards and partners. */
export async function copyGame(name: ModeName) {
  const mode = modes[name];
  const game = await idleGame({
    player: ({ role, idle }) => {
      role.level = mode.opensAt;
      idle.loops = true;
    },
  });
  const { hp, atk, def } = heroAt(tollgateAt(mode.opensAt));
  const strength = { [Property.LAST_HP]: hp, [Property.LAST_ATK]: atk, [Property.LAST_DEF]: def };
  game.override(strength);
  const defeats = vi.spyOn(ProxyBattleFailed, "Open");
  let standIn: CopyStandIn | undefined;
  onTestFinished(() => {
    standIn?.Dispose();
    defeats.mockRestore();
  });

  function enter({ level = 1, ...plan }: Entry = {}): CopyStandIn {
    standIn?.Dispose();
    const stage = COUNTED_FROM_ONE.includes(name) ? level : copyTollgateId(mode, level);
    standIn = new CopyStandIn({ kind: kinds[name], stage, ...plan });
    standIn.enter();
    return standIn;
  }

  const isIdle = (): boolean => BMapMgr.instance.IsMap(MapEnum.HANGUP);

  return Object.assign(game, {
    /** How often the defeat panel was opened. */
    defeats: (): number => defeats.mock.calls.length,
    enter,
    isIdle,
    untilIdle: (seconds = 300) => game.until(isIdle, seconds),
    monsters: () => [...BSoliderMgr.instance.SoliderMonsterDic.elements],
    heroes: () => [...BSoliderMgr.instance.ATeamSoliderHeroDic.elements],

    /** Until the answer is called, every unit takes so long to come. */
    delayUnits(seconds: number): () => void {
      const pool = BSoliderMgr.instance.SoliderPool;
      const spawn = pool.spawn.bind(pool);
      const late = vi.spyOn(pool, "spawn").mockImplementation((...order) => {
        game.stage.clock.after(seconds * 1000, () => spawn(...order));
      });
      return () => late.mockRestore();
    },

    /** Enters, lets the units come, and starts. */
    async fight(entry?: Entry): Promise<CopyStandIn> {
      const copy = enter(entry);
      await game.wait(0.5);
      copy.start();
      return copy;
    },

    /** Townsfolk as strong as the hero, and as alone. */
    others(count: number): BattlePlayerResult[] {
      return game.player.town.folk.slice(0, count).map((townsman) => {
        const { basicProperty, briefPlayer, figureInfo, factionId } = battleDataOf(townsman);
        const raised = Object.entries(strength).map(([type, value]) => [Number(type), BigInt(value)] as const);
        return { briefPlayer, figureInfo, factionId, basicProperty: new Map([...(basicProperty ?? []), ...raised]) };
      });
    },
  });
}

export type CopyGame = Awaited<ReturnType<typeof copyGame>>;
