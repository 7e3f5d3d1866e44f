/*
 * Registers the stops of the tour through the family's windows, from the hall and the application
 * page to the shop. The ways extend each other step by step: the page, the detail window, its
 * menu, and an entry of that menu. Player functions choose whether the visitor has a family and
 * what post he holds.
 */
import { neverJoined, servingAs } from "../../../sandbox/features/family/kinFixtures.ts";
import { pause, stop } from "../../../sandbox/tour/stop.ts";
import { JobTitle } from "../../config/openEnums.ts";
import { say } from "../../framework/text/say.ts";

const toPage = ["menuBtnItemFamily"];
const toDetail = [...toPage, "Funtion1"];
const toMenu = [...toDetail, "manageBtn"];
/**
 * The index is a row of the menu, and the rows depend on the post: row 2 opens the log for the
 * default player, but asks a plain member whether he wants to leave.
 */
const toEntry = (index: number): string[] => [...toMenu, `privielgeLabel[${index}]`];

// The hall fills bit by bit, and people's names may overlap there.
stop("FamilyView", { way: [...toPage, pause(4)], allow: [/nameLabel.*overlaps|overlaps.*nameLabel/] });
stop("FamilyApplyView", { player: neverJoined, way: [...toPage, "joinBtn[4]", pause(2.5)] });
stop("FamilyCreateView", { player: neverJoined, way: [...toPage, "createBtn"] });
stop("FamilyCreateView to disband", { way: [...toEntry(3), ({ type }) => type("input", say("解散家族"))] });
stop("TipsView before leaving the family", { player: servingAs(JobTitle.MEMBER), way: toEntry(2) });
stop("FamilyDetailView", { way: toDetail });
stop("FamilyDetailView with its menu", { way: toMenu });
stop("FamilyApplyListView", { way: toEntry(0) });
// The open choice of levels lies over other nodes, so being covered is expected here.
stop("FamilyApplyListView choosing a level", {
  way: [...toEntry(0), "settingBtn"],
  allow: [/covered by .*(blockNode|conditionScrollView)/],
});
stop("FamilyApplyListView empty", { player: ({ kin }) => kin.family?.applicants.clear(), way: toEntry(0) });
stop("FamilyListView", { way: toEntry(1) });
stop("FamilyOtherDetailView", { way: [...toEntry(1), "checkBtn"] });
stop("FamilyLogView", { way: toEntry(2) });
stop("FamilyMemberListView", { way: [...toDetail, "memberBtn"] });
stop("FamilyAppointManagerView", { way: [...toDetail, "memberBtn", "managerBtn"] });
stop("FamilyContributeView", { way: [...toDetail, "donatedBtn"] });
stop("FamilyHelpView", { way: [...toDetail, "helpBtn"] });
stop("FamilyFlagView", { way: [...toDetail, "changeFlagBtn", "typeNode[1]", "typeNode[2]"] });
stop("FamilyShopView", { way: [...toPage, "Funtion4"], allow: [/buyBtn is covered by .*mask/] });
