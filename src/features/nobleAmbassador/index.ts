/*
 * Adds the ambassador's button to the main screen's entries, with the model deciding whether it is
 * active.
 */
import { models } from "../../game/kit.ts";
import { functionEntries } from "../../game/main/mainSlots.ts";
import "./NobleAmbassadorModel.ts";
import { ProxyNobleAmbassador } from "./NobleAmbassadorWindow.ts";

functionEntries.nobleBtn = {
  open: () => ProxyNobleAmbassador.Open(),
  isActive: () => models.NobleAmbassadorModel.checkIconOpen(),
};
