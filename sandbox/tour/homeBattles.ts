// Nothing in the game opens the home's battle windows, so tests and the tour come in here. The begin requests go past
// the models, which would start the PvP map.

import { ProxyHomeFarmBattle } from "../../src/features/home/farm/HomeFarmBattleWindow.ts";
import { HomeFarmService } from "../../src/features/home/farm/HomeFarmService.ts";
import { ProxyHomeParkBattle } from "../../src/features/home/park/HomeParkBattleWindow.ts";
import type { HomeBattleOptions } from "../../src/features/home/shared/HomeBattleScreen.ts";
import { ProxyHomeSlaveBattle } from "../../src/features/home/slave/HomeSlaveBattleWindow.ts";
import { SlaveBattleType } from "../../src/features/home/slave/HomeSlaveModel.ts";
import { ProtoService } from "../../src/net/commands/ProtoService.ts";
import { ServerService } from "../../src/net/connection/ServerService.ts";
import { objection } from "../features/home/server/park/robbing.ts";
import { masterOf, retainersOf } from "../features/home/server/retainers/bonds.ts";
import type { Player } from "../server/index.ts";

/** Against the thief on the veteran's first land. */
export function openFarmBattle(player: Player, options?: HomeBattleOptions): void {
  const params = { farmPlayerId: BigInt(player.id), landId: 1, hp: 0n };
  ServerService.reqUnique(HomeFarmService.homeFarmBattleBegin(params), (begun) =>
    ProxyHomeFarmBattle.Open((screen) => screen.setData(begun, params, options)),
  );
}

/** A guest on the own car park who may be robbed. */
export const preyOf = (player: Player) =>
  player.town.parked.spots.find((spot) => spot.parkId === player.id && !objection(player, spot))!;

export function openParkBattle(player: Player, options?: HomeBattleOptions): void {
  const params = { parkPlayerId: BigInt(player.id), publicId: 0, spaceId: preyOf(player).spaceId, hp: 0n };
  ProtoService.C2S_34_4(params, (begun) =>
    ProxyHomeParkBattle.Open((screen) => screen.setData(begun, params, options)),
  );
}

/** The player runs away, or captures the target. */
export function openRetainerBattle(player: Player, options?: HomeBattleOptions, target = player): void {
  const isArrest = target !== player;
  const fight = {
    ...options,
    kind: isArrest ? SlaveBattleType.arrest : SlaveBattleType.rebel,
    targetId: BigInt(target.id),
    ownCount: retainersOf(player).length,
    targetCount: retainersOf(masterOf(target) ?? target).length,
  };
  ProtoService[isArrest ? "C2S_53_9" : "C2S_53_12"]({ value: fight.targetId }, (begun) =>
    ProxyHomeSlaveBattle.Open((screen) => screen.setData(begun, fight)),
  );
}
