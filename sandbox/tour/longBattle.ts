// The game leaves the long director's slot empty, so tests and the tour fill it.
import { LongBattleDirector } from "../../src/battle/directors/long/LongBattleDirector.ts";
import { BattleManager } from "../../src/battle/manager/BattleManager.ts";
import { battleType } from "../../src/battle/manager/battleKinds.ts";
import { GetMyVideo } from "../../src/battle/manager/directorRecords.ts";

/** It holds until the logout. */
export function appointLong(): LongBattleDirector {
  const director = new LongBattleDirector();
  BattleManager.instance.appoint(battleType.LONG, director);
  return director;
}

/** The player must stand at a tollgate of `LONG_ROAD`. */
export function playLong(): LongBattleDirector {
  const director = appointLong();
  BattleManager.instance.play(battleType.LONG, GetMyVideo(battleType.LONG));
  return director;
}
