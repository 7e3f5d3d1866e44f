/*
 * Carries red packets between the server and `RedPacketData`. Pushes and answers change the data,
 * which tells the windows. Search answers are announced from here by `ChatRedPacketSearchUpdate`.
 * Opening and sending first pass `check`, which refuses what can be judged locally. The full lists
 * are asked for when the function opens and when the model has to catch up.
 */
import {
  BaseModel,
  FunctionOpenEnum,
  GameEvent,
  models,
  registerModel,
  ServerService,
  TipsManager,
  texts,
  vemo,
} from "../../game/kit.ts";
import { redPacketCommands } from "../../net/commands/chat.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import type {
  RedPacketDetailResult,
  RedPacketSearchListResult,
  RedPacketShortResult,
} from "../../net/messages/redPackets.ts";
import { row } from "../../net/services/service.ts";
import { Audience } from "./Audience.ts";
import { kindOf } from "./kindOf.ts";
import { hasLapsed, RedPacketData } from "./RedPacketData.ts";

const JOIN_A_FAMILY = 900002025;
const LAPSED = 900005310;
// The lists are kept up to date by pushes. Nobody waits for these, so no busy sign keeps the touches away.
const openList = row(redPacketCommands[1]).build;
const ownList = row(redPacketCommands[2]).build;
const search = row(redPacketCommands[5]).build;

/** Opens and sends red packets. While their function is closed, nothing leaves. */
export class RedPacketModel extends BaseModel {
  /**
   * The data decides when a batch of ids is due, and the model sends it.
   */
  readonly redData = new RedPacketData((ids) => this.C2SRedPacketSearch(ids));

  IsOpen(): boolean {
    return this.redData.IsOpen();
  }

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenInit, this.askForAll);
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id, isInit }) => {
      // `isInit` keeps other changes of the function from asking for everything again.
      if (isInit && id === FunctionOpenEnum.RED_PACKET) this.askForAll();
    });
    this.catchUpBy(() => this.askForAll());
  }

  override AddNetListener(): void {
    // These get no handler here, since their answers go to the callbacks passed along with the
    // requests.
    for (const sub of [1, 2, 3, 4, 5, 6, 7] as const) this.RegisterNetListener<unknown>(ProtoCmdData[`CMD_38_${sub}`]);
    this.RegisterNetListener(ProtoCmdData.CMD_38_50, (earned) => this.redData.AddMyRedInfo(earned));
    this.RegisterNetListener(ProtoCmdData.CMD_38_51, (packet) => this.redData.AddRedListInfo(packet));
    this.RegisterNetListener(ProtoCmdData.CMD_38_52, ({ value: emptied = 0n }) => {
      this.redData.RemoveRedListInfo(emptied);
      // Skips the queue and its delay, so the chat's card soon shows that nothing is left.
      this.C2SRedPacketSearch([emptied]);
    });
  }

  override Dispose(): void {
    super.Dispose();
    this.redData.Dispose();
  }

  C2SRedPacketListInfo(onOk?: () => void): void {
    if (!this.IsOpen()) return;
    ServerService.reqQuietly(openList(), ({ list }) => {
      this.redData.UpdateRedListInfo(list);
      // Runs after the list has been replaced, so the caller can already read the new packets.
      onOk?.();
    });
  }

  C2SRedPacketMyInfo(): void {
    if (this.IsOpen()) ServerService.reqQuietly(ownList(), ({ list }) => this.redData.UpdateMyRedInfo(list));
  }

  /** Who gets no share still gets the detail, and sees who did. */
  C2SRedPacketOpen(id: string, configId: number, onDetail: (detail: RedPacketDetailResult) => void): void {
    if (!this.check(configId, this.redData.GetRedListDic(id))) return;
    ProtoService.C2S_38_3({ id: BigInt(id) }, (detail) => {
      const { errorCode = 0 } = detail;
      // The data is updated before the callback shows the detail. Code 0 removes the packet from
      // the list; any other code leaves it there.
      this.redData.UpdateRedPacketOpen(detail, errorCode === 0);
      if (errorCode > 0) TipsManager.toast(texts.getError(errorCode));
      onDetail(detail);
    });
  }

  C2SRedPacketSend(id: string, configId: number, count: number): void {
    if (!this.check(configId, this.redData.GetMyRedDic(id))) return;
    // The packet leaves the own list only when the server has answered, so a send that fails
    // doesn't lose it.
    ProtoService.C2S_38_4({ id: BigInt(id), count }, () => this.redData.UpdateRedPacketSend(id));
  }

  /** What the gate refuses joins the next batch, or its cards would read as lapsed for good. */
  C2SRedPacketSearch(ids: bigint[]): void {
    // Ids that arrive while the function is closed are dropped. Those announced in the chat come
    // back through `SearchUnanswered` when it opens.
    if (!this.IsOpen()) return;
    const update = ({ list }: RedPacketSearchListResult): void => {
      this.redData.UpdateRedPacketSearch(list);
      vemo.message.dispatchEvent(GameEvent.ChatRedPacketSearchUpdate);
    };
    const hasLeft = ServerService.reqQuietly(search({ ids }), update);
    // The first id put back starts a new delay, so the batch is tried again without any further
    // call.
    if (!hasLeft) for (const id of ids) this.redData.AddRedPacketSearchId(id);
  }

  C2SRedPacketMultiOpen(): void {
    if (!this.IsOpen()) return;
    // Has to be read before the request: by the time of the answer the list may have changed, and
    // the opened ids would be lost.
    const opened = this.redData.GetRedPacketList();
    ProtoService.C2S_38_6(() => {
      this.C2SRedPacketListInfo();
      // Their cards in the chat get their stamps.
      for (const { id = 0n } of opened) this.redData.AddRedPacketSearchId(id);
    });
  }

  C2SRedPacketMultiSend(): void {
    if (this.IsOpen()) ProtoService.C2S_38_7(() => this.C2SRedPacketMyInfo());
  }

  private askForAll(): void {
    if (!this.IsOpen()) return;
    // Uses `catchUp` and not the plain update, so packets that came in the meantime light the dot.
    ServerService.reqQuietly(openList(), ({ list }) => this.redData.catchUp("toOpen", list));
    ServerService.reqQuietly(ownList(), ({ list }) => this.redData.catchUp("mine", list));
    this.redData.SearchUnanswered();
  }

  /** A packet that its list doesn't hold, such as one in the chat, is the server's to judge. */
  private check(configId: number, listed: RedPacketShortResult | undefined): boolean {
    if (!this.IsOpen()) return false;
    // An unknown kind isn't held back here, since only a known family packet asks for a family.
    const lacksFamily = kindOf(configId)?.type === Audience.FAMILY && !models.FamilyModel.familyData.myFamilyId;
    // The missing family is named first, even if the packet has lapsed as well. An unlisted packet
    // gives undefined and passes.
    const refusal = lacksFamily ? JOIN_A_FAMILY : listed && hasLapsed(listed) && LAPSED;
    if (refusal) TipsManager.toastText(refusal);
    return !refusal;
  }
}

registerModel(RedPacketModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    RedPacketModel: RedPacketModel;
  }
}
