import { DataCache } from "../../config/DataCache.ts";
import { CopyTagEnum, CopyTypeEnum } from "../../config/openEnums.ts";
import type { Vec3 } from "../../engine/base/math.ts";
import { Dictionary } from "../../framework/collections/Dictionary.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleManager } from "../manager/BattleManager.ts";
import { BattleMapManager } from "../manager/BattleMapManager.ts";
import type { BattlePosType } from "../manager/battleKinds.ts";
import { perScene } from "../manager/perScene.ts";
import type { MapBase } from "./BaseMap.ts";
import { battlePosition } from "./battlePositions.ts";
import { loadMapPicture, picturePath } from "./loadMapPicture.ts";
import { MiddlewareKeyEnum, MiddlewareMgr } from "./MiddlewareMgr.ts";
import { MoveMapHelper } from "./MoveMapHelper.ts";
import { type DuelMap, type IdleMap, mapClasses } from "./mapClasses.ts";
import { MapEnum, MapEvent } from "./mapKinds.ts";

const SCROLLING = [MapEnum.HANGUP, MapEnum.Long, MapEnum.DriedBone, MapEnum.Thief];
const FULL_SCREEN = [MapEnum.GuardTeam, MapEnum.MultiBoss, MapEnum.FamilyBoss, MapEnum.HANGUP, MapEnum.FamilyMultiBoss];

const byCopyType = new Map([
  [CopyTypeEnum.CHASE_THIEF, MapEnum.Thief],
  [CopyTypeEnum.MONSTER_INVADE, MapEnum.Long],
  [CopyTypeEnum.REFIT_FACTORY, MapEnum.DriedBone],
  [CopyTypeEnum.GUARD_PRINCESS, MapEnum.GuardTeam],
  [CopyTypeEnum.MULTI_BOSS, MapEnum.MultiBoss],
  [CopyTypeEnum.SOULTOWER, MapEnum.SoulTower],
  [CopyTypeEnum.FACTION_TRANSFER, MapEnum.FactionTransfer],
]);
const byCopyTag = new Map([
  [CopyTagEnum.FAMILY_SINGLE_BOSS, MapEnum.FamilyBoss],
  [CopyTagEnum.FAMILY_MUlTI_BOSS_READY, MapEnum.FamilyMultiBoss],
  [CopyTagEnum.FAMILY_MUlTI_BOSS_BATTLE, MapEnum.FamilyMultiBoss],
]);
const onBlackboard = [
  [MiddlewareKeyEnum.IsHangUpMap, MapEnum.HANGUP],
  [MiddlewareKeyEnum.IsPVP, MapEnum.PVP],
  [MiddlewareKeyEnum.IsThief, MapEnum.Thief],
  [MiddlewareKeyEnum.IsDriedBone, MapEnum.DriedBone],
  [MiddlewareKeyEnum.IsMultiBoss, MapEnum.MultiBoss],
  [MiddlewareKeyEnum.IsFamilyBoss, MapEnum.FamilyBoss],
] as const;

/** The maps of which more is known than their base. Those of copies and bosses add themselves by merging. */
export interface KnownMaps {
  [MapEnum.HANGUP]: IdleMap;
  [MapEnum.PVP]: DuelMap;
}
type MapOf<Kind extends MapEnum> = Kind extends keyof KnownMaps ? KnownMaps[Kind] : MapBase;

const single = perScene(() => new BMapMgr());

/** The maps: one object a kind, made when it is first entered and kept until logout. One kind is current. */
export class BMapMgr {
  static get instance(): BMapMgr {
    return single();
  }

  readonly mapDic = new Dictionary<MapEnum, MapBase>();
  CurMap: MapEnum | undefined;
  /** The map that was entered last. */
  CurBaseMap: MapBase | undefined;
  /** The map of the current kind; none while that kind has no class. */
  currentMap: MapBase | undefined;

  private sceneMapId: number | undefined;
  private scrolling: MoveMapHelper | undefined;
  /** The picture on the still background, and a token for the one that is on its way. */
  private stillAsset: string | undefined;
  private stillRequest: object | undefined;

  /** The scene map whose places and music are in force. */
  get CurMapId(): number | undefined {
    return this.sceneMapId;
  }
  set CurMapId(id: number | undefined) {
    if (id === this.sceneMapId) return;
    this.sceneMapId = id;
    this.PlayMapMusic();
  }

  get MoveMapHelper(): MoveMapHelper {
    this.scrolling ??= new MoveMapHelper(BattleManager.instance.layer_map);
    return this.scrolling;
  }

  ChangeMapEnum(kind: MapEnum): void {
    if (kind === this.CurMap && !this.currentMap?.isOver) return;
    this.leave();
    this.CurMap = kind;
    BattleManager.instance.updateSound();
    const scrolls = this.IsMoveMap_mapEnum(kind);
    const { background } = BattleMapManager.instance;
    if (background) background.node.active = !scrolls;
    this.MoveMapHelper.SetActive(scrolls);
    for (const [key, keyKind] of onBlackboard) MiddlewareMgr.instance.ToSave(key, kind === keyKind);

    const cached = this.mapDic.Get(kind);
    const map = cached ?? this.create(kind);
    if (!map) return;
    // Before `Init`: the events that it raises may start the fight, or even switch to another map.
    this.CurBaseMap = this.currentMap = map;
    map.Init();
    // A new map reports by itself, when its background is ready.
    if (cached && this.currentMap === map) vemo.message.dispatchEvent(MapEvent.OnLoaded, kind);
  }

  ChangeMapEnum_type(copyType: CopyTypeEnum): void {
    this.changeIfKnown(byCopyType.get(copyType), "未有匹配的地图类型，注意检查", "CopyTypeEnum");
  }

  ChangMapEnum_tag(copyTag: CopyTagEnum): void {
    this.changeIfKnown(byCopyTag.get(copyTag), "未有匹配的地图类型tag，注意检查", "CopyTagEnum");
  }

  GetMap<Kind extends MapEnum>(kind: Kind): MapOf<Kind> | undefined {
    return this.mapDic.Get(kind) as MapOf<Kind> | undefined;
  }
  GetHangUpMap(): IdleMap | undefined {
    return this.GetMap(MapEnum.HANGUP);
  }
  GetLongMap(): MapOf<MapEnum.Long> | undefined {
    return this.GetMap(MapEnum.Long);
  }
  GetDriendBoneMap(): MapOf<MapEnum.DriedBone> | undefined {
    return this.GetMap(MapEnum.DriedBone);
  }

  IsMap(kind: MapEnum): boolean {
    return this.CurMap === kind;
  }
  IsFullMap(): boolean {
    return FULL_SCREEN.includes(this.CurMap ?? MapEnum.NONE);
  }
  IsMoveMap_mapEnum(kind: MapEnum): boolean {
    return SCROLLING.includes(kind);
  }

  /** Maps that aren't current get their frame too. */
  Update(dt: number): void {
    for (const map of this.mapDic.elements) map.Update(dt);
  }

  /** Where the scene map puts a unit. On a map that travels, the caller adds how far it has come. */
  GetBattlePos(
    sceneMapId: number | undefined,
    index: number,
    type: BattlePosType,
    owner?: { indexAtTeam: number },
  ): Vec3 {
    return battlePosition(sceneMapId, index, type, owner?.indexAtTeam);
  }

  /** Gives the still background the scene map's picture. `CurMapId` follows when that has come. */
  ChangeMapBackGround(sceneMapId: number): void {
    const backgrounds = BattleMapManager.instance;
    const sceneMap = DataCache.tables.TbSceneMap.get(sceneMapId);
    const hasPicture = backgrounds.background?.sp.spriteFrame && this.stillAsset === sceneMap?.mapAsset;
    if (sceneMapId === this.CurMapId && hasPicture) return vemo.log.logBattle(`地图相同无需切换:${sceneMapId}`);
    this.clearStillPicture();
    vemo.log.logBattle(`尝试切换地图：${sceneMapId}`);
    if (!sceneMap?.mapAsset)
      return vemo.log.logBattleError(
        `ChangeMap error ! not found ${sceneMap ? "mapAsset" : "SceneMap"} by Id:${sceneMapId}`,
      );
    backgrounds.StopRoll();
    backgrounds.ResetRoll();
    const request = {};
    this.stillRequest = request;
    const isWanted = (): boolean => this.stillRequest === request;
    loadMapPicture(sceneMap.mapAsset, isWanted, (frame) => {
      this.CurMapId = sceneMapId;
      const { background } = backgrounds;
      if (!background?.isValid)
        return vemo.log.logBattleError(`ChangeMap error ! background 组件不存在了:${sceneMapId}`);
      this.stillAsset = sceneMap.mapAsset;
      background.sp.spriteFrame = frame;
      background.node.active = true;
    });
  }

  SetBackGroundSize(width: number, height: number): void {
    BattleMapManager.instance.background?.SetSize(width, height);
  }
  SetBackGroundPosition(x: number, y: number): void {
    BattleMapManager.instance.background?.SetPosition(x, y);
  }

  PlayMapMusic(): void {
    if (this.sceneMapId === undefined) return;
    const music = DataCache.tables.TbSceneMap.get(this.sceneMapId)?.soundAsset;
    if (music) vemo.audio.playerMusicLoop(music);
  }

  /** At logout. The other maps were disposed when they were left. */
  Dispose(): void {
    this.CurMap = undefined;
    this.leave();
    this.mapDic.Clear();
    this.scrolling?.Dispose();
    this.scrolling = this.CurBaseMap = this.sceneMapId = undefined;
  }

  private leave(): void {
    const map = this.currentMap;
    this.currentMap = this.stillRequest = undefined;
    this.scrolling?.dropWaitingPicture();
    map?.Dispose();
  }

  private create(kind: MapEnum): MapBase | undefined {
    const name = MapEnum[kind] as keyof typeof mapClasses;
    const Class = mapClasses[name];
    const map = Class && new Class();
    // A client that comes without some kind of map isn't at fault; a kind that doesn't exist is.
    const log = name in mapClasses ? vemo.log.logBattle2 : vemo.log.logBattleError2;
    if (map) this.mapDic.Set(kind, map);
    else log(kind, "mapEnum-->没有对应的地图实例");
    return map;
  }

  private changeIfKnown(kind: MapEnum | undefined, complaint: string, source: string): void {
    if (kind) return this.ChangeMapEnum(kind);
    vemo.log.logBattleError(complaint);
    vemo.log.logBattleError(`copy.${source} 中不存在对应的MapEnum`);
  }

  private clearStillPicture(): void {
    this.stillRequest = undefined;
    if (!this.stillAsset) return;
    const path = picturePath(this.stillAsset);
    this.stillAsset = undefined;
    BattleMapManager.instance.ReleaseMapAssest();
    vemo.res.release(path);
    vemo.log.logBattle(`释放旧地图${path}`);
  }
}
