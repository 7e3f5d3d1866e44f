/*
 * Registers the meadow banner with its open mailbox, drawn on demand.
 */
import { pictures } from "../../assets.ts";
import { banner } from "../../pictures/scenes.ts";

pictures({ "uiimage/mail/post": () => banner("meadow", "emoji open-mailbox-with-raised-flag", [552, 150]) });
