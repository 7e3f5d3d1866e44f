// The idle battle's progress and income. The client fights; this side keeps its place, pays what it reports, and lets the
// present tollgate's rates accrue by the minute, here and away.
import { AdProfitEnum } from "../../../src/config/enums.ts";
import { OpenCondiType } from "../../../src/config/openEnums.ts";
import { type ItemAmount, itemAmounts } from "../../../src/game/common/itemAmounts.ts";
import {
  Hook_HookAdReward_SubCMD,
  Hook_HookInfo_SubCMD,
  Hook_OfflineReward_SubCMD,
  Hook_OnlineReward_SubCMD,
  Hook_OpenOnlineReward_SubCMD,
  Hook_TollgateCollect_SubCMD,
  Hook_TollgateRepeatIt_SubCMD,
  Hook_TollgateReward_SubCMD,
  Hook_TollgateWaveReward_SubCMD,
  hangUpCommands,
} from "../../../src/net/commands/battle.ts";
import type { HookInfoResult } from "../../../src/net/messages/hangUp.ts";
import {
  Deed,
  did,
  ErrorCode,
  globalParam,
  grant,
  grantQuietly,
  inform,
  MINUTE,
  onAd,
  onLogin,
  onLogout,
  type Player,
  PlayerPart,
  playerPart,
  powerOf,
  push,
  Reason,
  reached,
  refuse,
  rowOf,
  rowsOf,
  SECOND,
  serve,
  type TableRow,
  townsmanShare,
  veteranShare,
} from "../../server/index.ts";

declare module "../../server/game/Player.ts" {
  interface Player {
    readonly idle: Idle;
  }
}

type Tollgate = TableRow<"Tollgate">;
type Rates = Tollgate["hookOnl"];

const MOST_MINUTES = 8 * 60;
const DONE = { value: true };

/** What has accrued and waits for its claim. */
interface Pocket {
  minutes: number;
  items: Map<number, bigint>;
}

const emptyPocket = (): Pocket => ({ minutes: 0, items: new Map() });

/** What the rates yield from one minute to another; an entry pays whenever its `interval` of minutes is full. */
function income(rates: Rates, to: number, from = 0): ItemAmount[] {
  return rates.flatMap(({ interval, item: { itemId, itemCount } }) => {
    const payments = Math.floor(to / interval) - Math.floor(from / interval);
    return payments > 0 ? { itemId, itemCount: BigInt(itemCount) * BigInt(payments) } : [];
  });
}

function fill(pocket: Pocket, rates: Rates, minutes: number): void {
  const until = Math.min(MOST_MINUTES, pocket.minutes + minutes);
  for (const { itemId, itemCount } of income(rates, until, pocket.minutes))
    pocket.items.set(itemId, (pocket.items.get(itemId) ?? 0n) + BigInt(itemCount));
  pocket.minutes = until;
}

class Idle extends PlayerPart {
  tollgateId = globalParam().hookFirstId;
  /** Counted from 1. */
  wave = 1;
  loops = false;
  /** The tollgate that was passed last. */
  passedId = 0;
  /** A wave was won since then. The last tollgate follows itself, and only this tells a new claim from a repeated one. */
  hasFought = false;

  online = emptyPocket();
  offline = emptyPocket();
  /** Dates: up to which the online time is in its pocket, when the player left, and when the speed-up ends. */
  countedUntil = 0;
  leftAt = 0;
  speedUpUntil = 0;

  get tollgate(): Tollgate {
    return rowOf("Tollgate", this.tollgateId);
  }

  get speedUpDuration(): number {
    return Math.max(0, Math.ceil((this.speedUpUntil - this.player.clock.date()) / SECOND));
  }

  /** The online pocket is filled only here, so that a claim pays exactly what the player was last shown. */
  tell(): HookInfoResult {
    const minutes = this.countedUntil ? Math.floor((this.player.clock.date() - this.countedUntil) / MINUTE) : 0;
    if (minutes > 0) {
      fill(this.online, this.tollgate.hookOnl, minutes);
      this.countedUntil += minutes * MINUTE;
    }
    return {
      tollgateId: this.tollgateId,
      waveInd: this.wave,
      repeatIt: this.loops,
      onlineStatTime: this.online.minutes,
      onlineRewards: new Map(this.online.items),
      offlineStatTime: this.offline.minutes,
      offlineRewards: new Map(this.offline.items),
      speedUpDuration: this.speedUpDuration,
    };
  }

  /** Puts the player at the start of a tollgate, with all before it passed. */
  standAt(tollgateId: number): void {
    const before = rowsOf("Tollgate").find(({ next }) => next === tollgateId);
    if (before) this.pass(before);
    else this.tollgateId = tollgateId;
  }

  pass({ id, next }: Tollgate): void {
    this.passedId = id;
    this.tollgateId = next || id;
    this.wave = 1;
    this.loops = this.hasFought = false;
    reached(this.player, Deed.TOLLGATE, id);
  }

  check(tollgateId: number | undefined): void {
    if (tollgateId !== this.tollgateId) refuse(ErrorCode.notClaimable);
  }
}
playerPart("idle", Idle);

// Progress

inform(({ idle }) => ({ hookInfoResult: idle.tell() }));
serve(Hook_HookInfo_SubCMD, ({ idle }) => idle.tell());

/** A whole wave is worth a minute of the tollgate's income. */
serve(Hook_TollgateWaveReward_SubCMD, (player, { values: [tollgateId, index = -1, percent = 0] }) => {
  const { idle } = player;
  idle.check(tollgateId);
  const { mons, hookOnl } = idle.tollgate;
  if (index < 0 || index >= mons.length || percent < 0 || percent > 100) refuse(ErrorCode.notClaimable);
  idle.wave = Math.min(index + 2, mons.length);
  if (idle.loops && index === mons.length - 1) idle.wave = 1;
  idle.hasFought = true;
  const share = income(hookOnl, 1)
    .map(({ itemId, itemCount }) => ({ itemId, itemCount: (BigInt(itemCount) * BigInt(percent)) / 100n }))
    .filter(({ itemCount }) => itemCount > 0n);
  grantQuietly(player, share, Reason.HOOK_TOLLGATE_WAVE_REWARD);
  return { value: share.length > 0 };
});

serve(Hook_TollgateReward_SubCMD, (player, { value: tollgateId }) => {
  const { idle } = player;
  const passedBefore = tollgateId > 0 && tollgateId === idle.passedId;
  // The client claims again when an answer was lost.
  if (passedBefore && !(tollgateId === idle.tollgateId && idle.hasFought)) return DONE;
  idle.check(tollgateId);
  const { tollgate } = idle;
  const rewards = [tollgate.reward, ...tollgate.rewardFd, ...(passedBefore ? [] : tollgate.firstRd)];
  idle.pass(tollgate);
  grantQuietly(player, rewards, Reason.HOOK_TOLLGATE_REWARD);
  return DONE;
});

serve(Hook_TollgateRepeatIt_SubCMD, ({ idle }, { values: [repeats, tollgateId] }) => {
  idle.check(tollgateId);
  idle.loops = repeats === 1;
  return DONE;
});

/** A lost boss changes nothing here. */
serve(hangUpCommands[11], () => DONE);

serve(Hook_TollgateCollect_SubCMD, (player, { values: [tollgateId, kills = 0] }) => {
  // During the victory the client still names the tollgate that it has just passed.
  if (tollgateId !== player.idle.passedId) player.idle.check(tollgateId);
  did(player, Deed.KILL_MONSTER, kills);
  return DONE;
});

// Income

onLogout(({ idle, clock }) => {
  idle.leftAt = clock.date();
});

onLogin(({ idle, clock }) => {
  const away = idle.leftAt ? clock.date() - idle.leftAt : 0;
  fill(idle.offline, idle.tollgate.hookOffl, Math.floor(away / MINUTE));
  idle.countedUntil = idle.countedUntil ? idle.countedUntil + away : clock.date();
  idle.leftAt = 0;
});

serve(Hook_OpenOnlineReward_SubCMD, ({ idle }) => idle.tell());

/** The window shows the pop-up itself. */
function payOut(player: Player, pocket: "online" | "offline", reason: Reason): void {
  grantQuietly(player, itemAmounts(player.idle[pocket].items), reason);
  player.idle[pocket] = emptyPocket();
}

serve(Hook_OfflineReward_SubCMD, (player) => {
  payOut(player, "offline", Reason.HOOK_OFFLINE_REWARD);
  return DONE;
});

serve(Hook_OnlineReward_SubCMD, (player) => {
  if (player.idle.online.items.size === 0) refuse(ErrorCode.notClaimable);
  payOut(player, "online", Reason.HOOK_ONLINE_REWARD);
  player.idle.countedUntil = player.clock.date();
  did(player, Deed.ONLINE_REWARD);
  return DONE;
});

onAd(AdProfitEnum.HOOK_REWARD, (player, { profitCount }) => {
  const items = income(player.idle.tollgate.hookOnl, profitCount);
  grant(player, items, Reason.HOOK_AD_REWARD);
  push(player, Hook_HookAdReward_SubCMD, {
    list: items.map(({ itemId, itemCount }) => ({ itemId, itemCount: BigInt(itemCount) })),
  });
});

onAd(AdProfitEnum.DOUBLE_BATTLE, (player, { profitCount }) => {
  const { idle, clock } = player;
  idle.speedUpUntil = Math.max(idle.speedUpUntil, clock.date()) + profitCount * MINUTE;
  push(player, hangUpCommands[51], { speedUpDuration: idle.speedUpDuration });
});

// Who is there already

/** The tollgates through which players come. Others lie beside them. */
export function mainLine(): Tollgate[] {
  const line = [rowOf("Tollgate", globalParam().hookFirstId)];
  for (let { next } = line[0]!; next; { next } = line.at(-1)!) line.push(rowOf("Tollgate", next));
  return line;
}

/** A tollgate of this share of his power gives him a real fight, and he wins a few more before a boss stops him. */
const VETERANS_MATCH = 0.65;

/** At least halfway, and past every tollgate that opens a function. */
veteranShare(
  "idle",
  (player) => {
    const { idle } = player;
    const gates = rowsOf("FunctionOpen")
      .flatMap(({ openConditions, forceBan }) => (forceBan ? [] : openConditions))
      .flatMap(({ type, param }) => (type === OpenCondiType.TOLLGATE ? Number(param) : []));
    const tollgates = mainLine();
    const open = tollgates.slice(Math.floor(tollgates.length / 2)).filter(({ id }) => gates.every((gate) => id > gate));
    const match = open.findLast(({ power }) => power <= VETERANS_MATCH * powerOf(player)) ?? open[0];
    if (match && match.id > idle.tollgateId) idle.standAt(match.id);
    fill(idle.offline, idle.tollgate.hookOffl, 320);
    fill(idle.online, idle.tollgate.hookOnl, 135);
  },
  { late: true },
);

/** He is stuck at the first that is too strong for him. */
townsmanShare(
  "idle",
  (player) => {
    const tollgates = mainLine();
    const power = powerOf(player);
    player.idle.standAt((tollgates.find((tollgate) => tollgate.power > power) ?? tollgates.at(-1)!).id);
  },
  { late: true },
);
