/*
 * Narrows the models of other features to the few members that the chat calls, and hands modelsAs
 * an inert object for each of them. The inert members report nothing and do nothing, so their
 * results read as no friends, no payment and no family.
 */
import type { SupportLink } from "../../game/common/chatContent.ts";
import { modelsAs } from "../../game/kit.ts";
import type { ChatMessageResult, ChatNotify } from "../../net/messages/chat.ts";
import type { BriefStatePlayerResult } from "../../net/messages/players.ts";

/** What the chat reads of the features whose cards and people it shows. */
interface ChatModels {
  FriendModel: {
    isFriendById(id: bigint): boolean;
    GetBriefStatePlayerResultList(): readonly BriefStatePlayerResult[] | undefined;
  };
  ShopModel: { getPayMoneySum(): bigint };
  FamilyModel: {
    /**
     * The id may be a bigint or a number, and 0n === 0 is false, so bring both sides to one type
     * before a strict comparison.
     */
    readonly familyData: { readonly myFamilyId: bigint | number; GetFamilyHelpStatus(assistId: string): number };
    C2SFamilyAssistPeople(ids: string[], isFromList: boolean, onHelped?: () => void): void;
  };
  HomeSlaveModel: { clickFromChatLink(message: ChatMessageResult, link: SupportLink): void };
  HomeFarmModel: { clickFromChatLink(message: ChatMessageResult, link: SupportLink): void };
  HomeParkModel: { clickFromChatLink(link: SupportLink): void };
  RedPacketModel: { readonly redData: { AddRedPacketResult(notify: ChatNotify): void } };
}

/** The family's status of a request that can still be helped. */
export const HELP_WANTED = 1;

const nothing = (): undefined => undefined;
/**
 * The three homes can share one object, as it keeps no state and its handler ignores its
 * arguments.
 */
const noHome = { clickFromChatLink: nothing };

/**
 * The help status of 0 differs from HELP_WANTED, so no request counts as open here.
 */
export const chatModels = modelsAs<ChatModels>({
  FriendModel: { isFriendById: () => false, GetBriefStatePlayerResultList: nothing },
  ShopModel: { getPayMoneySum: () => 0n },
  FamilyModel: { familyData: { myFamilyId: 0n, GetFamilyHelpStatus: () => 0 }, C2SFamilyAssistPeople: nothing },
  HomeSlaveModel: noHome,
  HomeFarmModel: noHome,
  HomeParkModel: noHome,
  RedPacketModel: { redData: { AddRedPacketResult: nothing } },
});
