import { DataCache } from "../../config/DataCache.ts";
import { GeneralItemId } from "../../config/enums.ts";
import type { ViewConfig } from "../../config/records/system.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { PlayerHelper } from "../common/PlayerHelper.ts";
import { mainModels } from "../main/mainModels.ts";
import { AutoOpenBoxState, guideModels } from "./guideModels.ts";
import { shownWidget } from "./shownWidget.ts";

const hasBoxKey = (): boolean => PlayerHelper.checkEnough(GeneralItemId.RADISH);

/** When each hint is of use, by the id of its guide. */
const hints: { readonly [guideId: number]: (place: ViewConfig) => boolean } = {
  1000: ({ widgetName }) => shownWidget(widgetName) !== undefined,
  1001: hasBoxKey,
  1002: () => hasBoxKey() && mainModels.EquipmentModel.getMainBoxIsShow(),
  1003: () => guideModels.MissionModel.mainMissionInfo.canReceive === true,
};

function isBusy(): boolean {
  if (guideModels.EquipmentModel.autoOpenState === AutoOpenBoxState.Opening) return true;
  return vemo.gui.coversMainScreen;
}

/** The first guide that would help a player who sits idle before the main screen. An unknown one ends the search. */
export function findHint(): number | undefined {
  if (isBusy()) return undefined;
  for (const id of models.GuideModel.getGuideIds()) {
    const place = DataCache.tables.TbViewConfig.get(DataCache.tables.TbGuide.get(id)?.viewConfigId ?? 0);
    const helps = hints[id];
    if (!place || !helps) return undefined;
    if (helps(place)) return id;
  }
  return undefined;
}
