import type { GenderType } from "../../../config/openEnums.ts";
import type { Node } from "../../../engine/core/Node.ts";
import type { Belongings } from "../../../framework/mvc/Belongings.ts";
import { onAddSpine, onDeleteSpine } from "./figureNodes.ts";
import type { FigureLooks } from "./looks.ts";
import type { RoleSpineNodeController } from "./RoleSpineNodeController.ts";

interface HeroOptions {
  /** The player's own when absent. */
  readonly gender?: GenderType | undefined;
  /** He looks to the left. */
  readonly flip?: boolean;
  readonly onReady?: (figure: RoleSpineNodeController) => void;
}

class HeroSpot {
  private wanted: (HeroOptions & { looks: FigureLooks }) | undefined;
  private figure: RoleSpineNodeController | undefined;

  constructor(private readonly host: Node) {}

  show(looks: FigureLooks, options: HeroOptions): void {
    const isAskedFor = this.wanted !== undefined;
    this.wanted = { ...options, looks };
    if (this.figure) this.dress(this.figure);
    if (isAskedFor) return;
    void onAddSpine(this.host, undefined, (figure) => {
      if (!this.wanted || this.figure) return onDeleteSpine(figure.node);
      this.figure = figure;
      this.dress(figure);
    });
  }

  clear(): void {
    if (this.figure?.isValid) onDeleteSpine(this.figure.node);
    this.figure = this.wanted = undefined;
  }

  private dress(figure: RoleSpineNodeController): void {
    const { looks, gender, flip, onReady } = this.wanted!;
    figure.onInitSpine(looks, false, gender);
    if (flip) figure.lookLeft();
    else figure.lookRight();
    onReady?.(figure);
  }
}

/**
 * Stands a hero with his feet on a node of a window or a cell. Called again it dresses the same figure, without looks it takes
 * him away, and so does the controller's disposal.
 */
export function putHero(
  { belongings }: { readonly belongings: Belongings },
  host: Node,
  looks: FigureLooks | null | undefined,
  options: HeroOptions = {},
): void {
  const spot = belongings.once(
    `${host.uuid} hero`,
    () => new HeroSpot(host),
    (made) => made.clear(),
  );
  if (looks) spot.show(looks, options);
  else spot.clear();
}
