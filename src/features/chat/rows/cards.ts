/*
 * Draws the tappable cards for red packets, family help requests and calls for help from a home.
 * The shared updateData places the card, parses the message's content with the subclass's reader
 * and calls draw only if that succeeds. Drawing sets texts, pictures and marks through change, so
 * a card returns to its pool as the prefab has it, and then attaches the tap. Packet and family
 * cards also listen for events and refresh their marks while they are shown.
 */
import { AssistSysEnum, ChatSupportType } from "../../../config/openEnums.ts";
import { LabelOutline } from "../../../engine/text/LabelOutline.ts";
import type { BaseView } from "../../../framework/mvc/viewOf.ts";
import {
  type AssistRequest,
  isKnownAssist,
  type PacketNotice,
  readAssist,
  readLink,
  readPacket,
  type SupportLink,
} from "../../../game/common/chatContent.ts";
import {
  Color,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  ResHelper,
  Sprite,
  TipsManager,
  texts,
  viewOf,
} from "../../../game/kit.ts";
import type { ChatMessageResult } from "../../../net/messages/chat.ts";
import { FamilyHelpStatus } from "../../family/FamilyDef.ts";
import { RedPacketSeachStatus } from "../../redPacket/RedPacketData.ts";
import { ProxyRedPacketOpen } from "../../redPacket/RedPacketOpenWindow.ts";
import { isOwn } from "../ChatData.ts";
import { type Row, RowItem } from "./RowItem.ts";

/**
 * The shape that all three cards have in common, which lets the base class work on any of their
 * views.
 */
const card = { contentBg: Sprite, titleLabel: Label, contentLabel: Label };
export class ChatContentItem_support extends viewOf("ChatContentItem_support", card) {}
export class ChatContentItem_redPacket extends viewOf("ChatContentItem_redPacket", {
  ...card,
  receivedNode: Node,
  expireNode: Node,
}) {}
export class ChatContentItem_familyHelp extends viewOf("ChatContentItem_familyHelp", {
  ...card,
  helpNode: Node,
  expireNode: Node,
}) {}

/** Something to tap beside a head. One whose content can't be read stays as its prefab has it, and hears no taps. */
abstract class Card<V extends BaseView & ChatContentItem_support, Content> extends RowItem<V> {
  /**
   * Returns undefined for content that it can't read, and updateData then skips draw.
   */
  protected abstract readonly read: (content: string | undefined) => Content | undefined;
  protected abstract draw(content: Content, message: ChatMessageResult, row: Row): void;

  updateData(message: ChatMessageResult, row: Row): void {
    // Moves the card half its width away from the head: one 300 wide goes to -150 for an own
    // message and to 150 for another's. This must follow the row's reset of the item to 0, 0,
    // which comes just before updateData.
    this.node.x = (isOwn(message) ? -0.5 : 0.5) * this.node.transform!.width;
    const content = this.read(message.content);
    if (content) this.draw(content, message, row);
  }

  protected write(label: Label, textId: number): void {
    this.change(label, "string", texts.get(textId));
  }
}

export class ChatContentItem_redPacketController extends Card<ChatContentItem_redPacket, PacketNotice> {
  static override readonly View = ChatContentItem_redPacket;
  protected readonly read = readPacket;

  protected draw({ id, configId }: PacketNotice, _message: ChatMessageResult, row: Row): void {
    const { titleLabel, contentLabel, receivedNode, expireNode } = this.view;
    const model = models.RedPacketModel;
    const kind = DataCache.tables.TbRedPacketConfig.get(configId);
    const showMarks = (): void => {
      // For a packet kind that is not in the table the status is undefined, so both marks are off.
      const status = kind && model.redData.GetSeachStatus(id);
      this.change(receivedNode, "active", status === RedPacketSeachStatus.RECEIVED);
      this.change(expireNode, "active", status === RedPacketSeachStatus.EXPIRE_TIME);
    };
    // An unknown kind keeps the prefab's texts, yet the card can still be tapped.
    if (kind) {
      this.write(titleLabel, kind.name);
      this.write(contentLabel, kind.triggerDesc);
    }
    showMarks();
    // The handler does not look at which packet the event is about; each card reads the status of
    // its own id again. The row is told as well, since the luckiest may be known only now.
    this.hear(GameEvent.ChatRedPacketSearchUpdate, () => {
      showMarks();
      row.ShowContentRedPacketTop();
    });
    // The share is the player's, also when a newer message has given this card back meanwhile.
    this.tap(this.node, () => model.C2SRedPacketOpen(id, configId, ProxyRedPacketOpen.Show));
  }
}

const PUSH_ME = 900002039;
const NOT_YOURSELF = 900002043;
/**
 * Every kind that isKnownAssist lets through needs an entry here, because draw indexes the table
 * without a further check.
 */
const assists = {
  [AssistSysEnum.SCIENCE_PARK]: { title: 900002037, outline: "#0f6068" },
  [AssistSysEnum.BOX_LEVEL]: { title: 900002038, outline: "#600b97" },
  [AssistSysEnum.FARM_BUILD_LV]: { title: 900002054, outline: "#0f6068" },
};

export class ChatContentItem_familyHelpController extends Card<ChatContentItem_familyHelp, AssistRequest> {
  static override readonly View = ChatContentItem_familyHelp;
  protected readonly read = readAssist;

  protected draw({ assistId, assistSysEnum: kind }: AssistRequest, message: ChatMessageResult): void {
    const { contentBg, titleLabel, contentLabel, helpNode, expireNode } = this.view;
    // Set before the kind is checked, so a request of an unknown kind still carries this line.
    this.write(contentLabel, PUSH_ME);
    if (isKnownAssist(kind)) {
      this.changePicture(contentBg, ResHelper.getChatAtlasPath(`family_help_chat_bg${kind}`));
      this.write(titleLabel, assists[kind].title);
      // A label without an outline component adds nothing to the list and is skipped.
      for (const outline of [titleLabel, contentLabel].flatMap(({ node }) => node.getComponent(LabelOutline) ?? [])) {
        this.change(outline, "color", Color.hex(assists[kind].outline));
      }
    }
    // The player's own request ends here: it gets neither marks nor listeners, and a tap only
    // shows a toast.
    if (isOwn(message)) return this.tap(this.node, () => TipsManager.toastText(NOT_YOURSELF));

    const family = models.FamilyModel;
    // Wrapped in ifOpen because it is also handed to the assist request, whose answer can come
    // after the card has gone back to the pool.
    const showMarks = this.ifOpen((): void => {
      // Exactly one mark shows: any status other than CAN_RECEIVE counts as expired, including one
      // for a request that was already helped.
      const isWanted = family.familyData.GetFamilyHelpStatus(assistId) === FamilyHelpStatus.CAN_RECEIVE;
      this.change(helpNode, "active", isWanted);
      this.change(expireNode, "active", !isWanted);
    });
    showMarks();
    for (const event of [GameEvent.FamilyHelpUpdate, GameEvent.CaughtUp]) this.hear(event, showMarks);
    this.tap(this.node, () => {
      // The mark doubles as the state, so a tap acts on what the player sees. After help is given,
      // showMarks runs again as the callback.
      if (helpNode.active) family.C2SFamilyAssistPeople([assistId], false, showMarks);
      // With nobody to help, the family only says so.
      else family.C2SFamilyAssistPeople([], false);
    });
  }
}

/**
 * Both draw and linkTitle index this by the link's type without a check, so each type that
 * readLink can return needs an entry.
 */
const links = {
  [ChatSupportType.HOME_SLAVE]: { title: 900005901, line: 900005902 },
  [ChatSupportType.HOME_FARM]: { title: 900005904, line: 900005905 },
  [ChatSupportType.HOME_PARK]: { title: 900005907, line: 900005908 },
};

/** Stands for a call for help where its card has no room. */
export function linkTitle(content: string | undefined): string | undefined {
  // Content that is no link gives undefined, so a caller can fall back to something else.
  const link = readLink(content);
  return link && texts.get(links[link.type].title);
}

/** A call for help from somebody's home. That home's model checks whether it may still be followed. */
export class ChatContentItem_supportController extends Card<ChatContentItem_support, SupportLink> {
  static override readonly View = ChatContentItem_support;
  protected readonly read = readLink;

  protected draw(link: SupportLink, message: ChatMessageResult): void {
    const { contentBg, titleLabel, contentLabel } = this.view;
    this.changePicture(contentBg, ResHelper.getChatAtlasPath(`chat_bg_support${link.type}`));
    this.write(titleLabel, links[link.type].title);
    this.write(contentLabel, links[link.type].line);
    this.tap(this.node, () => {
      // The park takes the link alone, while the other two also need the message. The last branch
      // takes every remaining type, so a new home needs its own test before it.
      if (link.type === ChatSupportType.HOME_PARK) models.HomeParkModel.clickFromChatLink(link);
      else if (link.type === ChatSupportType.HOME_FARM) models.HomeFarmModel.clickFromChatLink(message, link);
      else models.HomeSlaveModel.clickFromChatLink(message, link);
    });
  }
}
