/*
 * Connects the copy feature to the rest of the game when it is loaded. The bare imports are there
 * for what their modules do on loading; removing one because nothing uses its names would lose
 * that. The assignments then put the feature's entry points into shared registries, through which
 * other code reaches them.
 */
import { battleParts } from "../../battle/manager/battleParts.ts";
import { navigationPages } from "../../game/main/mainSlots.ts";
import { CopyEnterHelper } from "./CopyEnterHelper.ts";
import "./entry/CopyPrepareWindow.ts";
import { ProxyCopyReadyEnter } from "./entry/CopyReadyEnterWindow.ts";
import "./legacy/CopyBattleWindow.ts";
import { ProxyCopy } from "./list/CopyWindow.ts";
import { ProxyCopyMain } from "./screen/CopyMainWindow.ts";
import { copyHandlers } from "./screen/copyKinds.ts";
import "./screen/tollgateHandlers.ts";
import "./worldBoss/CopyMultiBossModel.ts";
import { CopyMultiHandler } from "./worldBoss/CopyMultiHandler.ts";
import "./CopyModel.ts";
import "./refit/CopyBattleModel.ts";

copyHandlers.CopyMultiHandler = CopyMultiHandler;
battleParts.CopyEnterHelper = CopyEnterHelper;
// Offers only closing, and looks up the window at the time of the call.
battleParts.ProxyCopyMain = { Close: () => ProxyCopyMain.Close() };

navigationPages.Uncharted = {
  // The promise is dropped on purpose with void, since the page is opened without waiting.
  open: (copyType) => void ProxyCopy.OpenAsync_copyType(copyType),
  // The defeat panel leads to other tabs, and the entry page would hide them.
  close: () => {
    ProxyCopyReadyEnter.Close();
    ProxyCopy.Close();
  },
};
