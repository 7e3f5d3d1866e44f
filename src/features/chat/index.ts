/*
 * Loads the chat model and hooks the chat window's opening and closing into the main slots.
 */
import { closedByTabs, mainOpeners } from "../../game/main/mainSlots.ts";
import "./ChatModel.ts";
import { ProxyChat } from "./ChatWindow.ts";

mainOpeners.chatBtn = (channel) => void ProxyChat.OpenAsync_ChannelId(channel);
closedByTabs.Chat = () => ProxyChat.Close();
