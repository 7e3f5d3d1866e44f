/*
 * Runs the altar, where vegetables are spent to roll properties into the slots of several plans.
 * Unlocking a slot gives it a first entry, and praying rolls again every unlocked entry that the
 * player hasn't locked. The vegetables spent become experience, and the altar's level decides
 * which plans and slots are available and how good the rolls are. Only the current plan counts
 * towards the player's properties. Requests reach a plan through `plan`, which refuses unknown and
 * locked ones.
 */
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { GarmentPlanType } from "../../../../src/config/openEnums.ts";
import * as commands from "../../../../src/net/commands/home.ts";
import type { HomeAltarInfoDto, HomeAltarItemDto } from "../../../../src/net/messages/index.ts";
import {
  Deed,
  did,
  ErrorCode,
  grant,
  item,
  PlayerPart,
  playerPart,
  propertySource,
  Reason,
  reached,
  refuse,
  rowOf,
  rowsOf,
  serve,
  take,
  veteranShare,
} from "../../../server/index.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly altar: Altar;
  }
}

const LONGEST_NAME = 8;

interface Plan {
  planName: string;
  /** By slot. One that isn't unlocked has an entry without a type. */
  unlockItems: HomeAltarItemDto[];
}

/**
 * The order of these rows gives the plans their ids: the first row is plan 1.
 */
const planRows = () => rowsOf("GarmentPlan").filter(({ planType }) => planType === GarmentPlanType.STATUE);

class Altar extends PlayerPart {
  level = 1;
  exp = 0;
  curPlan = 1;
  /**
   * Every plan exists from the start with an empty entry for each slot, so a slot's index is valid
   * before it is unlocked.
   */
  plans = new Map<number, Plan>(
    planRows().map((_, index) => [
      index + 1,
      { planName: "", unlockItems: rowsOf("HomeAltarPropertyUnlock").map(() => ({})) },
    ]),
  );

  plan(id: number): Plan {
    const plan = this.plans.get(id) ?? refuse(ErrorCode.failed);
    // `param` is the altar level that the plan needs. Plan ids begin at 1 and rows at 0, hence the
    // shift.
    return this.level < (planRows()[id - 1]?.param ?? 0) ? refuse(ErrorCode.locked) : plan;
  }

  /**
   * Slots count from 0 and their rows from 1, so slot 2 needs the level of row 3. A slot that
   * already has a type is refused, or unlocking would be a free roll.
   */
  unlock(planId: number, slot: number): HomeAltarItemDto {
    const { unlockItems } = this.plan(planId);
    if (this.level < rowOf("HomeAltarPropertyUnlock", slot + 1).level) refuse(ErrorCode.locked);
    if (unlockItems[slot]?.type) refuse(ErrorCode.alreadyClaimed);
    unlockItems[slot] = this.roll();
    return unlockItems[slot];
  }

  /** Every vegetable is a point of experience. */
  pray(planId: number): void {
    const { unlockItems } = this.plan(planId);
    const loose = [...unlockItems.keys()].filter((slot) => unlockItems[slot]?.type && !unlockItems[slot].locked);
    // Refused before anything is taken, since with every entry locked there is nothing to roll.
    if (loose.length === 0) refuse(ErrorCode.failed);
    // The price row is chosen by the number of locked entries, so with two locked it is row 2.
    const { consume } = rowOf("HomeAltarConsume", unlockItems.filter(({ locked }) => locked).length);
    take(this.player, [item(Id.VEGETABLE, consume)], Reason.HOME_ALTAR_PRAY);
    for (const slot of loose) unlockItems[slot] = this.roll();
    did(this.player, Deed.HOME_ALTAR_ITEM, loose.length);
    this.learn(consume);
  }

  /**
   * One gain can pass several levels. If levels 1 and 2 need 100 and 200, 350 points lead to level
   * 3 with 50 left. The need is subtracted before the level rises, as it belongs to the old level.
   * A need of 0 ends the climb, and experience just piles up.
   */
  learn(exp: number): void {
    const need = (): number => rowOf("HomeAltarGrade", this.level).upgradeNeed;
    for (this.exp += exp; need() > 0 && this.exp >= need(); this.level++) this.exp -= need();
    reached(this.player, Deed.HOME_ALTAR_LV, this.level);
  }

  tell(): HomeAltarInfoDto {
    return { level: this.level, exp: this.exp, curPlan: this.curPlan, planInfoMap: this.plans };
  }

  /** `percent` says how near the value is to the best that there is. */
  private roll(): HomeAltarItemDto {
    const { dice } = this.player;
    // The level's row sets the odds of each quality. The property is drawn separately, by its own
    // weight.
    const { quality } = dice.weighted(rowOf("HomeAltarGrade", this.level).qualityRate, ({ rate }) => rate);
    const { id, min, qualityInterval } = dice.weighted(rowsOf("HomeAltarProperty"), ({ weight }) => weight);
    const { low, high } = qualityInterval[quality - 1]!;
    // The property's own minimum can lie above the low end of the quality's interval.
    const value = dice.int(Math.max(min, low), high);
    // Measured against the top of the last quality, not of the one rolled: 45 where the best is 60
    // gives 75.
    return { type: id, quality, value, percent: Math.round((100 * value) / qualityInterval.at(-1)!.high) };
  }
}
playerPart("altar", Altar);

// Entries that aren't unlocked have no type and are left out.
propertySource(({ altar }) => ({
  properties: (altar.plans.get(altar.curPlan)?.unlockItems ?? []).flatMap(({ type, value = 0 }): [number, number][] =>
    type ? [[type, value]] : [],
  ),
}));

const done = { value: true };

serve(commands.HomeAltar_Info_SubCMD, ({ altar }) => altar.tell());
serve(commands.HomeAltar_Pray_SubCMD, ({ altar }, { value: planId }) => {
  altar.pray(planId);
  return altar.tell();
});
serve(commands.HomeAltar_Unlock_SubCMD, ({ altar }, { values: [planId = 0, slot = 0] }) => altar.unlock(planId, slot));
serve(commands.HomeAltar_LockItem_SubCMD, ({ altar }, { planId, index, locked }) => {
  const entry = altar.plan(planId).unlockItems[index];
  if (!entry?.type) return refuse(ErrorCode.locked);
  entry.locked = locked;
  return done;
});
serve(commands.HomeAltar_SwitchPlan_SubCMD, ({ altar }, { value: planId }) => {
  // Called only for its refusals, so that an unknown or locked plan can't become the current one.
  altar.plan(planId);
  altar.curPlan = planId;
  return done;
});
serve(commands.HomeAltar_ChangePlanName_SubCMD, ({ altar }, { planId, planName }) => {
  // Spreading counts characters by code point, so one outside the basic plane counts once. A name
  // of blanks alone is refused.
  if (!planName.trim() || [...planName].length > LONGEST_NAME) refuse(ErrorCode.nameRefused);
  altar.plan(planId).planName = planName;
  return done;
});

/** Level 5: three entries, of which one is locked, a slot to unlock and one still closed. */
veteranShare("altar", (player) => {
  // The experience comes first, because `unlock` checks the level that it leads to.
  const { altar } = player;
  altar.learn(2700);
  for (const slot of [0, 1, 2]) altar.unlock(1, slot);
  altar.plan(1).unlockItems[1]!.locked = true;
  grant(player, [item(Id.VEGETABLE, 400)]);
});
