import type { PassCardEnum } from "../../src/features/passcard/PassCardEnum.ts";
import { listedKinds } from "../../src/features/privilege/chargeGift/passCardEntries.ts";
import { VirtualList } from "../../src/game/kit.ts";
import { isWithin, nodeNamed } from "./screen.ts";
import type { Visit } from "./stop.ts";

/** The step from the main screen to a pass or a fund, wherever the others that are open have moved it in their list. */
export const toPass =
  (kind: PassCardEnum) =>
  async ({ tap, until, wait }: Pick<Visit, "tap" | "until" | "wait">): Promise<void> => {
    await tap("BtnFunctionChargeGift");
    await tap("ChargeGiftView/battleToggle");
    await until("PassCardView/summaryButton");
    const kinds = listedKinds();
    const list = nodeNamed("PassCardView/listView")!.getComponent(VirtualList)!;
    list.scrollTo(kinds.indexOf(kind));
    await wait(0.2);
    const entry = list.itemAt(kinds.indexOf(kind));
    const buttons = kinds.map((_, n) => `PassCardView/summaryButton[${n}]`);
    const button = entry && buttons.find((name) => isWithin(nodeNamed(name), entry));
    if (!button) throw new Error(`The list has no pass of kind ${kind}`);
    await tap(button);
  };
