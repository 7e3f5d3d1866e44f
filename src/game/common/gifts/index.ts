/*
 * Plugs in the gift window and lets a tap on an item of the three gift uses open it.
 */
import { UseLogicType } from "../../../config/enums.ts";
import { tipWindows } from "../../../framework/dialogs/tipWindows.ts";
import { type ItemOpener, itemOpeners } from "../itemOpeners.ts";
import { GiftOptionalController, openGift } from "./GiftOptional.ts";

/**
 * Passes no `pick`, so such a tap only shows the contents.
 */
const preview: ItemOpener = (_, gift) => openGift(gift.id);

tipWindows.GiftOptional = GiftOptionalController;
itemOpeners[UseLogicType.GIFT_NORMAL] = preview;
itemOpeners[UseLogicType.GIFT_REWARD] = preview;
itemOpeners[UseLogicType.GIFT_OPTIONAL] = preview;
