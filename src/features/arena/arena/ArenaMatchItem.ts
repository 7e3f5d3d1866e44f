/*
 * Shows one opponent that the server has offered and starts the fight against him. The card keeps
 * the entry it was filled with, and a tap turns it into a challenge through ArenaModel. If the
 * challenge is answered, the model's event carries the fight on; if not, the fight is settled
 * unseen and its result window opens straight away.
 */
import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { MapEnum } from "../../../battle/world/mapKinds.ts";
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import {
  Button,
  Color,
  globalParam,
  Label,
  models,
  Node,
  say,
  TipsManager,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import type { ArenaMatchResult } from "../../../net/messages/arena.ts";
import { shortNumber, taggedName } from "../arenaTexts.ts";
import { openChallengeEnd } from "../results/ChallengeResultWindow.ts";

const STRONGER = new Color(0xea, 0x2e, 0x28);
const WITHIN_REACH = new Color(0x3d, 0xd9, 0x57);

export class ArenaMatchItem extends viewOf("ArenaMatchItem", {
  head: Node,
  nameLabel: Label,
  figthPowerLabel: Label,
  scoreLabel: Label,
  enterBtn: Button,
}) {}

/** An opponent's card. */
export class ArenaMatchItemController extends UIController<ArenaMatchItem> {
  static override readonly View = ArenaMatchItem;
  private entry: ArenaMatchResult | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("enterBtn", "onEnterBtnHandler");
  }

  setData(entry: ArenaMatchResult): void {
    this.entry = entry;
    const { view } = this;
    const { player = {}, score } = entry;
    this.nested("head", AvatarFrameController).showPlayer(player);
    view.nameLabel.string = taggedName(player);
    view.scoreLabel.string = shortNumber(score);
    view.figthPowerLabel.string = shortNumber(player.fightPower);
    // Equal power still counts as within reach, and a missing fightPower as 0n.
    view.figthPowerLabel.color = (player.fightPower ?? 0n) > models.LoginModel.fightPower ? STRONGER : WITHIN_REACH;
  }

  onEnterBtnHandler(): void {
    const { entry } = this;
    const model = models.ArenaModel;
    // Until the fight's window has loaded, the cards can still be tapped.
    if (!entry?.player?.id || BBattleMgr.instance.IsMap(MapEnum.PVP)) return;
    // Checked before the request, so nothing is sent without a ticket.
    if (model.currChallengePropertyCount === 0n) return TipsManager.toast(say("挑战令不足"));
    // The id and the entry are held by the callbacks, so the answer belongs to the opponent who
    // was tapped even if setData has filled the card anew meanwhile.
    const { id } = entry.player;
    model.challengeReq(id, (begun) => {
      model.currMatchInfo = entry;
      // Without an answer there is no video to wait for, so the server is asked right away who has
      // won.
      if (!begun) model.completeUnseen(id, (result) => openChallengeEnd(result, globalParam().arenaBattleReward));
    });
  }
}
