import { FunctionOpenEnum as Feature, GeneralItemId as Id } from "../../../../src/config/enums.ts";
import * as cmd from "../../../../src/net/commands/mounts.ts";
import {
  Deed,
  ErrorCode,
  findRow,
  gateLevel,
  globalParam,
  grant,
  inform,
  item,
  onDeed,
  type Player,
  passGate,
  playerPart,
  propertySource,
  push,
  Reason,
  reached,
  refuse,
  rowOf,
  rowsOf,
  serve,
  shows,
  type TableRow,
  take,
  townsmanShare,
  veteranShare,
} from "../../../server/index.ts";
import { Mount } from "../../../tables/world/looks/ids.ts";
import { ENERGY_BERRY, HORSESHOE } from "../rows/mount.ts";
import { Gear, type GearKind, pairsOf, payTowards, serveGear } from "./Gear.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly mounts: Mounts;
  }
}

const FIELDS = [1, 2, 3];
const CERTAIN = 10_000;
/** With the first mount, enough for its first two stars. */
const WELCOME = [item(HORSESHOE, 7)];

const kind: GearKind<TableRow<"Mount">> = {
  rows: () => rowsOf("Mount"),
  fragmentOf: (row) => row.itemId,
  skills: {
    passivesOf: (row) => row.equipPassives,
    announce: (player, value) => push(player, cmd.mountCommands[51], { value }),
  },
  starTable: "MountUpgradeSenior",
  firstStar: 1,
  seniorGate: Feature.MOUNT_SENIOR,
  reasons: { unlock: Reason.SENIOR_UNLOCK, star: Reason.SENIOR_UPGRADE },
};

export class Mounts extends Gear<TableRow<"Mount">> {
  /** The row of the upgrade table; 0 before the first mount. */
  step = 0;
  smithCount = 0;
  readonly fields = new Map<number, number>();
  failCount = 0;
  readonly refits = new Map<number, { level: number; exp: number }>();

  get kind() {
    return kind;
  }

  get stage(): number {
    return findRow("MountUpgrade", this.step)?.stage ?? 0;
  }

  protected isReached({ unlockStage }: TableRow<"Mount">): boolean {
    return unlockStage <= this.stage;
  }

  standAt(step: number): void {
    this.step = step;
    reached(this.player, Deed.MOUNT_UPGRADE, step);
  }

  /** The newest normal mount. */
  saddleUp(): void {
    this.wear(this.owned.findLast(({ itemId }) => !itemId)!.id);
  }

  get upgradeInfo() {
    const { stage = 0, star = 0 } = findRow("MountUpgrade", this.step) ?? {};
    return { upgradeCfgId: this.step, stage, star, smithCount: this.smithCount };
  }

  smith(count?: number) {
    const cost = rowOf("MountUpgrade", this.step).upgradeItem;
    this.smithCount = payTowards(this.player, { cost, paid: this.smithCount, count, reason: Reason.MOUNT_SMITH });
    if (this.smithCount === 0) this.standAt(this.step + 1);
    return this.upgradeInfo;
  }

  /** Stops at the first success, since an answer names one field. */
  empower(attempts: number) {
    const { player } = this;
    passGate(player, Feature.MOUNT_EMPOWER);
    const levelOf = (field: number): number => this.fields.get(field) ?? 0;
    const open = FIELDS.filter((field) => rowOf("MountEmpower", levelOf(field)).upgradeItem);
    if (open.length === 0) refuse(ErrorCode.levelMax);
    const { successRate, failAddRate } = rowOf(
      "MountEmpowerRate",
      FIELDS.reduce((sum, field) => sum + levelOf(field), 0),
    );
    let failed = 0;
    while (failed < attempts && !player.dice.chance(successRate + failAddRate * (this.failCount + failed), CERTAIN))
      failed++;
    take(player, [item(ENERGY_BERRY, Math.min(attempts, failed + 1))], Reason.MOUNT_EMPOWER);
    this.failCount = failed === attempts ? this.failCount + failed : 0;
    if (failed === attempts) return { failCount: this.failCount };
    const fieldId = player.dice.pick(open);
    this.fields.set(fieldId, levelOf(fieldId) + 1);
    return { failCount: 0, fieldId, level: levelOf(fieldId) };
  }

  /** Guides that the top level leaves over stay in the backpack. */
  refit(id: number, guides: number) {
    passGate(this.player, Feature.MOUNT_REFIT);
    if (!this.has(id)) refuse(ErrorCode.notOwned);
    if (guides < 1) refuse(ErrorCode.failed);
    let { level, exp } = this.refits.get(id) ?? { level: 1, exp: 0 };
    const need = (): number => rowOf("MountRefitUpdate", level).count;
    if (need() === 0) refuse(ErrorCode.levelMax);
    let used = 0;
    for (; used < guides && need() > 0; used++) {
      exp += globalParam().mountRefitGuideExp;
      for (; need() > 0 && exp >= need(); level++) exp -= need();
    }
    take(this.player, [item(Id.MOUNT_REFIT_GUIDE, used)], Reason.MOUNT_REFIT);
    this.refits.set(id, { level, exp });
    return { id, level, exp };
  }
}
playerPart("mounts", Mounts);

const infoOf = ({ mounts }: Player) => ({
  curId: mounts.wornId,
  upgradeInfo: mounts.upgradeInfo,
  hasSeniorMountMap: mounts.described,
  empowerFieldMap: new Map([...mounts.fields].map(([fieldId, level]) => [fieldId, { fieldId, level }])),
  empowerFailCount: mounts.failCount,
  refitItemMap: new Map([...mounts.refits].map(([id, refit]) => [id, { id, ...refit }])),
  curIdUseSkill: mounts.skillId,
});

inform((player) => ({ mountInfo: infoOf(player) }));
serve(cmd.Mount_Info_CMD, infoOf);
serveGear(({ mounts }) => mounts, {
  wear: cmd.Mount_Ride_CMD,
  takeOff: cmd.Mount_CancelRide_CMD,
  unlock: cmd.Mount_SeniorUnlock_CMD,
  addStar: cmd.Mount_SeniorUpgrade_CMD,
  useSkill: cmd.mountCommands[11],
  dropSkill: cmd.mountCommands[12],
});
serve(cmd.Mount_Smith_CMD, ({ mounts }) => mounts.smith(1));
serve(cmd.Mount_SmithOneKey_CMD, ({ mounts }) => mounts.smith());
serve(cmd.Mount_Empower_CMD, ({ mounts }) => mounts.empower(1));
serve(cmd.Mount_EmpowerOneKey_CMD, ({ mounts, backpack }) => mounts.empower(Number(backpack.count(ENERGY_BERRY)) || 1));
serve(cmd.Mount_Refit_CMD, ({ mounts }, { values: [id = 0, guides = 0] }) => mounts.refit(id, guides));

onDeed((player, { deed, value }) => {
  if (deed !== Deed.GRADE || value < gateLevel(Feature.MOUNT_UPGRADE) || player.mounts.step > 0) return;
  player.mounts.standAt(1);
  player.mounts.saddleUp();
  grant(player, WELCOME);
  push(player, cmd.Mount_FunctionUnlocked_CMD, { value: player.mounts.wornId });
});

propertySource(({ mounts }) => {
  const step = findRow("MountUpgrade", mounts.step);
  return mounts.contribution(
    pairsOf([
      ...(step ? [...step.properties, ...step.stageProperties] : []),
      ...[...mounts.fields].flatMap(([field, level]) => rowOf("MountEmpower", level).propertyMap.get(field) ?? []),
      ...[...mounts.refits.values()].flatMap(({ level }) => rowOf("MountRefitUpdate", level).properties),
    ]),
  );
});

shows({
  figure: ({ mounts: { wornId } }) => ({ mountId: wornId, foundationId: findRow("Mount", wornId)?.foundationId ?? 0 }),
});

veteranShare("mounts", (player) => {
  const { mounts } = player;
  mounts.standAt(26);
  mounts.smithCount = 9;
  mounts.saddleUp();
  mounts.fields.set(1, 9).set(2, 12).set(3, 7);
  mounts.refits.set(Mount.FOX, { level: 4, exp: 20 }).set(mounts.wornId, { level: 2, exp: 10 });
  mounts.season(Mount.FOX, Mount.LADYBIRD, Mount.LEAF_CART);
  grant(player, [item(HORSESHOE, 180), item(ENERGY_BERRY, 24), item(Id.MOUNT_REFIT_GUIDE, 15)]);
});

townsmanShare("mounts", ({ mounts, role, dice }) => {
  const beyond = role.level - gateLevel(Feature.MOUNT_UPGRADE);
  if (beyond < 0) return;
  mounts.standAt(Math.min(rowsOf("MountUpgrade").length, 1 + Math.floor((beyond * dice.int(4, 7)) / 10)));
  mounts.saddleUp();
  // On a cart he would walk: no map draws it.
  mounts.collectSome(mounts.seniorRows.filter(({ foundationId }) => !foundationId));
});
