/*
 * Loading this registers the mail model and lets MailBtn open the mailbox.
 */
import { menuOpeners } from "../../game/main/FeatureMenu.ts";
import "./MailModel.ts";
import { ProxyMail } from "./MailWindow.ts";

menuOpeners.MailBtn = () => ProxyMail.Open();
