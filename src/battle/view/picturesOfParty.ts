import { BattleConvert } from "../manager/BattleConvert.ts";
import { battleType } from "../manager/battleKinds.ts";
import { filesOf } from "./figure/looks.ts";

/** What the player's hero and his partners are drawn from. */
export function picturesOfParty(): string[] {
  const { soliderFigure, gender, partners } = BattleConvert.GetMyPlayerSoliderData(battleType.HANG_UP);
  const ofPartners = partners.map(({ modelConfig }) => modelConfig.assetPath);
  return soliderFigure ? [...filesOf(soliderFigure, gender), ...ofPartners] : ofPartners;
}
