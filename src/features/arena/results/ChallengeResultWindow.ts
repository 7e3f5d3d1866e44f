/*
 * Picks one of two windows by whether the challenge was won, then fills it with scores, the
 * opponent and the rewards. openChallengeEnd opens the matching proxy and, once the controller is
 * there, calls setData before the caller's callback. The two concrete controllers differ only in
 * isVictory, which selects the colours and the markup of the score lines.
 */
import { outlined } from "../../../framework/text/markup.ts";
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import {
  Button,
  type ItemAmount,
  Label,
  Node,
  PropItemController,
  proxyOf,
  RichText,
  UIController,
  UITweenType,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type { ArenaCompleteResult } from "../../../net/messages/arena.ts";
import { arenaParts } from "../arenaParts.ts";

/**
 * One table serves both views, which lets the shared controller, typed for the success view, fill
 * the failure view as well.
 */
const fields = {
  blockBg: Button,
  mineScore: Node,
  mineScoreRichText: RichText,
  mineAvatarFrame: Node,
  targetScore: Node,
  targetScoreRichText: RichText,
  targetAvatarFrame: Node,
  targetNameLabel: Label,
  rewardsScrollView: VirtualList,
};

export class ChallengeSuccessView extends viewOf("ChallengeSuccessView", fields) {}
export class ChallengeFailView extends viewOf("ChallengeFailView", fields) {}

const white = (score: number): string => `<color=#ffffff>${score}</color>`;
/**
 * The plus sign is written here, so gain(12) gives (+12) and a change left out gives (+0). loss
 * adds no sign: it relies on a negative number, as in (-8).
 */
const gain = (change = 0): string => `<color=#3dd957>(+${change})</color>`;
const loss = (change = 0): string => `<color=#ff5a4d>(${change})</color>`;

/** The end of a fight in the arena or on the ladder: both scores with their changes, and the fight's rewards. */
abstract class ChallengeResultController extends UIController<ChallengeSuccessView> {
  protected abstract readonly isVictory: boolean;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.nested("mineAvatarFrame", AvatarFrameController);
  }

  setData(result: ArenaCompleteResult, rewards: readonly ItemAmount[]): void {
    const { view, isVictory } = this;
    const { score = 0, change, targetScore = 0, targetChange, player } = result;
    const [mine, theirs] = isVictory ? [gain, loss] : [loss, gain];
    const line = (points: number, changed: string): string =>
      isVictory ? `${outlined(white(points))}<b>${changed}</b>` : outlined(white(points) + changed);
    // Both score nodes depend on the player's own score: at 0 or undefined both are hidden, even
    // if targetScore is above 0.
    view.mineScore.active = view.targetScore.active = score > 0;
    view.mineScoreRichText.string = line(score, mine(change));
    view.targetScoreRichText.string = line(targetScore, theirs(targetChange));
    this.nested("targetAvatarFrame", AvatarFrameController).onInitView(undefined, player?.avatarFrameId);
    // Without a player the label keeps the text it has; a player without a name empties it.
    if (player) view.targetNameLabel.string = player.userName ?? "";
    this.fillList("rewardsScrollView", rewards, PropItemController, (cell, item) =>
      cell.onSetData(item, undefined, true),
    );
  }
}

export class ChallengeSuccessController extends ChallengeResultController {
  protected readonly isVictory = true;
}
export class ChallengeFailController extends ChallengeResultController {
  protected readonly isVictory = false;
}

export class ProxyChallengeSuccess extends proxyOf({
  view: ChallengeSuccessView,
  controller: ChallengeSuccessController,
  prefab: "uiprefab/ChallengeSuccessView",
  tween: UITweenType.scale,
  isOutcome: true,
}) {}

export class ProxyChallengeFail extends proxyOf({
  view: ChallengeFailView,
  controller: ChallengeFailController,
  prefab: "uiprefab/ChallengeFailView",
  tween: UITweenType.scale,
  close: "destroyRelease",
  isOutcome: true,
}) {}

export function openChallengeEnd(
  result: ArenaCompleteResult,
  rewards: readonly ItemAmount[],
  onOpened = arenaParts.closeArenaBattle,
): void {
  // setData runs first, so the window is filled when onOpened starts. The default callback is
  // looked up in arenaParts at each call, and may be undefined.
  (result.win ? ProxyChallengeSuccess : ProxyChallengeFail).Open((popUp: ChallengeResultController) => {
    popUp.setData(result, rewards);
    onOpened?.();
  });
}
