/*
 * Drives the battle world frame by frame and turns messages into map changes. `Init` subscribes to
 * map, video and challenge events and enters the idle map, whose fight starts once that map
 * reports that it is loaded. A challenge answer switches to the player fight and is stored on its
 * map; the video that comes separately is kept here and announced. `Dispose` undoes this at
 * logout, while the node itself stays.
 */
import type { CopyTagEnum, CopyTypeEnum } from "../../config/openEnums.ts";
import { Component } from "../../engine/core/Component.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { MessageEventData } from "../../framework/events/EventDispatcher.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { persistNode } from "../../framework/persist.ts";
import { vemo } from "../../framework/vemo.ts";
import type { BattleVideo } from "../../net/messages/battle.ts";
import { host } from "../../platform/Host.ts";
import { BattleOptimize } from "../manager/BattleOptimize.ts";
import { battleParts, type CopyEnterHelper } from "../manager/battleParts.ts";
import { cCollider } from "../rules/collision/cCollider.ts";
import { BCameraMgr } from "./BCameraMgr.ts";
import { BMapMgr } from "./BMapMgr.ts";
import { BSoliderMgr } from "./BSoliderMgr.ts";
import type { ChallengeResult } from "./mapClasses.ts";
import { MapEnum, MapEvent } from "./mapKinds.ts";

/** The answers that lead into a fight between players, and what each tells the map about the kind of that fight. */
const challenges = [
  [GameEvent.ArenaChallenge, "isLadderArena", false],
  [GameEvent.LadderArenaChallenge, "isLadderArena", true],
  [GameEvent.HomeSlaveChallenge, "isHomeSlave", true],
  [GameEvent.HomeParkChallenge, "isHomePark", true],
  [GameEvent.HomeFarmChallenge, "isHomeFarm", true],
] as const;

/** The root of the maps' world, from login to logout. Its frame is the one place where collisions, maps and attacks advance. */
export class BBattleMgr extends Component {
  private static single?: BBattleMgr;

  static get instance(): BBattleMgr {
    // A destroyed component counts as absent, so the next access builds a new node instead of
    // handing out a dead one.
    if (!BBattleMgr.single?.isValid) {
      const node = persistNode("persist_BBattleMgr");
      vemo.game.root.addChild(node);
      BBattleMgr.single = node.addComponent(BBattleMgr);
      if (battleParts.TestKW) node.addComponent(battleParts.TestKW);
    }
    return BBattleMgr.single;
  }

  private _battleVideo: BattleVideo | undefined;
  private _copyEnterHelper: CopyEnterHelper | undefined;
  private readonly events = new MessageEventData();

  /** The server's record of the fight between players that is being shown. */
  get GetBattleVideo(): BattleVideo | undefined {
    return this._battleVideo;
  }

  /** None in a client without copies. */
  get CopyEnterHelper(): CopyEnterHelper | undefined {
    const Helper = battleParts.CopyEnterHelper;
    // Made at the first access, and again at the first one after a disposal. Without a class the
    // field stays undefined, and the next access looks again.
    this._copyEnterHelper ??= Helper && new Helper();
    return this._copyEnterHelper;
  }

  /** Enters the idle battle. */
  Init(): void {
    const { events } = this;
    // A repeated `Init` would otherwise register its listeners a second time.
    events.clear();
    events.on(MapEvent.OnLoaded, this.onMapLoaded, this);
    events.on(GameEvent.ClearPVPBattleVideo, this.ClearBattleVide, this);
    events.on(GameEvent.OnReceiveBattleVideo, this.onVideo, this);
    for (const [event, flag, value] of challenges)
      events.on(event, (_event, answer: ChallengeResult) => this.onChallenge(answer, flag, value), this);
    // Comes after the subscriptions, because a map that is already cached dispatches `OnLoaded`
    // within this very call.
    this.ChangeMapEnum(MapEnum.HANGUP);
  }

  Dispose(): void {
    // The listeners go first, so nothing that the following disposals dispatch can get back in
    // here and start a fight.
    this.events.clear();
    this.ClearBattleVide();
    this.DisposeCopyEnterHelper();
    BMapMgr.instance.Dispose();
    BCameraMgr.instance.Dispose();
    battleParts.shots?.ClearAllItems();
    BattleOptimize.instance.Dispose();
  }

  /**
   * Drops just the listeners, which would otherwise keep calling a destroyed component. The
   * managers are left to `Dispose`.
   */
  override onDestroy(): void {
    this.events.clear();
  }

  override update(dt: number): void {
    cCollider.inst.update(dt);
    battleParts.shots?.update(dt);
    BattleOptimize.instance.DoUpdate(dt);
    BMapMgr.instance.Update(dt);
    BCameraMgr.instance.Update(dt);
    BSoliderMgr.instance.Update(dt);
    // On a phone the governor looks, and so reacts, twice as often.
    if (host.flags.mobile) BattleOptimize.instance.DoUpdate(dt);
  }

  ChangeMapEnum(kind: MapEnum): void {
    BMapMgr.instance.ChangeMapEnum(kind);
  }
  ChangeMapEnum_type(copyType: CopyTypeEnum): void {
    BMapMgr.instance.ChangeMapEnum_type(copyType);
  }
  ChangeMapEnum_tag(copyTag: CopyTagEnum): void {
    BMapMgr.instance.ChangMapEnum_tag(copyTag);
  }
  IsMap(kind: MapEnum): boolean {
    return BMapMgr.instance.IsMap(kind);
  }

  ClearBattleVide(): void {
    this._battleVideo = undefined;
  }

  DisposeCopyEnterHelper(): void {
    this._copyEnterHelper?.Dispose();
    this._copyEnterHelper = undefined;
  }

  private onMapLoaded(_event: string, kind: MapEnum): void {
    // The report may come late, when another map has already been entered; the second condition
    // keeps the idle battle from starting behind it. Other kinds aren't started from here.
    if (kind === MapEnum.HANGUP && this.IsMap(kind)) BMapMgr.instance.GetHangUpMap()?.StartBattle();
  }

  private onVideo(_event: string, video: BattleVideo | null): void {
    // An empty answer clears the record of the previous fight and announces nothing.
    this._battleVideo = video ?? undefined;
    if (video) vemo.message.dispatchEvent(GameEvent.StarBattleVideo);
  }

  /** The replay itself starts when the video comes, after the answer. */
  private onChallenge(answer: ChallengeResult, flag: (typeof challenges)[number][1], value: boolean): void {
    // Does nothing when such a fight is current and not over: the answer then replaces the one on
    // the same map. Without a class for this kind there is no map, and the answer is dropped.
    this.ChangeMapEnum(MapEnum.PVP);
    const map = BMapMgr.instance.GetMap(MapEnum.PVP);
    if (!map) return;
    // The map's `Init` has already run by now, without the answer. Listeners learn from the event
    // below that answer and flag are in place, so both must be set before it.
    map.PVPData.ChallengeResult = answer;
    // The map object is kept between fights. Both arena events write `isLadderArena`, so a plain
    // arena fight after a ladder one sets it back to false.
    map[flag] = value;
    vemo.message.dispatchEvent(BattleEvent.OnRecivePvpResult);
  }
}
