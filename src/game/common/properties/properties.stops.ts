import { stop, type Visit } from "../../../../sandbox/tour/stop.ts";
import { BattlePropertyType as Property } from "../../../config/enums.ts";
import { EquipHelper } from "./EquipHelper.ts";

const changes = [
  [Property.ATK, 128],
  [Property.HP, 12_345],
  [Property.ATK_CRIT_RATE, 125],
  [Property.DEF, -16],
] as const;

async function burst({ wait }: Visit): Promise<void> {
  for (const [type, value] of changes) {
    EquipHelper.addPropertyTips(type, value);
    await wait(0.16);
  }
}

stop("MainView with floating properties", { way: [burst] });
