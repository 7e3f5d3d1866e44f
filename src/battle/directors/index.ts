// Which director plays which kind of battle.
import { battleType } from "../manager/battleKinds.ts";
import { directorClasses } from "../manager/battleParts.ts";
import * as duels from "./DuelDirector.ts";
import "./long/WorldMapWindow.ts";
import * as copies from "./stages/copyDirectors.ts";
import * as bosses from "./stages/LevelBossDirector.ts";
import { PlotBattleDirector } from "./story/PlotBattleDirector.ts";
import "./story/PlotBattleWindow.ts";

// Runs on import and writes into the shared directorClasses table, so a lookup finds these classes
// only after this module has been evaluated. The satisfies clause lets the compiler check each key
// and class against the table's type while nothing is cast. The two imports without a name are
// there for what their modules do when they load. LONG gets no entry here, so the long battle's
// director has to be appointed elsewhere.
Object.assign(directorClasses, {
  [battleType.Plot]: PlotBattleDirector,
  [battleType.COPY1]: copies.Copy1BattleDirector,
  [battleType.COPY2]: copies.Copy2BattleDirector,
  [battleType.COPY3]: copies.Copy3BattleDirector,
  [battleType.COPY4]: copies.Copy4BattleDirector,
  [battleType.COPY5]: copies.Copy5BattleDirector,
  [battleType.SOUL_TOWER]: copies.SoulTowerBattleDirector,
  [battleType.FACTION_TRANSFER_BOSS]: copies.FactionTransferBossBattleDirector,
  [battleType.MULTI_BOSS]: bosses.WorldBossBattleDirector,
  [battleType.FAMILY_BOSS]: bosses.FamilyBossBattleDirector,
  [battleType.FAMILY_MULTI_BOSS]: bosses.FamilyMultiBossBattleDirector,
  [battleType.PVP]: duels.PvpBattleDirector,
  [battleType.LadderPvp]: duels.LadderPvpBattleDirector,
  [battleType.FARM_PVP]: duels.FarmPvpBattleDirector,
  [battleType.SLAVE_PVP]: duels.SlavePvpBattleDirector,
  [battleType.PARK_PVP]: duels.ParkPvpBattleDirector,
} satisfies Partial<typeof directorClasses>);
