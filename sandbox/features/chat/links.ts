/** Calls for help that stand in the chat. What following one does is up to the home that it leads to. */
import { ChatChannel, type ChatSupportType, ChatType } from "../../../src/config/openEnums.ts";
import { chatCommands } from "../../../src/net/commands/chat.ts";
import { ErrorCode, type Player, push, refuse, SharedPart, sharedPart, type Town } from "../../server/index.ts";
import { post, whisper } from "./channels.ts";

declare module "../../server/town/Town.ts" {
  interface Town {
    readonly helpLinks: HelpLinks;
  }
}

export interface HelpLink {
  readonly id: string;
  readonly senderId: number;
  readonly type: ChatSupportType;
  /** By `ChatSupportKey`. */
  readonly params: Map<number, string>;
}

class HelpLinks extends SharedPart {
  readonly byId = new Map<string, HelpLink>();
  posted = 0;
}
sharedPart("helpLinks", HelpLinks);

const hooks: ((sender: Player, link: HelpLink) => void)[] = [];

/** Runs before a link is posted: it may refuse, add parameters, or send a townsman to help. */
export const onLink = (hook: (sender: Player, link: HelpLink) => void): void => void hooks.push(hook);

export function postLink(
  sender: Player,
  channel: ChatChannel,
  type: ChatSupportType,
  params: ReadonlyMap<number, string> = new Map(),
  to?: Player,
): HelpLink {
  const links = sender.town.helpLinks;
  const link = { id: `link-${++links.posted}`, senderId: sender.id, type, params: new Map(params) };
  links.byId.set(link.id, link);
  for (const hook of hooks) hook(sender, link);
  const content = JSON.stringify({ id: link.id, type });
  if (channel === ChatChannel.FRIEND) whisper(sender, to ?? refuse(ErrorCode.playerMissing), ChatType.SUPPORT, content);
  else post(sender, channel, ChatType.SUPPORT, content);
  return link;
}

/** Their cards stay in the chat, and lead nowhere. */
export function withdrawLinks(town: Town, which: (link: HelpLink) => boolean): void {
  const { byId } = town.helpLinks;
  const values = [...byId.values()].filter(which).map(({ id }) => id);
  if (values.length === 0) return;
  for (const id of values) byId.delete(id);
  for (const player of town.connected) push(player, chatCommands[52], { values });
}
