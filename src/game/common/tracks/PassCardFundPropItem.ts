import { Node } from "../../../engine/core/Node.ts";
import { TipsManager } from "../../../framework/dialogs/TipsManager.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import type { ItemAmount } from "../itemAmounts.ts";
import { PropItemController } from "../PropItem.ts";
import { ClaimState } from "./ClaimState.ts";

const CLAIMED_ALREADY = 900010013;
const DETAILS_OFFSET = { x: -50, y: 50 };

export type RewardTapped = (state: ClaimState, cell: PropItemController) => void;

/** A tap does the same on every track, but for how a reward is claimed and the track is sold. */
export const rewardTap =
  (claim: () => void, offer?: () => void): RewardTapped =>
  (state, cell) => {
    if (state === ClaimState.CLAIMABLE) claim();
    else if (state === ClaimState.ON_OFFER && offer) offer();
    else if (state !== ClaimState.CLAIMED) cell.showItemDataDetails(DETAILS_OFFSET);
    else if (texts.get(CLAIMED_ALREADY)) TipsManager.toastText(CLAIMED_ALREADY);
  };

export class PassCardFundPropItem extends viewOf("PassCardFundPropItem", {
  propItem: Node,
  receivedNode: Node,
  lockNode: Node,
}) {}

/** One reward on a track of a pass or a fund. */
export class PassCardFundPropItemController extends UIController<PassCardFundPropItem> {
  static override readonly View = PassCardFundPropItem;

  onInitView(item: ItemAmount, state: ClaimState | undefined = ClaimState.NOT_YET, onTap: RewardTapped): void {
    const { cell } = this;
    cell.onSetData(item, () => onTap(state, cell));
    this.view.receivedNode.active = state === ClaimState.CLAIMED;
    this.mark(state >= ClaimState.LOCKED, state === ClaimState.CLAIMABLE || state === ClaimState.ON_OFFER);
  }

  /** For a track with rules of its own, after `onInitView`. */
  mark(locked: boolean, glows: boolean): void {
    this.view.lockNode.active = locked;
    this.cell.setGlow(glows);
  }

  private get cell(): PropItemController {
    return this.nested("propItem", PropItemController);
  }
}
