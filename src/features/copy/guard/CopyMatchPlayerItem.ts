/*
 * Draws one place of the guard's lobby, either filled or as a shadow. PartyMember supplies the
 * name, level, figure and partner; the code here adds the partner button and the switch between
 * shadow and figure.
 */
import { Button, GameEvent, Node, viewOf } from "../../../game/kit.ts";
import type { CopyGuardMatchPlayerInfo } from "../../../net/messages/copies.ts";
import { ProxySelectPartner } from "../../skills/guard/SelectPartnerWindow.ts";
import { memberFields, ownGuardPartner, PartyMember } from "./PartyMember.ts";

export class CopyMatchPlayerItem extends viewOf("CopyMatchPlayerItem", {
  ...memberFields,
  shadow: Node,
  roleContent: Node,
  changeIcon: Node,
  partnerBtn: Button,
}) {}

/** A slot of the lobby. In his own, the player changes the partner. */
export class CopyMatchPlayerItemController extends PartyMember<CopyMatchPlayerItem> {
  static override readonly View = CopyMatchPlayerItem;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("partnerBtn", () => ProxySelectPartner.Open((picker) => picker.initData(ownGuardPartner())));
    // Only the partner is drawn again, and only in the own slot, since a mate's partner comes with
    // his match data.
    this.hear(GameEvent.CopyChangePartner, () => this.isSelf && this.showPartner());
  }

  override init(isSelf: boolean, mate?: CopyGuardMatchPlayerInfo): void {
    const { shadow, roleContent, partnerBtn, changeIcon } = this.view;
    // Stores isSelf and the mate, which checkDataNull reads below.
    super.init(isSelf, mate);
    partnerBtn.node.active = changeIcon.active = isSelf;
    // Shadow and figure exclude each other: the shadow shows only in a mate's slot that has no
    // mate.
    shadow.active = this.checkDataNull();
    roleContent.active = !shadow.active;
  }
}
