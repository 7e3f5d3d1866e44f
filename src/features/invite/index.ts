/*
 * Lets both the feature menu and jumps from elsewhere open the invitation window.
 */
import { jumpOpeners } from "../../game/guide/jumpOpeners.ts";
import { menuOpeners } from "../../game/main/FeatureMenu.ts";
import "./InviteFriendModel.ts";
import { ProxyInviteFriend } from "./InviteFriendWindow.ts";

menuOpeners.InviteBtn = () => ProxyInviteFriend.Open();
jumpOpeners.InviteFriendView = () => ProxyInviteFriend.Open();
