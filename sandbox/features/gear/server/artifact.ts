import { FunctionOpenEnum as Feature } from "../../../../src/config/enums.ts";
import * as cmd from "../../../../src/net/commands/artifacts.ts";
import {
  byFormulas,
  Deed,
  ErrorCode,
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
  refuse,
  rowOf,
  rowsOf,
  serve,
  shows,
  type TableRow,
  townsmanShare,
  veteranShare,
} from "../../../server/index.ts";
import { WAX } from "../../../tables/world/items/currencies.ts";
import { Artifact } from "../../../tables/world/looks/ids.ts";
import { DONE, Gear, type GearKind, payTowards, serveGear } from "./Gear.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly artifacts: Artifacts;
  }
}

const GENERAL = Artifact.LANTERN;

const kind: GearKind<TableRow<"Artifact">> = {
  rows: () => rowsOf("Artifact"),
  fragmentOf: (row) => row.itemStarCondition,
  skills: {
    passivesOf: (row) => [row.wearPassives],
    announce: (player, value) => push(player, cmd.artifactCommands[50], { value }),
  },
  starTable: "ArtifactUpStar",
  firstStar: 0,
  seniorGate: Feature.ARTIFACT_SENIOR_SYS,
  reasons: { unlock: Reason.ARTIFACT_UNLOCK, star: Reason.ARTIFACT_UPSTAR },
};

export class Artifacts extends Gear<TableRow<"Artifact">> {
  /** Of the general one. */
  level = 1;
  levelExp = 0;

  get kind() {
    return kind;
  }

  protected isReached({ unlockCondition }: TableRow<"Artifact">): boolean {
    return this.level >= unlockCondition;
  }

  standAt(level: number): void {
    this.level = level;
    reached(this.player, Deed.ARTIFACT_LV, level);
  }

  element(cfgId: number) {
    const { level, levelExp } = cfgId === GENERAL ? this : { level: 1, levelExp: 0 };
    return { cfgId, level, levelExp, star: this.stars.get(cfgId) ?? 0 };
  }

  feed(itemId: number, count: number): void {
    passGate(this.player, Feature.ARTIFACT_SYS);
    const cost = rowOf("ArtifactUpGrade", this.level).itemData;
    if (cost && cost.itemId !== itemId) refuse(ErrorCode.failed);
    this.levelExp = payTowards(this.player, { cost, paid: this.levelExp, count, reason: Reason.ARTIFACT_UPLEVEL });
    if (this.levelExp === 0) this.standAt(this.level + 1);
  }
}
playerPart("artifacts", Artifacts);

const infoOf = ({ artifacts }: Player) => ({
  wearId: artifacts.wornId,
  hasArtifact: new Map([GENERAL, ...artifacts.stars.keys()].map((id) => [id, artifacts.element(id)])),
  curIdUseSkill: artifacts.skillId,
});

inform((player) => ({ artifactInfoResult: infoOf(player) }));
serve(cmd.Artifact_Info_SubCMD, infoOf);
serve(cmd.Artifact_Wear_SubCMD, ({ artifacts }, { value = 0 }) => {
  artifacts.wear(value);
  return { value };
});
serveGear(({ artifacts }) => artifacts, {
  takeOff: cmd.Artifact_UnWear_SubCMD,
  useSkill: cmd.artifactCommands[7],
  dropSkill: cmd.artifactCommands[8],
});
serve(cmd.Artifact_Upgrade_SubCMD, ({ artifacts }, { artifactId, propParam }) => {
  if (artifactId !== GENERAL) refuse(ErrorCode.failed);
  artifacts.feed(propParam?.id ?? 0, propParam?.count ?? 0);
  return artifacts.element(GENERAL);
});
serve(cmd.Artifact_UpStar_SubCMD, ({ artifacts }, { value = 0 }) => {
  artifacts.addStar(value);
  return DONE;
});
serve(cmd.Artifact_UnLock_SubCMD, ({ artifacts }, { value = 0 }) => {
  artifacts.unlock(value);
  return artifacts.element(value);
});

propertySource(({ artifacts }) => {
  const { propertyFormula, propertyFormulaHigh } = rowOf("ArtifactUpGrade", artifacts.level);
  const properties = byFormulas([...propertyFormula, ...propertyFormulaHigh], artifacts.level);
  return artifacts.contribution(properties.filter(([, value]) => value > 0));
});

shows({ figure: ({ artifacts }) => ({ artifactId: artifacts.wornId }) });

// He wears none, so that his weapon shows.
veteranShare("artifacts", (player) => {
  const { artifacts } = player;
  artifacts.standAt(16);
  artifacts.levelExp = 7;
  artifacts.season(Artifact.DANDELION, Artifact.BLOSSOM, Artifact.TORCH);
  grant(player, [item(WAX, 60)]);
});

townsmanShare("artifacts", ({ artifacts, role, dice }) => {
  const beyond = role.level - gateLevel(Feature.ARTIFACT_SYS);
  if (beyond < 0) return;
  artifacts.standAt(Math.min(rowsOf("ArtifactUpGrade").length, 1 + Math.floor(beyond / 2)));
  if (artifacts.has(GENERAL) && dice.chance(1, 3)) artifacts.wear(GENERAL);
  artifacts.collectSome();
});
