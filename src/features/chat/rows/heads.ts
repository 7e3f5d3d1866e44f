/*
 * Fills the head beside a message with avatar frame, name, gender and a title badge, all taken
 * from the sender. Left and right heads share the same code and differ only in their prefab.
 * System messages use a separate head that needs no data.
 */
import { ChatChannel } from "../../../config/openEnums.ts";
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import { openPlayerCard } from "../../../game/common/openPlayerCard.ts";
import { Label, models, Node, Sprite, viewOf } from "../../../game/kit.ts";
import type { ChatMessageResult } from "../../../net/messages/chat.ts";
import { ChatHelper } from "../ChatHelper.ts";
import { RowItem } from "./RowItem.ts";

const head = { headNode: Node, nameLabel: Label, gender: Sprite, title: Sprite };
export class ChatContentItem_headLeft extends viewOf("ChatContentItem_headLeft", head) {}
export class ChatContentItem_headRight extends viewOf("ChatContentItem_headRight", head) {}
export class ChatContentItem_headSystemLeft extends viewOf("ChatContentItem_headSystemLeft", {
  systemNode: Node,
  nameLabel: Label,
}) {}

class Head extends RowItem<ChatContentItem_headLeft> {
  updateData({ sender }: ChatMessageResult): void {
    const { headNode, nameLabel, gender, title } = this.view;
    // Messages other than plain text reach this head even without a sender; avatar and name are
    // then hidden. Both are set either way, so a reused head shows them again.
    headNode.active = nameLabel.node.active = sender !== undefined;
    nameLabel.string = sender?.userName ?? "";
    const openCard = (): void => openPlayerCard({ id: sender?.id });
    this.nested("headNode", AvatarFrameController).onInitView(undefined, sender?.avatarFrameId, openCard);
    ChatHelper.ShowGender(gender, sender?.gender);
    // The first match wins. In the family channel the job title is shown even if the sender has an
    // appellation; elsewhere a nonzero appellation comes before the ordinary title. The channel is
    // the model's current one, not one read from the message.
    if (models.ChatModel.CurChannel === ChatChannel.FAMILY) ChatHelper.ShowFamilyTitle(title, sender?.familyJobTitle);
    else if (sender?.appellationId) ChatHelper.ShowAppellation(title, sender.appellationId);
    else ChatHelper.ShowTitle(title, sender?.titleId);
  }
}

export class ChatContentItem_headLeftController extends Head {
  static override readonly View = ChatContentItem_headLeft;
}
export class ChatContentItem_headRightController extends Head {
  static override readonly View = ChatContentItem_headRight;
}

export class ChatContentItem_headSystemLeftController extends RowItem<ChatContentItem_headSystemLeft> {
  static override readonly View = ChatContentItem_headSystemLeft;

  /** All that it shows is in its prefab. */
  updateData(): void {}
}
