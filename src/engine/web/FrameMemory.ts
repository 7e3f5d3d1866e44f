import type { Matrix } from "../base/math.ts";
import type { DrawCommand } from "../draw/commands.ts";
import { Surface } from "../draw/Surface.ts";

/** A matrix, the alpha, and one more number. */
const NUMBERS = 8;

/**
 * Tells whether a draw list would give the picture of the frame before. Commands are changed in place, so it keeps a copy of
 * all that may change in one; for anything else its owner makes a new command.
 */
export class FrameMemory {
  /** The cameras' pictures that the list shows. */
  readonly surfaces: Surface[] = [];
  private readonly commands: DrawCommand[] = [];
  private readonly looks: unknown[] = [];
  private numbers = new Float64Array(0);
  private differs = false;

  /** Remembers the list, and answers whether it differs from the last one. */
  take(commands: readonly DrawCommand[]): boolean {
    this.differs = commands.length !== this.commands.length;
    if (this.numbers.length < commands.length * NUMBERS) this.numbers = new Float64Array(commands.length * NUMBERS * 2);
    this.surfaces.length = 0;
    for (let i = 0; i < commands.length; i++) {
      const command = commands[i]!;
      if (this.commands[i] !== command) {
        this.commands[i] = command;
        this.differs = true;
      }
      switch (command.kind) {
        case "picture":
          if (command.picture instanceof Surface) this.surfaces.push(command.picture);
          this.note(i, command.matrix, command.alpha, command.shift ?? 0, command.color);
          break;
        case "text":
          this.note(i, command.matrix, command.alpha, 0, command.pieces);
          break;
        case "shape":
          this.note(i, command.matrix, command.alpha, command.path.length, command.path);
          break;
        case "clip":
          this.note(i, command.matrix, command.inverted ? 1 : 0, command.path.length, command.path);
          break;
        case "unclip":
          this.looks[i] = undefined;
      }
    }
    this.commands.length = this.looks.length = commands.length;
    return this.differs;
  }

  private note(index: number, { a, b, c, d, tx, ty }: Matrix, alpha: number, more: number, look: unknown): void {
    const { numbers: n } = this;
    const at = index * NUMBERS;
    const placed = n[at] === a && n[at + 1] === b && n[at + 2] === c && n[at + 3] === d && n[at + 4] === tx;
    if (placed && n[at + 5] === ty && n[at + 6] === alpha && n[at + 7] === more && this.looks[index] === look) return;
    this.differs = true;
    this.looks[index] = look;
    n[at] = a;
    n[at + 1] = b;
    n[at + 2] = c;
    n[at + 3] = d;
    n[at + 4] = tx;
    n[at + 5] = ty;
    n[at + 6] = alpha;
    n[at + 7] = more;
  }
}
