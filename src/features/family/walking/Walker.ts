import { SoliderAnimType } from "../../../battle/units/ISolider.ts";
import type { EventData } from "../../../framework/events/MessageManager.ts";
import { MathUtil } from "../../../framework/text/MathUtil.ts";
import { Rocker } from "../../../framework/widgets/Rocker.ts";
import { AppearanceHelper } from "../../../game/common/looks/AppearanceHelper.ts";
import { GameEvent, models, type Node, vemo } from "../../../game/kit.ts";
import { FIGURE_SCALE, Figure, type Point } from "./Figure.ts";
import { type Ground, step } from "./step.ts";

interface WalkerOptions {
  /** Holds the figure, and is what moves. */
  readonly hero: Node;
  readonly rocker: Rocker;
  readonly ground: Ground;
  /** A child of `hero` that points at him from above. */
  readonly marker?: Node;
  readonly scale?: number;
  /** Tells the server where he stands, in whole numbers. */
  readonly report: (x: number, y: number) => void;
}

const MARKER_HEIGHT = { standing: 300, riding: 400 };

/** The player's own hero, steered by one joystick. Call `update` at every frame. */
export class Walker {
  private readonly flag = Rocker.FlagNumber;
  private readonly figure: Figure;
  /** There while the joystick is held. */
  private stick: Point | undefined;

  constructor(private readonly options: WalkerOptions) {
    const { hero, rocker, marker, scale = FIGURE_SCALE } = options;
    const looks = AppearanceHelper.getPlayerFigureInfo();
    this.figure = new Figure(hero, looks, undefined, models.LoginModel.userName);
    hero.setScale(scale, scale);
    marker?.setPosition(0, looks.mountId ? MARKER_HEIGHT.riding : MARKER_HEIGHT.standing);
    rocker.SetFlag(this.flag);
    vemo.message.on(GameEvent.RockerMove, this.OnRockerMove, this);
    vemo.message.on(GameEvent.RockerStop, this.OnRockerStop, this);
  }

  /** There, or as near as the ground goes: from beyond its edge, where a taller screen has more, no step would be allowed. */
  place(x = 0, y = 0): void {
    const { left, right, bottom, top } = this.options.ground;
    this.options.hero.setPosition(MathUtil.clamp(x, left + 1, right - 1), MathUtil.clamp(y, bottom + 1, top - 1));
  }

  update(): void {
    if (!this.stick) return;
    const { hero, ground } = this.options;
    const { x, y } = step(hero, this.stick, ground);
    hero.setPosition(x, y);
  }

  /** Standing still sends nothing. Letting go of the joystick reports by itself. */
  report(): void {
    const { hero, report } = this.options;
    if (this.stick) report(Math.floor(hero.x), Math.floor(hero.y));
  }

  dispose(): void {
    vemo.message.off(GameEvent.RockerMove, this.OnRockerMove, this);
    vemo.message.off(GameEvent.RockerStop, this.OnRockerStop, this);
    this.stick = undefined;
    this.figure.dispose();
  }

  private OnRockerMove(_event: string, { flag, rockerValue, angle }: EventData["RockerMove"]): void {
    if (flag !== this.flag) return;
    this.stick = { x: rockerValue.x, y: rockerValue.z };
    this.figure.look(angle < -90 || angle >= 90);
    this.figure.play(SoliderAnimType.Move);
  }

  private OnRockerStop(_event: string, { flag }: EventData["RockerStop"]): void {
    if (flag !== this.flag) return;
    this.report();
    this.stick = undefined;
    this.figure.play(SoliderAnimType.Idle);
  }
}
