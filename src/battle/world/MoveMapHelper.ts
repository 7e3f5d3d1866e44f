import { DataCache } from "../../config/DataCache.ts";
import type { SpriteFrame } from "../../engine/assets/Asset.ts";
import { instantiate, Prefab } from "../../engine/assets/Prefab.ts";
import { output } from "../../engine/base/console.ts";
import type { Node } from "../../engine/core/Node.ts";
import { view } from "../../engine/core/view.ts";
import { vemo } from "../../framework/vemo.ts";
import { HangUpNodeHelper, TILES } from "./HangUpNodeHelper.ts";
import { loadMapPicture, picturePath } from "./loadMapPicture.ts";
import { MapEnum, MapEvent, MapPath } from "./mapKinds.ts";

const PREFAB = MapPath[MapEnum.HANGUP].Path;
const LEAP_MARGIN = 500;

/** The row that a picture lies in, and its pieces there. Its file is named after the first. */
const PICTURES = [
  ["bottom", 1],
  ["bottom", 2],
  ["bottom", 3],
  ["bottom", 4],
  ["top", 1, 3],
  ["top", 2, 4],
] as const;

/** Keeps the place that was shown last on this device. */
const LAST_PLACE = "lastPlace";

/** The pictures of a tollgate's place; before a hero is known, of the one that is likely: the last on this device, or else the first. */
export function picturesOfPlace(tollgateId?: number): string[] {
  const { TbTollgate, TbSceneMap } = DataCache.tables;
  const tollgate = tollgateId === undefined ? TbTollgate.getDataList()[0] : TbTollgate.get(tollgateId);
  const { isMoveMap, mapAsset } = TbSceneMap.get(tollgate?.map ?? 0) ?? {};
  const last = tollgateId === undefined && vemo.storage.get(LAST_PLACE, "", false);
  const place = last || (isMoveMap === 1 && mapAsset);
  return place ? PICTURES.map(([row, first]) => picturePath(`${place}_${row}_${first}`)) : [];
}

/** The background of the maps that travel: two tiles side by side, which leap-frog under a camera that goes right. */
export class MoveMapHelper {
  /** The width of a tile, whose x is its middle. */
  readonly MapWidth = 2880;
  /** Absent until the prefab has come. */
  HangUpNodeHelper: HangUpNodeHelper | undefined;

  private onPlace = (): void => {};
  /** Until the pictures of a first place have come. */
  readonly firstPlace = new Promise<void>((resolve) => {
    this.onPlace = resolve;
  });

  private disposed = false;
  /** The base path of the pictures in force, and of those that were asked for before the prefab had come. */
  private shown: string | undefined;
  private waiting: string | undefined;

  constructor(private readonly parent: Node) {
    this.load();
  }

  ChangMap_tollgateId(tollgateId: number): void {
    const tollgate = DataCache.tables.TbTollgate.get(tollgateId);
    if (tollgate) this.ChangMap_secneMapId(tollgate.map);
  }

  ChangMap_secneMapId(sceneMapId: number): void {
    const sceneMap = DataCache.tables.TbSceneMap.get(sceneMapId);
    if (sceneMap) this.ChangMap_spr(sceneMap.mapAsset);
  }

  /** Reports as soon as the pictures are asked for; they come in their own time. */
  ChangMap_spr(base: string): void {
    if (!this.HangUpNodeHelper) {
      this.waiting = base;
      return;
    }
    this.SetActive(true);
    if (base !== this.shown) {
      this.shown = base;
      this.show(base);
    }
    vemo.message.dispatchEvent(MapEvent.MoveMapSprLoadFinish);
  }

  /** The map that asked for pictures has been left: the prefab's arrival must not bring them over the next one. */
  dropWaitingPicture(): void {
    this.waiting = undefined;
  }

  SetActive(shown: boolean): void {
    if (this.HangUpNodeHelper) this.HangUpNodeHelper.nod.active = shown;
  }

  SetPosX(node: Node, x: number): void {
    node.x = x;
  }

  ResetPos(): void {
    if (!this.HangUpNodeHelper) return;
    this.SetPosX(this.HangUpNodeHelper.map_1, 0);
    this.SetPosX(this.HangUpNodeHelper.map_2, -this.MapWidth);
  }

  /** Each frame of a travel: a tile that lies far enough behind the camera goes ahead of the other. */
  leapFrog(cameraX: number): void {
    const nodes = this.HangUpNodeHelper;
    if (!nodes) return;
    for (const name of TILES) {
      const tile = nodes[name];
      while (cameraX - tile.x >= this.MapWidth + LEAP_MARGIN) tile.x += 2 * this.MapWidth;
    }
  }

  Dispose(): void {
    this.disposed = true;
    this.HangUpNodeHelper?.nod.destroy();
    this.HangUpNodeHelper = undefined;
  }

  private load(): void {
    const isWanted = (): boolean => !this.disposed;
    vemo.res.loadWhile(isWanted, PREFAB, Prefab, (_error, prefab) => {
      if (!isWanted()) return;
      if (prefab) this.bind(instantiate(prefab));
      else output.error(`地图名为【${PREFAB}】的资源加载失败`);
    });
  }

  private bind(node: Node): void {
    const { width, height } = view.designSize;
    node.active = false;
    node.transform?.setSize(width, height);
    node.setPosition(0, 0);
    this.parent.addChild(node);
    this.HangUpNodeHelper = new HangUpNodeHelper(node);
    const { waiting } = this;
    this.waiting = undefined;
    if (waiting) this.ChangMap_spr(waiting);
    vemo.message.dispatchEvent(MapEvent.MoveMapLoadFinish);
  }

  /**
   * All pictures of a place change at once, when the last has come: no half of it lies beside half of another. Only what the line has
   * lost follows later.
   */
  private show(base: string): void {
    const frames = new Map<(typeof PICTURES)[number], SpriteFrame>();
    /** One that the line has lost counts, too, however often it is asked for. */
    const answered = new Set<(typeof PICTURES)[number]>();
    const isWanted = (): boolean => !this.disposed && base === this.shown;
    for (const picture of PICTURES) {
      const settle = (): void => {
        answered.add(picture);
        if (answered.size < PICTURES.length || !isWanted()) return;
        for (const [shown, frame] of frames) this.put(shown, frame);
        vemo.storage.set(LAST_PLACE, base, false);
        this.onPlace();
      };
      const keep = (frame: SpriteFrame): void => {
        frames.set(picture, frame);
        settle();
      };
      const [row, first] = picture;
      loadMapPicture(`${base}_${row}_${first}`, isWanted, keep, settle);
    }
  }

  private put([row, ...pieces]: (typeof PICTURES)[number], frame: SpriteFrame): void {
    for (const tile of TILES) {
      for (const piece of pieces) {
        const sprite = this.HangUpNodeHelper?.GetChild(`${tile}_${row}_${piece}`);
        if (sprite) sprite.spriteFrame = frame;
      }
    }
  }
}
