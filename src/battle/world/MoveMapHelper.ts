import { DataCache } from "../../config/DataCache.ts";
import { instantiate, Prefab } from "../../engine/assets/Prefab.ts";
import { output } from "../../engine/base/console.ts";
import type { Node } from "../../engine/core/Node.ts";
import { view } from "../../engine/core/view.ts";
import { vemo } from "../../framework/vemo.ts";
import { HangUpNodeHelper, PIECES, type ROWS, TILES } from "./HangUpNodeHelper.ts";
import { loadMapPicture } from "./loadMapPicture.ts";
import { MapEnum, MapEvent, MapPath } from "./mapKinds.ts";

const PREFAB = MapPath[MapEnum.HANGUP].Path;
const LEAP_MARGIN = 500;

/** The background of the maps that travel: two tiles side by side, which leap-frog under a camera that goes right. */
export class MoveMapHelper {
  /** The width of a tile, whose x is its middle. */
  readonly MapWidth = 2880;
  /** Absent until the prefab has come. */
  HangUpNodeHelper: HangUpNodeHelper | undefined;

  private loading = false;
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
      this.load();
      return;
    }
    this.SetActive(true);
    if (base !== this.shown) {
      this.shown = base;
      for (const piece of PIECES) this.show(base, "bottom", [piece]);
      this.show(base, "top", [1, 3]);
      this.show(base, "top", [2, 4]);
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
    if (this.loading) return;
    this.loading = true;
    vemo.res.load(PREFAB, Prefab, (_error, prefab) => {
      this.loading = false;
      if (this.disposed) return;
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

  /** Puts one picture, named after the first of these pieces, on them in both tiles. */
  private show(base: string, row: (typeof ROWS)[number], pieces: readonly (typeof PIECES)[number][]): void {
    loadMapPicture(`${base}_${row}_${pieces[0]}`, (frame) => {
      if (base !== this.shown) return;
      for (const tile of TILES) {
        for (const piece of pieces) {
          const sprite = this.HangUpNodeHelper?.GetChild(`${tile}_${row}_${piece}`);
          if (sprite) sprite.spriteFrame = frame;
        }
      }
    });
  }
}
