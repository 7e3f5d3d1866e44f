// The research tree. One research runs at a time, by this side's clock.
import { AdProfitEnum, GeneralItemId as Id } from "../../../src/config/enums.ts";
import { EvalMathHelper } from "../../../src/framework/text/EvalMathHelper.ts";
import {
  Home_Institute_Info_SubCMD,
  Home_Institute_SpeedUpAd_SubCMD,
  Home_Institute_SpeedUpItem_SubCMD,
  Home_Institute_SpeedUpProp_SubCMD,
  Home_Institute_Upgrade_New_SubCMD,
  Home_Institute_Upgrade_SubCMD,
} from "../../../src/net/commands/home.ts";
import type { HomeInstituteResult, HomeInstituteUpgradeResult } from "../../../src/net/messages/home.ts";
import {
  byRows,
  Deed,
  deadline,
  did,
  ErrorCode,
  globalParam,
  grantQuietly,
  item,
  MINUTE,
  onAd,
  PlayerPart,
  playerPart,
  propertySource,
  push,
  Reason,
  refuse,
  rowOf,
  rowsOf,
  serve,
  type TableRow,
  take,
  veteranShare,
} from "../../server/index.ts";
import { Effect } from "./rows.ts";

/**
 * Gives the player's type the field that the playerPart call below registers under the same name.
 */
declare module "../../server/game/Player.ts" {
  interface Player {
    readonly institute: Institute;
  }
}

/**
 * Ends a research when its time comes without any request from the player. It is set in speedUp
 * and cleared in finish.
 */
const researched = deadline("research", ({ institute }) => institute.finish());

/**
 * A player's researched levels and the one step that may be running. Start pays and fills in the
 * step, speedUp shortens it and sets the deadline, and finish raises the level and empties the
 * fields again. A stepId of 0 means that nothing runs, so the other fields of the running step
 * count only while it is set.
 */
class Institute extends PlayerPart {
  levels = new Map<number, number>();
  /** The running step, the date of its start, and the milliseconds by which it was shortened. */
  stepId = 0;
  beginTime = 0;
  skipTime = 0;
  /**
   * Advertisements used for the running research; finish sets it back to 0.
   */
  adCount = 0;
  /** Of the family's help, once it was asked for this research. */
  assistId = "";

  get isRunning(): boolean {
    return this.stepId !== 0;
  }
  /**
   * Refuses when nothing runs. The end time and finish read the step through here, so they refuse
   * as well.
   */
  get step(): TableRow<"HomeInstituteUpgrade"> {
    return this.isRunning ? rowOf("HomeInstituteUpgrade", this.stepId) : refuse(ErrorCode.notOpen);
  }
  /**
   * The table's time is in minutes, the rest in milliseconds. A step of 40 minutes with 5 skipped
   * ends 35 minutes after its start.
   */
  get endTime(): number {
    return this.beginTime + this.step.time * MINUTE - this.skipTime;
  }

  levelOf(nodeId: number): number {
    return this.levels.get(nodeId) ?? 0;
  }

  /** What each researched node of that effect comes to, with what it applies to. */
  gains(effect: Effect): [target: number, value: number][] {
    // A property's parameter splits into target and formula. One without a colon, such as
    // "150*LV", falls back to the whole text as its formula; its target is then not a number, and
    // total reads the value alone.
    return [...this.levels].flatMap(([id, LV]) => {
      const { logicId, logicParam } = rowOf("HomeInstitute", id);
      if (logicId !== effect) return [];
      const [target, formula = logicParam] = logicParam.split(":");
      return [[Number(target), EvalMathHelper.expressionCalc(formula, { LV })]];
    });
  }
  /**
   * Two capacity nodes at levels 3 and 1, with the formula 2*LV, come to 6 + 2 = 8.
   */
  total(effect: Effect): number {
    return this.gains(effect).reduce((sum, [, value]) => sum + value, 0);
  }

  start(nodeId: number): HomeInstituteUpgradeResult {
    if (this.isRunning) refuse(ErrorCode.inUse);
    // Each node that leads here must have reached the level named in its link. The first node has
    // none and is open from the start.
    if (rowOf("HomeInstitute", nodeId).froms.some(({ id, lv }) => this.levelOf(id) < lv)) refuse(ErrorCode.locked);
    // A step is found by the level the node has now. At the highest level no such row exists,
    // which is how the limit is noticed.
    const step =
      rowsOf("HomeInstituteUpgrade").find(({ cfgId, lv }) => cfgId === nodeId && lv === this.levelOf(nodeId)) ??
      refuse(ErrorCode.levelMax);
    // Payment comes after the refusals above, so a locked or finished node costs nothing.
    if (step.item) take(this.player, [step.item], Reason.HOME_INSTITUTE_UPGRADE);
    this.stepId = step.id;
    this.beginTime = this.player.clock.date();
    // Skips nothing, but sets the deadline and builds the answer that a speed-up would give.
    return this.speedUp(0);
  }

  /** Refuses when no research runs. */
  speedUp(milliseconds: number): HomeInstituteUpgradeResult {
    // Read before finish, which empties stepId; after that the step could no longer be asked for.
    const { id, cfgId, lv } = this.step;
    this.skipTime += milliseconds;
    if (this.endTime <= this.player.clock.date()) {
      this.finish();
      return { id: cfgId, level: lv + 1 };
    }
    // Set anew after each skip, because the end has moved. The answer names the step's id here,
    // but the node's id once the research is done.
    researched.set(this.player, this.endTime);
    return { upgradeCfgId: id, upgradeBeginTime: BigInt(this.beginTime), skipTime: BigInt(this.skipTime) };
  }

  /**
   * Called by the deadline and by speedUp. The step must be read first and the fields emptied
   * after, and the deed is reported last, when the new level already counts.
   */
  finish(): void {
    const { cfgId, lv } = this.step;
    this.levels.set(cfgId, lv + 1);
    this.stepId = this.beginTime = this.skipTime = this.adCount = 0;
    this.assistId = "";
    researched.clear(this.player);
    did(this.player, Deed.HOME_INSTITUTE_COMPLET);
  }

  /**
   * While node 43 goes from level 2 to 3, upgradeId is 43 and upgradeCfgId is 432. Both are 0 when
   * nothing runs.
   */
  tell(): HomeInstituteResult {
    return {
      itemMap: new Map([...this.levels].map(([id, level]) => [id, { id, level }])),
      additionMap: new Map([Effect.DIG_RECOVERY, Effect.DIG_CAPACITY].map((effect) => [effect, this.total(effect)])),
      upgradeId: this.isRunning ? this.step.cfgId : 0,
      upgradeCfgId: this.stepId,
      upgradeBeginTime: BigInt(this.beginTime),
      skipTime: BigInt(this.skipTime),
      adCount: this.adCount,
      familyAssistId: this.assistId,
    };
  }
}
playerPart("institute", Institute);

/**
 * How many milliseconds one ticket takes off.
 */
const ticketTime = (): number => globalParam().speedUpTicketTime * MINUTE;

serve(Home_Institute_Info_SubCMD, ({ institute }) => institute.tell());
serve(Home_Institute_Upgrade_New_SubCMD, ({ institute }, { value }) => institute.start(value));
serve(Home_Institute_Upgrade_SubCMD, ({ institute }, { value }) => {
  institute.start(value);
  return { value: true };
});

serve(Home_Institute_SpeedUpItem_SubCMD, (player, { value: tickets }) => {
  // Zero tickets would do nothing, and a negative count would put the end further off.
  if (tickets < 1) refuse(ErrorCode.failed);
  take(player, [item(Id.SPEED_UP_TICKET, tickets)], Reason.HOME_INSTITUTE_SPEED_UP_ITEM);
  return player.institute.speedUp(tickets * ticketTime());
});

/** Diamonds buy the whole rest, at the price of the tickets for it, and no more than that is taken. */
serve(Home_Institute_SpeedUpProp_SubCMD, (player, { list = [] }) => {
  // Asking for the end time refuses if no research runs, before any price is reckoned.
  const left = player.institute.endTime - player.clock.date();
  // A begun ticket counts in full: if a ticket were worth 5 minutes, 12 minutes left would cost
  // three.
  const price = Math.ceil(left / ticketTime()) * Number(rowOf("GeneralItem", Id.SPEED_UP_TICKET).price?.buy.itemCount);
  if (!list.some(({ itemId, itemCount = 0n }) => itemId === Id.DIAMOND && itemCount >= price)) refuse(ErrorCode.failed);
  take(player, [item(Id.DIAMOND, price)], Reason.HOME_INSTITUTE_SPEED_UP_ITEM);
  // Skipping exactly what was left brings the end to the time just read, so the research finishes
  // within this call.
  return player.institute.speedUp(left);
});

onAd(AdProfitEnum.RESEARCH_ACCELERATION, (player, { profitCount }) => {
  // Counted before the speed-up, since that may finish the research and reset the count. The other
  // way round, the next research would begin with 1.
  player.institute.adCount++;
  push(player, Home_Institute_SpeedUpAd_SubCMD, player.institute.speedUp(profitCount * MINUTE));
});

propertySource(({ institute }) => ({
  ...byRows([...institute.levels].map(([id, level]) => [rowOf("HomeInstitute", id), level])),
  properties: institute.gains(Effect.PROPERTY),
}));

/** The first rows are done, the fork of the fourth is begun, and its middle is being researched. */
veteranShare("research", (player) => {
  const { institute } = player;
  for (const { id, count, levelLimit } of rowsOf("HomeInstitute")) {
    // Rows one and two get the full level and row three gets 4. In the fourth, columns 1, 3 and 5
    // come to levels 1, 2 and 3.
    if (count.y <= 4) institute.levels.set(id, count.y <= 2 ? levelLimit : count.y === 3 ? 4 : Math.ceil(count.x / 2));
  }
  // Granted before the start, which takes 120 of them for the third level of node 43.
  grantQuietly(player, [item(Id.FOSSIL, 900)], 0);
  // Finds the first node in the table with this effect, the middle one of the fourth row. Its only
  // forerunner stands at 4, above the 2 it needs, so the start is not refused as locked.
  institute.start(rowsOf("HomeInstitute").find(({ logicId }) => logicId === Effect.DIG_CAPACITY)!.id);
});
