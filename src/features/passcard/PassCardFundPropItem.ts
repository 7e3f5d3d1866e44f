import {
  type ItemAmount,
  models,
  Node,
  PropItemController,
  TipsManager,
  texts,
  UIController,
  viewOf,
} from "../../game/kit.ts";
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

  /** Without `onClick` a tap claims that step of the grade or the box fund. */
  onInitView(item: ItemAmount, state = ClaimState.NOT_YET, configId = 0, isBase = false, onClick?: RewardTapped): void {
    const onTap = onClick ?? rewardTap(() => models.PassCardModel.passCardFundGetBaseReq(configId, isBase));
    const { cell } = this;
    cell.onSetData(item, () => onTap(state, cell));
    this.view.receivedNode.active = state === ClaimState.CLAIMED;
    this.mark(state >= ClaimState.LOCKED, state === ClaimState.CLAIMABLE || state === ClaimState.ON_OFFER);
  }

  /** For a track with rules of its own, after `onInitView`. */
  mark(locked: boolean, glows: boolean): void {
    this.view.lockNode.active = locked;
    if (glows) this.cell.addEff();
    else this.cell.removeEff();
  }

  private get cell(): PropItemController {
    return this.nested("propItem", PropItemController);
  }
}
