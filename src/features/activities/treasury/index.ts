/*
 * Connects the treasury to its entry on the main screen and to the lookup of big prizes, and loads
 * the models for their registration.
 */
import { ItemTraceEnum } from "../../../game/common/itemTrace.ts";
import { bigPrizes } from "../../../game/common/Rewards.ts";
import { FunctionOpenEnum, models } from "../../../game/kit.ts";
import { functionEntries } from "../../../game/main/mainSlots.ts";
import "./AncientTreasureModel.ts";
import { ProxyAncientTreasure } from "./AncientTreasureWindow.ts";
import "./AncientTreasureGiftModel.ts";
import "./TreasuryEdition.ts";

/**
 * A function, so that the models are looked up at each call and not while this module loads.
 */
const editions = () => [models.AncientTreasureEpicModel, models.AncientTreasureSupremeModel];

functionEntries.BtnFunctionAncientTreasure = {
  open() {
    const { ANCIENT_TREASURY_LOCAL, ANCIENT_TREASURY_WHOLE } = FunctionOpenEnum;
    // Falls to the second edition whenever the first is closed, without asking whether the second
    // is open.
    const id = models.AncientTreasureEpicModel.isOpen() ? ANCIENT_TREASURY_LOCAL : ANCIENT_TREASURY_WHOLE;
    ProxyAncientTreasure.Open((window) => window.openFunctionByOpenId(id));
  },
  isActive: (id) => editions().some((edition) => edition.id === id && edition.isOpen()),
};
bigPrizes[ItemTraceEnum.ANCIENT_TREASURY_GAIN] = (reward) =>
  editions().some((edition) => edition.checkIsBigPrizes(reward));
