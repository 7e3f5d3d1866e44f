import { DataCache } from "../../config/DataCache.ts";
import { ResHelper } from "../../framework/assets/ResHelper.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleConvert } from "../manager/BattleConvert.ts";
import { battleType } from "../manager/battleKinds.ts";
import { filesOf } from "./figure/looks.ts";

/** Keeps the party that entered last on this device. */
const LAST_PARTY = "lastParty";

/**
 * What the player's hero, his partners and the bar with his skills are drawn from. That is noted, since who enters here is likely to
 * enter again.
 */
export function picturesOfParty(): string[] {
  const { soliderFigure, gender, partners, activeSkills } = BattleConvert.GetMyPlayerSoliderData(battleType.HANG_UP);
  // A partner whose model the tables lack has a blank one.
  const paths = partners.map(({ modelConfig }) => modelConfig.assetPath).filter(Boolean);
  for (const { id } of activeSkills) {
    const skill = DataCache.tables.TbActiveSkill.get(id);
    if (skill) paths.push(ResHelper.getSkillItemPath(skill.icon), ResHelper.getSkillBorderPath(skill.quality));
  }
  if (soliderFigure) paths.unshift(...filesOf(soliderFigure, gender));
  vemo.storage.set(LAST_PARTY, paths.join(), false);
  return paths;
}

/** Before a hero is known, of the party that is likely. */
export const picturesOfLastParty = (): string[] => vemo.storage.get(LAST_PARTY, "", false).split(",").filter(Boolean);
