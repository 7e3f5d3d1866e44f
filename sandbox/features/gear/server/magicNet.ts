import { FunctionOpenEnum as Feature } from "../../../../src/config/enums.ts";
import * as cmd from "../../../../src/net/commands/mounts.ts";
import {
  Deed,
  gateLevel,
  grant,
  inform,
  item,
  type Player,
  passGate,
  playerPart,
  propertySource,
  push,
  Reason,
  reached,
  rowOf,
  rowsOf,
  serve,
  shows,
  type TableRow,
  townsmanShare,
  veteranShare,
} from "../../../server/index.ts";
import { Ball, SILK } from "../rows/magicNet.ts";
import { Gear, type GearKind, pairsOf, payTowards, serveGear } from "./Gear.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly magicNet: MagicNet;
  }
}

const kind: GearKind<TableRow<"MagicNetBall">> = {
  rows: () => rowsOf("MagicNetBall"),
  fragmentOf: (row) => row.itemId,
  skills: {
    passivesOf: (row) => row.equipPassives,
    announce: (player, value) => push(player, cmd.magicNetCommands[50], { value }),
  },
  starTable: "MagicNetBallUpgrade",
  firstStar: 1,
  seniorGate: Feature.MAGIC_NET,
  reasons: { unlock: Reason.MAGIC_NET_SENIOR_UNLOCK, star: Reason.MAGIC_NET_SENIOR_UPGRADE },
};

export class MagicNet extends Gear<TableRow<"MagicNetBall">> {
  level = 1;
  smithCount = 0;

  get kind() {
    return kind;
  }

  protected isReached({ unlockLevel }: TableRow<"MagicNetBall">): boolean {
    return unlockLevel <= this.level;
  }

  standAt(level: number): void {
    this.level = level;
    reached(this.player, Deed.MAGIC_NET_LV, level);
  }

  get upgradeInfo() {
    return { level: this.level, smithCount: this.smithCount };
  }

  smith(count?: number) {
    passGate(this.player, Feature.MAGIC_NET);
    const cost = rowOf("MagicNetUpgrade", this.level).upgradeItem;
    this.smithCount = payTowards(this.player, { cost, paid: this.smithCount, count, reason: Reason.MAGIC_NET_SMITH });
    if (this.smithCount === 0) this.standAt(this.level + 1);
    return this.upgradeInfo;
  }
}
playerPart("magicNet", MagicNet);

const infoOf = ({ magicNet }: Player) => ({
  curId: magicNet.wornId,
  upgradeInfo: magicNet.upgradeInfo,
  hasSeniorMap: magicNet.described,
  curIdUseSkill: magicNet.skillId,
});

inform((player) => ({ magicNet: infoOf(player) }));
serve(cmd.MagicNet_Info_CMD, infoOf);
serveGear(({ magicNet }) => magicNet, {
  wear: cmd.MagicNet_Ride_CMD,
  takeOff: cmd.MagicNet_CancelRide_CMD,
  unlock: cmd.MagicNet_SeniorUnlock_CMD,
  addStar: cmd.MagicNet_SeniorUpgrade_CMD,
  useSkill: cmd.magicNetCommands[8],
  dropSkill: cmd.magicNetCommands[9],
});
serve(cmd.MagicNet_Smith_CMD, ({ magicNet }) => magicNet.smith(1));
serve(cmd.MagicNet_SmithOneKey_CMD, ({ magicNet }) => magicNet.smith());

propertySource(({ magicNet }) => {
  const { properties, propertiesHigh } = rowOf("MagicNetUpgrade", magicNet.level);
  return magicNet.contribution(pairsOf([...properties, ...propertiesHigh].filter(({ v }) => v > 0)));
});

shows({ figure: ({ magicNet }) => ({ magicNetId: magicNet.wornId }) });

veteranShare("magic net", (player) => {
  const { magicNet } = player;
  magicNet.standAt(9);
  magicNet.smithCount = 6;
  magicNet.season(Ball.MOON, Ball.EMBER, Ball.BURR);
  grant(player, [item(SILK, 60)]);
});

townsmanShare("magic net", ({ magicNet, role }) => {
  const beyond = role.level - gateLevel(Feature.MAGIC_NET);
  if (beyond < 0) return;
  magicNet.standAt(Math.min(rowsOf("MagicNetUpgrade").length, 1 + Math.floor(beyond / 4)));
  if (magicNet.has(Ball.DEWDROP)) magicNet.wear(Ball.DEWDROP);
  magicNet.collectSome();
  // A net is wider than its rider, so a raid in which everybody had one out would show little else.
  if (beyond % 4 > 0) magicNet.wornId = 0;
});
