import { DataCache } from "../../config/DataCache.ts";
import type { SceneMap } from "../../config/records/stages.ts";
import { instantiate, Prefab } from "../../engine/assets/Prefab.ts";
import { type Size, type Vec3, vec3 } from "../../engine/base/math.ts";
import type { Node } from "../../engine/core/Node.ts";
import { vemo } from "../../framework/vemo.ts";
import { BMapMgr } from "../world/BMapMgr.ts";
import { positionsOf } from "../world/battlePositions.ts";
import { loadMapPicture } from "../world/loadMapPicture.ts";
import { BattleConst } from "./BattleConst.ts";
import { BattleMapComp } from "./BattleMapComp.ts";
import { BattlePosType } from "./battleKinds.ts";
import { perScene } from "./perScene.ts";

export const BACKGROUND_PREFAB = "prefab/BattleBackGround";

type Owner = { readonly indexAtTeam: number };

const single = perScene(() => new BattleMapManager());

/** Makes the still background, once, and keeps it for every login. For the directors it is their scene map's picture and places. */
export class BattleMapManager {
  static get instance(): BattleMapManager {
    return single();
  }

  /** Absent as long as its prefab can't be loaded: the battle then goes without. */
  background: BattleMapComp | undefined;
  backgroundRoot: Node | undefined;
  /** The scene map of the director that plays. */
  currentSceneMap: SceneMap | undefined;
  /** Stands for the picture that is shown or on its way. */
  private request: object | undefined;

  SetupAsync(root: Node): Promise<void> {
    this.backgroundRoot = root;
    return new Promise((resolve) => {
      if (this.background) return resolve();
      const isMissing = (): boolean => !this.background;
      vemo.res.loadWhile(isMissing, BACKGROUND_PREFAB, Prefab, (error, prefab) => {
        if (error) vemo.log.logBattleError(error.message);
        // Another login may have overtaken this one.
        if (prefab && isMissing()) this.place(instantiate(prefab), root);
        resolve();
      });
    });
  }

  /** True when the map has changed. Its picture comes in its own time. */
  ChangeMap(sceneMapId: number, roll = false): boolean {
    if (this.request && this.currentSceneMap?.id === sceneMapId) {
      vemo.log.logBattle(`地图相同无需切换:${sceneMapId}`);
      return false;
    }
    this.restRoll();
    this.ReleaseMapAssest();
    vemo.log.logBattle(`尝试切换地图：${sceneMapId}`);
    const sceneMap = DataCache.tables.TbSceneMap.get(sceneMapId);
    this.currentSceneMap = sceneMap ?? this.currentSceneMap;
    if (!sceneMap?.mapAsset) {
      vemo.log.logBattleError(`ChangeMap error ! not found ${sceneMap ? "mapAsset" : "SceneMap"} by Id:${sceneMapId}`);
      return false;
    }
    const request = {};
    this.request = request;
    const isWanted = (): boolean => this.request === request;
    loadMapPicture(sceneMap.mapAsset, isWanted, (frame) => {
      if (this.background?.isValid) this.background.sp.spriteFrame = frame;
      else vemo.log.logBattleError(`ChangeMap error ! background 组件不存在了:${sceneMapId}`);
    });
    if (roll) this.PlayRoll();
    return true;
  }

  /** The next director begins afresh, also on the same scene map. */
  forgetMap(): void {
    this.currentSceneMap = undefined;
    this.ReleaseMapAssest();
  }

  /**
   * Lays the picture as its scene map says, but no smaller than what a camera at the origin sees. It grows from the line on
   * which the hero stands, so that the ground stays under his feet.
   */
  cover(seen: Size): void {
    const frame = this.background?.sp.spriteFrame;
    if (!this.background || !frame || !this.currentSceneMap) return;
    const [size, place] = this.currentSceneMap.backGroundInfo;
    const width = size?.x ?? frame.rect.width;
    const height = size?.y ?? frame.rect.height;
    const { x = 0, y = 0 } = place ?? {};
    const ground = this.currentSceneMap.aPlayerPosition[0]?.y ?? 0;
    const rise = y - ground;
    const scale = Math.max(
      1,
      (seen.width + 2 * Math.abs(x)) / width,
      (seen.height / 2 - ground) / (height / 2 + rise),
      (seen.height / 2 + ground) / (height / 2 - rise),
    );
    this.background.SetSize(width * scale, height * scale);
    this.background.SetPosition(x, ground + rise * scale);
  }

  /** Also for the player who switches the music on. Without a director's scene map it is the current map's. */
  PlayMapMusic(): void {
    if (!this.currentSceneMap) BMapMgr.instance.PlayMapMusic();
    else if (this.currentSceneMap.soundAsset) vemo.audio.playerMusicLoop(this.currentSceneMap.soundAsset);
  }

  /** Unlike the maps' places these don't start over: an index beyond the list is at 0. */
  GetBattlePos(index: number, type: BattlePosType, owner?: Owner): Vec3 {
    if (!this.currentSceneMap) vemo.log.logBattleError("GetBattlePos error , 当前地图未加载!");
    return this.position("GetBattlePos", !isOfSummons(type), index, type, owner);
  }

  GetSummonerBattlePos(type: BattlePosType, index: number, owner?: Owner): Vec3 {
    return this.position("GetSummonerBattlePos", isOfSummons(type), index, type, owner);
  }

  /** The picture's asset stays loaded. */
  ReleaseMapAssest(): void {
    this.request = undefined;
    if (this.background) this.background.sp.spriteFrame = null;
  }

  /** Goes on from where it stood. */
  PlayRoll(speed = BattleConst.MAP_ROLL_SPEED): void {
    if (!this.background) return;
    this.background._rollSpeed = speed;
    this.background.roll = true;
  }

  SetRollTimeScale(scale = 1): void {
    if (this.background) this.background.timeScale = scale;
  }

  RollToEnd(value = 1): void {
    this.background?.roll2End(value);
  }

  /** Stopped, at its beginning, and at the usual pace for the next time. */
  restRoll(): void {
    this.StopRoll();
    this.ResetRoll();
    this.SetRollTimeScale();
  }

  StopRoll(): void {
    if (this.background) this.background.roll = false;
  }

  ResetRoll(): void {
    this.background?.resetRoll();
  }

  private position(asker: string, fits: boolean, index: number, type: BattlePosType, owner?: Owner): Vec3 {
    if (!this.currentSceneMap) return vec3();
    const list = fits ? positionsOf(this.currentSceneMap, type, owner?.indexAtTeam) : undefined;
    const place = list?.[index];
    if (place) return vec3((this.backgroundRoot?.x ?? 0) + place.x, (this.backgroundRoot?.y ?? 0) + place.y);
    if (!fits) vemo.log.logBattleError(`${asker} error!`);
    vemo.log.logBattleError2(list, `${asker} index error :${index}`);
    return vec3();
  }

  private place(node: Node, root: Node): void {
    root.insertChild(node, 0);
    node.setPosition(0, 0);
    this.background = node.getComponent(BattleMapComp) ?? node.addComponent(BattleMapComp);
  }
}

const isOfSummons = (type: BattlePosType): boolean =>
  type === BattlePosType.ASummoner || type === BattlePosType.BSummoner;
