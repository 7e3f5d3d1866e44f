import { vemo } from "../../game/kit.ts";

/** A window that opens by itself once for a player: any opening while its function is open uses that up. */
export class OpensOnce {
  constructor(
    private readonly key: string,
    private readonly isFunctionOpen: () => boolean,
  ) {}

  checkAutoOpen(): boolean {
    return this.isFunctionOpen() && vemo.storage.getNumber(this.key) === 0;
  }

  updateOpenFlag(): void {
    if (this.checkAutoOpen()) vemo.storage.set(this.key, 1);
  }
}
