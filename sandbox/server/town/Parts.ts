import { copied } from "./copied.ts";
import type { Journal } from "./Journal.ts";

/** The fields of each part, by its name. */
export type KeptParts = Readonly<Record<string, object>>;

/** The state of a player or of the town: parts that are made at first use, from what was kept of them. */
export class Parts {
  private readonly made = new Map<string, object>();

  constructor(
    private readonly journal: Journal,
    private readonly kept: KeptParts,
  ) {}

  get<Part extends object>(name: string, make: () => Part): Part {
    const present = this.made.get(name) as Part | undefined;
    if (present) {
      this.journal.reach(present);
      return present;
    }
    const part = Object.assign(make(), copied(this.kept[name]));
    this.made.set(name, part);
    this.journal.made(part, () => this.made.delete(name));
    return part;
  }

  /** Also holds what was kept of parts that nobody has asked for, or that no feature has any more. */
  state(): KeptParts {
    return { ...this.kept, ...Object.fromEntries(this.made) };
  }
}
