import { CopyTypeEnum } from "../../../config/openEnums.ts";
import { battleType } from "../../manager/battleKinds.ts";
import { battleModels } from "../../manager/battleModels.ts";
import { MapEnum } from "../../world/mapKinds.ts";
import { CopyData } from "./CopyData.ts";
import { CopyMap } from "./CopyMap.ts";
import { announceResult } from "./copyEvents.ts";
import { atFirstMonster } from "./targets.ts";

/** The trial of a class transfer: the first wave of its tollgate and no other, without a verdict. */
export class FactionTransferMap extends CopyMap {
  constructor() {
    super({
      kind: MapEnum.FactionTransfer,
      battleKind: battleType.FACTION_TRANSFER_BOSS,
      lastsWithTeam: true,
      exitTimer: "_delayChangeMapTask_FactionTransferMap",
      dropsAssistant: true,
      aiming: atFirstMonster,
    });
  }

  get FactionTransferData(): CopyData {
    return this.data;
  }

  /** The highest tollgate of the progress is itself the one to fight. */
  protected override createData(): CopyData {
    const progress = battleModels.CopyModel.getCopyElementResultById(CopyTypeEnum.FACTION_TRANSFER);
    return new CopyData(progress?.maxTollgateId ?? 0);
  }

  protected override report(won: boolean): void {
    announceResult(won);
  }
}
