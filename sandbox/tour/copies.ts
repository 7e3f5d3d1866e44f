/** The ways to the copies. */
import { DataCache } from "../../src/config/DataCache.ts";
import { CopyTypeEnum } from "../../src/config/openEnums.ts";
import { models } from "../../src/framework/models/ModelManager.ts";
import type { Step } from "./stop.ts";
import { pause } from "./stop.ts";

/** To the tab with the card of that type. The cards slide in one by one, and meanwhile the tab can't be changed. */
export const toCopyTab = (type: CopyTypeEnum): Step[] => [
  "menuBtnItemUncharted",
  async ({ tap, wait }) => {
    await wait(0.6);
    const tab = models.CopyModel.copyTypeTabList.indexOf(DataCache.tables.TbCopyType.get(type)!.tabName);
    if (tab === 0) return;
    await tap(`CopyView/toggle[${tab}]`);
    await wait(0.6);
  },
];

export const toCopyPage = (type: CopyTypeEnum): Step[] => [...toCopyTab(type), `CopyItem${type}`, pause(0.3)];

export const toGuardLobby: Step[] = [...toCopyPage(CopyTypeEnum.GUARD_PRINCESS), "challengeButton"];

/** The mates are found one after the other. */
export const toGuardFight: Step[] = [...toGuardLobby, "addMatchBtn", pause(4.5), "readlyBtn"];
