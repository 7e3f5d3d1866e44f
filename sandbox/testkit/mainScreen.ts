/** States of the main screen that no one player has at once, so that it can be seen and tested at its fullest. */
import { ChatType } from "../../src/config/openEnums.ts";
import { borrow } from "../../src/framework/slots/slots.ts";
import { DateHelper } from "../../src/framework/time/DateHelper.ts";
import { entryNames } from "../../src/game/main/columns/entries.ts";
import { type MainModels, mainModels } from "../../src/game/main/mainModels.ts";
import { type EntryOwner, functionEntries } from "../../src/game/main/mainSlots.ts";
import type { ChatMessageResult } from "../../src/net/messages/chat.ts";

type Undo = () => void;
type Tell = (what: string) => void;

/** The main screen reads these members in place of the model's own. */
export function pretend<Name extends keyof MainModels>(name: Name, members: Partial<MainModels[Name]>): Undo {
  const before = Object.getOwnPropertyDescriptor(mainModels, name)!;
  const model: unknown = Object.create(mainModels[name], Object.getOwnPropertyDescriptors(members));
  Object.defineProperty(mainModels, name, { configurable: true, get: () => model });
  return () => Object.defineProperty(mainModels, name, before);
}

/** Every entry of both columns is on offer, those with a countdown for some hours. */
export function pretendAllEntries(tell: Tell = () => {}): Undo {
  const offer = { end: DateHelper.getTime() + 9_378_000, shopGoodsId: 1 };
  const owner = (name: string): EntryOwner => ({ open: () => tell(name), isActive: () => true, offer: () => offer });
  return borrow(functionEntries, Object.fromEntries(entryNames.map((name) => [name, owner(name)])));
}

/** The last message of every channel. */
export function pretendChat(message: ChatMessageResult): Undo {
  const notices = { count: 1, Get: () => ({ result: { type: ChatType.TEXT, ...message } }) };
  return pretend("ChatModel", { ChatData: { GetNotifyList_ChannelId: () => notices } });
}
