import type { StopOptions } from "./stop.ts";

/** To whatever a tap on an item opens: the item comes in a letter, and is tapped there. */
export const tappedInALetter = (itemId: number): StopOptions => ({
  player({ mails }) {
    mails.expired.clear();
    mails.list = [];
    mails.add({ title: "路上捡到的", content: "看起来像是你的。", propParams: new Map([[itemId, 1]]) });
  },
  way: ["featureBtn", "MailBtn", "clickBtn", "MailDetailsView/PropItem"],
});
