/*
 * Turns the appearance commands into a service whose rows name a command, what its answer does and
 * how its request is built. The third argument of a row makes the request body from the caller's
 * arguments. The apply handlers of info, unlockFashion and slotChanged hand the answer to the
 * model, while the other rows leave the model alone.
 */
import { models } from "../../game/kit.ts";
import * as cmd from "../../net/commands/appearance.ts";
import { row, serviceOf } from "../../net/services/service.ts";

/**
 * Looked up at each call, so the model need not exist yet when this module loads.
 */
const model = () => models.AppearanceModel;
/**
 * byValue(5) gives { value: 5 }.
 */
const byValue = <T>(value: T) => ({ value });

export const AppearanceService = serviceOf("AppearanceService", {
  info: row(cmd.Appearance_Info_SubCMD, { apply: (result) => model().onInfoRet(result) }),
  wear: row(cmd.Appearance_Wear_SubCMD, {}, (type: number, useDefault: boolean, customId: number) => ({
    type,
    useDefault,
    customId,
  })),
  unlockFashion: row(
    cmd.Appearance_UnlockFashion_SubCMD,
    { apply: (fashion) => model().onUnlockFashionRet(fashion) },
    byValue<number>,
  ),
  unlockAppellation: row(cmd.Appearance_UnlockAppellation_SubCMD, {}, byValue<number>),
  unlockAvatarFrame: row(cmd.Appearance_UnlockAvatarFrame_SubCMD, {}, byValue<number>),
  unlockChatBubble: row(cmd.Appearance_UnlockChatBubble_SubCMD, {}, byValue<number>),
  storeAvatarUrl: row(cmd.Appearance_StoreAvatarUrl_SubCMD, {}, byValue<string>),
  unlockAvatar: row(cmd.Appearance_UnlockAvatar_SubCMD, {}, byValue<number>),
  unlockFoundation: row(cmd.Appearance_UnlockFoundation_SubCMD, {}, byValue<number>),
  slotChanged: row(cmd.Appearance_AppearanceItemResult_SubCMD, {
    apply: (item) => model().onAppearanceItemResultHandler(item),
  }),
});
