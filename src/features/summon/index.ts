/*
 * Opens the summon window from the main screen's button and from jumps, in both cases from the
 * callback of the request for the summon information.
 */
import { jumpOpeners } from "../../game/guide/jumpOpeners.ts";
import { GameEvent, models, vemo } from "../../game/kit.ts";
import { functionEntries } from "../../game/main/mainSlots.ts";
import "./SummonModel.ts";
import { ProxySummon } from "./SummonWindow.ts";
import "./cards/summonModels.ts";

functionEntries.summonBtn = { open: () => models.SummonModel.summonInfoReq(() => ProxySummon.Open()) };

jumpOpeners.SummonView = () =>
  models.SummonModel.summonInfoReq(() => {
    // Sent inside the callback, so the screen that the jump starts from stays until then.
    vemo.message.dispatchEvent(GameEvent.NavigationCloseAll);
    ProxySummon.Open();
  });
