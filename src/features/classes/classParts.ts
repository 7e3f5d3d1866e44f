/** What several windows show of a class in the same way. */
import type { Faction } from "../../config/records/classes.ts";
import {
  DataCache,
  Label,
  models,
  Node,
  ResHelper,
  texts,
  type UIController,
  type VirtualList,
} from "../../game/kit.ts";
import { describeClassSkill, FactionSkillItemController } from "./FactionSkillItem.ts";

/** So many places always show, the empty ones locked. */
const PASSIVE_PLACES = 5;

/**
 * The same three names as in ClassSkillView, here in the form that viewOf takes. Change both
 * together, or views built from these fields no longer suit showClassSkill.
 */
export const classSkillFields = { factionSkillItem: Node, skillNameLabel: Label, skillDescLabel: Label };

interface ClassSkillView {
  readonly factionSkillItem: Node;
  readonly skillNameLabel: Label;
  readonly skillDescLabel: Label;
}

/**
 * The default is read on each call, so leaving gender out follows the player's current one.
 */
export const rolePicture = ({ showRole }: Faction, gender = models.LoginModel.gender): string =>
  ResHelper.getRoleShowImgPath(showRole, gender);

export function showPassives(
  owner: Pick<UIController, "fillList">,
  list: VirtualList,
  { passiveSkills }: Faction,
): void {
  // A count is passed, not an array, so the callback gets bare indexes. With two passives, places
  // 0 and 1 get their ids, and places 2 to 4 get 0 and show as locked.
  owner.fillList(list, PASSIVE_PLACES, FactionSkillItemController, (cell, index) =>
    cell.onInitView(passiveSkills[index] ?? 0, true, true, index),
  );
}

export function showClassSkill(
  owner: Pick<UIController, "nested"> & { readonly view: ClassSkillView },
  { activeSkills: [skillId = 0] }: Faction,
  clickable = false,
): void {
  // A class without active skills yields id 0. If no row is found, both texts are emptied so that
  // a previous class's words don't remain.
  const { view } = owner;
  const skill = DataCache.tables.TbActiveSkill.get(skillId);
  view.skillNameLabel.string = skill ? texts.get(skill.nameId) : "";
  view.skillDescLabel.string = skill ? describeClassSkill(skill) : "";
  owner.nested(view.factionSkillItem, FactionSkillItemController).onInitView(skillId, false, clickable);
}
