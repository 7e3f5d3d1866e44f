// What the soul card needs of the souls themselves.
import { slot, slots } from "../../../framework/slots/slots.ts";
import { GameEvent, modelsAs } from "../../../game/kit.ts";
import type { SoulDrawResult, SoulInfoResult } from "../../../net/messages/souls.ts";

interface SoulOwners {
  SoulModel: {
    readonly soulInfo: Pick<SoulInfoResult, "wishExp" | "hasList"> | null | undefined;
    /** The server buys the tickets that are missing. The answer comes as `SoulDrawFinish`. */
    onSoulDrawReq(count: number): void;
  };
}

export const soulOwners = modelsAs<SoulOwners>({ SoulModel: { soulInfo: undefined, onSoulDrawReq: () => {} } });

export const soulOpeners = slots("soulOpeners", {
  /** The odds of a draw. */
  OpenSoulDrawInfo: slot<() => void>(),
});

declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.SoulDrawFinish]: SoulDrawResult;
  }
}
