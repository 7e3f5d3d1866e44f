import { DataCache } from "../../../config/DataCache.ts";
import { AppearanceEnum } from "../../../config/openEnums.ts";
import type { Mount } from "../../../config/records/mounts.ts";
import type { VirtualList } from "../../../engine/widgets/VirtualList.ts";
import type { UIController } from "../../../framework/mvc/UIController.ts";
import { AppearanceHelper } from "../looks/AppearanceHelper.ts";
import { PropItemController } from "../PropItem.ts";

/** The player's mounts as the car park and the refit page offer them: the best first. */
export const ownedMounts = (owner: { checkUnlock(mountId: number): boolean }): Mount[] =>
  AppearanceHelper.getCfgList(DataCache.tables.TbMount.getDataList(), AppearanceEnum.MOUNT)
    .filter(({ id }) => owner.checkUnlock(id))
    .sort((a, b) => b.quality - a.quality);

/** What the mount may come across while it is parked, without amounts. */
export function showEncounters(
  owner: Pick<UIController, "fillList">,
  list: VirtualList,
  mount: Mount | undefined,
): void {
  const finds = DataCache.tables.TbReward.get(mount?.parkRateReward?.rewardId ?? 0)?.rewardData ?? [];
  owner.fillList(list, finds, PropItemController, (cell, { item }) => {
    cell.onSetData({ itemId: item.itemId, itemCount: 0 }, undefined, true);
    cell.hideCount();
  });
}
