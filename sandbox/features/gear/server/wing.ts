import { FunctionOpenEnum as Feature } from "../../../../src/config/enums.ts";
import { backCommands } from "../../../../src/net/commands/mounts.ts";
import {
  ErrorCode,
  gateLevel,
  grant,
  inform,
  item,
  type Player,
  passGate,
  playerPart,
  propertySource,
  Reason,
  refuse,
  rowOf,
  rowsOf,
  serve,
  shows,
  type TableRow,
  townsmanShare,
  veteranShare,
} from "../../../server/index.ts";
import { Wing } from "../../../tables/world/looks/ids.ts";
import { DOWN, wingProperties } from "../rows/wing.ts";
import { Gear, type GearKind, pairsOf, payTowards, serveGear } from "./Gear.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly wings: Wings;
  }
}

const kind: GearKind<TableRow<"Back">> = {
  rows: () => rowsOf("Back"),
  fragmentOf: (row) => row.itemId,
  starTable: "BackSeniorUpgrade",
  firstStar: 0,
  seniorGate: Feature.BACK,
  reasons: { unlock: Reason.BACK_SENIOR_UPGRADE, star: Reason.BACK_SENIOR_UPGRADE },
};

const allAt = (level: number) =>
  new Map<number, { level: number; progress: number }>(
    [...wingProperties.keys()].map((type) => [type, { level, progress: 0 }]),
  );
const stepOf = (type: number, level: number) => rowOf("BackUpgrade", level).item.get(type) ?? refuse(ErrorCode.failed);

export class Wings extends Gear<TableRow<"Back">> {
  properties = allAt(1);

  get kind() {
    return kind;
  }

  protected isReached({ unlockLevel }: TableRow<"Back">): boolean {
    return [...this.properties.values()].every(({ level }) => level >= unlockLevel);
  }

  standAt(level: number): void {
    this.properties = allAt(level);
  }

  upgrade(type: number, count: number) {
    passGate(this.player, Feature.BACK);
    const { level, progress: paid } = this.properties.get(type) ?? refuse(ErrorCode.failed);
    const progress = payTowards(this.player, {
      cost: stepOf(type, level).upgradeItem,
      paid,
      count,
      reason: Reason.BACK_UPGRADE,
    });
    const property = { level: progress ? level : level + 1, progress };
    this.properties.set(type, property);
    return property;
  }
}
playerPart("wings", Wings);

const infoOf = ({ wings }: Player) => ({
  curId: wings.wornId,
  upgradeInfoMap: wings.properties,
  itemMap: new Map([...wings.stars].map(([id, star]) => [id, { star }])),
});

inform((player) => ({ backInfoDto: infoOf(player) }));
serve(backCommands[1], infoOf);
serveGear(({ wings }) => wings, { wear: backCommands[2], takeOff: backCommands[3] });
serve(backCommands[4], ({ wings }, { values: [type = 0, count = 0] = [] }) => wings.upgrade(type, count));
serve(backCommands[8], ({ wings }, { value: id = 0 }) => {
  const { star } = wings.stars.has(id) ? wings.addStar(id) : wings.unlock(id);
  return { star };
});

propertySource(({ wings }) => {
  const properties = [...wings.properties].map(([type, { level }]) => stepOf(type, level).property);
  return wings.contribution(pairsOf(properties.filter(({ v }) => v > 0)));
});

shows({ figure: ({ wings }) => ({ backId: wings.wornId }) });

veteranShare("wings", (player) => {
  const { wings } = player;
  wings.standAt(12);
  wings.season(Wing.SWAN, Wing.BAT, Wing.EMBER);
  wings.wear(Wing.MOTH);
  grant(player, [item(DOWN, 60)]);
});

townsmanShare("wings", ({ wings, role }) => {
  const beyond = role.level - gateLevel(Feature.BACK);
  if (beyond < 0) return;
  wings.standAt(Math.min(rowsOf("BackUpgrade").length, 1 + Math.floor(beyond / 2)));
  wings.wornId = wings.owned.at(-1)?.id ?? 0;
  wings.collectSome();
});
