// A rob is fought when it begins, and settled when the client has shown it.
import { BattlePropertyType as Property } from "../../../../../src/config/enums.ts";
import { HomeParkAdornEffectEnum as Effect } from "../../../../../src/config/openEnums.ts";
import { parkCommands } from "../../../../../src/net/commands/home.ts";
import type { BattlePlayerResult } from "../../../../../src/net/messages/battle.ts";
import {
  battleDataOf,
  ErrorCode,
  globalParam,
  grant,
  MINUTE,
  other,
  type Player,
  refuse,
  serve,
} from "../../../../server/index.ts";
import { challenge } from "../../../arena/duel.ts";
import { ParkLine } from "../../rows/park.ts";
import { type Fatigue, fatigueAt, parkIdOf, type Spot } from "./Park.ts";
import { accrue, coinsIn, ParkError, wholeItems } from "./parking.ts";
import { healthOf } from "./telling.ts";
import { tellFatigue } from "./visits.ts";

/**
 * The share of the income that a won rob takes.
 */
const LOOT = 0.2;
/** In ten-thousandths. */
const WEAKER_A_LAYER = 1000;
/**
 * With a tenth lost for each layer, nobody falls below half his strength by fatigue.
 */
const MOST_LAYERS = 5;
/** A defender who has held out is never quite at the end. */
const LEAST_HEALTH = 0.01;
/**
 * Pairs each fighting property with the adorn effect that raises it.
 */
const STRENGTHS = [
  [Property.LAST_HP, Effect.BATTLE_HP],
  [Property.LAST_ATK, Effect.BATTLE_ATK],
  [Property.LAST_DEF, Effect.BATTLE_DEF],
] as const;

function fighter(player: Player, weakness: number, health = 1): BattlePlayerResult {
  const record = battleDataOf(player);
  const { bonuses } = player.park;
  // A copy, so the changes below do not reach the player's own battle record.
  const basicProperty = new Map(record.basicProperty);
  for (const [property, effect] of STRENGTHS) {
    // The factors multiply: a weakness of 2000, a bonus of 500 and half health give 0.8 * 1.05 *
    // 0.5 = 0.42. Health lowers the hit points only.
    const share =
      (1 - weakness / 10_000) *
      (1 + (bonuses.get(effect) ?? 0) / 10_000) *
      (property === Property.LAST_HP ? health : 1);
    // Rounded up, so a property above zero does not vanish.
    basicProperty.set(property, BigInt(Math.ceil(Number(basicProperty.get(property) ?? 0n) * share)));
  }
  return { ...record, basicProperty };
}

/**
 * Layers worn off by now are taken away before the new one is added: 3 with one worn are 3 again.
 * The recovery then starts over from this fight.
 */
const tired = (fatigue: Fatigue, now: number): Fatigue => ({
  layers: Math.min(MOST_LAYERS, fatigueAt(fatigue, now).layers + 1),
  beginTime: now,
  lastRecovery: now,
});

/** Why that player may not rob the mount now; 0 when nothing speaks against it. */
export function objection(robber: Player, spot: Spot): number {
  const now = robber.clock.date();
  // An owner who takes a fee from the mount may not rob it as well.
  const hasPaidHim = spot.fee > 0 && spot.parkId === robber.id;
  if (spot.parkerId === robber.id || hasPaidHim || spot.robberIds.includes(robber.id)) return ParkError.parkNoRob;
  if (now < spot.beginTime + spot.protectMinutes * MINUTE) return ParkError.parkProtected;
  // Reads the stored time of the robber's last fight, not `fatigueAt`, which gives 0 once the
  // layers are gone. So the wait holds even then.
  return now < robber.park.fatigue.beginTime + globalParam().homeParkRobPunish * MINUTE ? ErrorCode.coolingDown : 0;
}

serve(parkCommands[4], (player, { parkPlayerId, publicId, spaceId }) => {
  const spot = player.town.parked.at(parkIdOf(parkPlayerId, publicId), spaceId) ?? refuse(ErrorCode.opponentGone);
  const reason = objection(player, spot);
  if (reason) refuse(reason);
  // The owner of the park if protection was paid for, otherwise the parker.
  const defender = other(player, spot.defenderId);
  const weaknessOf = (fatigue: Fatigue): number => fatigueAt(fatigue, player.clock.date()).layers * WEAKER_A_LAYER;
  const [debuffLayer, defenceDebuffLayer] = [weaknessOf(player.park.fatigue), weaknessOf(spot.fatigue)];
  const { win, hp, maxHp, battlePlayerResult } = challenge(player, defender, {
    own: fighter(player, debuffLayer),
    other: fighter(defender, defenceDebuffLayer, spot.health),
  });
  // Index 1 is the defender. The rest is scaled by the health he came with: 0.5 with 300 of 600
  // left is 0.25. Only the latest fight is kept, and neither loot nor fatigue is touched before it
  // is settled.
  player.park.rob = { spotId: spot.id, win, healthLeft: (spot.health * Number(hp[1])) / Number(maxHp[1]) };
  return { canWin: win, battlePlayerResult, debuffLayer, defenceDebuffLayer, defenceHp: healthOf(player, spot).hp };
});

serve(parkCommands[5], (player) => {
  const { park, town } = player;
  const now = player.clock.date();
  const { spotId, win, healthLeft } = park.rob ?? refuse(ErrorCode.failed);
  // Looked up by the spot's id, so a new mount on the same space is not robbed by mistake.
  // Accruing first makes the loot a share of the income up to now.
  const spot = accrue(player, town.parked.spots.find(({ id }) => id === spotId) ?? refuse(ErrorCode.opponentGone));
  const parker = other(player, spot.parkerId);
  const loot = win ? wholeItems(spot.income, LOOT) : [];
  // Cleared so that one fight cannot be settled twice.
  park.rob = undefined;
  park.fatigue = tired(park.fatigue, now);
  spot.fatigue = tired(spot.fatigue, now);
  // One who was beaten gets up again.
  spot.health = win ? 1 : Math.max(LEAST_HEALTH, healthLeft);
  if (win) {
    // Bars this robber from the mount for the rest of its stay.
    spot.robberIds.push(player.id);
    // Only the whole items taken are subtracted: 503.5 coins lose 100 and keep 403.5.
    for (const { itemId, itemCount } of loot) spot.income.set(itemId, spot.income.get(itemId)! - itemCount);
    grant(player, loot);
    park.note(ParkLine.looted, { who: parker, count: coinsIn(loot) });
  }
  // The parker gets the line even when the park's owner did the defending, as it is his income
  // that was at stake.
  parker.park.note(win ? ParkLine.robbed : ParkLine.repelled, { who: player, count: coinsIn(loot) });
  return { ...tellFatigue(player), robReward: new Map(loot.map(({ itemId, itemCount }) => [itemId, itemCount])) };
});
