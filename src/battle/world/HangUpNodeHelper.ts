/*
 * Looks up the background's fixed nodes once, when it is built, and finds the sprites of single
 * pictures by name on request.
 */
import type { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";

export const TILES = ["map_1", "map_2"] as const;
export const ROWS = ["top", "bottom"] as const;
export const PIECES = [1, 2, 3, 4] as const;

type PieceName = `${(typeof TILES)[number]}_${(typeof ROWS)[number]}_${(typeof PIECES)[number]}`;

/** The nodes of the scrolling background: two tiles, each of four upper and four lower pictures. */
export class HangUpNodeHelper {
  readonly map_1: Node;
  readonly map_2: Node;
  readonly effect: Node | null;
  readonly neutral: Node | null;
  readonly own: Node | null;
  readonly enemy: Node | null;
  readonly ownFriend: Node | null;

  constructor(readonly nod: Node) {
    // Both tiles must exist, since MoveMapHelper moves them without a check; the nodes below may
    // be null.
    this.map_1 = nod.getChildByName("map_1")!;
    this.map_2 = nod.getChildByName("map_2")!;
    this.effect = nod.getChildByName("effect");
    this.neutral = nod.getChildByPath("game/Neutral");
    this.own = nod.getChildByPath("game/Own");
    this.enemy = nod.getChildByPath("game/Enemy");
    this.ownFriend = nod.getChildByPath("game/OwnFriend");
  }

  /** "map_1_top_1" is the sprite of "map_1/top_1". */
  GetChild(name: PieceName): Sprite | undefined {
    // Just the underscore after the tile's digit becomes a slash: "map_2_bottom_3" leads to
    // "map_2/bottom_3". A missing node or sprite gives undefined, which MoveMapHelper skips.
    return this.nod.getChildByPath(name.replace(/^(map_\d)_/, "$1/"))?.getComponent(Sprite) ?? undefined;
  }
}
