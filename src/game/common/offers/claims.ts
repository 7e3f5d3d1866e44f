/** Rewards that are earned and then claimed: their status, their order, and how a row shows them. */
import { RewardStatusType as Status } from "../../../config/openEnums.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import type { VirtualList } from "../../../engine/widgets/VirtualList.ts";
import type { Part, UIController } from "../../../framework/mvc/UIController.ts";
import type { BaseView } from "../../../framework/mvc/viewOf.ts";
import type { MissionItemDto } from "../../../net/messages/common.ts";
import type { ItemAmount } from "../itemAmounts.ts";
import { PropItem2Controller } from "../PropItem.ts";

export function rewardStatus(isClaimed: boolean, isEarned: boolean): Status {
  if (isClaimed) return Status.RECEIVED;
  return isEarned ? Status.CAN_RECEIVE : Status.NO_RECEIVE;
}

export const rewardOfMission = (status: MissionItemDto["status"]): Status =>
  rewardStatus(status === "REWARD", status === "FINISH");

const sortLevels = { [Status.CAN_RECEIVE]: 100, [Status.NO_RECEIVE]: 10, [Status.RECEIVED]: 1 };
export const GetSortLevel = (status: Status): number => sortLevels[status];

/** What can be claimed, what is still to be earned, what is claimed; each of them by its key. */
export const claimableFirst = <T>(rows: readonly T[], statusOf: (row: T) => Status, keyOf: (row: T) => number): T[] =>
  [...rows].sort((a, b) => GetSortLevel(statusOf(b)) - GetSortLevel(statusOf(a)) || keyOf(a) - keyOf(b));

export const claimFields = { noButton: Button, rewardButton: Button, receivedNode: Node };

/** Shows the one of the three controls that fits; without a status, none. */
export function showClaim(
  { noButton, rewardButton, receivedNode }: { noButton: Button; rewardButton: Button; receivedNode: Node },
  status: Status | undefined,
): void {
  noButton.node.active = status === Status.NO_RECEIVE;
  rewardButton.node.active = status === Status.CAN_RECEIVE;
  receivedNode.active = status === Status.RECEIVED;
}

export function showReward(cell: PropItem2Controller, item: ItemAmount, glows: boolean): void {
  cell.onSetData(item);
  cell.setGlow(glows);
}

export function showRewards<V extends BaseView>(
  owner: UIController<V>,
  list: Part<V, VirtualList>,
  items: readonly ItemAmount[],
  glows = false,
): void {
  owner.fillList(list, items, PropItem2Controller, (cell, item) => showReward(cell, item, glows));
}
