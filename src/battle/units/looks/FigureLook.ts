/*
 * Shows a hero as a figure that battleView builds and later takes back. Loading is asynchronous,
 * so a counter tells whether an arriving figure is still wanted. Until one has arrived, playing
 * does nothing and clip lengths are 0.
 */
import type { Node } from "../../../engine/core/Node.ts";
import { battleView, type HeroFigure } from "../../view/battleView.ts";
import type { BaseSolider } from "../BaseSolider.ts";
import { SoliderAnimType } from "../ISolider.ts";
import type { Look, Notice } from "./Look.ts";

/** A hero's figure, put together from the looks in the unit's record. */
export class FigureLook implements Look {
  heroSpineComp: HeroFigure | undefined = undefined;
  /**
   * Raised by dispose, which makes figures ordered before it outdated.
   */
  private request = 0;

  constructor(
    private readonly role: Node,
    private readonly unit: BaseSolider,
  ) {}

  get canPlay(): boolean {
    return this.heroSpineComp !== undefined;
  }
  get isSeen(): boolean {
    return this.heroSpineComp?.hasBody ?? false;
  }

  load(_path: string, onLoaded: Notice): void {
    // Must come before the counter is read, since it raises it; read earlier, the number would
    // already be outdated.
    this.dispose();
    const { request } = this;
    const { soliderFigure, gender } = this.unit.baseProp;
    const ready = (figure: HeroFigure): void => {
      // A late figure is handed back at once, as nothing else would hold it.
      if (request !== this.request) return battleView.heroFigures.onDeleteSpine(figure.node);
      this.heroSpineComp = figure;
      onLoaded?.();
    };
    battleView.heroFigures.onAddSpine(this.role, soliderFigure, ready, true, gender || undefined);
  }

  /** A rider sits still while his mount walks, and the mount stands while he does anything else. */
  play(name: string, speed: number, loop: boolean, onComplete: Notice): void {
    const figure = this.heroSpineComp;
    if (!figure || !name) return;
    const rides = figure.hasMount();
    if (rides && name === SoliderAnimType.Move) return figure.playMountAnimation(name, speed, loop, onComplete);
    figure.playRoleAnimation(name, speed, loop, onComplete);
    // Gets no onComplete, so the caller hears of the role's clip and not also of the mount's.
    if (rides) figure.playMountAnimation(SoliderAnimType.Idle, speed, loop);
  }

  lengthOf(name: string): number {
    return this.heroSpineComp?.getRoleAnimtionLength(name) ?? 0;
  }

  dispose(): void {
    this.request++;
    if (this.heroSpineComp) battleView.heroFigures.onDeleteSpine(this.heroSpineComp.node);
    this.heroSpineComp = undefined;
  }
}
