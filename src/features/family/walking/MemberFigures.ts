import { SoliderAnimType } from "../../../battle/units/ISolider.ts";
import { stopAllByTarget, tween } from "../../../engine/tween/index.ts";
import { models, type Node } from "../../../game/kit.ts";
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

/** The other members of the family on the ground, in their own looks: one figure a member, and never the player's. */
export class MemberFigures {
  private readonly seats = new Map<bigint, Seat>();

  constructor(
    private readonly parent: Node,
    private readonly options: Options,
  ) {}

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
    const dress = (): void => {
      if (seats.get(userId) !== seat) return;
      const { figureInfo, briefPlayer } = cards.get(userId) ?? {};
      if (!figureInfo) return this.remove(userId);
      const { scale = FIGURE_SCALE } = options;
      seat.figure = new Figure(this.parent, figureInfo, briefPlayer?.gender, briefPlayer?.userName);
      seat.figure.node.setScale(scale, scale);
      this.stand(userId);
    };
    if (cards.has(userId)) dress();
    else models.FamilyModel.C2SFamilyMemberFigure(userId, dress);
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
