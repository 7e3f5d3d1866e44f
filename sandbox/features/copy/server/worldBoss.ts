/** The world boss: a few tries a day, a ranking by the best fight, and gifts for the damage of all of them together. */
import { MailConfigEnum as Mail } from "../../../../src/config/enums.ts";
import { CopyTypeEnum as Copy } from "../../../../src/config/openEnums.ts";
import { windowAt, windowsOf } from "../../../../src/features/copy/worldBoss/hours.ts";
import { EvalMathHelper } from "../../../../src/framework/text/EvalMathHelper.ts";
import type { ItemAmount } from "../../../../src/game/common/itemAmounts.ts";
import { copyCommands } from "../../../../src/net/commands/copies.ts";
import { codecs } from "../../../../src/net/messages/codecs.ts";
import {
  battleDataOf,
  Deed,
  did,
  ErrorCode,
  errorCodes,
  every,
  globalParam,
  grantQuietly,
  MINUTE,
  type Player,
  PlayerPart,
  playerPart,
  powerOf,
  push,
  Reason,
  refuse,
  routine,
  rowOf,
  rowsOf,
  serve,
  townEvery,
  townsmanShare,
  veteranShare,
} from "../../../server/index.ts";
import { modes } from "../../../tables/world/battle/fieldLevels.ts";
import { boardOf, neighboursOf } from "../../rank/boards.ts";
import { serverDayOf } from "../../shop/server/sale.ts";
import { BOSS_HOURS } from "../rows.ts";
import { requireOpen } from "./progress.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly worldBoss: WorldBoss;
  }
}

/** All of it is today's. */
class WorldBoss extends PlayerPart {
  /**
   * Counted when a fight begins, so one that is never finished still costs a try.
   */
  tries = 0;
  /**
   * The ranking goes by this figure alone.
   */
  best = 0;
  /**
   * The sum of the day's fights, which the gifts for damage are measured by.
   */
  total = 0;
  /** The most that the running fight may report; 0 without one. */
  cap = 0;
}
playerPart("worldBoss", WorldBoss);

/** A fight's damage, as a multiple of the hero's power. */
export const Damage = { usual: 70, most: 500 };
const { 21: INFO, 22: RANKING, 23: BEGIN, 24: FINISH, 51: STATUS } = copyCommands;
const BossError = errorCodes({
  bossAsleep: ["巨兽还在睡觉", "巨獸還在睡覺", "The beast is asleep"],
  noBossTries: ["今天的挑战次数用完了", "今天的挑戰次數用完了", "No challenges left today"],
});

const bossType = () => rowOf("CopyType", Copy.MULTI_BOSS);
/**
 * Ranks the player among his neighbours by their best fights of the day.
 */
const board = (player: Player) => boardOf(player, neighboursOf(player), ({ worldBoss }) => worldBoss.best);
const hasTries = ({ worldBoss }: Player): boolean => worldBoss.tries < bossType().recoverLimit;
const isOfAge = ({ role }: Player): boolean => role.level >= modes.worldBoss.opensAt;

/**
 * Without a window the end counts as 0, so the beast sleeps. The moment of the end is already
 * outside.
 */
function isAwake({ clock }: Player): boolean {
  const now = clock.date();
  return now < (windowAt(windowsOf(bossType(), now), now)?.endStamp ?? 0);
}

/**
 * The figure fills the placeholder in the mail's text: the id of the progress row for a damage
 * gift, the rank for a ranking gift.
 */
function mail(player: Player, configId: Mail, figure: number, rewards: readonly ItemAmount[]): void {
  player.mails.send({
    configId,
    contentParam: [{ paramEnum: "REPLACE", param: String(figure) }],
    propParams: new Map(rewards.map(({ itemId, itemCount }) => [itemId, Number(itemCount)])),
  });
}

function record({ worldBoss }: Player, damage: number): void {
  worldBoss.best = Math.max(worldBoss.best, damage);
  worldBoss.total += damage;
}

serve(INFO, (player) => {
  const states = rowsOf("CopyMultiBossState");
  // The states take turns by the server's day: with 3 of them, day 4 shows the one at index 1.
  return {
    topPlayer: board(player).top3Player?.[0],
    stateId: states[serverDayOf(player) % states.length]?.id,
    damage: BigInt(player.worldBoss.total),
    battleCount: player.worldBoss.tries,
    activityStatus: isAwake(player) ? ("OPEN" as const) : ("END" as const),
  };
});

serve(RANKING, (player) => {
  const { rankingList, top3Player = [], self } = board(player);
  const topFigures = top3Player.map(({ figureInfo }) => figureInfo ?? {});
  // Who has done no damage today gets no rank of his own, even if the board has a place for him.
  return { ranks: rankingList, topFigures, selfRank: player.worldBoss.best > 0 ? self : undefined };
});

serve(BEGIN, (player) => {
  requireOpen(player, Copy.MULTI_BOSS);
  if (!isAwake(player)) refuse(BossError.bossAsleep);
  if (!hasTries(player)) refuse(BossError.noBossTries);
  const { worldBoss, role } = player;
  // Comes after the refusals, so a fight that is turned down costs nothing.
  worldBoss.tries++;
  // The cap is also the ticket that the finish asks for. A power of 1000 allows a report of up to
  // 500000.
  worldBoss.cap = Damage.most * powerOf(player);
  const distance = (one: Player): number => Math.abs(one.role.level - role.level);
  const nearest = neighboursOf(player)
    .filter((one) => one !== player)
    .sort((a, b) => distance(a) - distance(b));
  // The player takes one of the places himself, hence one fewer.
  const members = nearest.slice(0, globalParam().copyNultiBossMemberCount - 1);
  return { memberList: members.map((one) => battleDataOf(one)), damage: BigInt(worldBoss.cap) };
});

serve(FINISH, (player, { value }) => {
  const { worldBoss } = player;
  if (!worldBoss.cap) refuse(ErrorCode.notClaimable);
  const before = worldBoss.total;
  // The client reports the damage, so it is held between 0 and the cap that was set at the begin.
  record(player, Math.max(0, Math.min(Number(value), worldBoss.cap)));
  // Uses up the ticket: a second finish without a new begin is refused.
  worldBoss.cap = 0;
  did(player, Deed.COPY_TIMES, 1, Copy.MULTI_BOSS);
  // The daily gift comes with the first damage of the day; a fight that did none leaves it for a
  // later one.
  if (before === 0 && worldBoss.total > 0)
    grantQuietly(player, bossType().dailyReward, Reason.COPY_MULTI_BOSS_DAILY_FIRST);
  for (const { id, damage, rewards } of rowsOf("CopyMultiBossProgress")) {
    const threshold = EvalMathHelper.expressionCalc(damage, { DAY: serverDayOf(player) });
    // Mails just the thresholds that this fight has crossed. Going from 900 to 2100 pays those at
    // 1000 and 2000, but neither one at 900 nor one at 3000.
    if (before < threshold && threshold <= worldBoss.total) mail(player, Mail.COPY_MULTI_BOSS_PROGRESS, id, rewards);
  }
  const { self, rankingList = [] } = board(player);
  // Without a rank the answer is the place after the last one listed.
  return { value: self?.rank || rankingList.length + 1 };
});

for (const [start, end] of BOSS_HOURS) {
  every(start, (player) => push(player, STATUS, { value: codecs.encodeActivityStatus("OPEN") }));
  every(end, (player) => push(player, STATUS, { value: codecs.encodeActivityStatus("END") }));
}

/**
 * A fight without a client, worth 60 to 100 percent of the usual damage: a power of 1000 and a
 * roll of 80 make 56000. It doesn't look at the hours, so a caller that cares must ask first.
 */
function fightUnseen(player: Player): void {
  if (!isOfAge(player) || !hasTries(player)) return;
  player.worldBoss.tries++;
  record(player, Math.floor((Damage.usual * powerOf(player) * player.dice.int(60, 100)) / 100));
}

townEvery("day", (town) => {
  // The ranking gifts need a loop of their own before the reset: a board is built from the
  // neighbours' bests, and clearing one player early would shift the ranks of the next. Townsmen
  // hold ranks but get no mail.
  for (const player of town.everybody.filter((one) => !one.isTownsman && one.worldBoss.best > 0)) {
    const rank = board(player).self?.rank ?? 0;
    const band = rowsOf("CopyMultiBossRank").find(({ interval }) => interval.low <= rank && rank <= interval.high);
    if (band) mail(player, Mail.COPY_MULTI_BOSS_RANK, rank, band.rewards);
  }
  for (const player of town.everybody) {
    Object.assign(player.worldBoss, { tries: 0, best: 0, total: 0 });
    // A townsman who is old enough fights as soon as he is reset, so the new day's ranking has
    // entries from the start.
    if (player.isTownsman) fightUnseen(player);
  }
});

// Through the waking hours townsmen use up their remaining tries, one at each round.
routine("worldBoss", 5 * MINUTE, (townsman) => {
  if (isAwake(townsman)) fightUnseen(townsman);
});
townsmanShare("worldBoss", fightUnseen, { late: true });
veteranShare("worldBoss", fightUnseen, { late: true });
