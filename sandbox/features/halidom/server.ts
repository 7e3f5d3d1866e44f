// Relics: each is found once, counts for being owned, and lends its passive while the plan in use holds it.
import { FunctionOpenEnum as Feature } from "../../../src/config/enums.ts";
import { GarmentPlanType } from "../../../src/config/openEnums.ts";
import {
  Halidom_ChangePlan_SubCMD,
  Halidom_FindHalidom_SubCMD,
  Halidom_Info_SubCMD,
  Halidom_PutOnHalidom_SubCMD,
  Halidom_RenamePlan_SubCMD,
  Halidom_UpHalidom_SubCMD,
} from "../../../src/net/commands/souls.ts";
import type { HalidomInfoResult } from "../../../src/net/messages/relics.ts";
import {
  byRows,
  Deed,
  ErrorCode,
  grantQuietly,
  inform,
  item,
  PlayerPart,
  passGate,
  playerPart,
  propertySource,
  Reason,
  reached,
  refuse,
  rowOf,
  rowsOf,
  serve,
  shows,
  take,
  townsmanShare,
  veteranShare,
} from "../../server/index.ts";
import { OLD_MAP, POLISH } from "./rows.ts";

declare module "../../server/game/Player.ts" {
  interface Player {
    readonly relics: Relics;
  }
}

const SLOTS = 7;
const LONGEST_NAME = 8;

/**
 * `slots` holds relic ids at the index position - 1, and 0 where nothing is worn.
 */
interface Plan {
  name: string;
  slots: number[];
}

/**
 * A relic is owned exactly when `levels` has an entry for it, from level 1 on. The requests, the
 * shares and the properties below all work on this one state.
 */
class Relics extends PlayerPart {
  levels = new Map<number, number>();
  /** Only those that were ever touched; the client adds the others itself. */
  plans = new Map<number, Plan>();
  planId = 1;

  /**
   * The plan in use may not have been touched yet, and then nothing is worn.
   */
  get worn(): number[] {
    return this.plans.get(this.planId)?.slots.filter((id) => id !== 0) ?? [];
  }

  /**
   * The check comes before the entry is made, so `plans` holds only indices that the table knows.
   * Callers get the stored plan itself and change it in place.
   */
  plan(id: number): Plan {
    const isKnown = rowsOf("GarmentPlan").some(
      (row) => row.planType === GarmentPlanType.HALIDOM && row.planIndex === id,
    );
    if (!isKnown) refuse(ErrorCode.failed);
    if (!this.plans.has(id)) this.plans.set(id, { name: "", slots: Array<number>(SLOTS).fill(0) });
    return this.plans.get(id)!;
  }

  /** Missions ask how many relics have reached a level. */
  setLevel(id: number, level: number): void {
    // The new level is stored before the count, so this relic is counted too. A step from 4 to 6
    // reports level 5 and then level 6, each with the number of relics that have come at least
    // that far.
    const before = this.levels.get(id) ?? 0;
    this.levels.set(id, level);
    for (let passed = before + 1; passed <= level; passed++) {
      reached(
        this.player,
        Deed.HALIDOM_LV,
        [...this.levels.values()].filter((other) => other >= passed).length,
        passed,
      );
    }
  }

  /** The plain ones tend to turn up first. */
  find(): number {
    // Each step of quality divides a relic's weight by three. At least one relic must be left: the
    // request to find one makes sure of that through the price.
    const left = rowsOf("Halidom").filter(({ id }) => !this.levels.has(id));
    const { id } = this.player.dice.weighted(left, ({ quality }) => 3 ** (6 - quality));
    this.setLevel(id, 1);
    return id;
  }

  putOn(id: number, planId = this.planId): void {
    if (!this.levels.has(id)) refuse(ErrorCode.notOwned);
    // A relic fits only the slot of its own position, and replaces what was there.
    this.plan(planId).slots[rowOf("Halidom", id).position - 1] = id;
  }

  tell(): HalidomInfoResult {
    return {
      curPlan: this.planId,
      planMap: new Map(
        [...this.plans].map(([planId, { name, slots }]) => [
          planId,
          { planId, planName: name, halidomConfigId: slots },
        ]),
      ),
      hasHalidomMap: new Map([...this.levels].map(([cfgId, level]) => [cfgId, { cfgId, level }])),
    };
  }
}
playerPart("relics", Relics);

inform(({ relics }) => ({ halidomInfoResult: relics.tell() }));
serve(Halidom_Info_SubCMD, ({ relics }) => relics.tell());

serve(Halidom_ChangePlan_SubCMD, ({ relics }, { value: planId }) => {
  // Called for its check: an unknown plan is refused before `planId` changes.
  relics.plan(planId);
  relics.planId = planId;
  return { value: true };
});

serve(Halidom_RenamePlan_SubCMD, ({ relics }, { planId = 0, name = "" }) => {
  if (name.trim() === "" || name.length > LONGEST_NAME) refuse(ErrorCode.nameRefused);
  relics.plan(planId).name = name;
  return { value: true };
});

serve(Halidom_PutOnHalidom_SubCMD, ({ relics }, { id = 0, planId = 0 }) => {
  relics.putOn(id, planId);
  return { value: true };
});

// Both requests name a price. It is the table's that is taken.
serve(Halidom_FindHalidom_SubCMD, (player) => {
  const { relics } = player;
  passGate(player, Feature.HALIDOM_SYS);
  // The count of owned relics picks the price, so it has to be read before `find` raises it. With
  // all of them owned the row has no price, and the request ends before anything is taken or
  // drawn.
  take(player, [rowOf("HalidomDraw", relics.levels.size).itemData ?? refuse(ErrorCode.usedUp)], Reason.FIND_HALIDOM);
  relics.find();
  return relics.tell();
});

serve(Halidom_UpHalidom_SubCMD, (player, { id = 0 }) => {
  const level = player.relics.levels.get(id) ?? refuse(ErrorCode.notOwned);
  // The missing price at the top level is the only thing that stops the climb here.
  take(player, [rowOf("HalidomUpGrade", level).itemData ?? refuse(ErrorCode.levelMax)], Reason.UP_HALIDOM);
  player.relics.setLevel(id, level + 1);
  return { cfgId: id, level: level + 1 };
});

// Every owned relic counts with its level, but only those worn in the plan in use lend their
// passive.
propertySource(({ relics: { levels, worn } }) => ({
  ...byRows([...levels].map(([id, level]) => [rowOf("Halidom", id), level])),
  passiveSkills: worn.map((id) => [rowOf("Halidom", id).wearPassiveSkill, levels.get(id) ?? 1] as const),
}));

// `worn` keeps the order of the slots, so this is the relic in the highest filled one, or 0.
shows({ card: ({ relics }) => ({ halidomId: relics.worn.at(-1) ?? 0 }) });

/** One slot waits for its relic, and for one there is none yet. */
veteranShare("relics", (player) => {
  const { relics } = player;
  for (const [id, level] of [
    [1, 6],
    [2, 3],
    [4, 8],
    [6, 4],
    [8, 5],
    [12, 7],
    [15, 2],
    [16, 1],
    [17, 3],
    [31, 2],
    [34, 5],
  ] as const) {
    relics.setLevel(id, level);
  }
  // `putOn` refuses what is not owned, so the levels are set first. These go to slots 1, 2, 3 and
  // 7, and 28 to slot 6. Relics 16 and 17 leave slot 4 waiting, and slot 5, with ids 21 to 25, has
  // none.
  for (const id of [4, 8, 15, 34]) relics.putOn(id);
  relics.setLevel(28, 4);
  relics.putOn(28);
  grantQuietly(player, [item(OLD_MAP, 18), item(POLISH, 400)], 0);
});

townsmanShare("relics", ({ relics, role }) => {
  // One relic at level 26 and one more for every 8 levels: level 42 gives three. Two for the same
  // slot leave only the later one worn.
  for (let level = 26; level <= role.level; level += 8) relics.putOn(relics.find());
});
