/*
 * Wires the family feature into the rest of the game when it is loaded. It sets the navigation
 * page and the flag part, and hands the feature's windows to closeOnFamilyExit. The two bare
 * imports run those modules for their side effects.
 */
import { flagParts } from "../../game/common/looks/putFlag.ts";
import { models } from "../../game/kit.ts";
import { navigationPages } from "../../game/main/mainSlots.ts";
import "./bosses/index.ts";
import { ProxyFamilyContribute } from "./FamilyContributeWindow.ts";
import { ProxyFamilyDetail } from "./FamilyDetailWindow.ts";
import { ProxyFamilyHelp } from "./FamilyHelpWindow.ts";
import "./FamilyModel.ts";
import { ProxyFamilyShop } from "./FamilyShopWindow.ts";
import { FamilyFlagItemController } from "./flag/FamilyFlagItem.ts";
import { ProxyFamilyFlag } from "./flag/FamilyFlagWindow.ts";
import { ProxyFamilyCreate } from "./join/FamilyCreateWindow.ts";
import { ProxyFamilyList } from "./join/FamilyListWindow.ts";
import { ProxyFamilyOtherDetail } from "./join/FamilyOtherDetailWindow.ts";
import { ProxyFamilyApplyList } from "./manage/FamilyApplyListWindow.ts";
import { ProxyFamilyAppointManager } from "./manage/FamilyAppointManagerWindow.ts";
import { ProxyFamilyLog } from "./manage/FamilyLogWindow.ts";
import { ProxyFamilyMemberList } from "./manage/FamilyMemberListWindow.ts";
import { closeOnFamilyExit } from "./wayOut.ts";

/**
 * The model is looked up when the page is opened or closed, not while this module loads.
 */
const close = (): void => models.FamilyModel.ToCloseFamilyAll();
// Leaving the page does the same as closing it.
navigationPages.Family = { open: () => models.FamilyModel.ToOpenFamily(), close, leave: close };
flagParts.FamilyFlagItem = FamilyFlagItemController;

// A new window that makes no sense without the current family state belongs in this list.
closeOnFamilyExit(
  ProxyFamilyApplyList,
  ProxyFamilyAppointManager,
  ProxyFamilyContribute,
  ProxyFamilyCreate,
  ProxyFamilyDetail,
  ProxyFamilyFlag,
  ProxyFamilyHelp,
  ProxyFamilyList,
  ProxyFamilyLog,
  ProxyFamilyMemberList,
  ProxyFamilyOtherDetail,
  ProxyFamilyShop,
);
