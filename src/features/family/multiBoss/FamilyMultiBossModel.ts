/*
 * Keeps the multi boss's data in step with the server and tells the windows and the lobby of
 * changes. Requests go out only while IsOpen holds; their answers are stored in familyBossData
 * before the caller's callback runs. Pushes take the same path through the net listeners and end
 * in an event. Changes of the activity, the function or the family bring a delayed refresh, which
 * in turn recomputes the red dot.
 */
import {
  BaseModel,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  models,
  registerModel,
  ServerService,
  vemo,
  whenTrue,
} from "../../../game/kit.ts";
import { familyCommands as commands } from "../../../net/commands/family.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import { RequestLine } from "../../../net/connection/RequestLine.ts";
import type { FamilyMultiBossEndRewardPush, FamilyMultiBossViewPush } from "../../../net/messages/family.ts";
import { row } from "../../../net/services/service.ts";
import { FamilyMultiBossData, isBetweenRounds, LobbyNews } from "./FamilyMultiBossData.ts";
import { ProxyFamilyMultiBossResult } from "./FamilyMultiBossResultWindow.ts";
import { ProxyFamilyMultiBoss } from "./FamilyMultiBossWindow.ts";

type Done = () => void;

/**
 * Built here because a move goes out through ServerService.reqQuietly, which takes the finished
 * message, and not through a ProtoService method like the other requests.
 */
const move = row(commands[39]).build;
/**
 * Registered without a handler, since each answer is dealt with in the callback given to its
 * request.
 */
const REQUESTS = [37, 38, 39, 40, 41, 42, 43, 47] as const;

/** Seconds in which a new day has told all its news. */
const REFRESH_PAUSE = 1;

/** The boss against which a whole family sets out at a fixed time. */
export class FamilyMultiBossModel extends BaseModel {
  /**
   * Replaced as a whole by forget(), so read it through the model each time; a reference kept
   * elsewhere would go on showing the former family's round.
   */
  familyBossData = new FamilyMultiBossData();
  private readonly reports = new RequestLine(commands[42].id);

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.ActivityOpenChanged, (_event, id) => {
      if (id !== FunctionOpenEnum.FAMILY_MULTI_BOSS) return;
      vemo.message.dispatchEvent(GameEvent.FamilyMultiBossActivityOpenChanged);
      this.familyBossData.CheckRed();
      // For a new round nobody has registered yet.
      if (isBetweenRounds(this.familyBossData.GetBossTimeStatus())) this.refresh();
    });
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (id === FunctionOpenEnum.FAMILY_MULTI_BOSS) this.refresh();
    });
    // The family's id and the joining time both decide the red dot. The info itself is asked for
    // only if none is held, so that later updates of the family bring no further requests.
    this.RegisterMessageListener(GameEvent.FamilyPersonInfoUpdate, () => {
      this.familyBossData.CheckRed();
      if (!this.familyBossData.infoResult) this.refresh();
    });
  }

  override AddNetListener(): void {
    for (const sub of REQUESTS) this.RegisterNetListener<unknown>(commands[sub].id);
    this.RegisterNetListener(commands[89].id, this.onLobbyNews);
    this.RegisterNetListener(commands[97].id, this.onEndReward);
    // Names one member who has registered. The setter ignores an id of 0 and collects ids in a
    // set, so an empty or repeated push doesn't change the head count.
    this.RegisterNetListener(ProtoCmdData.CMD_26_98, ({ value = 0n }) => {
      this.familyBossData.register = value;
      vemo.message.dispatchEvent(GameEvent.FamilyMultiBossInfoUpdate);
    });
  }

  /** The player has no family any more. The model goes on listening, for his next one. */
  forget(): void {
    // The dot is computed after the exchange, from the empty data and from the family id in
    // FamilyModel.
    this.familyBossData = new FamilyMultiBossData();
    this.familyBossData.CheckRed();
  }

  IsOpen(): boolean {
    const isMember = models.FamilyModel.familyData.myFamilyId > 0n;
    return isMember && FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.FAMILY_MULTI_BOSS);
  }

  ToShowBossView(): void {
    this.C2SFamilyMultiBossInfo(() => ProxyFamilyMultiBoss.Open());
  }

  /** `onDone` runs also when the server has recorded nothing. */
  C2SFamilyMultiBossRegister(onDone?: Done): void {
    if (!this.IsOpen()) return;
    ProtoService.C2S_26_37(({ value = 0 }) => {
      // Only a positive value enters the player in the list at once; with 0 he stays unregistered,
      // and callers have to check IsBossRegister themselves.
      if (value > 0) this.familyBossData.register = models.LoginModel.id;
      onDone?.();
      // What that earns is for the server to say.
      this.refresh();
    });
  }

  C2SFamilyMultiBossEnter(onDone?: Done): void {
    if (!this.IsOpen()) return;
    ProtoService.C2S_26_38((lobby) => {
      // Asked again because the player can lose his family while the answer is on its way.
      if (!this.IsOpen()) return;
      // Stored before onDone, which opens the lobby: its figures are built from familyViewDic.
      this.familyBossData.UpdateEnterResult(lobby);
      onDone?.();
    });
  }

  /** Without the busy sign, which would keep the next touch from the joystick. */
  C2SFamilyMultiBossMove(x: number, y: number, onDone?: Done): void {
    const moved = whenTrue(() => onDone?.());
    if (this.IsOpen()) ServerService.reqQuietly(move({ values: [x, y] }), moved);
  }

  C2SFamilyMultiBossLeave(onDone?: Done): void {
    if (this.IsOpen()) ProtoService.C2S_26_40(whenTrue(() => onDone?.()));
  }

  C2SFamilyMultiBossBattle(onDone?: Done): void {
    if (this.IsOpen()) ProtoService.C2S_26_41(() => onDone?.());
  }

  C2SFamilyMultiBossBattleFinish(damage: number, onDone?: Done): void {
    if (!this.IsOpen()) return;
    // BigInt throws on a fraction, so the damage is rounded down first: 1234.7 is sent as 1234n.
    // The damage must be finite.
    const report = { decHp: BigInt(Math.floor(damage)) };
    this.reports.order(
      (...callbacks) => ProtoService.C2S_26_42(report, ...callbacks),
      () => onDone?.(),
    );
  }

  /** Several reasons at once, as on a new day, bring one request. */
  refresh(): void {
    this.askSoon("Info", () => this.C2SFamilyMultiBossInfo(), REFRESH_PAUSE);
  }

  C2SFamilyMultiBossInfo(onDone?: Done): void {
    if (!this.IsOpen()) return;
    ProtoService.C2S_26_43((info) => {
      if (!this.IsOpen()) return;
      // The order matters: the data is stored, then onDone can open a window on it, and the event
      // comes last.
      this.familyBossData.UpdateInfoResult(info);
      onDone?.();
      vemo.message.dispatchEvent(GameEvent.FamilyMultiBossInfoUpdate);
    });
  }

  C2SFamilyMultiBossRank(onDone?: Done): void {
    if (!this.IsOpen()) return;
    ProtoService.C2S_26_47((rank) => {
      this.familyBossData.UpdateRankResult(rank);
      onDone?.();
    });
  }

  private onLobbyNews(record: FamilyMultiBossViewPush): void {
    // Comes before the events, whose listeners read the new place from familyViewDic.
    this.familyBossData.UpdateView(record);
    // A move names its player, so that only one figure has to change. Entering and leaving change
    // who is there, and the lobby rebuilds its figures.
    if (record.type === LobbyNews.MOVED)
      vemo.message.dispatchEvent(GameEvent.FamilyMultiBossPositionUpdate, record.player ?? 0n);
    else vemo.message.dispatchEvent(GameEvent.FamilyMultiBossMemberUpdate);
  }

  private onEndReward(push: FamilyMultiBossEndRewardPush): void {
    ProxyFamilyMultiBossResult.Open((result) => result.UpdateView(push));
    this.C2SFamilyMultiBossInfo();
  }
}

registerModel(FamilyMultiBossModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    FamilyMultiBossModel: FamilyMultiBossModel;
  }
}
/**
 * Gives the event its payload type, the id of the member who has moved, as Lobby.moveMember
 * expects it.
 */
declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.FamilyMultiBossPositionUpdate]: bigint;
  }
}
