/*
 * Decides whether the player may speak in a channel, words the refusal, and sets the pictures
 * beside a name. Speaking needs both the channel's feature and a paid sum that reaches the model's
 * limit. The picture methods differ only in how they find a path; `show` does the rest, and hides
 * the sprite when there is none.
 */
import type { ChatChannel } from "../../config/openEnums.ts";
import { fillLiterally } from "../../game/common/chatContent.ts";
import {
  DataCache,
  FunctionManager,
  LocalizationManager,
  models,
  ResHelper,
  type Sprite,
  TipsManager,
  texts,
} from "../../game/kit.ts";

const SPEND_FIRST = [900005910, 900005911];
const CHANNEL_OPENS = 900005912;
const SAY_SOMETHING = 900005913;
const RECHARGE_UNIT = 10_000;

/** Who may speak, and the small pictures beside a speaker's name. */
export const ChatHelper = {
  // An unknown channel is refused without a toast, even if one was asked for.
  CheckIsOpen(channel: ChatChannel, showToast = false): boolean {
    const unit = models.ChatModel.ChatChannelData.GetChannelData_channelId(channel);
    if (!unit) return false;
    const [open, condition] = FunctionManager.instance.checkFunctionOpen_Condition(unit.functionOpenId);
    if (open && ChatHelper.CheckRechargeLimit()) return true;
    if (showToast) TipsManager.toast(refusal(models.ChatModel.chatRechargeLimit, condition));
    return false;
  },

  // Reaching the limit exactly is enough, so a limit of 0 also lets in somebody who has paid 0.
  CheckRechargeLimit: (): boolean => models.ChatModel.chatRechargeLimit <= models.ShopModel.getPayMoneySum(),

  GetChatPlaceholder: (_channel: ChatChannel): string => texts.get(SAY_SOMETHING),

  ShowTitle(sprite: Sprite, titleId = 0): void {
    const picture = DataCache.tables.TbTitle.get(titleId)?.titleResource;
    show(sprite, picture && ResHelper.getTitlePath(picture));
  },
  ShowAppellation(sprite: Sprite, appellationId = 0): void {
    const picture = DataCache.tables.TbAppellation.get(appellationId)?.titleIcon;
    show(sprite, picture && ResHelper.getAppearanceIconPath(picture));
  },
  // Job 3 gives `title_familyJob_3`; 0 or less gives no path and hides the sprite.
  ShowFamilyTitle(sprite: Sprite, jobTitle = 0): void {
    show(sprite, jobTitle > 0 ? ResHelper.getAppearanceIconPath(`title_familyJob_${jobTitle}`) : "");
  },
  ShowGender(sprite: Sprite, gender = 0): void {
    show(sprite, gender > 0 ? ResHelper.getBasicinformation(`icon_gender${gender}`) : "");
  },
};

/**
 * With a limit set, the text names both the sum and the channel's condition, whichever of them
 * failed. The sum is rounded up to whole units: a limit of 25,000 gives 2.5 and shows as 3. The
 * amount must come before the condition, in the order of the joined texts.
 */
function refusal(limit: number, condition: string): string {
  if (limit <= 0) return texts.fill(CHANNEL_OPENS, condition);
  const template = [...SPEND_FIRST, CHANNEL_OPENS].map((id) => texts.get(id)).join("");
  return fillLiterally(template, String(Math.ceil(limit / RECHARGE_UNIT)), condition);
}

/** The last speaker's picture goes at once, also while the new one is loading. */
function show(sprite: Sprite, path: string | undefined): void {
  LocalizationManager.instance.dropSpriteFrame(sprite);
  sprite.spriteFrame = null;
  // The return comes after the clearing, so a sprite that is used again for a speaker without a
  // picture doesn't keep the former one.
  sprite.node.active = Boolean(path);
  if (!path) return;
  // Medals are round and appellations long: each is as high as the name's line, and keeps its shape.
  LocalizationManager.instance.setSpriteFrame(sprite, path, () => {
    // The size is known only once the picture has loaded, hence the callback. The height stays and
    // the width follows: a picture of 120 by 40 in a box 30 high becomes 90 wide.
    const { width, height } = sprite.spriteFrame!.originalSize;
    const box = sprite.node.transform!;
    box.width = (box.height * width) / height;
  });
}
