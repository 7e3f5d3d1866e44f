// Summons of skills and partners: paid with tickets, with diamonds for missing ones, or with an ad.
import { GeneralItemId as Id, AdProfitEnum as Slot } from "../../../src/config/enums.ts";
import { summonCommands } from "../../../src/net/commands/skills.ts";
import type { SummonInfo, SummonResult } from "../../../src/net/messages/summons.ts";
import {
  Deed,
  did,
  ErrorCode,
  findRow,
  grantQuietly,
  item,
  midnight,
  onAd,
  type Player,
  PlayerPart,
  playerPart,
  push,
  Reason,
  refuse,
  rowOf,
  serve,
  take,
  veteranShare,
} from "../../server/index.ts";
import { fragmentOf } from "../skills/server/Collection.ts";
import { SOUL_CANDLE } from "./rows.ts";

/**
 * This adds the type alone. The part itself comes from playerPart below, whose name must match the
 * field.
 */
declare module "../../server/game/Player.ts" {
  interface Player {
    readonly summons: Summons;
  }
}

/**
 * Experience counts from the start of the current level, not from the first summon. The ads
 * watched decide how many draws the next ad gives.
 */
class Summons extends PlayerPart {
  skills = { level: 1, exp: 0, adsWatched: 0 };
  partners = { level: 1, exp: 0, adsWatched: 0 };
}
playerPart("summons", Summons);

/**
 * What differs between the two summons stands here, so the code below is written once. As
 * constants, part and table keep their literal types and can index the player and the tables.
 */
const kinds = [
  {
    part: "skills",
    table: "SummonSkill",
    request: summonCommands[2],
    adResult: summonCommands[50],
    slot: Slot.SUMMON_SKILL,
    deed: Deed.DRAW_SKILL,
    reason: Reason.SUMMON_SKILL,
  },
  {
    part: "partners",
    table: "SummonPartner",
    request: summonCommands[3],
    adResult: summonCommands[51],
    slot: Slot.SUMMON_PARTNER,
    deed: Deed.DRAW_PARTNER,
    reason: Reason.SUMMON_PARTNER,
  },
] as const;
type Kind = (typeof kinds)[number];

/**
 * The history counts come from the summons themselves, the used counts from the ad slots. A slot
 * without an entry counts as 0.
 */
const infoOf = ({ summons: { skills, partners }, ads, clock }: Player): SummonInfo => ({
  skillLevel: skills.level,
  skillExp: skills.exp,
  skillHistoryCount: skills.adsWatched,
  partnerLevel: partners.level,
  partnerExp: partners.exp,
  partnerHistoryCount: partners.adsWatched,
  advertDay: BigInt(midnight(clock.date())),
  skillAdUsedCount: ads.slots.get(Slot.SUMMON_SKILL)?.count ?? 0,
  partnerAdUsedCount: ads.slots.get(Slot.SUMMON_PARTNER)?.count ?? 0,
});

const levelRow = ({ summons }: Player, { part, table }: Kind) => rowOf(table, summons[part].level);

/** All draws of a summon have the chances of the level at which it began. */
function summon(player: Player, kind: Kind, count: number): SummonResult {
  const { qualityRate } = levelRow(player, kind);
  // Not every row type has the disable column, hence the check with "in".
  const pool = player[kind.part].rows.filter((row) => row.obtainType !== 1 && !("disable" in row && row.disable));
  // The quality is rolled first and a row of that quality picked after it, so adding rows to a
  // quality doesn't make it more frequent. Rows aren't removed from the pool, so one summon can
  // bring duplicates.
  const propList = Array.from({ length: count }, () => {
    const { quality } = player.dice.weighted(qualityRate, ({ rate }) => rate);
    return fragmentOf(player.dice.pick(pool.filter((row) => row.quality === quality)));
  });
  grantQuietly(
    player,
    propList.map((id) => item(id)),
    kind.reason,
  );
  // Must come before infoOf below, or the answer would show the old level and experience.
  gainExperience(player, kind, count);
  did(player, kind.deed, count);
  return { propList, summonInfo: infoOf(player) };
}

/** At the top level the bar stays full. */
function gainExperience(player: Player, kind: Kind, draws: number): void {
  const progress = player.summons[kind.part];
  // A function, because the need changes with the level inside the loop. With 45 experience at
  // level 1, 100 draws make 145; 50 are spent, and 95 of 200 remain at level 2.
  const need = (): number => Number(levelRow(player, kind).needExp);
  progress.exp += draws;
  while (progress.exp >= need() && findRow(kind.table, progress.level + 1)) {
    progress.exp -= need();
    progress.level++;
  }
  progress.exp = Math.min(progress.exp, need());
}

serve(summonCommands[1], infoOf);

for (const kind of kinds) {
  // The request doesn't name its option: that follows from what the payment is worth.
  serve(kind.request, (player, { defaultProp, prop }) => {
    const { itemId, outInCount } = levelRow(player, kind);
    const tickets = defaultProp?.count ?? 0;
    const diamonds = prop?.count ?? 0;
    // An item id matters only when its count isn't zero, so an unused half of the payment may name
    // anything.
    const isRightCoin = (!tickets || defaultProp?.id === itemId) && (!diamonds || prop?.id === Id.DIAMOND);
    if (!isRightCoin || tickets < 0 || diamonds < 0) refuse(ErrorCode.failed);
    const bought = diamonds / Number(rowOf("GeneralItem", itemId).price?.buy.itemCount);
    // The worth must match an option exactly: 4 tickets and diamonds for 6 more make 10 and give
    // 11 draws, while a worth of 7 or a fraction is refused.
    const count = outInCount.get(tickets + bought) ?? refuse(ErrorCode.failed);
    const price = [item(itemId, tickets), item(Id.DIAMOND, diamonds)].filter(({ itemCount }) => itemCount > 0);
    take(player, price, kind.reason);
    return summon(player, kind, count);
  });

  onAd(kind.slot, (player) => {
    const [first = 0, most = 0] = levelRow(player, kind).advertDraw;
    // Raised after it is read: the first ad gives 5 draws, the second 6, and from the sixteenth on
    // it stays at 20.
    const count = Math.min(first + player.summons[kind.part].adsWatched++, most);
    push(player, kind.adResult, summon(player, kind, count));
  });
}

// Both experience values lie below what their levels need, 800 at level 4 and 450 at level 3, so
// no level-up is left pending.
veteranShare("summon", (player) => {
  player.summons.skills = { level: 4, exp: 520, adsWatched: 7 };
  player.summons.partners = { level: 3, exp: 380, adsWatched: 4 };
  grantQuietly(player, [item(SOUL_CANDLE, 7)], Reason.SOUL_DRAW);
});
