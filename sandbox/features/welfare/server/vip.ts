import { signInCommands } from "../../../../src/net/commands/activities.ts";
import { vipCommands } from "../../../../src/net/commands/funds.ts";
import type { VipInfoDto } from "../../../../src/net/messages/funds.ts";
import { PlayerPart, playerPart, push, rowsOf, serve, shows, townsmanShare } from "../../../server/index.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly vip: Vip;
  }
}

class Vip extends PlayerPart {
  exp = 0;

  /** A row's `exp` is where the next level begins. */
  get level(): number {
    const levels = rowsOf("Vip");
    return (levels.find(({ exp }) => this.exp < exp) ?? levels.at(-1))?.id ?? 0;
  }

  tell(): VipInfoDto {
    return { vipLevel: this.level, vipExp: this.exp };
  }

  gain(exp: number): void {
    if (exp <= 0) return;
    this.exp += exp;
    push(this.player, vipCommands[1], this.tell());
  }
}
playerPart("vip", Vip);

serve(signInCommands[6], ({ vip }) => vip.tell());
shows({ brief: ({ vip }) => ({ vipLevel: vip.level }) });

/** Every third one has paid, and the more the further he has come. */
townsmanShare("vip", ({ vip, role }) => {
  if (role.id % 3 === 0) vip.exp = role.level ** 2;
});
