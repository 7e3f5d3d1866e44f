/*
 * Draws a member of the guard's party for both the lobby slots and the reward cards. init chooses
 * between two sources, the player's own models or the match data of a mate, brings both to one
 * shape and fills the labels and the figure from it. The partner is drawn by a separate step, so
 * that a subclass can refresh it alone. Subclasses read isSelf and mate, which are valid only
 * after init.
 */
import { SoliderAnimType } from "../../../battle/units/ISolider.ts";
import { putHero } from "../../../battle/view/figure/putHero.ts";
import { AppearanceHelper } from "../../../game/common/looks/AppearanceHelper.ts";
import { DataCache, Label, models, Node, say, UIController, viewOf } from "../../../game/kit.ts";
import type { CopyGuardMatchPlayerInfo } from "../../../net/messages/copies.ts";

/**
 * The views of the subclasses spread these same fields, which lets them satisfy the MemberView
 * bound of PartyMember.
 */
export const memberFields = { spineContent: Node, partnerContent: Node, nameLabel: Label, lvLabel: Label };
class MemberView extends viewOf("PartyMember", memberFields) {}

/** The row of the partner that the player takes to the guard; 0 is none. */
export const ownGuardPartner = (): number =>
  models.PartnerModel.getPartnerItemDataById(models.CopyModel.guardPartnerId)?.cfgId ?? 0;

function ownLooks() {
  const { userName, playerLevel, gender } = models.LoginModel;
  return { userName, playerLevel, gender, figure: AppearanceHelper.getPlayerFigureInfo() };
}

function looksOf({ battlePlayer }: CopyGuardMatchPlayerInfo = {}) {
  const { briefPlayer, figureInfo, factionId } = battlePlayer ?? {};
  // Without a battlePlayer the figure is undefined as a whole. The "||" also replaces a factionId
  // of 0: a figure with 0 and a player with 2 gives 2.
  return { ...briefPlayer, figure: battlePlayer && { ...figureInfo, factionId: figureInfo?.factionId || factionId } };
}

/** One of the guard's three with his partner: a slot of the lobby, or a card of the reward. */
export class PartyMember<V extends MemberView> extends UIController<V> {
  protected isSelf = false;
  protected mate: CopyGuardMatchPlayerInfo | undefined;

  init(isSelf: boolean, mate?: CopyGuardMatchPlayerInfo): void {
    const { view } = this;
    this.isSelf = isSelf;
    this.mate = mate;
    // An absent mate yields no name, so the default text takes its place.
    const { userName = say("玩家名字"), playerLevel, gender, figure } = isSelf ? ownLooks() : looksOf(mate);
    view.nameLabel.string = userName;
    // A level of 0 is treated like a missing one and shows the placeholder text.
    view.lvLabel.string = playerLevel ? `Lv.${playerLevel}` : say("玩家等级");
    putHero(this, view.spineContent, figure, { gender });
    this.showPartner();
  }

  checkDataNull(): boolean {
    return !this.isSelf && !this.mate;
  }

  protected showPartner(): void {
    const partnerId = this.isSelf ? ownGuardPartner() : (this.mate?.guardPartnerId ?? 0);
    // Id 0, or an id without a row, ends in an undefined path, so no partner's model is named.
    const model = DataCache.tables.TbPartner.get(partnerId)?.characterId_ref?.modelId_ref;
    this.putSkeleton(this.view.partnerContent, model?.assetPath, { clip: SoliderAnimType.Idle });
  }
}
