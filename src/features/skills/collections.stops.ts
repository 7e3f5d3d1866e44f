/*
 * Registers the places in the skill and partner windows that the sandbox tour visits. A stop gives
 * the way there as names to tap, with pauses or functions in between, and may choose another
 * account or change the player's server state beforehand. Windows reached from the guard lobby and
 * the first guided put-on have stops as well. Plan rows, which no window shows, are placed into an
 * opened screen by a helper.
 */
import { Deed, grant, item, rowOf, rowsOf } from "../../../sandbox/server/index.ts";
import { cardItem } from "../../../sandbox/tables/world/battle/collections.ts";
import { Partner, Skill } from "../../../sandbox/tables/world/battle/ids.ts";
import { partnerItem } from "../../../sandbox/tables/world/battle/partners.ts";
import { toGuardLobby } from "../../../sandbox/tour/copies.ts";
import { pause, type StopOptions, stop } from "../../../sandbox/tour/stop.ts";
import type { CellClass } from "../../framework/mvc/UIController.ts";
import { FunctionOpenEnum as Feature, Node, type UIController } from "../../game/kit.ts";
import { PLAN_IDS } from "./collection/CollectionModel.ts";
import { PartnerPlanItemController, SkillPlanItemController } from "./plans/PlanItem.ts";
import { type PartnerView, ProxyPartner } from "./screen/PartnerWindow.ts";
import { ProxySkill, type SkillView } from "./screen/SkillWindow.ts";

/**
 * Common beginnings, spread into the longer ways below; a renamed button in the lobby needs a
 * change only here.
 */
const toSkills = ["menuBtnItemRole", "skillToggle"];
const toPartners = ["menuBtnItemPartner"];

stop("SkillView", { way: toSkills });
stop("SkillView of a new hero", {
  account: "newcomer",
  // The level comes from the table's first opening condition, so the stop follows the table when
  // that changes. `void` drops the assigned value.
  player: ({ role }) => void (role.level = Number(rowOf("FunctionOpen", Feature.FACTION).openConditions[0]?.param)),
  way: toSkills,
});
// While a slot is being chosen the mask lies over other buttons, so that covering is expected
// here.
stop("SkillView choosing a slot", { way: [...toSkills, "putOnBtn"], allow: [/covered by SkillView.maskBtn/] });
stop("SkillView with its plans", {
  way: [...toSkills, "PlantDropdownBtn_VButton"],
  allow: [/covered by SkillView.dropDownContent/],
});
// The number in brackets picks one among several nodes of the same name.
stop("SkillDetailsView", { way: [...toSkills, "clickBtn[1]"] });
stop("SkillDetailsView at the top level", { way: [...toSkills, "slotBtn"] });
stop("SkillDetailsView not owned", { way: [...toSkills, "clickBtn[12]"] });
stop("StrengthenRewardsView", { way: [...toSkills, "strengthenOneKeyBtn"] });
stop("SkillSettingView", { way: [...toSkills, "settingBtn"] });
stop("SkillSettingListView", { way: [...toSkills, "settingBtn", "delayBtn[5]"] });

stop("PartnerView", { way: toPartners });
stop("PartnerView in the second plan", { way: [...toPartners, "PlantDropdownBtn_VButton", "PlantDropdownItem_2"] });
stop("PartnerDetailsView", { way: [...toPartners, "slotBtn"] });
stop("StrengthenRewardsView of few", {
  player: ({ partners }) => {
    // All owned partners but the first four are put one level below the top, so each of these has
    // a single level left to gain.
    for (const { id } of partners.owned.slice(4)) partners.levels.set(id, partners.topLevel - 1);
  },
  way: [...toPartners, "strengthenOneKeyBtn"],
});

const toGuards = [...toGuardLobby, "partnerBtn"];
stop("SelectPartnerView", { way: toGuards });
stop("PartnerDetailsView of a guard", { way: [...toGuards, "clickBtn[10]"] });

/** No window lists whole plans, so here their rows take the place of a screen's cells. */
function showPlans(
  screen: UIController<SkillView | PartnerView>,
  Row: CellClass<SkillPlanItemController | PartnerPlanItemController>,
): void {
  const { listView } = screen.view;
  // Empties the list first, so that its own cells don't lie among the plan rows.
  listView.numItems = 0;
  const host = new Node("Plans");
  listView.node.addChild(host);
  // The host node is made here and not by the window, so it has to be removed together with the
  // screen.
  screen.onDispose(() => host.destroy());
  screen.fillChildren(host, PLAN_IDS, Row, (row, planId) => {
    // Centred on the second plan: plan 1 sits at 156, plan 2 at 0 and plan 3 at -156.
    row.node.setPosition(0, 156 * (2 - planId));
    row.initView(planId);
  });
}

stop("SkillView with plan rows", {
  way: [() => ProxySkill.Open((screen) => showPlans(screen, SkillPlanItemController))],
});
stop("PartnerView with plan rows", {
  way: [() => ProxyPartner.Open((screen) => showPlans(screen, PartnerPlanItemController))],
});

/**
 * Put after each tap of the guided way: two names become name, pause, name, pause.
 */
const aMoment = pause(0.8);

/** A hero at the mission that asks for the first put-on, with something to put on. */
const firstPutOn = (goal: Deed, itemId: number, way: readonly string[]): StopOptions => ({
  way: ["NoticeView/BtnClose", ...way.flatMap((name) => [name, aMoment])],
  account: "newcomer",
  popUps: true,
  player(player) {
    player.role.level = 5;
    player.idle.standAt(103);
    // Finds the mission by its goal instead of a fixed id. The table must hold one for that goal,
    // or reading `id` fails.
    player.mainMission.id = rowsOf("MainMission").find(({ logicId }) => logicId === goal)!.id;
    grant(player, [item(itemId, 1)]);
  },
});

stop("GuideView at the first skill", firstPutOn(Deed.SKILL_ON, cardItem(Skill.BEES), toSkills));
stop("GuideView at the first partner", firstPutOn(Deed.PARTNER_ON, partnerItem(Partner.OTTER), toPartners));
