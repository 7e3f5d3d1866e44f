/*
 * Keeps the server's last answer about invitations, sends the requests around inviting and
 * sharing, and picks share cards. The answer to an info request comes back through the service
 * into onInviteFriendInfoRet, and windows read it from there. A claim is noted in that stored
 * answer and announced by an event, so no second info request is needed.
 */
import type { Share } from "../../config/records/social.ts";
import { BaseModel, DataCache, GameEvent, type OnOk, registerModel, ServerService, vemo } from "../../game/kit.ts";
import type { InviteFriendResult, SucceedResponse } from "../../net/messages/index.ts";
import { InviteFriendService } from "./InviteFriendService.ts";

/**
 * The numbers are those of the status field in the server's steps.
 */
export enum InviteStatus {
  SHORT = 0,
  CLAIMABLE = 1,
  CLAIMED = 2,
}

/** How many players have come by this one's cards, and the rewards for them. */
export class InviteFriendModel extends BaseModel {
  /**
   * Undefined until the first answer, so readers need a fallback.
   */
  inviteFriendInfo: InviteFriendResult | undefined;

  onInviteFriendInfoReq(onOk?: OnOk<InviteFriendResult>): void {
    ServerService.reqUnique(InviteFriendService.inviteFriendInfo(), onOk);
  }
  onInviteFriendInfoRet(info: InviteFriendResult): void {
    this.inviteFriendInfo = info;
  }

  onInviteFriendRewardReq(cfgId: number, onOk?: OnOk<SucceedResponse>): void {
    ServerService.reqUnique(InviteFriendService.inviteFriendReward({ value: cfgId }), (answer) => {
      // The entry is changed in place, before the event, because listeners redraw from this very
      // list. If the step isn't in it, the event still goes out and the caller is still told.
      const step = this.inviteFriendInfo?.infoList?.find((entry) => entry.cfgId === cfgId);
      if (step) step.status = InviteStatus.CLAIMED;
      vemo.message.dispatchEvent(GameEvent.InviteChange);
      onOk?.(answer);
    });
  }

  onShareGameReq(onOk?: OnOk<SucceedResponse>): void {
    ServerService.reqUnique(InviteFriendService.shareGame(), onOk);
  }
  onGameSubscribeReq(value: number, onOk?: OnOk<SucceedResponse>): void {
    ServerService.reqUnique(InviteFriendService.gameSubscribe({ value }), onOk);
  }

  /** Without an id, any card that isn't kept for an occasion. */
  getShareCfg(id?: number): Share | undefined {
    const { TbShare } = DataCache.tables;
    // Compared with undefined, so an id of 0 is looked up like any other.
    if (id !== undefined) return TbShare.get(id);
    const cards = TbShare.getDataList().filter(({ specify }) => !specify);
    return vemo.random.getRandomByObjectList(cards, 1)[0];
  }
}

registerModel(InviteFriendModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    InviteFriendModel: InviteFriendModel;
  }
}
