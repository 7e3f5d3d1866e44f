/*
 * Builds the list of chat channels from one fixed table and answers lookups by channel id. The
 * model walks the same list to register its listeners and ask for histories, so a new row reaches
 * all of them.
 */
import { ChatChannel } from "../../config/openEnums.ts";
import { FunctionOpenEnum as Feature, FunctionManager, texts } from "../../game/kit.ts";
import { ChatTalkEnum as Talk } from "./ChatDefine.ts";

export interface ChannelUnit {
  readonly channelId: ChatChannel;
  readonly talkEnumId: Talk;
  readonly channelName: string;
  readonly clinetTabId: number;
  readonly functionOpenId: Feature;
}

/**
 * The position in this table becomes `clinetTabId`: CROSS gets 0, WORLD 1 and ACTIVITY 5. Moving a
 * row therefore renumbers the tabs after it.
 */
const channels = [
  [ChatChannel.CROSS, Talk.CROSS, 900020130, Feature.CHAT_CROSS],
  [ChatChannel.WORLD, Talk.WORLD, 900020120, Feature.CHAT_WORLD],
  [ChatChannel.FRIEND, Talk.FRIEND, 900020121, Feature.CHAT_FRIEND],
  [ChatChannel.FAMILY, Talk.FAMILY, 900020122, Feature.CHAT_FAMILY],
  [ChatChannel.NEWS, Talk.NONE, 900020123, Feature.CHAT_NEWS],
  [ChatChannel.ACTIVITY, Talk.NONE, 900020129, Feature.CHAT_ACTIVITY],
] as const;

/** The channels in the order of their tabs. */
export class ChatChannelData {
  readonly ChannelList = channels.map(
    ([channelId, talkEnumId, nameId, functionOpenId], clinetTabId): ChannelUnit => ({
      channelId,
      talkEnumId,
      clinetTabId,
      functionOpenId,
      // A getter, so the text is looked up at each read and not once when the list is built.
      get channelName() {
        return texts.get(nameId);
      },
    }),
  );

  GetChannelData_channelId(channel: ChatChannel): ChannelUnit | undefined {
    return this.ChannelList.find(({ channelId }) => channelId === channel);
  }

  /**
   * Undefined means an unknown channel, while `Talk.NONE` means a listed one without a talk
   * command, such as NEWS. NONE is -1 and so truthy: compare with it by name.
   */
  GetChannelTalkId_channelId(channel: ChatChannel): Talk | undefined {
    return this.GetChannelData_channelId(channel)?.talkEnumId;
  }

  /** A channel that the player has yet to unlock can be read already; only a banned one is left out. */
  GetChannelList_IsOpen(): ChannelUnit[] {
    // Units keep the tab id of the full list. With WORLD banned, FRIEND stands at index 1 here but
    // still has `clinetTabId` 2.
    return this.ChannelList.filter((unit) => !FunctionManager.instance.checkFunctionForceBan(unit.functionOpenId));
  }
}
