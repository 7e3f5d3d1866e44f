/*
 * Asks the server for other players by id, and turns the event that names a player into a request
 * whose answer opens his card. Briefs have a request of their own, while full records, urgent or
 * not, pass through one private method and one shared line. The latest answer of either sort stays
 * on the model; callers get theirs by callback.
 */
import { BaseModel, GameEvent, models, type OnOk, registerModel, ServerService } from "../../game/kit.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import { playerCommands } from "../../net/commands/player.ts";
import { RequestLine } from "../../net/connection/RequestLine.ts";
import type { BriefPlayerResult, SimplePlayerResult } from "../../net/messages/index.ts";
import { row } from "../../net/services/service.ts";
import { ProxyVisitPlayerDetail } from "./VisitPlayerDetailWindow.ts";

const playerCard = row(playerCommands[48]).build;

/** Looks other players up, and opens the card of whomever a list names. */
export class VisitPlayerDetailModel extends BaseModel {
  /** The last answers, whoever asked. A window keeps the one that it shows. */
  simplePlayerResult: SimplePlayerResult | undefined;
  briefPlayerResult: BriefPlayerResult | undefined;
  private readonly lookUps = new RequestLine(playerCommands[48].id);

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.OpenVisitPlayerView, this.onShowVisitPlayerView);
  }

  override AddNetListener(): void {
    this.RegisterNetListener(playerCommands[47].id);
    this.RegisterNetListener(playerCommands[48].id);
  }

  C2SBriefPlayerById(userId: bigint, serverId: number | undefined, onOk?: OnOk<BriefPlayerResult>): void {
    // Because of `||`, a server id of 0 falls back to the viewer's own server just as a missing
    // one does.
    ProtoService.C2S_6_47({ userId, serverId: serverId || models.LoginModel.serverId }, (brief) => {
      this.briefPlayerResult = brief;
      onOk?.(brief);
    });
  }

  C2SSimplePlayerById(userId: bigint, serverId: number | undefined, onOk?: OnOk<SimplePlayerResult>): void {
    // A failed look-up calls back without a record, and the guard then keeps `onOk` from running.
    this.lookUp(userId, serverId, true, (record) => record && onOk?.(record));
  }

  /**
   * For a scene that wants many, behind whatever the player asks for, and without the busy sign, which keeps touches away.
   * After an error there is no record.
   */
  lookUpLater(userId: bigint, onDone: (record?: SimplePlayerResult) => void): void {
    this.lookUp(userId, undefined, false, onDone);
  }

  private lookUp(
    userId: bigint,
    serverId: number | undefined,
    first: boolean,
    onDone: (record?: SimplePlayerResult) => void,
  ): void {
    const request = playerCard({ userId, serverId: serverId || models.LoginModel.serverId });
    this.lookUps.lookUp<SimplePlayerResult>(
      (...callbacks) => ServerService.reqUnique(request, ...callbacks, first),
      (record) => {
        // An error skips this step, so the field still holds the record of the last success.
        this.simplePlayerResult = record;
        onDone(record);
      },
      { first, onErr: () => onDone() },
    );
  }

  onShowVisitPlayerView(_event: string, playerId: bigint | undefined, serverId?: number): void {
    // An id of 0n counts as no player, and the viewer's own id opens nothing.
    if (!playerId || playerId === models.LoginModel.id) return;
    this.C2SSimplePlayerById(playerId, serverId, (record) => {
      // Without `briefPlayer` the card's `setData` would return at once and leave an empty window,
      // so none is opened.
      if (record.briefPlayer) ProxyVisitPlayerDetail.Open((card) => card.setData(record));
    });
  }
}

registerModel(VisitPlayerDetailModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    VisitPlayerDetailModel: VisitPlayerDetailModel;
  }
}
