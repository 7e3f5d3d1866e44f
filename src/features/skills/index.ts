/*
 * Connects the skill and partner screens to the rest of the game by filling shared tables as a
 * side effect of being imported. The imports without names are there to run their modules.
 */
import { preloaded } from "../../boot/gameParts.ts";
import { FunctionOpenEnum, UseLogicType } from "../../config/enums.ts";
import { itemOpeners } from "../../game/common/itemOpeners.ts";
import { navigationPages } from "../../game/main/mainSlots.ts";
import { rolePages } from "../character/characterSlots.ts";
import { ProxyPartnerDetails } from "./details/PartnerDetailsWindow.ts";
import { ProxySkillDetails } from "./details/SkillDetailsWindow.ts";
import "./guard/SelectPartnerWindow.ts";
import "./PartnerModel.ts";
import "./SkillModel.ts";
import { ProxyPartner } from "./screen/PartnerWindow.ts";
import { ProxySkill } from "./screen/SkillWindow.ts";
import "./delays/SkillSettingModel.ts";

rolePages[FunctionOpenEnum.SKILL_CONFIG] = ProxySkill;
navigationPages.Partner = { open: () => ProxyPartner.Open(), close: () => ProxyPartner.Close() };

// Handed over as bare functions, which works because Show names its class instead of using this.
itemOpeners[UseLogicType.PLAYER_SKILL] = ProxySkillDetails.Show;
itemOpeners[UseLogicType.PARTNER] = ProxyPartnerDetails.Show;

preloaded.push(ProxySkill.PATH, ProxyPartner.PATH);
