/*
 * Makes the friend button request the friends' info and pass the window's opening along as
 * callback.
 */
import { models } from "../../game/kit.ts";
import { menuOpeners } from "../../game/main/FeatureMenu.ts";
import "./FriendModel.ts";
import { ProxyFriend } from "./FriendWindow.ts";

menuOpeners.FriendBtn = () => models.FriendModel.onInfoReq(() => ProxyFriend.Open());
