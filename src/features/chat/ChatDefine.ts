/** How a channel is spoken in: the sub command that carries a message there. */
export enum ChatTalkEnum {
  NONE = -1,
  CROSS = 11,
  WORLD,
  FRIEND,
  FAMILY,
}

/** The pages of the private chat: friends, recent partners, one conversation. */
export enum FriendChannelTypeEnum {
  FRIEND = 1,
  RECORD,
  CHATONE,
}
