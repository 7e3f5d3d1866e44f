import { models } from "../../../game/kit.ts";
import { entryDialogs, functionEntries } from "../../../game/main/mainSlots.ts";
import "./AncientGiftModel.ts";
import { ProxyAncientGift } from "./AncientGiftWindow.ts";

entryDialogs.AncientGift = () => models.AncientGiftModel.onEnterGame();

functionEntries.BtnFunctionAncientGift = {
  open: () => ProxyAncientGift.Open(),
  isActive: () => models.AncientGiftModel.IsOpen(),
  offer: () => ({ end: models.AncientGiftModel.todayMidnightTimestamp }),
};
