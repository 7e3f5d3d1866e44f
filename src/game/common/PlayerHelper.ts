import { DataCache } from "../../config/DataCache.ts";
import type { Tollgate } from "../../config/records/stages.ts";
import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { atLogout } from "../../framework/models/atLogout.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import type { ItemAmount } from "./itemAmounts.ts";
import { openSources } from "./openSources.ts";

const NOT_ENOUGH = 900010014;

/** What the player owns, and how amounts and stages are written. */
export const PlayerHelper = {
  /** The main screen has been set up; what opens by itself waits for that. */
  mainViewInitFinish: false,

  /** When something is lacking, `showTip` says so, and `jumpToSource` leads to where it is to be had. */
  checkEnough(itemId: number, need: number | bigint = 1, showTip = false, jumpToSource = false): boolean {
    if (PlayerHelper.getBackItemById(itemId) >= need) return true;
    const item = showTip ? DataCache.tables.TbGeneralItem.get(itemId) : undefined;
    if (!item || (jumpToSource && openSources(item))) return false;
    const texts = LocalizationManager.instance;
    const tip = texts.fill(NOT_ENOUGH, texts.get(item.nameId));
    if (tip) TipsManager.toast(tip);
    return false;
  },

  /** `checkEnough` for a price. */
  canPay({ itemId, itemCount }: ItemAmount, showTip = false, jumpToSource = false): boolean {
    return PlayerHelper.checkEnough(itemId, itemCount, showTip, jumpToSource);
  },

  getBackItemById(itemId: number): bigint {
    return ModelManager.instance.LoginModel.getBackItemById(itemId);
  },
  countOf(itemId: number): number {
    return Number(PlayerHelper.getBackItemById(itemId));
  },
  getBackItemByIdAndFormat(itemId: number): string {
    return ModelManager.instance.LoginModel.getBackItemByIdAndFormat(itemId);
  },
  getNumFormat(value: number | bigint): string {
    return ModelManager.instance.LoginModel.getNumFormat(value);
  },

  getTollgateName(tollgate: Tollgate | null | undefined): string {
    return tollgate ? LocalizationManager.instance.fill(tollgate.name, tollgate.num) : "";
  },
};

atLogout(() => {
  PlayerHelper.mainViewInitFinish = false;
});
