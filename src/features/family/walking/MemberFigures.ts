import { SoliderAnimType } from "../../../battle/units/ISolider.ts";
import { filesOf } from "../../../battle/view/figure/looks.ts";
import { Veil } from "../../../engine/draw/Veil.ts";
import { stopAllByTarget, tween } from "../../../engine/tween/index.ts";
import { models, type Node, vemo } from "../../../game/kit.ts";
import { FIGURE_SCALE, Figure } from "./Figure.ts";

interface Options {
  /** Of figures, those that are still being fetched included. */
  readonly limit: number;
  readonly placeOf: (
    userId: bigint,
  ) => { readonly x?: number | undefined; readonly y?: number | undefined } | undefined;
  readonly scale?: number;
}

/** Seconds: the walk, and how much longer the legs move. */
const WALK = 0.3;
const AFTER_WALK = 0.2;

/** A member's seat is taken from the moment that his looks are asked for. */
interface Seat {
  figure?: Figure;
}

/**
 * The other members of the family on the ground, in their own looks: one figure a member, and never the player's. They come one by one
 * once the ground shows, each when all is there that he is drawn from: together they would hold it up. Call `update` at every frame.
 */
export class MemberFigures {
  private readonly seats = new Map<bigint, Seat>();
  private readonly coming: (() => void)[] = [];

  constructor(
    private readonly parent: Node,
    private readonly options: Options,
  ) {}

  update(): void {
    if (this.coming.length > 0 && !Veil.isOver(this.parent)) this.coming.shift()!();
  }

  /** The first of these stand at their places; everybody else goes. */
  rebuild(userIds: readonly bigint[]): void {
    const shown = userIds.filter((id) => id !== models.LoginModel.id).slice(0, this.options.limit);
    for (const id of [...this.seats.keys()]) if (!shown.includes(id)) this.remove(id);
    for (const id of shown) {
      if (this.seats.has(id)) this.stand(id);
      else this.add(id);
    }
  }

  /** The member walks to his place, or appears there if there is room. */
  move(userId: bigint): void {
    const figure = this.seats.get(userId)?.figure;
    const place = this.options.placeOf(userId);
    if (!figure) return this.add(userId);
    if (!place) return;
    const { x = 0, y = 0 } = place;
    figure.look(figure.node.x > x);
    figure.play(SoliderAnimType.Move);
    stopAllByTarget(figure.node);
    tween(figure.node)
      .to(WALK, { x, y }, { easing: "sineOut" })
      .call(() => this.sortByDepth())
      .delay(AFTER_WALK)
      .call(() => figure.play(SoliderAnimType.Idle))
      .start();
  }

  remove(userId: bigint): void {
    this.seats.get(userId)?.figure?.dispose();
    this.seats.delete(userId);
  }

  dispose(): void {
    this.rebuild([]);
  }

  private add(userId: bigint): void {
    const { seats, options } = this;
    if (userId === models.LoginModel.id || seats.has(userId) || seats.size >= options.limit) return;
    const seat: Seat = {};
    seats.set(userId, seat);
    const cards = models.FamilyModel.familyData.myFamilyMemberFigureDic;
    const come = (): void => {
      if (seats.get(userId) !== seat) return;
      const { figureInfo, briefPlayer: { gender, userName } = {} } = cards.get(userId) ?? {};
      if (!figureInfo) return this.remove(userId);
      const appear = (): void => {
        if (seats.get(userId) !== seat) return;
        const { scale = FIGURE_SCALE } = options;
        seat.figure = new Figure(this.parent, figureInfo, gender, userName);
        seat.figure.node.setScale(scale, scale);
        this.stand(userId);
      };
      vemo.res.preload(filesOf(figureInfo, gender ?? models.LoginModel.gender), undefined, appear);
    };
    const queue = (): void => void this.coming.push(come);
    if (cards.has(userId)) queue();
    else models.FamilyModel.C2SFamilyMemberFigure(userId, queue);
  }

  private stand(userId: bigint): void {
    const figure = this.seats.get(userId)?.figure;
    const place = this.options.placeOf(userId);
    if (!figure || !place) return;
    stopAllByTarget(figure.node);
    figure.play(SoliderAnimType.Idle);
    figure.node.setPosition(place.x ?? 0, place.y ?? 0);
    this.sortByDepth();
  }

  /** Who stands lower stands in front. */
  private sortByDepth(): void {
    const nodes = [...this.seats.values()].flatMap(({ figure }) => figure?.node ?? []);
    for (const node of nodes.sort((a, b) => a.y - b.y)) node.siblingIndex = 0;
  }
}
