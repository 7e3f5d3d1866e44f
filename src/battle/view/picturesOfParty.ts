import { ResHelper } from "../../framework/assets/ResHelper.ts";
import { BattleConvert } from "../manager/BattleConvert.ts";
import { battleType } from "../manager/battleKinds.ts";
import { filesOf } from "./figure/looks.ts";

/** What the player's hero, his partners and the skills in the bar are drawn from. */
export function picturesOfParty(): string[] {
  const record = BattleConvert.GetMyPlayerSoliderData(battleType.HANG_UP);
  const { soliderFigure, gender, partners, activeSkills } = record;
  return [
    ...(soliderFigure ? filesOf(soliderFigure, gender) : []),
    ...partners.map(({ modelConfig }) => modelConfig.assetPath),
    ...activeSkills.flatMap(({ config }) =>
      config
        ? [ResHelper.getSkillItemPath(config.icon), ResHelper.getSkillBorderPath(config.quality)].map(
            (path) => `${path}/spriteFrame`,
          )
        : [],
    ),
  ];
}
