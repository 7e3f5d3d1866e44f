import { director, FrameRank } from "../core/Director.ts";

/** A component that places boxes by the size of others. */
export interface Arranger {
  /** Whether something that it goes by has changed since it arranged last. */
  isStale(): boolean;
  arrange(): void;
}

/** More rounds than any sensible window needs; two arrangers that contradict each other end here. */
const MOST_ROUNDS = 10;

/**
 * Brings sizes and places up to date once a frame, after all updates and before the drawing. Sizes grow from the inside
 * out, alignment goes from the outside in, and either can cause the other: so it runs until nothing is stale any more.
 * When nothing has changed, this is one comparison of numbers for each box.
 */
class Arrangement {
  /** In the order in which they became active, which is parents before children. */
  private readonly growing: Arranger[] = [];
  private readonly aligning: Arranger[] = [];

  addGrowing(arranger: Arranger): void {
    this.growing.push(arranger);
  }
  addAligning(arranger: Arranger): void {
    this.aligning.push(arranger);
  }
  remove(arranger: Arranger): void {
    for (const list of [this.growing, this.aligning]) {
      const index = list.indexOf(arranger);
      if (index >= 0) list.splice(index, 1);
    }
  }

  run(): void {
    for (let round = 0; round < MOST_ROUNDS; round++) {
      let changed = false;
      for (let i = this.growing.length - 1; i >= 0; i--) changed = refresh(this.growing[i]) || changed;
      for (let i = 0; i < this.aligning.length; i++) changed = refresh(this.aligning[i]) || changed;
      if (!changed) return;
    }
  }
}

function refresh(arranger: Arranger | undefined): boolean {
  if (!arranger?.isStale()) return false;
  arranger.arrange();
  return true;
}

export const arrangement = new Arrangement();

director.addStep(FrameRank.layout, () => arrangement.run());
